/*
 * Opens the review page and the issue list of goods with mocked API answers and checks what the
 * rider reads there. The review page combines two sources, the review itself and its comments, so
 * both are mocked before it is mounted. Later changes come through taps and through an emitted
 * event, and the results are read from the rendered text, the recorded calls or the query of the
 * top page.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import GoodsIssueList from '@/pages/moto-goods/goods-issue-list.vue'
import GoodsReview from '@/pages/moto-goods/goods-review.vue'
import { emit, topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())
const ok = (data: any): any => ({ code: 200, data, message: '' })

const review = {
  articleId: 5,
  author: { openId: 'momo', name: '沫沫' },
  time: '1天前',
  goodsName: '头盔',
  isLike: false,
  likeCount: 0,
  commentCount: 0,
  itemCode: 'A1',
}
const comment = (commentId: number) => ({
  commentId,
  author: { openId: 'lin', name: '林' },
  content: `评论${commentId}`,
  likeCount: 0,
  isLike: false,
  time: '',
  replyCommentList: [],
  replyCommentCount: 0,
})

// A score of 0 is still a score and is shown, whereas an empty size and a count of 0 leave out
// their labels.
test.each([
  [{ score: 7, goodsSize: 'L', goodsCount: 2 }, '7尺码：L数量：2'],
  [{ score: 0, goodsSize: '', goodsCount: 0 }, '0'],
])('a review with %j tells %s', async (bought, told) => {
  // Class 1 is a paragraph and class 2 a picture. The entry of class 9 must appear as neither, nor
  // shift the numbering of the pictures.
  const articleContextList = [
    { contextClass: 1, context: '很好' },
    { contextClass: 2, context: 'a.jpg' },
    { contextClass: 9, context: '?' },
    { contextClass: 2, context: 'b.jpg' },
  ]
  vi.spyOn($openApi.motorOrder, 'getOrderReviewInfo').mockResolvedValue(
    ok({ ...review, ...bought, articleContextList }),
  )
  vi.spyOn($api, 'getCommentList').mockResolvedValue(ok({ total: 0, commentList: [] }))
  const { host } = await mount(GoodsReview, {}, { id: '5' })
  // The icon font's glyphs lie in the private use range, so they are removed together with the
  // white space before comparing.
  await vi.waitFor(() =>
    expect(host.querySelector('.score')!.textContent!.replaceAll(/[\s\ue000-\uf8ff]/g, '')).toBe(
      told,
    ),
  )
  expect([...host.querySelectorAll('.text')].map((p) => p.textContent)).toEqual(['很好'])
  // The second picture is the fourth entry of the review, yet it has index 1, because only
  // pictures are counted. The list travels in the query as JSON text.
  host.querySelector<HTMLElement>('[aria-label=图片2]')!.click()
  await vi.waitFor(() => expect(topPage()!.query.imgList).toBe('["a.jpg","b.jpg"]'))
  expect(topPage()!.query.imgIndex).toBe('1')
})

test('the comments of a review are counted in its bar as they come and go', async () => {
  vi.spyOn($openApi.motorOrder, 'getOrderReviewInfo').mockResolvedValue(
    ok({ ...review, score: 8, goodsCount: 1 }),
  )
  const list = vi
    .spyOn($api, 'getCommentList')
    .mockResolvedValue(ok({ total: 2, commentList: [comment(1), comment(2)] }))
  const { host } = await mount(GoodsReview, {}, { id: '5', linkCommentId: '2' })
  // The first character of the key's text is not part of the number, so it is cut off, with the
  // white space on both sides of it.
  const count = () => host.querySelector('[aria-label=评论]')!.textContent!.trim().slice(1).trim()
  await vi.waitFor(() => expect(count()).toBe('2'))
  expect(host.textContent).toContain('2条回复')
  // The linked comment comes from the address as text and has to reach the server as a number.
  expect(list.mock.calls[0]![0]).toMatchObject({
    articleId: 5,
    type: 'ORDER_REVIEW',
    commentId: 2,
  })
  // The mocked list still reports a total of 2, so the 3 can't come from loading it again: the
  // posted comment itself has to be added and counted.
  const posted = { articleId: 5, articleType: 'ORDER_REVIEW', commentId: 9, content: '谢谢' }
  emit('article-comment_setComment', posted)
  await vi.waitFor(() => expect(count()).toBe('3'))
  expect(host.textContent).toContain('谢谢')
})

test('questions are asked for anew with every filter', async () => {
  const call = vi.spyOn($api, 'getIssueList2circleId').mockResolvedValue(ok({ dataList: [] }))
  const { host } = await mount(GoodsIssueList, {}, { circleId: '3' })
  const tap = (text: string) =>
    [...host.querySelectorAll<HTMLElement>('[role=tab]')]
      .find((tab) => tab.textContent!.trim() === text)!
      .click()
  await vi.waitFor(() => expect(host.textContent).toContain('暂无内容'))
  // The first tap hits the filter that is already active and adds no call to the one made on
  // opening. Returning to 全部 later does ask again, so an earlier answer is not reused.
  for (const [name, times] of [
    ['全部', 1],
    ['已采纳', 2],
    ['全部', 3],
  ] as const) {
    tap(name)
    await vi.waitFor(() => expect(call).toHaveBeenCalledTimes(times))
  }
  // Each filter starts from page 1, whatever was loaded before.
  const asked = call.mock.calls.map(([{ select, page }]) => `${select} ${page}`)
  expect(asked).toEqual(['ALL 1', 'ADOPTED 1', 'ALL 1'])
})
