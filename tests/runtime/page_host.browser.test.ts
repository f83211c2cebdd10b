/*
 * Scrolls a box in a mounted page, closes the page and counts the calls of its handler.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { mount } from '../components/mount'

test('a closed page hears of no scrolling any more', async () => {
  const onScroll = vi.fn()
  const { page, host } = await mount({
    render: () =>
      h('div', { style: 'height: 300px; overflow: auto', onScroll }, [
        h('div', { style: 'height: 900px' }),
      ]),
  })
  const scroller = host.querySelector('[style*=overflow]')!
  scroller.scrollTop = 100
  await expect.poll(() => onScroll.mock.calls.length).toBe(1)
  // The browser reports scrolling with a coming frame, so this event is still pending when the
  // page closes; two frames later it would have arrived.
  scroller.scrollTop = 200
  page.close()
  await vi.waitFor(() => expect(host.isConnected).toBe(false))
  await new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))
  expect(onScroll).toHaveBeenCalledOnce()
})
