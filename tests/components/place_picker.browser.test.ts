/*
 * Checks which centre the place picker searches around and what it ticks when the phone's position
 * comes late, comes roughly first, or comes while the rider is searching or choosing. Some tests
 * mount the whole page and read its text, others drive `usePlacePicker` directly. Permission, the
 * mocked `getLocation` and the spied place search decide what the picker learns and when. No hook
 * here resets them between tests, so each test sets its own state.
 */
import { expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { findPosition } from '@/common/places/position'
import { usePlacePicker } from '@/components/place-picker/place_picker'
import SelectLocation from '@/pages/common/select-location.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { blankPicture, storage } from '@/runtime'
import { settings } from '@/settings'
import type { NearbyPlace } from '@/types/place'
import { mount } from './mount'

// Vitest moves this call above the imports, so the picker and `findPosition` already get the
// mocked `getLocation`.
vi.mock('@/platform/location')
settings.mapTiles = blankPicture

test('without a position places are offered in the last city; a late one changes nothing that he has chosen', async () => {
  storage.set('HISTORY_SELECT_CITY_POINT', { name: '昆明市', adcode: '530100' })
  playPermission('ACCESS_FINE_LOCATION', 'off')
  const lake = { name: '翠湖', address: '翠湖南路', latitude: 25.05, longitude: 102.7 }
  const ask = vi
    .spyOn($openApi.location, 'getNearbyPoiListV2')
    .mockResolvedValue({ code: 200, message: '', data: [lake as NearbyPlace] })
  const { host } = await mount(SelectLocation)
  await expect.poll(() => host.textContent).toContain('翠湖南路')
  // The point belongs to the stored city: with the permission off there is no position to search
  // around.
  expect(ask.mock.lastCall![0]).toMatchObject({ targetLatitude: 25.04, targetLongitude: 102.71 })
  expect(host.textContent).toContain('定位服务已关闭')
  // Nothing is chosen for him.
  expect(host.querySelector('.confirm')).toBeNull()
  host.querySelector<HTMLButtonElement>('.place')!.click()

  const here = { latitude: 25.05, longitude: 102.71, accuracy: 20 }
  vi.mocked(getLocation).mockResolvedValue({ ok: true, ...here })
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  void findPosition()
  // The place is 0.01° of longitude from the rider, about 0.01 × 111 km × cos 25° ≈ 1.0 km. From
  // the city's point it would be about 1.5 km, so the distance is now measured from him, while the
  // list was fetched only once.
  await expect.poll(() => host.textContent).toContain('1.0km | 翠湖南路')
  expect(ask).toHaveBeenCalledOnce()
  expect(host.querySelector('.place[aria-pressed=true]')!.textContent).toContain('翠湖')
  // Removed so that later tests do not start in this city.
  storage.remove('HISTORY_SELECT_CITY_POINT')
})

test('an untouched picker follows each better position, and ticks only an exact one', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'off')
  // Holds the resolvers of the position calls, so the test decides when each answer comes and how
  // exact it is.
  const answers: ((answer: Awaited<ReturnType<typeof getLocation>>) => void)[] = []
  vi.mocked(getLocation).mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const ask = vi
    .spyOn($openApi.location, 'getNearbyPoiListV2')
    .mockImplementation(async ({ targetLatitude }) => {
      // The name carries the latitude that was asked for, so the text on the page shows which
      // position the list belongs to.
      const near = { name: `茶馆${targetLatitude}`, latitude: 25, longitude: 102 } as NearbyPlace
      return { code: 200, message: '', data: [near] }
    })
  ask.mockClear()
  const { host } = await mount(SelectLocation)
  await expect.poll(() => host.textContent).toContain('茶馆')

  playPermission('ACCESS_FINE_LOCATION', 'granted')
  void findPosition()
  await expect.poll(() => answers.length).toBe(1)
  answers[0]!({ ok: true, latitude: 25.07, longitude: 102.71, accuracy: 1800 })
  await expect.poll(() => host.textContent).toContain('茶馆25.07')
  expect(host.textContent).toContain('当前定位')
  // With an accuracy of 1800 m the list moves to the new position, but nothing is ticked and there
  // is no button to confirm.
  expect(host.querySelector('.confirm')).toBeNull()

  // The rough answer leads to a second request. Its 20 m are exact enough to tick the rider's own
  // position, at 0 m.
  await expect.poll(() => answers.length).toBe(2)
  answers[1]!({ ok: true, latitude: 25.05, longitude: 102.71, accuracy: 20 })
  await expect.poll(() => host.textContent).toContain('茶馆25.05')
  expect(host.querySelector('.place[aria-pressed=true]')!.textContent).toContain('0m | 当前定位')
  expect(host.querySelector('.confirm')).not.toBeNull()
})

test('a search that begins before the phone has found the rider waits for his place', async () => {
  // The test before leaves the permission granted; switching it off first makes the grant below a
  // real change.
  playPermission('ACCESS_FINE_LOCATION', 'off')
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  let find = () => {}
  vi.mocked(getLocation).mockReturnValue(
    new Promise((resolve) => {
      find = () => resolve({ ok: true, latitude: 25.05, longitude: 102.71, accuracy: 20 })
    }),
  )
  const ask = vi
    .spyOn($openApi.location, 'getNearbyPoiListV2')
    .mockResolvedValue({ code: 200, message: '', data: [] })
  ask.mockClear()
  const { host } = await mount(SelectLocation)
  host.querySelector<HTMLButtonElement>('button.search')!.click()
  await expect.poll(() => host.querySelector('input')).not.toBeNull()
  const field = host.querySelector('input')!
  field.value = '茶'
  // Setting `value` from a script fires no event, so the field has to be told about the typed
  // text.
  field.dispatchEvent(new Event('input'))
  find()
  // Pairs each search word with its latitude. Other calls may come before, but one has to combine
  // the word with the position that was found after typing.
  const asked = () => ask.mock.calls.map(([{ key, targetLatitude }]) => [key, targetLatitude])
  await expect.poll(asked).toContainEqual(['茶', 25.05])
})

test('a search begun while the map still glides leaves the places around it', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'off')
  const lake = { name: '翠湖', address: '翠湖南路', latitude: 25.05, longitude: 102.7 }
  vi.spyOn($openApi.location, 'getNearbyPoiListV2').mockResolvedValue({
    code: 200,
    message: '',
    data: [lake as NearbyPlace],
  })
  let picker!: ReturnType<typeof usePlacePicker>
  await mount({
    setup() {
      picker = usePlacePicker(() => {})
      return () => null
    },
  })
  await picker.start(lake)
  // The server answers with one place, so two rows mean that the picker adds one of its own.
  await expect.poll(() => picker.nearby.rows.length).toBe(2)
  picker.onMove()
  picker.openSearch()
  // The glide ends while the search is open. Its new centre must not leave the list empty or short
  // once the search closes.
  picker.onMoved({ latitude: 25.1, longitude: 102.7 })
  picker.closeSearch()
  await expect.poll(() => picker.nearby.rows.length).toBe(2)
})

test('a place that the rider chooses while the phone looks for him stays chosen', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'off')
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  const lake = { name: '翠湖', latitude: 25.05, longitude: 102.7 } as NearbyPlace
  vi.spyOn($openApi.location, 'getNearbyPoiListV2').mockResolvedValue({
    code: 200,
    message: '',
    data: [lake],
  })
  let picker!: ReturnType<typeof usePlacePicker>
  await mount({
    setup() {
      picker = usePlacePicker(() => {})
      return () => null
    },
  })
  await picker.start(lake)
  await expect.poll(() => picker.nearby.rows.length).toBe(2)
  let find = () => {}
  vi.mocked(getLocation).mockReturnValue(
    new Promise((resolve) => {
      find = () => resolve({ ok: true, latitude: 25.07, longitude: 102.71, accuracy: 20 })
    }),
  )
  // Not awaited, so that the choice falls while the position is still open. `located` is awaited
  // before the check, when the late position has had its chance to replace the choice.
  const located = picker.locate()
  picker.select(picker.nearby.rows[1]!)
  find()
  await located
  expect(picker.selected.value?.name).toBe('翠湖')
})
