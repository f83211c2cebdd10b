/*
 * Tests the large post card from two sides: how its mosaic shares the screen's width among the
 * pictures, and where a tap on a listed part leads. Both use the same post builder, which takes
 * the number of pictures and additional details. The sizes are measured in the browser and turned
 * into rpx, and navigation is read from the page stack.
 */
import { expect, test, vi } from 'vitest'
import CardCircleArticleMax from '@/components/article-card/card-circle-article-max.vue'
import PostMosaic from '@/components/article-card/post-mosaic.vue'
import { stackRoutes } from '@/runtime'
import { mount } from './mount'

/**
 * An empty data address needs no network and has no size of its own, so the layout alone decides
 * what is measured.
 */
const picture = 'data:,'
const post = (pictures: number, more: object = {}) => ({
  id: 7,
  type: 'CIRCLE',
  authorInfo: { openId: 'lin', name: '林间有风', avatarUrl: '', isHeed: false },
  previewImageUrls: Array.from({ length: pictures }, () => picture),
  expandCircleArticle: { singleImage: picture, ...more },
})

// Two in a row take 373 each and leave 4 rpx between them. With six, the large one is 500 high
// beside two of 248 with the same gap, 248 + 4 + 248. A single high picture is cut to a square,
// and no pictures or seven draw nothing.
test.each([
  [0, {}, []],
  [1, {}, ['750x420']],
  [1, { singleImageWidth: 1500, singleImageHeight: 600 }, ['750x420']],
  [1, { singleImageWidth: 1000, singleImageHeight: 2000 }, ['750x750']],
  [2, {}, ['373x373', '373x373']],
  [5, {}, ['373x373', '373x373', '247x250', '247x250', '247x250']],
  [6, {}, ['499x500', '247x248', '247x248', '247x250', '247x250', '247x250']],
  [7, {}, []],
])('%i pictures %j fill the screen’s width', async (count, size, expected) => {
  const { host } = await mount(PostMosaic, { data: post(count, size) })
  // The px in one rpx, taken from the host's own width.
  const rpx = host.clientWidth / 750
  const sizes = [...host.querySelectorAll('img')].map((image) => {
    const { width, height } = image.getBoundingClientRect()
    return `${Math.round(width / rpx)}x${Math.round(height / rpx)}`
  })
  expect(sizes).toEqual(expected)
})

test('a part that the shop sells opens there, another one the post, never both', async () => {
  // Only the first part has type 2 and an item code, so it alone leads to the shop.
  const modifyItemList = [
    { type: 2, itemName: '排气', itemCode: 'A1' },
    { type: 1, itemName: '坐垫' },
  ]
  const { host } = await mount(CardCircleArticleMax, {
    cardItem: post(0, { modifyInfo: { modifyItemList } }),
  })
  const tap = (name: string) =>
    [...host.querySelectorAll('button')].find((key) => key.textContent!.includes(name))!.click()
  tap('排气')
  // The first entry is the page the test started on. Comparing all the rest shows that the tap did
  // not open the post as well.
  await vi.waitFor(() => expect(stackRoutes().slice(1)).toEqual(['pages/moto-goods/goods-detail']))
  tap('坐垫')
  // The goods page stays in the stack, so the second tap must add exactly one page on top.
  await vi.waitFor(() =>
    expect(stackRoutes().slice(1)).toEqual([
      'pages/moto-goods/goods-detail',
      'pages/article-detail/circle-article',
    ]),
  )
})
