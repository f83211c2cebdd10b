/*
 * Drives the pager with made-up touch events and scripted scrolling, and checks which panel it
 * reports through its model. `pagerOf` mounts it under a small parent whose ref takes the updates
 * and hands them back, so a test can both read the index and set it. The first test leads one
 * pager through a chain of cases, each starting from the panel where the one before ended, so
 * their order matters.
 */
import { expect, test, vi } from 'vitest'
import { h, ref, type VNode } from 'vue'
import MotoPager from '@/components/moto-list/moto-pager.vue'
import { mount } from './mount'

async function pagerOf(panel: () => VNode, count = 2) {
  const current = ref(0)
  const { host } = await mount({
    render: () =>
      h(
        MotoPager as any,
        {
          modelValue: current.value,
          'onUpdate:modelValue': (panel: number) => (current.value = panel),
          count,
          style: 'height: 300px',
        },
        { default: panel },
      ),
  })
  // It finds its place in the first frame.
  await new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))
  return { current, host, pager: host.querySelector<HTMLElement>('.pager')! }
}

function touch(type: string, target: Element) {
  const finger = new Touch({ identifier: 1, target, clientX: 50, clientY: 50 })
  // `touches` lists the fingers still on the screen, so a lifted one leaves it empty.
  const touches = type === 'touchend' ? [] : [finger]
  target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true }))
}

test('a swipe counts though what the finger touched has gone meanwhile', async () => {
  const waiting = ref(true)
  const { current, host, pager } = await pagerOf(() =>
    waiting.value ? h('i', 'waiting') : h('p', 'rows'),
  )
  const touched = host.querySelector('i')!
  touch('touchstart', touched)
  waiting.value = false
  await expect.poll(() => touched.isConnected).toBe(false)
  // Touch events keep going to the element where the touch began. Once that is out of the document
  // they no longer bubble up to the pager.
  touch('touchmove', touched)
  pager.scrollTo({ left: pager.clientWidth })
  await new Promise((done) => setTimeout(done, 150))
  // The panels have moved a full width, but the finger is still down, so nothing is reported yet.
  expect(current.value).toBe(0)

  touch('touchend', touched)
  await expect.poll(() => current.value).toBe(1)

  // A busy phone tells of the way back in two jumps.
  pager.style.scrollSnapType = 'none'
  for (const type of ['touchstart', 'touchmove', 'touchend']) touch(type, pager)
  pager.scrollTo({ left: pager.clientWidth * 0.7 })
  await new Promise((done) => setTimeout(done, 150))
  pager.scrollTo({ left: 0 })
  await expect.poll(() => current.value).toBe(0)

  // Or of the whole swipe long after the finger has lifted, with the next frame.
  const frames: FrameRequestCallback[] = []
  // Frames are held back here and run by hand after the scroll. The real function returns first,
  // so that a callback asking for a further frame gets one.
  const frame = vi
    .spyOn(window, 'requestAnimationFrame')
    .mockImplementation((act) => frames.push(act))
  for (const type of ['touchstart', 'touchmove', 'touchend']) touch(type, pager)
  await new Promise((done) => setTimeout(done, 150))
  pager.scrollTo({ left: pager.clientWidth })
  frame.mockRestore()
  frames.forEach((act) => act(0))
  await expect.poll(() => current.value).toBe(1)

  // Or it begins to scroll only when nobody expects it any more.
  for (const type of ['touchstart', 'touchmove', 'touchend']) touch(type, pager)
  await new Promise((done) => setTimeout(done, 300))
  pager.scrollTo({ left: 0 })
  await expect.poll(() => current.value).toBe(0)

  // A field that takes the focus moves the panels too, and they come back.
  pager.dispatchEvent(new FocusEvent('focusin', { bubbles: true }))
  // No touch came before this scroll, so the pager goes back to the panel that the model names.
  pager.scrollTo({ left: pager.clientWidth })
  await expect.poll(() => pager.scrollLeft).toBe(0)
  expect(current.value).toBe(0)
  current.value = 1
  await expect.poll(() => pager.scrollLeft).toBe(pager.clientWidth)

  // A tap on a tab holds, though the swipe before it still throws the panels about.
  for (const type of ['touchstart', 'touchmove', 'touchend']) touch(type, pager)
  current.value = 0
  await new Promise((done) => requestAnimationFrame(done))
  // The model already says 0, so this leftover movement must neither stay nor change the index.
  pager.scrollTo({ left: pager.clientWidth * 0.4, behavior: 'instant' })
  await expect.poll(() => pager.scrollLeft).toBe(0)
  expect(current.value).toBe(0)
})

test('a swipe leads to the next panel, though a busy phone has thrown it further', async () => {
  const { current, pager } = await pagerOf(() => h('p', 'rows'), 4)
  for (const type of ['touchstart', 'touchmove', 'touchend']) touch(type, pager)
  // Two widths in one swipe count as one panel: from 0 the pager settles at 1, not 2.
  pager.scrollTo({ left: pager.clientWidth * 2 })
  await expect.poll(() => pager.scrollLeft).toBe(pager.clientWidth)
  expect(current.value).toBe(1)
})

test('a finger that pauses on a web page has not left it yet', async () => {
  const { current, pager } = await pagerOf(() => h('iframe'))
  pager.style.scrollSnapType = 'none'
  pager.scrollTo({ left: pager.clientWidth * 0.6 })
  // Touches inside an iframe go to its own document, so the pager has the scroll position alone to
  // judge by. At 0.6 of a width it is past the middle but on no panel, and the index holds.
  await new Promise((done) => setTimeout(done, 200))
  expect(current.value).toBe(0)
  pager.scrollTo({ left: pager.clientWidth })
  await expect.poll(() => current.value).toBe(1)
})
