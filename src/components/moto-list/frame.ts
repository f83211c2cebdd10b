import { inject, onScopeDispose, watch, type InjectionKey, type Ref } from 'vue'
import { usePanelActive } from '@/common/screen/panel'

export { panelKey, usePanelActive } from '@/common/screen/panel'

/** A header and the lists below it share one scroller, so that no gesture stops at the seam. */
interface ScrollFrame {
  scroller: Ref<HTMLElement | null>
  /** px that scroll away before the tabs stay under the bar. */
  headHeight: Ref<number>
  /** Stays under the bar; lists below put the tabs of the shown panel there. */
  tabs?: Ref<HTMLElement | null>
}
export const frameKey: InjectionKey<ScrollFrame> = Symbol('scroll frame')

/** Ends the header; panels put their upper parts there. */
export const upperKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('upper part')

/** The element that scrolls a list: the frame's, or its own. */
export const useScroller = (own: Ref<HTMLElement | null>) =>
  inject(frameKey, undefined)?.scroller ?? own

/** Whether a key back to the top is worth showing. */
export const isFarDown = (top: number) => top > 100

export const nextFrame = () => new Promise(requestAnimationFrame)

/**
 * When the end is reported next:
 * - now: at once where the rider is near it, since new rows may not fill the screen
 * - onScroll: when he scrolls towards it
 * - onReturn: when he comes back to it from further up
 */
export type NextReport = 'now' | 'onScroll' | 'onReturn'

export interface ScrollWatch {
  /** How near is near, in px. */
  threshold: () => number
  reached: () => void
  scrolled: (top: number) => void
}

/** Reports once that the rider is near the end, then nothing until `reportAgain`. */
export function useBottom(
  scroller: Ref<HTMLElement | null>,
  { threshold, reached, scrolled }: ScrollWatch,
) {
  const isInFront = usePanelActive()
  let nextReport: NextReport | undefined

  const isNearEnd = (el: HTMLElement) =>
    el.clientHeight > 0 && el.scrollHeight - el.scrollTop - el.clientHeight <= threshold()

  function reportIfNear() {
    if (!scroller.value || !isInFront.value || !isNearEnd(scroller.value)) return
    nextReport = undefined
    reached()
  }
  // A panel aside loads no more than its first page, which may not fill it.
  watch(isInFront, () => nextReport === 'now' && reportIfNear(), { flush: 'post' })

  let lastTop = 0
  function onScroll() {
    const el = scroller.value
    // A list that has gone still hears of its last scroll.
    if (!el) return
    const top = el.scrollTop
    scrolled(top)
    if (nextReport === 'onReturn' && !isNearEnd(el)) nextReport = 'onScroll'
    // A list that gets shorter scrolls up by itself, and the rider has not come to its end.
    const isTowardsEnd = top > lastTop
    lastTop = top
    if (isTowardsEnd && (nextReport === 'now' || nextReport === 'onScroll')) reportIfNear()
  }
  // Rows may turn out lower than estimated, and then nothing is left to scroll.
  const sizes = new ResizeObserver(() => nextReport === 'now' && reportIfNear())
  const unwatch = watch(
    scroller,
    (el, old) => {
      sizes.disconnect()
      for (const part of el?.children ?? []) sizes.observe(part)
      old?.removeEventListener('scroll', onScroll)
      el?.addEventListener('scroll', onScroll, { passive: true })
    },
    { immediate: true, flush: 'post' },
  )
  onScopeDispose(() => {
    unwatch()
    sizes.disconnect()
    scroller.value?.removeEventListener('scroll', onScroll)
  })

  return {
    async reportAgain(when: NextReport) {
      // Waits until the change is drawn: heights and scroll events before that mislead.
      await nextFrame()
      await nextFrame()
      nextReport = when
      if (when === 'now') reportIfNear()
    },
  }
}
