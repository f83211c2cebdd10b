import { expect, test } from 'vitest'
import { introductionTabs } from '@/components/moto-lib/detail/introduction_tabs'
import {
  circleNews,
  completeParams,
  priceLine,
  refitCount,
} from '@/components/moto-lib/detail/model_texts'
import { dealOut } from '@/components/moto-lib/detail/tweet_columns'

test.each([
  [0, 0, '暂无售价'],
  [12000, 12000, '售价 ¥12,000'],
  [12000, 15000, '售价 ¥12,000-15,000'],
  [12000, 0, '售价 ¥12,000'],
  [undefined, 15000, '售价 ¥15,000'],
])('a model from %s to %s is shared as %s', (minPrice, maxPrice, line) => {
  expect(priceLine({ minPrice, maxPrice })).toBe(line)
})

test.each([
  ['FUEL', ['排量'], ['排量', '最大马力', '座高', '油箱容量']],
  ['ELECTRIC', [], ['电机功率', '座高', '续航', '整备质量']],
  ['FUEL', ['a', 'b', 'c', 'd', 'e'], ['a', 'b', 'c', 'd', 'e']],
  ['HYBRID', ['a'], ['a']],
])('a model of energy %s with the parameters %j shows %j', (energyType, names, shown) => {
  const params = names.map((name) => ({ name, value: 1 }))
  const completed = completeParams(params, energyType)
  expect(completed.map(({ name }) => name)).toEqual(shown)
  expect(completed.slice(names.length).every(({ value }) => value === '-')).toBe(true)
})

test.each([
  [150, '1003', 100, '99+新动态', '99+'],
  [12, 1003, 99, '12\u00a0新动态', 99],
  [0, 1003, 0, '暂无新动态', undefined],
])('%s posts, of class %s %s, read %s and %s', (count, articleClass, refits, news, refit) => {
  const circleArticleCountList = [
    { articleClass: 'ALL', count },
    { articleClass, count: refits },
  ]
  expect(circleNews({ circleArticleCountList })).toBe(news)
  expect(refitCount({ circleArticleCountList })).toBe(refit)
})

test('sections without content or circle lose their tabs once that is known', () => {
  const names = (...known: Parameters<typeof introductionTabs>) =>
    introductionTabs(...known).map(({ name }) => name)
  const post = { id: 1, type: 'CIRCLE' }
  expect(names({ modelId: 0 })).toHaveLength(9)
  expect(
    names({ modelId: 7, circleId: 1 }, { levelArticleList: [post], reviewList: null }),
  ).toEqual(['车型', '相关车型', '摩友相册', '精华内容', '摩友动态'])
  expect(names({ modelId: 7, circleId: 0 }, { reviewList: [post], articleList: [post] })).toEqual([
    '车型',
    '相关车型',
    '相关资讯',
  ])
})

test('posts go to the shorter column', () => {
  const post = (id: number, singleImageWidth?: number, singleImageHeight?: number) => ({
    id,
    type: 'CIRCLE',
    expandCircleArticle: { singleImageWidth, singleImageHeight },
  })
  const ids = (columns: { id: number }[][]) => columns.map((column) => column.map(({ id }) => id))
  // 500, 300 and 343 high without their texts.
  const posts = [post(1, 300, 900), post(2, 1000, 200), post(3, 100, 100), post(4), post(5)]
  expect(ids(dealOut(posts))).toEqual([
    [1, 4],
    [2, 3, 5],
  ])
})
