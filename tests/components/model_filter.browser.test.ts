/*
 * Checks the filter page's searches and the slider with two handles that serves for ranges.
 * Searches are answered by hand, so the test decides what is marked while one is still running.
 * The slider is driven by made-up pointer events, with positions given as a share of the track's
 * width.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import SRegionSlider from '@/components/s-region-slider/s-region-slider.vue'
import MotoFilter from '@/pages/moto-lib/moto-filter.vue'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())

const button = (host: Element, text: string) =>
  [...host.querySelectorAll('button')].find((b) => b.textContent!.trim() === text)!
/**
 * The total doubles as the model's id, which keeps rows of different answers apart.
 */
const found = (modelName: string, total: number) => ({
  code: 200,
  message: '',
  data: { total, searchMotorList: [{ modelId: total, modelName }] },
})

test('one search runs at a time; rows and count end up with what is marked', async () => {
  vi.spyOn($api, 'getSearchParams').mockResolvedValue({ code: 200, message: '', data: [] })
  const sent: any[] = []
  const answers: ((answer: any) => void)[] = []
  vi.spyOn($api, 'searchMotor').mockImplementation((body: any) => {
    // The few rows don't fill the screen, so the list asks for more in its own time.
    if (body.page > 1)
      return Promise.resolve({ code: 200, message: '', data: { total: 3, searchMotorList: [] } })
    // Just the first pages are recorded, so the length of sent is the number of searches begun.
    sent.push(body)
    return new Promise((resolve) => answers.push(resolve))
  })
  const { host } = await mount(MotoFilter)
  await expect.poll(() => sent).toHaveLength(1)

  // Both marks are set while the first search is unanswered. They must not start searches of their
  // own, but go out together in one once the answer is in.
  button(host, '跑车').click()
  button(host, '3-5万').click()
  // Absence can't be polled for, so a short wait gives a wrong second search the chance to show
  // up.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(sent).toHaveLength(1)
  answers[0]!(found('旧', 112))
  await expect.poll(() => sent).toHaveLength(2)
  expect(sent[1]).toMatchObject({ page: 1, searchClass: [2], searchPrice: { maxPrice: 50_000 } })
  answers[1]!(found('赤电 RR', 3))
  await expect.poll(() => host.textContent).toContain('赤电 RR')
  expect(host.textContent).toMatch(/共3款车符合条件/)
  // The first answer belongs to the time before the marks, so its row must not remain in the list.
  expect(host.textContent).not.toContain('旧')

  // A refusal leaves no rows nor count of the former choice, and the next choice searches again.
  button(host, '评分高').click()
  await expect.poll(() => sent).toHaveLength(3)
  answers[2]!({ code: 500, message: '', data: null })
  await expect.poll(() => host.textContent).toContain('点击重试')
  expect(host.textContent).toContain('共-款车符合条件')
  expect(host.textContent).not.toContain('赤电 RR')
  button(host, '重置').click()
  await expect.poll(() => sent).toHaveLength(4)
  // An exact comparison: after the reset no class, price or order may be left in the body.
  expect(sent[3]).toEqual({ page: 1, size: 10, height: null })
})

// The panel's parameters stay lost for the whole test, so the second try must succeed without
// them.
test('a search that was lost offers another try, which needs no parameters of the panel', async () => {
  vi.spyOn($api, 'getSearchParams').mockRejectedValue(new Error('lost'))
  vi.spyOn($api, 'searchMotor')
    .mockRejectedValueOnce(new Error('lost'))
    .mockResolvedValue(found('赤电 RR', 3))
  const { host } = await mount(MotoFilter)
  await expect.poll(() => host.textContent).toContain('共-款车符合条件')
  host.querySelector<HTMLElement>('.failed')!.click()
  await expect.poll(() => host.textContent).toMatch(/共3款车符合条件.*赤电 RR/)
})

test('handles report the value under the finger, and the range in order', async () => {
  const events: any[] = []
  const keep = (name: string) => (event: any) => events.push([name, event.custom])
  const { host } = await mount(SRegionSlider, {
    fillValue: 40,
    step: 1,
    minValue: 10,
    maxValue: 20,
    onDown: keep('down'),
    onMove: keep('move'),
    onUp: keep('up'),
  })
  const [min, max] = host.querySelectorAll('button')
  const track = host.querySelector('.track')!.getBoundingClientRect()
  // Made-up events have no active pointer, and the real setPointerCapture would throw for them.
  for (const handle of [min!, max!]) vi.spyOn(handle, 'setPointerCapture').mockReturnValue()
  const touch = (handle: Element, type: string, share = 0) =>
    handle.dispatchEvent(new PointerEvent(type, { clientX: track.left + track.width * share }))

  touch(min!, 'pointerdown')
  // 0.751 of 40 is 30.04, which the step of 1 turns into 30. The next move lies beyond the track's
  // end and reports nothing, so 30 stands.
  touch(min!, 'pointermove', 0.751)
  touch(min!, 'pointermove', 1.2)
  // Losing the capture ends the drag. The lower handle at 30 has passed the upper one at 20, so
  // the range is reported in order as 20 to 30, still with type min.
  touch(min!, 'lostpointercapture')
  // A tap alone changes nothing.
  touch(max!, 'pointerdown')
  touch(max!, 'lostpointercapture')
  const before = { minValue: 10, maxValue: 20 }
  const after = { minValue: 20, maxValue: 30 }
  expect(events).toEqual([
    ['down', { type: 'min', ...before }],
    ['move', { type: 'min', ...before, curValue: 30 }],
    ['up', { type: 'min', ...after }],
    ['down', { type: 'max', ...after }],
    ['up', { type: 'max', ...after }],
  ])
})

test('two handles at one place both show their numbers', async () => {
  const { host } = await mount(SRegionSlider, { fillValue: 40, minValue: 20, maxValue: 20 })
  const [min, max] = [...host.querySelectorAll('button')].map((b) => b.getBoundingClientRect())
  // With equal values the handles must stand side by side, not on top of each other; one pixel is
  // allowed for rounding.
  expect(min!.right).toBeLessThanOrEqual(max!.left + 1)
})
