/*
 * Checks the cards for a modified vehicle, a topic and a recommended rider, each mounted alone
 * with hand-made data. The first is judged by its rendered text and images, the other two also by
 * what a click does to the page stack or to the stubbed API. After each test the spies are
 * restored and a logout is emitted, so that neither carries over.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import ArticleCardModify from '@/components/article-card/article-card-modify.vue'
import CardTopic from '@/components/moto-circle/card-topic.vue'
import MotoUserRecommend from '@/components/moto-circle/moto-user-recommend.vue'
import { emit, stackRoutes, topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => {
  vi.restoreAllMocks()
  emit('logout')
})

const modified = (fields: object, index = 0, isShowRank = false) =>
  mount(ArticleCardModify, {
    item: { id: 1, type: 'CIRCLE', content: '正文', expandCircleArticle: fields },
    index,
    isShowRank,
  })

// No price, be it 0 or an empty string, means no cost element at all, hence undefined. A model
// name without its brand is left out, too.
test.each([
  [{ modifyPrice: 12800, brandName: 'KORVANT', modelName: '烈风' }, '¥12800', 'KORVANT烈风'],
  [{ modifyPrice: 0, modelName: '烈风' }, undefined, ''],
  [{ modifyPrice: '' }, undefined, ''],
])('a modified vehicle with %j', async (fields, cost, model) => {
  const { host } = await modified(fields)
  expect(host.querySelector('.cost b')?.textContent).toBe(cost)
  expect(host.querySelector('.about span:last-child')!.textContent).toBe(model)
  expect(host.querySelector('h3')!.textContent).toBe('正文')
})

test('the first three places have medals, the next a number', async () => {
  // The index counts from 0: 2 is the third place and gets the top3 picture, 3 shows the number 4.
  const { host: third } = await modified({}, 2, true)
  expect(third.querySelector('h3 img')!.getAttribute('src')).toContain('top3')
  const { host: fourth } = await modified({}, 3, true)
  expect([fourth.querySelector('h3 img'), fourth.querySelector('h3 span')!.textContent]).toEqual([
    null,
    '4',
  ])
})

test('a topic with signs in its name reaches the editor whole, and only the editor opens', async () => {
  // In a query string &, #, % and ? have meanings of their own, so an unescaped name would arrive
  // cut or changed.
  const topicTagName = '改装&避坑 #1 50%?'
  const { host } = await mount(CardTopic, { topicData: { topicTagId: 9, topicTagName } })
  host.querySelector('button')!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/article-pub/circle-article'))
  expect(topPage()!.query.topicTagName).toBe(topicTagName)
  // The mounted page and the editor make two; a click that also opened something else would make
  // three.
  expect(stackRoutes()).toHaveLength(2)
})

test('a recommended rider is followed once for two taps', async () => {
  const answer = { code: 200, message: '', data: undefined }
  const heed = vi.spyOn($api, 'userHeed').mockResolvedValue(answer)
  const userInfo = { openId: 'lin', nickName: '林间有风', avatarUrl: '', fansCount: 12345 }
  const { host } = await mount(MotoUserRecommend, { userInfo })
  // 12345 / 1000 is 12.345, shown with one decimal.
  expect(host.textContent).toContain('12.3k粉丝')
  const key = host.querySelector('button')!
  key.click()
  // The second tap comes in the same task, before the first answer can have arrived.
  key.click()
  await vi.waitFor(() => expect(key.textContent).toBe('已关注'))
  expect(heed).toHaveBeenCalledOnce()
  expect(stackRoutes()).toHaveLength(1)
})
