/*
 * Builds a ranking poster's headings from its tab, list name and model class, with periods worked
 * out from the date that is passed in.
 */
import { motoConst } from '@/common/moto_const'

interface Ranking {
  /** 0 most followed, 1 owners' scores, 2 measured tests, 3 brands. */
  tab: number
  /** Name of the list within it. */
  rankType: string
  /** 0 for all. */
  motoClass: number
}

const day = (date: Date) => `${date.getMonth() + 1}月${date.getDate()}日`

/**
 * getDay counts from Sunday as 0, so the sum gives the days since Monday: 0 on Monday, 6 on
 * Sunday. The copy leaves the caller's date unchanged.
 */
function monday(date: Date) {
  const start = new Date(date)
  start.setDate(date.getDate() - ((date.getDay() + 6) % 7))
  return start
}

const periods: Record<string, (today: Date) => string> = {
  按月热度: (today) => `${today.getFullYear()}年${today.getMonth() + 1}月`,
  // The week ends today. Wednesday 2 April 2025 gives 3月31日-4月2日, as day 0 of April rolls back
  // into March.
  按周热度: (today) => `${day(monday(today))}-${day(today)}`,
  按日热度: (today) => `${today.getFullYear()}年${day(today)}`,
}

function scoreTitle(className: string, rankType: string) {
  if (rankType !== '全部') return `${className}${rankType}评分榜`
  // Avoids doubling the word 综合 when no class is chosen.
  return className === '综合' ? '综合评分榜' : `${className}综合评分榜`
}

/** The two lines at the head of a ranking's poster. */
export function posterTitles({ tab, rankType, motoClass }: Ranking, today: Date) {
  const className = motoConst.MOTO_MODEL_CLASS[motoClass] ?? '综合'
  const titles = [
    `${className}热门榜`,
    scoreTitle(className, rankType),
    `${className}实测${rankType}`,
    '品牌热门榜',
  ]
  const source = tab === 0 ? `${periods[rankType]?.(today) ?? ''} ` : 'Quorvel'
  return [`${source}车型排行`, titles[tab] ?? '']
}

/** 25年3月21日 */
export const shortDate = (date: Date) => `${date.getFullYear() % 100}年${day(date)}`
