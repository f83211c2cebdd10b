/*
 * Draws the map markers in boxes of 64 and scales them to their final size. The builders pin and
 * round take a size, a fill and a finished sign, and return a function that makes the drawing; the
 * sign is drawn last, over the body. Signs are therefore positioned in units of the 64 box,
 * whatever the marker's size.
 */
import { glyph, type Glyph, styles } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { blur, fade, type Drawing, type Pictures, place } from '../kit/svg'
import { text } from '../kit/text'

const { white, ink, accent } = palette
const orange = fade(90, '#FF8F45', accent)
const blue = fade(90, '#78B2FF', '#3289FC')
const dark = fade(90, '#47536E', ink)
const green = fade(90, '#3FDDB6', '#00B488')

/** Markers grow when chosen, so they have more pixels than their size asks for. */
const scale = 3.2

/**
 * Centred on x 32 under the tip, and drawn first so that the marker covers its upper part.
 */
const shadow = (y: number) =>
  `<ellipse cx="32" cy="${y}" rx="10" ry="2.600" fill="#000000" opacity="0.280" filter="${blur(1.2)}"/>`

/** A drop whose tip marks the place. */
const pin = (size: number, fill: string, sign: string) => (): Drawing => ({
  width: size,
  height: size,
  scale,
  body: place(
    shadow(60) +
      `<path d="M32 2C18.500 2 8 12.300 8 25.300C8 39.500 23 50.500 29.800 58.600C31 60 33 60 34.200 58.600C41 50.500 56 39.500 56 25.300C56 12.300 45.500 2 32 2Z" fill="${fill}" stroke="${white}" stroke-width="3"/>${sign}`,
    0,
    0,
    size / 64,
  ),
})

/** A disc with a small tip, for people. */
const round = (size: number, fill: string, sign: string) => (): Drawing => ({
  width: size,
  height: size,
  scale,
  body: place(
    `${shadow(60)}<path d="M25 50H39L32 59.500Z" fill="${white}" stroke="${white}" stroke-width="2" stroke-linejoin="round"/><circle cx="32" cy="28" r="26" fill="${white}"/><circle cx="32" cy="28" r="23" fill="${fill}"/>${sign}`,
    0,
    0,
    size / 64,
  ),
})

/**
 * Centres the glyph on (32, 25.5), the middle of the drop's head: a share of 0.47 puts its corner
 * at (16.96, 10.46). Parts coloured C take the ground colour, so they look cut out of the white
 * sign.
 */
const inside = (name: Glyph, ground: string, share = 0.47) =>
  place(
    glyph(name, { A: white, B: white, C: ground, D: white }),
    32 - 32 * share,
    25.5 - 32 * share,
    share,
  )
const letter = (character: string) =>
  text(character, 32, 35, { size: 26, fill: white, anchor: 'middle' })
/**
 * Here B carries the ground colour, and the position is given by the caller so that two helmets
 * can stand side by side.
 */
const helmet = (x: number, y: number, share: number, ground: string) =>
  place(glyph('helmet', { ...styles.white, B: ground, D: white, C: white }), x, y, share)

const image = 'static/image'

export const markers: Pictures = {
  [`${image}/map_icon_startingpoint.png`]: pin(80, green, letter('起')),
  [`${image}/map_icon_end.png`]: pin(80, orange, letter('终')),
  [`${image}/map_icon_mark.png`]: pin(68, orange, inside('flag', accent, 0.44)),
  [`${image}/map_icon_motorshop.png`]: pin(68, dark, inside('motorcycle', ink, 0.56)),
  [`${image}/map_icon_shop.png`]: pin(
    68,
    blue,
    place(glyph('store', { A: white, B: '#3289FC', C: white, D: '#D6E7FF' }), 17.5, 11, 0.45),
  ),
  [`${image}/map_icon_motorfriends.png`]: round(60, orange, helmet(14.5, 10.5, 0.55, accent)),
  [`${image}/map_icon_teams.png`]: round(
    70,
    blue,
    place(glyph('flag', { ...styles.white, D: '#D6E7FF' }), 23, 9, 0.3) +
      helmet(14.5, 24, 0.27, '#3289FC') +
      helmet(32.5, 24, 0.27, '#3289FC'),
  ),
  // Leaves out the scale used by the others, and its path has no white outline.
  [`${image}/marker.png`]: () => ({
    width: 120,
    height: 120,
    body: place(
      `${shadow(60)}<path d="M32 4C20 4 11 13 11 24.500C11 37 24 46.500 30 55.500C31 57 33 57 34 55.500C40 46.500 53 37 53 24.500C53 13 44 4 32 4Z" fill="${orange}"/><circle cx="32" cy="24.500" r="8.500" fill="${white}"/>`,
      0,
      0,
      120 / 64,
    ),
  }),
  // An empty body gives a fully transparent picture of 68 by 68.
  [`${image}/team_item_bg.png`]: () => ({ width: 68, height: 68, body: '' }),
}
