/*
 * Builds 112 sample motorcycles once, when the module loads: 24 written by hand, then 21 of
 * KORVANT and 67 of other brands made by rule. All pass through one factory that draws ids from a
 * shared counter and derives picture, score and seat height from the id, so the order of the
 * groups decides what each model looks like. Release months are written into the finished objects
 * last, once the groups are joined.
 */
import { brands, emptyBrand } from './brands'
import { picture } from './pictures'

export interface Model {
  /** From 101 on. */
  id: number
  brandId: number
  name: string
  /** 0: none. */
  modelClass: number
  energyType: 'FUEL' | 'ELECTRIC'
  imageUrl: string
  /** 0 stopped, 1 on sale, 2 coming, 3 not imported, 4 not on the market. */
  saleStatus: number
  /**
   * Either end can be null alone, as in [158000, null] or [null, 27800]; 0 occurs too, so the two
   * need separate handling.
   */
  minPrice: number | null
  maxPrice: number | null
  /** Out of 10, by its owners. */
  score: number
  tested: boolean
  /** cc, 0 of an electric one. */
  displacement: number
  /** mm; some makers keep it to themselves. */
  seatHeight?: number
  /** yyyy-MM, of those that came lately. */
  released?: string
  /** The price as a text, where the server words it in another way. */
  priceStr?: string
}

/**
 * Raised before each model is built. Other data names models by number, such as 106 in the news,
 * so one inserted among the named ones shifts all ids after it.
 */
let id = 100

/**
 * `++id` runs first, so the later fields see the new id: 102 gives picture b2, score 7.2, tested,
 * and a seat height of 690 + 14 * 10 = 830. Without digits in the name the displacement is 400.
 * `more` is spread last and wins, but a name given there doesn't change the displacement. An
 * unknown brand throws while loading.
 */
const model = (
  brand: string,
  name: string,
  modelClass: number,
  prices: (number | null)[],
  more?: Partial<Model>,
): Model => ({
  id: ++id,
  brandId: brands.find((b) => b.name === brand)!.id,
  name,
  modelClass,
  energyType: 'FUEL',
  imageUrl: picture(`b${((id - 101) % 24) + 1}`),
  saleStatus: 1,
  minPrice: prices[0],
  maxPrice: prices[1],
  score: 7 + (id % 25) / 10,
  tested: id % 3 === 0,
  displacement: more?.energyType === 'ELECTRIC' ? 0 : Number(/\d+/.exec(name)?.[0] ?? 400),
  seatHeight: id % 9 ? 690 + ((id * 7) % 20) * 10 : undefined,
  ...more,
})

const named = [
  model('KORVANT', '烈风 500', 1, [33800, 36800], { score: 8.6 }),
  model('KORVANT', '赤电 RR', 2, [45800, 45800]),
  model('TESSARO', '远帆 800', 11, [89800, 99800]),
  model('BRANNOC', '老橡树 1200', 7, [158000, null]),
  model('MIROLO', '薄荷 150', 5, [12800, 13800]),
  model('ARDVIK', '山脊 450', 3, [29980, 34980], { score: 7 }),
  model('ZEPHRA', 'E5 城市版', 1, [19800, 25800], { energyType: 'ELECTRIC' }),
  model('OSTRELL', '邮差 400', 4, [31800, 31800]),
  model('OSTRELL', '旧时光 350', 4, [null, 27800]),
  model('ARDVIK', '雪豹 300', 8, [21800, 23800]),
  model('VENTIQ', '青锋 400', 2, [28800, 30800]),
  model('VENTIQ', '夜行 700', 1, [49800, 52800]),
  model('BRANNOC', '黑麦 800', 7, [76800, 82800]),
  model('LUNDAVO', '戈壁 650', 3, [52800, 58800]),
  model('MIROLO', '樱桃 125', 5, [9980, 10980]),
  model('ZEPHRA', '晴空', 1, [null, null], { energyType: 'ELECTRIC', saleStatus: 2, score: 0 }),
  model('OSTRELL', '银匠 500', 4, [38800, 38800], { saleStatus: 0 }),
  model('KORVANT', '蓝海 250', 2, [18800, 19800]),
  model('TESSARO', '长歌 1000', 11, [0, 0], { saleStatus: 3, score: 0 }),
  model('RUZANTO', '波尔多 400', 4, [35800, 37800]),
  model('ARDVIK', '跳蛙 250', 8, [17800, 17800]),
  model('RUZANTO', '风铃 150', 12, [11800, 12800]),
  model('MIROLO', '山楂 300', 5, [26800, 28800]),
  model('LUNDAVO', '白塔 900', 3, [null, null], { saleStatus: 4, score: 0 }),
]

const words =
  '流星 晨雾 松涛 北星 飞燕 石桥 轻舟 苍鹭 星尘 麦浪 渡口 竹影 灯塔 野菊 长堤 铁马 云雀 河谷 晚钟 砂岩 鲸落 霜叶'.split(
    ' ',
  )
const sizes = [125, 150, 250, 300, 400, 500, 650, 800, 1000]
/** 0 stopped, 3 not imported, 4 not on the market: every sixth can't be bought. */
const statuses = [1, 1, 1, 1, 1, 0, 1, 1, 1, 1, 1, 3, 1, 1, 1, 1, 1, 4]

/** The many others, made by rule. */
function made(brand: string, i: number, modelClass: number, more?: Partial<Model>) {
  const size = modelClass === 12 ? 125 : sizes[(i * 5 + modelClass) % sizes.length]
  // For i = 1 and class 1 the size is sizes[6] = 650, so the price runs from 39000 + 1000 - 20 =
  // 39980 to 41980.
  const price = size * 60 + (i % 7) * 1000 - 20
  const name = `${words[i % words.length]} ${size}`
  return model(brand, name, modelClass, [price, price + (i % 3) * 2000], {
    saleStatus: brand === 'BRANNOC' ? 1 : statuses[i % statuses.length],
    ...(i % 8 === 3 && { score: 0 }),
    ...more,
  })
}

/** What differs among the models of the brand with the longest list. */
const special: Record<number, Partial<Model>> = {
  4: { modelClass: 0 },
  7: { modelClass: 13 },
  9: { energyType: 'ELECTRIC', displacement: 0, name: '电鳐 S' },
  10: { saleStatus: 2 },
  12: { minPrice: 0, maxPrice: 0, priceStr: '' },
  13: { minPrice: 0, maxPrice: 0, name: '渡口 & 边车 #1' },
  14: { minPrice: null },
}
const korvant = Array.from({ length: 21 }, (_, i) =>
  made('KORVANT', i, [5, 1, 3, 2][i % 4], special[i]),
)

const others = brands.filter(({ name }) => !['KORVANT', 'BRANNOC', emptyBrand].includes(name))
const classes = [1, 2, 3, 4, 5, 7, 8, 9, 10, 11]
/**
 * `i + 21` carries on where the KORVANT index ended. The first nine are of class 12 and so get 125
 * cc. Brands marked electric get an electric model only in the first round through `others`; in
 * later rounds theirs burn fuel.
 */
const rest = Array.from({ length: 67 }, (_, i) => {
  const { name, isElectric } = others[(i + 8) % others.length]
  return made(name, i + 21, i < 9 ? 12 : classes[i % classes.length], {
    ...(isElectric && i < others.length && { energyType: 'ELECTRIC', displacement: 0 }),
    ...((i === 30 || i === 50) && { saleStatus: 2 }),
  })
})

export const models = [...named, ...korvant, ...rest]

/** How many of those on sale came in which month. */
const months: [month: string, count: number][] = [
  ['2024-11', 20],
  ['2024-10', 25],
  ['2024-01', 3],
]
/**
 * Holds 48 months, handed out in id order from 111 on to models on sale. More models than that
 * pass the filter, so the later ones get undefined.
 */
const lately = months.flatMap(([month, count]) => Array.from({ length: count }, () => month))
models
  .filter(({ id, saleStatus }) => id > 110 && saleStatus === 1)
  .forEach((item, i) => (item.released = lately[i]))
