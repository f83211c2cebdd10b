import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import MotoList from '@/components/moto-list/moto-list.vue'
import { mount, pull } from './mount'

test.each([
  ['far down', { y: 260 }, 0, 1],
  ['a little', { y: 50 }, 0, 0],
  ['aside', { x: 260, y: 40 }, 0, 0],
  ['down below the top', { y: 260 }, 300, 0],
])('a list that is pulled %s', async (_, { x = 0, y }: { x?: number; y: number }, top, times) => {
  const refreshed = vi.fn()
  const { host } = await mount({
    render: () =>
      h(MotoList as any, { fetch: async () => [{}], onOnDownRefresh: refreshed }, () =>
        h('p', { style: 'height: 3000px' }),
      ),
  })
  await expect.poll(() => host.querySelector('p')).not.toBeNull()
  const content = host.querySelector('p')!
  const scroller = host.querySelector('.scroller')!
  await expect
    .poll(() => {
      scroller.scrollTop = top
      return scroller.scrollTop
    })
    .toBe(top)
  await new Promise((done) => setTimeout(done, 100))
  pull(content, { x, y })
  await new Promise((done) => setTimeout(done, 700))
  await expect.poll(() => refreshed.mock.calls.length).toBe(times)
})
