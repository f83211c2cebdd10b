import { useLater } from './later'

/**
 * Handlers of an element on which a finger can rest: `<div v-on="press">`. The finger that lifts
 * doesn't tap what has opened below it meanwhile.
 */
export function useLongPress(act: () => void) {
  const later = useLater()
  let from = { x: 0, y: 0 }
  let hasActed = false

  return {
    pointerdown({ clientX: x, clientY: y }: PointerEvent) {
      from = { x, y }
      hasActed = false
      later(400, () => {
        hasActed = true
        act()
      })
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - from.x, clientY - from.y) > 10) later.cancel()
    },
    pointerup: later.cancel,
    pointercancel: later.cancel,
    contextmenu: (event: Event) => event.preventDefault(),
    touchend: (event: Event) => hasActed && event.preventDefault(),
  }
}
