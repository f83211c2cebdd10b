/*
 * Checks that `useSectionTabs` keeps a tapped section at the top of its scrolling column while
 * those above it grow.
 */
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import { useSectionTabs } from '@/components/base/section_tabs'
import { mount, settled } from './mount'

test('a tab that was tapped keeps its section in front while those above it come', async () => {
  const heights = ref([900, 0, 0, 900])
  let tabs!: ReturnType<typeof useSectionTabs>
  const { host } = await mount({
    setup() {
      const column = ref<HTMLElement | null>(null)
      tabs = useSectionTabs(column, { behavior: 'instant' })
      const section = (height: number) =>
        h('div', { 'data-section': '', style: { height: `${height}px` } })
      const style = 'height: 300px; overflow: auto'
      return () =>
        h('main', { ref: column, style, onScroll: tabs.follow }, heights.value.map(section))
    },
  })
  const column = host.querySelector('main')!
  tabs.show(2)
  for (const height of [200, 500, 800]) {
    heights.value = [900, height, height, 900]
    // So do browsers that keep what is in sight.
    column.scrollTop += 100
    await settled(() => column.scrollTop, 100)
    expect(tabs.current.value).toBe(2)
    // Sections 0 and 1 lie above, so at a height of 200 the target is 900 + 200 = 1100.
    expect(column.scrollTop).toBe(900 + height)
  }
  // This event ends the hold on section 2, so the scroll to the top may select tab 0.
  dispatchEvent(new Event('statusTap'))
  column.scrollTop = 0
  await expect.poll(() => tabs.current.value).toBe(0)
})
