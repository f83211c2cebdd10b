// Things a rider buys, each drawn around the origin within 100 units to every side.

import { box, circle, dark, down, across, group, light, line, oval, path, ring } from './draw'
import { text } from '../kit/text'

/**
 * Makes a pair from one drawing. The first copy is smaller and 6 higher, so it seems to stand
 * behind; the second is mirrored, 6 lower and painted over it.
 */
const twice = (part: string, dx: number, turn = 0) =>
  group(`translate(${-dx} -6) rotate(${-turn}) scale(0.92)`, part) +
  group(`translate(${dx} 6) rotate(${turn}) scale(-1 1)`, part)
/**
 * A fill, not a shape: lighter at the top and darker at the bottom, it gives the main part volume.
 * The colour must be #RRGGBB, because light and dark read its digits.
 */
const body = (colour: string) => down(light(colour, 0.28), colour, dark(colour, 0.3))
const label = (words: string, x: number, y: number, size: number, fill = '#ffffff') =>
  text(words, x, y, { size, fill, face: 'racing', anchor: 'middle' })

/**
 * Each entry takes two colours and returns SVG markup that the caller still has to place. Later
 * parts cover earlier ones, so the order of the sums is part of the drawing.
 */
export const goods = {
  helmet: (a: string, b: string) =>
    path(
      'M-84,20 C-92,-52 -40,-88 12,-86 C66,-84 92,-44 92,2 C94,34 88,62 70,72 C48,80 34,66 12,72 C-22,82 -76,80 -84,20 Z',
      body(a),
    ) +
    path('M-78,-10 C-50,-56 -10,-62 52,-72 C34,-84 14,-87 0,-86 C-44,-82 -74,-54 -80,-18 Z', b) +
    path('M-82,30 C-50,8 -26,12 0,34 L6,46 C-26,30 -50,34 -80,48 Z', b) +
    path(
      'M20,-44 C48,-52 76,-44 88,-24 L92,10 C68,26 34,26 18,14 C8,-2 10,-30 20,-44 Z',
      down('#6b7d97', '#141a26'),
    ) +
    line('M30,-34 C50,-40 66,-36 76,-26', '#ffffff', 4, 'opacity="0.55"') +
    circle(14, -12, 8, dark(a, 0.3)) +
    circle(14, -12, 4, light(a, 0.3)) +
    line('M56,46 L84,40 M58,54 L82,49', '#151922', 4) +
    path('M-72,54 C-50,76 -10,74 14,66 L12,74 C-20,82 -56,82 -72,54 Z', '#1d212b'),
  // The visor's outline repeats the path of its fill, so a change of shape must be made in both.
  // It comes second, since the fill would cover the inner half of the stroke.
  jet: (a: string, b: string) =>
    path(
      'M-80,26 C-90,-50 -42,-84 6,-84 C60,-84 86,-46 84,-8 L44,-6 C38,24 32,52 16,60 C-20,70 -74,72 -80,26 Z',
      body(a),
    ) +
    path('M-10,-84 L14,-84 C40,-60 48,-30 46,-8 L36,-6 C30,-40 14,-64 -10,-84 Z', b) +
    path('M26,-30 C52,-40 84,-34 94,-18 L94,8 C76,24 44,22 30,8 Z', down('#b3702c', '#3c2415')) +
    line('M26,-30 C52,-40 84,-34 94,-18 L94,8 C76,24 44,22 30,8 Z', '#20242e', 6) +
    line('M28,-10 L-82,-4', '#2a2420', 10) +
    line('M18,58 C26,74 44,80 52,72', '#2a2420', 6),
  gloves: (a: string, b: string) => {
    const hand =
      path(
        'M-22,-84 C-12,-90 -8,-80 -8,-40 C-6,-86 8,-92 12,-78 L12,-38 C16,-78 30,-80 30,-64 L28,-28 C34,-56 46,-54 44,-38 L36,16 C34,30 30,38 28,44 L-24,44 C-36,20 -42,4 -56,-10 C-62,-20 -48,-28 -38,-18 L-26,-4 Z',
        body(a),
      ) +
      path('M-18,-30 C0,-40 20,-36 32,-26 L30,-4 C14,-12 -4,-12 -18,-6 Z', dark(a, 0.45)) +
      [-12, 2, 16].map((x) => circle(x, -21, 6, b)).join('') +
      path('M-28,44 L32,44 L40,86 L-34,86 Z', down(dark(a, 0.2), dark(a, 0.5))) +
      box(-30, 52, 64, 12, b, 3)
    // Mirrored, the hand's control points at x = -62 land at 54 + 62 = 116 before the turn; the
    // scale of 0.8 brings them to 93, inside the limit of 100.
    return group('scale(0.8)', twice(hand, 54, 10))
  },
  // The sleeves come first so that the torso covers their inner edges. Several paths hold both
  // sides, the right one with x negated, so a change on one side needs its twin. The shoulder
  // ovals name their own centre in rotate, as they would otherwise swing around the origin.
  jacket: (a: string, b: string) =>
    path(
      'M-38,-80 C-70,-72 -84,-44 -92,60 L-66,66 L-54,-8 Z M38,-80 C70,-72 84,-44 92,60 L66,66 L54,-8 Z',
      down(dark(a, 0.05), dark(a, 0.3)),
    ) +
    path(
      'M-30,-84 L30,-84 C52,-78 60,-60 58,-20 L54,84 L-54,84 L-58,-20 C-60,-60 -52,-78 -30,-84 Z',
      body(a),
    ) +
    path('M-56,-34 L56,-34 L57,-16 L-57,-16 Z', b) +
    path('M-80,-12 L-58,-8 L-60,4 L-83,0 Z M80,-12 L58,-8 L60,4 L83,0 Z', b) +
    path('M-24,-84 L-18,-96 L18,-96 L24,-84 L0,-66 Z', dark(a, 0.5)) +
    line('M0,-68 L0,84', '#e3e7ee', 2.4) +
    line('M-44,28 L-16,36 M44,28 L16,36', dark(a, 0.5), 4) +
    oval(-60, -62, 12, 16, dark(a, 0.35), 'transform="rotate(30 -60 -62)"') +
    oval(60, -62, 12, 16, dark(a, 0.35), 'transform="rotate(-30 60 -62)"') +
    path('M-54,76 L54,76 L54,86 L-54,86 Z', dark(a, 0.5)),
  // Both boots point right, so twice, which mirrors, does not fit here. The second is larger,
  // lower and painted last; its toe reaches 22 + 73 × 0.92 = 89.
  boots: (a: string, b: string) => {
    const boot =
      path(
        'M-34,-88 L16,-88 L18,-4 C30,14 66,22 72,44 L72,62 L-38,62 C-42,30 -28,0 -34,-88 Z',
        body(a),
      ) +
      path('M-38,60 L73,60 L73,74 L4,74 L2,68 L-12,68 L-14,76 L-38,76 Z', '#17191f') +
      path('M-28,-70 L8,-70 L10,-18 L-24,-14 Z', dark(a, 0.35)) +
      box(-36, -52, 56, 10, b, 3) +
      box(-32, -24, 52, 10, b, 3) +
      path('M18,12 C34,22 60,26 68,44 L40,44 C30,34 20,28 18,12 Z', dark(a, 0.4)) +
      circle(-8, 20, 12, b)
    return (
      group('translate(-32 -10) scale(0.84)', boot) + group('translate(22 12) scale(0.92)', boot)
    )
  },
  // The shape in b fills the foot of the white label, and its lower corners repeat the label's
  // radius of 6 at x = 46 and y = 70. If the label moves, this path has to follow.
  oil: (a: string, b: string) =>
    path(
      'M-52,-46 C-52,-62 -40,-68 -24,-70 L-24,-82 L12,-82 L12,-70 C40,-66 54,-52 54,-34 L54,88 L-52,88 Z',
      body(a),
    ) +
    path('M22,-52 L40,-40 L40,-8 L24,-8 Z', dark(a, 0.45)) +
    box(-28, -98, 44, 20, down('#3a3f4c', '#14161c'), 4) +
    box(-44, -4, 90, 74, '#ffffff', 6) +
    path('M-44,30 L46,10 L46,64 Q46,70 40,70 L-38,70 Q-44,70 -44,64 Z', b) +
    label('10W-40', 0, 20, 22, '#141e34') +
    label('4T', 0, 60, 30),
  // The rubber keeps fixed greys whatever the first colour is; b shows as a thin ring. The edge-on
  // view is painted first: the wheel reaches -14 + 66 + 17 = 69 and covers that view's left side,
  // which starts at 58.
  tyre: (_a: string, b: string) => {
    let tread = ''
    // 36 marks at steps of 10 degrees close the circle. They lie between about 66 and 80 from the
    // centre, on rubber that spans 49 to 83.
    for (let i = 0; i < 36; i++)
      tread += group(
        `translate(-14 0) rotate(${i * 10})`,
        path('M80,-3 L66,4 L66,8 L80,2 Z', '#0f1116'),
      )
    let side = box(58, -84, 36, 168, across('#15171d', '#3b3f4a', '#15171d'), 17)
    // Twelve rows, from -74 to 69, stay within the box. The two strokes of a row mirror each other
    // about its middle, x = 76.
    for (let y = -74; y < 72; y += 13)
      side += line(`M63,${y + 7} L74,${y} M89,${y + 7} L78,${y}`, '#0c0d11', 3.4)
    return (
      side +
      ring(-14, 0, 66, '#23262e', 34) +
      ring(-14, 0, 82, '#353944', 2) +
      tread +
      ring(-14, 0, 56, b, 2.4) +
      ring(-14, 0, 49, '#0e1014', 3) +
      group('translate(-14 0) rotate(-24)', label('RAIN GRIP', 0, -56, 11, '#c6ccd8'))
    )
  },
  // The bow is one path drawn twice: 22 wide on 30 wide leaves a dark rim of 4 on each side. Its
  // top lies at -36 - 44 - 15 = -95. The body follows and hides the round ends.
  lock: (a: string, b: string) =>
    line('M-44,20 L-44,-36 A44,44 0 0 1 44,-36 L44,20', '#262a34', 30) +
    line('M-44,20 L-44,-36 A44,44 0 0 1 44,-36 L44,20', a, 22) +
    line('M-50,10 L-50,-36 A50,50 0 0 1 0,-86', light(a, 0.5), 4) +
    box(-76, 14, 152, 52, down('#4a5060', '#1a1d26'), 16) +
    box(-76, 22, 22, 36, b, 6) +
    box(54, 22, 22, 36, b, 6) +
    circle(0, 40, 14, '#c8cdd8') +
    box(-2.5, 32, 5, 16, '#1a1d26', 2),
  // The screen runs from -87 to 47. The white line crosses it from edge to edge, while the
  // narrower one in a stops under the marker at 15, -62. The four clamps come last because they
  // overlap the edges at -46 and 46.
  holder: (a: string, b: string) =>
    line('M-96,74 C-40,60 40,60 96,74', '#2b2f3a', 17) +
    line('M-90,70 C-40,57 40,57 90,70', '#7b8292', 3) +
    box(-18, 40, 36, 40, down('#4a5060', '#1a1d26'), 8) +
    box(-46, -94, 92, 148, '#12151d', 13) +
    box(-40, -87, 80, 134, '#e8eef2', 8) +
    path('M-40,0 L40,-32 L40,-50 L-40,-20 Z', '#cfe3c8') +
    line('M-14,47 L-14,4 L20,-22 L12,-87', '#ffffff', 12) +
    line('M-14,40 L-14,4 L20,-22 L15,-62', a, 6) +
    circle(15, -62, 8, b) +
    circle(15, -62, 3, '#ffffff') +
    path(
      'M-56,-58 L-40,-58 L-40,-36 L-56,-36 Z M56,-58 L40,-58 L40,-36 L56,-36 Z M-56,16 L-40,16 L-40,38 L-56,38 Z M56,16 L40,16 L40,38 L56,38 Z',
      '#343945',
    ),
  // The lid ends at 0 and the lower shell starts at 6; the dark strip from -2 to 10 closes that
  // gap.
  topcase: (a: string, b: string) =>
    path('M-86,0 C-88,-52 -64,-70 0,-70 C64,-70 88,-52 86,0 Z', body(a)) +
    path('M-86,6 L86,6 L76,66 C74,72 -74,72 -76,66 Z', down(dark(a, 0.2), dark(a, 0.5))) +
    box(-90, -2, 180, 12, '#1a1d26', 5) +
    path('M-70,24 L70,24 L66,44 L-66,44 Z', '#e8302a') +
    box(-18, -8, 36, 26, down('#dfe3ea', '#8b92a2'), 5) +
    circle(0, 6, 4, '#1a1d26') +
    line('M-56,-46 C-30,-58 30,-58 56,-46', light(a, 0.6), 4, 'opacity="0.7"') +
    box(-48, 70, 96, 12, '#262a34', 4) +
    line('M-60,-20 L60,-20', b, 5),
  // The band rises 18 over a width of 68, about 15 degrees, which is why the words are turned by
  // -15. The lighter middle of the across gradient makes the can look round.
  spray: (a: string, b: string) =>
    path(
      'M-34,-50 C-34,-62 -20,-66 -16,-68 L16,-68 C20,-66 34,-62 34,-50 Z',
      down('#f4f6fa', '#8b92a2'),
    ) +
    box(-34, -50, 68, 142, across(dark(a, 0.2), light(a, 0.3), dark(a, 0.3)), 5) +
    box(-14, -90, 28, 24, '#e8302a', 5) +
    line('M14,-82 L66,-92', '#e8302a', 4) +
    path('M-34,-8 L34,-26 L34,44 L-34,62 Z', b) +
    group('translate(0 26) rotate(-15)', label('CHAIN', 0, 0, 20) + label('LUBE', 0, 17, 16)) +
    box(-36, 84, 72, 9, '#b4bbc9', 3),
  backpack: (a: string, b: string) =>
    line('M-22,-80 C-20,-100 20,-100 22,-80', dark(a, 0.4), 8) +
    path(
      'M-58,-40 C-58,-74 -34,-84 0,-84 C34,-84 58,-74 58,-40 L62,72 C62,88 -62,88 -62,72 Z',
      body(a),
    ) +
    path('M-46,14 C-20,4 20,4 46,14 L48,72 C30,78 -30,78 -48,72 Z', dark(a, 0.3)) +
    line('M-44,18 C-20,8 20,8 44,18', '#d9dee8', 3) +
    path('M-50,-34 L0,-14 L50,-34 L50,-22 L0,-2 L-50,-22 Z', b) +
    box(-74, 10, 14, 50, dark(a, 0.4), 6) +
    box(60, 10, 14, 50, dark(a, 0.4), 6),
  brake: (a: string, b: string) => {
    let holes = ''
    // The holes alternate between radius 74 and 62. With their own radius of 4 they span 58 to 78,
    // inside the disc of 52 to 84, and must be painted after it.
    for (let i = 0; i < 24; i++)
      holes += group(`rotate(${i * 15})`, circle(i % 2 ? 62 : 74, 0, 4, '#3d4350'))
    let arms = ''
    // Six arms run from 18 to 52, where the disc begins; the hub ring spans 17 to 27 and covers
    // their inner ends.
    for (let i = 0; i < 6; i++)
      arms += group(`rotate(${i * 60})`, path('M18,-7 L52,-4 L52,8 L18,5 Z', b))
    return (
      group(
        'translate(-8 4)',
        ring(0, 0, 68, '#cfd5e0', 32) +
          ring(0, 0, 83, '#8d94a4', 2) +
          holes +
          arms +
          ring(0, 0, 22, b, 10),
      ) +
      path('M40,-84 C76,-76 98,-44 96,-4 L66,-2 C66,-30 52,-48 32,-56 Z', body(a)) +
      circle(62, -56, 7, dark(a, 0.4)) +
      circle(80, -26, 7, dark(a, 0.4))
    )
  },
  // The plate in a spans -6 to 48, so the label in b is centred on 21. Both lie inside the rotated
  // group and tilt with the pipe.
  exhaust: (a: string, b: string) =>
    line('M-96,58 C-70,60 -66,20 -44,12', '#a58a73', 18) +
    line('M-95,54 C-72,56 -68,17 -45,8', '#dccbbb', 4) +
    group(
      'rotate(-16)',
      path(
        'M-54,-12 L-34,-32 L72,-32 L90,-20 L90,22 L72,34 L-34,34 L-54,22 Z',
        down('#8f97a8', '#3a3f4c', '#1b1e27'),
      ) +
        box(-30, -32, 12, 66, '#c8cdd8', 2) +
        box(60, -32, 10, 66, '#c8cdd8', 2) +
        oval(90, 1, 7, 21, '#11131a') +
        box(-6, -14, 54, 26, a, 4) +
        label('RV-9', 21, 6, 18, b),
    ),
  battery: (a: string, b: string) =>
    box(-76, -44, 152, 116, down('#3d4454', '#161922'), 8) +
    box(-78, -56, 156, 22, a, 6) +
    box(-62, -74, 32, 20, '#c8cdd8', 4) +
    box(30, -74, 32, 20, '#c8cdd8', 4) +
    circle(-46, -44, 6, '#ffffff') +
    circle(46, -44, 6, '#e8302a') +
    path('M10,-24 L-22,20 L-4,20 L-12,54 L24,8 L4,8 Z', b) +
    label('12V', 52, 60, 20, '#c8cdd8'),
  // The strap is painted before the frame, which hides its ends at 70 on either side.
  goggles: (a: string, b: string) =>
    line('M-70,-10 C-104,-50 -60,-76 0,-74 C60,-76 104,-50 70,-10', dark(b, 0.2), 16) +
    line('M-60,-60 C-30,-74 30,-74 60,-60', '#ffffff', 3, 'stroke-dasharray="12 8"') +
    path(
      'M-84,-22 C-60,-42 60,-42 84,-22 C96,10 82,50 54,54 C30,56 22,32 0,32 C-22,32 -30,56 -54,54 C-82,50 -96,10 -84,-22 Z',
      body(a),
    ) +
    path(
      'M-70,-14 C-50,-28 50,-28 70,-14 C78,8 68,38 50,40 C32,42 24,18 0,18 C-24,18 -32,42 -50,40 C-68,38 -78,8 -70,-14 Z',
      down('#ffb45a', '#d8442e', '#4a2a7a'),
    ) +
    line('M-56,-10 C-40,-17 -20,-19 -4,-19', '#ffffff', 6, 'opacity="0.6"'),
}
/**
 * The names come from the keys above, so an added or renamed entry changes this type by itself.
 */
export type Goods = keyof typeof goods
