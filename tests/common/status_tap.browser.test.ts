/*
 * Lays full-screen scrollers over each other in a real browser and sends statusTap to the window,
 * to see which of them scrolls.
 */
import { expect, test } from 'vitest'
import { followStatusTaps } from '@/common/start/status_tap'

test('a tap on the status bar leads the page in front to its top, no other and no pager', async () => {
  followStatusTaps()
  const page = () => {
    const scroller = document.createElement('div')
    scroller.style.cssText = 'position:fixed;inset:0;overflow:auto;background:#fff'
    scroller.innerHTML = '<p style="height:5000px">'
    document.body.append(scroller)
    scroller.scrollTop = 900
    return scroller
  }
  // Both cover the whole window, so the one appended last lies in front.
  const [below, front] = [page(), page()]
  dispatchEvent(new Event('statusTap'))
  await expect.poll(() => front.scrollTop).toBe(0)
  expect(below.scrollTop).toBe(900)

  const film = page()
  film.style.scrollSnapType = 'y mandatory'
  dispatchEvent(new Event('statusTap'))
  // Nothing may happen here, so there is nothing to poll for; a wrong scroll gets 300 ms to show
  // itself.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(film.scrollTop).toBe(900)
})
