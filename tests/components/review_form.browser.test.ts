/*
 * Walks the page for reviewing ordered goods through its checks, its sending and its leaving, with
 * choosing and uploading of pictures mocked. `open` mounts the page for one order and hands out
 * ways to press, rate and write; `says` publishes and waits for the notice. The notice and the
 * `publish` spy are shared by the tests, so both are reset before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import GoodsReview from '@/pages/article-pub/goods-review.vue'
import { goBack, on } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')
const publish = vi.spyOn($openApi.motorOrder, 'pubOrderReview')
const toast = () => feedback.toast?.text
beforeEach(() => {
  // A notice left from the test before could satisfy `says` at once.
  feedback.toast = undefined
  publish.mockReset().mockResolvedValue({ code: 200, data: null, message: '' })
  vi.mocked(choosePictures).mockResolvedValue([{ url: dot, file: new Blob() } as any])
})

const dot = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA='
const order = { orderNumber: 'O&1', orderSubId: 7, goodsName: '头盔 #1', goodsCount: 2, size: 'L' }

async function open() {
  const { host, page } = await mount(GoodsReview, {}, { orderInfo: JSON.stringify(order) })
  const key = (text: string) =>
    [...host.querySelectorAll('button')].find((it) => it.textContent!.includes(text))!
  return {
    host,
    page,
    key,
    rate(stars: number) {
      const row = host.querySelector('.slides')!
      const { x, y, width } = row.getBoundingClientRect()
      // Aims a quarter star short of the wanted value, into the middle of its half star: 3.5 stars
      // press at 3.25 of 5, or 65 % of the row.
      const at = { clientX: x + (width * (stars - 0.25)) / 5, clientY: y + 5, buttons: 1 }
      row.dispatchEvent(new PointerEvent('pointerdown', at))
    },
    write(text: string) {
      const field = host.querySelector('textarea')!
      field.value = text
      field.dispatchEvent(new Event('input'))
    },
    async says(text: string) {
      key('发布').click()
      await expect.poll(toast).toBe(text)
    },
  }
}

// Faults come one at a time in a fixed order: stars, a picture, its upload, then the words, where
// 2 characters fail and 6 pass.
test('a shared review wants stars, pictures that arrived and words, and goes out once', async () => {
  const { host, page, key, rate, write, says } = await open()
  // Differs from the address of the chosen picture, so the test sees which of the two is shown and
  // sent.
  const stored = `${dot}#stored`
  const events: unknown[] = []
  const off = on('ORDER_LIST_REVIEW_PUB', (...args) => events.push(args))
  await says('请对这款商品评个分吧')
  rate(3.5)
  await says('至少上传一张图片')
  vi.mocked(uploadFilePromise).mockResolvedValueOnce('').mockResolvedValue(stored)
  key('上传图片').click()
  await expect.poll(() => host.textContent).toContain('上传失败')
  write('很好')
  await says('有未上传成功的图片，请上传成功后再重试')
  host.querySelector<HTMLElement>('.delete')!.click()
  await expect.poll(() => host.querySelector('.tile')).toBeNull()
  key('上传图片').click()
  await expect.poll(() => host.querySelector('.tile img')?.getAttribute('src')).toBe(stored)
  await says('至少评价6个字以上哦')
  write('很好很好很好')
  // Publishing is pressed three times from here on, and the list of calls below must still hold
  // one. The 3.5 stars go out in it as a score of 7.
  key('发布').click()
  await says('发布成功')
  key('发布').click()
  await expect.poll(() => page.state.leaving).toBe(true)
  const body = { content: '很好很好很好', imageUrlList: [stored], isShareCircle: true, score: 7 }
  expect(publish.mock.calls).toEqual([[{ ...body, orderSubId: 7, orderNumber: 'O&1' }]])
  expect(events).toEqual([['O&1', 7]])
  off()
})

test('a score alone takes no words along, and a refused one can be sent again', async () => {
  publish.mockResolvedValueOnce({ code: 500, data: null as any, message: '' })
  const { page, key, rate, write, says } = await open()
  rate(5)
  write('只给自己看')
  // Turns sharing off. Pictures and words are then not asked for, and the typed words stay out of
  // the body.
  key('同步到动态').click()
  await says('发布失败，请稍后再试')
  expect(page.state.leaving).toBe(false)
  key('发布').click()
  await expect.poll(() => page.state.leaving).toBe(true)
  const body = { imageUrlList: [], isShareCircle: false, score: 10 }
  expect(publish.mock.lastCall).toEqual([{ ...body, orderSubId: 7, orderNumber: 'O&1' }])
})

test('a review whose answer was lost is looked for, and counts as published', async () => {
  // The call fails although the server may have taken the review. The page finds sub-order 7 with
  // `reviewStatus` 1, takes that as success and does not send again.
  publish.mockRejectedValueOnce(new CallFailure('lost'))
  const line = { orderSubId: 7, reviewStatus: 1 }
  vi.spyOn($openApi.motorOrder, 'getOrderInfo').mockResolvedValue({
    code: 200,
    data: { subOrderList: [line] } as any,
    message: '',
  })
  const { page, key, rate, says } = await open()
  rate(5)
  key('同步到动态').click()
  await says('发布成功')
  await expect.poll(() => page.state.leaving).toBe(true)
  expect(publish).toHaveBeenCalledTimes(1)
})

test('words are left behind only when the rider says so', async () => {
  const { page, write } = await open()
  write('还没写完')
  // `key` is a selector for a button of the dialog. After staying, the dialog has to be gone
  // before the next round, or the old one could be found and pressed.
  const answer = async (key: string) => {
    goBack()
    await expect
      .poll(() => document.querySelector('.modal')?.textContent)
      .toContain('评价还没有发布')
    document.querySelector<HTMLElement>(`.modal ${key}`)!.click()
  }
  await answer('button:not(.confirm)')
  await expect.poll(() => document.querySelector('.modal')).toBeNull()
  expect(page.state.leaving).toBe(false)
  await answer('.confirm')
  await expect.poll(() => page.state.leaving).toBe(true)
})
