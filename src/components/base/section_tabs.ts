import { onScopeDispose, ref, type Ref } from 'vue'

/**
 * Tabs over a column of sections, its children marked `data-section`. The tab of the section in
 * front is current; one that was tapped stays so until a finger takes the column again.
 */
export function useSectionTabs(
  column: Readonly<Ref<HTMLElement | null>>,
  {
    /** px of the column that bars cover. */
    covered = (): number => 0,
    /** After an instant jump the section also keeps its place while those above it still grow. */
    behavior = 'smooth' as ScrollBehavior,
  } = {},
) {
  const current = ref(0)
  let wasTapped = false

  /** px from the column's start to each section. */
  function sectionTops() {
    const start = column.value!.getBoundingClientRect().top - column.value!.scrollTop
    // Panels out of sight have sections of their own.
    const panel = column.value!.closest('[inert]')
    return [...column.value!.querySelectorAll('[data-section]')]
      .filter((section) => section.closest('[inert]') === panel)
      .map((section) => {
        const isHidden = !section.getClientRects().length
        return isHidden ? Infinity : section.getBoundingClientRect().top - start
      })
  }

  function scrollToCurrent() {
    const top = sectionTops()[current.value]! - covered()
    column.value!.scrollTo({ top, behavior })
  }
  // Sections that are drawn late take another height than was kept for them.
  const growth = new ResizeObserver(() => {
    if (column.value && wasTapped) scrollToCurrent()
  })
  /** The rider moves the column himself. */
  const release = () => (wasTapped = false)
  addEventListener('statusTap', release)
  onScopeDispose(() => {
    growth.disconnect()
    removeEventListener('statusTap', release)
  })

  return {
    current,
    show(index: number) {
      wasTapped = true
      current.value = index
      scrollToCurrent()
      if (behavior === 'instant') for (const child of column.value!.children) growth.observe(child)
    },
    release,
    /** The column has scrolled. */
    follow() {
      // Browsers scroll too, to keep what is in sight while the sections above it grow. A column that
      // has gone still hears of its last scroll.
      if (wasTapped || !column.value) return
      const line = column.value.scrollTop + covered() + 10
      const index = sectionTops().findLastIndex((top) => top <= line)
      current.value = Math.max(0, index)
    },
  }
}
