import type { Page } from './page'
import { system } from './system'

const edge = 20

/** On iOS the page follows a finger that starts at the left edge, and closes when let go far out. */
export function swipeBack(host: HTMLElement, page: Page) {
  let start: Touch | undefined
  let moved = 0

  host.addEventListener(
    'touchstart',
    (event) => {
      const touch = event.touches[0]!
      const free = system.platform === 'ios' && event.touches.length === 1
      start = free && touch.clientX < edge && !page.backHandlers.length ? touch : undefined
      moved = 0
    },
    { passive: true },
  )
  host.addEventListener(
    'touchmove',
    (event) => {
      if (!start) return
      const touch = event.touches[0]!
      const x = touch.clientX - start.clientX
      if (!moved && Math.abs(touch.clientY - start.clientY) > x) return (start = undefined)
      moved = Math.max(0, x)
      if (event.cancelable) event.preventDefault()
      host.style.transform = `translateX(${moved}px)`
    },
    { passive: false },
  )
  const end = () => {
    if (!start) return
    start = undefined
    host.style.transform = ''
    if (moved > system.width / 3) page.close('none')
  }
  host.addEventListener('touchend', end)
  host.addEventListener('touchcancel', end)
}
