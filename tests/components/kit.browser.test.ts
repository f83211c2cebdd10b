/*
 * Checks the small shared building blocks one by one: price, stars, confirmation box, pop-up page,
 * text area and navigation bar. Where a component reports a change through an update event, the
 * props are a reactive object that the handler writes to, which closes the loop a parent would
 * normally provide. Widths, heights and hits are measured in the laid-out page, so these tests
 * need a real browser.
 */
import { nextTick, reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import ArticleModal from '@/components/base/article-modal.vue'
import MotoPrice from '@/components/base/moto-price.vue'
import MotoStar from '@/components/base/moto-star.vue'
import MotoTextarea from '@/components/base/moto-textarea.vue'
import PopupPage from '@/components/base/popup-page.vue'
import MotoNavMy from '@/components/moto-nav/moto-nav-my.vue'
import { goBack, stackRoutes } from '@/runtime'
import { mount } from './mount'

// A value wins over the range, and a single bound stands alone. No props at all means no quote,
// whereas an explicit null reads as zero, and a negative value is held at zero.
test.each([
  [{}, '暂无报价'],
  [{ value: 12800, minPrice: 680, maxPrice: 990 }, '¥12,800'],
  [{ minPrice: 680, maxPrice: 1990 }, '¥680-1,990'],
  [{ maxPrice: 990 }, '¥990'],
  [{ minPrice: 680 }, '¥680'],
  [{ value: -5 }, '¥0'],
  [{ value: null }, '¥0'],
])('the price %j reads %s', async (props, text) => {
  const { host } = await mount(MotoPrice, props)
  expect(host.textContent!.trim()).toBe(text)
})

// The widths follow cur * (36 + 10) - 10, never below 0: 3.5 * 46 - 10 = 151, and 0.1 * 46 - 10
// would be negative, so it gives 0.
test.each([
  [0, 0],
  [0.1, 0],
  [3, 3 * 36 + 2 * 10],
  [3.5, 151],
])('%d stars are filled over %d rpx', async (cur, width) => {
  const { host } = await mount(MotoStar, { cur, size: 36, space: '10' })
  const [ground, filled] = host.querySelector('.stars')!.children
  // The row of five empty stars is 5 * 46 rpx wide, the gap after the last one included. Dividing
  // by that gives the px in one rpx.
  const rpx = ground!.getBoundingClientRect().width / (5 * 46)
  expect(filled!.getBoundingClientRect().width / rpx).toBeCloseTo(width, 0)
})

test('the confirmation box is left by the back key, and confirmed it waits for its page', async () => {
  const events = { onCancel: vi.fn(), onConfirm: vi.fn() }
  const props: Record<string, unknown> = reactive({
    show: true,
    ...events,
    'onUpdate:show': (show: boolean) => (props.show = show),
  })
  const { host } = await mount(ArticleModal, props)
  const confirm = [...host.querySelectorAll('button')].find((b) => b.textContent === '确认')!
  // Confirming reports the event but leaves the box open; closing it is up to the page.
  confirm.click()
  expect(props.show).toBe(true)
  goBack()
  expect(props.show).toBe(false)
  // The back key counts as a cancel, even after a confirmation.
  expect([events.onConfirm.mock.calls.length, events.onCancel.mock.calls.length]).toEqual([1, 1])
})

test('a pop-up page may refuse the back key and taps beside it', async () => {
  const leave = vi.fn()
  // This leave does nothing, so the pop-up is not closed by either attempt.
  const { host } = await mount(PopupPage, { leave })
  host.querySelector<HTMLElement>('.shade')!.click()
  goBack()
  expect(leave).toHaveBeenCalledTimes(2)
  // The back key was used up by the pop-up and did not remove the page under it.
  expect(stackRoutes()).toHaveLength(1)
})

test('the text area counts, encourages and grows', async () => {
  const props: Record<string, unknown> = reactive({
    value: '',
    maxlength: '-1',
    max: 70,
    dynamic: true,
    autoHeight: true,
    'onUpdate:value': (text: string) => (props.value = text),
  })
  const { host } = await mount(MotoTextarea, props)
  expect(host.textContent).toContain('发布100字+图片+标题')
  const field = host.querySelector('textarea')!
  const before = field.offsetHeight
  // 63 characters are 37 short of the 100 that the hint asks for, and still below the max of 70,
  // so the count isn't marked as over.
  field.value = '骑'.repeat(63)
  field.dispatchEvent(new Event('input'))
  await nextTick()
  expect(host.textContent).toContain('再输入37个字')
  expect(host.querySelector('.over')).toBeNull()
  expect(field.offsetHeight).toBeGreaterThan(2 * before)
  // Set from outside rather than typed, so the count must follow the prop too. 100 is past the max
  // of 70.
  props.value = '骑'.repeat(100)
  await nextTick()
  expect(host.textContent).not.toContain('热门')
  expect(host.querySelector('.over')!.textContent).toBe('100')
  // A long run without spaces must break into lines: the field stays within the window and grows
  // until nothing is hidden.
  props.value = `https://example.com/${'x'.repeat(200)}`
  await nextTick()
  expect(field.offsetWidth).toBeLessThanOrEqual(innerWidth)
  expect(field.scrollHeight).toBeLessThanOrEqual(field.offsetHeight)
})

test.each([
  ['transparent', false],
  ['white', true],
])('a %s bar takes the taps beside its keys: %s', async (mode, takes) => {
  const { host } = await mount(MotoNavMy, { title: '我的', mode })
  // Asks the browser which element lies on top at the middle of the given one, and whether that
  // belongs to the bar.
  const isHit = (selector: string) => {
    const { x, y, width, height } = host.querySelector(selector)!.getBoundingClientRect()
    const hit = document.elementFromPoint(x + width / 2, y + height / 2)
    return !!hit?.closest('[data-nav]')
  }
  // The key must be hit in both modes. Polling it first also makes sure that the bar is laid out
  // before the title is tested.
  await expect.poll(() => isHit('[aria-label=设置]')).toBe(true)
  expect(isHit('h1')).toBe(takes)
})
