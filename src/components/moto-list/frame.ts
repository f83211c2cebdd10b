import { inject, onScopeDispose, watch, type InjectionKey, type Ref } from 'vue'
import { usePanelActive } from '@/common/panel'

export { panelKey, usePanelActive } from '@/common/panel'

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

/**
 * When the end counts again: as soon as the rows stand, at the next scroll towards it, or at the
 * next arrival from further up.
 */
export type Rearm = 'now' | 'scroll' | 'arrival'

/** The way back to the top is worth a key. */
export const isFarDown = (top: number) => top > 100

export const nextFrame = () => new Promise(requestAnimationFrame)

export interface ScrollWatch {
  /** px before the end. */
  threshold: () => number
  reached: () => void
  scrolled: (top: number) => void
}

/** Tells once that the end is near, then not again before `rearm`. */
export function useBottom(
  scroller: Ref<HTMLElement | null>,
  { threshold, reached, scrolled }: ScrollWatch,
) {
  const active = usePanelActive()
  let armed: Rearm | undefined

  const isNear = (el: HTMLElement) =>
    el.clientHeight > 0 && el.scrollHeight - el.scrollTop - el.clientHeight <= threshold()

  function check() {
    const el = scroller.value
    if (!armed || armed === 'arrival' || !el || !active.value || !isNear(el)) return
    armed = undefined
    reached()
  }
  // A panel aside loads no more than its first page, which may not fill it.
  watch(active, () => armed === 'now' && check(), { flush: 'post' })

  let before = 0
  const onScroll = () => {
    const el = scroller.value
    // A page that closes is told of its last scrolling afterwards.
    if (!el) return
    const top = el.scrollTop
    scrolled(top)
    if (armed === 'arrival' && !isNear(el)) armed = 'scroll'
    // A list that gets shorter scrolls up by itself: that is no arrival at the end.
    if (top > before) check()
    before = top
  }
  const unwatch = watch(
    scroller,
    (el, old) => {
      old?.removeEventListener('scroll', onScroll)
      el?.addEventListener('scroll', onScroll, { passive: true })
    },
    { immediate: true, flush: 'post' },
  )
  onScopeDispose(() => {
    unwatch()
    scroller.value?.removeEventListener('scroll', onScroll)
  })

  return {
    async rearm(when: Rearm) {
      // Until what changed stands, its height doesn't count, nor does the scrolling that it causes.
      await nextFrame()
      await nextFrame()
      armed = when
      if (when === 'now') check()
    },
  }
}
