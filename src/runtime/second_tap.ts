// ms and px within which phones see a double tap
const moment = 300
const near = 30

let last: { surface?: EventTarget; x: number; y: number; at: number } | undefined
// Whoever has written something taps anew.
document.addEventListener('input', () => (last = undefined), true)

/** Whether the finger taps the same spot again, and another page or pop-up has come under it. */
export function isSecondTap(event: MouseEvent, layer: HTMLElement) {
  if (!event.detail) return false // a key or a screen reader
  const path = event.composedPath()
  const ground = path.includes(layer) ? layer : event.currentTarget!
  const surface = path[path.indexOf(ground) - 1]
  const { clientX: x, clientY: y, timeStamp: at } = event
  const again = last && at - last.at < moment && Math.hypot(x - last.x, y - last.y) < near
  if (again && last!.surface !== surface) return true
  last = { surface, x, y, at }
  return false
}
