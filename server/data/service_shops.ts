/*
 * Generates workshops for two cities by rule, so that the same index always gives the same shop.
 * Remainders of the index decide which optional details a shop has, which yields many
 * combinations. The second city copies the first few shops of the first and replaces what depends
 * on the place.
 */
import { picture } from './pictures'

/** A store that does maintenance. */
export interface ServiceShop {
  id: number
  name: string
  /** 1 a partner's, 2 our own. */
  type: number
  adcode: string
  place: string
  address: string
  lat: number
  lng: number
  imageUrl: string
  /**
   * May be present without `scoreCount`: index 2 has a score but no count, and index 3 has
   * neither.
   */
  score?: number
  scoreCount?: number
  phone?: string
  services: string[]
  /** Its list of free times: none at all, or times of its own. */
  times?: 'full' | 'own'
}

const areas = ['西溪', '文三路', '城站', '滨江', '钱江新城', '三墩', '下沙', '临平', '良渚', '之江']
const names = ['骑士养护', '老周机车', 'Quorvel 直营店', '山野车房', '双缸工坊']
const services = ['SERVICES', 'SECOND_MOTOR', 'MOTOR_CLUES', 'RENTAL_MOTOR']

/**
 * From index 10 on the areas repeat, so a branch number is added: 10 gives "西溪2店". Index 7 is
 * tested first because 7 % 5 is 2 and would otherwise make it type 2. A false condition spreads
 * nothing, so the key is missing altogether.
 */
const hangzhou = Array.from({ length: 300 }, (_, i): ServiceShop => ({
  id: 110_001 + i,
  name: `${names[i % 5]}（${areas[i % 10]}${i < 10 ? '' : `${Math.floor(i / 10) + 1}店`}）`,
  type: i === 7 ? 3 : i % 5 === 2 ? 2 : 1,
  adcode: '330100',
  place: `${areas[i % 10]}商圈`,
  address: `杭州市${areas[i % 10]}骑行大道 ${10 + i * 7} 号${i % 6 ? '' : '，停车场北门进，见到橙色招牌后右转'}`,
  lat: 30.274 + ((i * 7) % 11) * 0.011 * (i % 2 ? 1 : -1),
  lng: 120.147 + (i % 25) * 0.006 + Math.floor(i / 25) * 0.04,
  imageUrl: picture(`s${(i % 20) + 1}`),
  ...(i % 4 !== 3 && { score: (96 - (i % 7)) / 10 }),
  ...(i % 4 < 2 && { scoreCount: 12 + i * 31 }),
  ...(i % 5 !== 4 && { phone: `0571-8800${1001 + i}` }),
  services: services.slice(0, 1 + (i % 4)),
  ...(i === 3 && { times: 'full' as const }),
  ...(i === 4 && { times: 'own' as const }),
}))

/**
 * Score, phone, type, picture and services are inherited from the shop at the same index. The ids
 * go on from 110_300, the last of the first city, so that city can't grow without a clash.
 */
const ningbo = ['海曙', '鄞州', '江北'].map((area, i): ServiceShop => ({
  ...hangzhou[i]!,
  id: 110_301 + i,
  name: `${names[i]}（${area}）`,
  adcode: '330200',
  place: `${area}商圈`,
  address: `宁波市${area}区港口路 ${3 + i} 号`,
  lat: 29.87 + i * 0.02,
  lng: 121.54 + i * 0.02,
}))

export const serviceShops = [...hangzhou, ...ningbo]
