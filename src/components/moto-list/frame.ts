import { computed, inject, onScopeDispose, watch, type InjectionKey, type Ref } from 'vue'

/** A header and the lists below it share one scroller, so that no gesture stops at the seam. */
export interface ScrollFrame {
  scroller: Ref<HTMLElement | null>
  /** px that scroll away before the tabs stay under the bar. */
  headHeight: Ref<number>
}
export const frameKey: InjectionKey<ScrollFrame> = Symbol('scroll frame')

/** One panel of a pager; lists in hidden panels stay quiet. */
export interface Panel {
  active: Ref<boolean>
}
export const panelKey: InjectionKey<Panel> = Symbol('panel')

/** False while another panel of the pager is shown; players and lists heed it. */
export const usePanelActive = () => inject(panelKey, undefined)?.active ?? computed(() => true)

/** The element that scrolls a list: the frame's, or its own. */
export const useScroller = (own: Ref<HTMLElement | null>) =>
  inject(frameKey, undefined)?.scroller ?? own

interface ScrollWatch {
  /** px before the end. */
  threshold: () => number
  reached: () => void
  scrolled: (top: number) => void
}

/**
 * Tells once that the end is near, then not again before `rearm`. A page that doesn't fill the view
 * is followed by the next one without a gesture; after the end only a new gesture counts.
 */
export function useBottom(
  scroller: Ref<HTMLElement | null>,
  { threshold, reached, scrolled }: ScrollWatch,
) {
  const panel = inject(panelKey, undefined)
  let armed = false

  const isNear = (el: HTMLElement) =>
    el.clientHeight > 0 && el.scrollHeight - el.scrollTop - el.clientHeight <= threshold()

  function check() {
    const el = scroller.value
    if (!armed || !el || panel?.active.value === false || !isNear(el)) return
    armed = false
    reached()
  }
  let before = 0
  const onScroll = () => {
    const top = scroller.value!.scrollTop
    scrolled(top)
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
    rearm(again: boolean) {
      armed = true
      // The new rows must stand before their height counts.
      if (again) requestAnimationFrame(check)
    },
  }
}
