import { ref, type Ref } from 'vue'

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

  return {
    current,
    show(index: number) {
      isLed = true
      current.value = index
      let frames = 10
      const go = () => {
        if (!column.value || !isLed || current.value !== index) return
        column.value.scrollTo({ top: places()[index]! - covered(), behavior })
        // Rows that come near for the first time take another height than was kept for them.
        if (behavior === 'instant' && frames--) requestAnimationFrame(go)
      }
      go()
    },
    release: () => (isLed = false),
    follow() {
      if (isLed) return
      const line = column.value!.scrollTop + covered() + 10
      const index = places().findLastIndex((place) => place <= line)
      current.value = Math.max(0, index)
    },
  }
}
