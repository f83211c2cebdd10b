// Landscapes with open ground, or with a road seen from the side or along it.

import { glow } from '../kit/svg'
import { box, dark, down, light, mix, oval, path, random } from './draw'
import { country, sky } from './country'
import { palm, pine, tree } from './plants'
import { lit, seasons, times, type Canvas, type Setting } from './setting'

const canvas = (w: number, h: number, setting: Setting, horizon: number): Canvas => ({
  ...setting,
  w,
  h,
  horizon: h * horizon,
  unit: Math.min(w, h * 1.15, Math.max(w, h) * 0.8),
})

/** Open ground without a road; it starts at the share floor of the height. */
export function meadow(w: number, h: number, setting: Setting, floor = 0.74, ground?: string) {
  const c = canvas(w, h, setting, floor - 0.2)
  const near = lit(c, ground ?? seasons[c.season].hill)
  return sky(c) + country(c) + box(0, h * floor, w, h, down(light(near, 0.08), dark(near, 0.22)))
}

/** A road that crosses the picture. Returns the scene and the line on which wheels stand. */
export function sideRoad(w: number, h: number, setting: Setting, horizon = 0.58) {
  const c = canvas(w, h, setting, horizon)
  const top = h * 0.8
  const asphalt = lit(c, '#5a6070')
  const verge = lit(c, seasons[c.season].hill)
  const chance = random(c.seed + 20)
  let body = sky(c) + country(c) + box(0, top - h * 0.02, w, h, down(verge, dark(verge, 0.1)))
  const post = w / 7
  for (let i = 0; i < 8; i++)
    body += box(i * post + post * 0.4, top - h * 0.052, h * 0.008, h * 0.05, lit(c, '#9aa3b2'))
  body += box(0, top - h * 0.055, w, h * 0.016, down(lit(c, '#eef1f5'), lit(c, '#9aa3b2')))
  body += box(0, top, w, h * 0.14, down(dark(asphalt, 0.08), asphalt))
  body += box(0, top + h * 0.008, w, h * 0.005, lit(c, '#ffffff'), 0, 'opacity="0.8"')
  for (let x = chance(-0.1, 0) * w; x < w; x += w * 0.16)
    body += path(
      `M${x},${top + h * 0.1} l${w * 0.08},0 l${-w * 0.006},${h * 0.01} l${-w * 0.08},0 Z`,
      lit(c, '#ffd36b'),
    )
  body += box(0, top + h * 0.14, w, h * 0.1, down(light(verge, 0.06), dark(verge, 0.25)))
  for (let i = 0; i < w / 14; i++) {
    const x = chance(0, w)
    const y = top + h * chance(0.145, 0.22)
    const blade = h * chance(0.01, 0.028)
    body += path(
      `M${x},${y} l${blade * 0.2},${-blade} l${blade * 0.25},${blade} Z`,
      dark(verge, chance(0.05, 0.4)),
    )
  }
  return { body, ground: top + h * 0.072 }
}

/** After this way along a long road everything beside it stands as before. */
export const lap = 9.36

/**
 * A road that leads away in bends. place(t, lane) tells where something on it stands and how large
 * a centimetre is there: t runs from 0 at the lower edge to 1 at the horizon.
 */
export function longRoad(
  w: number,
  h: number,
  setting: Setting,
  bend = 1,
  { roll = 0, horizon = 0.5, track = false } = {},
) {
  const c = canvas(w, h, setting, horizon)
  const end = c.horizon + c.unit * 0.14
  const wide = Math.min(w * 0.42, h * 0.5)
  const near = (t: number) => (1 - t) ** 1.6 + 0.018
  const y = (t: number) => end + (h * 1.02 - end) * (1 - t) ** 1.45
  const x = (t: number) =>
    w * 0.5 + bend * w * 0.2 * Math.sin(t * 5.2) * Math.max(0, t) ** 0.8 * (1.25 - t * 0.55)
  const place = (t: number, lane = 0) => ({
    x: x(t) + lane * wide * near(t),
    y: y(t),
    scale: (wide * near(t)) / 330,
  })
  const strip = (from: number, to: number, left: number, right: number) => {
    const steps = Array.from({ length: 25 }, (_, i) => from + ((to - from) * i) / 24)
    const side = (lane: number) => (t: number) =>
      `${(x(t) + lane * wide * near(t)).toFixed(1)},${y(t).toFixed(1)}`
    return `M${steps.map(side(left)).join(' L')} L${steps.reverse().map(side(right)).join(' L')} Z`
  }
  const verge = lit(c, seasons[c.season].hill)
  const asphalt = lit(c, '#596072')
  let body =
    sky(c) +
    country(c) +
    box(
      0,
      end - 1,
      w,
      h - end + 1,
      down(lit(c, seasons[c.season].hill, 0.2), verge, dark(verge, 0.16)),
    )
  // equal lengths of road are evenly spaced in k, the distance from the lower edge
  const reach = (k: number) => 1 - Math.max(0, 1 / (1 + k) - 0.018) ** (1 / 1.6)
  const pieces = (every: number, length: number, left: number, right: number) => {
    let d = ''
    for (let k = -(roll % every); k < 9; k += every) {
      d += strip(Math.max(0, reach(k)), Math.max(0, reach(k + length)), left, right)
    }
    return d
  }
  const shoulder = lit(c, track ? '#f4f5f8' : '#c9b48e')
  body += path(strip(0, 1, -1.14, 1.14), shoulder)
  if (track)
    body += path(pieces(0.2, 0.1, -1.14, -1) + pieces(0.2, 0.1, 1, 1.14), lit(c, '#d3202b'))
  body += path(strip(0, 1, -1, 1), down(mix(asphalt, times[c.time].haze, 0.35), asphalt))
  body += path(
    strip(0, 1, -0.94, -0.9) + strip(0, 1, 0.9, 0.94),
    lit(c, '#ffffff'),
    'opacity="0.85"',
  )
  if (!track) body += path(pieces(0.72, 0.34, -0.025, 0.025), lit(c, '#ffd36b'))
  const chance = random(c.seed + 30)
  const plants: [number, string][] = []
  const { tree: leaf, bloom } = seasons[c.season]
  for (let i = track ? 12 : 0; i < 26; i++) {
    const side = i % 2 ? 1 : -1
    const k = ((((i * 0.36 - roll) % lap) + lap) % lap) - 0.35
    const at = place(
      Math.min(0.985, reach(Math.max(k, -0.3))),
      side * (1.5 + (i % 5) * 0.28 + chance(0, 0.3) + Math.max(0, 0.6 - k) * 1.6),
    )
    const size = at.scale * 330 * Math.min(1, (lap - 0.35 - k) / 1.5)
    const colour = lit(c, i % 3 || c.place === 'coast' ? leaf : bloom, Math.min(0.5, k * 0.07))
    const shape =
      c.place === 'dunes'
        ? oval(at.x, at.y, size * 0.2, size * 0.09, colour)
        : c.place === 'coast'
          ? palm(at.x, at.y, size * 1.3, colour)
          : c.season === 'winter' || c.place === 'peaks'
            ? pine(at.x, at.y, size * 1.2, colour, c.season === 'winter')
            : tree(at.x, at.y, size * 1.1, colour)
    plants.push([at.y, shape])
  }
  body += plants
    .sort((a, b) => a[0] - b[0])
    .map(([, shape]) => shape)
    .join('')
  return { body, place }
}

/** Soft shade on the edges, which gathers the picture. */
export const vignette = (w: number, h: number) =>
  box(
    0,
    0,
    w,
    h,
    glow('#0b0e1800', '#0b0e1800', '#0b0e184d'),
    0,
    `transform="translate(${-w * 0.25} ${-h * 0.25}) scale(1.5)"`,
  )
