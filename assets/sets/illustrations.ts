/*
 * Draws the larger pictures as SVG: motorcycles, riders and avatars, scales, coins, a QR code and
 * measuring diagrams. Small helpers return markup strings for single objects, and a picture joins
 * such strings inside drawing, where later markup covers earlier markup. The exported record maps
 * a file path to a function without parameters, which hands back the finished drawing when called.
 * Coordinates are set by hand in the units of each picture's own box, so an object that moves must
 * take along whatever is aligned with it.
 */
import { glyph, type Glyph, styles } from '../kit/glyphs'
import { onDisc } from '../kit/icon'
import { palette } from '../kit/palette'
import { blur, drawing, fade, glow, type Pictures, place } from '../kit/svg'
import { tabler } from '../kit/tabler'
import { text } from '../kit/text'
import { motorcycle, type Paint } from '../scenes/motorcycle'
import type { Kind } from '../scenes/motorcycle_models'
import { type Face, portrait } from '../scenes/people'
import { frontView } from './badges'

const { accent, ink, white, grey, mist } = palette
const orange = fade(90, '#FF9A52', accent)
const orangeBike: Paint = { paint: '#FF6100', accent: '#141E34' }

/**
 * Takes a raw scale factor, unlike put, which takes a target size in picture units.
 */
const bike = (kind: Kind, x: number, y: number, scale: number, paint = orangeBike) =>
  place(motorcycle(kind, paint), x, y, scale)
/**
 * Dividing by 64 treats a glyph as drawn in a box of 64, so size is the width wanted in the
 * picture. A size of 62 gives a scale of 0.96875, with x and y as the upper left corner of the
 * box.
 */
const put = (name: Glyph, x: number, y: number, size: number, style = styles.orange) =>
  place(glyph(name, style), x, y, size / 64)
/**
 * Height and blur both follow rx, so a shadow keeps its flat shape at any size. With rx 86 the
 * vertical radius is 11.18 and the blur is ceil(5.375), which is 6. Rounding up keeps the blur at
 * 1 or more for narrow shadows.
 */
const floor = (x: number, y: number, rx: number, colour = '#141E34', opacity = 0.16) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${rx * 0.13}" fill="${colour}" opacity="${opacity}" filter="${blur(Math.ceil(rx / 16))}"/>`

/** Solid things get a lit upper edge and a soft shadow, so that they look like objects. */
const volume = (body: string, x: number, y: number, width: number) =>
  floor(x, y, width / 2.4, accent, 0.3) + body

/**
 * The position in this list decides the file name: entry 0 becomes avatar_match_1.png. Inserting
 * or reordering entries therefore changes which face a file shows.
 */
const avatars: [ground: string, face: Face][] = [
  [
    '#FFE1CC',
    { skin: '#F2C9A5', hair: '#3A2A22', style: 'helmet', jacket: '#141E34', helmet: '#FF6100' },
  ],
  [
    '#D6E6FF',
    { skin: '#F2C9A5', hair: '#3A2A22', style: 'closed', jacket: '#2B62B8', helmet: '#3289FC' },
  ],
  [
    '#D3F5EA',
    {
      skin: '#E8B98F',
      hair: '#1E1A18',
      style: 'helmet',
      jacket: '#1F8A80',
      helmet: '#02CC9D',
      extra: 'stubble',
    },
  ],
  [
    '#FFE0EC',
    { skin: '#F7D3B8', hair: '#5A3625', style: 'helmet', jacket: '#B0346A', helmet: '#FF5095' },
  ],
  [
    '#FFF0C9',
    { skin: '#F2C9A5', hair: '#3A2A22', style: 'closed', jacket: '#474E62', helmet: '#FFAF17' },
  ],
]

/**
 * The circle clips both ground and portrait, so shoulders wider than the picture end in a round
 * edge. The id "round" is also used by rider for another shape, so the two bodies can't share one
 * SVG document as they are.
 */
const avatar = (ground: string, face: Face) => () =>
  drawing(
    56,
    56,
    `<clipPath id="round"><circle cx="28" cy="28" r="28"/></clipPath><g clip-path="url(#round)"><rect width="56" height="56" fill="${ground}"/>${place(portrait(face), 28, 32.5, 0.29)}</g>`,
  )

/**
 * The clip is a full-width rectangle down to y 120 with a half circle below it. Hair or a helmet
 * may therefore rise above the tinted disc, whose top is at y 20, while the shoulders are still
 * cut to a curve at the bottom.
 */
const rider = (ground: string, tint: string, face: Face) => () =>
  drawing(
    240,
    240,
    `<clipPath id="round"><path d="M0 0H240V120A120 120 0 0 1 0 120Z"/></clipPath><circle cx="120" cy="128" r="108" fill="${fade(90, ground, tint)}"/><g clip-path="url(#round)">${place(portrait(face), 120, 134, 1.04)}</g>`,
  )

/** A bubble with some depth and a sign on it. */
const solidBubble = (colours: [string, string, string], sign: string) => () =>
  drawing(
    120,
    120,
    `${floor(60, 110, 34, colours[2], 0.35)}<g transform="translate(4 3)">${place(glyph('bubble', { ...styles.orange, A: colours[2] }), 8, 8, 1.6)}</g>${place(glyph('bubble', { ...styles.orange, A: fade(60, ...colours) }), 6, 3, 1.6)}<path d="M24 24C30 17 40 17 56 17" fill="none" stroke="#FFFFFF" stroke-width="5" stroke-linecap="round" opacity="0.550"/>${sign}`,
  )

/**
 * The labels of both scales go through here, so their size and colour change together.
 */
const tick = (x: number, label: string, anchor: 'start' | 'middle' | 'end', y: number) =>
  text(label, x, y, { size: 20, fill: grey, face: 'plain', anchor })
/**
 * The first label starts at its x and the last one ends there, since text centred on 0 or 470
 * would lose half its width outside the picture.
 */
const anchorOf = (i: number, last: number) => (i === 0 ? 'start' : i === last ? 'end' : 'middle')

/**
 * The last entry means "no limit" and is not a number, so labels are placed by index and not by
 * value. The spacing is true to the prices only while they rise in equal steps.
 */
const prices = ['0', '5', '10', '15', '20', '25', '30', '35', '不限']
function priceScale() {
  const marks = prices.map((label, i) => {
    // Nine labels leave eight gaps, so neighbours are 58.75 apart: "5" stands at 58.75 and the
    // last label at 470. A list with one entry would give 0 / 0, so at least two are needed.
    const x = (470 * i) / (prices.length - 1)
    // The stroke is 3 wide, so its middle stays 1.5 inside either edge to show in full. Only the
    // line is moved; the label keeps the exact x and relies on its anchor.
    const line = Math.min(468.5, Math.max(1.5, x))
    return `<path d="M${line} 30V44" stroke="${mist}" stroke-width="3"/>${tick(x, label, anchorOf(i, prices.length - 1), 22)}`
  })
  return drawing(470, 48, marks.join(''))
}

// The slider under it runs from 159 to 190 cm.
function heightScale() {
  // The height decides where a figure stands and the index decides how large it is, so the list
  // must stay in rising order.
  const marks = [160, 165, 170, 175, 180, 185, 190].map((height, i) => {
    // 31 is the span from 159 to 190, so 175 lands at 470 * 16 / 31, about 242.6.
    const x = (470 * (height - 159)) / 31
    // Keeps the outer figures whole: 160 would stand at about 15.2 and moves to 16, and 190 would
    // stand on the edge at 470 and moves to 450.
    const middle = Math.min(450, Math.max(16, x))
    // Runs from 0.62 to 0.98 over the seven figures and is multiplied by 0.9 below, so the tallest
    // is drawn at 0.882, about 63 units high. That just fits above the ground line at y 68.
    const scale = 0.62 + i * 0.06
    // Feet are at y 0 and the body is centred on x 0, so scaling leaves each figure standing on
    // the same line.
    const figure =
      '<circle cx="0" cy="-62" r="9"/><path d="M-12 -46C-12 -50 -9 -52 -6 -52H6C9 -52 12 -50 12 -46V-26H7V0H1V-22H-1V0H-7V-26H-12Z"/>'
    // The top height stands for "no limit". Its label ends at the picture's edge instead of being
    // centred under the figure at 450. The test is on the value 190, so a changed list needs a
    // changed test.
    const label =
      height === 190 ? tick(470, '不限', 'end', 92) : tick(middle, `${height}`, 'middle', 92)
    return `<g transform="translate(${middle} 68) scale(${scale * 0.9})" fill="${mist}">${figure}</g>${label}`
  })
  return drawing(470, 100, marks.join(''))
}

/**
 * Three layers make the thickness: a dark ellipse lowered by a fifth of the radius, the lit face
 * over it, and a thin ring inside the face. With r 36 the dark edge shows 7.2 below the face.
 */
const coin = (x: number, y: number, r: number) =>
  `<ellipse cx="${x}" cy="${y + r * 0.2}" rx="${r}" ry="${r * 0.4}" fill="#D98200"/><ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r * 0.4}" fill="${fade(0, '#FFE58F', '#FFB81F')}"/><ellipse cx="${x}" cy="${y}" rx="${r * 0.72}" ry="${r * 0.27}" fill="none" stroke="#E39600" stroke-width="2"/>`
/**
 * Coins are drawn from the bottom up, so each covers part of the one beneath. They rise by 13 and
 * every second one is shifted by 3, which makes the stack look uneven. The y given is that of the
 * lowest face.
 */
const pile = (x: number, y: number, count: number) =>
  Array.from({ length: count }, (_, i) => coin(x + (i % 2) * 3, y - i * 13, 36)).join('')

/**
 * Looks random but is fixed, so the same size gives the same markup every time.
 */
const confetti = (width: number, height: number) => {
  const colours = [accent, '#FFBD00', '#3B86F6', '#02CC9D', '#FF5095']
  return Array.from({ length: 22 }, (_, i) => {
    // The remainders spread the pieces as percentages of the width: 19, 92, 65 for the first
    // three. Since 73 shares no factor with 100, none of the 22 values repeats. The line for y
    // does the same with 47.
    const x = ((i * 73 + 19) % 100) * 0.01 * width
    const y = ((i * 47 + 31) % 100) * 0.01 * height
    // The rotation turns a piece about its own corner, so x and y must be the same rounded values
    // in both places. The 5 in the colour index is the length of the colour list and has to follow
    // it.
    return `<rect x="${x.toFixed(1)}" y="${y.toFixed(1)}" width="${5 + (i % 3) * 2}" height="${9 + (i % 2) * 4}" rx="1.500" fill="${colours[i % 5]}" transform="rotate(${i * 41} ${x.toFixed(1)} ${y.toFixed(1)})"/>`
  }).join('')
}

function coinHeap() {
  const star = `<circle cx="160" cy="74" r="44" fill="${fade(60, '#FFE58F', '#FFBE26', '#E08A00')}"/><circle cx="160" cy="74" r="34" fill="none" stroke="#FFF1BF" stroke-width="4"/>${put('star', 138, 51, 44, { ...styles.gold, A: white })}`
  const ribbons = `<path d="M70 40C50 60 90 74 66 98M252 34C276 52 236 70 260 96" fill="none" stroke="${accent}" stroke-width="7" stroke-linecap="round"/><path d="M104 16C92 30 114 36 102 50M216 12C230 26 206 34 220 46" fill="none" stroke="#FFA46C" stroke-width="6" stroke-linecap="round"/>`
  // Order matters here: the outer piles stand farther back at y 182, the next two at 194, and the
  // middle one at 200 comes last so that it covers the others.
  const piles =
    pile(86, 182, 4) + pile(232, 182, 5) + pile(126, 194, 3) + pile(194, 194, 4) + pile(160, 200, 5)
  // Confetti is limited to the upper 120 units and drawn first, which puts it behind ribbons, star
  // and coins.
  return drawing(320, 220, `${confetti(320, 120)}${ribbons}${star}${piles}`)
}

/**
 * Drawn in a box of 64 like a glyph, so callers scale it with place. The fill sits on the group
 * and may be a flat colour or a fade.
 */
const gear = (colour: string) => {
  const teeth = Array.from(
    { length: 8 },
    (_, i) =>
      `<rect x="26" y="1" width="12" height="14" rx="3" transform="rotate(${i * 45} 32 32)"/>`,
  )
  // The even-odd rule leaves the inner circle of radius 10 open, so whatever lies behind the gear
  // shows through its hub.
  return `<g fill="${colour}">${teeth.join('')}<path fill-rule="evenodd" d="M32 9A23 23 0 1 1 32 55A23 23 0 1 1 32 9ZM32 22A10 10 0 1 0 32 42A10 10 0 1 0 32 22Z"/></g>`
}

/** A guide cover: two objects on a tinted ground. */
const cover = (ground: [string, string], body: string) => () =>
  drawing(
    256,
    192,
    `<rect width="256" height="192" fill="${fade(50, ...ground)}"/><circle cx="214" cy="30" r="74" fill="#FFFFFF" opacity="0.180"/><circle cx="36" cy="176" r="58" fill="#FFFFFF" opacity="0.140"/>${floor(128, 166, 70)}${body}`,
  )

/** A large emblem for a poster, its right part beyond the edge. */
const emblem = (sign: string) => () =>
  drawing(416, 416, `<g opacity="0.200">${sign}</g>`, { scale: 1, colours: 32 })
const gold = fade(60, '#FFE9B5', '#C98A2B')

// https://www.quorvel.example/download, one number for each row of modules.
const qrRows =
  '1fcd7c7f 1059c441 175db05d 175c1a5d 17491f5d 10421141 1fd5557f 00194100 105628ce 171ca2b6 ' +
  '04e0f480 1d3db7a8 0dff9161 14133ed3 0e7c202c 099004f5 0ecf0a2c 12bff777 1e723a09 1296b1f0 ' +
  '15f24df7 001a6d18 1fcf3b5c 10457310 174ae3f9 174b75ad 1746f27e 1041266d 1fd3cafc'
/**
 * Each word is one row of 29 modules, the highest bit on the left.
 */
function qrCode() {
  // Converting to binary drops leading zeros, so padding to 29 is needed; without it a row such as
  // 0dff9161, which has only 28 digits, would slide one module to the left. The spaces at the ends
  // of the joined strings matter too, because the split depends on them.
  const modules = qrRows
    .split(' ')
    .flatMap((row, y) =>
      [...parseInt(row, 16).toString(2).padStart(29, '0')].map((bit, x) =>
        bit === '1' ? `M${x + 3.5} ${y + 3.5}h1v1h-1Z` : '',
      ),
    )
  // A margin of 3.5 modules on both sides makes 29 + 7 = 36 units, and the scale of 4 fills the
  // 144 picture exactly. Module edges then fall on whole units: the first starts at 3.5 * 4 = 14.
  const body = `<path d="M0 0H36V36H0Z" fill="#FFFFFF"/><path d="${modules.join('')}" fill="#000000"/>`
  // Crisp edges turn off smoothing, which would otherwise blur the borders between dark and light
  // modules.
  return drawing(144, 144, `<g shape-rendering="crispEdges">${place(body, 0, 0, 4)}</g>`, {
    colours: 2,
  })
}

const ghost = { A: '#FFB98A', B: '#FFA46C', C: white, D: '#FFDCC4' }
const image = 'static/image'
const v2 = 'static/ui/v2'

/**
 * The path may hold several separate strokes, so one call draws all the dashed lines of a diagram.
 */
const arrow = (d: string) =>
  `<path d="${d}" fill="none" stroke="${grey}" stroke-width="2" stroke-dasharray="5 4"/>`
const greyBike: Paint = { paint: '#C9CFDB', accent: '#8C95A8', metal: '#7E8798' }
/**
 * Closes a dimension line with a stroke of 14 across it. Pass true for a vertical line, which gets
 * a horizontal stroke: end(24, 112, true) runs from x 17 to 31 at y 112.
 */
const end = (x: number, y: number, upright: boolean) =>
  `<path d="${upright ? `M${x - 7} ${y}h14` : `M${x} ${y - 7}v14`}" stroke="${grey}" stroke-width="2.500"/>`

/**
 * Entries built by a helper such as cover or emblem have their arguments evaluated at import,
 * while the inline functions do all their work when called.
 */
export const illustrations: Pictures = {
  [`${image}/addmodel_image_maintain.png`]: () =>
    drawing(
      240,
      240,
      `<circle cx="120" cy="112" r="104" fill="${fade(90, '#FFE6D4', '#FFF6F0')}"/>${floor(120, 206, 86)}` +
        `<path d="M52 186L36 206H92L74 186Z" fill="${ink}"/><path d="M34 206H168" stroke="${ink}" stroke-width="6" stroke-linecap="round"/>` +
        bike('naked', 62, 190, 0.82) +
        put('wrench', 164, 22, 62),
    ),
  ...Object.fromEntries(
    avatars.map(([ground, face], i) => [
      `${image}/avatar_match_${i + 1}.png`,
      avatar(ground, face),
    ]),
  ),
  [`${image}/circle_icon_answer.png`]: solidBubble(
    ['#A9CEFF', '#4B97FF', '#1F62D6'],
    tabler('filled/pencil', 32, 20, 50, white),
  ),
  [`${image}/circle_icon_question.png`]: solidBubble(
    ['#FFC08A', '#FF7A26', '#D94A00'],
    text('?', 57, 67, { size: 54, fill: white, anchor: 'middle' }),
  ),
  [`${image}/filter_icon_height.png`]: heightScale,
  [`${image}/filter_icon_pricerange.png`]: priceScale,
  // One glyph drawn three times, turned by -16, -4 and 9, makes a fan. The palest comes first and
  // the full orange last, so the front ticket stands out.
  [`${image}/goods_image_coupon.png`]: () =>
    drawing(
      200,
      160,
      floor(100, 146, 66, accent, 0.25) +
        place(glyph('ticket', { ...styles.orange, A: '#FFC9A3' }), 34, 4, 1.9, -16) +
        place(glyph('ticket', { ...styles.orange, A: '#FF9A5C' }), 40, 10, 1.95, -4) +
        place(glyph('ticket', styles.orange), 52, 14, 1.95, 9),
    ),
  [`${image}/login_icon_boy.png`]: rider('#D6E6FF', '#A9CCFF', {
    skin: '#F2C9A5',
    hair: '#2A2320',
    style: 'short',
    jacket: '#3B86F6',
  }),
  [`${image}/login_icon_girl.png`]: rider('#FFE0EC', '#FFB8D2', {
    skin: '#F9D6BC',
    hair: '#4A2C20',
    style: 'long',
    jacket: '#FF5095',
  }),
  // The dark gear lies 3 units right of and below the lit one, which reads as the thickness of the
  // metal.
  [`${image}/maintenance_icon_service.png`]: () =>
    drawing(
      90,
      90,
      volume(
        place(gear('#D94A00'), 13, 5, 1.02) +
          place(gear(fade(60, '#FFC08A', '#FF7A26')), 10, 2, 1.02) +
          put('wrench', 30, 24, 56, { ...styles.orange, A: fade(60, '#47536E', ink) }),
        45,
        83,
        70,
      ),
    ),
  // The last glow colour is the same orange with zero opacity, so the halo thins out without a
  // visible rim.
  [`${image}/matching_icon_loading.png`]: () =>
    drawing(
      240,
      240,
      `<circle cx="120" cy="120" r="118" fill="${glow('#FF6100', '#FF610099', '#FF610000')}"/><circle cx="120" cy="120" r="66" fill="${orange}" stroke="#FFFFFF" stroke-opacity="0.550" stroke-width="4"/>${put('helmet', 79, 78, 84, { ...styles.white, B: '#B84300' })}`,
    ),
  // The mask runs from black at the left edge to white at 45 percent, so the scene is invisible at
  // x 0 and complete from x 117 on. The key is placed outside the masked group and keeps its full
  // strength.
  [`${image}/mine_bg_rentcar.png`]: () =>
    drawing(
      260,
      130,
      `<defs><linearGradient id="veil"><stop offset="0" stop-color="#000"/><stop offset="0.450" stop-color="#fff"/></linearGradient><mask id="soft"><rect width="260" height="130" fill="url(#veil)"/></mask></defs><g mask="url(#soft)"><rect width="260" height="130" fill="#FFF1E6"/>${floor(164, 114, 80)}${bike('naked', 108, 114, 0.74)}</g>${place(tabler('filled/key', 0, 0, 42, '#FFAF17'), 210, 6)}`,
    ),
  // Mirroring maps x to 140 - x, so the second helmet covers 68 to 134 and faces the first, which
  // covers 6 to 72. The 140 must equal the picture's width.
  [`${image}/mine_card_motorfriend.png`]: () =>
    drawing(
      140,
      110,
      floor(70, 100, 52) +
        put('helmet', 6, 34, 66) +
        `<g transform="translate(140 0) scale(-1 1)">${put('helmet', 6, 34, 66, styles.blue)}</g>` +
        put('pin', 52, 0, 38, { ...styles.orange, A: fade(90, '#FFD24D', '#FFA200') }),
    ),
  // The road marks grow towards the viewer, with lengths 8, 10 and 14, to give depth.
  [`${image}/mine_card_team.png`]: () =>
    drawing(
      140,
      110,
      `<path d="M16 104L58 44H82L124 104Z" fill="${fade(90, '#6F7B93', '#2B3650')}"/><path d="M70 50V58M70 66V76M70 84V98" stroke="#FFFFFF" stroke-width="4"/>${put('flag', 42, 0, 74)}`,
    ),
  [`${image}/mine_motor_circle.png`]: () =>
    drawing(
      140,
      110,
      put('helmet', 4, 40, 66, ghost) +
        put('helmet', 68, 40, 66, ghost) +
        put('helmet', 34, 8, 74, { ...ghost, A: '#FFCBA6' }),
    ),
  [`${image}/mine_motor_content.png`]: () =>
    drawing(
      140,
      110,
      `<rect x="24" y="8" width="100" height="98" rx="10" fill="#FFDCC4"/><rect x="36" y="20" width="76" height="44" rx="5" fill="#FFFFFF"/>${put('motorcycle', 50, 20, 46, { ...ghost, A: '#FF9A5C', B: '#FFB98A' })}<path d="M38 78H110M38 92H86" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round"/>`,
    ),
  [`${image}/popups_icon_alpha.png`]: () =>
    drawing(
      80,
      28,
      `<ellipse cx="40" cy="14" rx="30" ry="7" fill="#141E34" opacity="0.300" filter="${blur(3)}"/>`,
    ),
  [`${image}/popups_icon_publish.png`]: () =>
    drawing(
      120,
      92,
      `<rect x="10" y="26" width="70" height="58" rx="9" fill="${fade(90, '#FFE3D0', '#FFC39A')}"/><path d="M22 50H52M22 64H44" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round"/>${place(glyph('plane', { ...styles.orange, A: '#D94A00', D: '#D94A00' }), 37, 5, 1.18)}${place(glyph('plane', { ...styles.orange, A: fade(60, '#FFB27A', '#FF6100'), D: '#FF8A3C' }), 35, 1, 1.18)}`,
    ),
  [`${image}/pub_rule_highlight.png`]: cover(
    ['#FFE9B0', '#F7B733'],
    put('sheet', 70, 44, 116, { A: white, B: '#E39600', C: '#FFD98A', D: '#FFE9B0' }) +
      put('crown', 112, 12, 84, { ...styles.gold, A: fade(90, '#FFCB3D', '#E08A00') }),
  ),
  [`${image}/pub_rule_prevention.png`]: cover(
    ['#CFE3FF', '#5C9DFF'],
    put('phone', 58, 24, 136, { A: '#EAF2FF', B: ink, C: white, D: white }) +
      put('shield', 112, 64, 92, { ...styles.blue, D: '#2B76E8' }) +
      tabler('outline/check', 136, 86, 46, white, 3.4),
  ),
  [`${image}/pub_rule_qulatily.png`]: cover(
    ['#FFDCC2', '#FF9650'],
    put('clipboard', 62, 24, 130, { A: white, B: ink, C: '#FFC9A3', D: white }) +
      place(gear(ink), 132, 84, 1.18),
  ),
  [`${image}/qr-code.png`]: qrCode,
  [`${image}/rank-image-share-0.png`]: emblem(tabler('filled/flame', 60, 0, 416, gold)),
  [`${image}/rank-image-share-1.png`]: emblem(
    put('star', 70, 10, 400, { ...styles.gold, A: gold }),
  ),
  [`${image}/rank-image-share-2.png`]: emblem(tabler('filled/gauge', 50, -10, 440, gold)),
  [`${image}/rank-image-share-3.png`]: emblem(
    put('shield', 80, 10, 400, { ...styles.gold, A: gold, D: gold }),
  ),
  // The same mirroring as in the team friend card, here about a width of 160: the helmets cover 4
  // to 70 and 90 to 156, and the heart is centred between them at 80.
  [`${v2}/home/home_icon_matching.png`]: () =>
    drawing(
      160,
      100,
      put('helmet', 4, 26, 66) +
        `<g transform="translate(160 0) scale(-1 1)">${put('helmet', 4, 26, 66, styles.blue)}</g>` +
        tabler('filled/heart', 60, 0, 40, '#FF5095'),
    ),
  [`${v2}/second/fail.png`]: () =>
    onDisc(120, fade(90, '#FF8A75', '#F4432C'), 'outline/x', white, 0.6),
  [`${v2}/second/success.png`]: () =>
    onDisc(120, fade(90, '#3FDDB6', '#02B88D'), 'outline/check', white, 0.62),
  [`${v2}/user/popup_icon_point.png`]: coinHeap,
  // Both outer colours have zero opacity, so the line fades out at the sides. The curve is lowest
  // at x 375, where y is 69.
  [`${v2}/user/userlevel_icon_timeline.png`]: () =>
    drawing(
      750,
      90,
      `<path d="M0 12C200 88 550 88 750 12" fill="none" stroke="${fade(0, '#D5D9E200', '#D5D9E2', '#D5D9E2', '#D5D9E200')}" stroke-width="4"/>`,
    ),
  // Wheels, shadow and the lower end of the height line all share y 218. The dashed paths don't
  // follow the motorcycle by themselves: a new position or scale means new numbers in arrow and in
  // the matching end calls.
  [`${image}/model_params_side.png`]: () =>
    drawing(
      420,
      300,
      floor(216, 218, 150) +
        bike('naked', 128, 218, 1.32, greyBike) +
        arrow(
          'M128 236V262M315 236V262M128 250H315M87 190V292M355 190V292M87 280H355M24 112V218M24 112H160M24 218H80',
        ) +
        end(128, 250, false) +
        end(315, 250, false) +
        end(87, 280, false) +
        end(355, 280, false) +
        end(24, 112, true) +
        end(24, 218, true),
    ),
  // Keeps the height of 300, the ground at 218 and the width line at 280 of the side view, so the
  // two diagrams line up when shown next to each other.
  [`${image}/model_params_front.png`]: () =>
    drawing(
      230,
      300,
      floor(130, 218, 44) +
        place(frontView(fade(90, '#DCE1EA', '#B3BBCA'), '#5B6477', '#FFFFFF'), 32, 22, 3.24) +
        arrow('M24 36V218M24 36H60M24 218H100M50 70V292M214 70V292M50 280H214') +
        end(24, 36, true) +
        end(24, 218, true) +
        end(50, 280, false) +
        end(214, 280, false),
    ),
  // The pin of 170 at x 70 has its middle at 155, which is also the centre of the white circle and
  // of the tick, 131 + 24.
  [`${image}/mark_image_success.png`]: () =>
    drawing(
      300,
      220,
      confetti(300, 190) +
        floor(150, 204, 56, accent, 0.35) +
        put('pin', 70, 28, 170) +
        `<circle cx="155" cy="97" r="32" fill="#FFFFFF"/>${tabler('outline/check', 131, 73, 48, accent, 3.6)}`,
    ),
  // Water, parks and streets run past the edges on purpose and are cut by the rounded card. The
  // route is drawn twice, 17 wide in white and 9 wide in colour, which leaves a white rim of 4 on
  // each side. The pins are 56 wide, so their tips near (120, 180) and (566, 106) meet the ends of
  // the route.
  [`${image}/team_image_route.png`]: () =>
    drawing(
      686,
      248,
      '<clipPath id="card"><rect width="686" height="248" rx="12"/></clipPath><g clip-path="url(#card)"><rect width="686" height="248" fill="#EAF1EC"/>' +
        '<path d="M-10 210C90 170 150 240 250 214S430 250 700 190V260H-10Z" fill="#CFE6F5"/><path d="M430 -10C440 60 560 70 700 40V-10Z" fill="#D5EAD3"/><path d="M60 -10C70 40 160 50 190 -10Z" fill="#D5EAD3"/>' +
        '<path d="M-10 90L180 130L330 20L420 -10M330 20L470 120L700 130M180 130L240 260M470 120L430 260" fill="none" stroke="#FFFFFF" stroke-width="13"/>' +
        `<path d="M120 178C200 96 260 196 340 142S480 66 566 104" fill="none" stroke="#FFFFFF" stroke-width="17" stroke-linecap="round"/><path d="M120 178C200 96 260 196 340 142S480 66 566 104" fill="none" stroke="${fade(0, '#02CC9D', accent)}" stroke-width="9" stroke-linecap="round"/></g>` +
        put('pin', 92, 124, 56, { ...styles.orange, A: fade(90, '#3FDDB6', '#00B488') }) +
        put('pin', 538, 50, 56) +
        bike('naked', 318, 140, 0.3),
    ),
  // The tails come first, then the curved band over them, then the dark triangles that look like
  // the folds joining the two.
  [`${image}/lottery_image_win.png`]: () =>
    drawing(
      560,
      200,
      confetti(560, 190) +
        '<path d="M30 96H130V172H30L56 134ZM530 96H430V172H530L504 134Z" fill="#D98200"/>' +
        `<path d="M84 62C220 36 340 36 476 62V146C340 120 220 120 84 146Z" fill="${fade(90, '#FFE07A', '#FFAF17')}"/><path d="M84 146L130 172V137ZM476 146L430 172V137Z" fill="#A96400"/>` +
        text('恭喜中奖', 280, 111, { size: 58, fill: '#B03A00', anchor: 'middle', spacing: 6 }),
    ),
}
