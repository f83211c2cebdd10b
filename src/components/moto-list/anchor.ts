import { onMounted, onScopeDispose, type Ref } from 'vue'

interface Anchored {
  /** px of the head that stay in sight: the bar within it. */
  bar?: () => number
  /** The list stands there now; browsers that would do it themselves leave it to this. */
  moved?: (top: number) => void
}

type Part = Readonly<Ref<HTMLElement | null>>

/**
 * Keeps the rows in sight where they are when the head above them grows; iPhones don't. A list that
 * the rider was led to stays under the bar until he moves, whatever comes late above or in it.
 */
export function useAnchor(scroller: Part, head: Part, { bar = () => 0, moved }: Anchored = {}) {
  const browserKeepsRows = !moved && CSS.supports('overflow-anchor: auto')
  let height = 0
  let lastScrollTop = 0
  /** The rider was led to the list and hasn't moved since. */
  let isLed = false

  const heightOf = () => head.value!.getBoundingClientRect().height

  const observer = new ResizeObserver(() => {
    const el = scroller.value
    if (!el?.clientHeight || !head.value) return
    const before = height
    height = heightOf()
    const growth = height - before
    // When the head gets shorter, the browser has pulled the list back already.
    const top = growth < 0 ? lastScrollTop : el.scrollTop
    if (isLed) el.scrollTop = height - bar()
    else if (!browserKeepsRows && growth && top && top >= before - bar() - 1) {
      el.scrollTop = top + growth
      moved?.(el.scrollTop)
    }
  })
  onMounted(() => {
    if (head.value) observer.observe(head.value)
    // The element itself: a page that closes is told of its last scrolling afterwards.
    const el = scroller.value
    el?.addEventListener('scroll', () => (lastScrollTop = el.scrollTop), { passive: true })
  })

  const letGo = () => (isLed = false)
  const moves = ['pointerdown', 'wheel', 'statusTap']
  for (const move of moves) addEventListener(move, letGo, { capture: true, passive: true })
  onScopeDispose(() => {
    observer.disconnect()
    for (const move of moves) removeEventListener(move, letGo, { capture: true })
  })

  return {
    leadToList() {
      if (!scroller.value || !head.value) return
      isLed = true
      scroller.value.scrollTop = heightOf() - bar()
      observer.observe(head.value.nextElementSibling!)
    },
  }
}
