// The people: riders in the saddle from the side, riders from behind, standing and sitting figures.

import { motorcycle, type Paint } from './motorcycle'
import { models, type Kind } from './motorcycle_models'
import { box, circle, dark, down, group, light, line, oval, path, type Point } from './draw'

/**
 * Missing trousers fall back to a dark blue in each figure. A pack is drawn only by mounted and
 * behind, and sitting uses helmet as the hair colour.
 */
export interface Gear {
  jacket: string
  helmet: string
  trousers?: string
  pack?: string
}

/** The joint between two limbs that join a and b; side tells which way it bends. */
function joint(a: Point, b: Point, upper: number, lower: number, side: number): Point {
  const [dx, dy] = [b[0] - a[0], b[1] - a[1]]
  // Stops half a unit short of full stretch, so the limb keeps a slight bend and the triangle
  // below exists. If b lies further away, the lower limb is simply drawn longer.
  const far = Math.min(Math.hypot(dx, dy), upper + lower - 0.5)
  // The law of cosines gives the distance from a, along the line to b, at which the joint stands
  // off. Two limbs of 43 with the ends 60 apart give along 30 and off about 30.8.
  const along = (upper ** 2 - lower ** 2 + far ** 2) / (2 * far)
  // Ends too close together for unequal limbs would put a negative number under the root; the
  // limit turns that into no sideways offset.
  const off = Math.sqrt(Math.max(0, upper ** 2 - along ** 2)) * side
  // Uses the true distance, not the shortened one, so that the direction has length 1. The points
  // a and b must differ, or this divides by zero.
  const [ux, uy] = [dx / Math.hypot(dx, dy), dy / Math.hypot(dx, dy)]
  return [a[0] + ux * along - uy * off, a[1] + uy * along + ux * off]
}
const to = (...points: Point[]) =>
  `M${points.map(([x, y]) => `${x.toFixed(1)},${y.toFixed(1)}`).join(' L')}`

/** A helmet from the side, looking right; its middle is the origin and its radius 14. */
export function helmet(colour: string, stripe = '#ffffff') {
  // Painted from shell to stripe to visor to glint, each on top of the one before. Callers turn
  // and move the whole about its middle.
  return (
    path(
      'M-14,3 C-16,-10 -6,-16 2,-15.5 C12,-15 17,-7 17,0 C18,6 17,11 13,13 C8,14 5,12 2,13 C-4,15 -12,13 -14,3 Z',
      down(light(colour, 0.3), colour, dark(colour, 0.3)),
    ) +
    path('M-13,-3 C-6,-9 2,-11 8,-14 C4,-16 -8,-17 -13,-3 Z', stripe, 'opacity="0.75"') +
    path('M4,-6 C9,-8 14,-7 16.4,-4 L17,3 C12,5 7,5 4,3 Z', down('#56657c', '#141923')) +
    line('M7,-4.5 L13,-5', '#ffffff', 1, 'opacity="0.6"')
  )
}

export function mounted(kind: Kind, paint: Paint, gear: Gear) {
  const { hip, foot, lean } = models[kind].rider
  const grip: Point = models[kind].grip
  const { jacket, trousers = '#2a3040' } = gear
  // The hip joint is raised 9 above the model's hip point, and both the torso and the thigh start
  // from here.
  const seat: Point = [hip[0], hip[1] - 9]
  let angle = lean
  let shoulder: Point
  // Tips the torso forward in steps of 2 degrees until the grip is within 53 of the shoulder, or
  // the angle reaches 70. The arm measures 28 + 27 = 55, so 53 leaves the elbow bent. The body
  // runs at least once, so shoulder is set. The angle rises after the shoulder is placed: a lean
  // of 20 that fits at once leaves 22 for head and pack.
  do {
    const turn = (angle * Math.PI) / 180
    shoulder = [seat[0] + 47 * Math.sin(turn), seat[1] - 47 * Math.cos(turn)]
    angle += 2
  } while (Math.hypot(shoulder[0] - grip[0], shoulder[1] - grip[1]) > 53 && angle < 70)
  const elbow = joint(shoulder, grip, 28, 27, 1)
  // The side is -1 here and 1 for the elbow: with y pointing down, that sends the knee forward and
  // lets the elbow drop.
  const knee = joint(seat, foot as Point, 43, 43, -1)
  // The tilt is reduced twice, here and again where the helmet is drawn: an angle of 40 becomes 22
  // and then 7.7 degrees, so the rider looks ahead even when the back is low.
  const nod = angle * 0.55
  const head: Point = [shoulder[0] + 5 + angle * 0.12, shoulder[1] - 22 + angle * 0.1]
  const leg = (shade: string) =>
    line(to(seat, knee), shade, 17) + line(to(knee, foot as Point), shade, 12.5)
  const arm = (shade: string) =>
    line(to(shoulder, elbow), shade, 12) + line(to(elbow, grip), shade, 9.5)
  // Moved 3 behind the middle of the torso, which bends the back into a slight curve.
  const belly: Point = [(seat[0] + shoulder[0]) / 2 - 3, (seat[1] + shoulder[1]) / 2]
  const pack = gear.pack
    ? group(
        `translate(${belly[0] - 12} ${belly[1] - 6}) rotate(${angle})`,
        box(-12, -19, 19, 36, down(light(gear.pack, 0.2), dark(gear.pack, 0.2)), 7) +
          box(-13, -2, 9, 15, dark(gear.pack, 0.25), 3),
      )
    : ''
  // The far arm comes first, darker and shifted a little, so that the motorcycle covers it. The
  // near leg, torso and arm follow in front. The pack goes before the torso, whose thick stroke
  // overlaps its inner edge.
  return (
    group('translate(5 -1)', arm(dark(jacket, 0.45))) +
    motorcycle(kind, paint) +
    pack +
    leg(trousers) +
    line(to(seat, knee), light(trousers, 0.18), 4, 'opacity="0.5"') +
    path(
      `M${foot[0] - 7},${foot[1] - 9} l12,0 l2,7 q8,1 9,7 l-23,0 Z`,
      down('#3c3531', '#181517'),
    ) +
    line(to(seat, belly, shoulder), dark(jacket, 0.12), 25) +
    line(to([seat[0] + 1, seat[1] - 3], [belly[0] + 2, belly[1]], shoulder), jacket, 20) +
    arm(dark(jacket, 0.2)) +
    line(to(shoulder, elbow), light(jacket, 0.12), 8) +
    line(to(elbow, grip), light(jacket, 0.02), 6.5) +
    circle(grip[0], grip[1], 5.6, '#1d1f27') +
    circle(elbow[0], elbow[1], 4, dark(jacket, 0.35)) +
    group(`translate(${head[0]} ${head[1]}) rotate(${nod * 0.35})`, helmet(gear.helmet))
  )
}

/** Motorcycle and rider from behind; the wheel touches the road at the origin. */
export function behind(paint: string, gear: Gear, wide = false) {
  const { jacket, trousers = '#2a3040' } = gear
  // Only the right side is described; the mirrored copy supplies the left. Anything that crosses
  // the middle, such as the wheel or the jacket, belongs in the list below instead.
  const half =
    line('M12,-84 L27,-66 L20,-34', trousers, 15) +
    path('M12,-36 L26,-36 L27,-25 L13,-25 Z', '#1b181a') +
    line('M16,-126 L35,-112 L37,-98', dark(jacket, 0.25), 11) +
    line('M34,-98 L43,-98', '#1b1d24', 5) +
    line('M36,-99 L43,-116', '#2b2f39', 1.8) +
    oval(46, -119, 7, 4.6, down('#7d8798', '#2b2f39')) +
    (wide
      ? box(20, -80, 21, 36, down(light(paint, 0.2), dark(paint, 0.3)), 5) +
        box(22, -62, 17, 3, '#e8302a', 1)
      : '')
  const mirrored = half + group('scale(-1 1)', half)
  // Works from the road up and towards the viewer: wheel, legs, tail, jacket, then pack and
  // helmet. The pack lies over the jacket because the rider is seen from the back.
  return (
    oval(0, 0, 40, 5, '#0b0e18', 'opacity="0.3"') +
    box(-8, -60, 16, 60, down('#2c2f38', '#121318'), 7) +
    line('M-3,-50 L-3,-4 M3,-50 L3,-4', '#0b0c10', 1.2) +
    line('M14,-30 L17,-50', '#8b92a2', 8) +
    circle(14, -30, 2.6, '#15171d') +
    mirrored +
    path('M-15,-62 L15,-62 L19,-86 L-19,-86 Z', down(paint, dark(paint, 0.4))) +
    box(-12, -78, 24, 6, '#ff3b30', 3) +
    box(-8, -77, 16, 2, '#ffb3a8', 1) +
    box(-9, -64, 18, 11, '#3a78c8', 1.5) +
    box(-7, -60, 14, 2.6, '#ffffff', 1, 'opacity="0.8"') +
    path(
      'M-19,-84 C-22,-104 -24,-124 -17,-134 C-8,-139 8,-139 17,-134 C24,-124 22,-104 19,-84 Z',
      down(light(jacket, 0.15), jacket, dark(jacket, 0.25)),
    ) +
    line('M-17,-112 L17,-112', '#ffffff', 2.4, 'opacity="0.55"') +
    (gear.pack
      ? box(-13, -129, 26, 36, down(light(gear.pack, 0.2), dark(gear.pack, 0.25)), 8) +
        box(-9, -111, 18, 14, dark(gear.pack, 0.25), 4)
      : '') +
    path(
      'M-14,-152 C-14,-165 -7,-170 0,-170 C7,-170 14,-165 14,-152 C14,-144 10,-139 0,-139 C-10,-139 -14,-144 -14,-152 Z',
      down(light(gear.helmet, 0.3), gear.helmet, dark(gear.helmet, 0.3)),
    ) +
    path('M-3,-170 L3,-170 L2.5,-141 L-2.5,-141 Z', '#ffffff', 'opacity="0.5"')
  )
}

/** Someone who stands, seen from the front or behind, 170 tall; arm: 'down', 'wave' or 'hold'. */
export function standing(gear: Gear, arm: 'down' | 'wave' | 'hold' = 'down', hair = '') {
  const { jacket, trousers = '#2a3040' } = gear
  // Only this arm changes with the pose; the other hangs down in all three. Each path starts at
  // the shoulder, (15, -132), so a new pose should too.
  const right = {
    down: 'M15,-132 L22,-110 L20,-86',
    wave: 'M15,-132 L32,-146 L36,-172',
    hold: 'M15,-132 L23,-112 L8,-104',
  }[arm]
  // A hair colour replaces the helmet with a bare head, and gear.helmet is then ignored. Both
  // heads are centred near -152, so they fit the same jacket.
  return (
    oval(0, 0, 28, 4, '#0b0e18', 'opacity="0.25"') +
    line('M-8,-84 L-9,-8', trousers, 13) +
    line('M8,-84 L10,-8', dark(trousers, 0.2), 13) +
    path('M-18,0 L-18,-8 L-3,-10 L-3,0 Z M4,0 L4,-10 L17,-8 L20,0 Z', '#1b181a') +
    line('M-15,-132 L-22,-110 L-20,-86', dark(jacket, 0.15), 10) +
    path(
      'M-18,-84 C-18,-104 -22,-124 -17,-136 C-8,-141 8,-141 17,-136 C22,-124 18,-104 18,-84 Z',
      down(light(jacket, 0.15), jacket, dark(jacket, 0.2)),
    ) +
    line(right, dark(jacket, 0.25), 10) +
    (hair
      ? circle(0, -152, 11, '#e9b894') +
        path('M-12,-150 C-14,-168 14,-168 12,-150 C8,-158 -6,-158 -12,-150 Z', hair)
      : path(
          'M-14,-152 C-14,-165 -7,-170 0,-170 C7,-170 14,-165 14,-152 C14,-144 10,-139 0,-139 C-10,-139 -14,-144 -14,-152 Z',
          down(light(gear.helmet, 0.3), gear.helmet),
        ) +
        path('M-11,-156 L11,-156 C12,-148 8,-146 0,-146 C-8,-146 -12,-148 -11,-156 Z', '#1d2433'))
  )
}

/** Someone who sits, seen from the side, looking right. */
export const sitting = ({ jacket, helmet: hair, trousers = '#2a3040' }: Gear) =>
  oval(14, 0, 34, 4, '#0b0e18', 'opacity="0.25"') +
  line('M0,-42 L30,-44 L32,-6', trousers, 13) +
  path('M25,-9 L40,-8 L46,0 L25,0 Z', '#1b181a') +
  line('M-2,-44 L2,-84', jacket, 24) +
  line('M2,-84 L14,-62 L34,-62', dark(jacket, 0.2), 9) +
  circle(36, -62, 5, '#e9b894') +
  circle(8, -108, 12, '#e9b894') +
  path('M-5,-104 C-8,-126 20,-126 20,-112 C10,-114 6,-112 4,-106 C2,-100 -2,-98 -5,-104 Z', hair)
