// Trees, and what else grows in a landscape.

import { box, circle, dark, light, line, oval, path, random } from './draw'
import { lit, seasons, type Canvas } from './setting'

/**
 * x and y mark the foot and h the height. The trunk reaches 0.01 h below y, and its top is hidden
 * by the lowest tier, which is drawn over it.
 */
export function pine(x: number, y: number, h: number, colour: string, snow = false) {
  let body = box(x - h * 0.03, y - h * 0.16, h * 0.06, h * 0.17, dark(colour, 0.5))
  // Tiers go from the bottom up, as top, foot and half width in shares of h. Each foot lies below
  // the previous top, 0.34 under 0.36 and 0.6 under 0.66, so no gap shows.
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
export function tree(x: number, y: number, h: number, colour: string) {
  // dy counts upwards, unlike y in the picture. The highest blob reaches 0.76 + 0.22 = 0.98 of h.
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
export function palm(x: number, y: number, h: number, colour: string) {
  let body = line(
    `M${x},${y} Q${x + h * 0.02},${y - h * 0.5} ${x + h * 0.12},${y - h * 0.84}`,
    '#7a5a40',
    h * 0.045,
  )
  // Each pair is a leaf's reach from the crown, with positive dy hanging down. The crown is the
  // end of the trunk's curve, so moving one means moving the other.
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
export function growth(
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
    // One plant per equal slot, placed at random within it: with 10 plants on a width of 1000,
    // number 2 falls between 200 and 300. This avoids large bare stretches.
    const x = ((i + chance(0, 1)) / count) * c.w
    const y = edge(x) + size * 0.06
    const h = size * chance(0.7, 1.2)
    const colour = lit(c, chance() < 0.35 && c.place !== 'coast' ? bloom : leaf, depth)
    // The order of the tests decides mixed cases: a winter coast gets snowy pines, while dunes
    // keep their low shrubs in winter because they are tested first.
    if (c.place === 'coast' && c.season !== 'winter') body += palm(x, y, h * 1.2, colour)
    else if (c.place === 'dunes') body += oval(x, y, h * 0.18, h * 0.09, colour)
    else if (
      c.season === 'winter' ||
      c.place === 'peaks' ||
      (c.place === 'forest' && chance() < 0.5)
    ) {
      // Pines choose their colour afresh instead of using the one above, so bloom reaches them
      // only in autumn.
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
