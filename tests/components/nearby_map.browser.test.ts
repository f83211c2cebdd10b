import { beforeEach, expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import MotoNearbyFriend from '@/pages/moto-circle/moto-nearby-friend.vue'
import { blankPicture, emit } from '@/runtime'
import { settings } from '@/settings'
import { mount } from './mount'

vi.mock('@/platform/location')
settings.mapTiles = blankPicture

const ok = { code: 200, message: '' }
const { location } = $openApi
const here = { latitude: 30.27, longitude: 120.15 }

beforeEach(() => {
  vi.restoreAllMocks()
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, ...here })
})

async function open(count = 25) {
  const dataList = Array.from({ length: count }, (_, i) => ({
    openId: `r${i}`,
    lat: 30.27 + i / 1000,
    lon: 120.15,
  }))
  vi.spyOn(location, 'getNearbyUserMarkers').mockResolvedValue({ ...ok, data: { dataList } })
  const ask = vi.spyOn(location, 'getNearbyUserListByOpenIds').mockImplementation(async (ids) => ({
    ...ok,
    data: {
      dataList: ids.map((openId) => ({
        distanceStr: '',
        userInfo: { openId, name: openId, avatarUrl: '' },
      })),
    },
  }))
  const { host, page } = await mount(MotoNearbyFriend)
  const names = () => [...host.querySelectorAll('.cards b')].map((name) => name.textContent)
  const current = () => host.querySelector('.cards .current b')?.textContent
  const markers = () => [...host.querySelectorAll<HTMLElement>('.map-marker')]
  const large = () => {
    const widths = markers().map((marker) => parseFloat(marker.style.width))
    const [widest, next] = widths.toSorted((a, b) => b - a)
    return widest === next ? '' : `r${widths.indexOf(widest!)}`
  }
  const list = () => host.querySelector<HTMLElement>('.cards')!
  const toEnd = () => list().scrollTo({ top: list().scrollHeight })
  if (count) await vi.waitFor(() => expect(names()).toHaveLength(10))
  return { host, page, ask, names, current, large, markers, list, toEnd }
}

test('the marker in front and the card at the top are the same rider', async () => {
  const { current, large, list, markers, names, toEnd, host } = await open()
  await vi.waitFor(() => expect([current(), large()]).toEqual(['r0', 'r0']))
  const height = list().querySelector('[data-card]')!.getBoundingClientRect().height
  for (const [scrolled, name] of [
    [0.6, 'r1'],
    [3, 'r3'],
    [3.1, 'r4'],
    [0.4, 'r0'],
  ] as const) {
    list().scrollTo({ top: scrolled * height })
    await vi.waitFor(() => expect([current(), large()]).toEqual([name, name]))
  }

  markers()[3]!.click()
  await vi.waitFor(() => expect([current(), large()]).toEqual(['r3', 'r3']))
  expect(list().scrollTop).toBeCloseTo(3 * height, -1)
  // Not among the cards: the list goes on from there.
  markers()[15]!.click()
  await vi.waitFor(() => expect([current(), large()]).toEqual(['r15', 'r15']))
  expect(names()).toEqual(Array.from({ length: 10 }, (_, i) => `r${15 + i}`))
  expect(host.textContent).toContain('没有更多了')
  toEnd()
  await vi.waitFor(() => expect(large()).toBe(current()))
})

test('cards that did not come are asked for again, and late ones of another run are dropped', async () => {
  const { ask, names, toEnd, host, markers } = await open()
  ask.mockRejectedValueOnce(new Error('lost'))
  toEnd()
  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  host.querySelector<HTMLElement>('.failed')!.click()
  await vi.waitFor(() => expect(names()).toHaveLength(20))
  expect(ask.mock.calls.map(([ids]) => ids[0])).toEqual(['r0', 'r10', 'r10'])

  const usual = ask.getMockImplementation()!
  let answerLate = () => {}
  ask.mockImplementationOnce(
    (ids) => new Promise((resolve) => (answerLate = () => resolve(usual(ids)))),
  )
  markers()[22]!.click()
  markers()[21]!.click()
  await vi.waitFor(() => expect(names()).toEqual(['r21', 'r22', 'r23', 'r24']))
  answerLate()
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(names()).toEqual(['r21', 'r22', 'r23', 'r24'])
})

test('after a login the list goes on with the chosen rider, while he is there', async () => {
  const { names, markers, current, large } = await open()
  markers()[15]!.click()
  await vi.waitFor(() => expect([current(), large()]).toEqual(['r15', 'r15']))
  const found = vi.mocked(location.getNearbyUserMarkers)
  const answer = (...riders: string[]) => {
    const dataList = riders.map((openId, i) => ({ openId, lat: 30.27 + i / 1000, lon: 120.15 }))
    found.mockResolvedValue({ ...ok, data: { dataList } })
    emit('login')
  }
  answer('r14', 'r15', 'r16')
  await vi.waitFor(() => expect(names()).toEqual(['r15', 'r16']))
  answer('r7', 'r8')
  await vi.waitFor(() => expect(names()).toEqual(['r7', 'r8']))
})

test('a rider who wants to vanish from the map is told when he does not', async () => {
  const { host, page } = await open(0)
  await vi.waitFor(() => expect(document.body.textContent).toContain('您的附近暂无摩友'))
  const clear = vi.spyOn(location, 'delUserShareLocation')
  const choose = async () => {
    host.querySelector<HTMLElement>('[aria-label=more]')!.click()
    const entry = () => document.querySelector<HTMLElement>('[role=menuitem]')
    await vi.waitFor(() => expect(entry()).not.toBeNull())
    entry()!.click()
  }
  clear.mockRejectedValueOnce(new CallFailure('timeout'))
  await choose()
  await vi.waitFor(() => expect(document.body.textContent).toContain('网络连接失败'))
  expect(page.shown).toBe(true)
  clear.mockResolvedValueOnce({ ...ok, code: 500, data: undefined })
  await choose()
  await vi.waitFor(() => expect(page.shown).toBe(false))
  expect(document.body.textContent).toContain('位置信息清除失败')
})
