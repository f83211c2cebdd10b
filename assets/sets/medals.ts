/*
 * Draws the awards: numbered medals for the first three places, winged shields for the levels and
 * round certificates. A medal design is a function of a metal and a place counted from zero, and
 * podium runs one design over the three metals to make three entries. Level and certified are
 * separate builders that return a whole drawing. Pictures are composed when an entry is called.
 */
import { glyph, styles } from '../kit/glyphs'
import { palette } from '../kit/palette'
import { blur, fade, type Drawing, type Pictures, place } from '../kit/svg'
import { text } from '../kit/text'

/**
 * The ink is for text on the metal, so it has to stand out against light and main.
 */
interface Metal {
  light: string
  main: string
  dark: string
  ink: string
}
/**
 * The order is the ranking: the first metal belongs to place 0, which is shown as 1.
 */
const metals: Metal[] = [
  { light: '#FFE58F', main: '#FFBE26', dark: '#E08A00', ink: '#8A4B00' },
  { light: '#F3F6FB', main: '#C3CCDA', dark: '#8E9AB0', ink: '#4A566E' },
  { light: '#FBD2AE', main: '#E0995F', dark: '#B5652B', ink: '#6B3512' },
]

/**
 * Adds 1 to the zero-based place, so designs pass their place on unchanged.
 */
const number = (place: number, x: number, y: number, size: number, fill: string) =>
  text(String(place + 1), x, y, { size, fill, face: 'racing', anchor: 'middle' })

/**
 * The rim fades from light to dark and the inner plate from main to light, and this contrast makes
 * the plate look sunken. With r 17.5 the plate has radius 13.3 and an outline of 0.875.
 */
const disc = (metal: Metal, x: number, y: number, r: number) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fade(60, metal.light, metal.main, metal.dark)}"/>` +
  `<circle cx="${x}" cy="${y}" r="${r * 0.76}" fill="${fade(60, metal.main, metal.light)}" stroke="${metal.dark}" stroke-width="${r * 0.05}"/>`

/**
 * Designs that name their second parameter place hide the imported function of that name, so they
 * can't call it in their body.
 */
type Shape = (metal: Metal, place: number) => Drawing

/** A disc on two short ribbons. */
const ribbonMedal: Shape = (metal, place) => ({
  width: 46,
  height: 46,
  body:
    `<path d="M8 0H20L27 15L17 21Z" fill="${palette.accent}"/><path d="M38 0H26L19 15L29 21Z" fill="#D94A00"/>` +
    disc(metal, 23, 28, 17.5) +
    number(place, 22, 35.5, 21, metal.ink),
})

/** A long ribbon that hangs over a picture corner. */
const hanging: Shape = (metal, place) => ({
  width: 80,
  height: 92,
  body:
    `<path d="M8 0H72V86C72 89 69 90.500 66.500 88.800L40 72L13.500 88.800C11 90.500 8 89 8 86Z" fill="${fade(70, metal.light, metal.main, metal.dark)}"/>` +
    `<path d="M14 0V80M66 0V80" stroke="#FFFFFF" stroke-width="2" opacity="0.550"/>` +
    text('TOP', 39, 24, { size: 17, fill: metal.ink, face: 'racing', anchor: 'middle' }) +
    number(place, 38, 62, 44, metal.ink),
})

const hexagon = 'M24 1.500L43.500 12.800V35.200L24 46.500L4.500 35.200V12.800Z'
const tested: Shape = (metal, place) => ({
  width: 48,
  height: 48,
  body:
    `<path d="${hexagon}" fill="${fade(60, metal.light, metal.main, metal.dark)}" stroke="${metal.main}" stroke-width="2" stroke-linejoin="round"/>` +
    `<path d="M24 8L37.500 16V32L24 40L10.500 32V16Z" fill="${metal.light}" opacity="0.600"/>` +
    number(place, 23, 32.5, 25, metal.ink),
})

/**
 * Calls the second parameter rank because the imported place is needed to position the wrench. The
 * small light circle lies between disc and wrench to keep the tool readable.
 */
const withWrench: Shape = (metal, rank) => {
  const tool = glyph('wrench', { ...styles.orange, A: metal.ink, C: metal.light })
  const body = disc(metal, 16, 16, 15.5) + number(rank, 15, 23, 20, metal.ink)
  const ground = `<circle cx="28" cy="24" r="8" fill="${metal.light}" stroke="#FFFFFF" stroke-width="1.200"/>`
  return { width: 36, height: 32, body: body + ground + place(tool, 22.6, 18.6, 0.17) }
}

const searchMark: Shape = (metal, place) => ({
  width: 36,
  height: 36,
  body:
    `<path d="M9 2H34L27 34H2Z" fill="${fade(60, metal.light, metal.main, metal.dark)}" stroke="${metal.main}" stroke-width="2" stroke-linejoin="round"/>` +
    number(place, 17, 26.5, 24, metal.ink),
})

/** A disc between two laurel twigs, for the lower edge of an avatar. */
const laurel: Shape = (metal, place) => {
  // Transforms apply from right to left: a leaf is first tilted by 38 about its own centre, then
  // carried round (32, 34) by -62, -87, -112, -137 or -162 degrees. This makes the left twig only.
  const leaves = [0, 1, 2, 3, 4]
    .map(
      (i) =>
        `<ellipse cx="32" cy="6" rx="3.800" ry="7.500" transform="rotate(${-62 - i * 25} 32 34) rotate(38 32 6)"/>`,
    )
    .join('')
  const twig = `<g fill="${metal.dark}">${leaves}</g>`
  // Mirrors the left twig about x 32 to get the right one.
  const wreath = `${twig}<g transform="translate(64 0) scale(-1 1)">${twig}</g>`
  const medal = disc(metal, 32, 32, 18.5) + number(place, 31, 40, 23, metal.ink)
  // Only the wreath is shrunk to 0.84, about 53.8 wide, and moved to stay centred; the medal keeps
  // its size and covers the inner ends.
  return {
    width: 64,
    height: 64,
    body: `<g transform="translate(5 4) scale(0.840)">${wreath}</g>${medal}`,
  }
}

/**
 * The path function receives places from 1 and the shape places from 0, so ranking_icon_1.png gets
 * place 0 and prints 1.
 */
const podium = (shape: Shape, path: (place: number) => string): Pictures =>
  Object.fromEntries(metals.map((metal, i) => [path(i + 1), () => shape(metal, i)]))

// Levels: one winged shield in eight colours.
const levels: [light: string, main: string, dark: string][] = [
  ['#F4F6FA', '#D3D9E4', '#AEB7C8'],
  ['#E3E8F0', '#A9B2C4', '#76819A'],
  ['#BDF0C3', '#4FB866', '#207A38'],
  ['#AFF3E8', '#2BB9AC', '#0A756F'],
  ['#BFDBFF', '#4A90F5', '#1E55B8'],
  ['#DBCBFF', '#8F62F2', '#5427B5'],
  ['#FFD3A8', '#FF7E26', '#C94400'],
  ['#FFF0B3', '#F2B72E', '#A96A00'],
]

/**
 * Feathers of the left wing, from the lowest to the highest; level mirrors them for the right
 * side.
 */
const feathers = [
  'M150 286C96 284 54 262 30 222C70 240 112 246 150 240Z',
  'M146 246C88 242 40 214 14 166C58 192 104 202 146 198Z',
  'M142 206C88 200 46 168 24 112C62 146 102 160 142 158Z',
]

/**
 * Gives the outline drawn inwards by inset, so nested calls make borders. Inset 0 has its sides at
 * 110 and 330, inset 17 at 127 and 313. The top and bottom move by 0.9 and 1.25 of the inset.
 */
const shield = (inset: number) => {
  const [l, r, t, b] = [110 + inset, 330 - inset, 84 + inset * 0.9, 372 - inset * 1.25]
  return `M220 ${t - 24}L${r} ${t + 14}V230C${r} 300 ${r - 46} 342 220 ${b}C${l + 46} 342 ${l} 300 ${l} 230V${t + 14}Z`
}

/**
 * The rank is an index into levels, so 0 to 7 are valid and any other value throws when the
 * colours are unpacked.
 */
function level(rank: number): Drawing {
  const [light, main, dark] = levels[rank]
  // Opacity falls by 0.14 with each feather: 1, 0.86, 0.72.
  const wing = feathers
    .map((d, i) => `<path d="${d}" fill="${fade(0, light, main)}" opacity="${1 - i * 0.14}"/>`)
    .join('')
  // Three lines through the hub at (220, 178) give six spokes.
  const spokes = [0, 60, 120]
    .map(
      (turn) =>
        `<path d="M182 178H258" transform="rotate(${turn} 220 178)" stroke="#FFFFFF" stroke-width="8"/>`,
    )
    .join('')
  // A dash and its gap add up to 18.22, which fits twenty times into the circumference of radius
  // 58, about 364.4, so the teeth close without a seam. Changing the radius means changing the
  // gap.
  const wheel =
    `<circle cx="220" cy="178" r="47" fill="none" stroke="#FFFFFF" stroke-width="15"/>` +
    `<circle cx="220" cy="178" r="58" fill="none" stroke="#FFFFFF" stroke-width="5" stroke-dasharray="11 7.220"/>${spokes}<circle cx="220" cy="178" r="13" fill="#FFFFFF"/>`
  // Order builds the depth: shadow, both wings, then three shields of growing inset as bright
  // edge, dark line and face. The white sheen ends at 127 and 313, the sides of the innermost
  // shield, and must follow that inset.
  const body =
    `<ellipse cx="220" cy="398" rx="96" ry="13" fill="${dark}" opacity="0.250" filter="${blur(7)}"/>` +
    wing +
    `<g transform="translate(440 0) scale(-1 1)">${wing}</g>` +
    `<path d="${shield(0)}" fill="${fade(90, '#FFFFFF', light, main)}"/>` +
    `<path d="${shield(11)}" fill="${dark}"/>` +
    `<path d="${shield(17)}" fill="${fade(90, main, dark)}"/>` +
    `<path d="M220 79.300L313 113V172C270 212 178 218 127 190V113Z" fill="#FFFFFF" opacity="0.140"/>` +
    wheel +
    text(`M${rank}`, 216, 318, { size: 82, fill: '#FFFFFF', face: 'racing', anchor: 'middle' }) +
    place(glyph('star', { ...styles.gold, A: fade(90, '#FFFFFF', light) }), 202, 34, 0.56)
  return { width: 440, height: 440, body, scale: 1.5 }
}

/**
 * Twelve circles set 60 from the centre, one every 30 degrees, overlap the disc of radius 66 and
 * form a scalloped edge that reaches 80 out.
 */
function certified(light: string, main: string, dark: string, sign: string): Drawing {
  const ring = Array.from(
    { length: 12 },
    (_, i) => `<circle cx="100" cy="28" r="20" transform="rotate(${i * 30} 100 88)"/>`,
  )
  // The ribbon tails come first so that the badge hides their upper ends, and the sign comes last.
  return {
    width: 200,
    height: 200,
    body:
      `<path d="M58 122L40 188L68 178L86 196L102 140ZM142 122L160 188L132 178L114 196L98 140Z" fill="${dark}"/>` +
      `<g fill="${fade(70, light, main)}">${ring.join('')}<circle cx="100" cy="88" r="66"/></g>` +
      `<circle cx="100" cy="88" r="55" fill="${fade(70, main, dark)}" stroke="#FFFFFF" stroke-opacity="0.700" stroke-width="4"/>` +
      `<path d="M56 80A45 45 0 0 1 144 76C120 62 84 62 56 80Z" fill="#FFFFFF" opacity="0.220"/>` +
      sign,
  }
}
/**
 * The letter spans y 12 to 54 with its middle at 33, so subtracting 33 * scale keeps it centred on
 * the badge at y 88 for any scale.
 */
const bigV = (x: number, scale: number) =>
  place('<path d="M8 12H22L32 39L42 12H56L39 54H25Z" fill="#FFFFFF"/>', x, 88 - 33 * scale, scale)

const v2 = 'static/ui/v2'

/**
 * Each podium call adds three files, one for each metal.
 */
export const medals: Pictures = {
  ...podium(ribbonMedal, (i) => `static/image/ranking_icon_${i}.png`),
  ...podium(hanging, (i) => `static/image/ranking_icon_ranking${i}.png`),
  ...podium(laurel, (i) => `static/image/member_icon_top${i}.png`),
  ...podium(withWrench, (i) => `static/image/refit_icon_top${i}.png`),
  ...podium(tested, (i) => `${v2}/lib/rank${i}.png`),
  ...podium(searchMark, (i) => `${v2}/search/search_icon_top${i}.png`),
  [`${v2}/lib/filterlist_icon_top.png`]: () => ({
    width: 48,
    height: 52,
    body: `<path d="M8 0H40A8 8 0 0 1 48 8V48C48 51 45 52.500 42.500 51L24 41L5.500 51C3 52.500 0 51 0 48V8A8 8 0 0 1 8 0Z" fill="${fade(90, '#FF9A52', palette.accent)}"/>`,
  }),
  ...Object.fromEntries(
    levels.map((_, rank) => [`${v2}/user/userlevel_icon_m${rank}.png`, () => level(rank)]),
  ),
  // The letter's middle is at x 32, so 100 - 32 * 1.35 = 56.8 centres it on the badge at x 100.
  [`${v2}/user/user_icon_personalauthentication.png`]: () =>
    certified('#FFD0A1', '#FF8A33', '#E04F00', bigV(100 - 32 * 1.35, 1.35)),
  [`${v2}/user/user_icon_enterprisecertification.png`]: () =>
    certified(
      '#C3DDFF',
      '#4B97FF',
      '#1F5FD0',
      bigV(62, 1) +
        '<path d="M106 62H132V112H106ZM112 69H118V75H112ZM121 69H127V75H121ZM112 81H118V87H112ZM121 81H127V87H121ZM112 93H118V99H112ZM121 93H127V99H121Z" transform="translate(2 1)" fill="#FFFFFF" fill-rule="evenodd"/>',
    ),
}
