// Motorcycles from the side, heading right. One unit is a centimetre, the road is y = 0 and the
// rear axle x = 0.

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
  ring,
  type Point,
} from './draw'
import { models, type Kind, type Model, type Role } from './motorcycle_models'

/**
 * Colours and state of one motorcycle. The shape comes from the model of its kind, so the same
 * Paint can be used for any kind.
 */
export interface Paint {
  paint: string
  accent: string
  /**
   * Colour of the rims, of cast spokes and of the ring on disc wheels. Wire spokes keep a fixed
   * grey.
   */
  metal?: string
  /** turn of the wheels in degrees */
  spin?: number
  /**
   * Fills the lamp panels with one warm colour and lays a pale glow in front of the steering head.
   */
  lit?: boolean
  /** without its painted parts, as on a workbench */
  bare?: boolean
}

/**
 * Since y grows downwards in SVG, angles run clockwise on the screen: 0 points ahead, 90 to the
 * road, -90 straight up. For a wheel of radius 30 around (0, -30), 90 degrees gives (0, 0), the
 * point where it touches the road.
 */
const polar = (x: number, y: number, r: number, degrees: number): Point => {
  const angle = (degrees * Math.PI) / 180
  return [x + r * Math.cos(angle), y + r * Math.sin(angle)]
}
/**
 * One decimal is a millimetre at this scale and keeps the path texts short.
 */
const at = ([x, y]: Point) => `${x.toFixed(1)},${y.toFixed(1)}`
const to = (a: Point, b: Point) => `M${at(a)} L${at(b)}`
/**
 * Draws clockwise, so from has to be the smaller angle. The large-arc flag is set above 180
 * degrees: 0 to 60 takes the short way, 0 to 200 the long one. A full 360 would start and end at
 * the same point, for which SVG draws no arc.
 */
const arc = (x: number, y: number, r: number, from: number, to: number) =>
  `M${at(polar(x, y, r, from))} A${r},${r} 0 ${to - from > 180 ? 1 : 0} 1 ${at(polar(x, y, r, to))}`

/**
 * The centre lies one radius above the road, so any size of wheel stands on y = 0. fat is the
 * thickness of the tyre: with r = 30 and fat = 10 its ring runs at radius 25, 10 wide, and covers
 * 20 to 30. The spokes end at that inner edge and the rim rings are laid over their ends.
 */
function wheel(x: number, r: number, rim: Model['rim'], metal: string, spin: number, fat: number) {
  const y = -r
  const inner = r - fat
  let spokes = ''
  if (rim === 'wire') {
    // Eighteen spokes, 20 degrees apart at the rim. Each starts on the hub 70 degrees before or
    // after its rim end in turn, so neighbours cross: with spin 8 the first runs from -62 to 8 and
    // the second from 98 to 28.
    for (let i = 0; i < 18; i++) {
      const to = polar(x, y, inner, i * 20 + spin)
      spokes += line(
        `M${at(polar(x, y, 4, i * 20 + spin + (i % 2 ? 70 : -70)))} L${at(to)}`,
        '#c3c9d6',
        0.55,
      )
    }
  } else if (rim === 'disc') {
    spokes = circle(x, y, inner, '#2a2f3c') + ring(x, y, inner * 0.72, metal, 1.2)
    for (let i = 0; i < 3; i++) {
      spokes += line(arc(x, y, inner * 0.86, i * 120 + spin, i * 120 + spin + 60), '#565e70', 1.6)
    }
  } else {
    // Five pairs, 72 degrees apart, each forking from one root near the hub to two points 13
    // degrees either side of it.
    for (let i = 0; i < 5; i++) {
      const root = polar(x, y, 5, i * 72 + spin)
      for (const side of [-13, 13]) {
        spokes += line(`M${at(root)} L${at(polar(x, y, inner, i * 72 + spin + side))}`, metal, 2.6)
      }
    }
  }
  return (
    ring(x, y, r - fat / 2, '#1b1d24', fat) +
    ring(x, y, r - 0.8, '#34373f', 1.2) +
    ring(x, y, inner + 1.4, '#0f1116', 1) +
    spokes +
    ring(x, y, inner - 0.6, metal, 2.6) +
    ring(x, y, inner - 1.4, light(metal, 0.35), 0.6)
  )
}

const brake = (x: number, r: number, size: number) =>
  ring(x, -r, size, '#aeb5c4', 3) +
  ring(x, -r, size, '#6d7486', 1, 'stroke-dasharray="1.2 3"') +
  circle(x, -r, 4.4, '#4a5060') +
  circle(x, -r, 2, '#c8cdd8')

/**
 * Built upwards from its foot at the origin, then moved and tilted, so the tilt turns the cylinder
 * about its foot. Each fin takes half of its step: with h = 20 and count = 5 they are 2 high and 4
 * apart.
 */
function fins(x: number, y: number, w: number, h: number, tilt: number, count: number) {
  let body = box(-w / 2 + 2, -h, w - 4, h, '#4a4f5c')
  for (let i = 0; i < count; i++) {
    body += box(-w / 2, -h + (i * h) / count, w, h / count / 2, down('#d5d9e2', '#8d94a3'), 0.6)
  }
  body += box(-w / 2 + 1, -h - 7, w - 2, 8, down('#e4e7ee', '#8d94a3'), 2)
  return group(`translate(${x} ${y}) rotate(${tilt})`, body)
}

const cover = (x: number, y: number, r: number) =>
  circle(x, y, r, down('#9aa1b0', '#4c5261')) +
  circle(x, y, r * 0.74, down('#6c7383', '#8a91a1')) +
  circle(x, y, r * 0.2, '#3a3f4b')

/**
 * Coordinates are those of the whole motorcycle. The crankcase comes after the cylinders to cover
 * their feet, and the covers lie on top of it. The accent shows on the battery engine alone.
 */
function engine(kind: Model['engine'], accent: string) {
  const crankcase = path(
    'M42,-50 L48,-27 C56,-22 76,-21 88,-25 L96,-36 L92,-48 L78,-54 L54,-56 Z',
    down('#777e8e', '#3b404c'),
  )
  if (kind === 'none') return ''
  if (kind === 'battery') {
    let cells = path(
      'M50,-70 L96,-72 L100,-44 L90,-24 L56,-22 L46,-40 Z',
      down('#474d5c', '#242833'),
    )
    for (let i = 0; i < 5; i++)
      cells += line(
        `M${54 + i * 1.2},${-62 + i * 7} L${94 - i * 0.8},${-62 + i * 7}`,
        '#626a7b',
        1.4,
      )
    return cells + cover(52, -36, 12) + ring(52, -36, 9.6, accent, 1.2)
  }
  if (kind === 'twin') {
    return (
      fins(58, -50, 22, 20, -26, 5) +
      fins(80, -50, 22, 20, 26, 5) +
      crankcase +
      cover(62, -38, 11) +
      cover(82, -36, 8)
    )
  }
  if (kind === 'single')
    return fins(72, -50, 26, 22, 8, 6) + crankcase + cover(60, -38, 10.5) + cover(80, -37, 8)
  // Reached by whatever engine is not named above, so a new engine in the model type would be
  // drawn like this without a compile error.
  return (
    path('M62,-52 L88,-42 L100,-66 L76,-76 Z', down('#878e9d', '#555b69')) +
    line('M70,-68 L94,-59 M67,-62 L91,-53', '#3d424e', 1.2) +
    crankcase +
    cover(60, -39, 11) +
    cover(81, -36, 8)
  )
}

/**
 * Returns SVG text without a shadow, with the rear axle at x = 0; callers who want the machine
 * centred shift it by half its wheelbase. The parts are painted in list order, so a later one
 * hides an earlier one: wheels, fork, frame and engine, then muffler, panels and bars.
 */
export function motorcycle(
  kind: Kind,
  { paint, accent, metal = '#3b404d', spin = 8, lit, bare }: Paint,
) {
  const model: Model = models[kind]
  const { base, wheels, rim, head, grip } = model
  const [rear, front] = wheels
  // One fill for each role a panel can have. The Record type forces a new role to get its entry
  // here.
  const fills: Record<Role, string> = {
    paint: down(light(paint, 0.3), paint, dark(paint, 0.28)),
    accent: down(light(accent, 0.15), dark(accent, 0.12)),
    black: down('#3a3f4c', '#1d2029'),
    grey: '#7d8494',
    seat: down('#4a4547', '#211f24'),
    chrome: down('#f4f6fa', '#a7aebd', '#dfe3ea', '#8b92a2'),
    glass: down('#dbe8f5/0.75', '#5c7188/0.75'),
    lamp: lit ? '#fff3cf' : down('#ffffff', '#c9dcf2'),
    tail: '#e8302a',
  }
  const steer: Point = [head[0], head[1]]
  const axle: Point = [base, -front]
  // A point on the fork line: 0 is the front axle, 1 the steering head. The upper tube runs from
  // 0.3 to 1 and the dark lower leg from 0 to 0.42, painted later so that it overlaps the tube's
  // end.
  const along = (share: number): Point => [
    axle[0] + (steer[0] - axle[0]) * share,
    axle[1] + (steer[1] - axle[1]) * share,
  ]
  const pivot: Point = kind === 'scooter' ? [34, -28] : [50, -40]
  const tube = rim === 'wire' ? '#cfd4de' : '#d9a441'
  const chrome = kind === 'sport' || kind === 'naked' ? down('#6a7080', '#2c303a') : fills.chrome
  // Entries for parts a model lacks are empty texts, which vanish when joined. The front wheel is
  // turned 20 degrees further than the rear, so the spokes of the two do not stand alike. The
  // third value of guard is its distance from the tyre, and 0 means no guard.
  const parts = [
    // swingarm, drive and rear wheel
    wheel(0, rear, rim, metal, spin, kind === 'cruiser' ? 12 : 10),
    brake(0, rear, rear * 0.34),
    path(
      `M-5,${-rear - 4} L${pivot[0]},${pivot[1] - 7} L${pivot[0] + 3},${pivot[1] + 5} L-4,${-rear + 4} Z`,
      down('#8c93a3', '#4a505e'),
    ),
    kind === 'scooter' ? '' : ring(0, -rear, 8.5, '#596070', 1.8, 'stroke-dasharray="1.4 1"'),
    circle(0, -rear, 3, '#c8cdd8'),
    // front wheel, fork and its guard
    wheel(base, front, rim, metal, spin + 20, rim === 'wire' ? 7.5 : 9),
    brake(base, front, front * (rim === 'wire' ? 0.42 : 0.5)),
    line(`M${at(along(0.3))} L${at(steer)}`, tube, 4.6),
    line(`M${at(along(0.34))} L${at(along(0.94))}`, '#ffffff', 1, 'opacity="0.5"'),
    line(`M${at(axle)} L${at(along(0.42))}`, '#3a3f4c', 6),
    model.guard[2]
      ? line(arc(base, -front, front + model.guard[2], model.guard[0], model.guard[1]), paint, 4) +
        line(
          arc(base, -front, front + model.guard[2] + 1.2, model.guard[0] + 4, model.guard[1] - 4),
          light(paint, 0.4),
          0.8,
        )
      : '',
    model.shock
      ? line(to(...model.shock), '#2b2f3a', 6.4) +
        path(
          to(...model.shock),
          'none',
          `stroke="${accent}" stroke-width="6" stroke-dasharray="1.8 2.4"`,
        )
      : '',
    model.frame ? path(model.frame, down(mix(accent, '#3a3f4c', 0.75), '#2a2e38')) : '',
    engine(model.engine, accent),
    model.pipe ? line(model.pipe, '#8d7a6c', 5) + line(model.pipe, '#cdbfb2', 1.4) : '',
  ]
  // Three strokes on nearly the same line: a dark one slightly wider as outline, the body, and a
  // thin highlight raised towards the top edge. A width of 10 gives 11, 10 and 1.6, the last one
  // 2.2 higher.
  if (model.muffler) {
    const [from, to, width] = model.muffler
    parts.push(
      line(`M${at(from)} L${at(to)}`, '#23262f', width + 1),
      line(`M${at(from)} L${at(to)}`, chrome, width),
      line(
        `M${from[0]},${from[1] - width * 0.22} L${to[0]},${to[1] - width * 0.22}`,
        '#ffffff',
        width * 0.16,
        'opacity="0.55"',
      ),
    )
  }
  for (const [role, d] of model.panels) {
    // Leaves out the painted, accent and tail panels, so the engine and frame behind them come
    // into view.
    if (bare && ['paint', 'accent', 'tail'].includes(role)) continue
    parts.push(
      path(
        d,
        fills[role],
        role === 'glass' ? '' : 'stroke="#12141b" stroke-opacity="0.35" stroke-width="0.6"',
      ),
    )
  }
  // Bar, grip, lever and mirror hang on the model's grip point and come after the panels, so no
  // bodywork hides them. The mirror turns about its own centre, which is why the rotation repeats
  // its coordinates.
  const [gx, gy] = grip
  parts.push(
    line(`M${head[0]},${head[1] - 2} Q${gx + 6},${gy + 1} ${gx},${gy}`, '#3a3f4c', 3),
    line(`M${gx + 2},${gy} L${gx - 7},${gy + 1.5}`, '#16181e', 4.4),
    line(`M${gx + 4},${gy} L${gx + 3},${gy - 14}`, '#2b2f39', 1.6),
    oval(
      gx + 1,
      gy - 17,
      3.4,
      5,
      down('#5a6070', '#23262f'),
      `transform="rotate(14 ${gx + 1} ${gy - 17})"`,
    ),
  )
  if (lit) parts.push(circle(head[0] + 14, head[1] + 8, 16, '#fff3cf', 'opacity="0.25"'))
  return parts.join('')
}
