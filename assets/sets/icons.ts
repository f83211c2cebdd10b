/*
 * Draws the icons as SVG markup and gathers them by output path into one exported table. Most
 * entries name a glyph and leave the layout to `icon`, `symbol` or `onDisc`; the rest put shapes,
 * glyphs and text together by hand and pass the markup to `drawing`, or to `scaled` when it is
 * laid out on the 64-unit square. Paint order is string order, so later parts cover earlier ones.
 * The gradients and a few pieces of artwork are made once when the module loads and then reused,
 * while each table entry is a function that draws only when called. The themed tables are merged
 * at the end.
 */
import { glyph, styles } from '../kit/glyphs'
import { icon, onDisc, part, symbol } from '../kit/icon'
import { lineGlyph } from '../kit/lines'
import { palette } from '../kit/palette'
import { blur, drawing, fade, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'
import { text } from '../kit/text'

const { accent, ink, white } = palette
/**
 * These three hold the result of `fade` and are used wherever a plain colour would go, as a fill
 * and, in `v`, as a stroke too. A change here reaches every icon that uses them.
 */
const orange = fade(90, '#FF8F45', accent)
const blue = fade(90, '#78B2FF', '#3289FC')
const green = fade(90, '#3FDDB6', palette.green)
/**
 * Adds the `outline/` prefix itself, so callers pass the bare name. It returns a function, which
 * is why its entries need no arrow of their own.
 */
const lineOrange = (name: string) => () => symbol(80, `outline/${name}`, accent, 1.7)

/** A short bar with slanted ends, for rating segments and page marks. */
const slanted = (width: number, height: number, fill: string) => () =>
  drawing(
    width,
    height,
    `<path d="M${height * 0.5} 0H${width}L${width - height * 0.5} ${height}H0Z" fill="${fill}"/>`,
  )

/** One character on a rounded square. */
const tile = (size: number, character: string, ground: string) => () =>
  drawing(
    size,
    size,
    `<rect width="${size}" height="${size}" rx="${size * 0.24}" fill="${ground}"/>` +
      text(character, size / 2, size * 0.74, { size: size * 0.66, fill: white, anchor: 'middle' }),
  )

/**
 * Everything follows the size: 32 gives a radius of 13.44 and a stroke of 1.92, so the outer edge
 * lies at 14.4 and 1.6 stays free around it. The middle is left transparent.
 */
const emptyRing = (size: number, colour: string) => () =>
  drawing(
    size,
    size,
    `<circle cx="${size / 2}" cy="${size / 2}" r="${size * 0.42}" fill="none" stroke="${colour}" stroke-width="${size * 0.06}"/>`,
  )

/** White signs that lie on a film get a soft shadow. */
const onFilm =
  (name: string, colour = white, size = 68) =>
  () => {
    // The margin of 8 percent leaves room for the blurred shadow, which would otherwise be cut at
    // the edge. At 68 the margin is 5.44 and the sign is 57.12 wide.
    const edge = size * 0.08
    // The sign is a function of its colour because it is needed twice, once in black for the
    // shadow and once in the real colour, at exactly the same place and size.
    const sign = (ground: string) => tabler(name, edge, edge, size - 2 * edge, ground)
    // Blur and offset grow with the size: 68 gives a blur of 2 and a shift of 1.36 downwards. The
    // shadow goes first in the markup so that it lies beneath the sign.
    const shade = `<g filter="${blur(size / 34)}" opacity="0.350">${place(sign('#000000'), 0, size / 50)}</g>`
    return drawing(size, size, shade + sign(colour))
  }

const aperture = ['#FF5B4D', '#FF9F1A', '#FFD21F', '#3CCB6C', '#35A7F2', '#7A6BF0']
  .map((colour, i) => {
    // The element is left open here; the next line adds the fill and closes it. One blade turned
    // in steps of 60 degrees about 25, 25 makes the full ring, so the number of colours must stay
    // at six.
    const blade = '<path d="M25 3A22 22 0 0 1 44.050 14L31.500 21.200L25 14Z"'
    return `<g transform="rotate(${i * 60} 25 25)">${blade} fill="${colour}"/></g>`
  })
  .join('')

// Plain signs for the share targets, none of them a trade mark.
const chats =
  '<rect x="15" y="17" width="33" height="25" rx="11" fill="#6FD94F"/><path d="M34 38L42 48V38Z" fill="#6FD94F"/>' +
  '<rect x="2" y="5" width="36" height="28" rx="12" fill="#2DBE3A" stroke="#FFFFFF" stroke-width="2"/><path d="M10 29V40L20 31Z" fill="#2DBE3A"/>' +
  [12, 20, 28].map((x) => `<circle cx="${x}" cy="19" r="2.400" fill="#FFFFFF"/>`).join('')

/**
 * The white disc and the smaller red one lie on top of the red almond, so their order matters. The
 * two arcs have no fill, since an open path would otherwise be filled across its ends.
 */
const eye =
  '<path d="M2 33C8 24 15 20.500 22.500 20.500S37 24 43 33C37 42 30 45.500 22.500 45.500S8 42 2 33Z" fill="#F0452B"/>' +
  '<circle cx="22.500" cy="33" r="8.500" fill="#FFFFFF"/><circle cx="22.500" cy="33" r="4.200" fill="#F0452B"/>' +
  '<path d="M28 12.500A14 14 0 0 1 40 22M30 4A22.500 22.500 0 0 1 48 19" fill="none" stroke="#FF9933" stroke-width="4.200" stroke-linecap="round"/>'

const face =
  '<circle cx="25" cy="25" r="23" fill="#2D9BF0"/><circle cx="25" cy="19.500" r="7.500" fill="#FFFFFF"/>' +
  '<path d="M11.500 38C12 30.500 17.500 28.500 25 28.500S38 30.500 38.500 38C35 41.500 30.500 43.500 25 43.500S15 41.500 11.500 38Z" fill="#FFFFFF"/>'

const colourWheel = ['#FF4D4D', '#FF9F1A', '#FFE11F', '#3CCB6C', '#35A7F2', '#8A5BF0']
  .map((colour, i) => {
    // The slice is an exact sixth of a circle with radius 32: its arc starts straight above the
    // centre and ends at 67.7, 24, which is 60 degrees further round. Six turned copies therefore
    // meet without gaps.
    const slice = '<path d="M40 40V8A32 32 0 0 1 67.700 24Z"'
    return `<g transform="rotate(${i * 60} 40 40)">${slice} fill="${colour}"/></g>`
  })
  .join('')

/**
 * Calls `shape` for a block of two by two, row by row. The x and y passed on are cell numbers, 0
 * or 1, and not lengths, so the caller multiplies them by its own spacing; index 2 becomes x 0, y
 * 1.
 */
const grid = (shape: (x: number, y: number, i: number) => string) =>
  [0, 1, 2, 3].map((i) => shape(i % 2, Math.floor(i / 2), i)).join('')

/**
 * The grey motorcycle comes first and lies behind the orange one. Its own `A` and `B` are written
 * after the spread, because in an object literal the later value wins.
 */
const twoBikes =
  place(
    glyph('motorcycle', { ...styles.orange, A: fade(90, '#6B7690', ink), B: '#6B7690' }),
    0,
    0,
    0.62,
  ) +
  place(glyph('motorcycle', styles.orange), 22, 24, 0.66) +
  text('PK', 53, 17, { size: 19, fill: accent, face: 'racing', anchor: 'middle' })

/**
 * The default for `visor` reads `style`, which works because defaults are filled in from left to
 * right. Only the helmets take the visor colour; the flag keeps the `B` of its style.
 */
const flagRiders = (style = styles.orange, visor = style.B) =>
  place(glyph('flag', style), 16, -2, 0.66) +
  place(glyph('helmet', { ...style, B: visor }), 0, 33, 0.46) +
  place(glyph('helmet', { ...style, B: visor }), 34, 33, 0.46)

/**
 * Fits a body drawn on the 64-unit square into the icon with a margin of 5 percent. At 80 the body
 * starts at 4 and is scaled by 1.125, so 64 units become 72. Positions inside the body are
 * therefore always in units of 64, whatever the final size.
 */
const scaled = (size: number, body: string) =>
  drawing(size, size, place(body, size * 0.05, size * 0.05, (size * 0.9) / 64))

/**
 * The stroke has the same colour as the fill and serves to round the points of the badge, adding 2
 * units all round. The letter is painted last, in white, on top of it.
 */
const v = (colour: string) =>
  `<path d="M32 3L40 9.500L50 8.500L52.500 18.500L61 24L57 33.500L60 43L51 47.500L47.500 57L37.500 55.500L32 61L26.500 55.500L16.500 57L13 47.500L4 43L7 33.500L3 24L11.500 18.500L14 8.500L24 9.500Z" fill="${colour}" stroke="${colour}" stroke-width="4" stroke-linejoin="round"/>` +
  '<path d="M20 22H27L32 36L37 22H44L35.500 45H28.500Z" fill="#FFFFFF"/>'
/**
 * The letter alone, filled with the given colour and without a badge behind it.
 */
const plainV = (colour: string) => `<path d="M9 12H24L32 37L40 12H55L40 54H24Z" fill="${colour}"/>`
/**
 * Only the `A` of the star is replaced, by white, so that it stands out against the screen, which
 * is filled with the same style's `A`. At scale 0.41 from x 19 the star's square is centred near
 * 32, the middle of the screen.
 */
const screen = (style: typeof styles.orange) =>
  `<rect x="3" y="7" width="58" height="41" rx="7" fill="${style.A}"/><path d="M20 57H44M32 48V57" stroke="${style.B}" stroke-width="5.500" stroke-linecap="round"/>` +
  place(glyph('star', { ...style, A: white }), 19, 13.5, 0.41)
/**
 * The area below the line is painted first in `D`, then the line and the arrowhead in `A`. The
 * thin stroke on the arrowhead only rounds its corners.
 */
const curve = (style: typeof styles.orange) =>
  `<path d="M5 47L21 31L33 41L52 18V58H9C6.500 58 5 56.500 5 54Z" fill="${style.D}"/><path d="M6 45L21 30L33 40L56 13" fill="none" stroke="${style.A}" stroke-width="6.500" stroke-linecap="round" stroke-linejoin="round"/><path d="M41 9H59V27Z" fill="${style.A}" stroke="${style.A}" stroke-width="3" stroke-linejoin="round"/>`

const image = 'static/image'
const v2 = 'static/ui/v2'

/**
 * The first four pieces are drawn directly on a 50-unit square and need no scaling. The star comes
 * from the 64-unit square, so 0.75 makes it 48 wide, with 1 free at either side.
 */
const share: Pictures = {
  'static/icons/d1.png': () => drawing(50, 50, aperture),
  'static/icons/d2.png': () => drawing(50, 50, chats),
  'static/icons/d3.png': () => drawing(50, 50, eye),
  'static/icons/d4.png': () => drawing(50, 50, face),
  'static/icons/d5.png': () => drawing(50, 50, place(glyph('star', styles.gold), 1, 0, 0.75)),
  [`${image}/pay_icon_alipay.png`]: tile(80, '支', '#1677FF'),
  // The tick has the same green as the ground, so it looks cut out of the white bubble. If one
  // green changes, the other has to follow.
  [`${image}/pay_icon_weipay.png`]: () =>
    drawing(
      80,
      80,
      '<rect width="80" height="80" rx="19" fill="#22AC38"/><path d="M40 17C25 17 14 26.500 14 38.500C14 45.500 17.800 51.700 24 55.700L22 64L31.500 59C34.200 59.700 37 60 40 60C55 60 66 50.500 66 38.500S55 17 40 17Z" fill="#FFFFFF"/><path d="M28.500 38L37 46.500L53 30" fill="none" stroke="#22AC38" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>',
    ),
}

/**
 * The four filled rating segments and the empty one share the size 96 by 14, so they line up in a
 * row and differ only in fill. The slant is half the height: 7 there and 3 on the page marks.
 */
const marks: Pictures = {
  [`${image}/banner_pageicon_default.png`]: slanted(12, 6, '#D5D9E2'),
  [`${image}/banner_pageicon_selected.png`]: slanted(24, 6, ink),
  [`${image}/sisplaybar_image_default.png`]: slanted(96, 14, '#E6E8EF'),
  [`${image}/sisplaybar_image_poor.png`]: slanted(96, 14, fade(0, '#FF8A75', '#FF4A2E')),
  [`${image}/sisplaybar_image_average.png`]: slanted(96, 14, fade(0, '#FFD45C', '#FFB400')),
  [`${image}/sisplaybar_image_good.png`]: slanted(96, 14, fade(0, '#78B2FF', '#3289FC')),
  [`${image}/sisplaybar_image_excellent.png`]: slanted(96, 14, fade(0, '#4FE0BC', '#02CC9D')),
  [`${image}/checkbox_icon_defaul2.png`]: emptyRing(32, palette.mist),
  [`${image}/checkbox_icon_default.png`]: emptyRing(32, '#E6E8EF'),
  // This entry and the next draw the same picture; of the checkbox pictures only the empty rings
  // differ, in their grey.
  [`${image}/checkbox_icon_selected.png`]: () => onDisc(32, accent, 'outline/check', white, 0.7),
  [`${image}/checkbox_icon_selected2.png`]: () => onDisc(32, accent, 'outline/check', white, 0.7),
  [`${image}/edit_icon_delete_gray.png`]: () => onDisc(28, palette.mist, 'outline/x', white, 0.7),
  [`${image}/follow_icon_follow.png`]: () => onDisc(44, orange, 'outline/plus', white, 0.66),
  // Reverses the colours of the entry above: there a white sign on an orange disc, here an accent
  // sign on a white one.
  [`${image}/follow_icon_followed.png`]: () => onDisc(44, white, 'outline/check', accent, 0.66),
  // The coloured part is the lower right half of the square, with a corner radius of 8 where it
  // meets the corner. The other half stays transparent. The tick spans 22 to 44 on both axes and
  // so sits towards that corner.
  [`${image}/mark_list_icon_selected.png`]: () =>
    drawing(
      48,
      48,
      `<path d="M48 0V40A8 8 0 0 1 40 48H0Z" fill="${accent}"/>${tabler('outline/check', 22, 22, 22, white, 3.2)}`,
    ),
  [`${image}/model_icon_a.png`]: tile(40, '答', blue),
  [`${image}/model_icon_q.png`]: tile(40, '问', orange),
  [`${image}/circle_icon_topic.png`]: () =>
    drawing(
      80,
      80,
      `<rect width="80" height="80" rx="20" fill="${orange}"/>${tabler('outline/hash', 14, 14, 52, white, 2.6)}`,
    ),
  // The tick spans 15 to 49 across, which centres it on 32, the middle of the 64-unit square.
  [`${image}/maintenance_icon_item.png`]: () =>
    scaled(
      40,
      part('shield', { style: { ...styles.orange, D: accent } }) +
        tabler('outline/check', 15, 14, 34, white, 3.4),
    ),
}

const onPictures: Pictures = {
  // The two last digits of the colour are its alpha, about 0.72, so the picture beneath shows
  // through the sign. The margin is 5 on each side: 5 + 84 + 5 = 94.
  [`${image}/list_video_icon_play.png`]: () =>
    drawing(94, 94, tabler('filled/player-play', 5, 5, 84, '#FFFFFFB8')),
  [`${image}/video_icon_likes.png`]: onFilm('filled/heart'),
  [`${image}/video_icon_likes_pre.png`]: () =>
    symbol(176, 'filled/heart', fade(90, '#FF7A4D', '#FF3300')),
  [`${image}/video_icon_mark.png`]: onFilm('filled/star'),
  [`${image}/video_icon_mark_pre.png`]: onFilm('filled/star', fade(90, '#FFC53D', '#FF9500')),
  [`${image}/video_icon_remark.png`]: onFilm('filled/message-dots'),
  [`${image}/video_icon_share.png`]: onFilm('filled/share-3'),
  [`${image}/nav_icon_download.png`]: () => symbol(48, 'outline/download', white),
  [`${image}/detail_map_icon_location.png`]: () => onDisc(72, orange, 'filled/navigation'),
  // The dark circle is 3 lower and 1 smaller than the white one, so its blurred edge shows mainly
  // below. The sign is centred on the white disc at 48, 47 and not on the canvas.
  [`${image}/route_icon_location.png`]: () =>
    drawing(
      96,
      96,
      `<circle cx="48" cy="50" r="40" fill="#141E34" opacity="0.200" filter="${blur(3)}"/><circle cx="48" cy="47" r="41" fill="#FFFFFF"/>${tabler('outline/current-location', 24, 23, 48, ink, 1.9)}`,
    ),
}

/**
 * A badge is given either as a single character, such as an exclamation mark, or as a sign name
 * with its `filled/` or `outline/` prefix. Entries that need another layout than glyph plus badge
 * build their markup themselves.
 */
const colour: Pictures = {
  [`${image}/circle_icon_feedback.png`]: () => icon(40, 'clipboard', { badge: '!' }),
  [`${image}/circle_icon_mfriend.png`]: () => icon(40, 'helmet', { badge: 'filled/map-pin' }),
  [`${image}/circle_icon_qa.png`]: () =>
    scaled(
      40,
      glyph('bubbles', styles.orange) +
        text('?', 25.5, 31, { size: 30, fill: white, face: 'heavy', anchor: 'middle' }),
    ),
  [`${image}/circle_icon_usedmotor.png`]: () => icon(40, 'motorcycle', { badge: 'filled/tag' }),
  // The centres lie at 24 and 56 on both axes, which is symmetric on 80 and leaves 5 between
  // circles. Index 3, the lower right one, gets the paler colour.
  [`${image}/cycle_icon_allcycle.png`]: () =>
    drawing(
      80,
      80,
      grid(
        (x, y, i) =>
          `<circle cx="${24 + x * 32}" cy="${24 + y * 32}" r="13.500" fill="${i === 3 ? '#FFC299' : orange}"/>`,
      ),
    ),
  // The squares start at 27 and 46 and are 15 wide, so the block ends at 61 and leaves 27 on both
  // sides of the 88 canvas.
  [`${image}/goods_brand_icon_more.png`]: () =>
    drawing(
      88,
      88,
      `<circle cx="44" cy="44" r="44" fill="#F1F2F5"/>${grid((x, y) => `<rect x="${27 + x * 19}" y="${27 + y * 19}" width="15" height="15" rx="4" fill="${palette.grey}"/>`)}`,
    ),
  [`${image}/goods_icon_airfilter.png`]: () => icon(64, 'airFilter'),
  [`${image}/goods_icon_brakepads.png`]: () => icon(64, 'brake'),
  [`${image}/goods_icon_bumper.png`]: () => icon(64, 'crashBar'),
  [`${image}/goods_icon_maintain.png`]: () => icon(64, 'oilCan'),
  [`${image}/goods_icon_tire.png`]: () => icon(64, 'tyre'),
  // The ticket's square is 56 wide and runs from 8 to 64. It is lifted by 2 so that it ends at 54,
  // which leaves room for the caption with its baseline at 67.
  [`${image}/goods_icon_getcoupons.png`]: () =>
    drawing(
      72,
      72,
      place(glyph('ticket', styles.orange), 8, -2, 56 / 64) +
        text('领券', 36, 67, { size: 21, fill: accent, anchor: 'middle' }),
    ),
  [`${image}/location_icon_mark.png`]: () => onDisc(64, green, 'filled/map-pin'),
  // `C` takes the accent colour so that those parts of the white motorcycle blend with the orange
  // disc behind it.
  [`${image}/location_icon_motorshop.png`]: () =>
    drawing(
      64,
      64,
      `<circle cx="32" cy="32" r="32" fill="${orange}"/>${place(glyph('motorcycle', { ...styles.white, C: accent }), 12, 14, 0.62)}`,
    ),
  // `B` repeats the end colour of the `blue` gradient as a literal. A glyph part in this shade
  // matches the disc only as long as the two stay equal.
  [`${image}/location_icon_shop.png`]: () =>
    drawing(
      64,
      64,
      `<circle cx="32" cy="32" r="32" fill="${blue}"/>${place(glyph('store', { A: white, B: '#3289FC', C: white, D: '#D6E7FF' }), 14.5, 14, 0.55)}`,
    ),
  [`${image}/mark_icon_publish.png`]: () => icon(76, 'pin', { badge: 'filled/pencil' }),
  [`${image}/menu_icon_carsale.png`]: () => icon(76, 'motorcycle', { badge: '¥' }),
  [`${image}/menu_icon_feedback.png`]: () => icon(76, 'bubble', { badge: 'filled/pencil' }),
  [`${image}/menu_icon_instructions.png`]: () => icon(76, 'book'),
  [`${image}/menu_icon_modelspk.png`]: () => scaled(76, twoBikes),
  [`${image}/menu_icon_published.png`]: () => icon(76, 'sheet', { badge: 'outline/check' }),
  [`${image}/menu_icon_selectcar.png`]: () => icon(76, 'motorcycle', { badge: 'filled/filter' }),
  [`${image}/model_default_icon_publish.png`]: () => icon(80, 'camera', { badge: 'outline/plus' }),
  // The wheel has radius 32 on a white disc of 40, so a rim of 8 remains. The small white circle
  // goes last, because it has to cover the point where the slices meet.
  [`${image}/model_photo_color.png`]: () =>
    drawing(
      80,
      80,
      `<circle cx="40" cy="40" r="40" fill="#FFFFFF"/>${colourWheel}<circle cx="40" cy="40" r="11" fill="#FFFFFF"/>`,
    ),
  // The white stroke round the red dot separates it from the bell, whose shape it overlaps.
  [`${image}/notify.png`]: () =>
    scaled(
      80,
      `${glyph('bell', styles.orange)}<circle cx="49" cy="13" r="10" fill="${palette.red}" stroke="#FFFFFF" stroke-width="3.500"/>`,
    ),
  // The style is white, so the visors are given the accent colour; with the default they would
  // take the `B` of the white style.
  [`${image}/popups_icon_activity.png`]: () => scaled(64, flagRiders(styles.white, accent)),
  [`${image}/popups_icon_mark.png`]: () => {
    // In a mask, white shows and black hides. The white square is needed to keep the pin visible
    // at all, and the black plus then cuts a real hole, so whatever lies behind the icon appears
    // through it.
    const hole =
      '<mask id="gap"><path d="M0 0H64V64H0Z" fill="#fff"/><path d="M32 16V36M22 26H42" stroke="#000" stroke-width="6" stroke-linecap="round"/></mask>'
    // The mask travels inside the scaled body together with the pin, so both use the same 64 units
    // and the hole keeps its place at any size. `C` is painted white too, to set the plus in a
    // solid area.
    return scaled(
      64,
      `${hole}<g mask="url(#gap)">${glyph('pin', { ...styles.white, C: white })}</g>`,
    )
  },
  [`${image}/popups_icon_feedback.png`]: () => icon(64, 'clipboard', { badge: '!' }),
  [`${image}/popups_icon_issue.png`]: () =>
    scaled(
      64,
      glyph('bubble', styles.orange) +
        text('?', 32, 42, { size: 40, fill: white, anchor: 'middle' }),
    ),
  // The map is drawn first at 48 units, from y 16 down to 64, in paler tones so that the pin in
  // front of it stands out.
  [`${image}/popups_icon_marks.png`]: () =>
    scaled(
      80,
      place(glyph('map', { ...styles.orange, A: '#FFC299', D: '#FFE3D0' }), 0, 16, 0.75) +
        place(glyph('pin', styles.orange), 22, -2, 0.7),
    ),
  [`${image}/popups_icon_route.png`]: () => icon(80, 'route'),
  [`${image}/popups_icon_scond.png`]: () => icon(64, 'motorcycle', { badge: 'filled/tag' }),
  [`${image}/popups_icon_score.png`]: () => icon(64, 'star', { badge: 'filled/pencil' }),
  // The stars start at 13, 26.5 and 40 and are each about 11.5 wide, so the row is centred near 32
  // with gaps of 2. They come after the motorcycle and lie over its lower part.
  [`${image}/popups_iconv_score.png`]: () =>
    scaled(
      80,
      `<rect x="4" y="4" width="56" height="56" rx="11" fill="${orange}"/>${place(glyph('motorcycle', { ...styles.white, C: accent }), 11, 4, 0.66)}${[0, 1, 2].map((i) => place(glyph('star', { ...styles.orange, A: '#FFE08A' }), 13 + i * 13.5, 43, 0.18)).join('')}`,
    ),
  [`${image}/popups_iconv_usercar.png`]: () => icon(80, 'motorcycle', { badge: '¥' }),
  [`${v2}/home/home_icon_mark.png`]: () => icon(76, 'pin', { badge: 'outline/check' }),
  [`${v2}/home/home_icon_new.png`]: () =>
    scaled(
      76,
      glyph('calendar', styles.orange) +
        place(glyph('motorcycle', { ...styles.white, C: accent }), 13, 23, 0.6),
    ),
  [`${v2}/home/home_icon_ranking.png`]: () => icon(76, 'podium'),
  [`${v2}/home/home_icon_teamup.png`]: () => scaled(76, flagRiders()),
  [`${v2}/my/message_icon_activity.png`]: () => icon(80, 'gift'),
  [`${v2}/my/message_icon_interactive.png`]: () =>
    scaled(80, glyph('bubble', styles.orange) + tabler('filled/heart', 18, 13, 28, white)),
  [`${v2}/my/message_icon_push.png`]: () => icon(80, 'megaphone'),
  [`${v2}/my/mine_icon_creative.png`]: () => icon(76, 'bulb', { badge: 'filled/pencil' }),
  [`${v2}/my/mine_icon_mark.png`]: () => icon(76, 'folder', { badge: 'filled/star' }),
  [`${v2}/my/mine_icon_message.png`]: () => icon(80, 'bell'),
  [`${v2}/my/mine_icon_order.png`]: () => icon(76, 'sheet', { badge: 'outline/check' }),
  // The only entry here that sets the badge colour itself; the others leave that choice to `icon`.
  [`${v2}/my/mine_icon_task.png`]: () =>
    icon(76, 'clipboard', { badge: '¥', badgeColour: palette.amber }),
}

// The older second-hand pages have line icons.
const lines: Pictures = {
  [`${image}/nav_icon_aftersales.png`]: lineOrange('headset'),
  // The arrow fills the whole canvas, and the digit is set in the middle of its ring, with 50 as
  // the baseline and not the centre of the text.
  [`${image}/popup_serve_icon__7.png`]: () =>
    drawing(
      80,
      80,
      tabler('outline/rotate', 0, 0, 80, accent, 1.7) +
        text('7', 40, 50, { size: 31, fill: accent, face: 'racing', anchor: 'middle' }),
    ),
  [`${image}/popup_serve_icon_freeshipping.png`]: lineOrange('truck-delivery'),
  [`${image}/popup_serve_icon_qualityproduct.png`]: lineOrange('shield-check'),
  // The motorcycle comes from `lineGlyph`, unlike its neighbours, which go through `symbol`. The
  // factor 1.25 is 80 / 64 and makes its square fill the canvas.
  [`${image}/step_icon_1.png`]: () =>
    drawing(80, 80, place(lineGlyph('motorcycle', accent, 4.5), 0, 0, 1.25)),
  [`${image}/step_icon_2.png`]: lineOrange('package'),
  [`${image}/step_icon_3.png`]: lineOrange('wallet'),
  [`${image}/step_icon_4.png`]: lineOrange('building-store'),
  // From here to the end of the table the entries go through `icon`, like those in `colour`, and
  // not through the outline signs used above.
  [`${v2}/second/circle_rank.png`]: () => icon(80, 'sheet'),
  [`${v2}/second/local.png`]: () => icon(80, 'book'),
  [`${v2}/second/my_circle.png`]: () => icon(80, 'bubble', { badge: 'filled/pencil' }),
  [`${v2}/second/road.png`]: () => icon(80, 'star'),
  [`${v2}/second/sh.png`]: () => icon(80, 'motorcycle', { badge: '¥' }),
}

/**
 * The blue and the orange entries call the same shape functions with another style or gradient, so
 * a change of shape always shows in both sets.
 */
const benefits: Pictures = {
  [`${v2}/user/enterprise_icon_display.png`]: () => scaled(80, screen(styles.blue)),
  [`${v2}/user/enterprise_icon_usertraffic.png`]: () => scaled(80, curve(styles.blue)),
  [`${v2}/user/enterprise_icon_v.png`]: () => scaled(80, plainV(blue)),
  [`${v2}/user/enterprise_icon_v2.png`]: () => scaled(80, v(blue)),
  [`${v2}/user/user_icon_display.png`]: () => scaled(80, screen(styles.orange)),
  [`${v2}/user/user_icon_usertraffic.png`]: () => scaled(80, curve(styles.orange)),
  [`${v2}/user/user_icon_v.png`]: () => scaled(80, plainV(orange)),
  [`${v2}/user/user_icon_v1.png`]: () => scaled(80, v(orange)),
  // The star's square is 30 wide and starts at 17, 16, which centres it on the coin. `A` is
  // replaced by white because the coin itself is filled with the gold `A`.
  [`${v2}/user/task_icon_point.png`]: () =>
    scaled(
      64,
      `<circle cx="32" cy="32" r="28" fill="${styles.gold.A}"/><circle cx="32" cy="32" r="22" fill="none" stroke="#FFEBB0" stroke-width="3"/>${place(glyph('star', { ...styles.gold, A: white }), 17, 16, 0.47)}`,
    ),
  // Uses the same radii as the coin above, so the two pictures line up exactly when one takes the
  // place of the other. Paler shades and a tick mark the difference.
  [`${v2}/user/task_icon_point_pre.png`]: () =>
    scaled(
      64,
      `<circle cx="32" cy="32" r="28" fill="#FFD98A"/><circle cx="32" cy="32" r="22" fill="none" stroke="#FFF1CF" stroke-width="3"/>${tabler('outline/check', 16, 16, 32, white, 3.4)}`,
    ),
}

const lottery: Pictures = {
  [`${image}/compare_icon_change.png`]: () =>
    onDisc(48, white, 'outline/arrows-exchange', palette.slate, 0.62),
  [`${image}/lottery_icon_step1.png`]: () => icon(80, 'ticket'),
  [`${image}/lottery_icon_step2.png`]: () => icon(80, 'plane'),
  [`${image}/lottery_icon_step3.png`]: () => icon(80, 'gift'),
  [`${image}/lottery_icon_code.png`]: () => icon(32, 'ticket'),
  // With a radius of 41 and a stroke of 2.5 the ring reaches 42.25, just inside the half width of
  // 44, so the dashes aren't cut. The plus is centred: 24 + 40 + 24 = 88.
  [`${image}/lottery_icon_invite.png`]: () =>
    drawing(
      88,
      88,
      `<circle cx="44" cy="44" r="41" fill="${palette.accentTint}" stroke="${palette.accentSoft}" stroke-width="2.500" stroke-dasharray="8 6"/>${tabler('outline/plus', 24, 24, 40, accent, 2)}`,
    ),
}

/**
 * The tables are merged in this order, and where two hold the same path the later one wins without
 * any warning. A new table has to be spread here, or its pictures never reach the export.
 */
export const icons: Pictures = {
  ...share,
  ...marks,
  ...onPictures,
  ...colour,
  ...lines,
  ...benefits,
  ...lottery,
}
