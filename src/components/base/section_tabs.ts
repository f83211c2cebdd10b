import { ref, type Ref } from 'vue'

/**
 * Tabs that follow a column of sections, its children marked `data-section`. A tap on a tab scrolls
 * there and stays marked until a finger takes the column again.
 */
export function useSectionTabs(column: Readonly<Ref<HTMLElement | null>>) {
  const current = ref(0)
  let isLed = false
  const sections = () => [...column.value!.querySelectorAll<HTMLElement>('[data-section]')]

  return {
    current,
    show(index: number) {
      isLed = true
      current.value = index
      column.value!.scrollTo({ top: sections()[index]!.offsetTop, behavior: 'smooth' })
    },
    release: () => (isLed = false),
    follow() {
      if (isLed) return
      const line = column.value!.scrollTop + 10
      current.value = Math.max(
        0,
        sections().findLastIndex(({ offsetTop }) => offsetTop <= line),
      )
    },
  }
}
