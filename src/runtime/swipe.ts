import { entered, goBack, reveal } from './navigation'
import type { Page } from './page'
import { system } from './system'
import { followTouch } from './touch'

/** The gesture begins within so many px of the left edge. */
const edge = 20
/** px per ms: a flick needs no distance. */
const fast = 0.5

/** The page follows a finger that starts at the left edge, as on every iPhone. */
export function swipeBack(host: HTMLElement, page: Page) {
  let start: { x: number; y: number; at: number } | undefined
  let moved = 0

  host.addEventListener(
    'touchstart',
    (event) => {
      const { touches, timeStamp: at } = event
      const { clientX: x, clientY: y } = touches[0]!
      start = touches.length === 1 && x < edge ? { x, y, at } : undefined
      moved = 0
      if (start) followTouch(event, { end })
    },
    { passive: true },
  )
  host.addEventListener(
    'touchmove',
    (event) => {
      if (!start) return
      const { clientX, clientY } = event.touches[0]!
      const x = clientX - start.x
      if (!moved) {
        if (Math.abs(clientY - start.y) > x) return (start = undefined)
        reveal(page)
      }
      moved = Math.max(1, x)
      if (event.cancelable) event.preventDefault()
      // A page with something to close or to ask stays where it is.
      if (!page.backHandlers.length) host.style.transform = `translateX(${moved}px)`
    },
    // Ahead of the shades of pop-ups, which keep the event to themselves.
    { passive: false, capture: true },
  )

  async function end({ timeStamp }: TouchEvent) {
    if (!start || !moved) return
    const leaves = moved > system.width / 3 || moved / (timeStamp - start.at) > fast
    start = undefined
    const from = host.style.transform
    if (from) {
      const to = leaves ? 'translateX(100%)' : 'none'
      const slide = host.animate([{ transform: from }, { transform: to }], 200)
      host.style.transform = leaves ? to : ''
      await slide.finished.catch(() => {})
      if (leaves) return page.close('none')
    }
    entered(page)
    if (leaves) goBack()
  }
}
