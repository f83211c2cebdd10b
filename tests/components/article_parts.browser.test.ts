/*
 * Mounts the small parts of an article page one by one and works them as a reader would: the
 * author row, the rating, the linked models and the parts list. Most checks read the text on
 * screen. The others look at what goes to the server, at an event that comes from elsewhere in the
 * app, or at the back key. `click` finds a key by part of its text and throws while there is none,
 * so it can be repeated inside `vi.waitFor` until a popup has been drawn.
 */
import { shallowReactive } from 'vue'
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import ArticleAuthor from '@/components/article/article-author.vue'
import ArticleLinkModelList from '@/components/article/article-link-modelList.vue'
import ArticleLinkModifyDetail from '@/components/article/article-link-modify-detail.vue'
import MotoArticleScore from '@/components/article/moto-article-score.vue'
import { emit, goBack } from '@/runtime'
import { setLogin } from '@/store'
import { mount } from './mount'

const click = (host: HTMLElement, text: string) =>
  [...host.querySelectorAll<HTMLElement>('button')]
    .find((b) => b.textContent!.includes(text))!
    .click()

// Without `isHeed` it isn't known whether the author is followed, and nobody follows himself, so
// both rows have no key and the optional chain gives undefined. The pattern takes 已 along when it
// is there, which tells the two texts apart.
test.each([
  [{ openId: 'a', isHeed: false }, '关注'],
  [{ openId: 'a', isHeed: true }, '已关注'],
  [{ openId: 'a' }, undefined],
  [{ openId: 'me', isHeed: false }, undefined],
])('the author %o has the key %s', async (authorDate, key) => {
  setLogin({ userInfo: { openId: 'me' } as any, token: 'a' })
  const { host } = await mount(ArticleAuthor, { authorDate })
  expect(host.querySelector('button')?.textContent!.match(/已?关注/)![0]).toBe(key)
})

test('a follow made elsewhere shows in the author row', async () => {
  const { host } = await mount(ArticleAuthor, { authorDate: { openId: 'b', isHeed: false } })
  // The prop still says `isHeed: false`; the row learns of the follow from the event, by the
  // author's `openId`.
  emit('heedUser', 'b')
  await vi.waitFor(() => expect(host.textContent).toContain('已关注'))
})

test('a rating sends stars and labels, and stands until the record is a new one', async () => {
  const send = vi.spyOn($api, 'setScore')
  // The props are reactive so that a new `data` object, set at the end, reaches the mounted
  // component.
  const props: Record<string, any> = shallowReactive({ data: { routeId: 5 }, type: 'route' })
  const { host } = await mount(MotoArticleScore, props)
  const line = host.querySelector<HTMLElement>('.line')!
  line.click()
  await vi.waitFor(() => click(host, '时效强'))
  // A label without stars isn't enough to send a rating.
  click(host, '提交评价')
  expect(send).not.toHaveBeenCalled()

  // The third star gives a rating of 3. After the refusal the stars are to be chosen again, and
  // the line above reads as if nothing had been rated.
  host.querySelectorAll<HTMLElement>('.van-popup .filled span')[2]!.click()
  click(host, '详细全面')
  await vi.waitFor(() => expect(host.textContent).toContain('“3星 凑合”'))
  send.mockResolvedValueOnce({ code: 500, message: '', data: undefined })
  click(host, '提交评价')
  await vi.waitFor(() => expect(host.textContent).toContain('“选择星数”'))
  expect(line.textContent).toContain('您觉得这篇内容如何')

  // The labels chosen before the refusal are still there, so picking stars is enough. The fourth
  // star counts as a score of 8, two for each star, and the type goes out in capitals.
  host.querySelectorAll<HTMLElement>('.van-popup .filled span')[3]!.click()
  send.mockResolvedValueOnce({ code: 200, message: '', data: undefined })
  click(host, '提交评价')
  await vi.waitFor(() => expect(line.textContent).toContain('已有1人打分'))
  expect(send).toHaveBeenLastCalledWith({ score: 8, labelList: [2, 6], linkId: 5, type: 'ROUTE' })

  // The contents are the same but the object is new, and that alone ends the rating shown.
  props.data = { ...props.data }
  await vi.waitFor(() => expect(line.textContent).toContain('您觉得这篇内容如何'))
})

// Lines stand between the rows, so there is one fewer than there are models. Up to three models
// are shown at once; a fourth waits behind the key, which goes away once it has been used.
test.each([
  [0, 0, 0, false],
  [3, 3, 2, false],
  [4, 3, 3, true],
])('of %i models %i stand above %i lines', async (count, rows, lines, more) => {
  const list = Array.from({ length: count }, (_, modelId) => ({ modelId, modelName: '远帆' }))
  const { host } = await mount(ArticleLinkModelList, { list })
  const shown = () => [host.querySelectorAll('h3').length, host.querySelectorAll('hr').length]
  expect(shown()).toEqual([rows, lines])
  expect(host.textContent!.includes('查看更多')).toBe(more)
  if (!more) return
  click(host, '查看更多')
  await vi.waitFor(() => expect(shown()).toEqual([4, 3]))
  expect(host.textContent).not.toContain('查看更多')
})

test('the back key closes the parts list and leaves the page', async () => {
  const closed = vi.fn()
  const { host, page } = await mount(ArticleLinkModifyDetail, {
    modifyInfo: { modifyItemList: [{ type: 1, itemName: '坐垫', itemPrice: 0 }] },
    onCloseModifyDetail: closed,
  })
  expect(host.textContent).toContain('暂无售价')
  expect(host.textContent).not.toContain('其他清单')
  // The list takes the back key for itself: it reports that it was closed, and the page under it
  // doesn't start to leave. A price of 0 was shown as no price.
  goBack()
  expect(closed).toHaveBeenCalledOnce()
  expect(page.state.leaving).toBe(false)
})
