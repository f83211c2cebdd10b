// What people have built in a landscape.

import { box, circle, dark, down, group, light, mix, path, random } from './draw'
import { lit, times, type Canvas } from './setting'

/**
 * Draws a row of buildings that stand on the line foot and reach at most tall, apart from their
 * masts. Sizes, tones and windows all draw from one chance function, so an extra call changes
 * everything that follows.
 */
export function city(c: Canvas, foot: number, tall: number, depth: number, seed: number) {
  const chance = random(seed)
  const wall = lit(c, '#6d7f96', depth)
  const shine = c.time === 'day' || c.time === 'cloud' ? lit(c, '#dcebf6', depth * 0.6) : '#ffd98a'
  let body = ''
  // The row starts left of the picture so that no gap shows at the edge; x moves on at the end of
  // the body.
  for (let x = -tall * 0.1; x < c.w;) {
    const w = tall * chance(0.16, 0.34)
    const h = tall * chance(0.35, 1)
    const tone = mix(wall, times[c.time].haze, chance(0, 0.25))
    body += box(x, foot - h, w, h, down(tone, mix(tone, times[c.time].haze, 0.4)))
    // The mast ends 1.16 h above the foot and is 0.17 h long, so it sinks 0.01 h into the roof and
    // leaves no seam.
    if (chance() < 0.3) body += box(x + w * 0.46, foot - h * 1.16, w * 0.08, h * 0.17, tone)
    const step = tall * 0.055
    for (let wy = foot - h + step * 0.7; wy < foot - step; wy += step) {
      for (let wx = x + step * 0.5; wx < x + w - step * 0.6; wx += step * 0.9) {
        if (chance() < 0.42) body += box(wx, wy, step * 0.45, step * 0.5, shine, 0, 'opacity="0.6"')
      }
    }
    // A factor below 1 lets the next building overlap this one, above 1 leaves a gap.
    x += w * chance(0.9, 1.25)
  }
  return body
}

/**
 * The point is the middle of the ground line. With size 100 the walls are 100 wide and 55 high,
 * while the roof spans 50 to 90 above the ground and juts out 18 on either side.
 */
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

/**
 * The point is the foot of the mast, with the hub h above it. A blade is drawn upwards from 0 0,
 * turned there and only then moved to the hub. Three equal blades repeat after 120 degrees, so a
 * larger turn shows nothing new.
 */
export function turbine(x: number, y: number, h: number, turn: number, colour: string) {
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
