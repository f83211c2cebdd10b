// Layered landscapes: sky, sun, far and near hills, plants, a road seen from the side or along it.

import { glow } from '../kit/svg'
import {
  box,
  circle,
  dark,
  down,
  group,
  light,
  line,
  mix,
  oval,
  path,
  random,
  type Point,
} from './draw'

const times = {
  day: {
    sky: ['#3f93dc', '#8cc8f0', '#e4f3fb'],
    haze: '#cfe5f3',
    tint: '#ffffff',
    veil: 0,
    sun: '#fffbe6',
    at: [0.76, 0.2],
  },
  dawn: {
    sky: ['#6a7fb8', '#e9a9a6', '#ffe3bd'],
    haze: '#f2c9b8',
    tint: '#a86a7c',
    veil: 0.18,
    sun: '#fff0c9',
    at: [0.3, 0.46],
  },
  gold: {
    sky: ['#e9783a', '#ffb765', '#ffeabf'],
    haze: '#ffd09a',
    tint: '#b3571f',
    veil: 0.24,
    sun: '#fff6d8',
    at: [0.66, 0.42],
  },
  dusk: {
    sky: ['#20264f', '#784a80', '#f58b5a'],
    haze: '#b06a80',
    tint: '#251f45',
    veil: 0.5,
    sun: '#ffd9a0',
    at: [0.36, 0.5],
  },
  night: {
    sky: ['#090d26', '#18224c', '#3b4f86'],
    haze: '#31447a',
    tint: '#0b1230',
    veil: 0.66,
    sun: '#f3f1dc',
    at: [0.74, 0.16],
  },
  cloud: {
    sky: ['#8fa3b6', '#b9c6d1', '#e3e8ec'],
    haze: '#ccd6dd',
    tint: '#5f7080',
    veil: 0.22,
    sun: '#f4f6f7',
    at: [0.5, 0.2],
  },
}
const seasons = {
  spring: { hill: '#7db45f', tree: '#5b9e4c', bloom: '#f4a9bd' },
  summer: { hill: '#4f9452', tree: '#2f7347', bloom: '#2f7347' },
  autumn: { hill: '#c2873e', tree: '#cf5f28', bloom: '#e8a52f' },
  winter: { hill: '#dfe8f1', tree: '#466a6c', bloom: '#c8d6e2' },
  dry: { hill: '#d9a464', tree: '#8c7a45', bloom: '#b08f4e' },
}
export type Place =
  | 'peaks'
  | 'hills'
  | 'coast'
  | 'lake'
  | 'city'
  | 'forest'
  | 'dunes'
  | 'village'
  | 'wind'
  | 'terraces'

export interface Setting {
  time: keyof typeof times
  season: keyof typeof seasons
  place: Place
  seed: number
}

interface Canvas extends Setting {
  w: number
  h: number
  /** where land and sky meet */
  horizon: number
  /** length that the objects go by */
  unit: number
}

/** A colour at a distance (0 near, 1 far) in the light of the hour. */
const lit = (c: Setting, colour: string, depth = 0) =>
  mix(mix(colour, times[c.time].tint, times[c.time].veil), times[c.time].haze, depth)

function sky(c: Canvas) {
  const { sky: colours, sun, at } = times[c.time]
  const chance = random(c.seed)
  const [x, y] = [at[0] * c.w, at[1] * c.horizon * 1.5]
  let body = box(0, 0, c.w, c.h, colours[2]) + box(0, 0, c.w, c.horizon + 2, down(...colours))
  if (c.time === 'night' || c.time === 'dusk') {
    for (let i = 0; i < 70; i++) {
      body += circle(
        chance(0, c.w),
        chance(0, c.horizon * 0.7),
        c.unit * chance(0.0008, 0.0028),
        '#ffffff',
        `opacity="${chance(0.2, 0.9).toFixed(2)}"`,
      )
    }
  }
  if (c.time !== 'cloud') {
    const r = c.unit * (c.time === 'day' ? 0.045 : 0.075)
    body +=
      circle(x, y, r * 5, glow(`${sun}a6`, `${sun}26`, `${sun}00`)) +
      (c.time === 'night'
        ? path(
            `M${x},${y - r} A${r},${r} 0 1 0 ${x + r},${y} A${r * 0.8},${r * 0.8} 0 0 1 ${x},${y - r} Z`,
            sun,
          )
        : circle(x, y, r, sun))
  }
  const white = mix('#ffffff', colours[2], c.time === 'day' ? 0.1 : 0.55)
  for (let i = 0; i < 5; i++)
    body += cloud(
      chance(0, c.w),
      chance(0.12, 0.72) * c.horizon,
      c.unit * chance(0.05, 0.13),
      white,
      chance,
    )
  return body
}

function cloud(
  x: number,
  y: number,
  size: number,
  colour: string,
  chance: ReturnType<typeof random>,
) {
  let body = ''
  for (let i = -2; i <= 2; i++) {
    const r = size * (0.5 - Math.abs(i) * 0.11) * chance(0.8, 1.2)
    body += `M${x + i * size * 0.55 - r},${y} a${r},${r} 0 0 1 ${2 * r},0 Z `
  }
  return path(body, colour, 'opacity="0.6"')
}

/** The upper edge of a chain of hills, as heights over the width. */
function ridge(c: Canvas, base: number, rise: number, seed: number, waves = 1) {
  const chance = random(seed)
  const parts = [1, 2.3, 4.1, 7.7].map((f, i) => [f * waves, chance(0, 6.28), 1 / (1 + i * 1.6)])
  return (x: number) =>
    base -
    rise *
      (0.5 + parts.reduce((sum, [f, p, a]) => sum + Math.sin((x / c.w) * f * 3.2 + p) * a, 0) / 3.4)
}
function land(c: Canvas, edge: (x: number) => number, fill: string) {
  let d = `M0,${c.h}`
  for (let i = 0; i <= 48; i++)
    d += ` L${((i * c.w) / 48).toFixed(1)},${edge((i * c.w) / 48).toFixed(1)}`
  return path(`${d} L${c.w},${c.h} Z`, fill)
}

function peaks(c: Canvas, foot: number, tall: number, depth: number, seed: number) {
  const chance = random(seed)
  const rock = lit(
    c,
    c.season === 'dry' ? '#b4683f' : c.season === 'winter' ? '#7d93ad' : '#5f7890',
    depth,
  )
  const snow = lit(c, '#ffffff', depth * 0.4)
  let body = ''
  const count = Math.max(3, Math.round(c.w / (tall * 0.9)))
  for (let i = 0; i <= count; i++) {
    const x = ((i + chance(-0.3, 0.3)) * c.w) / count
    const h = tall * chance(0.55, 1)
    const half = h * chance(0.85, 1.15)
    const spine: Point[] = [0.22, 0.42, 0.66, 1].map((t, k) => [
      x + h * (k % 2 ? 0.1 : -0.06) * t * 1.6,
      foot - h * (1 - t),
    ])
    const cap = 0.3
    body += path(
      `M${x},${foot - h} L${x + half},${foot} L${x - half},${foot} Z`,
      down(light(rock, 0.12), mix(rock, times[c.time].haze, 0.55)),
    )
    body += path(
      `M${x},${foot - h} L${spine.map((p) => p.join(',')).join(' L')} L${x - half},${foot} Z`,
      down(dark(rock, 0.24), mix(rock, times[c.time].haze, 0.5)),
      'opacity="0.75"',
    )
    if (c.season !== 'dry') {
      const y = foot - h * (1 - cap)
      const s = half * cap
      body += path(
        `M${x},${foot - h} L${x + s},${y} L${x + s * 0.55},${y - h * 0.06} L${x + s * 0.2},${y + h * 0.04} L${x - s * 0.2},${y - h * 0.05} L${x - s * 0.6},${y + h * 0.03} L${x - s},${y} Z`,
        snow,
      )
      body += path(
        `M${x},${foot - h} L${x - s * 0.2},${y - h * 0.05} L${x - s * 0.6},${y + h * 0.03} L${x - s},${y} Z`,
        mix(snow, rock, 0.35),
      )
    }
  }
  return body
}

export function pine(x: number, y: number, h: number, colour: string, snow = false) {
  let body = box(x - h * 0.03, y - h * 0.16, h * 0.06, h * 0.17, dark(colour, 0.5))
  for (const [top, foot, half] of [
    [0.36, 0.1, 0.24],
    [0.66, 0.34, 0.19],
    [1, 0.6, 0.13],
  ]) {
    body += path(
      `M${x},${y - h * top} L${x + h * half},${y - h * foot} L${x - h * half},${y - h * foot} Z`,
      colour,
    )
    body += path(
      `M${x},${y - h * top} L${x + h * half},${y - h * foot} L${x + h * 0.02},${y - h * foot} Z`,
      dark(colour, 0.22),
    )
    if (snow)
      body += path(
        `M${x},${y - h * top} L${x + h * half * 0.5},${y - h * (top + foot) * 0.5} L${x - h * half * 0.5},${y - h * (top + foot) * 0.5} Z`,
        '#f2f7fb',
        'opacity="0.85"',
      )
  }
  return body
}
function tree(x: number, y: number, h: number, colour: string) {
  const blob = (dx: number, dy: number, r: number, fill: string) =>
    circle(x + dx * h, y - dy * h, r * h, fill)
  return (
    path(
      `M${x - h * 0.035},${y} L${x - h * 0.02},${y - h * 0.5} L${x + h * 0.02},${y - h * 0.5} L${x + h * 0.04},${y} Z`,
      '#5d4433',
    ) +
    blob(0.13, 0.56, 0.2, dark(colour, 0.24)) +
    blob(-0.15, 0.54, 0.19, dark(colour, 0.12)) +
    blob(0, 0.76, 0.22, colour) +
    blob(-0.06, 0.8, 0.13, light(colour, 0.16))
  )
}
function palm(x: number, y: number, h: number, colour: string) {
  let body = line(
    `M${x},${y} Q${x + h * 0.02},${y - h * 0.5} ${x + h * 0.12},${y - h * 0.84}`,
    '#7a5a40',
    h * 0.045,
  )
  for (const [dx, dy] of [
    [-0.34, 0.06],
    [-0.28, -0.12],
    [-0.06, -0.2],
    [0.2, -0.16],
    [0.34, 0],
    [0.24, 0.16],
  ]) {
    body += line(
      `M${x + h * 0.12},${y - h * 0.84} q${dx * h * 0.5},${dy * h - h * 0.09} ${dx * h},${dy * h + h * 0.06}`,
      colour,
      h * 0.05,
    )
  }
  return body
}

/** Plants that fit place and season, along an edge. */
function growth(
  c: Canvas,
  edge: (x: number) => number,
  size: number,
  depth: number,
  count: number,
  seed: number,
) {
  const chance = random(seed)
  const { tree: leaf, bloom } = seasons[c.season]
  let body = ''
  for (let i = 0; i < count; i++) {
    const x = ((i + chance(0, 1)) / count) * c.w
    const y = edge(x) + size * 0.06
    const h = size * chance(0.7, 1.2)
    const colour = lit(c, chance() < 0.35 && c.place !== 'coast' ? bloom : leaf, depth)
    if (c.place === 'coast' && c.season !== 'winter') body += palm(x, y, h * 1.2, colour)
    else if (c.place === 'dunes') body += oval(x, y, h * 0.18, h * 0.09, colour)
    else if (
      c.season === 'winter' ||
      c.place === 'peaks' ||
      (c.place === 'forest' && chance() < 0.5)
    ) {
      body += pine(
        x,
        y,
        h * 1.2,
        lit(
          c,
          c.season === 'autumn' && chance() < 0.4
            ? bloom
            : c.season === 'summer'
              ? '#2d6a4a'
              : leaf,
          depth,
        ),
        c.season === 'winter',
      )
    } else body += tree(x, y, h, colour)
  }
  return body
}

function city(c: Canvas, foot: number, tall: number, depth: number, seed: number) {
  const chance = random(seed)
  const wall = lit(c, '#6d7f96', depth)
  const shine = c.time === 'day' || c.time === 'cloud' ? lit(c, '#dcebf6', depth * 0.6) : '#ffd98a'
  let body = ''
  for (let x = -tall * 0.1; x < c.w;) {
    const w = tall * chance(0.16, 0.34)
    const h = tall * chance(0.35, 1)
    const tone = mix(wall, times[c.time].haze, chance(0, 0.25))
    body += box(x, foot - h, w, h, down(tone, mix(tone, times[c.time].haze, 0.4)))
    if (chance() < 0.3) body += box(x + w * 0.46, foot - h * 1.16, w * 0.08, h * 0.17, tone)
    const step = tall * 0.055
    for (let wy = foot - h + step * 0.7; wy < foot - step; wy += step) {
      for (let wx = x + step * 0.5; wx < x + w - step * 0.6; wx += step * 0.9) {
        if (chance() < 0.42) body += box(wx, wy, step * 0.45, step * 0.5, shine, 0, 'opacity="0.6"')
      }
    }
    x += w * chance(0.9, 1.25)
  }
  return body
}

function water(c: Canvas, top: number, bottom: number, seed: number) {
  const { sky: colours, sun, at } = times[c.time]
  const chance = random(seed)
  const blue = c.time === 'day' ? '#2f8fc0' : mix(colours[1], '#16466b', 0.45)
  let body = box(
    0,
    top,
    c.w,
    bottom - top,
    down(mix(colours[2], blue, 0.35), blue, dark(blue, 0.2)),
  )
  for (let i = 0; i < 46; i++) {
    const t = chance()
    const y = top + (bottom - top) * t
    const near = i % 2 ? at[0] * c.w + chance(-1, 1) * c.w * (0.04 + t * 0.08) : chance(0, c.w)
    const half = c.unit * chance(0.01, 0.05) * (0.5 + t)
    body += line(
      `M${near - half},${y} L${near + half},${y}`,
      sun,
      c.unit * 0.004,
      `opacity="${i % 2 ? 0.75 : 0.25}"`,
    )
  }
  return body
}

export function house(x: number, y: number, size: number, wall: string, roof: string) {
  return (
    box(x - size * 0.5, y - size * 0.55, size, size * 0.55, down(wall, dark(wall, 0.12))) +
    path(
      `M${x - size * 0.68},${y - size * 0.5} Q${x - size * 0.4},${y - size * 0.62} ${x - size * 0.34},${y - size * 0.9} L${x + size * 0.34},${y - size * 0.9} Q${x + size * 0.4},${y - size * 0.62} ${x + size * 0.68},${y - size * 0.5} Z`,
      down(light(roof, 0.1), dark(roof, 0.2)),
    ) +
    box(x - size * 0.1, y - size * 0.34, size * 0.2, size * 0.34, dark(roof, 0.3)) +
    box(x - size * 0.38, y - size * 0.36, size * 0.17, size * 0.16, '#ffe2a0') +
    box(x + size * 0.21, y - size * 0.36, size * 0.17, size * 0.16, '#ffe2a0')
  )
}

function turbine(x: number, y: number, h: number, turn: number, colour: string) {
  let body = path(
    `M${x - h * 0.018},${y} L${x - h * 0.008},${y - h} L${x + h * 0.008},${y - h} L${x + h * 0.018},${y} Z`,
    colour,
  )
  for (const k of [0, 120, 240]) {
    body += group(
      `translate(${x} ${y - h}) rotate(${turn + k})`,
      path(
        `M0,0 L${h * 0.03},${-h * 0.1} L${h * 0.006},${-h * 0.5} L${-h * 0.008},${-h * 0.1} Z`,
        colour,
      ),
    )
  }
  return body + circle(x, y - h, h * 0.02, colour)
}

/** Everything between the sky and the road. */
function country(c: Canvas) {
  const { hill } = seasons[c.season]
  const { horizon: y, unit: u, seed } = c
  const tall = Math.min(c.h * 0.42, c.w * 0.5)
  const green = (depth: number) => {
    const near = lit(c, hill, depth)
    return down(light(near, 0.08), near, dark(near, 0.12))
  }
  const far = ridge(c, y + u * 0.02, u * 0.16, seed + 1)
  const mid = ridge(c, y + u * 0.09, u * 0.12, seed + 2, 1.4)
  const near = ridge(c, y + u * 0.17, u * 0.07, seed + 3, 0.8)
  const flat = (by: number) => () => y + u * by
  switch (c.place) {
    case 'peaks':
      return (
        peaks(c, y + u * 0.08, tall, 0.5, seed + 5) +
        peaks(c, y + u * 0.1, tall * 0.62, 0.22, seed + 6) +
        land(c, mid, green(0.3)) +
        growth(c, mid, u * 0.07, 0.3, 26, seed + 7) +
        land(c, near, green(0.06)) +
        growth(c, near, u * 0.15, 0.05, 9, seed + 8)
      )
    case 'coast':
      return (
        land(c, ridge(c, y + u * 0.01, u * 0.12, seed + 1, 0.7), green(0.62)) +
        water(c, y, c.h * 0.86, seed + 4) +
        land(c, flat(0.2), down(lit(c, '#f0d9a8'), lit(c, '#dcb87c'))) +
        growth(c, flat(0.205), u * 0.24, 0, 5, seed + 8)
      )
    case 'lake':
      return (
        peaks(c, y + u * 0.01, tall * 0.8, 0.42, seed + 5) +
        land(c, ridge(c, y + u * 0.02, u * 0.07, seed + 1), green(0.35)) +
        growth(c, ridge(c, y + u * 0.02, u * 0.07, seed + 1), u * 0.05, 0.35, 30, seed + 7) +
        water(c, y + u * 0.01, c.h * 0.86, seed + 4) +
        land(c, flat(0.19), green(0)) +
        growth(c, flat(0.2), u * 0.17, 0, 6, seed + 8)
      )
    case 'city':
      return (
        city(c, y + u * 0.12, tall * 0.95, 0.6, seed + 5) +
        city(c, y + u * 0.14, tall * 0.6, 0.25, seed + 6) +
        land(c, flat(0.13), green(0.1)) +
        growth(c, flat(0.15), u * 0.11, 0.05, 14, seed + 7)
      )
    case 'forest':
      return (
        land(c, far, green(0.6)) +
        growth(c, far, u * 0.12, 0.6, 30, seed + 5) +
        land(c, mid, green(0.35)) +
        growth(c, mid, u * 0.24, 0.35, 20, seed + 6) +
        land(c, near, green(0.05)) +
        growth(c, near, u * 0.42, 0.05, 9, seed + 7)
      )
    case 'dunes':
      return (
        peaks(c, y + u * 0.05, tall * 0.35, 0.55, seed + 5) +
        land(c, far, green(0.4)) +
        land(c, mid, green(0.18)) +
        land(c, near, green(0)) +
        growth(c, near, u * 0.12, 0, 9, seed + 7)
      )
    case 'village': {
      const chance = random(seed + 9)
      let houses = ''
      for (let i = 0; i < 6; i++) {
        const x = c.w * (0.06 + i * 0.17 + chance(0, 0.05))
        houses += house(
          x,
          mid(x) + u * 0.05,
          u * chance(0.1, 0.15),
          lit(c, '#f4efe4', 0.1),
          lit(c, '#59606f', 0.1),
        )
      }
      return (
        land(c, far, green(0.55)) +
        growth(c, far, u * 0.05, 0.55, 30, seed + 5) +
        land(c, mid, green(0.3)) +
        houses +
        land(c, near, green(0.05)) +
        growth(c, near, u * 0.15, 0, 8, seed + 8)
      )
    }
    case 'wind': {
      const chance = random(seed + 9)
      let mills = ''
      for (let i = 0; i < 5; i++) {
        const x = c.w * (0.08 + i * 0.2 + chance(0, 0.08))
        mills += turbine(
          x,
          far(x) + 4,
          u * chance(0.16, 0.3),
          chance(0, 120),
          lit(c, '#ffffff', 0.15),
        )
      }
      return (
        land(c, ridge(c, y, u * 0.24, seed + 4), green(0.7)) +
        mills +
        land(c, far, green(0.45)) +
        land(c, mid, green(0.22)) +
        land(c, near, green(0)) +
        growth(c, near, u * 0.1, 0, 7, seed + 8)
      )
    }
    case 'terraces': {
      let steps = land(c, far, green(0.5)) + growth(c, far, u * 0.05, 0.5, 24, seed + 5)
      for (let i = 0; i < 7; i++) {
        const edge = ridge(c, y + u * (0.05 + i * 0.022), u * (0.15 - i * 0.012), seed + 2, 1.2)
        const shade = lit(c, i % 2 ? light(hill, 0.22) : hill, 0.4 - i * 0.05)
        steps += land(c, edge, down(light(shade, 0.2), shade))
      }
      return steps + growth(c, near, u * 0.13, 0, 6, seed + 8)
    }
    default:
      return (
        land(c, far, green(0.55)) +
        growth(c, far, u * 0.045, 0.55, 26, seed + 5) +
        land(c, mid, green(0.3)) +
        growth(c, mid, u * 0.09, 0.3, 12, seed + 6) +
        land(c, near, green(0.04)) +
        growth(c, near, u * 0.2, 0, 6, seed + 7)
      )
  }
}

const canvas = (w: number, h: number, setting: Setting, horizon: number): Canvas => ({
  ...setting,
  w,
  h,
  horizon: h * horizon,
  unit: Math.min(w, h * 1.15, Math.max(w, h) * 0.8),
})

/** The colours of a setting, for what a scene adds to its landscape. */
export const toner =
  (setting: Setting) =>
  (colour: string, depth = 0) =>
    lit(setting as Canvas, colour, depth)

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
