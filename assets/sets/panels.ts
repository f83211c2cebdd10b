/*
 * Draws the backgrounds of tabs, chips and cards as SVG and exports a table from picture path to a
 * function returning the Drawing. Small factories take size, colour and position and hand back
 * that function, so an entry is drawn when its function is called, while the shared fades are made
 * once as the module loads. Slanted outlines go through shape, which makes one filled path of
 * them. In a body, order is depth: what is appended later lies on top.
 */
import { glyph, type Glyph } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { type Corners, panel } from '../kit/shapes'
import { fade, type Drawing, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'

const { accent, white } = palette
const image = 'static/image'

const shape = (
  width: number,
  height: number,
  fill: string,
  options?: Parameters<typeof panel>[2],
) => ({
  width,
  height,
  body: `<path d="${panel(width, height, options)}" fill="${fill}"/>`,
})

const drawnOver = (ground: Drawing, body: string) => ({ ...ground, body: ground.body + body })

/** The small curved stroke under a chosen tab. */
const stroke = (width: number, fill: string) => (): Drawing => {
  // Both curves share their end points, so the stroke is thickest in the middle and runs out to
  // nothing at its tips. Width 68 puts the tips at x 4.08 and 63.92; halfway it fills y 6.875 to
  // 10.25, inside the height of 12.
  const edge = width * 0.06
  const d = `M${edge} 2C${width * 0.3} 8.500 ${width * 0.7} 8.500 ${width - edge} 2C${width * 0.72} 13 ${width * 0.28} 13 ${edge} 2Z`
  return { width, height: 12, body: `<path d="${d}" fill="${fill}"/>` }
}
const faded = fade(0, '#FF610033', accent, accent, '#FF610033')

// Chosen tabs widen downwards and run into the white panel below them.
const tab = (width: number, height: number, end: 'left' | 'middle' | 'right') => () => {
  // The slope follows the height: 76 gives 20, 112 gives 29. An outer end keeps its side upright,
  // so 'left' slants on the right alone and 'middle' on both sides.
  const slope = Math.round(height * 0.26)
  const left = end === 'left' ? 0 : slope
  const right = end === 'right' ? 0 : slope
  return shape(width, height, white, { inset: [left, right, 0, 0], radius: [12, 12, 0, 0] })
}

/** Not chosen: a dark veil that leans away from the chosen tab; the page mirrors it as needed. */
function veiled(width: number, end: 'left' | 'middle' | 'right', sign: string): Drawing {
  const lean = 12
  // Only sides towards a neighbour slant, so the outer ends of the row stay upright; 'middle' has
  // two opposite corners drawn in and becomes a parallelogram.
  const inset: Corners = {
    left: [0, 0, lean, 0] as Corners,
    middle: [0, lean, 0, lean] as Corners,
    right: [0, 0, 0, lean] as Corners,
  }[end]
  const radius: Corners = [end === 'left' ? 14 : 4, end === 'right' ? 14 : 4, 0, 0]
  const ground = shape(width, 112, fade(90, '#141E34B8', '#141E348C'), { inset, radius })
  return { ...ground, body: ground.body + place(sign, width - 96, 24) }
}
const faint = (name: Glyph) => {
  const pale = '#FFFFFF'
  // Opacity sits on the group, not on the fills: the glyph is blended as a whole, so overlapping
  // parts do not add up to brighter patches.
  return `<g opacity="0.160">${place(glyph(name, { A: pale, B: pale, C: '#141E34', D: pale }), 0, 0, 1.2)}</g>`
}

/**
 * The first chip keeps one side straight to begin the row; the others are drawn in by 12 at two
 * opposite corners, so their slants run parallel.
 */
const chip = (fill: string, first: boolean) => () =>
  shape(
    100,
    50,
    fill,
    first
      ? { inset: [0, 0, 12, 0], radius: [8, 6, 6, 8] }
      : { inset: [12, 0, 12, 0], radius: [6, 6, 6, 6] },
  )

/** A dark card with a faint emblem, and the golden twin that lies over it when chosen. */
const ranking =
  (width: number, sign: (colour: string) => string, chosen: boolean) => (): Drawing => {
    const gold = fade(90, '#FFE9B5', '#E9A63C')
    // A sign of 64 units grows to 80: on a card 220 wide it spans x 124 to 204, and y 14 to 94 of
    // 108.
    const emblem = place(sign(chosen ? gold : '#FFFFFF'), width - 96, 14, 1.25)
    // SVG paints a border half outside its edge, so the rectangle moves in by 1.5 and is 3
    // smaller: 220 becomes 217, and the border ends at the picture's rim. Alpha E6 lets about a
    // tenth of what lies beneath show through.
    const ground = chosen
      ? `<rect x="1.500" y="1.500" width="${width - 3}" height="105" rx="8" fill="${fade(20, '#4A3A1CE6', '#8A6426E6')}" stroke="${gold}" stroke-width="3"/>`
      : `<rect width="${width}" height="108" rx="8" fill="${fade(20, '#2C313D', '#1C1F28')}"/>`
    const clip = `<clipPath id="card"><rect width="${width}" height="108" rx="8"/></clipPath>`
    const opacity = chosen ? 0.85 : 0.13
    return {
      width,
      height: 108,
      body: `${clip}${ground}<g clip-path="url(#card)" opacity="${opacity}">${emblem}</g>`,
    }
  }
const open = (name: string) => (colour: string) => tabler(name, 0, 0, 64, colour)
const own = (name: Glyph) => (colour: string) =>
  glyph(name, { A: colour, B: colour, C: '#3A3020', D: colour })
const skyline = (colour: string) =>
  `<path d="M0 64V34H10V22H22V64ZM24 64V8L33 2L42 8V64ZM44 64V28H54V16H60V64ZM62 64V38H72V64Z" fill="${colour}"/>`
const helmet = (colour: string) =>
  glyph('helmet', { A: colour, B: '#3A3020', C: colour, D: colour })
/**
 * The sign stays a function because its colour depends on the state: each row is drawn twice,
 * 'city' as ranking_tab_city.png in white and as ranking_tab_city_pre.png in gold.
 */
const cards: [name: string, width: number, sign: (colour: string) => string][] = [
  ['city', 220, skyline],
  ['mark', 220, own('pin')],
  ['user', 220, helmet],
  ['hot', 204, open('filled/flame')],
  ['merchant', 204, own('shield')],
  ['score', 204, own('star')],
  ['test', 204, open('filled/gauge')],
]

const peach = fade(0, '#FFE2CC', '#FFF1E6')

export const panels: Pictures = {
  [`${image}/home_tab.png`]: stroke(68, faded),
  [`${image}/model_icon_tabs.png`]: stroke(64, accent),
  [`${image}/nav_tab_pre.png`]: () =>
    shape(70, 12, accent, { inset: [4, 4, 14, 14], radius: [4, 4, 9, 9] }),
  [`${image}/menu_tab_selected_black.png`]: stroke(48, accent),
  [`${image}/goods_bgmodel_change.png`]: () =>
    shape(172, 52, peach, { inset: [18, 0, 0, 0], radius: [10, 16, 0, 10] }),
  [`${image}/mine_motor_more.png`]: () =>
    shape(148, 44, peach, { inset: [0, 0, 16, 0], radius: [16, 6, 10, 0] }),
  [`${image}/model_tab_bg_1.png`]: () => veiled(174, 'left', faint('motorcycle')),
  [`${image}/model_tab_bg_2.png`]: () => veiled(184, 'middle', faint('oilCan')),
  [`${image}/model_tab_bg_3.png`]: () => veiled(184, 'middle', faint('wrench')),
  [`${image}/model_tab_bg_4.png`]: () => veiled(174, 'right', faint('bubbles')),
  [`${image}/model_tab_bg_left_pre.png`]: tab(252, 112, 'left'),
  [`${image}/model_tab_bg_middle_pre.png`]: tab(278, 112, 'middle'),
  [`${image}/models_tabs_bg.png`]: chip('#F1F2F5', false),
  [`${image}/models_tabs_bg2_pre.png`]: chip(accent, false),
  [`${image}/models_tabs_bg2_pre2.png`]: chip('#F1F2F5', true),
  [`${image}/models_tabs_bg_pre.png`]: chip(accent, true),
  [`${image}/ranking_tab_left4.png`]: tab(188, 76, 'left'),
  [`${image}/ranking_tab_middle4.png`]: tab(188, 76, 'middle'),
  [`${image}/ranking_tab_pre_left.png`]: tab(260, 76, 'left'),
  [`${image}/ranking_tab_pre_left_c.png`]: tab(375, 76, 'left'),
  [`${image}/ranking_tab_pre_middle.png`]: tab(260, 76, 'middle'),
  [`${image}/refit_tab_image_left.png`]: tab(250, 110, 'left'),
  [`${image}/refit_tab_image_middle.png`]: tab(250, 110, 'middle'),
  [`${image}/refit_tab_image_right.png`]: tab(250, 110, 'right'),
  [`${image}/circle_tab_side_pre.png`]: () =>
    drawnOver(
      shape(180, 96, white),
      `<rect y="32" width="7" height="32" rx="3" fill="${accent}"/>`,
    ),
  ...Object.fromEntries(
    cards.flatMap(([name, width, sign]) => [
      [`${image}/ranking_tab_${name}.png`, ranking(width, sign, false)],
      [`${image}/ranking_tab_${name}_pre.png`, ranking(width, sign, true)],
    ]),
  ),
}
