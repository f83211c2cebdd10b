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

type Role = 'paint' | 'accent' | 'black' | 'grey' | 'seat' | 'chrome' | 'glass' | 'lamp' | 'tail'

interface Model {
  base: number
  wheels: [rear: number, front: number]
  rim: 'alloy' | 'wire' | 'disc'
  head: Point
  engine: 'inline' | 'single' | 'twin' | 'battery' | 'none'
  pipe?: string
  muffler?: [Point, Point, number]
  grip: Point
  guard: [from: number, to: number, gap: number]
  frame?: string
  shock?: [Point, Point]
  panels: [Role, string][]
  rider: { hip: Point; foot: Point; lean: number }
}

export const models = {
  naked: {
    base: 142,
    shock: [
      [28, -42],
      [44, -72],
    ],
    wheels: [31, 31],
    rim: 'alloy',
    head: [112, -96],
    engine: 'inline',
    pipe: 'M96,-54 C108,-44 104,-22 88,-19 L52,-18',
    muffler: [[50, -19], [16, -33], 9],
    grip: [99, -108],
    guard: [205, 300, 1.4],
    frame:
      'M112,-94 L96,-90 C80,-80 60,-72 48,-60 L44,-36 L56,-35 L62,-52 C74,-64 94,-70 110,-78 Z',
    panels: [
      ['black', 'M-14,-88 L10,-84 L46,-74 L44,-66 L20,-69 L-6,-80 L-20,-62 L-25,-63 Z'],
      ['tail', 'M-22,-94 L-12,-95 L-10,-90 L-19,-89 Z'],
      ['paint', 'M-18,-95 C0,-95 16,-87 34,-80 L50,-79 L46,-70 L26,-74 C8,-79 -6,-87 -18,-91 Z'],
      [
        'seat',
        'M-8,-95 C4,-99 14,-92 26,-87 C36,-84 46,-84 54,-88 L54,-79 L36,-79 C18,-84 4,-91 -8,-95 Z',
      ],
      ['black', 'M104,-84 L112,-80 L100,-50 L92,-54 Z'],
      [
        'paint',
        'M50,-84 C56,-88 60,-97 70,-101 C82,-106 96,-104 105,-96 C108,-92 105,-86 98,-82 L76,-74 C66,-72 56,-76 50,-84 Z',
      ],
      ['accent', 'M112,-86 L106,-74 L88,-60 L76,-62 L84,-74 L98,-83 Z'],
      ['black', 'M110,-102 L122,-101 C130,-98 131,-86 124,-79 L112,-80 Z'],
      ['lamp', 'M122,-97 C128,-95 128,-86 123,-82 L117,-84 L119,-96 Z'],
    ],
    rider: { hip: [30, -90], foot: [46, -40], lean: 24 },
  },
  sport: {
    base: 140,
    shock: [
      [26, -42],
      [40, -76],
    ],
    wheels: [31, 31],
    rim: 'alloy',
    head: [110, -90],
    engine: 'inline',
    muffler: [[44, -20], [12, -36], 9],
    grip: [97, -90],
    guard: [200, 305, 1.4],
    panels: [
      ['black', 'M-14,-98 L14,-84 L48,-72 L46,-62 L20,-70 L-8,-90 L-20,-74 L-24,-75 Z'],
      ['tail', 'M-25,-106 L-12,-104 L-10,-99 L-20,-100 Z'],
      ['paint', 'M-24,-107 C-6,-107 8,-99 22,-88 L52,-82 L48,-70 L22,-76 C6,-82 -8,-96 -24,-104 Z'],
      ['seat', 'M14,-93 C28,-84 42,-83 54,-88 L52,-78 L28,-81 Z'],
      ['black', 'M92,-80 L112,-70 L98,-24 L56,-20 L50,-50 Z'],
      [
        'paint',
        'M50,-82 C56,-94 66,-103 80,-104 C92,-105 100,-100 106,-92 L98,-78 L72,-70 C62,-70 54,-74 50,-82 Z',
      ],
      ['glass', 'M96,-99 C102,-114 114,-112 128,-92 L104,-90 Z'],
      [
        'paint',
        'M100,-97 C112,-99 128,-94 138,-80 C140,-76 134,-73 126,-73 L114,-68 C110,-54 106,-40 96,-28 C84,-17 66,-17 46,-21 L58,-32 C70,-36 76,-46 78,-58 L92,-76 Z',
      ],
      ['black', 'M94,-66 L106,-64 C102,-52 98,-44 90,-38 L82,-38 C90,-46 93,-56 94,-66 Z'],
      ['accent', 'M46,-21 L58,-32 C74,-30 88,-30 99,-31 L96,-28 C84,-17 66,-17 46,-21 Z'],
      ['lamp', 'M122,-88 C130,-86 135,-81 137,-78 L124,-80 Z'],
    ],
    rider: { hip: [26, -94], foot: [32, -46], lean: 48 },
  },
  touring: {
    base: 152,
    shock: [
      [26, -42],
      [46, -72],
    ],
    wheels: [31, 32],
    rim: 'alloy',
    head: [120, -98],
    engine: 'inline',
    pipe: 'M104,-54 C114,-44 108,-22 92,-19 L46,-18',
    muffler: [[44, -20], [-14, -26], 9],
    grip: [98, -110],
    guard: [195, 300, 1.4],
    panels: [
      ['black', 'M-16,-84 L10,-82 L54,-74 L54,-58 L10,-66 L-20,-60 Z'],
      ['paint', 'M-20,-88 C0,-92 20,-84 56,-80 L54,-66 L20,-70 L-20,-78 Z'],
      ['seat', 'M-12,-96 C4,-100 12,-94 20,-88 C34,-84 48,-84 58,-90 L58,-78 L22,-78 L-10,-88 Z'],
      ['black', 'M-36,-99 L-6,-99 L16,-84 L-2,-80 Z'],
      ['paint', 'M-42,-120 C-40,-124 -8,-124 -4,-120 L-2,-100 L-40,-98 Z'],
      ['black', 'M-41,-109 L-3,-109 L-3,-106 L-41,-106 Z'],
      ['paint', 'M-34,-78 C-32,-82 14,-80 18,-76 L14,-46 C12,-42 -24,-42 -28,-46 Z'],
      ['black', 'M-33,-66 L17,-64 L16,-61 L-32,-63 Z'],
      ['tail', 'M-37,-78 L-32,-79 L-29,-62 L-34,-64 Z'],
      [
        'paint',
        'M54,-86 C62,-98 74,-104 88,-104 C98,-104 106,-100 110,-94 L104,-78 L76,-72 C64,-74 58,-78 54,-86 Z',
      ],
      ['glass', 'M106,-104 C102,-122 100,-134 102,-142 C116,-136 130,-116 138,-97 L112,-98 Z'],
      [
        'paint',
        'M102,-106 C118,-108 136,-102 146,-84 C146,-78 140,-74 132,-74 L120,-66 C116,-50 108,-38 98,-30 L80,-30 L86,-50 L78,-66 L98,-78 Z',
      ],
      ['accent', 'M104,-70 L118,-66 C114,-52 108,-42 100,-34 L92,-36 C100,-46 104,-58 104,-70 Z'],
      ['lamp', 'M128,-94 C138,-91 142,-85 144,-80 L130,-82 Z'],
    ],
    rider: { hip: [36, -90], foot: [62, -36], lean: 8 },
  },
  cruiser: {
    base: 166,
    wheels: [33, 34],
    rim: 'wire',
    head: [120, -92],
    engine: 'twin',
    pipe: 'M92,-62 C104,-56 98,-30 82,-26 L40,-22',
    muffler: [[50, -22], [-26, -24], 9],
    grip: [92, -108],
    guard: [205, 300, 4],
    frame:
      'M120,-92 L64,-76 L30,-58 L24,-34 L40,-22 L96,-22 L122,-86 L114,-84 L90,-27 L42,-27 L34,-36 L40,-52 L70,-66 L116,-80 Z',
    panels: [
      [
        'paint',
        'M-40,-40 C-42,-66 -18,-78 4,-77 C22,-76 34,-66 40,-56 L30,-54 C22,-64 8,-69 0,-69 C-20,-69 -34,-56 -36,-38 Z',
      ],
      ['tail', 'M-42,-58 L-35,-64 L-31,-58 L-37,-52 Z'],
      [
        'seat',
        'M-10,-84 C0,-88 10,-82 18,-76 C30,-70 44,-72 56,-82 L60,-70 L42,-62 C24,-64 8,-74 -10,-78 Z',
      ],
      [
        'paint',
        'M54,-78 C62,-92 78,-100 94,-99 C108,-98 116,-93 118,-88 C112,-80 92,-72 74,-71 C62,-70 52,-72 54,-78 Z',
      ],
      ['accent', 'M66,-84 C78,-92 96,-93 108,-89 C98,-82 84,-78 70,-78 Z'],
      ['chrome', 'M116,-97 C122,-102 132,-101 136,-96 L136,-82 C130,-78 122,-78 118,-82 Z'],
      ['lamp', 'M133,-98 C138,-96 138,-82 133,-80 Z'],
    ],
    rider: { hip: [28, -78], foot: [100, -34], lean: -4 },
  },
  scooter: {
    base: 132,
    wheels: [23, 23],
    rim: 'alloy',
    head: [106, -88],
    engine: 'none',
    muffler: [[34, -20], [-6, -26], 10],
    grip: [92, -100],
    guard: [195, 325, 1.4],
    panels: [
      ['black', 'M-6,-44 L40,-46 L48,-20 L20,-16 L4,-22 Z'],
      ['black', 'M38,-30 L94,-30 L98,-20 L44,-18 Z'],
      [
        'paint',
        'M-26,-76 C-10,-78 20,-74 46,-70 C50,-56 52,-44 58,-34 L92,-33 C98,-50 98,-74 98,-92 L112,-92 C118,-74 122,-56 118,-42 C112,-26 100,-22 88,-22 L48,-22 C38,-26 34,-38 22,-44 C8,-48 -10,-48 -20,-56 Z',
      ],
      [
        'accent',
        'M-20,-58 C0,-60 24,-58 36,-44 C40,-36 44,-28 50,-22 L48,-22 C38,-26 34,-38 22,-44 C8,-48 -10,-48 -18,-55 Z',
      ],
      ['grey', 'M58,-34 L92,-33 L92,-29 L60,-29 Z'],
      ['tail', 'M-27,-76 L-18,-76 L-17,-66 L-23,-66 Z'],
      [
        'seat',
        'M-18,-78 C-8,-86 6,-84 16,-82 C28,-80 40,-82 48,-78 C50,-74 48,-70 46,-69 C22,-72 0,-75 -18,-76 Z',
      ],
      ['glass', 'M106,-102 C103,-112 102,-122 103,-128 C113,-124 120,-110 121,-97 Z'],
      ['paint', 'M92,-100 C100,-106 114,-104 120,-96 C122,-90 118,-86 112,-86 L98,-88 Z'],
      ['lamp', 'M112,-78 C118,-78 121,-66 120,-60 L112,-64 Z'],
    ],
    rider: { hip: [20, -82], foot: [76, -35], lean: 2 },
  },
  adventure: {
    base: 156,
    shock: [
      [28, -46],
      [46, -84],
    ],
    wheels: [33, 35],
    rim: 'wire',
    head: [120, -110],
    engine: 'twin',
    pipe: 'M96,-58 C108,-50 104,-28 88,-24 L50,-26',
    muffler: [[36, -52], [-16, -68], 9],
    grip: [102, -122],
    guard: [215, 290, 5],
    frame:
      'M118,-108 L60,-86 L46,-70 L44,-40 L54,-40 L58,-66 L70,-76 L112,-90 L100,-32 L60,-24 L60,-29 L94,-38 Z',
    panels: [
      ['black', 'M-22,-94 L50,-84 L48,-74 L10,-80 L-12,-86 L-28,-70 L-32,-72 Z'],
      ['chrome', 'M-40,-96 L-38,-99 L-2,-97 L4,-92 L2,-62 L-2,-59 L-36,-62 L-39,-66 Z'],
      ['black', 'M-40,-88 L4,-86 L4,-83 L-40,-85 Z'],
      ['seat', 'M-24,-104 C-6,-106 8,-100 22,-96 C36,-92 48,-94 58,-98 L58,-86 L30,-86 L-22,-97 Z'],
      [
        'paint',
        'M54,-92 C60,-104 72,-114 88,-116 C102,-117 112,-113 116,-106 L118,-92 L104,-72 L92,-62 L82,-70 L84,-82 L66,-84 Z',
      ],
      ['accent', 'M100,-106 L116,-100 L118,-92 L104,-72 L92,-62 L88,-68 L100,-84 Z'],
      ['glass', 'M112,-118 C108,-132 107,-142 108,-150 C120,-144 128,-130 133,-114 Z'],
      [
        'paint',
        'M110,-120 L128,-118 C144,-112 158,-102 170,-92 C156,-94 142,-94 130,-92 L116,-94 Z',
      ],
      ['black', 'M122,-94 L140,-94 L130,-84 L118,-84 Z'],
      ['lamp', 'M126,-112 C134,-110 138,-105 140,-101 L127,-102 Z'],
    ],
    rider: { hip: [32, -98], foot: [54, -42], lean: 8 },
  },
  electric: {
    base: 144,
    shock: [
      [26, -42],
      [44, -74],
    ],
    wheels: [31, 31],
    rim: 'disc',
    head: [114, -94],
    engine: 'battery',
    grip: [100, -104],
    guard: [200, 300, 1.4],
    panels: [
      ['black', 'M-10,-88 L20,-80 L50,-72 L50,-60 L24,-68 Z'],
      ['paint', 'M-22,-100 C0,-98 16,-90 36,-84 L58,-84 L52,-70 L24,-76 C6,-82 -8,-92 -22,-97 Z'],
      ['tail', 'M-22,-100 L-4,-97 L-4,-95 L-20,-98 Z'],
      ['seat', 'M0,-98 C16,-92 36,-86 58,-91 L58,-82 L36,-82 C22,-86 10,-92 0,-98 Z'],
      [
        'paint',
        'M52,-82 C60,-96 74,-104 92,-104 C104,-104 112,-98 116,-90 L108,-72 L96,-54 L86,-56 L90,-70 L72,-72 Z',
      ],
      ['accent', 'M64,-88 C76,-97 92,-99 106,-95 L104,-92 C92,-95 78,-93 68,-86 Z'],
      ['paint', 'M110,-104 C122,-104 130,-96 132,-84 L124,-78 L112,-80 Z'],
      ['lamp', 'M123,-100 C129,-96 131,-90 132,-84 L128,-83 C127,-90 126,-95 121,-99 Z'],
    ],
    rider: { hip: [30, -91], foot: [42, -42], lean: 30 },
  },
  cafe: {
    base: 140,
    shock: [
      [4, -34],
      [14, -76],
    ],
    wheels: [32, 32],
    rim: 'wire',
    head: [110, -92],
    engine: 'single',
    pipe: 'M84,-60 C102,-60 100,-28 84,-24 L46,-24',
    muffler: [[50, -24], [-18, -30], 8],
    grip: [100, -92],
    guard: [215, 290, 1.4],
    frame:
      'M110,-92 L52,-80 L-10,-78 L-10,-74 L44,-72 L44,-34 L50,-34 L54,-70 L104,-80 L88,-22 L50,-20 L50,-24 L92,-28 Z',
    panels: [
      ['tail', 'M-23,-85 L-17,-88 L-15,-80 L-21,-79 Z'],
      ['paint', 'M-20,-82 C-20,-92 -10,-97 4,-95 C10,-94 12,-88 14,-84 L14,-78 L-14,-77 Z'],
      ['seat', 'M10,-88 C24,-84 40,-84 54,-87 L56,-78 L12,-78 Z'],
      [
        'paint',
        'M52,-82 C54,-94 64,-100 80,-101 C96,-102 106,-97 110,-89 C106,-82 92,-78 76,-77 C64,-76 54,-77 52,-82 Z',
      ],
      ['accent', 'M58,-88 C72,-93 92,-94 108,-90 L109,-87 C92,-90 72,-89 57,-84 Z'],
      ['black', 'M112,-100 C120,-102 127,-99 128,-97 L128,-81 C124,-77 116,-77 112,-80 Z'],
      ['lamp', 'M127,-99 C132,-96 132,-82 127,-79 Z'],
    ],
    rider: { hip: [26, -88], foot: [32, -40], lean: 38 },
  },
  classic: {
    base: 144,
    shock: [
      [4, -34],
      [14, -78],
    ],
    wheels: [32, 33],
    rim: 'wire',
    head: [112, -96],
    engine: 'single',
    pipe: 'M86,-60 C104,-60 102,-28 86,-24 L46,-24',
    muffler: [[50, -24], [-20, -28], 8],
    grip: [94, -112],
    guard: [205, 320, 1.4],
    frame:
      'M112,-94 L52,-80 L-10,-76 L-10,-72 L44,-70 L44,-34 L50,-34 L54,-70 L106,-80 L90,-22 L50,-20 L50,-24 L92,-28 Z',
    panels: [
      [
        'paint',
        'M-36,-46 C-36,-62 -20,-72 0,-71 C14,-71 26,-64 32,-54 L28,-52 C20,-62 10,-66 0,-66 C-16,-66 -30,-58 -32,-44 Z',
      ],
      ['tail', 'M-39,-62 L-32,-66 L-28,-60 L-35,-56 Z'],
      ['paint', 'M18,-74 L46,-74 L44,-50 L26,-52 Z'],
      [
        'seat',
        'M-24,-88 C-10,-92 6,-90 20,-88 C34,-86 44,-87 54,-90 L56,-79 L-20,-78 C-26,-80 -27,-85 -24,-88 Z',
      ],
      [
        'paint',
        'M52,-82 C52,-96 66,-104 82,-104 C98,-104 108,-98 112,-90 C106,-82 92,-78 76,-77 C62,-76 53,-77 52,-82 Z',
      ],
      ['chrome', 'M58,-84 C60,-92 70,-96 80,-96 C90,-96 94,-92 94,-88 C88,-82 66,-80 58,-84 Z'],
      ['chrome', 'M114,-101 C122,-104 129,-101 130,-99 L130,-82 C126,-78 118,-78 114,-81 Z'],
      ['lamp', 'M129,-101 C134,-98 134,-83 129,-80 Z'],
    ],
    rider: { hip: [26, -90], foot: [52, -38], lean: 6 },
  },
  enduro: {
    base: 148,
    shock: [
      [28, -46],
      [44, -86],
    ],
    wheels: [33, 36],
    rim: 'wire',
    head: [116, -112],
    engine: 'single',
    pipe: 'M86,-62 C102,-60 98,-34 84,-32 C70,-36 60,-60 40,-70',
    muffler: [[36, -72], [-6, -86], 8],
    grip: [100, -124],
    guard: [0, 0, 0],
    frame:
      'M114,-108 L56,-84 L46,-70 L44,-38 L52,-38 L56,-68 L72,-78 L110,-90 L94,-34 L60,-26 L60,-30 L90,-38 Z',
    panels: [
      ['paint', 'M-38,-104 C-16,-106 10,-98 40,-92 L44,-76 L12,-82 L-10,-94 L-38,-100 Z'],
      ['black', 'M-20,-97 L-10,-96 L-20,-76 L-26,-76 Z'],
      [
        'seat',
        'M-24,-109 C0,-108 30,-102 50,-102 C64,-103 76,-108 86,-112 L88,-104 L56,-92 L34,-93 C12,-98 -6,-104 -24,-105 Z',
      ],
      [
        'paint',
        'M58,-94 L84,-111 C98,-114 108,-110 112,-104 L108,-84 L94,-64 L84,-68 L88,-82 L64,-84 Z',
      ],
      ['accent', 'M100,-108 L112,-104 L108,-84 L94,-64 L88,-66 L100,-86 Z'],
      ['paint', 'M104,-92 C128,-94 156,-88 180,-72 C158,-80 136,-82 112,-82 Z'],
      ['accent', 'M114,-120 L128,-116 C132,-108 130,-98 126,-92 L114,-94 Z'],
      ['lamp', 'M122,-110 L130,-109 C131,-104 130,-101 128,-98 L121,-99 Z'],
    ],
    rider: { hip: [34, -104], foot: [52, -44], lean: 10 },
  },
} satisfies Record<string, Model>

export type Kind = keyof typeof models

export interface Paint {
  paint: string
  accent: string
  metal?: string
  /** turn of the wheels in degrees */
  spin?: number
  lit?: boolean
  /** without its painted parts, as on a workbench */
  bare?: boolean
}

const polar = (x: number, y: number, r: number, degrees: number): Point => {
  const angle = (degrees * Math.PI) / 180
  return [x + r * Math.cos(angle), y + r * Math.sin(angle)]
}
const at = ([x, y]: Point) => `${x.toFixed(1)},${y.toFixed(1)}`
const to = (a: Point, b: Point) => `M${at(a)} L${at(b)}`
const arc = (x: number, y: number, r: number, from: number, to: number) =>
  `M${at(polar(x, y, r, from))} A${r},${r} 0 ${to - from > 180 ? 1 : 0} 1 ${at(polar(x, y, r, to))}`

function wheel(x: number, r: number, rim: Model['rim'], metal: string, spin: number, fat: number) {
  const y = -r
  const inner = r - fat
  let spokes = ''
  if (rim === 'wire') {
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
  return (
    path('M62,-52 L88,-42 L100,-66 L76,-76 Z', down('#878e9d', '#555b69')) +
    line('M70,-68 L94,-59 M67,-62 L91,-53', '#3d424e', 1.2) +
    crankcase +
    cover(60, -39, 11) +
    cover(81, -36, 8)
  )
}

export function motorcycle(
  kind: Kind,
  { paint, accent, metal = '#3b404d', spin = 8, lit, bare }: Paint,
) {
  const model: Model = models[kind]
  const { base, wheels, rim, head, grip } = model
  const [rear, front] = wheels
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
  const along = (share: number): Point => [
    axle[0] + (steer[0] - axle[0]) * share,
    axle[1] + (steer[1] - axle[1]) * share,
  ]
  const pivot: Point = kind === 'scooter' ? [34, -28] : [50, -40]
  const tube = rim === 'wire' ? '#cfd4de' : '#d9a441'
  const chrome = kind === 'sport' || kind === 'naked' ? down('#6a7080', '#2c303a') : fills.chrome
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
    if (bare && ['paint', 'accent', 'tail'].includes(role)) continue
    parts.push(
      path(
        d,
        fills[role],
        role === 'glass' ? '' : 'stroke="#12141b" stroke-opacity="0.35" stroke-width="0.6"',
      ),
    )
  }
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
