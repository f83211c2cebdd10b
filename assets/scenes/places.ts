// Places where riders meet, practise and work. Each fills any size.

import { glow } from '../kit/svg'
import { text } from '../kit/text'
import { box, circle, dark, down, group, light, line, oval, path, random, ring } from './draw'
import { goods } from './goods'
import { longRoad, meadow, sideRoad, vignette } from './landscape'
import { motorcycle, type Paint } from './motorcycle'
import { models, type Kind } from './motorcycle_models'
import { behind, mounted, sitting, standing, type Gear } from './rider'
import { shadow } from './subjects'
import { pine } from './plants'
import { toner, type Setting } from './setting'

/**
 * Mirrors on the x axis only when flip is set: the translate stands outside the scale, so x and y
 * still mark where the drawing's origin lands. Both are picture coordinates, so callers multiply
 * their own offsets by s first.
 */
const parked = (kind: Kind, paint: Paint, x: number, y: number, scale: number, flip = false) =>
  group(
    `translate(${x} ${y}) scale(${flip ? -scale : scale} ${scale})`,
    shadow(kind) + motorcycle(kind, paint),
  )

/** Scale by which something of this many centimetres fills a share of the picture. */
const fit = (w: number, h: number, wide: number, high: number) => Math.min(w / wide, h / high)

/**
 * These paints are shared between scenes. Where a scene needs an extra flag such as lit or bare,
 * it spreads the paint into a new object, so that the flag does not turn up in the other scenes.
 */
const orange: Paint = { paint: '#ff6100', accent: '#1d2433' }
const navy: Paint = { paint: '#1f2c4c', accent: '#c9a659', metal: '#b4bbc9' }
const wine: Paint = { paint: '#7c1f2e', accent: '#e5bd74', metal: '#b4bbc9' }
const sand: Paint = { paint: '#c9a877', accent: '#33392f' }
const white: Paint = { paint: '#f4f6fa', accent: '#ff6100' }
/**
 * The second argument does double duty: standing and mounted figures wear it as a helmet, while
 * sitting takes the same field as the hair colour. That is why some seated people get a brown
 * here.
 */
const dressed = (jacket: string, helmet = '#22232b', trousers = '#2a3040'): Gear => ({
  jacket,
  helmet,
  trousers,
})

/**
 * The glow comes first so that it lies under the logs and flames. The origin is the middle of the
 * fire at ground level, and the yellow flame has to follow the orange one or it would be hidden.
 */
const fire =
  circle(0, -20, 170, glow('#ffb04d8c', '#ff7a1a33', '#ff7a1a00')) +
  line('M-30,-2 L28,-12 M30,-2 L-28,-12', '#4a2f20', 10) +
  path('M-22,-8 C-30,-40 -8,-44 -6,-74 C14,-56 8,-44 18,-50 C30,-30 24,-14 20,-8 Z', '#ff6100') +
  path('M-12,-8 C-16,-28 -2,-32 0,-50 C12,-34 14,-20 11,-8 Z', '#ffd24a')

/**
 * Stands on y 0 with its peak at (-20, -120). The bright opening runs from -58 to 28 at the foot;
 * the two dark flaps then cover -58 to -30 and 8 to 28, which leaves a gap from -30 to 8. A new
 * peak must be changed in all four shapes.
 */
const tent = (colour: string) =>
  path('M-130,0 L-20,-120 L120,0 Z', down(light(colour, 0.2), dark(colour, 0.2))) +
  path('M-20,-120 L-58,0 L28,0 Z', '#ffd98a') +
  path('M-20,-120 L-58,0 L-30,0 Z M-20,-120 L28,0 L8,0 Z', dark(colour, 0.25)) +
  line('M-20,-120 L-160,4 M-20,-120 L146,4', '#d9dee8', 1.4)

export function camp(
  w: number,
  h: number,
  setting: Setting = { time: 'dusk', season: 'summer', place: 'lake', seed: 4 },
) {
  // Offsets below are in units of a 600 by 560 stage. A picture of 1200 by 560 gives min(2, 1) =
  // 1, so the group keeps its size and the extra width shows more meadow.
  const s = fit(w, h, 600, 560)
  // Takes offsets in stage units from the middle of the picture and from a ground line at 0.86 of
  // the height. A flip of -1 mirrors the part about its own origin and leaves its position alone.
  const at = (x: number, y: number, part: string, flip = 1) =>
    group(`translate(${w / 2 + x * s} ${h * 0.86 + y * s}) scale(${s * flip} ${s})`, part)
  // Order is depth: what is joined later covers what came before. The tent and motorcycles
  // therefore precede the people and the fire, and the vignette goes over everything.
  return (
    meadow(w, h, setting, 0.74) +
    at(-66, -62, group('scale(1.25)', tent('#d9722e'))) +
    parked('adventure', sand, w / 2 + 100 * s, h * 0.86 - 36 * s, s * 0.95) +
    parked('classic', wine, w / 2 - 285 * s, h * 0.86 - 22 * s, s) +
    at(-92, 14, sitting(dressed('#2f66b3'))) +
    at(0, 22, fire) +
    at(92, 14, sitting(dressed('#c8262f', '#5a3220')), -1) +
    at(150, 26, sitting(dressed('#4d6b45')), -1) +
    vignette(w, h)
  )
}

export function cafe(
  w: number,
  h: number,
  setting: Setting = { time: 'gold', season: 'summer', place: 'hills', seed: 8 },
) {
  const s = fit(w, h, 860, 470)
  const tone = toner(setting)
  const y = h * 0.86
  const at = (x: number, dy: number, part: string, flip = 1) =>
    group(`translate(${w / 2 + x * s} ${y + dy * s}) scale(${s * flip} ${s})`, part)
  // Ten strips, 40 units apart, span -200 to 200. Each is 44 wide at its lower edge, so it runs 4
  // units under the next strip, which is drawn later and hides the overlap.
  let awning = ''
  for (let i = 0; i < 10; i++)
    awning += path(
      `M${-200 + i * 40},-190 l40,0 l4,44 q-22,16 -44,0 Z`,
      i % 2 ? '#f7f3ea' : '#ff6100',
    )
  // Origin at the foot of the table. The cups come last and stand with their bottoms at -68, just
  // inside the oval top around -66.
  const table =
    line('M0,0 L0,-64', '#5a4636', 5) +
    oval(0, -66, 34, 6, '#8a6a4e') +
    line('M0,-66 L0,-190', '#d9dee8', 3) +
    path('M-74,-172 Q0,-236 74,-172 Z', down('#fff4e2', '#f0b21f')) +
    box(-12, -80, 9, 12, '#ffffff', 2) +
    box(6, -80, 9, 12, '#ffffff', 2)
  // Only the walls and roof go through tone; windows, door, awning and sign keep their colours in
  // whatever setting is passed. The awning must follow the windows, since it hangs from -190 to
  // below -146 and covers their top edge at -150.
  const house =
    box(-210, -290, 420, 290, down(tone('#7a5642'), tone('#5a3e32'))) +
    box(-222, -300, 444, 16, tone('#3d2c26'), 3) +
    box(-180, -150, 200, 116, down('#ffe7ad', '#ffc76a')) +
    line('M-80,-150 L-80,-34 M-180,-92 L20,-92', '#4a342a', 5) +
    box(60, -150, 92, 150, down('#ffdf9c', '#eaa64e')) +
    line('M106,-150 L106,0', '#4a342a', 5) +
    awning +
    box(-120, -272, 240, 56, '#2a201d', 8) +
    text('MOTO CAFE', 0, -231, { size: 36, fill: '#ffd98a', face: 'racing', anchor: 'middle' })
  // The seated pair sits at 160 and 252, on both sides of the table at 205, and the second is
  // mirrored so that they face each other. The motorcycles come after the people and lower in the
  // picture, so they read as nearer.
  return (
    meadow(w, h, setting, 0.74, '#9a8f86') +
    at(-120, -56, house) +
    at(205, -36, table) +
    at(160, -28, sitting(dressed('#1f8a80'))) +
    at(252, -28, sitting(dressed('#d3202b', '#5a3220')), -1) +
    at(-10, -30, standing(dressed('#2f66b3'), 'hold', '#22232b')) +
    at(46, -26, standing(dressed('#2a2f3c'), 'wave', '#3a2419')) +
    parked(
      'cafe',
      { paint: '#2b5b46', accent: '#e7d6ac', metal: '#b4bbc9' },
      w / 2 - 390 * s,
      y + 20 * s,
      s * 1.05,
    ) +
    parked('naked', orange, w / 2 - 160 * s, y + 26 * s, s * 1.05) +
    parked('cruiser', navy, w / 2 + 150 * s, y + 30 * s, s * 1.05) +
    vignette(w, h)
  )
}

/**
 * The white band follows the taper of the body, which narrows from 13 at -5 to 3 at -52. At -21
 * that gives 13 - 16 × 10 / 47 = 9.6, the band's lower half width. Change the body and the band's
 * corners must follow.
 */
const cone =
  path('M-20,0 L-17,-5 L17,-5 L20,0 Z', '#c94a00') +
  path('M-13,-5 L-3,-52 L3,-52 L13,-5 Z', down('#ff8a3d', '#ff5a00')) +
  path('M-9.6,-21 L-6.8,-34 L6.8,-34 L9.6,-21 Z', '#ffffff')

export function practice(w: number, h: number) {
  const setting: Setting = { time: 'day', season: 'summer', place: 'forest', seed: 21 }
  const s = fit(w, h, 560, 360)
  const y = h * 0.86
  let cones = ''
  // Subtracting 2.5 centres the six cones, at -320 to 320 units. Where the width sets the scale,
  // half the picture is only 280 units, so the outer two show only in wider formats.
  for (let i = 0; i < 6; i++)
    cones += group(
      `translate(${w / 2 + (i - 2.5) * 128 * s} ${y - 18 * s}) scale(${s * 0.95})`,
      oval(0, 0, 26, 4, '#0b0e18', 'opacity="0.25"') + cone,
    )
  // A nearer row: larger, lower in the picture and kept in its own string, so that it can be
  // joined after the rider and pass in front of the motorcycle.
  let front = ''
  for (let i = 0; i < 5; i++)
    front += group(
      `translate(${w / 2 + (i - 2) * 170 * s} ${y + 34 * s}) scale(${s * 1.35})`,
      oval(0, 0, 26, 4, '#0b0e18', 'opacity="0.25"') + cone,
    )
  // The dashed line spans the full width, but its stroke and dashes scale with s. T mirrors the
  // first control point, from y - 34 to y + 42 in units of s, so the line rises on the left and
  // dips on the right.
  return (
    meadow(w, h, setting, 0.72, '#7d8596') +
    path(
      `M0,${y + 8 * s} Q${w * 0.25},${y - 34 * s} ${w * 0.5},${y + 4 * s} T${w},${y}`,
      'none',
      `stroke="#ffffff" stroke-width="${4 * s}" stroke-dasharray="${22 * s} ${16 * s}" opacity="0.8"`,
    ) +
    cones +
    group(
      `translate(${w / 2 + 190 * s} ${y - 22 * s}) scale(${s})`,
      standing({ jacket: '#f0b21f', helmet: '#22232b' }, 'wave', '#22232b'),
    ) +
    group(
      `translate(${w / 2 - 110 * s} ${y + 6 * s}) scale(${s}) rotate(-2)`,
      shadow('naked') + mounted('naked', orange, { jacket: '#2f66b3', helmet: '#f4f5f8' }),
    ) +
    front +
    vignette(w, h)
  )
}

export function race(w: number, h: number, time: Setting['time'] = 'day', lights = false) {
  const setting: Setting = { time, season: 'summer', place: 'hills', seed: 5 }
  // The road supplies both the drawing and place, which turns a position along it and a lane into
  // x, y and scale. Riders must take their spots from this same call to sit on the road that is
  // drawn.
  const { body, place } = longRoad(w, h, setting, 1.2, { horizon: 0.36, track: true })
  const tone = toner(setting)
  // The stand is placed by shares of the picture but sized by its tighter side: 1600 by 900 gives
  // min(1600, 1440) / 900 = 1.6.
  const stand = { x: w * 0.07, y: h * 0.545, s: Math.min(w, h * 1.6) / 900 }
  let crowd =
    path('M-90,0 L-70,-96 L250,-96 L290,0 Z', tone('#dfe4ec')) +
    path('M-92,-150 L270,-128 L270,-120 L-92,-138 Z', tone('#ff6100')) +
    line('M-60,-140 L-60,-90 M230,-124 L230,-90', tone('#7d8798'), 5)
  const chance = random(7)
  // Five rows of 26. The remainder gives the column and the quotient the row: i = 27 is column 1,
  // row 1, at (-49.6, -67). The colour pick needs chance(0, 5) to stay below 5, because the list
  // ends at index 4.
  for (let i = 0; i < 130; i++)
    crowd += circle(
      -62 + (i % 26) * 12.4,
      -84 + Math.floor(i / 26) * 17,
      4.6,
      tone(['#d3202b', '#2b62b8', '#f0b21f', '#2a2f3c', '#ffffff'][Math.floor(chance(0, 5))]),
    )
  // Each entry holds the position along the road, the lane, the paint, the helmet colour and the
  // lean in degrees. Keep them in rising order of position, since the paint order is derived from
  // the list order.
  const riders: [number, number, string, string, number][] = [
    [0.12, 0.35, '#d3202b', '#f4f5f8', 24],
    [0.3, -0.3, '#2b62b8', '#f0b21f', 22],
    [0.43, 0.3, '#7fbf2a', '#2a2f3c', 14],
  ]
  // The local spot hides the module's helper of the same name inside this callback. Rotation is
  // the innermost step, so each rider leans about the origin of behind, where the wheel meets the
  // road, and the tyre stays in place.
  const drawn = riders.map(([t, lane, paint, helmet, lean]) => {
    const spot = place(t, lane)
    return group(
      `translate(${spot.x} ${spot.y}) scale(${spot.scale * 1.75}) rotate(${lean})`,
      behind(paint, { jacket: paint, helmet, trousers: dark(paint, 0.35) }),
    )
  })
  let gantry = ''
  if (lights) {
    const s = Math.min(w, h) / 420
    // Lamps sit 40 apart from -80 to 80. Each brings its glow along, and a glow of radius 30
    // reaches slightly over the neighbouring lamp of radius 12.
    const lamps = [0, 1, 2, 3, 4]
      .map(
        (i) =>
          circle(-80 + i * 40, 0, 30, glow('#ff3b30a0', '#ff3b3000')) +
          circle(-80 + i * 40, 0, 12, '#ff4a3d'),
      )
      .join('')
    gantry = group(
      `translate(${w / 2} ${h * 0.33}) scale(${s})`,
      box(-260, -8, 520, 10, '#2b2f3a') +
        box(-250, -8, 9, 150, '#2b2f3a') +
        box(241, -8, 9, 150, '#2b2f3a') +
        box(-112, -24, 224, 48, '#14161d', 10) +
        lamps,
    )
  }
  // Reversing puts the first rider of the list on top. It reorders drawn in place, which is
  // harmless here because the array is not read again.
  return (
    body +
    group(`translate(${stand.x} ${stand.y}) scale(${stand.s})`, crowd) +
    gantry +
    drawn.reverse().join('') +
    vignette(w, h)
  )
}

export function leap(w: number, h: number) {
  const setting: Setting = { time: 'gold', season: 'dry', place: 'dunes', seed: 9 }
  const s = fit(w, h, 480, 400)
  const y = h * 0.88
  const chance = random(3)
  // Two passes share one string: large, half transparent clouds first, then small opaque grit on
  // top. Offsets are subtracted from the middle, so all of it trails to the left of a motorcycle
  // that heads right.
  let dust = ''
  for (let i = 0; i < 26; i++)
    dust += circle(
      w / 2 - chance(60, 250) * s,
      y - chance(0, 110) * s,
      chance(6, 26) * s,
      '#e9c590',
      `opacity="${chance(0.15, 0.5).toFixed(2)}"`,
    )
  for (let i = 0; i < 30; i++)
    dust += circle(
      w / 2 - chance(30, 200) * s,
      y - chance(20, 170) * s,
      chance(1.5, 4) * s,
      '#8a5a34',
    )
  // The ground shadow is a separate oval below and ahead of the motorcycle. A shadow inside the
  // rider's group would be lifted and tilted with it. The rotation of -17 degrees is anticlockwise
  // and raises the front wheel.
  return (
    meadow(w, h, setting, 0.8, '#b9834e') +
    path(
      `M${w / 2 - 330 * s},${y + 4 * s} Q${w / 2 - 190 * s},${y} ${w / 2 - 105 * s},${y - 74 * s} L${w / 2 - 66 * s},${y - 66 * s} L${w / 2 - 20 * s},${y + 6 * s} Z`,
      down('#b57842', '#8a5530'),
    ) +
    dust +
    oval(w / 2 + 90 * s, y + 10 * s, 90 * s, 7 * s, '#0b0e18', 'opacity="0.22"') +
    group(
      `translate(${w / 2 - 50 * s} ${y - 92 * s}) scale(${s}) rotate(-17)`,
      mounted('enduro', white, { jacket: '#ff6100', helmet: '#2a2f3c', trousers: '#f4f5f8' }),
    ) +
    vignette(w, h)
  )
}

export function lookout(
  w: number,
  h: number,
  setting: Setting = { time: 'day', season: 'spring', place: 'lake', seed: 31 },
) {
  const s = fit(w, h, 560, 430)
  const y = h * 0.88
  let rail = line(
    `M0,${y - 92 * s} L${w},${y - 92 * s} M0,${y - 62 * s} L${w},${y - 62 * s}`,
    '#8a6446',
    7 * s,
  )
  // Posts start at 20 units and repeat every 92 until the right edge, so a wider picture gets more
  // posts, not wider gaps. At 560 units there are six, the last at 480. The step must be above
  // zero for the loop to end, so w and h must be positive.
  for (let x = 20 * s; x < w; x += 92 * s) rail += box(x, y - 104 * s, 9 * s, 78 * s, '#6d4d36', 2)
  // The tube is drawn around its own middle and then raised to the top of the post, so the tilt
  // turns it about the mount and lifts the lens end on the right.
  const scope =
    line('M0,0 L0,-104', '#5c6679', 8) +
    group(
      'translate(0 -112) rotate(-10)',
      box(-26, -12, 52, 22, down('#aeb8c9', '#5c6679'), 8) + circle(27, -1, 10, '#2a2f3c'),
    )
  return (
    meadow(w, h, setting, 0.8, '#b99a78') +
    rail +
    group(`translate(${w / 2 + 205 * s} ${y - 22 * s}) scale(${s})`, scope) +
    group(
      `translate(${w / 2 + 120 * s} ${y - 14 * s}) scale(${s})`,
      standing({ jacket: '#ff6100', helmet: '#f4f5f8' }, 'wave'),
    ) +
    parked(
      'touring',
      { paint: '#2b62b8', accent: '#d5dde9' },
      w / 2 - 170 * s,
      y + 4 * s,
      s * 1.08,
    ) +
    vignette(w, h)
  )
}

/** A rider who has stopped beside the road and looks at the evening. */
export function rest(
  w: number,
  h: number,
  setting: Setting = { time: 'gold', season: 'autumn', place: 'peaks', seed: 14 },
) {
  // The height of the ground comes from sideRoad, so motorcycle and rider follow the road if its
  // layout changes. Only their size and sideways offsets come from fit.
  const { body, ground } = sideRoad(w, h, setting)
  const s = fit(w, h, 330, 470)
  return (
    body +
    parked('classic', navy, w / 2 - 130 * s, ground + 10 * s, s * 1.05) +
    group(
      `translate(${w / 2 + 92 * s} ${ground + 16 * s}) scale(${s * 1.05})`,
      standing({ jacket: '#6b4630', helmet: '#f4f5f8', trousers: '#33415c' }, 'hold'),
    ) +
    vignette(w, h)
  )
}

/** A pass road that climbs a mountainside in hairpin bends. */
export function pass(
  w: number,
  h: number,
  setting: Setting = { time: 'day', season: 'summer', place: 'peaks', seed: 12 },
) {
  const tone = toner(setting)
  const chance = random(setting.seed)
  const unit = Math.min(w, h * 1.3)
  // Points run from the near end, t = 0, to the far end, t = 1. The start lies at about -0.1 w,
  // left of the picture, and the end at 0.58 w and 0.365 h, just under the ridge of the hill.
  // Swing and width both shrink with (1 - t), which gives the distance.
  const points = Array.from({ length: 161 }, (_, i) => {
    const t = i / 160
    const swing = Math.sin(t * 14.2 - 1.5)
    // The sign is taken off before the power and put back after it, because a negative number to
    // the power 0.8 is NaN. An exponent below 1 pushes the curve towards its outer ends.
    return {
      x:
        w * 0.5 +
        Math.sign(swing) * Math.abs(swing) ** 0.8 * w * 0.6 * (1 - t) ** 1.25 +
        w * 0.08 * t,
      y: h * (0.95 - 0.585 * t ** 0.84),
      wide: unit * 0.15 * (1 - t) ** 1.3 + unit * 0.006,
    }
  })
  // drawn in a space twice as high, so that the road looks flat
  const ribbon = (share: number, colour: string) => {
    let part = ''
    for (let i = 0; i < points.length - 1; i++) {
      // Each piece takes its width from its nearer point, so the taper is made of 160 short
      // strokes.
      const [a, b] = [points[i], points[i + 1]]
      part += line(
        `M${a.x.toFixed(1)},${(a.y * 2).toFixed(1)} L${b.x.toFixed(1)},${(b.y * 2).toFixed(1)}`,
        colour,
        +(a.wide * share).toFixed(2),
      )
    }
    // Halving the height undoes the doubled y, but it also squeezes the strokes: one 100 wide
    // stays 100 across where the road runs up the picture and becomes 50 thick where it runs
    // sideways.
    return group('scale(1 0.5)', part)
  }
  const slope = tone('#4f9452')
  const hill = path(
    `M0,${h * 0.66} Q${w * 0.24},${h * 0.52} ${w * 0.42},${h * 0.4} Q${w * 0.56},${h * 0.3} ${w * 0.7},${h * 0.4} Q${w * 0.86},${h * 0.52} ${w},${h * 0.56} L${w},${h} L0,${h} Z`,
    down(light(slope, 0.16), slope, dark(slope, 0.2)),
  )
  const woods: [number, string][] = []
  for (let i = 0; i < 170; i++) {
    // The lower limit 0.46 keeps the base of the power in the size formula above zero; at less
    // than 0.4 it would be negative and the size NaN. Size grows from about 0.037 to 0.16 of unit
    // down the picture.
    const [x, y] = [chance(0, w), h * chance(0.46, 1)]
    const size = unit * (0.03 + 0.13 * ((y / h - 0.4) / 0.6) ** 1.3)
    // A tree stands only if each road point misses it in one of three ways: far enough to the
    // side, above its top, or with its upper edge below the foot. The 1.25 goes just beyond the
    // pine's height of 1.2 × size. Refused trees are not replaced, so 170 is an upper limit.
    const free = points.every(
      (p) =>
        Math.abs(p.x - x) > p.wide * 0.6 + size * 0.3 ||
        p.y < y - size * 1.25 ||
        p.y - p.wide * 0.35 > y,
    )
    if (free)
      woods.push([
        y,
        pine(x, y, size * 1.2, tone(i % 3 ? '#2d6a4a' : '#3d7d4f', 0.25 * (1 - y / h))),
      ])
  }
  // The road enters from beyond the left edge and ends at 0.58 w, so some point lies right of 0.3
  // w and the assertion holds. Searching from the near end gives the first crossing, in the
  // foreground.
  const near = points.find((point) => point.x > w * 0.3)!
  const s = unit / 760
  // Ribbons go from wide to narrow: verge, white edge, asphalt. The white left showing is (1.06 -
  // 0.96) / 2 = 0.05 of the road width on each side. Trees are sorted by foot height so that
  // lower, nearer ones cover those behind.
  return (
    meadow(w, h, setting, 0.62) +
    hill +
    ribbon(1.3, tone('#c9b48e')) +
    ribbon(1.06, tone('#ffffff')) +
    ribbon(0.96, tone('#596072')) +
    woods
      .sort((a, b) => a[0] - b[0])
      .map(([, part]) => part)
      .join('') +
    group(
      `translate(${near.x} ${near.y}) scale(${s}) rotate(-4)`,
      shadow('naked') + mounted('naked', orange, { jacket: '#2a2f3c', helmet: '#ff6100' }),
    ) +
    vignette(w, h)
  )
}

/**
 * Appends two alpha digits, about 35% in the middle and none at the rim, so colour has to be a
 * six-digit hex value.
 */
const spot = (x: number, y: number, r: number, colour = '#ffffff') =>
  oval(x, y, r, r * 0.8, glow(`${colour}59`, `${colour}00`))

/** A dark studio; the strip lights and the floor make the light. */
function hall(w: number, h: number, colour = '#8fb4ff') {
  // Thicknesses follow the height, while the strips' lengths and places follow the width. The
  // colour tints only the pool of light and the line where the floor begins.
  const s = h / 300
  return (
    box(0, 0, w, h, down('#14171f', '#232834', '#12141a')) +
    spot(w * 0.62, h * 0.5, h * 0.95, colour) +
    [0.3, 0.55, 0.8]
      .map((x) =>
        path(
          `M${w * x},${14 * s} l${w * 0.17},0 l${-6 * s},${7 * s} l${-w * 0.17},0 Z`,
          '#e8f0ff',
          'opacity="0.85"',
        ),
      )
      .join('') +
    path(`M0,${h * 0.8} L${w},${h * 0.8} L${w},${h} L0,${h} Z`, down('#2b3140', '#14161d')) +
    line(`M0,${h * 0.8} L${w},${h * 0.8}`, colour, 1.4 * s, 'opacity="0.5"')
  )
}

/**
 * The shift is half the model's base at the drawing scale: with h 320 and base 140 the scale is 2
 * and the shift 140, or 70 × 2. A base that starts at the origin is thus centred on the share x of
 * the width.
 */
export const showroom = (
  w: number,
  h: number,
  kind: Kind = 'sport',
  paint: Paint = orange,
  x = 0.68,
) =>
  hall(w, h) +
  parked(kind, { ...paint, lit: true }, w * x - (models[kind].base * h) / 320, h * 0.9, h / 160)

export function workshop(w: number, h: number, x = 0.66) {
  const s = h / 178
  let wall = ''
  // Three kinds of tool take turns by the remainder of i, so the first, fourth and seventh match.
  // Each hangs from about its own origin, 30 units from the last.
  for (let i = 0; i < 7; i++) {
    const tool =
      i % 3 === 0
        ? line('M0,8 L0,44', '#9aa3b5', 6) + ring(0, 0, 8, '#9aa3b5', 5)
        : i % 3 === 1
          ? line('M0,0 L0,22', '#c8cdd8', 4) + line('M0,24 L0,44', '#ff6100', 8)
          : line('M0,6 L0,46', '#8a6446', 6) + box(-13, -4, 26, 14, '#9aa3b5', 3)
    wall += group(`translate(${w * x - 330 * s + i * 30 * s} ${24 * s}) scale(${s})`, tool)
  }
  // The plate's top is at y 0, the same origin the motorcycle gets, so the wheels rest on it. The
  // foot ends at 0.8 h + 54 h / 178, about 1.1 h, and is cut off by the picture's lower edge.
  const lift =
    box(-60, 0, 270, 12, '#d3202b', 3) +
    path('M20,12 L44,12 L110,46 L86,46 Z M130,12 L106,12 L40,46 L64,46 Z', '#8b2a2c') +
    box(-20, 46, 190, 8, '#3a3f4c', 2)
  return (
    box(0, 0, w, h, down('#1a1d25', '#2b303c')) +
    box(0, h * 0.86, w, h, '#191b22') +
    spot(w * x, h * 0.45, h * 1.1, '#ffd9a0') +
    wall +
    group(
      `translate(${w * x - 78 * s} ${h * 0.8}) scale(${s})`,
      lift + motorcycle('cafe', { ...wine, bare: true }),
    ) +
    group(
      `translate(${w * x + 158 * s} ${h * 1.02}) scale(${s * 0.95})`,
      standing({ jacket: '#2f5a94', helmet: '#22232b' }, 'hold', '#22232b'),
    )
  )
}

export function gear(w: number, h: number) {
  // List order is left to right, at 0.4, 0.565, 0.73 and 0.895 of the width. A fifth item would
  // land at 1.06, outside the picture, unless the step is reduced.
  const row = [
    goods.jacket('#2b62b8', '#e9edf3'),
    goods.helmet('#ff6100', '#f4f5f8'),
    goods.gloves('#4a5060', '#ff6100'),
    goods.boots('#5a4a44', '#d3202b'),
  ]
  return (
    hall(w, h, '#ffb27a') +
    row
      .map((part, i) =>
        group(
          `translate(${w * (0.4 + i * 0.165)} ${h * 0.55}) scale(${h / 265})`,
          oval(0, 90, 80, 8, '#0b0e18', 'opacity="0.5"') + part,
        ),
      )
      .join('')
  )
}

export function timed(w: number, h: number) {
  const s = h / 210
  const { body, ground } = sideRoad(
    w,
    h,
    { time: 'dusk', season: 'summer', place: 'hills', seed: 3 },
    0.4,
  )
  const clock =
    box(-64, -34, 128, 62, '#10131a', 8) +
    text('3.82', 0, 15, { size: 46, fill: '#ffb04d', face: 'digits', anchor: 'middle' }) +
    box(-50, 28, 6, 60, '#2b2f3a') +
    box(44, 28, 6, 60, '#2b2f3a')
  // Higher streaks start further back: they begin at -90, -114 and -138 and all stop at -34,
  // behind the rear of the motorcycle.
  const rush = [30, 62, 96]
    .map((y, i) => line(`M${-90 - i * 24},${-y} L${-34},${-y}`, '#ffd9a0', 3, 'opacity="0.6"'))
    .join('')
  // The dark veil covers the road only. Clock and rider are joined after it and keep their full
  // brightness.
  return (
    body +
    box(0, 0, w, h, '#10131c', 0, 'opacity="0.35"') +
    group(`translate(${w * 0.88} ${h * 0.34}) scale(${s})`, clock) +
    group(
      `translate(${w * 0.52} ${ground}) scale(${s})`,
      rush +
        shadow('sport') +
        mounted(
          'sport',
          { paint: '#d3202b', accent: '#f4f5f8', lit: true },
          { jacket: '#d3202b', helmet: '#f4f5f8' },
        ),
    )
  )
}

/**
 * Control points at 0.14 of r pull the sides in towards the middle and leave four sharp points; a
 * larger share makes a fuller shape.
 */
export const sparkle = (x: number, y: number, r: number, colour = '#ffffff') =>
  path(
    `M${x},${y - r} Q${x + r * 0.14},${y - r * 0.14} ${x + r},${y} Q${x + r * 0.14},${y + r * 0.14} ${x},${y + r} Q${x - r * 0.14},${y + r * 0.14} ${x - r},${y} Q${x - r * 0.14},${y - r * 0.14} ${x},${y - r} Z`,
    colour,
  )

/** Light trails over a dark track. */
export function trails(w: number, h: number) {
  let body = box(0, 0, w, h, down('#12151d', '#222838', '#141720'))
  const chance = random(12)
  // Trails start 10 left of the picture and end 10 right of it, so their ends stay out of sight.
  // The left ends are spread over more than half the height and the right ends draw together near
  // the top.
  for (let i = 0; i < 22; i++) {
    const start = h * (0.3 + i * 0.028)
    const colour = ['#ff6100', '#ffb04d', '#ff3b30', '#6fa2ff'][i % 4]
    body += line(
      `M${-10},${start + h * 0.5} C${w * 0.35},${start + h * 0.3} ${w * 0.5},${h * 0.28 + i} ${w + 10},${h * 0.12 + i * chance(1, 5)}`,
      colour,
      h * chance(0.003, 0.014),
      `opacity="${chance(0.15, 0.7).toFixed(2)}"`,
    )
  }
  // The last box goes from clear to about 40% dark and lies over trails and glow alike, so the
  // lower part recedes.
  return (
    body +
    spot(w * 0.95, h * 0.15, h * 0.7, '#ffb04d') +
    box(0, 0, w, h, down('#10131a00', '#10131a66'))
  )
}
