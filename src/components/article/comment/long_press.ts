import { onScopeDispose } from 'vue'

/**
 * Handlers of an element on which a finger can rest: `<div v-on="press">`. The finger that lifts
 * doesn't tap what has opened below it meanwhile.
 */
export function useLongPress(act: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let from = { x: 0, y: 0 }
  let held = false
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop)

  return {
    pointerdown({ clientX: x, clientY: y }: PointerEvent) {
      from = { x, y }
      held = false
      stop()
      timer = setTimeout(() => {
        held = true
        act()
      }, 400)
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - from.x, clientY - from.y) > 10) stop()
    },
    pointerup: stop,
    pointercancel: stop,
    contextmenu: (event: Event) => event.preventDefault(),
    touchend: (event: Event) => held && event.preventDefault(),
  }
}
