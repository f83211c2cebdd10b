// Signs of invented makers: an emblem above a name, drawn on a white or coloured ground.

import { text, textWidth } from '../kit/text'
import { box, circle, dark, down, group, light, line, path, ring } from './draw'

/**
 * Each emblem is drawn around the point 0 0 in a main colour a and a second colour b, so that a
 * caller can centre it by moving the origin. signOf picks by position in this object: adding,
 * removing or reordering entries gives many names another emblem.
 */
const emblems = {
  // One wing is drawn to the right and mirrored for the left; the discs come afterwards and cover
  // the roots of both.
  wings: (a: string, b: string) =>
    ['', 'scale(-1 1)']
      .map((turn) =>
        group(
          turn,
          path(
            'M10,-22 L128,-50 C118,-30 100,-20 84,-16 L106,-18 C94,-2 78,4 62,6 L82,8 C66,24 34,28 10,22 Z',
            a,
          ),
        ),
      )
      .join('') +
    circle(0, 0, 36, b) +
    circle(0, 0, 27, a) +
    path('M-10,-14 L12,-14 L2,-3 L13,-3 L-8,17 L-2,3 L-12,3 Z', '#ffffff'),
  // The inner shape in b is a little smaller than the one in a, which leaves a rim of a around it.
  shield: (a: string, b: string) =>
    path('M0,-70 L58,-52 C60,4 40,46 0,70 C-40,46 -60,4 -58,-52 Z', a) +
    path('M0,-56 L46,-42 C47,2 32,36 0,56 Z', b) +
    path(
      'M-34,-20 L0,-38 L34,-20 L34,-4 L0,-22 L-34,-4 Z M-30,10 L0,-6 L30,10 L26,26 L0,10 L-26,26 Z',
      '#ffffff',
    ),
  wheel: (a: string, b: string) => {
    let spokes = ''
    // Eight spokes, 45 degrees apart, take b and a in turn, starting with b.
    for (let i = 0; i < 8; i++)
      spokes += group(`rotate(${i * 45})`, path('M12,-5 L50,-2 L50,6 L12,5 Z', i % 2 ? a : b))
    return ring(0, 0, 60, a, 14) + spokes + circle(0, 0, 14, b)
  },
  peak: (a: string, b: string) =>
    path('M-84,48 L-22,-56 L6,-10 L24,-36 L84,48 L46,48 L22,10 L6,36 L-22,-12 L-56,48 Z', a) +
    circle(46, -48, 13, b),
  bolt: (a: string, b: string) =>
    path('M-62,-36 L0,-72 L62,-36 L62,36 L0,72 L-62,36 Z', a) +
    path('M14,-46 L-34,10 L-4,10 L-14,46 L34,-10 L4,-10 Z', b),
  arrows: (a: string, b: string) =>
    path('M-80,-44 L-34,-44 L6,0 L-34,44 L-80,44 L-40,0 Z', a) +
    path('M-14,-44 L32,-44 L72,0 L32,44 L-14,44 L26,0 Z', b),
  star: (a: string, b: string) =>
    circle(0, 0, 66, a) +
    path('M0,-54 L14,-16 L54,-16 L22,8 L34,46 L0,23 L-34,46 L-22,8 L-54,-16 L-14,-16 Z', b),
  horn: (a: string, b: string) =>
    path(
      'M-90,-40 C-70,6 -40,8 -20,-8 L20,-8 C40,8 70,6 90,-40 C92,16 60,32 34,30 L18,62 L-18,62 L-34,30 C-60,32 -92,16 -90,-40 Z',
      a,
    ) + path('M-14,34 L14,34 L8,50 L-8,50 Z', b),
  wave: (a: string, b: string) =>
    circle(0, 0, 66, a) +
    path(
      'M-66,2 C-40,-30 -14,-26 6,-4 C24,16 46,12 66,-6 C66,40 36,66 0,66 C-36,66 -66,40 -66,2 Z',
      b,
    ) +
    line('M-52,34 C-30,12 -10,16 6,32 C22,44 38,42 52,30', '#ffffff', 6),
  crown: (a: string, b: string) =>
    path('M-74,40 L-84,-38 L-42,-4 L0,-60 L42,-4 L84,-38 L74,40 Z', down(light(a, 0.2), a)) +
    box(-74, 48, 148, 14, b, 3) +
    circle(0, -62, 8, b),
}

export interface Brand {
  name: string
  emblem: keyof typeof emblems
  colours: [string, string]
  ground?: string
}

/** The width that a name may take. */
const room = 250

export function brand(w: number, h: number, { name, emblem, colours, ground = '#ffffff' }: Brand) {
  const [a, b] = colours
  // The sign is laid out for a square of 300 and scaled by the shorter side: 600 by 300 gives 1,
  // 150 by 300 gives 0.5.
  const unit = Math.min(w, h) / 300
  // The ground is compared as text, so only '#ffffff' in this very spelling gets dark ink and the
  // pale gradient.
  const ink = ground === '#ffffff' ? '#141e34' : '#ffffff'
  const style = { size: 56, fill: ink, face: 'racing', anchor: 'middle', spacing: 2 } as const
  // The name is measured at 56 and shrunk when it is wider than the room: a width of 500 gives
  // size 28. Short names stay at 56.
  const size = Math.min(56, (56 * room) / textWidth(name, style))
  // The small bar below the name takes a, but changes to b when a is also the ground and the bar
  // would be lost on it.
  return (
    box(
      0,
      0,
      w,
      h,
      ground === '#ffffff'
        ? down('#ffffff', '#f3f5f9')
        : down(light(ground, 0.12), dark(ground, 0.2)),
    ) +
    group(
      `translate(${w / 2} ${h / 2}) scale(${unit})`,
      group('translate(0 -32) scale(0.98)', emblems[emblem](a, b)) +
        text(name, 0, 98, { ...style, size }) +
        box(-26, 112, 52, 5, colours[0] === ground ? b : a, 2),
    )
  )
}

const pairs: [string, string][] = [
  ['#d3202b', '#141e34'],
  ['#1f2c4c', '#2b62b8'],
  ['#2b5b46', '#f0b21f'],
  ['#ff6100', '#141e34'],
  ['#12a594', '#1f2c4c'],
  ['#7c1f2e', '#c9a659'],
  ['#2b62b8', '#5aaee0'],
  ['#474e62', '#ff6100'],
  ['#8a5a34', '#2b5b46'],
]
/** Emblem and colours for a name; always the same ones. */
function signOf(name: string) {
  // A running hash, cut to 32 bits without sign at each character. 'A' gives 7 * 31 + 65 = 282:
  // 282 % 10 is 2, the wheel, and 282 >>> 4 is 17, where 17 % 9 is 8, the last pair. The shift
  // keeps the colours from simply following the emblem.
  const seed = [...name].reduce((sum, char) => (sum * 31 + char.charCodeAt(0)) >>> 0, 7)
  const kinds = Object.keys(emblems) as Brand['emblem'][]
  return { emblem: kinds[seed % kinds.length], colours: pairs[(seed >>> 4) % pairs.length] }
}

/** The sign of a maker that has none of its own. */
export const anyBrand = (w: number, h: number, name: string) =>
  brand(w, h, { name, ...signOf(name) })

/** A sign without a name, white on its colour. */
export function badge(w: number, h: number, name: string) {
  // White stands in for a and the ground for b, so parts in b look cut out. The scale follows the
  // width alone; the wings, 256 across, fit into the 280.
  const { emblem, colours } = signOf(name)
  return (
    box(0, 0, w, h, down(light(colours[0], 0.15), colours[0])) +
    group(`translate(${w / 2} ${h / 2}) scale(${w / 280})`, emblems[emblem]('#ffffff', colours[0]))
  )
}
