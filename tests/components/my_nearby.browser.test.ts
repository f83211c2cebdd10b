import { beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import MyNearby from '@/components/people/my/my-nearby.vue'
import { request } from '@/platform/http'
import { device } from '@/platform/info'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { openPage, stackRoutes, storage, topPage } from '@/runtime'
import { setLogout } from '@/store'
import { mount } from './mount'

vi.mock('@/platform/location')
vi.mock('@/platform/http')

const answer = <T>(data: T) => ({ code: 200, message: '', data })
const counts = vi
  .spyOn($openApi.location, 'getNearbyTeamAndUserCount')
  .mockResolvedValue(answer({ userCount: 28, teamCount: 4 }))
vi.spyOn($openApi.motorPoint, 'getPointList').mockResolvedValue(
  answer({ dataList: [{ pointId: 1, name: '风车山脊', distanceStr: '2.1km' }] }),
)
const rentals = (availableMotorNum?: unknown) =>
  vi
    .mocked(request)
    .mockResolvedValue({ status: 200, text: JSON.stringify({ data: { availableMotorNum } }) })

beforeEach(() => {
  counts.mockClear()
  setLogout()
  device.platform = 'android'
  storage.set('INIT_PERMISSION_LOCATION', true)
  vi.mocked(getLocation).mockResolvedValue({
    ok: true,
    accuracy: 20,
    latitude: 30.27,
    longitude: 120.15,
  })
  rentals(3)
})

test.each([
  [3, true],
  ['3', true],
  [0, false],
  ['0', false],
  [undefined, false],
])('with location allowed and %o vehicles for rent', async (count, shown) => {
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  rentals(count)
  const { host } = await mount(MyNearby)
  await expect.poll(() => host.textContent).toMatch(/距你2.1km.*风车山脊.*28个摩友.*4个组队/s)
  expect(host.textContent!.includes('辆可租车辆')).toBe(shown)
  expect(vi.mocked(request).mock.lastCall![0].headers).toBe(undefined)
})

test('location that is allowed on another page counts from the return on, once', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'prompt')
  const { host } = await mount(MyNearby)
  host.querySelector('button')!.click()
  await expect.poll(stackRoutes).toEqual(['pages/common/report', 'pages/common/pub-permission'])
  expect(counts).not.toHaveBeenCalled()
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  topPage()!.close()
  await expect.poll(() => host.textContent).toContain('28个摩友')
  const other = await openPage('pages/common/feedback', {}, { animation: 'none' })
  other.close()
  await expect.poll(stackRoutes).toEqual(['pages/common/report'])
  expect(counts).toHaveBeenCalledOnce()
})
