// Used vehicles for sale: 39001 to 39006, 140001 and on by others, 140101 and on by `rider`.
import { type Article, article } from './article'
import { models } from './models'

/** What a seller tells about his vehicle; his editor gets it back. */
export interface Offer {
  /** 1 with a plate, 2 without. */
  type: number
  adcode: string
  /**
   * Number or text: 140001 has the string "0", so a strict comparison with 0 misses it.
   */
  transferCount: number | string
  phone: string
  wxNumber: string
  /** Numbers of `services`, from 1. */
  serviceList: number[]
  registerTime?: string
  registerCity?: string
  registerCityArea?: string
  registerImage?: string
  /**
   * May be 0 as well as absent; 39001 and 140001 carry 0.
   */
  oldPrice?: number | string
  /** Laid over its picture in the seller's own list. */
  prompt?: string
  /** Goes on sale by itself then. */
  reviewedAt?: number
}

/**
 * A number in `serviceList` is the index here plus one: the default [1, 3] means the first and the
 * third entry. Reordering changes what existing offers promise.
 */
export const services = ['包过户', '可小刀', '随时看车', '送改件', '无倒无摔']

/** The photos of a vehicle's papers. */
export const licence = '/static/ui/v2/second/card.png'
const voucher = '/static/image/bill.png'

/**
 * Area code, city name and the character for the plate, kept in one row so that an offer's three
 * place fields agree by default.
 */
const cities = [
  ['330100', '杭州市', '浙'],
  ['510100', '成都市', '川'],
  ['530100', '昆明市', '云'],
  ['310000', '上海市', '沪'],
  ['610100', '西安市', '陕'],
  ['500000', '重庆市', '渝'],
]

/**
 * Loosens `second` and `offer` to partial forms, so that a caller can change one field of them
 * without repeating the rest.
 */
type More = Partial<Omit<Article, 'second' | 'offer'>> & {
  second?: Partial<Article['second']>
  offer?: Partial<Offer>
}

/**
 * Takes `second` and `offer` out of the overrides because they are merged field by field. What
 * remains in `more` is spread last and replaces whole properties, so a given `card` is not merged
 * with an earlier one.
 */
function listing(
  id: number,
  by: string,
  modelId: number,
  title: string,
  names: string,
  { second, offer, ...more }: More = {},
): Article {
  // Odd ids get the first city; even ones index 0, 2 or 4, so 140002 gets index 4.
  const [adcode, cityName, registerCity] = cities[id % 2 ? 0 : id % cities.length]
  // Year 2018 to 2024 and month 1 to 9, which is why the fixed "0" before the month is enough. For
  // 39001 the remainders are 4 and 4, giving "2022-05".
  const time = `${2018 + (id % 7)}-0${1 + (id % 9)}`
  return {
    ...article('SECOND', id, by, title, '个人一手车，按时保养，可以试骑。', names, { modelId }),
    second: {
      price: 32000,
      mileage: 900 + ((id * 731) % 42_000),
      time: offer?.type === 2 ? undefined : time,
      cityName,
      labelList: ['个人车源', '可过户', '原版原漆'],
      ...second,
    },
    offer: {
      type: 1,
      adcode,
      transferCount: id % 3,
      phone: '13800140000',
      wxNumber: `moto_${id}`,
      serviceList: [1, 3],
      registerTime: `${time}-12`,
      registerCity,
      registerCityArea: 'A',
      registerImage: id % 2 ? licence : undefined,
      oldPrice: 39800,
      ...offer,
    },
    ...more,
  }
}

const titles = [
  '女友不让骑了',
  '换车出',
  '准新车',
  '原厂配置，无改装',
  '带三箱，长途利器',
  '急出可谈',
]

/** One of many: its model, price and title follow from the id. */
function another(id: number, by: string, more: More = {}) {
  // Since 5 and 18 have no common divisor, 18 successive ids reach 18 different models. It needs
  // at least that many in `models`; 140001 takes index 3.
  const model = models[(id * 5) % 18]
  // One of five rates from 0.55 to 0.95. For 140001 it is 0.85, which on the fallback price of
  // 30,000 gives 25,500 after rounding to hundreds.
  const rate = 0.55 + ((id * 3) % 5) * 0.1
  const price = Math.round(((model.minPrice || 30_000) * rate) / 100) * 100
  const title = `${model.name} ${titles[id % titles.length]}`
  // The model's own picture, and one from a ride.
  const names = `b${((model.id - 101) % 24) + 1} s${1 + (id % 6)}`
  // `second` is written after `...more`, otherwise a given `second` would drop the computed price.
  // Inside it the given fields come last, so 140008 still gets its 168,000. A `modelId` in `more`,
  // as for 140006, changes only that field: title, picture and price still follow the computed
  // model.
  return listing(id, by, model.id, title, names, { ...more, second: { price, ...more.second } })
}

const sellers = 'lin ahui laohe gaoyuan momo daqiang qiqi saidao beijixing zhaojie'.split(' ')

/** What single listings of the many are there to show. */
const special: Record<number, More> = {
  140001: { favors: 1500, offer: { oldPrice: 0, transferCount: '0' } },
  140002: { favors: 999, views: 15_000, offer: { wxNumber: '' } },
  140003: { favors: 0, views: 10_000, offer: { phone: '' } },
  140004: { offer: { type: 2, registerImage: undefined } },
  140005: { offer: { type: 2, registerImage: voucher } },
  140006: { modelId: 140, offer: { wxNumber: '', phone: '', serviceList: [] } },
  140007: { pictures: [] },
  140008: { second: { price: 168_000 } },
}

/**
 * `count` successive ids beginning with `from` itself: 140001 and 28 end at 140028.
 */
const range = (from: number, count: number) => Array.from({ length: count }, (_, i) => from + i)

/**
 * Ids without an entry in `special` pass undefined, for which `another` falls back to its empty
 * default. The blocks of `rider` are grouped by `status`, with room left between their ids.
 */
export const listings = [
  listing(39001, 'rider', 101, '烈风 500 标准版 女友不让骑了', 'b1 b12', {
    offer: { transferCount: 0, oldPrice: 0 },
  }),
  listing(39002, 'yezi', 120, '波尔多 400 几乎全新', 'b20', {
    second: { cityName: '[]', time: undefined },
  }),
  listing(39003, 'bobo', 107, 'E5 城市版 电池健康', 'b7', {
    second: { time: undefined, price: 15800 },
    offer: { type: 2 },
  }),
  listing(39004, 'longname', 114, '戈壁 650 环游归来', 'b14', {
    second: { price: 0, labelList: [] },
  }),
  listing(39005, 'saidao', 102, '赤电 RR 赛道退役', 'b2', { card: { singleImageUrls: '' } }),
  listing(39006, 'kafei', 108, '邮差 400 送完最后一封信', 'b8', {
    card: { expandSecond: undefined },
  }),
  ...range(140001, 28).map((id) => another(id, sellers[id % sellers.length], special[id])),
  ...range(140101, 11).map((id) =>
    another(id, 'rider', id === 140102 ? { offer: { prompt: '价格偏高' } } : {}),
  ),
  ...range(140121, 3).map((id) => another(id, 'rider', { status: 2 })),
  another(140131, 'rider', {
    status: 3,
    remark: '图片不清晰，请重新上传车辆左前方45度照片',
    offer: { type: 2 },
  }),
  ...range(140141, 2).map((id) => another(id, 'rider', { status: 4 })),
]
