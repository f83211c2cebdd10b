// ms and px within which phones see a double tap
const doubleTapTime = 300
const doubleTapDistance = 30

interface Tap {
  /** The page's content or the pop-up that was tapped. */
  surface?: EventTarget
  key?: Element
  x: number
  y: number
  at: number
}
let last: Tap | undefined
// After writing, every tap is a new one.
document.addEventListener('input', () => (last = undefined), true)

/** A key that has only moved, as in a strip of tabs, leaves its place to others. */
const isGone = (key: Element) => !key.getClientRects().length || key.closest('[inert]') !== null

/** A pop-up that slides out still takes taps. */
const isLeaving = (target: EventTarget) =>
  target instanceof Element && target.matches('.van-popup[class*="-leave-active"]')

/**
 * Whether a tap hits something that it wasn't meant for: a pop-up that is closing, or, as the second of
 * a double tap, what came under the finger when the first one opened, closed or removed something.
 */
export function isStrayTap(event: MouseEvent, layer: HTMLElement) {
  const isFinger = event.detail > 0 // keys and screen readers send none
  if (!isFinger) return false
  const path = event.composedPath()
  if (path.some(isLeaving)) return true
  const ground = path.includes(layer) ? layer : event.currentTarget!
  const surface = path[path.indexOf(ground) - 1]
  const { clientX: x, clientY: y, timeStamp: at } = event
  const isDoubleTap =
    last && at - last.at < doubleTapTime && Math.hypot(x - last.x, y - last.y) < doubleTapDistance
  if (isDoubleTap && (last!.surface !== surface || (last!.key && isGone(last!.key)))) return true
  const key = (event.target as Element).closest('button, a, label, [role]') ?? undefined
  last = { surface, key, x, y, at }
  return false
}
