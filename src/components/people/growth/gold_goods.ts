import { settings } from '@/settings'

/** Goods to buy with points. */
export const goldGoods = (
  [
    ['维迈通v9x蓝牙耳机', 299999],
    ['杜卡迪联名T恤', 450000],
    ['taichi骑行服', 500000],
    ['骑行手套', 39999],
    ['SHOEI x14头盔', 2000000],
    ['骑行头套', 19999],
    ['agv pista头盔', 4000000],
  ] as const
).map(([name, gold], index) => ({
  name,
  gold,
  image: `${settings.fileOrigin}/gold/gold-goods-${index + 1}.jpg`,
}))
