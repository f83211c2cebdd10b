/*
 * Drives the city panel and the sorting panel in a real browser, with the location module mocked
 * and the permission played. `open` mounts a panel the way a page would hold it, and `tap` presses
 * its buttons by their text. Results are read from the `onChange` calls and from the two storage
 * keys of the city history. Storage and permission outlive a single test, so they are put back
 * before each one.
 */
import { nextTick, reactive } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import MotoFilterCity from '@/components/moto-filter/moto-filter-city.vue'
import MotoPointFilter from '@/components/moto-filter/moto-point-filter.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { goBack, storage } from '@/runtime'
import { mount } from './mount'

vi.mock('@/platform/location')

const location = 'ACCESS_FINE_LOCATION'
/**
 * Takes the first button whose trimmed text starts with `text`, and throws when there is none. The
 * pause of 20 ms lets the panel react before the caller looks.
 */
const tap = async (host: HTMLElement, text: string) => {
  const buttons = [...host.querySelectorAll('button')]
  buttons.find((button) => button.textContent!.trim().startsWith(text))!.click()
  await new Promise((done) => setTimeout(done, 20))
}

/** A panel whose page answers to `update:show`. */
async function open(component: any, more: object) {
  const onChange = vi.fn()
  const onClose = vi.fn()
  // Reactive, so that the handler's write to `show` reaches the mounted panel, as it would with
  // `v-model:show`.
  const props: Record<string, any> = reactive({
    show: false,
    onChange,
    onClose,
    'onUpdate:show': (show: boolean) => (props.show = show),
    ...more,
  })
  const { host } = await mount(component, props)
  // Shown after mounting, not from the start, so the panel sees `show` change from false to true.
  props.show = true
  await nextTick()
  return { host, props, onChange, onClose }
}

beforeEach(() => {
  playPermission(location, 'denied')
  storage.remove('HISTORY_SELECT_CITY_LIST')
  storage.remove('HISTORY_SELECT_CITY_POINT')
})

test('the city panel reports a start, then choices, and keeps cities but no provinces', async () => {
  const names = ['杭州市', '宁波市', '温州市', '嘉兴市', '湖州市', '绍兴市', '金华市']
  const held = names.map((name, index) => ({ name, adcode: `3301${10 + index}` }))
  storage.set('HISTORY_SELECT_CITY_LIST', held)
  // A bare name where the panel itself stores a record with `name` and `adcode`. The panel must
  // still open, and starts from 全国.
  storage.set('HISTORY_SELECT_CITY_POINT', '杭州市' as any)

  const { host, props, onChange } = await open(MotoFilterCity, {})
  expect(onChange.mock.calls).toEqual([[{ name: '全国', adcode: '000000' }]])
  await tap(host, '江西省')
  await tap(host, '全江西省')
  expect(onChange).toHaveBeenLastCalledWith({ name: '全江西省', adcode: '360000' })
  // 全江西省 was reported as the choice, but a whole province does not enter the history.
  expect(storage.get('HISTORY_SELECT_CITY_LIST')).toEqual(held)

  props.show = true
  await nextTick()
  await tap(host, '北京市')
  // Narrowed to `.list`, because the tap before it already matched a button with the same text
  // elsewhere in the panel.
  await tap(host.querySelector('.list')!, '北京市')
  const beijing = { name: '北京市', adcode: '110000' }
  expect(storage.get('HISTORY_SELECT_CITY_POINT')).toEqual(beijing)
  // The new city goes first and the list stays at seven: of the seven held before, the last one,
  // 金华市, drops out.
  expect(storage.get('HISTORY_SELECT_CITY_LIST')).toEqual([beijing, ...held.slice(0, 6)])
  expect(props.show).toBe(false)
})

test('the city where the rider is counts as a choice too', async () => {
  const cityInfo = { name: '昆明市', adcode: '530100' }
  const { host, props, onChange } = await open(MotoFilterCity, {})
  props.cityInfo = cityInfo
  await nextTick()
  host.querySelector<HTMLElement>('.position')!.click()
  expect(onChange).toHaveBeenLastCalledWith(cityInfo)
  expect(storage.get('HISTORY_SELECT_CITY_POINT')).toEqual(cityInfo)
  expect(storage.get('HISTORY_SELECT_CITY_LIST')).toEqual([cityInfo])
})

test('the back key closes a panel without a choice', async () => {
  const { props, onChange, onClose } = await open(MotoFilterCity, {
    cityInfo: { name: '昆明市', adcode: '530100' },
  })
  goBack()
  expect(props.show).toBe(false)
  expect(onClose).toHaveBeenCalledOnce()
  // The single call is the report made on opening; closing by the back key adds none.
  expect(onChange.mock.calls).toEqual([[{ name: '昆明市', adcode: '530100' }]])
})

test('the nearest first only with a position', async () => {
  vi.mocked(getLocation).mockResolvedValue({ ok: false, code: 3, message: '' })
  const { host, onChange } = await open(MotoPointFilter, {})
  // Undefined until the panel has reported for the first time, hence the polling.
  const chosen = () => onChange.mock.lastCall?.[0].select
  await expect.poll(chosen).toBe(2)
  await tap(host, '好评优先')
  await tap(host, '距离最近')
  await expect.poll(() => host.textContent).toContain('使用此功能需开启定位权限')
  playPermission(location, 'granted')
  await tap(host, '距离最近')
  // The permission is there now, but the position itself still fails, so the order stays at 2
  // instead of moving to 1.
  await expect.poll(() => document.body.textContent).toContain('位置获取失败')
  expect(chosen()).toBe(2)

  const here = { latitude: 30.27, longitude: 120.15, accuracy: 20 }
  vi.mocked(getLocation).mockResolvedValue({ ok: true, ...here })
  await tap(host, '距离最近')
  await expect.poll(chosen).toBe(1)
})
