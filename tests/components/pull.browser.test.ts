import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import MotoList from '@/components/moto-list/moto-list.vue'
import { mount } from './mount'

test.each([
  ['far down', { y: 260 }, 0, 1],
  ['a little', { y: 50 }, 0, 0],
  ['aside', { x: 260, y: 40 }, 0, 0],
  ['down below the top', { y: 260 }, 300, 0],
])('a list that is pulled %s', async (_, { x = 0, y }: { x?: number; y: number }, top, times) => {
  const refreshed = vi.fn()
  const { host } = await mount({
    render: () =>
      h(MotoList as any, { onOnDownRefresh: refreshed }, () => h('p', { style: 'height: 3000px' })),
  })
  const content = host.querySelector('p')!
  host.querySelector('.scroller')!.scrollTop = top
  await new Promise((done) => setTimeout(done, 100))
  const touch = (type: string, part: number) => {
    const finger = new Touch({
      identifier: 1,
      target: content,
      clientX: 50 + x * part,
      clientY: 200 + y * part,
    })
    const touches = type === 'touchend' ? [] : [finger]
    content.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
  }
  touch('touchstart', 0)
  for (const part of [0.3, 0.6, 1]) touch('touchmove', part)
  touch('touchend', 1)
  await new Promise((done) => setTimeout(done, 700))
  await expect.poll(() => refreshed.mock.calls.length).toBe(times)
})
