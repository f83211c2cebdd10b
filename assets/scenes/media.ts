// The sample pictures of the stand-in server: name, size and what they show.

import type { Drawing } from '../kit/svg'
import { brand, type Brand } from './brands'
import { group } from './draw'
import { goods, type Goods } from './goods'
import type { Place, Setting } from './setting'
import type { Paint } from './motorcycle'
import type { Kind } from './motorcycle_models'
import { cafe, camp, leap, lookout, pass, practice, race, rest } from './places'
import { backdrop, portrait, type Face } from './people'
import type { Gear } from './rider'
import { leaving, passing, shelf, studio, type Rider } from './subjects'

/**
 * Width and height in pixels, looked up by entry. The "as const" keeps the keys and pairs exact,
 * so Size is the union of these names and a misspelt size in the tables below does not compile.
 * 16:9 is rounded to whole pixels: 1080 * 9 / 16 is 607.5, hence 608.
 */
const sizes = {
  '1:1': [1080, 1080],
  '4:3': [1080, 810],
  '3:4': [810, 1080],
  '16:9': [1080, 608],
  wide: [1080, 432],
  strip: [1404, 280],
  tall: [432, 1080],
  avatar: [480, 480],
  small: [800, 800],
} as const
type Size = keyof typeof sizes

/**
 * Looked up by name from bikes and from the rider texts. The Record type accepts any string as a
 * key, so the compiler does not catch a name that is missing here; the lookup then yields
 * undefined, which motorcycle cannot destructure. Where metal is left out, motorcycle falls back
 * to its own dark rim colour.
 */
export const paints: Record<string, Paint> = {
  orange: { paint: '#ff6100', accent: '#1d2433' },
  red: { paint: '#d3202b', accent: '#f4f5f8' },
  blue: { paint: '#2b62b8', accent: '#d5dde9' },
  wine: { paint: '#7c1f2e', accent: '#e5bd74', metal: '#b4bbc9' },
  mint: { paint: '#8ccab8', accent: '#fbfaf3', metal: '#c5cbd7' },
  yellow: { paint: '#f0b21f', accent: '#20242e' },
  white: { paint: '#e9edf3', accent: '#12bfae' },
  green: { paint: '#2b5b46', accent: '#e7d6ac', metal: '#b4bbc9' },
  navy: { paint: '#1f2c4c', accent: '#c9a659', metal: '#b4bbc9' },
  snow: { paint: '#f4f6fa', accent: '#ff6100' },
  black: { paint: '#2b2f3a', accent: '#ff6100', metal: '#c58f3a' },
  lime: { paint: '#7fbf2a', accent: '#1c212b' },
  silver: { paint: '#a4adbd', accent: '#c0242f' },
  sand: { paint: '#c9a877', accent: '#33392f' },
  sky: { paint: '#5aaee0', accent: '#ffffff' },
  pink: { paint: '#f08fae', accent: '#ffffff', metal: '#c5cbd7' },
}
/**
 * A separate table from paints, although many names occur in both: in 'sport red red' the first
 * red is the paint and the second the gear.
 */
const gears: Record<string, Gear> = {
  orange: { jacket: '#ff6100', helmet: '#f4f5f8' },
  black: { jacket: '#2a2f3c', helmet: '#ff6100' },
  red: { jacket: '#c8262f', helmet: '#2a2f3c', trousers: '#3a3f4c' },
  blue: { jacket: '#2f66b3', helmet: '#f0b21f' },
  sand: { jacket: '#b99b6b', helmet: '#f4f5f8', trousers: '#4a4438', pack: '#5c6a45' },
  brown: { jacket: '#6b4630', helmet: '#e9e2d0', trousers: '#33415c' },
  white: { jacket: '#e4e8ef', helmet: '#d3202b', trousers: '#2a2f3c' },
  teal: { jacket: '#1f8a80', helmet: '#f4f5f8', pack: '#2a2f3c' },
  green: { jacket: '#4d6b45', helmet: '#2a2f3c', pack: '#c77b2c' },
}

/**
 * Kind, key into paints, ground colour and size. The position makes the name, so the first row is
 * bike-01 and the eleventh bike-11. A row inserted in the middle renames all that follow; add new
 * ones at the end.
 */
export const bikes: [Kind, keyof typeof paints, string, Size][] = [
  ['naked', 'orange', '#e3e8ef', '4:3'],
  ['sport', 'red', '#dfe5ee', '4:3'],
  ['touring', 'blue', '#e6e9ee', '4:3'],
  ['cruiser', 'wine', '#eadfce', '4:3'],
  ['scooter', 'mint', '#f1e9da', '1:1'],
  ['adventure', 'yellow', '#e2e6ea', '4:3'],
  ['electric', 'white', '#cfe9e6', '4:3'],
  ['cafe', 'green', '#e9e2d3', '4:3'],
  ['classic', 'navy', '#e4dccd', '4:3'],
  ['enduro', 'snow', '#f3dccb', '4:3'],
  ['sport', 'lime', '#e2e8de', '16:9'],
  ['naked', 'black', '#d9dde5', '1:1'],
  ['cruiser', 'black', '#cfd4dd', '16:9'],
  ['adventure', 'sand', '#e6ddd0', '4:3'],
  ['scooter', 'pink', '#f8e4e6', '4:3'],
  ['electric', 'sky', '#dcebf5', '16:9'],
  ['classic', 'silver', '#e5e7ec', '4:3'],
  ['sport', 'blue', '#dde6f3', '4:3'],
  ['touring', 'silver', '#dfe3ea', '16:9'],
  ['cafe', 'wine', '#efe2dc', '1:1'],
  ['enduro', 'lime', '#e4ebdb', '4:3'],
  ['naked', 'sky', '#e1ecf3', '4:3'],
  ['scooter', 'red', '#f3e0dc', '3:4'],
  ['adventure', 'white', '#dbe7ea', '3:4'],
]

/**
 * Ground colour and face, numbered by position like the bikes. The helmet colour matters for the
 * styles helmet, closed and cap; with cap it colours the cap. With closed, skin and hair have to
 * be given but do not show.
 */
const faces: [ground: string, Face][] = [
  ['#ffb37a', { skin: '#f0c3a0', hair: '#22232b', style: 'short', jacket: '#2a2f3c' }],
  ['#9fc8ef', { skin: '#f4cfb2', hair: '#2a2024', style: 'long', jacket: '#d3202b' }],
  [
    '#f3c94f',
    { skin: '#e2ac84', hair: '#1d1e25', style: 'helmet', jacket: '#1f2c4c', helmet: '#ff6100' },
  ],
  [
    '#a9d8c4',
    { skin: '#eebb95', hair: '#3b2a22', style: 'bun', jacket: '#1f8a80', extra: 'glasses' },
  ],
  [
    '#5b6784',
    { skin: '#dda57c', hair: '#24242c', style: 'bald', jacket: '#4a3226', extra: 'beard' },
  ],
  [
    '#f2a3a0',
    { skin: '#f4cfb2', hair: '#5a3220', style: 'bob', jacket: '#e4e8ef', extra: 'scarf' },
  ],
  [
    '#8fa7c9',
    { skin: '#eebb95', hair: '#24242c', style: 'closed', jacket: '#c8262f', helmet: '#e9edf3' },
  ],
  [
    '#ffc38f',
    {
      skin: '#e2ac84',
      hair: '#1d1e25',
      style: 'cap',
      jacket: '#4d6b45',
      extra: 'stubble',
      helmet: '#2b62b8',
    },
  ],
  [
    '#c6b5e6',
    { skin: '#f4cfb2', hair: '#332531', style: 'helmet', jacket: '#6b4a9a', helmet: '#f08fae' },
  ],
  ['#7cc0b2', { skin: '#d99c72', hair: '#17181e', style: 'curly', jacket: '#f0b21f' }],
  [
    '#e8dcc3',
    { skin: '#f0c3a0', hair: '#8c8f99', style: 'short', jacket: '#6b4630', extra: 'glasses' },
  ],
  [
    '#3f4a66',
    { skin: '#eebb95', hair: '#22232b', style: 'closed', jacket: '#2a2f3c', helmet: '#ff6100' },
  ],
  [
    '#bcd98f',
    { skin: '#f0c3a0', hair: '#6d3a1f', style: 'long', jacket: '#2f66b3', extra: 'shades' },
  ],
  [
    '#f7a35c',
    { skin: '#e2ac84', hair: '#1d1e25', style: 'short', jacket: '#8a1f2b', extra: 'shades' },
  ],
  [
    '#a7dbe8',
    {
      skin: '#f4cfb2',
      hair: '#24242c',
      style: 'helmet',
      jacket: '#e4e8ef',
      helmet: '#2b62b8',
      extra: 'glasses',
    },
  ],
  [
    '#d9c0a3',
    { skin: '#dda57c', hair: '#3a2419', style: 'curly', jacket: '#33415c', extra: 'beard' },
  ],
]

/**
 * The goods drawing to call, its two colours in the order it takes them, and the ground colour of
 * the picture.
 */
const wares: [Goods, string, string, string][] = [
  ['helmet', '#ff6100', '#f4f5f8', '#dfe4ec'],
  ['gloves', '#2a2f3c', '#ff6100', '#f1dfd0'],
  ['jacket', '#2b62b8', '#e9edf3', '#dde6f0'],
  ['boots', '#3a3233', '#d3202b', '#e8e1da'],
  ['oil', '#d3202b', '#f0b21f', '#f3e6c8'],
  ['tyre', '#2a2f3c', '#ff6100', '#e3e7ed'],
  ['lock', '#f0b21f', '#d3202b', '#dfe4ea'],
  ['holder', '#ff6100', '#2b62b8', '#d8e6ea'],
  ['topcase', '#3a4152', '#c8cdd8', '#e6e9ee'],
  ['spray', '#2b62b8', '#f0b21f', '#dcebf0'],
  ['backpack', '#1f8a80', '#f0b21f', '#dcebe4'],
  ['brake', '#d3202b', '#c9a659', '#e6e3e0'],
  ['exhaust', '#14161c', '#ff6100', '#e2e5ec'],
  ['battery', '#1f8a80', '#f0b21f', '#e3ebe0'],
  ['goggles', '#f4f6fa', '#ff6100', '#d6e3ef'],
  ['jet', '#e7d6ac', '#7c1f2e', '#e3d9c8'],
]

const brands: Brand[] = [
  { name: 'KORVANT', emblem: 'wings', colours: ['#d3202b', '#141e34'] },
  { name: 'TESSARO', emblem: 'shield', colours: ['#1f2c4c', '#2b62b8'] },
  { name: 'ZEPHRA', emblem: 'bolt', colours: ['#12bfae', '#ffffff'] },
  { name: 'ARDVIK', emblem: 'peak', colours: ['#ffffff', '#ff6100'], ground: '#2b3a4f' },
  { name: 'MIROLO', emblem: 'wave', colours: ['#5aaee0', '#2b62b8'] },
  { name: 'BRANNOC', emblem: 'horn', colours: ['#e5bd74', '#7c1f2e'], ground: '#201f24' },
  { name: 'RUZANTO', emblem: 'star', colours: ['#c0242f', '#ffffff'] },
  { name: 'VENTIQ', emblem: 'arrows', colours: ['#ff6100', '#141e34'] },
  { name: 'OSTRELL', emblem: 'crown', colours: ['#c9a659', '#7c5a1f'] },
  { name: 'LUNDAVO', emblem: 'wheel', colours: ['#2b5b46', '#f0b21f'] },
]

/**
 * Splits the text at single spaces, in the order time, season, place: 'day spring peaks' with seed
 * 11 becomes time day, season spring, place peaks. The cast silences the compiler, so a misspelt
 * or missing word is not reported here.
 */
const setting = (text: string, seed: number) => {
  const [time, season, place] = text.split(' ')
  return { time, season, place, seed } as Setting & { place: Place }
}
/**
 * Three words in the order kind, paint, gear: 'adventure yellow sand' is an adventure bike in
 * paints.yellow with a rider in gears.sand. As in setting, the words are not checked.
 */
const rider = (text: string): Rider => {
  const [kind, paint, gear] = text.split(' ')
  return { kind: kind as Kind, paint: paints[paint], gear: gears[gear] }
}
/**
 * Takes the texts now and the size and seed later, so that a row of scenes can stand as data. The
 * texts are parsed when the picture is drawn, not when the table is built.
 */
const side =
  (where: string, ...who: string[]) =>
  (w: number, h: number, seed: number) =>
    passing(w, h, setting(where, seed), who.map(rider))
/** For narrow banners: the riders fill their height, and stay whole in higher ones too. */
const strip =
  (where: string, ...who: string[]) =>
  (w: number, h: number, seed: number) =>
    passing(w, h, setting(where, seed), who.map(rider), 1.8)
/**
 * Here bend stands before the riders, because a rest parameter has to come last; leaving takes it
 * after them.
 */
const away =
  (where: string, bend: number, ...who: string[]) =>
  (w: number, h: number, seed: number) =>
    leaving(w, h, setting(where, seed), who.map(rider), bend)

/**
 * The position gives both the name and the seed, so moving a row renames the picture and also
 * changes the seed of every row that shifts. The places are wrapped in functions of w and h where
 * the third parameter is not a seed: camp and pass take a setting there, so handing them over bare
 * would give them a number instead. leap and practice are listed bare and do receive the seed.
 */
const scenes: [Size, (w: number, h: number, seed: number) => string][] = [
  ['4:3', side('day spring peaks', 'adventure yellow sand')],
  ['3:4', away('gold autumn hills', 1, 'classic navy brown', 'cafe green black')],
  ['16:9', side('dusk summer coast', 'cruiser wine brown', 'cruiser black black')],
  ['1:1', away('day summer coast', -1, 'touring blue white')],
  ['3:4', side('dawn summer lake', 'cafe green brown')],
  ['4:3', side('night summer city', 'scooter mint teal')],
  ['wide', side('gold summer wind', 'naked orange black', 'sport red red', 'touring blue blue')],
  ['tall', away('dawn winter peaks', 1, 'adventure white orange')],
  ['1:1', side('day autumn forest', 'enduro snow orange')],
  [
    '16:9',
    away('day dry dunes', 1, 'adventure sand sand', 'adventure yellow green', 'enduro snow blue'),
  ],
  ['4:3', side('cloud spring terraces', 'classic silver teal')],
  ['3:4', away('night autumn peaks', -1, 'sport red red')],
  ['16:9', side('day spring village', 'scooter red white', 'scooter pink blue')],
  ['1:1', away('dusk spring lake', 1, 'naked black black', 'naked sky white')],
  ['4:3', away('day spring terraces', -1, 'scooter mint teal', 'scooter pink white')],
  ['3:4', side('gold dry dunes', 'adventure sand green')],
  ['16:9', side('dawn winter village', 'touring silver black')],
  ['4:3', away('gold summer wind', 1, 'sport lime black', 'sport red red', 'sport blue blue')],
  ['tall', side('dusk autumn city', 'electric white white')],
  ['wide', away('day summer peaks', 1, 'cruiser navy brown', 'classic green sand')],
  ['1:1', side('night winter peaks', 'adventure yellow orange')],
  ['4:3', side('day summer coast', 'scooter sky red', 'scooter mint blue')],
  ['3:4', away('cloud summer forest', -1, 'enduro lime green')],
  ['16:9', side('gold autumn lake', 'cafe wine brown', 'classic navy sand')],
  ['3:4', (w, h) => camp(w, h)],
  ['4:3', (w, h) => cafe(w, h)],
  ['16:9', (w, h) => race(w, h)],
  ['1:1', leap],
  ['4:3', (w, h) => lookout(w, h)],
  ['3:4', (w, h) => rest(w, h)],
  ['16:9', practice],
  ['1:1', (w, h) => pass(w, h, { time: 'gold', season: 'summer', place: 'peaks', seed: 23 })],
  ['4:3', (w, h) => camp(w, h, { time: 'night', season: 'autumn', place: 'peaks', seed: 17 })],
  ['strip', strip('gold summer wind', 'naked orange black', 'sport red red', 'touring blue blue')],
  ['strip', strip('day summer coast', 'cruiser wine brown', 'classic navy white')],
  ['strip', strip('day spring village', 'scooter red white', 'scooter mint blue')],
  ['strip', strip('dawn autumn peaks', 'adventure yellow sand', 'adventure white teal')],
]

/**
 * Counts from one and pads to two digits: index 0 gives 01, index 9 gives 10. From the hundredth
 * on the number simply gets three digits.
 */
const number = (i: number) => String(i + 1).padStart(2, '0')
/**
 * Pairs a name with a function, so nothing is drawn until that function is called, and each call
 * draws anew. The "as const" makes the result a tuple, which the Map constructor needs as key and
 * value.
 */
const entry = (name: string, size: Size, draw: (w: number, h: number) => string) => {
  const [width, height] = sizes[size]
  return [name, (): Drawing => ({ width, height, scale: 1, body: draw(width, height) })] as const
}

/**
 * Joins the five tables into one lookup from name to drawing. The prefixes keep the groups apart,
 * since each counts from 01 and a repeated key would replace the earlier entry. A portrait reaches
 * about 100 units to every side of its origin, so the scale of w / 205 fits it to the width: 480 /
 * 205 is about 2.34, with the origin at 52 percent of the height. Scenes get their index plus 11
 * as seed, so scene-01 is drawn with 11 and scene-10 with 20.
 */
export const media = new Map([
  ...bikes.map(([kind, paint, ground, size], i) =>
    entry(`bike-${number(i)}`, size, (w, h) => studio(w, h, ground, kind, paints[paint])),
  ),
  ...faces.map(([ground, face], i) =>
    entry(
      `avatar-${number(i)}`,
      'avatar',
      (w, h) =>
        backdrop(w, h, ground) +
        group(`translate(${w / 2} ${h * 0.52}) scale(${w / 205})`, portrait(face)),
    ),
  ),
  ...wares.map(([kind, a, b, ground], i) =>
    entry(`goods-${number(i)}`, 'small', (w, h) => shelf(w, h, ground, goods[kind](a, b))),
  ),
  ...scenes.map(([size, draw], i) =>
    entry(`scene-${number(i)}`, size, (w, h) => draw(w, h, i + 11)),
  ),
  ...brands.map((sign, i) => entry(`brand-${number(i)}`, 'avatar', (w, h) => brand(w, h, sign))),
])
