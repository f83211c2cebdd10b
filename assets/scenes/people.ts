// Portraits, head and shoulders, around the origin within 100 units to every side.

import { box, circle, dark, down, group, light, line, oval, path } from './draw'
import { helmet } from './rider'

/**
 * What portrait needs for one person. hair also colours the eyebrows and the beard, so it counts
 * even for a bald head.
 */
export interface Face {
  skin: string
  hair: string
  /**
   * helmet leaves the face open, closed hides it altogether, and cap replaces the hair.
   */
  style: 'short' | 'long' | 'bun' | 'bald' | 'curly' | 'bob' | 'cap' | 'helmet' | 'closed'
  jacket: string
  extra?: 'glasses' | 'shades' | 'beard' | 'scarf' | 'stubble'
  /**
   * Shell colour for both helmet styles and for the cap; orange when left out.
   */
  helmet?: string
}

/**
 * The part that falls behind the neck, for the two styles long enough to have one. It is painted
 * before the shoulders.
 */
const hairBehind = {
  long: 'M-46,-20 C-50,-74 50,-74 46,-20 L52,52 C30,60 -30,60 -52,52 Z',
  bob: 'M-48,-18 C-52,-76 52,-76 48,-18 L48,26 C30,32 -30,32 -48,26 Z',
}
/**
 * Hair over the forehead. Styles without an entry are handled by branches in portrait, so a new
 * style needs either an entry here or a branch there.
 */
const hairFront = {
  short:
    'M-41,-14 C-50,-60 -20,-74 8,-70 C40,-68 48,-42 41,-14 C38,-30 32,-38 22,-42 C4,-36 -20,-38 -30,-36 C-36,-30 -39,-22 -41,-14 Z',
  long: 'M-43,0 C-52,-56 -22,-72 2,-70 C34,-70 52,-50 43,0 C40,-24 28,-40 6,-48 C-10,-36 -34,-28 -43,0 Z',
  bob: 'M-43,2 C-52,-56 -22,-72 2,-70 C34,-70 52,-50 43,2 C42,-16 38,-26 34,-30 L-34,-30 C-38,-26 -42,-16 -43,2 Z',
  bun: 'M-41,-14 C-48,-56 -22,-70 0,-69 C24,-70 48,-56 41,-14 C36,-34 20,-44 0,-44 C-20,-44 -36,-34 -41,-14 Z',
  curly:
    'M-42,-8 C-58,-18 -54,-40 -44,-46 C-46,-62 -26,-74 -12,-68 C0,-80 22,-76 28,-64 C46,-64 54,-44 46,-34 C56,-24 50,-10 42,-8 C40,-26 30,-36 16,-36 C0,-30 -20,-34 -28,-34 C-36,-28 -40,-20 -42,-8 Z',
}

/**
 * Returns SVG text around the origin, which the caller scales and places. Layers go from back to
 * front, and the two helmet styles return early with their own order.
 */
export function portrait({ skin, hair, style, jacket, extra, helmet: shell = '#ff6100' }: Face) {
  const shade = dark(skin, 0.16)
  // Reaches down to y = 104, past the 100 units, so no gap shows at the foot: in a 480 pixel
  // avatar, centred at 249.6 and scaled by 2.34, that is about 493.
  const shoulders =
    path(
      'M-92,104 C-90,62 -56,54 -22,48 L22,48 C56,54 90,62 92,104 Z',
      down(light(jacket, 0.14), dark(jacket, 0.2)),
    ) +
    path('M-30,50 L0,78 L30,50 L38,62 L6,100 L-6,100 L-38,62 Z', dark(jacket, 0.35)) +
    line('M-62,64 L-70,104 M62,64 L70,104', light(jacket, 0.5), 5, 'opacity="0.6"')
  // Uses the rider's helmet, enlarged 4.1 times, and stops here, so skin, hair and extra have no
  // effect.
  if (style === 'closed') {
    return shoulders + group('translate(-4 -6) scale(4.1)', helmet(shell))
  }
  const face =
    path('M-17,20 L17,20 L18,54 C8,66 -8,66 -18,54 Z', shade) +
    circle(-41, -6, 8, shade) +
    circle(41, -6, 8, shade) +
    path('M-40,-26 C-40,-66 40,-66 40,-26 C42,10 28,38 0,40 C-28,38 -42,10 -40,-26 Z', skin) +
    oval(-15, -8, 4, 5.4, '#20222b') +
    oval(15, -8, 4, 5.4, '#20222b') +
    circle(-13.6, -10, 1.4, '#ffffff') +
    circle(16.4, -10, 1.4, '#ffffff') +
    line('M-23,-20 Q-15,-25 -8,-21 M23,-20 Q15,-25 8,-21', dark(hair, 0.1), 3.4) +
    line('M1,-4 Q5,5 -1,6', dark(skin, 0.25), 2.4) +
    path('M-12,17 Q0,27 12,17 Q0,21 -12,17 Z', '#a8433c') +
    oval(-25, 8, 7, 4.4, '#f0695a', 'opacity="0.25"') +
    oval(25, 8, 7, 4.4, '#f0695a', 'opacity="0.25"')
  // The beard covers the mouth drawn with the face, so the same mouth path is painted again on
  // top. Stubble is the same shape at a quarter of the opacity.
  const beard =
    extra === 'beard' || extra === 'stubble'
      ? path(
          'M-40,-10 C-38,10 -20,10 -14,10 Q0,6 14,10 C20,10 38,10 40,-10 C42,24 24,48 0,48 C-24,48 -42,24 -40,-10 Z',
          hair,
          extra === 'stubble' ? 'opacity="0.25"' : '',
        ) + path('M-12,17 Q0,27 12,17 Q0,21 -12,17 Z', '#a8433c')
      : ''
  // beard and stubble stand here as empty texts because they are painted separately; with them
  // every extra has an entry and the lookup below needs no check.
  const wear = {
    glasses: line(
      'M-26,-8 a11,10 0 1 0 22,0 a11,10 0 1 0 -22,0 M4,-8 a11,10 0 1 0 22,0 a11,10 0 1 0 -22,0 M-4,-9 L4,-9 M-26,-10 L-40,-13 M26,-10 L40,-13',
      '#2a2e3a',
      2.8,
    ),
    shades:
      path(
        'M-30,-17 L-3,-17 L3,-17 L30,-17 C31,0 24,5 16,5 C7,5 4,-3 2,-9 L-2,-9 C-4,-3 -7,5 -16,5 C-24,5 -31,0 -30,-17 Z',
        down('#4a5468', '#12151d'),
      ) + line('M-30,-14 L-40,-16 M30,-14 L40,-16', '#12151d', 3),
    scarf:
      path('M-32,44 C-14,56 14,56 32,44 L36,66 C16,80 -16,80 -36,66 Z', '#d8442e') +
      line('M-24,58 Q0,70 24,58', '#ffffff', 3, 'stroke-dasharray="2 8"'),
    beard: '',
    stubble: '',
  }
  const worn = extra ? wear[extra] : ''
  // The shell path holds two outlines, and the even-odd rule turns the inner one into the opening
  // for the face. Glasses or a scarf are painted before the shell, which covers what reaches under
  // it. Hair and beard are not drawn in this style.
  if (style === 'helmet') {
    return (
      shoulders +
      face +
      worn +
      path(
        'M-56,10 C-66,-60 -36,-88 0,-88 C36,-88 66,-60 56,10 C56,36 44,52 26,56 L-26,56 C-44,52 -56,36 -56,10 Z M-40,-24 C-42,0 -38,14 -30,22 L30,22 C38,14 42,0 40,-24 C24,-36 -24,-36 -40,-24 Z',
        down(light(shell, 0.25), shell, dark(shell, 0.3)),
        'fill-rule="evenodd"',
      ) +
      path(
        'M-54,-34 C-44,-66 -24,-76 0,-76 C24,-76 44,-66 54,-34 C36,-52 -36,-52 -54,-34 Z',
        down('#74849c', '#1b212e'),
        'opacity="0.92"',
      ) +
      line('M-38,-52 C-28,-62 -12,-67 2,-67', '#ffffff', 3.4, 'opacity="0.6"') +
      path('M-8,-88 L8,-88 L7,-76 L-7,-76 Z', '#ffffff', 'opacity="0.7"') +
      line('M-14,36 L14,36 M-10,43 L10,43', dark(shell, 0.5), 3.4)
    )
  }
  const behind =
    style === 'long' || style === 'bob' ? path(hairBehind[style], dark(hair, 0.15)) : ''
  // Bald gives nothing, cap its crown, peak and button, and any other style its front hair. The
  // bun adds a knot with its centre at y = -76, which reaches up to -91.
  const top =
    style === 'bald'
      ? ''
      : style === 'cap'
        ? path(
            'M-42,-24 C-48,-72 48,-72 42,-24 C20,-36 -20,-36 -42,-24 Z',
            down(light(shell, 0.15), dark(shell, 0.15)),
          ) +
          path(
            'M-30,-32 C-10,-40 30,-40 60,-24 C56,-18 40,-20 30,-24 C10,-32 -10,-32 -30,-28 Z',
            dark(shell, 0.3),
          ) +
          circle(0, -64, 4, light(shell, 0.4))
        : path(hairFront[style], hair) +
          (style === 'bun'
            ? circle(0, -76, 15, hair) + line('M-10,-66 Q0,-62 10,-66', '#ff6100', 4)
            : '')
  // Hair behind comes first, so the shoulders cover its ends; glasses come last, so their arms lie
  // over the hair.
  return behind + shoulders + face + beard + top + worn
}

/**
 * Everything is a share of w and h, so it fills any format. T continues the hill's curve by
 * mirroring the last control point, which keeps the join smooth.
 */
export const backdrop = (w: number, h: number, colour: string) =>
  box(0, 0, w, h, down(light(colour, 0.35), colour)) +
  circle(w * 0.78, h * 0.24, w * 0.3, light(colour, 0.5), 'opacity="0.35"') +
  path(
    `M0,${h * 0.78} Q${w * 0.3},${h * 0.6} ${w * 0.55},${h * 0.74} T${w},${h * 0.66} L${w},${h} L0,${h} Z`,
    dark(colour, 0.2),
    'opacity="0.35"',
  )
