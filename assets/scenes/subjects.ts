// Whole pictures: who rides, rests or works where. Each fills any size.

import { glow } from '../kit/svg'
import { box, circle, dark, down, group, light, oval, path, soft } from './draw'
import { lap, longRoad, sideRoad, vignette } from './landscape'
import type { Setting } from './setting'
import { motorcycle, type Paint } from './motorcycle'
import { models, type Kind } from './motorcycle_models'
import { behind, mounted, type Gear } from './rider'

/**
 * For a base of 100 the oval is centred at 50 and reaches from -22 to 122, so it shows past both
 * ends. Callers put it before the motorcycle, since later shapes paint over earlier ones.
 */
export const shadow = (kind: Kind, opacity = 0.35) =>
  oval(
    models[kind].base / 2,
    0,
    models[kind].base * 0.72,
    6,
    '#0b0e18',
    `opacity="${opacity}" ${soft(3)}`,
  )

/**
 * The order of a list of these matters: it decides who stands where and who is painted on top.
 */
export interface Rider {
  kind: Kind
  paint: Paint
  gear: Gear
}

/** Riders who cross the picture; the first one is nearest to the middle. */
export function passing(w: number, h: number, setting: Setting, riders: Rider[], size = 1) {
  const { body, ground } = sideRoad(w, h, setting)
  const count = riders.length
  // The tighter of width and height wins. One rider at 750 by 400 gives min(2.325, 0.889) = 0.889;
  // each further rider adds 0.55 to the divisor, which shrinks the width limit so that the row
  // still fits.
  const scale = Math.min((w * 0.62) / 200 / (0.45 + count * 0.55), (h * 0.4) / 180) * size
  const lit = setting.time === 'night' || setting.time === 'dusk'
  const drawn = riders.map(({ kind, paint, gear }, i) => {
    // Spreads the row evenly about the middle: two riders sit at +117.5 and -117.5 times the
    // scale, the first to the right. Half the base is taken off because a motorcycle is drawn from
    // the left end of its base.
    const x = w * 0.5 + ((count - 1) / 2 - i) * scale * 235 - (models[kind].base * scale) / 2
    const beam = lit
      ? path(
          `M${models[kind].head[0] + 14},${models[kind].head[1] + 8} L420,-40 L420,0 L230,0 Z`,
          '#fff0c0',
          'opacity="0.14"',
        )
      : ''
    return group(
      `translate(${x} ${ground + (i % 2) * h * 0.018}) scale(${scale})`,
      shadow(kind) + beam + mounted(kind, { ...paint, lit }, gear),
    )
  })
  return body + drawn.join('') + vignette(w, h)
}

/** Riders seen from behind on a road that leads away. */
export function leaving(
  w: number,
  h: number,
  setting: Setting,
  riders: Rider[],
  bend = 1,
  way = 0,
) {
  const { body, place } = longRoad(w, h, setting, bend, {
    roll: way * lap,
    horizon: w > h * 1.3 ? 0.38 : 0.48,
  })
  // One place for each rider by index, so the list may hold at most three; a fourth would read
  // past the end and throw.
  const spots = [
    [0.12, 0.55],
    [0.4, 0.32],
    [0.54, 0.62],
  ]
  const drawn = riders.map(({ kind, paint, gear }, i) => {
    // With way at 0 the picture is still, and the last factor removes the sway; otherwise the
    // rider at index 1 would already be off by sin(0.6π), about 0.95. The 0.3 keeps riders out of
    // step.
    const sway = Math.sin((way + i * 0.3) * Math.PI * 2) * (way ? 1 : 0)
    const { x, y, scale } = place(spots[i][0], spots[i][1] + sway * 0.08)
    const lean = bend * (i % 2 ? -3 : 4) + sway * 3
    return group(
      `translate(${x} ${y}) scale(${scale * (w > h * 1.3 ? 1.9 : 1.6)}) rotate(${lean})`,
      behind(paint.paint, gear, kind === 'touring' || kind === 'adventure'),
    )
  })
  // Reversed so that the first rider is painted last and covers the others. The array is made
  // fresh above, so turning it in place harms nobody.
  return body + drawn.reverse().join('') + vignette(w, h)
}

/** Where a motorcycle stands that fills its picture. */
function spot(w: number, h: number, kind: Kind) {
  const { base } = models[kind]
  // Width and height each set a limit. A base of 126 in 400 by 300 gives min(1.6, 1.586), hence a
  // floor at about 245 and x at about 100.
  const scale = Math.min((w * 0.8) / (base + 74), (h * 0.74) / 140)
  return { scale, floor: h * 0.5 + scale * 60, x: w / 2 - (scale * base) / 2 }
}

/** A motorcycle without any ground; `side` 1 shows all of it, -1 the other side. */
export function cutout(w: number, h: number, kind: Kind, paint: Paint, side = 1) {
  const { scale, floor, x } = spot(w, h, kind)
  const bike = shadow(kind, 0.5) + motorcycle(kind, paint)
  // Moves the middle to 0, scales, and moves back, so -1 mirrors the picture in place and values
  // between squeeze it towards its middle.
  return group(
    `translate(${w / 2}) scale(${side} 1) translate(${-w / 2})`,
    group(`translate(${x} ${floor}) scale(${scale})`, bike),
  )
}

/** A motorcycle alone on a studio floor. */
export function studio(w: number, h: number, ground: string, kind: Kind, paint: Paint) {
  const { scale, floor, x } = spot(w, h, kind)
  const bike = motorcycle(kind, paint)
  // The faint copy is flipped and halved in height about the same floor line, so it meets the
  // wheels as a reflection. It comes before the shadow and the real motorcycle, which must cover
  // it.
  return (
    box(0, 0, w, h, down(light(ground, 0.1), light(ground, 0.35), ground)) +
    circle(w / 2, h * 0.42, h * 0.62, glow('#ffffffb0', '#ffffff00')) +
    box(0, floor - scale * 16, w, h, down(dark(ground, 0.09), light(ground, 0.25))) +
    `<g opacity="0.13">${group(`translate(${x} ${floor}) scale(${scale} ${-scale * 0.5})`, bike)}</g>` +
    group(`translate(${x} ${floor}) scale(${scale})`, shadow(kind, 0.5) + bike)
  )
}

/** A thing to buy on a plain ground. */
export function shelf(w: number, h: number, ground: string, part: string) {
  // The part is expected to be drawn round its own origin, with 275 units to the shorter side.
  const scale = Math.min(w, h) / 275
  return (
    box(0, 0, w, h, down(light(ground, 0.5), ground)) +
    circle(w / 2, h * 0.46, Math.min(w, h) * 0.43, light(ground, 0.6), 'opacity="0.7"') +
    group(
      `translate(${w / 2} ${h * 0.49}) scale(${scale})`,
      oval(0, 92, 92, 9, '#0b0e18', `opacity="0.28" ${soft(4)}`) + part,
    )
  )
}
