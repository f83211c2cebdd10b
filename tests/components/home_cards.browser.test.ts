/*
 * Mounts home-page cards in a real browser and checks what they draw and what they ask for. The
 * first table hands post data straight to a card and compares the picture heights in rpx, where
 * 750 rpx is the window's width. The other tests let a card load its own tiles through a spied
 * getDataByVirtureCard, once with an answer and once with a failure. Location is denied before
 * each test and the spies are undone after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h, type Component } from 'vue'
import { $openApi } from '@/api/open_api'
import { $openPage } from '@/common/open_page'
import CardCircleArticleHome from '@/components/article-card/card-circle-article-home.vue'
import CardCircleIssueHome from '@/components/article-card/card-circle-issue-home.vue'
import CardPointHome from '@/components/article-card/card-point-home.vue'
import CardReviewHome from '@/components/article-card/card-review-home.vue'
import CardShortVideoHome from '@/components/article-card/card-short-video-home.vue'
import CardTeamHome from '@/components/article-card/card-team-home.vue'
import { playPermission } from '@/platform/permissions'
import { mount } from './mount'

// With the place denied, the tile requests below must carry empty strings as latitude and
// longitude.
beforeEach(() => playPermission('ACCESS_FINE_LOCATION', 'denied'))
afterEach(() => void vi.restoreAllMocks())

/**
 * Makes count different paths, so none(2) gives /none-0.jpg and /none-1.jpg.
 */
const none = (count: number) => Array.from({ length: count }, (_, i) => `/none-${i}.jpg`)
const author = { openId: 'lin', name: '林间有风', avatarUrl: '' }
/**
 * Called without arguments it leaves both sizes undefined, which is the row of a picture without a
 * size.
 */
const sized = (singleImageWidth?: number, singleImageHeight?: number) => ({
  expandCircleArticle: { singleImage: '/none.jpg', singleImageWidth, singleImageHeight },
})

// The numbers are the expected heights in rpx, the author's picture left out. A 1000 by 400
// picture gets 200, a 400 by 1000 one 350, and a square or unknown one 300. A review with four
// pictures shows three of them, and one with two shows none.
test.each<[string, Component, object, number[]]>([
  ['a post with two pictures', CardCircleArticleHome, sized(1000, 1000), [300]],
  ['a wide picture', CardCircleArticleHome, sized(1000, 400), [200]],
  ['a high picture', CardCircleArticleHome, sized(400, 1000), [350]],
  ['a picture without a size', CardCircleArticleHome, sized(), [300]],
  ['a post without details', CardCircleArticleHome, {}, []],
  ['a question with two', CardCircleIssueHome, {}, [300]],
  ['a review with two', CardReviewHome, {}, []],
  ['a review with one', CardReviewHome, { previewImageUrls: none(1) }, [300]],
  ['a review with four', CardReviewHome, { previewImageUrls: none(4) }, [180, 180, 180]],
])('%s', async (_, card, fields, heights) => {
  // The row's fields are spread last, so a row may replace the two default pictures.
  const data = { id: 1, type: 'X', authorInfo: author, previewImageUrls: none(2), ...fields }
  const { host } = await mount({ render: () => h(card, { data }) })
  const shown = [...host.querySelectorAll<HTMLElement>('img.card-picture')]
  // Turns px back into rpx: in a window 375 px wide, a height of 150 px gives 150 * 750 / 375 =
  // 300.
  const rpx = shown.map((img) => Math.round((img.offsetHeight * 750) / innerWidth))
  // The first is the author's; lengths are whole px.
  expect(rpx.slice(1).map((height) => Math.round(height / 10) * 10)).toEqual(heights)
})

test.each<[string, Component, object, string, string]>([
  [
    'HOT_POINT',
    CardPointHome,
    { expandPoint: { name: '青石湖', distanceStr: '' } },
    '青石湖',
    'MOTOR_POINT',
  ],
  [
    'HOT_TEAM',
    CardTeamHome,
    { expandTeam: { title: '看日出', startTimeStr: '待定' } },
    '看日出',
    'MOTOR_TEAM',
  ],
  [
    'SHORT_VIDEO',
    CardShortVideoHome,
    { title: '', content: '第一个弯' },
    '第一个弯',
    'CIRCLE_VIDEO',
  ],
])('%s loads its own tiles, without a place when none may be known', async (...given) => {
  const [select, card, fields, text, kind] = given
  const data = { contentList: [{ id: 7, type: '', ...fields }] }
  // The tile has an empty type, so the kind given to openArticle in the end can't come from the
  // answer.
  const ask = vi
    .spyOn($openApi.motorArticle, 'getDataByVirtureCard')
    .mockResolvedValue({ code: 200, message: '', data })
  const open = vi.spyOn($openPage, 'openArticle').mockReturnValue()
  const { host } = await mount(card)
  await vi.waitFor(() => expect(host.textContent).toContain(text))
  // Comparing the whole list of calls also proves that the card asked once only.
  expect(ask.mock.calls).toEqual([
    [expect.objectContaining({ select, latitude: '', longitude: '' })],
  ])
  // An empty distance and a start time still undecided must leave no label behind.
  expect(host.textContent).not.toMatch(/距你|待定/)
  host.querySelector<HTMLElement>('.tile')!.click()
  expect(open).toHaveBeenCalledWith(7, kind)
})

test('a card that can load nothing keeps its title only', async () => {
  vi.spyOn($openApi.motorArticle, 'getDataByVirtureCard').mockRejectedValue(new Error('no network'))
  const { host } = await mount(CardPointHome)
  // Taken before the failure has worked through, since the card is expected to shrink from this
  // height once it knows that there are no tiles.
  const before = host.querySelector('section')!.offsetHeight
  await vi.waitFor(() => expect(host.querySelector('section')!.offsetHeight).toBeLessThan(before))
  expect(host.textContent).toContain('热门打卡点')
})
