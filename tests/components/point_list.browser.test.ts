/*
 * Checks the filter bar alone, then the list page, with position, permission and requests under
 * the test's control. `open` mounts the list and waits for its two rows, so the first request is
 * over when a test goes on; `body` then gives the latest request, from which the effect of a tap
 * is read. Permission, position and remembered city act on that first request, so a test that
 * needs others sets them before `open`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoPointFilter from '@/components/moto-filter/moto-point-filter.vue'
import PointList from '@/pages/moto-point/point-list.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { emit, on, stackRoutes, storage } from '@/runtime'
import { mount } from './mount'

vi.mock('@/platform/location')

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const rows = ['垭口', '驿站'].map((name, i) => ({ pointId: 71 + i, name }))
const hangzhou = { adcode: '330100', cityAlias: '杭州市', cityName: '杭州市' }

beforeEach(() => {
  vi.restoreAllMocks()
  // Storage outlives a test. A city accepted in one would otherwise be the starting city of the
  // next.
  storage.remove('HISTORY_SELECT_CITY_POINT')
  storage.remove('HISTORY_SELECT_CITY_LIST')
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({
    ok: true,
    accuracy: 20,
    latitude: 30.27,
    longitude: 120.15,
  })
  // Names the city for a position. The platform function of the same name, mocked above, gives the
  // coordinates.
  vi.spyOn($api, 'getLocation').mockResolvedValue(ok(hangzhou))
})

/**
 * Compares the whole text after removing white space and the characters U+E000 to U+F8FF, the
 * private range that icon fonts use. The result may be undefined despite the `!`, which is why
 * `tap` waits for it first.
 */
const button = (text: string) =>
  [...document.querySelectorAll('button')].find(
    (one) => one.textContent!.replace(/[\s\ue000-\uf8ff]/g, '') === text,
  )!
/**
 * Looks up a button just before its click, because an earlier tap may be what brings it up.
 */
async function tap(...texts: string[]) {
  for (const text of texts) {
    await vi.waitFor(() => expect(button(text)).toBeDefined())
    button(text).click()
  }
}

test('the filters report each choice, and nothing for what was reset', async () => {
  const reported = vi.fn()
  await mount(MotoPointFilter, { onChange: reported })
  const last = () => reported.mock.lastCall?.[0]
  const country = { cityData: { name: '全国', adcode: '000000' }, select: 1 }
  // The bar reports once on its own when mounted, so its parent learns the starting choice without
  // a tap.
  await vi.waitFor(() => expect(reported.mock.calls).toEqual([[country]]))

  await tap('综合筛选', '加油站', '停车区', '有贴纸', '确认')
  const none = { pointType: '', pointLevel: '', pointShopService: '', pointProject: '' }
  // Codes of one group are joined by commas. Taking 加油站 off again leaves '2', so it is the 5 here.
  // Groups without a choice are still reported.
  expect(last()).toEqual({ ...country, ...none, pointFacility: '5,2', isSticker: 1 })

  await tap('综合筛选', '加油站', '有贴纸', '确认')
  expect(last()).toEqual({ ...country, ...none, pointFacility: '2', isSticker: 0 })

  await tap('综合筛选', '重置', '距离最近', '打卡热门')
  // After the reset the groups and isSticker are gone from the report, and just the city and the
  // new order remain, with select going from 1 to 3.
  await vi.waitFor(() => expect(last()).toEqual({ ...country, select: 3 }))
})

async function open(query: Record<string, string> = {}) {
  const ask = vi
    .spyOn($openApi.motorPoint, 'getPointList')
    .mockImplementation(async () => ok({ dataList: rows }))
  const { host, page } = await mount(PointList, {}, query)
  await vi.waitFor(() => expect(host.querySelectorAll('.about')).toHaveLength(2))
  // The round trip through JSON drops keys that are undefined, as sending would, while null stays.
  // A missing property below therefore means that it is not sent.
  const body = () => JSON.parse(JSON.stringify(ask.mock.lastCall![0]))
  return { host, page, ask, body }
}

test('the list opens with one request for what its address names', async () => {
  const city = { cityName: '成都市', cityAdcode: '510100' }
  const { ask, body } = await open({ pointClass: '5', ...city })
  // Class and city from the address must be in place before the first request; applying them
  // afterwards would cost a second one. The class arrives as text and is sent as the number 5.
  expect(ask).toHaveBeenCalledTimes(1)
  expect(body()).toMatchObject({ pointClass: 5, adcode: '510100', select: 1, latitude: 30.27 })

  await tap('全部')
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  expect(body()).not.toHaveProperty('pointClass')
  expect(body()).not.toHaveProperty('keyword')
})

test('without a position the list says so, and asks again once the nearest are wanted', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  const { body } = await open()
  // Without coordinates the nearest cannot be worked out, so the list falls back from select 1 to
  // 2.
  expect(body()).toMatchObject({ latitude: null, longitude: null, select: 2 })
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  // The first text is the present order, whose button opens the menu; the second picks from it.
  // The new permission takes effect here because choosing the nearest looks for the position
  // again.
  await tap('好评优先', '距离最近')
  await vi.waitFor(() => expect(body()).toMatchObject({ latitude: 30.27, select: 1 }))
})

test('a position that was not found is looked for again when the nearest are wanted', async () => {
  // The permission is granted here and the search itself fails, which must lead to the same
  // fallback as a refusal.
  vi.mocked(getLocation).mockResolvedValue({ ok: false, code: -1, message: '' })
  const { body } = await open()
  expect(body()).toMatchObject({ latitude: null, select: 2 })
  vi.mocked(getLocation).mockResolvedValue({
    ok: true,
    accuracy: 20,
    latitude: 30.27,
    longitude: 120.15,
  })
  await tap('好评优先', '距离最近')
  await vi.waitFor(() => expect(body()).toMatchObject({ latitude: 30.27, select: 1 }))
})

test('a text counts once it was searched; its key takes it back', async () => {
  const { host, ask, body } = await open({ search: 'true' })
  const field = await vi.waitFor(() => {
    const found = document.querySelector<HTMLInputElement>('[role=search] input')
    expect(found).not.toBeNull()
    return found!
  })
  field.value = '湖'
  field.dispatchEvent(new Event('input'))
  await nextTick()
  // Typing alone asks for nothing; the count is still that of the opening.
  expect(ask).toHaveBeenCalledTimes(1)
  // requestSubmit fires the submit event that the page listens for, which form.submit() would not.
  field.form!.requestSubmit()
  await vi.waitFor(() => expect(body().keyword).toBe('湖'))
  host.querySelector<HTMLElement>('[aria-label=清空]')!.click()
  await vi.waitFor(() => expect(body().keyword).toBe(''))
})

test('the rider is offered the city he is in, which loads its points once', async () => {
  // Differs from the city of the mocked position, 杭州市, which is what brings up the offer.
  storage.set('HISTORY_SELECT_CITY_POINT', { name: '成都市', adcode: '510100' })
  const { host, ask, body } = await open()
  const offer = await vi.waitFor(() => {
    const shown = host.querySelector<HTMLElement>('.pop.show')
    expect(shown).not.toBeNull()
    return shown!
  })
  offer.querySelector('button')!.click()
  await vi.waitFor(() => expect(body().adcode).toBe('330100'))
  // One request from the opening and one for the accepted city.
  expect(ask).toHaveBeenCalledTimes(2)
  expect(storage.get('HISTORY_SELECT_CITY_POINT')).toEqual({ name: '杭州市', adcode: '330100' })
  expect(host.querySelector('.pop.show')).toBeNull()
})

test('a team takes a point from the list', async () => {
  const { host } = await open({ mode: 'select' })
  expect(host.querySelector('[aria-label=地图]')).toBeNull()
  const picked = vi.fn()
  const off = on('selectPoint', picked)
  host.querySelector<HTMLElement>('.about')!.click()
  // The click emits the point before it returns, so the listener can be taken off at once.
  off()
  expect(picked.mock.calls).toEqual([[rows[0]]])
  await vi.waitFor(() => expect(stackRoutes()).toEqual([]))
  emit('logout')
})
