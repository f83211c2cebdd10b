import { onScopeDispose, ref, type Ref } from 'vue'

/**
 * Tabs that follow a column of sections, its children marked `data-section`. A tap on a tab scrolls
 * there and stays marked until a finger takes the column again.
 */
export function useSectionTabs(
  column: Readonly<Ref<HTMLElement | null>>,
  {
    /** px of the column that bars cover. */
    covered = (): number => 0,
    behavior = 'smooth' as ScrollBehavior,
  } = {},
) {
  const current = ref(0)
  let isLed = false
  let ledTo = 0
  /** px of the column above each section, beyond all for a hidden one. */
  function places() {
    const from = column.value!.getBoundingClientRect().top - column.value!.scrollTop
    const sections = [...column.value!.querySelectorAll('[data-section]')]
    // Panels aside have sections of their own.
    const here = column.value!.closest('[inert]')
    return sections
      .filter((section) => section.closest('[inert]') === here)
      .map((section) =>
        section.getClientRects().length ? section.getBoundingClientRect().top - from : Infinity,
      )
  }

  function go() {
    const top = places()[current.value]! - covered()
    column.value!.scrollTo({ top, behavior })
    ledTo = column.value!.scrollTop
  }
  // What comes late, or near for the first time, takes another height than was kept for it.
  const growth = new ResizeObserver(() => column.value && isLed && go())
  onScopeDispose(() => growth.disconnect())

  return {
    current,
    show(index: number) {
      isLed = true
      current.value = index
      go()
      if (behavior === 'instant') for (const child of column.value!.children) growth.observe(child)
    },
    release: () => (isLed = false),
    follow() {
      // Something else may have scrolled it, such as a tap on the status bar.
      if (behavior === 'instant' && Math.abs(column.value!.scrollTop - ledTo) > 1) isLed = false
      if (isLed) return
      const line = column.value!.scrollTop + covered() + 10
      const index = places().findLastIndex((place) => place <= line)
      current.value = Math.max(0, index)
    },
  }
}
