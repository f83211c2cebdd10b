/*
 * Turns the raw fields of a model into short texts: parameters, a price line and counts of posts.
 * The functions keep no state and have a fallback for missing values, so they also work on an
 * incomplete model.
 */
import { groupDigits } from '@/common/texts/format_count'
import type { ModelParam, MotorModelInfo } from '@/types/model'

const keyParams: Record<string, string[]> = {
  FUEL: ['最大马力', '座高', '油箱容量', '排量'],
  ELECTRIC: ['电机功率', '座高', '续航', '整备质量'],
}

/** Fills the key parameters of a model up to four: unknown ones read "-". */
export function completeParams(params: ModelParam[], energyType = '') {
  // An energy type without an entry in `keyParams` adds nothing, so its list can stay shorter than
  // four.
  const missing = (keyParams[energyType] ?? [])
    .filter((name) => !params.some((param) => param.name === name))
    .map((name) => ({ name, value: '-', unit: '' }))
  // With two given there is room for 4 - 2 = 2 more. With five, -1 is raised to 0, because a
  // negative end would make `slice` count from the back and add entries.
  return [...params, ...missing.slice(0, Math.max(0, 4 - params.length))]
}

type Prices = Pick<MotorModelInfo, 'minPrice' | 'maxPrice'>

export function priceLine({ minPrice, maxPrice }: Prices) {
  // The set merges equal ends, so 20000 and 20000 read as one price, not a range; missing and zero
  // prices drop out.
  const prices = [...new Set([minPrice, maxPrice])].filter((price) => Number(price) > 0)
  if (!prices.length) return '暂无售价'
  return `售价 ¥${prices.map((price) => groupDigits(Math.trunc(price!))).join('-')}`
}

type Counts = Pick<MotorModelInfo, 'circleArticleCountList'>
const countOf = ({ circleArticleCountList: list }: Counts, articleClass: string) =>
  list?.find((entry) => String(entry.articleClass) === articleClass)?.count

const upTo99 = (count: number) => (count > 99 ? '99+' : count)

/** Posts about modifications; nothing without any. */
export const refitCount = (model: Counts) => upTo99(countOf(model, '1003') ?? 0) || undefined

export function circleNews(model: Counts) {
  const count = countOf(model, 'ALL')
  if (!count) return '暂无新动态'
  return count > 99 ? '99+新动态' : `${count}\u00a0新动态`
}
