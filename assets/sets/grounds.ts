/*
 * Builds background pictures as SVG markup and lists them by output path in one exported table.
 * The small helpers return strings of markup, which are joined in paint order, so whatever comes
 * later lies on top, and `drawing` then wraps the result with its width, its height and sometimes
 * rendering options. Every value in the table is a function without arguments. Some are written in
 * place, while others come from makers such as `bar` or `button`, which take sizes and colours
 * first and hand back the function that draws. The helpers share nothing but constants, so the
 * pictures can be drawn in any order.
 */
import { glyph, type Glyph } from '../kit/glyphs'
import { lineGlyph } from '../kit/lines'
import { palette } from '../kit/palette'
import { panel, speedLines } from '../kit/shapes'
import { type Drawing, drawing, fade, glow, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'

const { accent, white, ink, night } = palette
const image = 'static/image'
const v2 = 'static/ui/v2'

/**
 * The rectangle has no x or y and so starts at the origin. That suits a ground that fills the
 * whole canvas; a shape elsewhere has to write its own element.
 */
const rect = (width: number, height: number, fill: string, radius = 0) =>
  `<rect width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`

/** Even gradients stay smooth and small in true colour at one pixel for each rpx. */
const smooth = { scale: 1, colours: 0 }

/**
 * Dividing by 64 turns a size into a scale on the 64-unit glyph square, so 280 becomes 4.375. The
 * opacity sits on the group rather than on the shapes, so overlapping parts of the glyph don't add
 * up to darker patches.
 */
const faint = (name: Glyph, colour: string, x: number, y: number, size: number, opacity: number) =>
  `<g opacity="${opacity}">${place(glyph(name, { A: colour, B: colour, C: 'none', D: colour }), x, y, size / 64)}</g>`

/** Broad diagonal streaks of light. */
const streaks = (width: number, height: number, opacity: number) =>
  [0.1, 0.42, 0.58, 0.86]
    .map((part, i) => {
      // Positions scale with the width but the streak widths don't: at 750 the streaks start at
      // 75, 315, 435 and 645 and stay 90, 40, 130 and 60 wide. The two lists are matched by index,
      // so a new position needs a new width as well.
      const [x, wide] = [width * part, [90, 40, 130, 60][i]]
      // The lower edge moves left by 0.6 of the height, which keeps the lean the same at any
      // height; 176 gives a shift of 105.6. The gradient ends in white with zero alpha, so the
      // streak dies out without turning grey.
      return `<path d="M${x} 0h${wide}l${-height * 0.6} ${height}h${-wide}Z" fill="${fade(90, '#FFFFFF', '#FFFFFF00')}" opacity="${opacity}"/>`
    })
    .join('')

/**
 * The first call fixes height and colours, and the function it returns does the drawing. The
 * streaks are added after the gradient so that they lighten it, and `light` is their opacity.
 */
const bar =
  (height: number, colours: string[], light = 0.34) =>
  () =>
    drawing(750, height, rect(750, height, fade(90, ...colours)) + streaks(750, height, light), {
      scale: 1.5,
      colours: 256,
    })

/** Rays that fan out from the top, over a tint that fades to the page colour. */
function certified(tint: string, ray: string): Drawing {
  // All rays turn about one point at 375, -130, above the canvas, so the place where they meet
  // stays out of sight. Each widens from 20 to 130 units on its way down. Adding `00` to `ray`
  // gives the same colour with zero alpha, which only works while `ray` is a six-digit hex colour.
  const rays = [-57, -36, -12, 12, 36, 57]
    .map(
      (turn) =>
        `<path d="M365 -130L310 560H440L385 -130Z" transform="rotate(${turn} 375 -130)" fill="${fade(90, ray, `${ray}00`)}" opacity="0.350"/>`,
    )
    .join('')
  return drawing(750, 420, rect(750, 420, fade(90, tint, palette.page)) + rays, {
    scale: 1,
    colours: 256,
  })
}

/**
 * Makes one half of a pair of buttons. The two sides use mirrored corner lists with the same 26
 * inset, so a left and a right button of equal height have matching slants.
 */
const button =
  (width: number, height: number, side: 'left' | 'right', colours: [string, string]) => () => {
    // Half the height turns the outer end into a full semicircle: a height of 92 gives a radius of
    // 46. The inner corners keep a small radius of 10.
    const round = height / 2
    const shape =
      side === 'left'
        ? panel(width, height, { inset: [0, 0, 26, 0], radius: [round, 10, 10, round] })
        : panel(width, height, { inset: [26, 0, 0, 0], radius: [10, round, round, 10] })
    return drawing(width, height, `<path d="${shape}" fill="${fade(0, ...colours)}"/>`)
  }
/**
 * The tuple type is needed here. Without it the array would widen to `string[]`, which `button`
 * and `searchButton` don't accept.
 */
const darkButton: [string, string] = ['#34405C', ink]
const orangeButton: [string, string] = ['#FF8A3C', accent]
const greyButton: [string, string] = ['#CDD2DC', '#BFC4CF']

/** A search box whose right end leaves a notch for the slanted button. */
const searchBox = (width: number, fill: string, stroke: string) => () => {
  // The outline is 4 smaller than the canvas each way and is moved in by 2, because half of the
  // 2.5 stroke, 1.25, falls outside the path and would be cut at the edge. A width of 558 gives an
  // outline of 554.
  const outline = panel(width - 4, 64, { radius: [32, 32, 32, 32] })
  return drawing(
    width,
    68,
    `<path d="${outline}" transform="translate(2 2)" fill="${fill}" stroke="${stroke}" stroke-width="2.500"/>`,
  )
}
/**
 * The radius of 28 is half the height of 56 and has to follow it if the height changes, or the
 * round end is no longer a semicircle.
 */
const searchButton = (colours: [string, string]) => () =>
  drawing(
    116,
    56,
    `<path d="${panel(116, 56, { inset: [16, 0, 0, 0], radius: [8, 28, 28, 8] })}" fill="${fade(0, ...colours)}"/>`,
  )

/**
 * Only the first two corners are rounded; the other two stay square. The four ranking cards differ
 * in tint and line colour alone.
 */
const rankCard = (tint: string, line: string) => () =>
  drawing(
    686,
    150,
    `<path d="${panel(686, 150, { radius: [20, 20, 0, 0] })}" fill="${fade(90, tint, white)}"/>${speedLines(400, 22, 270, 80, line)}`,
  )

function starField() {
  // Positions come from a formula and not from a random source, so each run gives the same sky.
  // Star 1 lands at 138, 264 and star 2 at 350, 634. Since 7 leaves remainder 1 when divided by 3,
  // `(i * 7) % 3` equals `i % 3`, and the largest stars are therefore also the brightest.
  const stars = Array.from({ length: 90 }, (_, i) => {
    const [x, y] = [(i * i * 37 + i * 101) % 750, (i * i * 53 + i * 211) % 1334]
    return `<circle cx="${x}" cy="${y}" r="${[1, 1.6, 2.3][i % 3]}" fill="#FFFFFF" opacity="${[0.25, 0.45, 0.7][(i * 7) % 3]}"/>`
  })
  // The rings grow fainter outwards, with opacities 0.34, 0.27, 0.20 and 0.13. A fifth would get
  // 0.06 and a sixth would fall below zero. The outermost, with radius 430, runs past both sides
  // of the 750 canvas.
  const rings = [130, 220, 320, 430]
    .map(
      (r, i) =>
        `<circle cx="375" cy="600" r="${r}" fill="none" stroke="#FFA46C" stroke-width="2" opacity="${0.34 - i * 0.07}"/>`,
    )
    .join('')
  // The light shares its centre with the rings and reaches 30 beyond the largest. It ends in the
  // ground colour with zero alpha, so no rim shows.
  const light = `<circle cx="375" cy="600" r="460" fill="${glow('#3A4670', '#1B2138AA', '#0B0D1400')}"/>`
  return drawing(750, 1334, rect(750, 1334, '#0B0D14') + light + stars.join('') + rings, {
    scale: 1,
    colours: 64,
  })
}

/**
 * Naming `night` twice keeps the last stretch of the gradient flat, so the change of colour is
 * over before the far end.
 */
const cover = () => drawing(750, 1334, rect(750, 1334, fade(90, '#20232D', night, night)), smooth)

function grid() {
  // A step of 83.4 divides 1334 into 16 columns and 750 into 9 rows, which makes the cells nearly
  // square. Hence 15 and 8 lines: the outer edges get none. All lines go into one path, so the
  // crossings don't look darker than the rest.
  const lines = [
    ...Array.from({ length: 15 }, (_, i) => `M${(i + 1) * 83.4} 0V750`),
    ...Array.from({ length: 8 }, (_, i) => `M0 ${(i + 1) * 83.4}H1334`),
  ]
  return drawing(
    1334,
    750,
    `${rect(1334, 750, '#1D2330')}<path d="${lines.join('')}" stroke="#8FA3C8" stroke-width="1" opacity="0.130"/>`,
    { scale: 1, colours: 16 },
  )
}

function workshopPattern() {
  const signs = Array.from({ length: 15 }, (_, i) => {
    // Five signs to a row, 96 apart, with rows 92 apart. The middle row moves 46 to the right, so
    // sign 5 starts at x 36 and sign 0 at -10. Signs that cross an edge are cut there, which makes
    // the pattern seem to run on.
    const [x, y] = [(i % 5) * 96 - 10 + (Math.floor(i / 5) % 2) * 46, Math.floor(i / 5) * 92 + 4]
    // Because a row holds an odd number of signs, alternating by index also alternates down the
    // columns: signs 0 and 5 differ.
    return i % 2
      ? tabler('outline/settings', x, y, 54, white, 1.4)
      : tabler('outline/tool', x, y, 54, white, 1.4)
  })
  return drawing(
    452,
    264,
    `${rect(452, 264, fade(40, '#3B4763', '#1F2738'))}<g opacity="0.080">${signs.join('')}</g>`,
  )
}

/**
 * The clip rounds the ground and everything in `inside` together, so decoration may run over the
 * edges. The clip id is fixed, so a drawing can hold only one card.
 */
const card = (width: number, height: number, fill: string, inside: string) =>
  `<clipPath id="card"><rect width="${width}" height="${height}" rx="20"/></clipPath><g clip-path="url(#card)">${rect(width, height, fill)}${inside}</g>`

/**
 * The start point is the lower left corner. The road climbs 120 and narrows from 110 to 22, which
 * gives it depth: from 500, 190 it ends at y 70 between 630 and 652.
 */
const road = (x: number, y: number, colour: string) =>
  `<path d="M${x} ${y}C${x + 90} ${y - 50} ${x + 20} ${y - 80} ${x + 130} ${y - 120}H${x + 152}C${x + 80} ${y - 70} ${x + 170} ${y - 50} ${x + 110} ${y}Z" fill="${colour}"/>`

const haze = (y: number, colours: [string, string]) =>
  `<rect y="${y}" width="750" height="200" fill="${fade(90, ...colours)}"/>`

function ticketCard() {
  const notch = 470
  // The corner arcs turn one way and the two side arcs the other, so the corners bulge out while
  // the sides are bitten in. Each bite has radius 18 and spans 36, here from y 470 to 506.
  const outline = `M24 0H576A24 24 0 0 1 600 24V${notch}A18 18 0 0 0 600 ${notch + 36}V736A24 24 0 0 1 576 760H24A24 24 0 0 1 0 736V${notch + 36}A18 18 0 0 0 0 ${notch}V24A24 24 0 0 1 24 0Z`
  // Nine rays, 18 degrees apart from -72 to 72, spread from a narrow foot at 300, 190.
  const rays = Array.from(
    { length: 9 },
    (_, i) =>
      `<path d="M290 190L270 -170H330L310 190Z" transform="rotate(${-72 + i * 18} 300 190)" fill="#FFFFFF" opacity="0.120"/>`,
  )
  // The rays need a clip of their own, cut to the same curve as the coloured head, or they would
  // spill onto the white body. The dashed line lies at 488, halfway down the bites, and stops 16
  // short of each.
  return drawing(
    600,
    760,
    `<clipPath id="card"><path d="${outline}"/></clipPath><g clip-path="url(#card)">${rect(600, 760, white)}<path d="M0 0H600V170Q300 250 0 170Z" fill="${fade(90, '#FF9A52', accent)}"/><clipPath id="head"><path d="M0 0H600V170Q300 250 0 170Z"/></clipPath><g clip-path="url(#head)">${rays.join('')}</g></g><path d="M34 ${notch + 18}H566" stroke="#DDE1EA" stroke-width="3" stroke-dasharray="9 8"/>`,
  )
}

const compared = (side: 'left' | 'right', tint: string) => () => {
  // The explicit tuple type keeps the four numbers from widening to `number[]`.
  const inset: [number, number, number, number] = side === 'left' ? [0, 0, 34, 0] : [34, 0, 0, 0]
  const body = `<path d="${panel(340, 420, { inset, radius: [18, 18, 18, 18] })}" fill="${fade(90, tint, white)}"/>`
  return drawing(340, 420, body)
}

/**
 * The keys are the output paths. If a path is listed twice, the later entry silently replaces the
 * earlier one.
 */
export const grounds: Pictures = {
  [`${image}/home_bg_top.png`]: bar(176, ['#FFE4D1', '#FFF4EB', '#FFFFFF']),
  [`${image}/cycle_bg_nav.png`]: bar(176, ['#FFD9BC', '#FFEBD7'], 0.28),
  [`${image}/mine_nav_top.png`]: bar(176, ['#FFE6D5', '#FBF2EE', palette.page]),
  // The centre of the circle lies on the top edge, so only its lower part shows, as a warm glow in
  // the corner.
  [`${image}/nav_bg_model.png`]: () =>
    drawing(
      750,
      150,
      `${rect(750, 150, fade(90, white, '#F5F6F9'))}<circle cx="640" cy="0" r="230" fill="${glow('#FFC9A3', '#FFC9A300')}" opacity="0.600"/>`,
      { scale: 1, colours: 256 },
    ),
  [`${image}/nav_search_bg.png`]: searchBox(558, white, accent),
  [`${image}/nav_search_bg2.png`]: searchBox(558, '#FFFFFF40', '#FFFFFF80'),
  [`${image}/nav_search_bg_mall.png`]: searchBox(440, white, accent),
  [`${image}/nav_search_bt.png`]: searchButton(orangeButton),
  [`${image}/nav_search_bt2.png`]: searchButton(['#FF7A26', '#F25500']),
  [`${image}/nav_searchbar_bg2.png`]: () =>
    drawing(
      750,
      88,
      `${rect(750, 88, white)}<rect x="32" y="10" width="686" height="68" rx="34" fill="#F3F4F7"/>`,
    ),
  // There is no ground rectangle, so the area above the waves stays transparent. Both gradients
  // end in the page colour, which lets the picture run into the page below without a seam.
  [`${image}/popup_bg_publish.png`]: () =>
    drawing(
      750,
      102,
      `<path d="M0 44C110 -4 260 0 390 12S640 22 750 2V102H0Z" fill="${fade(90, '#FFDCC4', palette.page)}"/><path d="M0 70C160 24 320 36 460 46S660 52 750 32V102H0Z" fill="${fade(90, '#FFEBDD', palette.page)}"/>`,
    ),
  [`${image}/feedback_bg_card.png`]: () =>
    drawing(
      686,
      344,
      card(686, 344, fade(30, white, '#E3E9F5'), faint('shield', '#7E93BF', 450, 48, 280, 0.13)),
    ),
  [`${image}/goods_bg_model.png`]: () =>
    drawing(
      702,
      320,
      card(702, 320, fade(90, '#FFE9DA', white, white), road(500, 190, '#FFFFFFB0')),
    ),
  [`${image}/goods_card_bg_model.png`]: () =>
    drawing(
      702,
      150,
      card(
        702,
        150,
        white,
        `<path d="M0 0H250L206 150H0Z" fill="${fade(0, '#FFE2CC', '#FFF4EB')}"/>`,
      ),
    ),
  [`${image}/goods_card_bg_model1.png`]: () =>
    drawing(
      220,
      56,
      `<ellipse cx="110" cy="28" rx="106" ry="25" fill="${fade(0, '#FFC9A3', '#FFE7D6')}"/><ellipse cx="110" cy="24" rx="84" ry="17" fill="#FFFFFF" opacity="0.450"/>`,
    ),
  [`${image}/guidepage_page_bg.png`]: () =>
    drawing(
      750,
      800,
      `<path d="M0 110C170 0 420 10 750 130V800H0Z" fill="${fade(90, '#FFE0CB', '#FFF6F0', white)}"/><path d="M0 190C240 70 500 110 750 210V800H0Z" fill="${fade(90, '#FFEBDD', white, white)}"/>`,
      { scale: 1, colours: 256 },
    ),
  // The road is one curve stroked twice, first as a broad pale band and then as a thin dashed
  // line. The two paths must stay equal, or the dashes leave the middle of the band. They start at
  // -20 and end at 790 to hide the stroke ends.
  [`${image}/login_bg_userdata.png`]: () =>
    drawing(
      750,
      800,
      `${rect(750, 800, fade(90, '#FFE4D1', '#FFF8F3', white))}<path d="M-20 560C260 520 200 380 470 320S620 180 790 130" fill="none" stroke="#FFFFFF" stroke-width="54" opacity="0.450"/><path d="M-20 560C260 520 200 380 470 320S620 180 790 130" fill="none" stroke="#FFD3B5" stroke-width="4" stroke-dasharray="34 26" opacity="0.550"/>`,
      { scale: 1, colours: 256 },
    ),
  [`${image}/maintenance_btn_booklet.png`]: () =>
    drawing(
      346,
      64,
      `<path d="${panel(346, 64, { inset: [0, 0, 22, 0], radius: [12, 8, 8, 12] })}" fill="${fade(0, '#E4EEFF', '#D3E4FF')}"/>`,
    ),
  [`${image}/matching_bg_loading.png`]: starField,
  [`${image}/model-rank-image-share-bg.png`]: cover,
  [`${image}/modle-detail_share-bg.png`]: cover,
  // The two bands cover 0 to 200 and 560 to 760. Nothing is painted between them, so the middle
  // stays transparent.
  [`${image}/model_bg_3ddetails_top.png`]: () =>
    drawing(
      750,
      760,
      haze(0, ['#BFD6FF', '#BFD6FF00']) + haze(560, ['#CADAF900', '#CADAF9']),
      smooth,
    ),
  [`${image}/model_refit_bg.png`]: workshopPattern,
  [`${image}/model_test_bg_tag.png`]: () =>
    drawing(
      686,
      138,
      card(
        686,
        138,
        fade(0, '#F1F4FA', '#FBFCFE'),
        `<path d="M430 0H686V138H388Z" fill="${fade(0, '#E5EBF6', '#F3F6FB')}"/>${speedLines(176, 22, 110, 96, '#E3E9F4')}`,
      ),
    ),
  // The accent stripe repeats the panel's corner radius of 20; with another value it would poke
  // out of the corner or leave a gap. Both stripes lean 28 over the height of 110, so they run
  // parallel.
  [`${image}/model_test_card_head.png`]: () =>
    drawing(
      686,
      110,
      `<path d="${panel(686, 110, { radius: [20, 20, 0, 0] })}" fill="${fade(0, '#38445F', '#1E2637')}"/><path d="M0 20A20 20 0 0 1 20 0H38L10 110H0Z" fill="${accent}"/><path d="M46 0H56L28 110H18Z" fill="${accent}" opacity="0.450"/>${speedLines(420, 18, 250, 74, '#4B5876')}`,
    ),
  [`${image}/model_test_chart-bg.png`]: grid,
  [`${image}/ranking_share_bg.png`]: () =>
    drawing(
      750,
      2200,
      `${rect(750, 2200, night)}<ellipse cx="375" cy="0" rx="640" ry="620" fill="${glow('#B98335', '#6B4A1E99', '#181A2100')}"/>`,
      { scale: 1, colours: 128 },
    ),
  // The motorcycle square reaches 800 by 470 and is cut by the 750 by 448 canvas. The stars are 54
  // wide and 74 apart, which leaves 20 between them.
  [`${image}/review_bg.png`]: () =>
    drawing(
      750,
      448,
      rect(750, 448, fade(60, '#3B4763', '#1B2233')) +
        faint('motorcycle', white, 400, 70, 400, 0.07) +
        [0, 1, 2, 3, 4].map((i) => faint('star', white, 40 + i * 74, 330, 54, 0.07)).join(''),
      { scale: 1.5 },
    ),
  [`${image}/test_bg_card1.png`]: rankCard('#FFE3CF', '#FFB98A'),
  [`${image}/test_bg_card2.png`]: rankCard('#DCE9FF', '#A9C8FF'),
  [`${image}/test_bg_card3.png`]: rankCard('#D8F5EC', '#97E3CB'),
  [`${image}/test_bg_card4.png`]: rankCard('#E9E1FF', '#C6B3FA'),
  [`${image}/test_bg_testcards.png`]: () =>
    drawing(
      320,
      150,
      `<path d="M0 34L320 0V130A20 20 0 0 1 300 150H20A20 20 0 0 1 0 130Z" fill="${fade(90, '#EEF1F6', '#F8F9FB')}"/>`,
    ),
  [`${image}/toolbar_btn_circle.png`]: button(246, 92, 'left', darkButton),
  [`${image}/toolbar_btn_circle_default.png`]: button(246, 92, 'left', greyButton),
  [`${image}/toolbar_btn_data.png`]: button(246, 92, 'right', orangeButton),
  [`${image}/toolbar_btn_navigation.png`]: button(296, 94, 'left', darkButton),
  [`${image}/toolbar_btn_mark.png`]: button(296, 94, 'right', orangeButton),
  [`${image}/toolbar_btn_can_tmark.png`]: button(296, 94, 'right', greyButton),
  [`${image}/team_btn_invite.png`]: button(348, 104, 'left', darkButton),
  [`${image}/team_btn_join.png`]: button(348, 104, 'right', orangeButton),
  [`${image}/team_btn_full.png`]: button(348, 104, 'right', greyButton),
  [`${image}/team_btn_chat.png`]: button(348, 104, 'right', ['#2BD9B0', '#00B488']),
  [`${image}/user_bg_motor.png`]: () =>
    drawing(260, 180, place(lineGlyph('motorcycle', '#FFE0CB', 2.4), 36, -10, 3.3)),
  // At 104 high and starting at -8, the book's square overhangs the 88 card by 8 above and below,
  // and the card's clip trims it.
  [`${image}/video_bg_pdf.png`]: () =>
    drawing(
      686,
      88,
      card(686, 88, fade(0, '#47536E', '#2B3650'), faint('book', white, 560, -8, 104, 0.13)),
    ),
  // Three whites in a row keep the rest of the panel plain once the tint has faded.
  [`${v2}/search/bg.png`]: () =>
    drawing(
      480,
      640,
      `<path d="${panel(476, 636, { radius: [20, 20, 20, 20] })}" transform="translate(2 2)" fill="${fade(90, '#FFE3CF', '#FFFAF6', white, white, white)}" stroke="#FFE3CF" stroke-width="2"/>`,
      { scale: 1.5 },
    ),
  // `certified` draws at once instead of returning a function, so it needs the arrow around it
  // here.
  [`${v2}/user/user_bg_enterprise.png`]: () => certified('#D3E4FF', '#FFFFFF'),
  [`${v2}/user/user_bg_personal.png`]: () => certified('#FFE0CB', '#FFFFFF'),
  [`${image}/model_price_bg_top.png`]: () =>
    drawing(
      750,
      420,
      rect(750, 420, fade(90, '#FFD0AE', '#FFEBDD', palette.page)) +
        `<g opacity="0.350">${tabler('filled/calculator', 520, 90, 230, white)}</g>` +
        speedLines(20, 150, 420, 150, '#FFFFFF'),
      { scale: 1.5 },
    ),
  [`${image}/goods_brand_bg_top.png`]: () =>
    drawing(
      750,
      420,
      rect(750, 420, fade(50, '#47536E', '#1B2233')) +
        `<g opacity="0.100">${place(lineGlyph('helmet', white, 3), 420, 50, 5.6)}</g>`,
      { scale: 1.5 },
    ),
  [`${image}/compare_bg_left.png`]: compared('left', '#D6E6FF'),
  [`${image}/compare_bg_right.png`]: compared('right', '#FFE0CB'),
  [`${image}/goods_bg_selection.png`]: () =>
    drawing(
      686,
      88,
      card(686, 88, fade(0, '#FFF1D6', '#FFE2AE'), faint('shield', '#D99A3A', 580, -12, 120, 0.2)),
    ),
  [`${image}/lottery_bg_join.png`]: ticketCard,
}
