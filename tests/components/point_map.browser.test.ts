/*
 * Checks that the map page keeps its markers and its cards in step. getMarkers supplies the
 * places, and getPointListByIdList the cards for batches of their ids. `open` mocks both and
 * returns readers that query the document afresh, so list and map can be compared after each
 * scroll, tap or new answer. Later tests follow play types, empty and failed answers, a login and
 * the search layer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $openApi } from '@/api/open_api'
import PointMap from '@/pages/moto-point/point-map.vue'
import { playPermission } from '@/platform/permissions'
import { blankPicture, emit, goBack, storage } from '@/runtime'
import { settings } from '@/settings'
import { mount } from './mount'

// Must be set before a map is mounted. With a blank picture as tile, drawing does not depend on a
// tile server.
settings.mapTiles = blankPicture
const { motorPoint } = $openApi
const ok = <Data>(data: Data) => ({ code: 200, message: '', data })

beforeEach(() => {
  vi.restoreAllMocks()
  storage.remove('HISTORY_SELECT_CITY_POINT')
  // Without permission the requests carry latitude 0 and longitude 0, as the bodies compared below
  // show.
  playPermission('ACCESS_FINE_LOCATION', 'denied')
})

/** Markers 1 to `count`; `lost` ones have no card. */
async function open(count: number, lost: number[] = [], query = {}) {
  // `start` shifts the ids, so that a test can tell which answer is on show: 21 gives 点21 and
  // onwards. The places lie 0.01 degrees apart and the types run 1, 2, 3 and over again.
  const markersFrom = (start: number) =>
    ok({
      dataList: Array.from({ length: count }, (_, i) => ({
        pid: start + i,
        lat: 30.27 + i / 100,
        lon: 120.15,
        type: 1 + (i % 3),
      })),
    })
  const find = vi.spyOn(motorPoint, 'getMarkers').mockImplementation(async () => markersFrom(1))
  const ask = vi
    .spyOn(motorPoint, 'getPointListByIdList')
    .mockImplementation(async (ids) =>
      ok(
        (ids as number[])
          .filter((id) => !lost.includes(id))
          .map((pointId) => ({ pointId, name: `点${pointId}` })),
      ),
    )
  const { host } = await mount(PointMap, {}, query)
  const names = () => [...host.querySelectorAll('.cards .name')].map((name) => name.textContent)
  const current = () => host.querySelector('.cards .current .name')?.textContent
  const markers = () => [...host.querySelectorAll<HTMLElement>('.map-marker')]
  /** The place of the marker that is drawn large. */
  const large = () => {
    const widths = markers().map((marker) => parseFloat(marker.style.width))
    // Gives the first marker wider than the narrowest, or -1 while they have the same width or
    // there are none.
    return widths.findIndex((width) => width > Math.min(...widths))
  }
  const list = () => host.querySelector<HTMLElement>('.cards')!
  const tab = (name: string) =>
    [...host.querySelectorAll<HTMLElement>('[role=tab]')].find(
      (t) => t.textContent!.trim() === name,
    )!
  const body = () => JSON.parse(JSON.stringify(find.mock.lastCall![0]))
  return { host, find, ask, names, current, markers, large, list, tab, body, markersFrom }
}

test('cards and markers stay together when a point has no card', async () => {
  // Cards come in batches of 10. The first covers ids 1 to 10 and lacks 1 and 3, so 12 of the 14
  // markers stay. Point 12 goes with the second batch, which leaves 11.
  const { names, markers, current, large, list, ask } = await open(14, [1, 3, 12])
  await vi.waitFor(() => expect(names()[0]).toBe('点2'))
  // Those without a card have left the map.
  await vi.waitFor(() => expect(markers()).toHaveLength(12))
  await vi.waitFor(() => expect([current(), large()]).toEqual(['点2', 0]))
  const height = list().querySelector('[data-card]')!.getBoundingClientRect().height
  // One card further down is 点4, as 点3 has no card. Its marker is at place 1 for the same reason,
  // so the two indexes have to be matched by point and not by id.
  list().scrollTo({ top: height })
  await vi.waitFor(() => expect([current(), large()]).toEqual(['点4', 1]))
  // Reaching the end of the list fetches the remaining 4 ids.
  list().scrollTo({ top: list().scrollHeight })
  await vi.waitFor(() => expect(names()).toHaveLength(11))
  expect(ask.mock.calls.map(([ids]) => ids.length)).toEqual([10, 4])
  markers().at(-1)!.click()
  await vi.waitFor(() => expect([current(), large()]).toEqual(['点14', 10]))
})

test('cards that are missing altogether do not hide those after them', async () => {
  // The whole first batch of 10 comes back empty. The page has to go on to ids 11 and 12 by
  // itself, as there is no card to scroll.
  const { names } = await open(12, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10])
  await vi.waitFor(() => expect(names()).toEqual(['点11', '点12']))
})

test('each play type asks for its own markers; only the last answer counts', async () => {
  const { host, find, names, tab, body, markersFrom } = await open(3, [], { pointClass: '3' })
  await vi.waitFor(() => expect(names()).toEqual(['点1', '点2', '点3']))
  expect(find).toHaveBeenCalledTimes(1)
  expect(body()).toEqual({
    page: 1,
    size: 20,
    latitude: 0,
    longitude: 0,
    adcode: '000000',
    select: 2,
    pointClass: 3,
  })

  // 越野 gets the pending answer and 全部 the one with 21 to 23, so the answers arrive in the reverse
  // of the order they were asked for. The ids 11 to 13 belong to a tab that has been left.
  let answerLate = (_: any) => {}
  find.mockImplementationOnce(() => new Promise((resolve) => (answerLate = resolve)))
  find.mockResolvedValueOnce(markersFrom(21))
  tab('越野').click()
  await vi.waitFor(() => expect(find).toHaveBeenCalledTimes(2))
  tab('全部').click()
  await vi.waitFor(() => expect(names()).toEqual(['点21', '点22', '点23']))
  expect(body()).not.toHaveProperty('pointClass')
  answerLate(markersFrom(11))

  // An empty answer has to clear the markers of the tab before, besides telling the rider.
  find.mockResolvedValueOnce(ok({ dataList: [] }))
  tab('景点').click()
  await vi.waitFor(() => expect(document.body.textContent).toContain('该标签暂无打卡点'))
  await vi.waitFor(() => expect(host.querySelector('.map-marker')).toBeNull())
  find.mockRejectedValueOnce(new Error('lost'))
  tab('跑山').click()
  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  // The rejection was good for one call, so the retry gets the usual markers 1 to 3.
  host.querySelector<HTMLElement>('.failed')!.click()
  await vi.waitFor(() => expect(names()).toEqual(['点1', '点2', '点3']))

  find.mockResolvedValueOnce(markersFrom(31))
  // A login loads the markers anew without a tap.
  emit('login')
  await vi.waitFor(() => expect(names()).toEqual(['点31', '点32', '点33']))
})

test('the search covers the whole country; the back key of the phone keeps its text', async () => {
  const { host } = await open(1)
  const ask = vi
    .spyOn(motorPoint, 'getPointList')
    .mockResolvedValue(ok({ dataList: [{ pointId: 7, name: '垭口' }] }))
  const box = () => host.querySelector<HTMLElement>('.box .open')!
  const layer = () => document.querySelector<HTMLElement>('[role=search]')
  // Runs the whole way from the box to the first result. It is used twice, because the two ways of
  // leaving the layer differ.
  const search = async () => {
    box().click()
    await vi.waitFor(() => expect(layer()).not.toBeNull())
    const field = layer()!.querySelector('input')!
    field.value = '垭口'
    field.dispatchEvent(new Event('input'))
    await nextTick()
    field.form!.requestSubmit()
    await vi.waitFor(() => expect(layer()!.querySelector('.name')?.textContent).toBe('垭口'))
  }
  await search()
  // The map was opened without a play type, and the search sends no order either: just the text,
  // the place and the code for the whole country.
  expect(ask.mock.lastCall![0]).toEqual({
    page: 1,
    size: 10,
    latitude: 0,
    longitude: 0,
    adcode: '000000',
    keyword: '垭口',
  })
  // The phone's back key closes the layer and leaves the text in the box.
  await goBack()
  await vi.waitFor(() => expect(layer()).toBeNull())
  expect(box().textContent).toContain('垭口')
  await search()
  // The arrow inside the layer also drops the text, so the box shows its hint again.
  layer()!.querySelector<HTMLElement>('[aria-label=返回]')!.click()
  await vi.waitFor(() => expect(box().textContent).toContain('搜索想去的打卡点'))
})
