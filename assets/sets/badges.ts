/*
 * Draws the small labels, stamps, level pills and corner marks of the interface and maps each
 * output path to a function that returns its drawing. The helpers take size, text and colours when
 * the module loads and hand back such a function; the one-off badges are written straight into the
 * map. Bodies are SVG strings, so the order of joining is the order of painting: ground first,
 * then symbol and text.
 */
import { glyph, type Glyph, type Style, styles } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { panel } from '../kit/shapes'
import { fade, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'
import { text, textWidth } from '../kit/text'

const { white } = palette

/** A label with a symbol before its text, on a tinted ground. */
function label(
  width: number,
  height: number,
  content: string,
  colour: string,
  sign: (size: number) => string,
) {
  // Every measure follows from the height, and symbol, gap and text are centred as one block. At
  // 112 by 36 the text size is 22.32, the symbol 25.2 and the gap 5.04; a text 67 wide makes a
  // block of 97.24, which starts at 7.38. Nothing shrinks to fit, so a text too long for the width
  // gives a negative start and spills over both sides.
  const size = height * 0.62
  const icon = height * 0.7
  const inner = icon + height * 0.14 + textWidth(content, { size })
  const left = (width - inner) / 2
  return () => ({
    width,
    height,
    body:
      `<rect width="${width}" height="${height}" rx="${height * 0.22}" fill="${colour}" fill-opacity="0.120"/>` +
      place(sign(icon), left, (height - icon) / 2) +
      text(content, left + icon + height * 0.14, height * 0.73, { size, fill: colour }),
  })
}

/**
 * Returns a function of size because only label knows how large the symbol will be. Glyphs are
 * drawn in a box of 64, hence the division: a symbol of 25.2 is scaled by about 0.39. Slot C stays
 * white so that inner details stand out from the single colour.
 */
const solid = (name: Glyph, colour: string) => (size: number) => {
  const style: Style = { A: colour, B: colour, C: white, D: colour }
  return place(glyph(name, style), 0, 0, size / 64)
}
/**
 * Same shape as solid, so label can take either. The size goes straight to tabler, so no scaling
 * is needed here.
 */
const open = (name: string, colour: string) => (size: number) =>
  tabler(name, 0, 0, size, colour, 2.4)

/** A round stamp, turned a little, with a worn double ring. */
const stamp = (size: number, content: string, colour: string, note: string) => () => {
  const half = size / 2
  // Three characters need smaller letters to stay inside the inner ring: at size 142 they get
  // 33.4, while two characters at size 90 get 27.
  const letter = content.length > 2 ? size * 0.235 : size * 0.3
  // The outer ring reaches 0.46 plus half of 0.03, that is 0.475 of the size, so it stays inside
  // the picture's edge at 0.5.
  const ring = (r: number, width: number, more = '') =>
    `<circle cx="${half}" cy="${half}" r="${r}" fill="none" stroke="${colour}" stroke-width="${width}" ${more}/>`
  // Takes a centre, not a corner. Dividing by 640 shrinks the box of 64 to a tenth of the stamp,
  // and the shift of 0.05 is half of that. The colour has to follow the spread, or the orange
  // style would win.
  const star = (x: number, y: number) =>
    place(
      glyph('star', { ...styles.orange, A: colour }),
      x - size * 0.05,
      y - size * 0.05,
      size / 640,
    )
  const body =
    ring(size * 0.46, size * 0.03) +
    ring(size * 0.4, size * 0.012) +
    text(content, half, half + letter * 0.37, { size: letter, fill: colour, anchor: 'middle' }) +
    text(note, half, size * 0.76, {
      size: size * 0.1,
      fill: colour,
      face: 'racing',
      anchor: 'middle',
    }) +
    star(half, size * 0.25)
  // Turns rings and texts together about the centre. The rings are round and stay where they were,
  // so the tilt cuts nothing off.
  return {
    width: size,
    height: size,
    body: `<g transform="rotate(-14 ${half} ${half})">${body}</g>`,
  }
}

/**
 * The selected and the default corner share this outline, so exchanging one picture for the other
 * changes only the fill.
 */
const corner = (fill: string) => () => ({
  width: 96,
  height: 44,
  body: `<path d="${panel(96, 44, { inset: [14, 0, 0, 0], radius: [8, 12, 12, 8] })}" fill="${fill}"/>`,
})

/**
 * The pale shape along the top is white at low opacity, which lightens whatever gradient lies
 * below; a new level needs just its two colours. The name is painted last so that the shine does
 * not dull it.
 */
const level = (name: string, from: string, to: string) => () => ({
  width: 44,
  height: 24,
  body:
    `<rect width="44" height="24" rx="12" fill="${fade(0, from, to)}"/><path d="M12 0H32A12 12 0 0 1 43 7C32 11 14 10 1 7A12 12 0 0 1 12 0Z" fill="#FFFFFF" opacity="0.180"/>` +
    text(name, 21.5, 18, { size: 17, fill: white, face: 'racing', anchor: 'middle' }),
})

/**
 * Drawn in a box of 64 for callers to place and scale. The wheel and the arms come first because
 * the body has to cover their inner ends, and the two light shapes come last, on top of the body.
 */
export const frontView = (body: string, dark: string, light: string) =>
  `<rect x="26.500" y="34" width="11" height="26" rx="5.500" fill="${dark}"/>` +
  `<path d="M8 21C14 19 19 19.500 24 22M56 21C50 19 45 19.500 40 22M24 40L26 50M40 40L38 50" fill="none" stroke="${dark}" stroke-width="4" stroke-linecap="round"/>` +
  `<path d="M15 19L11 9M49 19L53 9" fill="none" stroke="${dark}" stroke-width="2.800" stroke-linecap="round"/><rect x="5" y="4" width="11" height="7" rx="3" fill="${dark}"/><rect x="48" y="4" width="11" height="7" rx="3" fill="${dark}"/>` +
  `<path d="M25 12H39C42 12 44 14 44.500 17L46 28C46.400 31 45.500 33 43.500 35L36 42.500C34 44.500 30 44.500 28 42.500L20.500 35C18.500 33 17.600 31 18 28L19.500 17C20 14 22 12 25 12Z" fill="${body}"/>` +
  `<path d="M23.500 23L31 26.500V31C27 31 24 29.500 23.500 23ZM40.500 23L33 26.500V31C37 31 40 29.500 40.500 23Z" fill="${light}"/>`

const image = 'static/image'

/**
 * Keys are paths of the pictures to write; a key given twice would silently keep only the later
 * entry. The values made by label, stamp, corner and level are already functions, so they stand
 * here without an arrow.
 */
export const badges: Pictures = {
  [`${image}/approve_icon_motorlogo.png`]: () => {
    // The fade replaces the style's own D because it comes after the spread. Body and dark parts
    // are both white on it, so only the orange light shapes mark the front. At a scale of 0.58 the
    // front view is 37.12 wide, and the offset of 13.5 puts its middle at 32, the middle of the
    // shield's box.
    const shield = glyph('shield', { ...styles.orange, D: fade(90, '#FF7A26', '#E85400') })
    return {
      width: 64,
      height: 64,
      body: shield + place(frontView(white, white, '#FF6100'), 13.5, 11, 0.58),
    }
  },
  [`${image}/circle_details_icon_featured.png`]: label(
    112,
    36,
    '精华帖',
    '#E47900',
    solid('crown', '#E47900'),
  ),
  [`${image}/circle_details_icon_refit.png`]: label(
    150,
    36,
    '精华改装',
    '#42578D',
    solid('wrench', '#42578D'),
  ),
  [`${image}/circle_details_icon_tour.png`]: label(
    150,
    36,
    '精华摩旅',
    '#A96D39',
    open('outline/road', '#A96D39'),
  ),
  [`${image}/circle_details_icon_use.png`]: label(
    150,
    36,
    '精华用车',
    '#428D64',
    open('filled/droplet', '#428D64'),
  ),
  [`${image}/list_icon_feedback.png`]: label(
    112,
    28,
    '质量反馈',
    '#42578D',
    open('filled/alert-triangle', '#42578D'),
  ),
  [`${image}/list_icon_qa.png`]: label(
    88,
    28,
    '问答',
    palette.blue,
    open('filled/help-circle', palette.blue),
  ),
  [`${image}/list_icon_score.png`]: label(
    132,
    32,
    '车主口碑',
    palette.accent,
    solid('star', palette.accent),
  ),
  // The opacity belongs to the ground alone, so the text stays fully white. Only the upper left
  // and lower right corners are rounded.
  [`${image}/circle_list_tag_browsing.png`]: () => ({
    width: 96,
    height: 36,
    body:
      '<path d="M14 0H96V20A16 16 0 0 1 80 36H0V14A14 14 0 0 1 14 0Z" fill="#141E34" opacity="0.600"/>' +
      text('浏览过', 48, 25, { size: 22, fill: white, anchor: 'middle', face: 'plain' }),
  }),
  // A trophy 38 wide, set 1 in from the corner, leaves an even margin of 1 in the box of 40.
  [`${image}/detail_label_icon_ranking.png`]: () => ({
    width: 40,
    height: 40,
    body: place(glyph('trophy', styles.gold), 1, 1, 38 / 64),
  }),
  [`${image}/feedback_icon_processed.png`]: stamp(142, '已解决', palette.green, 'SOLVED'),
  [`${image}/review_is_first.png`]: stamp(90, '上榜', '#E3A21A', 'TOP'),
  [`${image}/ic_jinghua.png`]: () => ({
    width: 70,
    height: 30,
    body:
      `<rect width="70" height="30" rx="8" fill="${fade(0, '#FF8F45', palette.accent)}"/>` +
      text('精华', 35, 22.5, { size: 21, fill: white, anchor: 'middle' }),
  }),
  // The star fills only 12 to 42 of the width; the rest of the ground stays empty.
  [`${image}/model_icon_score.png`]: () => ({
    width: 150,
    height: 52,
    body:
      `<path d="M16 0H150L138 52H16A16 16 0 0 1 0 36V16A16 16 0 0 1 16 0Z" fill="${fade(0, palette.accent, '#FFB52E')}"/>` +
      place(glyph('star', { ...styles.orange, A: white }), 12, 11, 30 / 64),
  }),
  [`${image}/model_test_rank_logo.png`]: () => ({
    width: 116,
    height: 48,
    body:
      `<path d="M12 0H116L106 48H0V12A12 12 0 0 1 12 0Z" fill="${fade(0, '#3A3327', '#1A1A1A')}"/>` +
      place(
        glyph('podium', { A: '#F8CF7A', B: '#F8CF7A', C: white, D: '#D99A3A' }),
        9,
        10,
        27 / 64,
      ) +
      text('排行榜', 40, 32, { size: 21, fill: '#F8CF7A', slant: 8 }),
  }),
  [`${image}/test_center.png`]: () => ({
    width: 56,
    height: 28,
    body:
      `<path d="M7 0H56L49 28H0Z" fill="${fade(0, '#FF8F45', palette.accent)}"/>` +
      text('实测', 28, 20.5, { size: 19, fill: white, anchor: 'middle', slant: 8 }),
  }),
  [`${image}/user_icon_bg_circle.png`]: () => ({
    width: 44,
    height: 24,
    body: `<rect width="44" height="24" rx="12" fill="${fade(0, '#FFA046', palette.accent)}"/>`,
  }),
  [`${image}/userlevel_logo_m1.png`]: level('M1', '#B4BAC8', '#868EA2'),
  [`${image}/userlevel_logo_m2.png`]: level('M2', '#6CCB7F', '#2E9E4B'),
  [`${image}/userlevel_logo_m3.png`]: level('M3', '#4FD3C4', '#0F9D94'),
  [`${image}/userlevel_logo_m4.png`]: level('M4', '#6BA8FF', '#2F74E8'),
  [`${image}/userlevel_logo_m5.png`]: level('M5', '#AE8BFF', '#7445E0'),
  [`${image}/userlevel_logo_m6.png`]: level('M6', '#FFA14F', '#F45D00'),
  [`${image}/userlevel_logo_m7.png`]: level('M7', '#F3C04B', '#B97A0C'),
  // The check is 20 wide from 8, so its middle is at 18, that of the shield; vertically it sits
  // one unit higher.
  [`${image}/goods_icon_selection.png`]: () => ({
    width: 36,
    height: 36,
    body:
      place(glyph('shield', { ...styles.gold, D: '#E08A00' }), 1, 1, 34 / 64) +
      tabler('outline/check', 8, 7, 20, white, 3.4),
  }),
  [`${image}/goods_corner_selected.png`]: corner(fade(0, '#FF8F45', palette.accent)),
  [`${image}/goods_corner_default.png`]: corner('#E9ECF2'),
  [`${image}/lottery_icon_won.png`]: stamp(112, '已中奖', palette.accent, 'WIN'),
  [`${image}/lottery_icon_lost.png`]: stamp(112, '未中奖', '#AEB4C2', 'NEXT TIME'),
}
