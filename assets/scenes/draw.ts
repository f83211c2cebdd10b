// What every scene is drawn with: seeded chance, colours, gradients and a few shapes.

import { blur, fade } from '../kit/svg'

export type Point = [number, number]

/**
 * The returned function keeps its state in this closure, so a seed yields the same numbers on
 * every run as long as the calls come in the same order. One more call in the middle of a scene
 * shifts all that follow.
 */
export function random(seed: number) {
  let state = seed * 7919 + 17
  return (from = 0, to = 1) => {
    state = (state + 0x6d2b79f5) | 0
    let t = Math.imul(state ^ (state >>> 15), 1 | state)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    // The shift by 0 makes the 32 bits unsigned before the division by 2^32, which gives 0 up to
    // but not including 1. Without it, half the range would fall below from.
    return from + (((t ^ (t >>> 14)) >>> 0) / 4294967296) * (to - from)
  }
}

/**
 * Reads the six hex digits after the #. Opacity digits behind them are ignored, and a short form
 * such as #fff ends in NaN.
 */
const channels = (colour: string) =>
  [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16))

export function mix(a: string, b: string, share: number) {
  const [from, to] = [channels(a), channels(b)]
  const part = (i: number) => Math.round(from[i] + (to[i] - from[i]) * share)
  // A channel below 16 has a single hex digit and needs the leading zero. Black to white at 0.5
  // rounds 127.5 to 128 and gives #808080.
  return `#${[0, 1, 2].map((i) => part(i).toString(16).padStart(2, '0')).join('')}`
}
export const light = (colour: string, share: number) => mix(colour, '#ffffff', share)
export const dark = (colour: string, share: number) => mix(colour, '#0b0e18', share)

/** Fills that run down or across a shape; a colour may carry its opacity: #RRGGBBAA. */
export const down = (...colours: string[]) => fade(90, ...colours)
export const across = (...colours: string[]) => fade(0, ...colours)
export const soft = (radius: number) => `filter="${blur(radius)}"`

export const path = (d: string, fill: string, more = '') =>
  `<path d="${d}" fill="${fill}" ${more}/>`
export const line = (d: string, colour: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
export const circle = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`
export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`
export const box = (x: number, y: number, w: number, h: number, fill: string, r = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" ${more}/>`
export const ring = (x: number, y: number, r: number, colour: string, width: number, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="none" stroke="${colour}" stroke-width="${width}" ${more}/>`
export const group = (transform: string, body: string, more = '') =>
  `<g transform="${transform}" ${more}>${body}</g>`
