import { useLater } from '../timing/later'

/** ms */
const pressTime = 400

/**
 * Handlers of an element on which a finger can rest: `<div v-on="press">`. The finger that lifts
 * doesn't tap what has opened below it meanwhile.
 */
export function useLongPress(act: () => void) {
  const later = useLater()
  let from = { x: 0, y: 0, at: 0 }
  let hasActed = false
  function hold() {
    later.cancel()
    hasActed = true
    act()
  }

  return {
    pointerdown({ clientX: x, clientY: y, timeStamp: at }: PointerEvent) {
      from = { x, y, at }
      hasActed = false
      later(pressTime, hold)
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - from.x, clientY - from.y) > 10) later.cancel()
    },
    pointerup({ timeStamp }: PointerEvent) {
      // A busy phone tells that the finger has lifted before it tells that the time is over.
      if (later.waits() && timeStamp - from.at >= pressTime) hold()
      later.cancel()
    },
    pointercancel: later.cancel,
    contextmenu: (event: Event) => event.preventDefault(),
    touchend: (event: Event) => hasActed && event.preventDefault(),
    // A mouse clicks all the same; on a busy machine before anything has opened.
    clickCapture(event: Event) {
      if (hasActed) event.stopImmediatePropagation()
      hasActed = false
    },
  }
}
