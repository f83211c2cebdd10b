import { inject, onMounted, onScopeDispose } from 'vue'
import { useSectionTabs } from '@/components/base/section_tabs'
import { frameKey, usePanelActive } from '@/components/moto-list/frame'

/** `useSectionTabs` for a panel that shares its scroller with others. */
export function usePanelSections(
  /** px of the scroller that bars cover. */
  covered: () => number,
  /** Whether the tabs follow the scrolling yet. */
  follows = () => true,
) {
  const { scroller, headHeight } = inject(frameKey)!
  const active = usePanelActive()
  const sections = useSectionTabs(scroller, { covered, behavior: 'instant' })

  const listeners = new AbortController()
  onMounted(() => {
    const listen = (event: string, act: () => void) =>
      scroller.value!.addEventListener(event, act, { passive: true, signal: listeners.signal })
    listen('scroll', () => {
      if (active.value && follows()) sections.follow()
    })
    listen('touchstart', sections.release)
    listen('wheel', sections.release)
  })
  onScopeDispose(() => listeners.abort())
  return { ...sections, scroller, headHeight }
}
