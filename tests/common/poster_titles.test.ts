import { expect, test } from 'vitest'
import { posterTitles, shortDate } from '@/components/moto-rank-card/poster_titles'

test.each([
  [0, '按月热度', 0, '2025-03-21', '2025年3月 车型排行', '综合热门榜'],
  [0, '按日热度', 5, '2025-03-21', '2025年3月21日 车型排行', '踏板热门榜'],
  [0, '按周热度', 0, '2025-03-21', '3月17日-3月21日 车型排行', '综合热门榜'],
  [0, '按周热度', 0, '2025-06-01', '5月26日-6月1日 车型排行', '综合热门榜'],
  [0, '按周热度', 0, '2025-09-01', '9月1日-9月1日 车型排行', '综合热门榜'],
  [1, '全部', 0, '2025-03-21', 'Quorvel车型排行', '综合评分榜'],
  [1, '全部', 1, '2025-03-21', 'Quorvel车型排行', '街车综合评分榜'],
  [1, '外观', 0, '2025-03-21', 'Quorvel车型排行', '综合外观评分榜'],
  [2, '马力榜', 2, '2025-03-21', 'Quorvel车型排行', '跑车实测马力榜'],
  [3, '', 0, '2025-03-21', 'Quorvel车型排行', '品牌热门榜'],
])('ranking %i %s of class %i on %s', (tab, rankType, motoClass, date, period, title) => {
  const today = new Date(`${date}T12:00:00`)
  expect(posterTitles({ tab, rankType, motoClass }, today)).toEqual([period, title])
})

test('a date in short', () => expect(shortDate(new Date(2025, 2, 21))).toBe('25年3月21日'))
