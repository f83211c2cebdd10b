// Sky, hills and water in layers, from far to near.

import { glow } from '../kit/svg'
import { box, circle, dark, down, light, line, mix, path, random, type Point } from './draw'
import { city, house, turbine } from './buildings'
import { growth } from './plants'
import { lit, seasons, times, type Canvas } from './setting'

/**
 * Paints the backdrop that the country is laid over. The position of the sun is a share of the
 * width and of one and a half horizons, so a second value above 2/3 puts it below the horizon,
 * where land can cover it.
 */
export function sky(c: Canvas) {
  const { sky: colours, sun, at } = times[c.time]
  const chance = random(c.seed)
  const [x, y] = [at[0] * c.w, at[1] * c.horizon * 1.5]
  // The last sky colour fills the whole picture first, and the gradient reaches 2 past the
  // horizon, so no bare strip can show between sky and land.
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
    // The glow adds two digits of opacity to the sun colour, which must therefore be written as #
    // and six digits. At night a three-quarter circle is closed by a smaller arc that bites into
    // the upper right and leaves a crescent.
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

/**
 * Five half circles sit on one base line, the largest in the middle: before chance their radii are
 * 0.28, 0.39, 0.5, 0.39 and 0.28 of the size. They form a single path, so the opacity applies once
 * and overlaps do not show.
 */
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
/**
 * Follows the edge in 48 steps and fills everything down to the bottom of the picture. Each layer
 * thus hides what lies lower behind it, and must be painted after the farther ones.
 */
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
  // Wide pictures get more peaks: a width of 1800 and a tall of 400 give 5, and the loop then
  // draws 6, from edge to edge.
  const count = Math.max(3, Math.round(c.w / (tall * 0.9)))
  for (let i = 0; i <= count; i++) {
    // A shift of at most 0.3 of the spacing keeps the peaks in order from left to right.
    const x = ((i + chance(-0.3, 0.3)) * c.w) / count
    const h = tall * chance(0.55, 1)
    const half = h * chance(0.85, 1.15)
    // A zigzag from the summit to the foot, at 22, 42, 66 and 100 percent of the way down. The
    // shaded side is the area to its left.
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
      // The snow covers the top 0.3 of the height, and s is half the width of the mountain there,
      // so its lower corners lie on the slopes. With h and half at 200, y is 140 above the foot
      // and s is 60.
      const y = foot - h * (1 - cap)
      const s = half * cap
      body += path(
        `M${x},${foot - h} L${x + s},${y} L${x + s * 0.55},${y - h * 0.06} L${x + s * 0.2},${y + h * 0.04} L${x - s * 0.2},${y - h * 0.05} L${x - s * 0.6},${y + h * 0.03} L${x - s},${y} Z`,
        snow,
      )
      // The left part of the same snow edge again, darker, to carry the shade over the cap.
      body += path(
        `M${x},${foot - h} L${x - s * 0.2},${y - h * 0.05} L${x - s * 0.6},${y + h * 0.03} L${x - s},${y} Z`,
        mix(snow, rock, 0.35),
      )
    }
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
    // Odd strokes gather below the sun and spread from 4 percent of the width at the top to 12 at
    // the bottom; even ones fall anywhere. Strokes also grow longer with t, as nearer ripples do.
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

/** Everything between the sky and the road. */
export function country(c: Canvas) {
  const { hill } = seasons[c.season]
  const { horizon: y, unit: u, seed } = c
  const tall = Math.min(c.h * 0.42, c.w * 0.5)
  // The fill for a hill at a given depth; nearer layers below pass smaller values.
  const green = (depth: number) => {
    const near = lit(c, hill, depth)
    return down(light(near, 0.08), near, dark(near, 0.12))
  }
  // Each nearer edge lies lower and rises less, so the farther ones stay in sight above it.
  const far = ridge(c, y + u * 0.02, u * 0.16, seed + 1)
  const mid = ridge(c, y + u * 0.09, u * 0.12, seed + 2, 1.4)
  const near = ridge(c, y + u * 0.17, u * 0.07, seed + 3, 0.8)
  // A level edge for land and growth, which expect a function of x: flat(0.2) with u at 500
  // answers 100 below the horizon everywhere.
  const flat = (by: number) => () => y + u * by
  // SVG paints in order, so each case joins its layers from far to near. Growth follows the land
  // whose edge it shares, and the offsets added to the seed give layers different shapes.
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
      // The sand is painted over the water, and its plants are rooted slightly below the edge, at
      // 0.205 against 0.2.
      return (
        land(c, ridge(c, y + u * 0.01, u * 0.12, seed + 1, 0.7), green(0.62)) +
        water(c, y, c.h * 0.86, seed + 4) +
        land(c, flat(0.2), down(lit(c, '#f0d9a8'), lit(c, '#dcb87c'))) +
        growth(c, flat(0.205), u * 0.24, 0, 5, seed + 8)
      )
    case 'lake':
      // The far shore is built twice with equal arguments, so its plants stand on the very edge
      // that was drawn. The water comes afterwards and covers the foot of the shore.
      return (
        peaks(c, y + u * 0.01, tall * 0.8, 0.42, seed + 5) +
        land(c, ridge(c, y + u * 0.02, u * 0.07, seed + 1), green(0.35)) +
        growth(c, ridge(c, y + u * 0.02, u * 0.07, seed + 1), u * 0.05, 0.35, 30, seed + 7) +
        water(c, y + u * 0.01, c.h * 0.86, seed + 4) +
        land(c, flat(0.19), green(0)) +
        growth(c, flat(0.2), u * 0.17, 0, 6, seed + 8)
      )
    case 'city':
      // The nearer row is lower than the far one, 0.6 against 0.95 of tall, so the far roofs show
      // above it.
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
        // The steps of 0.17 exceed the random 0.05, so houses keep their order; the last stands
        // between 0.91 and 0.96 of the width.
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
        // The foot of each mill is set 4 below the far edge, and the far land painted after the
        // mills hides it.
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
        // One seed for all seven steps keeps their waves alike, while the base sinks by 0.022 u
        // and the rise shrinks by 0.012 u each time. Each step therefore leaves a strip of the
        // last one visible, about 0.022 u in the hollows and 0.034 u on the crests.
        const edge = ridge(c, y + u * (0.05 + i * 0.022), u * (0.15 - i * 0.012), seed + 2, 1.2)
        const shade = lit(c, i % 2 ? light(hill, 0.22) : hill, 0.4 - i * 0.05)
        steps += land(c, edge, down(light(shade, 0.2), shade))
      }
      return steps + growth(c, near, u * 0.13, 0, 6, seed + 8)
    }
    // A place without a case of its own becomes rolling hills with three rows of plants.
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
