// ms and px within which phones see a double tap
const doubleTapTime = 300
const doubleTapDistance = 30
/** ms for a panel within the page, whose ground looks much like it */
const longerTime = 500

interface Tap {
  /** The page's content or the pop-up that was tapped. */
  surface?: EventTarget
  key?: Element
  /** Where the key was: it may have gone with the layer on which it stood. */
  box?: DOMRect
  x: number
  y: number
  at: number
}
let last: Tap | undefined
// Whoever has written something taps anew.
document.addEventListener('input', () => (last = undefined), true)

const holds = (box: DOMRect, x: number, y: number) =>
  x >= box.left && x <= box.right && y >= box.top && y <= box.bottom

/** A key that has only moved, as in a strip of tabs, leaves its place to others. */
const isGone = (key: Element) => !key.getClientRects().length || key.closest('[inert]') !== null

/** A pop-up that slides out still takes taps. */
const isLeaving = (target: EventTarget) =>
  target instanceof Element && target.matches('.van-popup[class*="-leave-active"]')

/**
 * Whether the finger taps the same spot again, and something else has come under it: another page or
 * pop-up, or what lay below a panel within the page. A pop-up that is closing takes no other taps.
 */
export function isSecondTap(event: MouseEvent, layer: HTMLElement) {
  const isFinger = event.detail > 0 // keys and screen readers send none
  if (!isFinger) return false
  const path = event.composedPath()
  if (path.some(isLeaving)) return true
  const ground = path.includes(layer) ? layer : event.currentTarget!
  const surface = path[path.indexOf(ground) - 1]
  const { clientX: x, clientY: y, timeStamp: at } = event
  if (last && Math.hypot(x - last.x, y - last.y) < doubleTapDistance) {
    const { key, box } = last
    const passed = at - last.at
    if (passed < doubleTapTime && last.surface !== surface) return true
    // A key that went alone, as in a row of chips, leaves its place to the next one.
    const wentAlone = !key?.parentElement
    const time = wentAlone ? doubleTapTime : longerTime
    const isOnFormerKey = key && !path.includes(key) && holds(box!, x, y)
    if (passed < time && isOnFormerKey && isGone(key)) return true
  }
  const key = (event.target as Element).closest('button, a, label, [role]') ?? undefined
  last = { surface, key, box: key?.getBoundingClientRect(), x, y, at }
  return false
}
