import { onMounted, onScopeDispose, type Ref } from 'vue'

interface Anchored {
  /** Where the part begins that stays in its place. */
  from: () => Element | null | undefined
  /** The list has been scrolled by so many px; browsers that would do it themselves leave it to this. */
  moved?: (distance: number) => void
}

/** Keeps the rows in sight where they are when something above them grows; iPhones don't. */
export function useAnchor(scroller: Ref<HTMLElement | null>, { from, moved }: Anchored) {
  if (!moved && CSS.supports('overflow-anchor: auto')) return
  let height: number | undefined

  const observer = new ResizeObserver(() => {
    const el = scroller.value
    const part = from()
    if (!el?.clientHeight || !part) return
    const above = part.getBoundingClientRect().top - el.getBoundingClientRect().top + el.scrollTop
    const grown = above - (height ?? above)
    height = above
    if (!grown || !el.scrollTop || el.scrollTop < above - grown) return
    el.scrollTop += grown
    moved?.(grown)
  })
  onMounted(() => {
    const part = from()
    for (const sibling of scroller.value?.children ?? []) {
      if (sibling === part) break
      observer.observe(sibling)
    }
  })
  onScopeDispose(() => observer.disconnect())
}
