/*
 * Mounts the vehicle, garage, cart and coupon parts in a browser and checks what reaches the
 * screen, the storage and the page stack. The API calls under test are replaced by spies that a
 * test sets up before it mounts anything. Login and storage outlive a single test, so the hooks
 * stamp the coupon time beforehand and restore the spies and log out afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { garageChanged } from '@/common/vehicles/garage'
import { useMainVehicle } from '@/common/vehicles/main_vehicle'
import { useCouponOffer } from '@/components/moto-goods/coupon_offer'
import MotoLibGarage from '@/components/moto-lib/moto-lib-garage.vue'
import MotoNavGoods from '@/components/moto-nav/moto-nav-goods.vue'
import Mall from '@/pages/moto-goods/mall.vue'
import { openPage, storage, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const login = (openId = 'rider') => setLogin({ userInfo: { openId } as any, token: openId })
const car = (modelId: number, isMaster = false) => ({
  motorCertId: modelId,
  modelId,
  modelName: `M${modelId}`,
  isMaster,
})
const garage = (...vehicles: object[]) =>
  vi.spyOn($api, 'getMotorCertList').mockResolvedValue(ok({ dataList: vehicles }))

// A stamp of now counts as just offered, so no coupon request is due unless a test sets an older
// time.
beforeEach(() => storage.set('couponRecommendTime', Date.now()))
afterEach(() => {
  vi.restoreAllMocks()
  setLogout()
})

test('a chosen vehicle stays as long as the rider has it', async () => {
  garage(car(1), car(2, true))
  login()
  // The composable runs in a component's setup; its ref is carried out here so that the test can
  // set and read it.
  let vehicle: ReturnType<typeof useMainVehicle>['vehicle']
  await mount(
    defineComponent(() => {
      vehicle = useMainVehicle().vehicle
      return () => h('p')
    }),
  )
  const shown = () => vehicle.value?.modelId
  await expect.poll(shown).toBe(2)
  // From here on vehicle 1 is the rider's own choice, although 2 is the master.
  vehicle!.value = car(1) as any
  const becomes = async (...vehicles: object[]) => {
    // The new list must be in place before garageChanged is called, or the old one would be read
    // again.
    garage(...vehicles)
    await garageChanged()
  }
  // Vehicle 1 is still owned, so it holds against the new master 3. Once it is gone, the master
  // takes over.
  await becomes(car(3, true), car(1))
  expect(shown()).toBe(1)
  await becomes(car(3, true), car(4))
  expect(shown()).toBe(3)
  // Nobody chose 3 by hand, so although still owned it gives way to the new master 4.
  await becomes(car(3), car(4, true))
  expect(shown()).toBe(4)
  // A garage without a master leaves nothing to fall back on; 5 is not picked just for being
  // there.
  await becomes(car(5))
  expect(shown()).toBeUndefined()
})

test('the garage marks the vehicle in use and tells of another one', async () => {
  // Two entries share modelId 2 and differ in motorCertId alone, so the second argument of open
  // decides which one is marked.
  garage(car(1), car(2, true), { ...car(2), motorCertId: 9 })
  login()
  const sheet = ref()
  const onGetMotorCertInfo = vi.fn()
  await mount(MotoLibGarage, { ref: sheet, onGetMotorCertInfo })
  const rows = () => [...document.querySelectorAll<HTMLElement>('.vehicle')]
  const marked = () => rows().map((row) => row.matches('.current'))

  sheet.value.open('2')
  await expect.poll(marked).toEqual([false, true, false])
  sheet.value.open(2, 9)
  await expect.poll(marked).toEqual([false, false, true])
  // Tapping the vehicle already in use tells the parent nothing; another one is told once and
  // closes the sheet.
  rows()[2]!.click()
  expect(onGetMotorCertInfo).not.toHaveBeenCalled()
  rows()[0]!.click()
  expect(onGetMotorCertInfo.mock.calls).toEqual([[car(1)]])
  expect(sheet.value.isShow).toBe(false)

  setLogout()
  sheet.value.open(1)
  await expect.poll(() => topPage()!.route).toBe('pages/common/login/login')
  expect(sheet.value.isShow).toBe(false)
})

test.each([
  [0, undefined],
  [7, '7'],
  [150, '99'],
])('%i goods in the cart show as %s', async (shoppingCarCount, text) => {
  const { host } = await mount(MotoNavGoods, { shoppingCarCount })
  // For a count of 0 the badge element is missing altogether, hence undefined; 150 is capped at
  // 99.
  expect(host.querySelector('.key b')?.textContent?.trim()).toBe(text)
})

test('the mall asks again for a header that failed, and forgets the cart of who left', async () => {
  garage()
  const { motorStore } = $openApi
  vi.spyOn($api, 'getBannerList').mockResolvedValue(ok([]))
  vi.spyOn(motorStore, 'getStoreItemRecommendV2').mockResolvedValue(ok({ dataList: [] }))
  const header = vi
    .spyOn(motorStore, 'getStoreRecommendV2')
    .mockResolvedValueOnce({ code: 500 } as any)
    .mockResolvedValue(ok({ shoppingCarCount: 12, activityTabModel: null }))
  login()
  const { host } = await mount(Mall)
  const badge = () => host.querySelector('.key b')?.textContent?.trim()
  await vi.waitFor(() => expect(header).toHaveBeenCalledTimes(1))
  // Opening a page and closing it brings the mall to the front again. The first return repeats the
  // failed header request, the second finds a good header and asks no more, which makes two calls
  // in all.
  const away = async () => (await openPage('pages/common/setting/about')).close()
  await away()
  await expect.poll(() => storage.get('SHOPPING_CART_COUNT')).toBe(12)
  await away()
  await expect.poll(badge).toBe('12')
  expect(header).toHaveBeenCalledTimes(2)
  setLogout()
  await expect.poll(badge).toBeUndefined()
  expect(storage.get('SHOPPING_CART_COUNT')).toBeUndefined()
})

// The limit is 259,200,000 ms, three days; the rows lie one second on either side of it.
test.each([
  [259_199_000, 0],
  [259_201_000, 1],
])('coupons offered %i ms ago are offered %i times', async (ago, times) => {
  // The answer is held back so that it can arrive while another page covers the one that asked.
  let answer!: (coupons: object) => void
  const ask = vi
    .spyOn($openApi.motorCoupon, 'getRecommendCoupon')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)) as any)
  login()
  await mount(
    defineComponent(() => {
      // This must come before useCouponOffer, and it replaces the fresh stamp of the hook.
      storage.set('couponRecommendTime', Date.now() - ago)
      useCouponOffer()
      return () => h('p')
    }),
  )
  expect(ask).toHaveBeenCalledTimes(times)
  if (!times) return
  const inFront = await openPage('pages/common/setting/about')
  answer(ok([{ couponId: 1 }]))
  // The time is stamped when the coupons arrive, even though the offer itself waits until its page
  // is in front again.
  await vi.waitFor(() =>
    expect(Date.now() - storage.get('couponRecommendTime')!).toBeLessThan(9999),
  )
  expect(topPage()!.route).toBe('pages/common/setting/about')
  inFront.close()
  await expect.poll(() => topPage()!.route).toBe('pages/common/modal/modal-coupon-recommend')
})
