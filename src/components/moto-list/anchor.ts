import { onMounted, onScopeDispose, type Ref } from 'vue'

interface AnchorOptions {
  /** px of the head that stay in sight: the bar within it. */
  bar?: () => number
  /**
   * Called with the new scroll place. The scroller needs `overflow-anchor: none`, or browsers move
   * first.
   */
  moved?: (top: number) => void
}

type Part = Readonly<Ref<HTMLElement | null>>

/**
 * Keeps the rows in sight where they are when the head above them grows; iPhones don't. A list that
 * the rider was led to stays under the bar until he moves, whatever comes late above or in it.
 */
export function useAnchor(
  scroller: Part,
  head: Part,
  { bar = () => 0, moved }: AnchorOptions = {},
) {
  const browserKeepsRows = !moved && CSS.supports('overflow-anchor: auto')
  /** px of the head, when it was last measured. */
  let height = 0
  let lastScrollTop = 0
  /** The rider was led to the list and hasn't moved since. */
  let isLed = false

  const heightOf = () => head.value!.getBoundingClientRect().height

  /** Scrolls by as much as the head has grown, unless some of it is still in sight. */
  function keepRows(el: HTMLElement, heightBefore: number) {
    const growth = height - heightBefore
    // When the head gets shorter, the browser has pulled the list back already.
    const top = growth < 0 ? lastScrollTop : el.scrollTop
    const isHeadAway = top > 0 && top >= heightBefore - bar() - 1
    if (!growth || !isHeadAway) return
    el.scrollTop = top + growth
    moved?.(el.scrollTop)
  }

  const observer = new ResizeObserver(() => {
    const el = scroller.value
    if (!el?.clientHeight || !head.value) return
    const heightBefore = height
    height = heightOf()
    if (isLed) el.scrollTop = height - bar()
    else if (!browserKeepsRows) keepRows(el, heightBefore)
  })
  onMounted(() => {
    if (head.value) observer.observe(head.value)
    // Not through the ref: a list that has gone still hears of its last scroll.
    const el = scroller.value
    el?.addEventListener('scroll', () => (lastScrollTop = el.scrollTop), { passive: true })
  })

  const onMove = () => (isLed = false)
  const moves = ['pointerdown', 'wheel', 'statusTap']
  for (const move of moves) addEventListener(move, onMove, { capture: true, passive: true })
  onScopeDispose(() => {
    observer.disconnect()
    for (const move of moves) removeEventListener(move, onMove, { capture: true })
  })

  return {
    leadToList() {
      if (!scroller.value || !head.value) return
      isLed = true
      scroller.value.scrollTop = heightOf() - bar()
      // A list without rows may be too short to reach the bar: it goes there once more with them.
      observer.observe(head.value.nextElementSibling!)
    },
  }
}
