// ms and px within which phones see a double tap
const moment = 300
const near = 30
/** ms more for a panel within the page, whose ground looks much like it */
const patience = 200

interface Tap {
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
const isGone = (key: Element) => !key.checkVisibility() || key.closest('[inert]') !== null

/**
 * Whether the finger taps the same spot again, and something else has come under it: another page or
 * pop-up, or what lay below a panel within the page.
 */
export function isSecondTap(event: MouseEvent, layer: HTMLElement) {
  if (!event.detail) return false // a key or a screen reader
  const path = event.composedPath()
  const ground = path.includes(layer) ? layer : event.currentTarget!
  const surface = path[path.indexOf(ground) - 1]
  const { clientX: x, clientY: y, timeStamp: at } = event
  if (last && Math.hypot(x - last.x, y - last.y) < near) {
    const { key, box } = last
    const isQuick = at - last.at < moment
    if (isQuick && last.surface !== surface) return true
    // A key that went alone, as in a row of chips, leaves its place to the next one.
    const isSoon = isQuick || (key?.parentElement && at - last.at < moment + patience)
    if (isSoon && key && !path.includes(key) && holds(box!, x, y) && isGone(key)) return true
  }
  const key = (event.target as Element).closest('button, a, label, [role]') ?? undefined
  last = { surface, key, box: key?.getBoundingClientRect(), x, y, at }
  return false
}
