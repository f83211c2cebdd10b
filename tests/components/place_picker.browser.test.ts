import { expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { usePlacePicker } from '@/components/place-picker/place_picker'

const row = (name: string, latitude: number) => ({
  name,
  address: '',
  latitude,
  longitude: 120,
  distance: 0,
  distanceStr: '0m',
})
const here = { latitude: 30, longitude: 120 }
const answer = (...data: ReturnType<typeof row>[]) => ({ code: 200, message: '', data })
const later = (ms = 0) => new Promise((done) => setTimeout(done, ms))

function open() {
  const call = vi.spyOn($openApi.location, 'getNearbyPoiListV2')
  call.mockReset().mockResolvedValue(answer(row('甲', 30.1), row('乙', 30.2)))
  const moveTo = vi.fn()
  const picker = usePlacePicker(moveTo)
  picker.start(here)
  return { call, moveTo, picker }
}

test('a late answer for the old centre changes nothing', async () => {
  const { call, picker } = open()
  await later()
  expect(picker.selected.value).toMatchObject({ name: '位置', ...here })
  let answerOld!: (value: ReturnType<typeof answer>) => void
  call.mockReturnValueOnce(new Promise((resolve) => (answerOld = resolve)))
  picker.onMove()
  expect(picker.selected.value).toBeUndefined()
  picker.onMoved({ latitude: 31, longitude: 120 })
  picker.onMoved({ latitude: 32, longitude: 120 })
  await later()
  answerOld(answer(row('旧', 31)))
  await later()
  expect(picker.selected.value).toMatchObject({ latitude: 32 })
  expect(picker.nearby.rows.map(({ name }) => name)).toEqual(['位置', '甲', '乙'])
})

test('after a quick second tap the map ends at the marked place', async () => {
  const { moveTo, picker } = open()
  await later()
  picker.select(picker.nearby.rows[1]!)
  picker.select(picker.nearby.rows[2]!)
  expect(moveTo.mock.lastCall![0]).toMatchObject({ name: '甲' })
  await later(550)
  expect(moveTo.mock.lastCall![0]).toMatchObject({ name: '乙' })
  expect(picker.selected.value).toMatchObject({ name: '乙' })
})

test('the search follows what is typed at most twice a second; leaving it returns to the marked place', async () => {
  const { call, moveTo, picker } = open()
  await later()
  picker.select(picker.nearby.rows[1]!)
  picker.openSearch()
  call.mockClear()
  for (const text of ['3', '31', '318']) {
    picker.keyword.value = text
    await later()
  }
  await later(550)
  expect(call.mock.calls.map(([{ key }]) => key)).toEqual(['3', '318'])
  picker.select(picker.found.rows[1]!)
  picker.onMoved({ latitude: 40, longitude: 120 })
  expect(picker.selected.value).toMatchObject({ name: '乙' })
  picker.closeSearch()
  expect(moveTo.mock.lastCall![0]).toMatchObject({ name: '甲' })
  expect(picker.selected.value).toMatchObject({ name: '甲' })
})

test.each([
  ['refused', { code: 500, message: '', data: null as never }, { ended: false, failed: 'refused' }],
  ['empty', answer(), { ended: true, failed: undefined }],
])('an answer that is %s ends the waiting and marks nothing', async (_, given, end) => {
  const { call, picker } = open()
  call.mockResolvedValue(given)
  picker.onMoved(here)
  await later()
  expect(picker.nearby).toMatchObject({ loading: false, rows: [], ...end })
  expect(picker.selected.value).toBeUndefined()
})

test('a lost answer is asked for again, around the same place', async () => {
  const { call, picker } = open()
  call.mockRejectedValueOnce(new Error('lost'))
  picker.onMoved({ latitude: 31, longitude: 120 })
  await later()
  expect(picker.nearby).toMatchObject({ failed: 'lost', rows: [] })
  picker.nearby.retry()
  await later()
  expect(picker.nearby.failed).toBeUndefined()
  expect(picker.selected.value).toMatchObject({ latitude: 31 })
})
