// The app's own scenes, by their path below public/.

import { fade, glow, type Drawing, type Pictures } from '../kit/svg'
import { box, circle, down, group, light, line, oval, path, soft } from './draw'
import { loginVideo } from './films'
import { goods } from './goods'
import type { Setting } from './setting'
import { motorcycle, type Paint } from './motorcycle'
import { models, type Kind } from './motorcycle_models'
import {
  cafe,
  camp,
  gear,
  leap,
  lookout,
  pass,
  practice,
  race,
  rest,
  showroom,
  sparkle,
  timed,
  trails,
  workshop,
} from './places'
import { mounted } from './rider'
import { leaving, passing, shadow, type Rider } from './subjects'

/**
 * Shared by the first rider, the phone, two of the guide slides' bikes and the banners, so a
 * change here shows in all of them.
 */
const orange: Paint = { paint: '#ff6100', accent: '#1d2433' }
/**
 * The order counts: some scenes take just the first one or two with slice, and the cover photo
 * takes the first with other gear. A new rider put in front would change those pictures.
 */
const riders: Rider[] = [
  { kind: 'naked', paint: orange, gear: { jacket: '#2a2f3c', helmet: '#ff6100' } },
  {
    kind: 'touring',
    paint: { paint: '#2b62b8', accent: '#d5dde9' },
    gear: { jacket: '#2f66b3', helmet: '#f4f5f8' },
  },
  {
    kind: 'adventure',
    paint: { paint: '#c9a877', accent: '#33392f' },
    gear: { jacket: '#b99b6b', helmet: '#2a2f3c', pack: '#5c6a45' },
  },
]
/**
 * Shared by the pictures that ride into the dusk. A scene that wants another layout spreads it and
 * replaces the seed, as the circle background does with 9.
 */
const evening: Setting = { time: 'dusk', season: 'summer', place: 'peaks', seed: 6 }

/**
 * Draws itself into any size and returns SVG text, which lets one scene serve several formats.
 */
type Scene = (w: number, h: number) => string
/**
 * Returns a function, so a scene runs when its picture is asked for and not while the table is
 * built. The same width and height go to the scene and into the result, which keeps the content
 * and the frame in step. more adds scale or colours and is spread last, so it would also win over
 * the three fields before it.
 */
const drawing =
  (width: number, height: number, scene: Scene, more: Partial<Drawing> = {}) =>
  () => ({
    width,
    height,
    body: scene(width, height),
    ...more,
  })
/**
 * Lays a gradient over the finished scene and is itself a scene, so it fits wherever one is
 * expected. The last two hex digits of a colour are its opacity: in '#0b0e18b0', b0 is 176 of 255,
 * about 69 percent, while 00 lets the scene through untouched.
 */
const over =
  (scene: Scene, ...colours: string[]): Scene =>
  (w, h) =>
    scene(w, h) + box(0, 0, w, h, fade(90, ...colours))

/**
 * Each key becomes part of two file names, a banner and a play image, so renaming a key renames
 * both files.
 */
const themes: Record<string, Scene> = {
  // Called without a setting, so pass uses its own default one.
  mountain: (w, h) => pass(w, h),
  offroad: leap,
  // Here race gets just the size; the test background calls the same scene with 'night' and true
  // as further arguments.
  track: (w, h) => race(w, h),
  gathering: (w, h) => cafe(w, h),
  safe: practice,
  scenisspots: (w, h) => lookout(w, h),
}
/**
 * As with themes, the keys end up in file names: each makes a tall picture of 360 by 480 and a
 * square one of 220, whose name ends in 2. The scenes therefore have to work in both shapes.
 */
const photos: Record<string, Scene> = {
  content: (w, h) => camp(w, h),
  // The spread copies the first rider and swaps the gear, so the shared list stays unchanged.
  cover: (w, h) =>
    passing(
      w,
      h,
      { time: 'day', season: 'spring', place: 'lake', seed: 3 },
      [{ ...riders[0], gear: { jacket: '#d3202b', helmet: '#f4f5f8' } }],
      1.1,
    ),
  title: (w, h) => rest(w, h),
}

/** A studio floor under the wheels of a model, which runs out into one colour. */
const floor =
  (colour: string): Scene =>
  (w, h) =>
    box(0, 0, w, h, colour) +
    box(0, 0, w, h * 0.54, fade(90, colour, light(colour, 0.55))) +
    box(0, h * 0.54, w, h * 0.46, fade(90, light(colour, 0.28), colour)) +
    oval(w / 2, h * 0.44, w * 0.48, h * 0.3, glow('#ffffffc0', '#ffffff00')) +
    oval(w / 2, h * 0.61, w * 0.42, h * 0.075, glow('#ffffffd0', '#ffffff00'))

/**
 * SVG applies the transforms from right to left: the part is turned about its own origin, scaled,
 * then moved. So x and y are where its origin lands, whatever the turn. The shield at (300, 450)
 * with scale 1.05 reaches 63 up and down, from 387 to 513.
 */
const at = (part: string, x: number, y: number, scale: number, turn = 0) =>
  group(`translate(${x} ${y}) scale(${scale}) rotate(${turn})`, part)
/**
 * x is the middle between the axles and y the road. As the drawing starts at the rear axle, it is
 * moved back by half the wheelbase times the scale: for a base of 140 at scale 1.75, x = 300 puts
 * the rear axle at 177.5. The shadow comes first, so it lies under the wheels.
 */
const bike = (kind: Kind, paint: Paint, x: number, y: number, scale: number) =>
  at(shadow(kind) + motorcycle(kind, paint), x - (models[kind].base / 2) * scale, y, scale)

/** The round ground that the guide's slides share. */
const stage = (body: string) =>
  circle(300, 280, 236, fade(90, '#ffe6d3', '#fff6f0')) +
  circle(300, 280, 180, '#ffffff', 'opacity="0.55"') +
  [
    [64, 150, 9],
    [546, 128, 12],
    [520, 452, 8],
    [92, 430, 13],
  ]
    .map(([x, y, r]) => circle(x, y, r, '#ffa46c'))
    .join('') +
  oval(300, 506, 210, 14, '#141e34', `opacity="0.14" ${soft(6)}`) +
  body
/**
 * Drawn around the origin, as at expects, so that it can be scaled and placed like the goods.
 */
const shieldMark =
  path('M0,-60 L50,-44 C52,6 34,40 0,60 C-34,40 -52,6 -50,-44 Z', down('#ffa46c', '#ff6100')) +
  line('M-22,0 L-5,18 L25,-17', '#ffffff', 11)
const wrench = path(
  'M-9,-34 C-32,-46 -30,-78 -10,-88 L-10,-62 L10,-62 L10,-88 C30,-78 32,-46 9,-34 L12,74 C12,92 -12,92 -12,74 Z',
  down('#dfe4ec', '#8b92a2'),
)
/**
 * Built once while the module loads, so at, bike and orange have to be declared above it. The
 * white strip after the orange header covers its rounded lower corners. The four cards form a
 * grid, with the column from i % 2 and the row from i / 2 rounded down: card 3 starts at x = 4, y
 * = 34. A card is 62 wide, so the left column has its middle at -35 and the right one at 35, where
 * the goods are placed.
 */
const phone =
  box(-86, -170, 172, 340, '#141e34', 26) +
  box(-76, -160, 152, 320, '#ffffff', 18) +
  box(-76, -160, 152, 92, fade(0, '#ff6100', '#ffa46c'), 18) +
  box(-76, -90, 152, 24, '#ffffff') +
  [0, 1, 2, 3]
    .map(
      (i) =>
        box(-66 + (i % 2) * 70, -78 + Math.floor(i / 2) * 112, 62, 102, '#f1f3f7', 8) +
        box(-60 + (i % 2) * 70, -2 + Math.floor(i / 2) * 112, 40, 6, '#bfc4cf', 3) +
        box(-60 + (i % 2) * 70, 10 + Math.floor(i / 2) * 112, 26, 7, '#ff6100', 3),
    )
    .join('') +
  at(goods.topcase('#3a4152', '#c8cdd8'), -35, -44, 0.28) +
  at(goods.oil('#d3202b', '#f0b21f'), 35, -44, 0.28) +
  at(goods.tyre('', '#ff6100'), -35, 68, 0.27) +
  at(goods.brake('#d3202b', '#c9a659'), 35, 68, 0.27) +
  at(bike('sport', orange, 0, 0, 0.44), 0, -98, 1)

/**
 * Bodies of the guide slides for a canvas of 600 by 560; stage adds the common ground later. Their
 * order decides the file names. On the shelf slide the goods are picked by i * 3 + k, so the
 * second board (i = 1) starts with item 3, the boots, and the columns stand at x = 166, 300 and
 * 434. The goods sit 56 above their board, which works for the scale of 0.64 used there. In the
 * last slide the bike's road line, 392, is also the top of the lift, so moving one means moving
 * the other.
 */
const guides = [
  at(phone, 300, 290, 1) +
    at(goods.helmet('#ff6100', '#f4f5f8'), 120, 250, 0.98, -8) +
    at(goods.gloves('#2a2f3c', '#ff6100'), 480, 210, 0.86, 8) +
    at(goods.boots('#3a3233', '#d3202b'), 478, 424, 0.8) +
    at(goods.lock('#f0b21f', '#d3202b'), 128, 434, 0.66, -10),
  bike('naked', orange, 300, 420, 1.75) +
    at(goods.oil('#d3202b', '#f0b21f'), 108, 160, 0.5) +
    at(goods.exhaust('#14161c', '#ff6100'), 300, 96, 0.6) +
    at(goods.brake('#2b62b8', '#c9a659'), 492, 164, 0.56) +
    at(goods.tyre('', '#ff6100'), 88, 462, 0.48) +
    at(goods.battery('#1f8a80', '#f0b21f'), 514, 462, 0.48),
  [220, 370]
    .map(
      (y, i) =>
        box(96, y, 408, 14, '#c98a5c', 5) +
        box(96, y + 10, 408, 5, '#a56d43') +
        [0, 1, 2]
          .map((k) =>
            at(
              [
                goods.helmet('#ff6100', '#f4f5f8'),
                goods.jet('#e7d6ac', '#7c1f2e'),
                goods.backpack('#1f8a80', '#f0b21f'),
                goods.boots('#3a3233', '#d3202b'),
                goods.topcase('#3a4152', '#c8cdd8'),
                goods.gloves('#2a2f3c', '#ff6100'),
              ][i * 3 + k],
              166 + k * 134,
              y - 56,
              0.64,
            ),
          )
          .join(''),
    )
    .join('') +
    box(84, 110, 14, 396, '#a56d43', 5) +
    box(502, 110, 14, 396, '#a56d43', 5) +
    at(shieldMark, 300, 450, 1.05),
  bike('classic', { paint: '#1f2c4c', accent: '#c9a659', metal: '#b4bbc9' }, 300, 392, 1.7) +
    box(112, 392, 376, 16, '#ff6100', 5) +
    path('M190,408 L222,408 L410,488 L378,488 Z M410,408 L378,408 L190,488 L222,488 Z', '#474e62') +
    box(150, 488, 300, 14, '#141e34', 5) +
    at(wrench, 110, 210, 0.9, -32) +
    at(goods.oil('#d3202b', '#f0b21f'), 500, 420, 0.82),
]

/**
 * A bank of cloud for the update picture, whose 600 by 340 are fixed here: a block from y to the
 * bottom edge, with circles along its top. They are spread evenly from edge to edge, so seven
 * sizes stand 100 apart, from 0 to 600. At least two sizes are needed, since a single one would
 * divide 0 by 0.
 */
const clouds = (y: number, colour: string, sizes: number[]) =>
  box(0, y, 600, 340 - y, colour) +
  sizes.map((r, i) => circle((i * 600) / (sizes.length - 1), y, r, colour)).join('')

/**
 * Maps each path to a function that draws the picture on demand. Three groups are generated and
 * spread in among the single entries; if two paths were equal, the later would win. Six themes and
 * three photos give two files each. In the guide names, i || '' drops the zero, so the first slide
 * has no number and the next are page1, page2 and page3. Where a scene is wrapped in over, the
 * gradient darkens or tints it; the remaining pictures are built from shares of w and h or from
 * fixed coordinates that match the size given beside them.
 */
export const scenes: Pictures = {
  'static/login_video.mp4': loginVideo,
  ...Object.fromEntries(
    Object.entries(themes).flatMap(([name, scene]) => [
      [
        `static/image/banner_image_${name}.png`,
        drawing(750, 436, over(scene, '#0b0e18b0', '#0b0e1820', '#0b0e1800', '#0b0e1800'), {
          scale: 1.5,
          colours: 96,
        }),
      ],
      [
        `static/image/play_image_${name}.png`,
        drawing(336, 168, over(scene, '#0b0e1830', '#0b0e1850'), { colours: 96 }),
      ],
    ]),
  ),
  ...Object.fromEntries(
    Object.entries(photos).flatMap(([name, scene]) => [
      [
        `static/image/photo_image_${name}.png`,
        drawing(360, 480, scene, { scale: 1.5, colours: 96 }),
      ],
      [`static/image/photo_image_${name}2.png`, drawing(220, 220, scene, { colours: 96 })],
    ]),
  ),
  ...Object.fromEntries(
    guides.map((body, i) => [
      `static/image/guidepage_image_page${i || ''}.png`,
      drawing(600, 560, () => stage(body), { scale: 1.5 }),
    ]),
  ),
  'static/image/home_series_model.png': drawing(686, 120, (w, h) =>
    showroom(w, h, 'sport', orange, 0.74),
  ),
  'static/image/home_series_test.png': drawing(686, 120, timed),
  'static/image/home_series_equipment.png': drawing(686, 120, gear),
  'static/image/home_series_modification.png': drawing(686, 120, (w, h) => workshop(w, h, 0.7)),
  'static/image/model_detail_bg_top.png': drawing(750, 676, floor('#cadaf9'), { scale: 1.5 }),
  'static/image/model_emdetail_bg_top.png': drawing(750, 676, floor('#c4eff4'), { scale: 1.5 }),
  'static/image/model_test_bg.png': drawing(750, 280, trails, { scale: 1.5 }),
  'static/image/motor_bg_cardbg.png': drawing(
    686,
    120,
    (w, h) =>
      path(
        `M0,${h * 0.62} Q${w * 0.16},${h * 0.2} ${w * 0.34},${h * 0.56} T${w * 0.66},${h * 0.42} T${w},${h * 0.5} L${w},${h} L0,${h} Z`,
        fade(90, '#ffa46c40', '#ffa46c1a'),
      ) +
      path(
        `M0,${h * 0.86} Q${w * 0.3},${h * 0.44} ${w * 0.6},${h * 0.76} T${w},${h * 0.62} L${w},${h} L0,${h} Z`,
        fade(90, '#ffa46c4d', '#ffa46c26'),
      ) +
      ['#ffffff', '#ffa46c']
        .map((colour, i) =>
          line(
            `M${w * 0.36},${h + 8} C${w * 0.6},${h * 0.94} ${w * 0.6},${h * 0.74} ${w * 0.76},${h * 0.72} T${w + 9},${h * 0.6}`,
            colour,
            i ? 1.6 : 13,
            i ? 'opacity="0.6" stroke-dasharray="10 9"' : 'opacity="0.85"',
          ),
        )
        .join(''),
  ),
  'static/image/ranking_bg_hot_top.png': drawing(
    750,
    560,
    (w, h) =>
      box(0, 0, w, h, '#1a1a1a') +
      oval(w / 2, h * 0.3, w * 0.56, h * 0.52, glow('#e39600a0', '#e3960000')) +
      [-0.34, -0.12, 0.12, 0.34]
        .map((x) =>
          path(
            `M${w * (0.5 + x * 1.5) - 8},0 l16,0 L${w * (0.5 + x * 0.3) + 90},${h * 0.8} L${w * (0.5 + x * 0.3) - 90},${h * 0.8} Z`,
            fade(90, '#ffd98a4d', '#ffd98a00'),
          ),
        )
        .join('') +
      oval(w / 2, h * 0.76, w * 0.42, h * 0.08, fade(90, '#6b4a14', '#2b2216')) +
      oval(w / 2, h * 0.74, w * 0.42, h * 0.08, fade(90, '#c08a2a', '#4a3717')) +
      oval(w / 2, h * 0.735, w * 0.36, h * 0.06, '#e8b95a', 'opacity="0.35"') +
      box(0, h * 0.7, w, h * 0.3, fade(90, '#1a1a1a00', '#1a1a1a')),
    { scale: 1.5 },
  ),
  'static/image/ranking_bg_top.png': drawing(
    750,
    560,
    over(
      (w, h) => leaving(w, h, evening, riders.slice(0, 1), 1.4),
      '#1a1a1a99',
      '#1a1a1a73',
      '#1a1a1ab0',
      '#1a1a1a',
    ),
    { scale: 1.5 },
  ),
  'static/image/test_bg_top.png': drawing(
    750,
    590,
    over((w, h) => race(w, h, 'night', true), '#10131c80', '#10131c40', '#10131ca0'),
    { scale: 1.5 },
  ),
  'static/image/update.png': drawing(
    600,
    340,
    () =>
      circle(300, 170, 168, fade(90, '#ffa46c', '#ff6100')) +
      [70, 130, 190].map((x, i) => line(`M${x},${250 - i * 52} l-46,17`, '#ffd9bf', 7)).join('') +
      at(
        mounted(
          'sport',
          { paint: '#ffffff', accent: '#141e34' },
          { jacket: '#141e34', helmet: '#ffffff' },
        ),
        208,
        262,
        1.28,
        -17,
      ) +
      clouds(290, '#ffe3d0', [52, 60, 54, 68, 54, 60, 52]) +
      clouds(322, '#ffffff', [44, 56, 50, 60, 48, 56, 46]),
  ),
  'static/image/user_homepage_bg.png': drawing(
    750,
    900,
    over(
      (w, h) => leaving(w, h, evening, riders.slice(0, 2), 1),
      '#0b0e1866',
      '#0b0e1826',
      '#0b0e1880',
    ),
    { scale: 1.5, colours: 64 },
  ),
  'static/image/video_bg_cards.png': drawing(
    750,
    382,
    (w, h) =>
      oval(w * 0.74, h * 0.62, w * 0.4, h * 0.5, glow('#8fb4ff66', '#8fb4ff00')) +
      [0.5, 0.7, 0.9]
        .map((x) =>
          path(`M${w * x - 60},${h * 0.26} l110,0 l-8,6 l-94,0 Z`, '#e8f0ff', 'opacity="0.6"'),
        )
        .join('') +
      path(
        `M0,${h * 0.8} L${w},${h * 0.8} L${w},${h} L0,${h} Z`,
        fade(90, '#ffffff26', '#ffffff08'),
      ) +
      line(`M0,${h * 0.8} L${w},${h * 0.8}`, '#bcd0ff', 1.6, 'opacity="0.45"'),
    { scale: 1.5 },
  ),
  'static/ui/v2/circle/bg4.jpg': drawing(
    750,
    376,
    over(
      (w, h) => passing(w, h, { ...evening, seed: 9 }, riders, 1.1),
      '#0b0e1866',
      '#0b0e1833',
      '#0b0e1866',
    ),
    { scale: 1.5 },
  ),
  'static/ui/v2/my/center_bg.png': drawing(
    140,
    50,
    over((w, h) => leaving(w, h, evening, riders.slice(0, 1), 1), '#0b0e1840', '#0b0e1840'),
  ),
  'static/ui/v2/second/banner.png': drawing(
    686,
    180,
    (w, h) =>
      box(0, 0, w, h, fade(0, '#ffe1cc', '#fff3ea'), 16) +
      circle(w * 0.22, h * 0.55, h * 0.62, '#ffffff', 'opacity="0.5"') +
      bike('naked', orange, w * 0.23, h * 0.9, 1.12) +
      path(
        `M${w * 0.206},${h * 0.28} q18,-10 36,0 q12,10 2,22 q-14,-3 -20,5 q-18,-4 -18,-27 Z`,
        fade(90, '#9fd0f2', '#5aaee0'),
      ) +
      line(`M${w * 0.16},-12 L${w * 0.215},${h * 0.2}`, '#2f66b3', 19) +
      line(`M${w * 0.219},${h * 0.23} L${w * 0.232},${h * 0.31}`, '#e9b894', 13) +
      [
        [40, 46, 16],
        [w * 0.4, 40, 20],
        [w * 0.425, 92, 10],
        [w * 0.34, 24, 11],
        [26, 112, 9],
      ]
        .map(([x, y, r]) => sparkle(x, y, r, '#ffb04d'))
        .join('') +
      [
        [0.14, 0.62, 9],
        [0.3, 0.46, 7],
        [0.33, 0.74, 11],
      ]
        .map(([x, y, r]) => circle(w * x, h * y, r, '#ffffff', 'opacity="0.7"'))
        .join(''),
  ),
}
