import { picture } from './pictures'

export const brands = [
  'KORVANT',
  'TESSARO',
  'ZEPHRA',
  'ARDVIK',
  'MIROLO',
  'BRANNOC',
  'RUZANTO',
  'VENTIQ',
  'OSTRELL',
  'LUNDAVO',
].map((name, i) => ({
  id: i + 1,
  name,
  // One maker has sent no logo.
  logo: name === 'RUZANTO' ? '' : picture(`d${i + 1}`),
}))

interface Model {
  /** 100 + the number of its picture. */
  id: number
  brandId: number
  name: string
  modelClass: number
  energyType: 'FUEL' | 'ELECTRIC'
  imageUrl: string
  /** 0 stopped, 1 on sale, 2 coming, 3 not imported, 4 not on the market. */
  saleStatus: number
  minPrice: number | null
  maxPrice: number | null
  /** Out of 10, by its owners. */
  score: number
  tested: boolean
}

let id = 100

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
  imageUrl: picture(`b${id - 100}`),
  saleStatus: 1,
  minPrice: prices[0],
  maxPrice: prices[1],
  score: 7 + (id % 25) / 10,
  tested: id % 3 === 0,
  ...more,
})

export const models = [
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
