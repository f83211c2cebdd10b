/*
 * Checks three kinds of tab strip for what they mark, what they report and how far they scroll.
 * The marked tab is read from `aria-selected`, and positions are measured in the browser. Taps and
 * changes of `current` by the page both move the mark, and the strip has to follow.
 */
import { nextTick, reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import MotoTabs from '@/components/moto-tabs/moto-tabs.vue'
import MotoTabsButtom from '@/components/moto-tabs/moto-tabs-buttom.vue'
import MotoTabsModel from '@/components/moto-tabs/moto-tabs-model.vue'
import { mount } from './mount'

/**
 * Eight names of five letters each, meant to be wider together than the strip.
 */
const tabs = [...'春夏秋冬东南西北'].map((letter) => ({ name: letter.repeat(5), select: letter }))
const current = (host: HTMLElement) =>
  [...host.querySelectorAll('[role=tab]')].findIndex(
    (tab) => tab.getAttribute('aria-selected') === 'true',
  )

test('chips report the first choice by themselves, and each tap, also the same again', async () => {
  const onSelect = vi.fn()
  const { host } = await mount(MotoTabsButtom, { tabs, current: 1, onSelect })
  const third = host.querySelectorAll<HTMLElement>('[role=tab]')[2]!
  third.click()
  third.click()
  await nextTick()
  // The first call comes without a tap, from `current`. The second tap on the same tab is reported
  // as well.
  expect(onSelect.mock.calls).toEqual([[1], [2], [2]])
  expect(current(host)).toBe(2)
})

test('tabs mark a tap at once and follow the page', async () => {
  const props = reactive({ list: tabs, current: 0, onChange: vi.fn() })
  const { host } = await mount(MotoTabs, props)
  host.querySelectorAll<HTMLElement>('[role=tab]')[3]!.click()
  await nextTick()
  expect(current(host)).toBe(3)
  expect(props.onChange).toHaveBeenCalledWith({ index: 3 })
  // The page has the last word: its value replaces the tab that was tapped.
  props.current = 5
  await nextTick()
  expect(current(host)).toBe(5)
})

test('section tabs keep two tabs in sight before the current one', async () => {
  const props = reactive({ tabs, current: 0 })
  const { host } = await mount(MotoTabsModel, props)
  const strip = host.querySelector('[role=tablist]')!
  const left = (tab: number) => Math.round(strip.children[tab]!.getBoundingClientRect().left)
  props.current = 4
  // With tab 4 current, tabs 2 and 3 stay visible, so tab 2 stands at the left edge. Tab 1 has
  // fewer than two before it, so the strip goes back to its start.
  await expect.poll(() => left(2)).toBe(0)
  props.current = 1
  await expect.poll(() => strip.scrollLeft).toBe(0)
})

test.each([
  [MotoTabs, 'list'],
  [MotoTabsModel, 'tabs'],
])(
  'a page that opens at a far tab has it in sight, also when the tabs come later',
  async (strip, list) => {
    // The strip is mounted empty with `current` already at 6, so it must scroll when the tabs
    // arrive, not just when `current` changes.
    const props = reactive({ [list]: [] as typeof tabs, current: 6 })
    const { host } = await mount(strip, props)
    props[list] = tabs
    const end = () => host.querySelector('[aria-selected=true]')?.getBoundingClientRect().right
    await expect.poll(end).toBeLessThan(innerWidth)
  },
)
