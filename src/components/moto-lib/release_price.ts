import type { MotorModelRow } from '@/types/model'

const none = '暂无价格'
const inTenThousands = (yuan: number) => (yuan / 10_000).toFixed(2)

/** The price of a new model as text, from the server's bounds. */
export function releasePrice({ priceStr, minPrice, maxPrice }: MotorModelRow) {
  const prices = [...new Set([minPrice, maxPrice])].filter((price) => !!price) as number[]
  if (priceStr === none || !prices.length) return none
  return `指导价：${prices.map(inTenThousands).join('-')}万元`
}
