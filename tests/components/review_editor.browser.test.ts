/*
 * Checks the rating slider alone and the rating form without its page, with the server calls
 * replaced by spies. `openForm` gives the state of `useReviewForm` as the query opens it, and
 * `openFilled` goes on to a form that can be published. Tests then spoil or change single fields
 * and look at the fault texts or at the record handed to `sendReview`.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoReviewSlider from '@/components/moto-review/moto-review-slider.vue'
import { useReviewForm } from '@/components/moto-review/review_form'
import { goBack, toPx, topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())

const ok = (data?: unknown): any => ({ code: 200, message: '', data })
const version = { motorId: 10102, modelId: 101, brandName: '甲', motorName: 'ABS 版' }

async function openForm(query: Record<string, string> = {}) {
  vi.spyOn($api, 'getMotoDataByModel').mockResolvedValue(ok(version))
  vi.spyOn($api, 'getReleaseList').mockResolvedValue(ok({ releaseList: [] }))
  let state!: ReturnType<typeof useReviewForm>
  // The form needs a component's setup to run in, so a component that draws nothing hosts it.
  // Setup has run by the time `mount` resolves, which is what the `!` on `state` relies on.
  await mount({ setup: () => ((state = useReviewForm()), () => null) }, {}, query)
  return state
}
/** With everything that has to be told. */
async function openFilled(query: Record<string, string> = { tmpMotorId: '10102' }) {
  const state = await openForm(query)
  await expect.poll(() => state.form.reviewInfo.motorId).toBe(10102)
  // Scores from 0.4375 to 4.4375 and a summary of exactly 20 characters, the shortest that passes.
  state.form.reviewItemList.forEach((side, i) => (side.score = i + 0.4375))
  state.form.reviewOtherItemList[0]!.context = '好'.repeat(20)
  return state
}

// `way` is the share of the track that is dragged, and the whole track is worth 10 points: 2 plus
// half of it gives 7, 7 plus the whole is held at 10, and 3 minus the whole at 0. A drag that goes
// nowhere leaves 6.4375 unrounded.
test.each([
  ['half the track', 2, 0.5, 7],
  ['beyond its end', 7, 1, 10],
  ['back beyond its start', 3, -1, 0],
  ['nowhere', 6.4375, 0, 6.4375],
])('a drag over %s of it', async (_, defaultValue, way, score) => {
  const [onChange, onMoveChange] = [vi.fn(), vi.fn()]
  const { host } = await mount(MotoReviewSlider, { defaultValue, onChange, onMoveChange })
  const slider = host.querySelector<HTMLElement>('.slider')!
  // Made-up pointer events have no active pointer, and the real method throws for those.
  slider.setPointerCapture = () => {}
  const touch = (type: string, clientX: number) =>
    slider.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX }))
  touch('pointerdown', 300)
  expect(onChange).not.toHaveBeenCalled()
  expect(onMoveChange).toHaveBeenLastCalledWith(false)
  touch('pointerup', 300 + way * toPx(320))
  expect(onChange.mock.lastCall![0]).toBeCloseTo(score, 8)
  expect(onMoveChange).toHaveBeenLastCalledWith(true)

  // A cancelled drag gives no score but still has to report its end, or the `false` from its start
  // would stand.
  onChange.mockClear()
  touch('pointerdown', 0)
  touch('pointercancel', 100)
  expect(onChange).not.toHaveBeenCalled()
  expect(onMoveChange).toHaveBeenLastCalledWith(true)
})

// Rows change an owner's vehicle with mileage 1 and price 1. Someone who is no owner may leave
// both out; for an owner 99999 and 9999999 are the largest values that pass, and one more is
// refused.
test.each<[object, string | undefined]>([
  [{ motorId: 0 }, '请关联车型'],
  [{ isOwner: false, price: null, mileage: null }, undefined],
  [{ mileage: '0' }, '请输入里程数'],
  [{ price: '' }, '请输入购入价格'],
  [{ mileage: '99999', price: '9999999' }, undefined],
  [{ mileage: '100000' }, '超过最大公里数限制'],
  [{ price: '10000000' }, '超过最大价格限制'],
])('the vehicle %o: %s', async (more, fault) => {
  const { form, vehicleFault } = await openForm()
  Object.assign(form.reviewInfo, { motorId: 1, isOwner: true, mileage: 1, price: 1, ...more })
  expect(vehicleFault()).toBe(fault)
})

test('every side needs a score, and the summary 20 characters', async () => {
  const { form, ratingFault } = await openFilled()
  const summary = form.reviewOtherItemList[0]!
  expect(ratingFault()).toBeUndefined()
  summary.context = summary.context.slice(1)
  expect(ratingFault()).toBe('总结内容不能少于20个字～')
  // The summary is still one character short here, so this also shows that scores are checked
  // before it.
  form.reviewItemList[2]!.score = 0
  expect(ratingFault()).toBe('请为操控打分')
})

test('what an owner knows goes out only while he is one', async () => {
  const send = vi.spyOn($api, 'sendReview').mockResolvedValue({ code: 500 } as any)
  const { form, publish, confirmUsageTime } = await openFilled()
  Object.assign(form.reviewInfo, { isOwner: true, mileage: '900', price: '30000' })
  confirmUsageTime(new Date(Date.now() - 61 * 24 * 3_600_000))
  await publish()
  expect(send.mock.lastCall![0]).toMatchObject({ isOwner: 1, mileage: '900', usageTime: 2 })
  form.reviewInfo.isOwner = false
  await publish()
  const { reviewItemList, ...record } = send.mock.lastCall![0]
  // Mileage, price and time of use stay out of the record now. The summary goes along as the last
  // item, with class 0 and score 0.
  expect(record).toEqual({ motorId: 10102, modelId: 101, draftId: null, isOwner: 0 })
  expect(reviewItemList.map(({ itemClass, score }) => [itemClass, score])).toEqual([
    ...[1, 2, 3, 4, 5].map((itemClass, i) => [itemClass, i + 0.4375]),
    [0, 0],
  ])
})

test('a picture that a draft left uploading holds the rating back until it is taken out', async () => {
  const imageList = [{ url: 'file:///a.jpg', status: 'uploading' }]
  const draftData = JSON.stringify({
    reviewInfo: { motorId: 10102, modelId: 101 },
    reviewItemList: [{ itemClass: 2, score: 6.25, context: '有劲', imageList, show: false }],
  })
  vi.spyOn($openApi.motorCommon, 'getDraftInfo').mockResolvedValue(ok({ draftId: 5, draftData }))
  const { form, ratingFault } = await openFilled({ draftId: '5' })
  // The draft knows one side, and its class 2 puts it in second place. No upload goes on for a
  // picture out of a draft, so it comes back as failed.
  const power = form.reviewItemList[1]!
  expect([power.name, power.context, power.imageList[0]!.status]).toEqual([
    '动力',
    '有劲',
    'failed',
  ])
  expect(ratingFault()).toBe('有未上传成功的图片，请上传成功后再重试')
  // He sees it now.
  expect(power.show).toBe(true)
  power.imageList.pop()
  expect(ratingFault()).toBeUndefined()
})

test('an edited rating keeps what it held, and its page takes the place of the editor', async () => {
  const text = (context: string) => ({ contextClass: 1, context })
  const stored = [
    {
      itemClass: 1,
      score: 8.125,
      contextList: [text('亮'), { contextClass: 2, context: '/a.jpg' }],
    },
    ...[2, 3, 4, 5].map((itemClass) => ({ itemClass, score: 7, contextList: [] })),
    { itemClass: 0, score: 0, contextList: [text('好'.repeat(20))] },
  ]
  const review = { reviewId: 9, isOwner: true, usageTime: 3, price: 1, mileage: 2, motorId: 10102 }
  // The server may leave out what is empty.
  const reviewItemList = stored.map(({ contextList, ...item }) => ({
    ...item,
    contextList: contextList.length ? contextList : undefined!,
  }))
  vi.spyOn($api, 'getEditReviewDetail').mockResolvedValue(ok({ ...review, reviewItemList }))
  const send = vi.spyOn($api, 'sendReview').mockResolvedValue(ok({ reviewId: 9 }))
  // Faking just `Date` leaves the timers to the polling. Three months before 31 May would be 31
  // February, which plain date arithmetic carries into March; the form has to say 2026-02.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 31) })
  onTestFinished(() => void vi.useRealTimers())
  const { form, publish } = await openForm({ id: '9' })
  await expect.poll(() => form.reviewInfo.modelId).toBe(101)
  expect(form.usageTimeDate).toBe('2026-02')
  form.reviewInfo.price = 3
  goBack()
  await expect.poll(() => document.body.textContent).toContain('是否确认返回')
  document.querySelector<HTMLElement>('.modal button:not(.confirm)')!.click()
  // With the old price back, the record must equal the stored one, down to empty `contextList`
  // arrays for the sides that came without one.
  form.reviewInfo.price = 1
  await publish()
  expect(send).toHaveBeenCalledExactlyOnceWith({
    ...review,
    isOwner: 1,
    modelId: 101,
    draftId: null,
    reviewItemList: stored,
  })
  await expect.poll(() => topPage()!.route).toBe('pages/article-detail/review')
})
