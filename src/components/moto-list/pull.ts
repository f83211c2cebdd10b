import { onScopeDispose, shallowReactive, watch, type Ref } from 'vue'
import { followTouch } from '@/runtime'

interface PullOptions {
  track: Readonly<Ref<HTMLElement | null>>
  scroller: () => HTMLElement | null
  /** px to be pulled before letting go refreshes. */
  goal: () => number
  refresh: () => void
}

/** Beyond the goal the content follows the finger less and less. */
function follow(way: number, goal: number) {
  if (way <= goal) return way
  return way < 2 * goal ? (way + goal) / 2 : goal + way / 4
}

/** Lets a finger pull the content down when it stands at its top. */
export function usePull({ track, scroller, goal, refresh }: PullOptions) {
  const pull = shallowReactive({ distance: 0, begun: false, held: false, loading: false })
  /** Where the pull began. */
  let origin: Touch | undefined
  /** Unknown until the finger has moved far enough to tell. */
  let isAcross: boolean | undefined

  function setOrigin({ touches }: TouchEvent) {
    origin = !pull.loading && scroller()?.scrollTop === 0 ? touches[0] : undefined
    isAcross = undefined
  }
  function start(event: TouchEvent) {
    setOrigin(event)
    followTouch(event, { end })
  }

  function move(event: TouchEvent) {
    // The finger may have scrolled to the top just now.
    if (!origin) return setOrigin(event)
    const x = event.touches[0]!.clientX - origin.clientX
    const y = event.touches[0]!.clientY - origin.clientY
    if (Math.max(Math.abs(x), Math.abs(y)) > 10) isAcross ??= Math.abs(x) > Math.abs(y)
    if (isAcross !== false || (y <= 0 && !pull.distance)) return
    if (event.cancelable) event.preventDefault()
    Object.assign(pull, { begun: true, held: true, distance: follow(Math.max(0, y), goal()) })
  }

  let timer: ReturnType<typeof setTimeout> | undefined
  function end() {
    origin = undefined
    pull.held = false
    if (pull.loading) return
    pull.loading = pull.distance >= goal()
    pull.distance = pull.loading ? goal() : 0
    if (!pull.loading) return
    refresh()
    timer = setTimeout(() => Object.assign(pull, { distance: 0, loading: false }), 300)
  }
  onScopeDispose(() => clearTimeout(timer))

  // Listens only at the top, since the browser delays scrolling for such a listener.
  watch(
    scroller,
    (el, _, onCleanup) => {
      if (!el || !track.value) return
      const content = track.value
      let listens = false
      const listen = (isAtTop: boolean) => {
        if (isAtTop === listens) return
        listens = isAtTop
        if (listens) content.addEventListener('touchmove', move, { passive: false })
        else content.removeEventListener('touchmove', move)
      }
      const scrolled = () => listen(el.scrollTop <= 0)
      listen(true)
      el.addEventListener('scroll', scrolled, { passive: true })
      onCleanup(() => {
        listen(false)
        el.removeEventListener('scroll', scrolled)
      })
    },
    { immediate: true, flush: 'post' },
  )
  return { pull, start }
}
