import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openPage } from '@/common/open_page'
// Comes in later in the app; here it must not take its time.
import '@/components/moto-banner/banner-slides.vue'
import MotoBannerHome from '@/components/moto-banner/moto-banner-home.vue'
import { openPage } from '@/runtime'
import { mount } from './mount'

const dot = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA='

async function banner(count: number) {
  const data = Array.from({ length: count }, (_, i) => ({ imageUrl: dot, linkId: i, type: 'A' }))
  vi.spyOn($api, 'getBannerList').mockResolvedValue({ code: 200, message: '', data })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { host } = await mount(MotoBannerHome, { mode: 'MY', height: '142rpx' })
  const marks = () => [...host.querySelectorAll('.marks i')]
  await vi.waitFor(() => expect(host.querySelectorAll('img')).toHaveLength(count))
  return { host, marks, shown: () => marks().findIndex((mark) => mark.className === 'current') }
}
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('banners turn every five seconds; the first follows two seconds after the last', async () => {
  const open = vi.spyOn($openPage, 'openArticle').mockReturnValue()
  const { host, shown } = await banner(3)
  for (const [ms, place] of [
    [5000, 1],
    [5000, 2],
    [2000, 0],
  ] as const) {
    await vi.advanceTimersByTimeAsync(ms)
    await vi.waitFor(() => expect(shown()).toBe(place))
  }
  host.querySelectorAll('img')[1]!.click()
  expect(open).toHaveBeenCalledWith(1, 'A')

  // Beneath another page they rest.
  await openPage('pages/common/feedback')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(shown()).toBe(0)
})

test.each([0, 1])(
  'with %s banners there are no marks, and the slot keeps its height',
  async (n) => {
    const { host, marks } = await banner(n)
    expect(marks()).toEqual([])
    expect(host.querySelector<HTMLElement>('.strip')!.offsetHeight).toBeGreaterThan(70)
  },
)
