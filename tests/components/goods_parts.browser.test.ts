/*
 * Runs pieces of the goods, coupon and address screens in a browser against API methods replaced
 * by spies. Most component tests go through `show`, which mounts a component with properties that
 * can be replaced later and reads its text afresh on demand. Composables run in the setup of a
 * bare component that renders nothing. Several tests keep the resolver of an API promise and
 * settle it late, so that answers arrive after the style, vehicle or address has changed. Login
 * state and spies are shared by the whole module, so they are reset after each test.
 */
import { h, nextTick, ref, shallowRef, type Component } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { garageChanged } from '@/common/vehicles/garage'
import { changesOf, emptyAddress, faultOf } from '@/components/address/address_form'
import Offer from '@/components/coupon/card-goods-exclusive-coupon.vue'
import { couponValue, takeOffers } from '@/components/coupon/coupon'
import PriceChart from '@/components/moto-goods/goods-price-chart.vue'
import Review from '@/components/moto-goods/card-goods-review.vue'
import { useDelivery } from '@/components/moto-goods/detail/delivery'
import Facts from '@/components/moto-goods/detail/goods-facts.vue'
import Fitment from '@/components/moto-goods/detail/goods-fitment.vue'
import { useGoodsRecord, type GoodsRecord } from '@/components/moto-goods/detail/goods_record'
import Toolbar from '@/components/moto-goods/goods-toolbar.vue'
import { emit, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import type { GoodsInfo, GoodsStyle } from '@/types/goods_detail'
import type { AddressInfo } from '@/types/order'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

afterEach(() => {
  setLogout()
  vi.restoreAllMocks()
})
/**
 * Carries the code of success. Tests of a refusal write the answer out with 404 or 500 instead,
 * since a refusal arrives as a resolved promise and a lost connection as a rejected one.
 */
const ok = <T>(data: T) => ({ code: 200, message: '', data })
const logIn = () => setLogin({ userInfo: { openId: 'me', uuid: 'me' } as UserInfo, token: 'token' })

/** A component whose properties change afterwards. */
async function show<P extends object>(component: Component, props: P) {
  // Being shallow, this ref triggers a new render when `given.value` is replaced, not when a field
  // inside it is changed.
  const given = shallowRef(props)
  const { host } = await mount(() => h(component, given.value))
  // Read anew at each call. Runs of white space become one space, so line breaks in a template
  // don't matter to the expectations.
  const text = () => host.textContent!.replace(/\s+/g, ' ')
  return { given, host, text }
}

test('goods can be asked for again after a lost connection, and keep their shown style', async () => {
  const styles = ['A1', 'A2', 'A3'].map((itemCode) => ({ itemCode }))
  const ask = vi.spyOn($openApi.motorStore, 'getStoreItemInfoV2')
  // The first call uses up this rejection and later calls reach the implementation below. That one
  // hands out the same `styles` array each time, so removing an entry from it changes the next
  // answer.
  ask.mockRejectedValueOnce(new Error('lost'))
  ask.mockImplementation(async () => ok({ spuCode: 'S', sameSpuItemList: styles as never }))
  let record!: GoodsRecord
  const { page } = await mount(
    { setup: () => ((record = useGoodsRecord()), () => []) },
    {},
    { itemCode: 'A3' },
  )
  await vi.waitFor(() => expect(record.record.failed.value).toBe('lost'))
  await record.reload()
  const shown = () => record.goods.value!.sameSpuItemList.map(({ itemCode }) => itemCode).join()
  // The style with which the page was opened moves to the front and the others keep their order:
  // A1,A2,A3 becomes A3,A1,A2.
  expect([shown(), record.style.value?.itemCode]).toEqual(['A3,A1,A2', 'A3'])
  // Index 2 of the shown order is A2. Once A1 is gone A2 stands at index 1, so the choice has to
  // follow the item code, not the index.
  record.goodsIndex.value = 2
  // The first is sold no longer.
  styles.shift()
  await record.reload()
  expect([shown(), record.style.value?.itemCode]).toEqual(['A3,A2', 'A2'])
  // A refusal on reload must neither empty the goods already shown nor lead away from the page.
  ask.mockResolvedValue({ code: 404, message: '', data: null as never })
  await record.reload()
  expect([shown(), topPage()?.route]).toEqual(['A3,A2', page.route])
})

test('goods that are gone give way to the page that says so', async () => {
  const ask = vi.spyOn($openApi.motorStore, 'getStoreItemInfoV2')
  // A successful answer with an empty list of styles counts as gone, and this time no earlier
  // goods are there to keep.
  ask.mockResolvedValue(ok({ spuCode: 'S', sameSpuItemList: [] }))
  await mount({ setup: () => (useGoodsRecord(), () => []) })
  await vi.waitFor(() => expect(topPage()?.route).toBe('pages/common/no-data'))
})

test('prices are read from the cheapest on, and the tip goes with the finger', async () => {
  // Two months share the lowest price of 20. The text names 2月, the earlier of them, and until a
  // finger touches the chart no tip is shown.
  const prices = [30, 20, 25, 20].map((price, i) => ({ time: `${i + 1}月`, price }))
  const props = { dataSource: prices, chartWidth: 600, chartHeight: 300 }
  const { host, text } = await show(PriceChart, props)
  const tip = () => host.querySelector('.tip.shown')
  expect(text()).toContain('价格：20元日期：2月')
  expect(tip()).toBeNull()
  // The circle may be drawn later than the mount, so the pointer is sent after it has appeared.
  await vi.waitFor(() => expect(host.querySelector('circle')).not.toBeNull())
  const { left, top } = host.querySelector('svg')!.getBoundingClientRect()
  // Pointer events count from the window, so the chart's own corner is added. 45 pixels from its
  // left edge falls to the first point, the one of 30元.
  const finger = { clientX: left + 45, clientY: top + 20, bubbles: true }
  host.querySelector('svg')!.dispatchEvent(new PointerEvent('pointermove', finger))
  await nextTick()
  expect(tip()!.textContent).toContain('30元')
  // No further event is sent: the tip has to vanish by itself within the default second of
  // `waitFor`.
  await vi.waitFor(() => expect(tip()).toBeNull())
})

const vehicle = (modelId: number) =>
  ({ modelId, motorCertId: modelId, brandName: 'K', modelName: `${modelId}` }) as never

test('nothing is said of a vehicle that was not checked for this very style', async () => {
  logIn()
  const garage = vi.spyOn($api, 'getMotorCertList')
  garage.mockResolvedValue(ok({ dataList: [1, 2].map(vehicle) }))
  // Keeps each check open, in the order asked, so that the test decides when and with what each is
  // answered.
  const answers: ((answer: any) => void)[] = []
  const check = vi.spyOn($openApi.motorStore, 'selectItemIsMatchMotor')
  check.mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const { given, host, text } = await show(Fitment, { item: { itemCode: 'M1' } })
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  given.value = { item: { itemCode: 'M2' } }
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  // The late answer for M1 is positive, yet M2 is on the screen by now, so it must not be shown as
  // a verdict on M2.
  answers[0]!(ok({ isMatch: true }))
  await nextTick()
  expect(text()).not.toContain('适配')
  answers[1]!(ok({ isMatch: true }))
  await vi.waitFor(() => expect(text()).toContain('已适配'))

  // Choosing the second vehicle has to remove the verdict on the first at once, before the third
  // check is answered.
  host.querySelectorAll<HTMLElement>('.chips button')[1]!.click()
  await vi.waitFor(() => expect(text()).not.toContain('适配'))
  // A failed check yields no verdict in either direction.
  answers[2]!({ code: 500 })
  // The garage lost the chosen one.
  garage.mockResolvedValue(ok({ dataList: [vehicle(1)] }))
  await garageChanged()
  await vi.waitFor(() => expect(answers).toHaveLength(4))
  // With vehicle 2 gone from the garage the choice falls back to vehicle 1, which is checked again
  // for the current style M2.
  expect(check.mock.lastCall).toEqual([{ itemCode: 'M2', modelId: 1 }])
  expect(text()).not.toContain('适配')
  answers[3]!(ok({ isMatch: false }))
  await vi.waitFor(() => expect(text()).toContain('未适配'))
  garage.mockResolvedValue(ok({ dataList: [] }))
  await garageChanged()
  await vi.waitFor(() => expect(text()).toContain('添加车型'))
})

test('delivery terms stay on the screen until newer ones have come, or fail to come', async () => {
  const ask = vi.spyOn($openApi.motorStore, 'getChannelInfo')
  // Each style brings an `expressPrice` of its own, which serves when the server's terms can't be
  // had: 0 for K1, 8 for K2.
  const style = ref({ minPriceSkuCode: 'K1', expressPrice: 0 } as GoodsStyle)
  const skuList = [1, 2].map((channelId) => ({ skuCode: `K${channelId}`, channelId }))
  const goods = { skuList } as GoodsInfo
  let delivery!: ReturnType<typeof useDelivery>
  const setup = () => {
    delivery = useDelivery(
      () => goods,
      () => style.value,
    )
    return () => []
  }
  await mount({ setup })
  const postage = () => delivery.terms.value.expressPrice
  // The answer is prepared before the address is set, because setting it leads to the question.
  ask.mockResolvedValueOnce(ok({ expressPrice: 30 }) as never)
  delivery.address.value = { adcode: '650000' } as AddressInfo
  await vi.waitFor(() => expect(postage()).toBe(30))
  // The next question stays open until `refuse` is called. Any question after it is rejected by
  // the standing mock below, so a repeated attempt can't bring new terms too early.
  let refuse!: (reason: Error) => void
  ask.mockReturnValueOnce(new Promise((_, reject) => (refuse = reject)))
  ask.mockRejectedValue(new Error('lost'))
  style.value = { minPriceSkuCode: 'K2', expressPrice: 8 } as GoodsStyle
  await nextTick()
  // The style is K2 already, but its question is still open: neither K2's own 8 nor an empty value
  // may replace the 30.
  expect(postage()).toBe(30)
  refuse(new Error('lost'))
  await vi.waitFor(() => expect(postage()).toBe(8))
  // Nothing more is triggered from here, so the 12 can come only from a question repeated after
  // the failure. The wait is longer than the default second to leave time for that.
  ask.mockResolvedValue(ok({ expressPrice: 12 }) as never)
  // It comes by itself.
  await vi.waitFor(() => expect(postage()).toBe(12), { timeout: 5000 })
})

// The number is the price of the chosen size, and the last column is how the text begins. In the
// second row 899 differs from the style's own 599, so the coupon line gives way to the plain
// price; "¥8990人已浏览" is ¥899 followed by 0人已浏览. A price of 0 reads as no price at all.
test.each<[string, Partial<GoodsStyle>, number | string | undefined, string]>([
  ['a coupon', { price: 599, discountPrice: 549 }, 599, '券后价¥549优惠前¥599'],
  ['a dearer size', { price: 599, discountPrice: 549 }, 899, '¥8990人已浏览'],
  ['amounts as text', { price: '151.9', discountPrice: '99' }, '151.9', '券后价¥99优惠前¥151.9'],
  ['no coupon', { price: 99, discountPrice: 99, guidePrice: 120 }, 99, '¥99指导价:¥120'],
  ['no price', { price: 0, orderCount: 51 }, 0, '暂无售价51人已买'],
])('the price reads with %s', async (_, item, price, expected) => {
  const style = { itemCode: 'A1', ...item }
  const { text } = await show(Facts, { goods: {}, item: style, price, maxDiscountPrice: 0 })
  expect(text().replaceAll(' ', '').startsWith(expected)).toBe(true)
})

test('a favourite belongs to the style for which it was set, and is asked for once', async () => {
  logIn()
  let answer!: (answer: any) => void
  const favor = vi.spyOn($openApi.motorStoreOperate, 'favorItem')
  favor.mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  const { given, host } = await show(Toolbar, { itemCode: 'A1', isFavor: false })
  const isOn = () => host.querySelector('[aria-pressed]')!.ariaPressed
  // The event reaches every listener, so the toolbar for A1 has to ignore one that names A9.
  emit('setGoodsFavor', 'A9', true)
  // What the pop-up wants is so already.
  emit('setGoodsFavor', 'A1', false)
  expect(favor).not.toHaveBeenCalled()
  // This starts the request, and the click that follows finds it still open. The exact list of
  // calls shows that the click adds no second one.
  emit('setGoodsFavor', 'A1', true)
  host.querySelector<HTMLElement>('[aria-pressed]')!.click()
  expect(favor.mock.calls).toEqual([[{ itemCode: 'A1' }]])
  // The card turns to A2 while the request for A1 is open. The answer belongs to A1, so A2 must
  // stay unmarked.
  given.value = { itemCode: 'A2', isFavor: false }
  answer(ok(null))
  await nextTick()
  expect(isOn()).toBe('false')
  // The property still says false, but the favourite confirmed for A1 meanwhile outweighs it.
  given.value = { itemCode: 'A1', isFavor: false }
  await vi.waitFor(() => expect(isOn()).toBe('true'))
})

// Type 3 holds the percentage taken off, while 折 tells the tenths left to pay: 20 off leaves 80,
// so 8折, and 12 off leaves 88, so 8.8折. A type that is not known here, such as 4, yields no text.
test.each([
  [{ couponType: 1, discount: 30, withPrice: 299 }, '¥30 满299元可用'],
  [{ couponType: 2, discount: 5 }, '¥5'],
  [{ couponType: 3, discount: 20 }, '8折'],
  [{ couponType: 3, discount: 12 }, '8.8折'],
  [{ couponType: 4, discount: 9 }, ''],
])('the coupon %j is worth %s', (coupon, expected) => {
  // The defaults fill in the parts that a kind of coupon lacks, and the trim below drops the space
  // before a missing condition.
  const {
    sign = '',
    amount = '',
    unit = '',
    condition = '',
  } = couponValue({
    couponId: 1,
    ...coupon,
  })
  expect(`${sign}${amount}${unit} ${condition}`.trim()).toBe(expected)
})

test('a coupon is claimed once, and stays claimed where an older record shows it', async () => {
  logIn()
  const claim = vi.spyOn($openApi.motorCoupon, 'receiveCoupon')
  // The first claim is refused, so the card must become claimable again; the second succeeds.
  claim.mockResolvedValueOnce({ code: 500, message: '', data: null })
  claim.mockResolvedValue(ok(null))
  const cardItem = { couponId: 7, couponType: 2, discount: 5, receiveStatus: 1 }
  const { host, text } = await show(Offer, { cardItem })
  const tap = () => host.querySelector<HTMLElement>('.claim')!.click()
  tap()
  tap()
  // Every round of the wait taps again, since the refused claim needs a new tap. Taps during an
  // open claim or after a successful one must not reach the server, so exactly two calls remain.
  await vi.waitFor(() => {
    tap()
    expect(text()).toContain('已领取')
  })
  tap()
  expect(claim.mock.calls).toEqual([[[7]], [[7]]])
  // The copy still carries the old `receiveStatus`. A newly mounted card has to know of the claim
  // all the same.
  const again = await show(Offer, { cardItem: { ...cardItem } })
  expect(again.text()).toContain('已领取')
  // The server offers it once more.
  await takeOffers(Promise.resolve(ok({ dataList: [cardItem] })))
  // A list fetched afterwards overrules the remembered claim, and the card that is already mounted
  // follows it.
  await expect.poll(again.text).toMatch(/领券$/)
})

const stored = {
  consigneeName: '林一',
  phoneNumber: '0571-88888888',
  address: '八号',
  province: '浙江省',
  city: '杭州市',
  district: '西湖区',
  adcode: '330106',
}
const moved = { province: '北京市', city: '北京市', district: '朝阳区', adcode: '110105' }

// The `adcode` goes along even when nothing else changed. A new region sends all of its four
// fields, since each of them differs.
test.each([
  ['the detail', { address: '九号' }, { adcode: '330106', address: '九号' }],
  ['the region', moved, moved],
  ['nothing', {}, { adcode: '330106' }],
])('of an address the server hears what changed: %s', (_, change, expected) => {
  const form = { ...stored, ...change }
  expect(changesOf(form, stored)).toEqual(expected)
  // Its number was not touched.
  expect(faultOf(form, stored)).toBeUndefined()
})

// No stored address is passed here, so the number is checked as that of a new one: ten digits or a
// landline are refused. The last row brings a valid mobile number, so that the empty province is
// the fault reported.
test.each([
  [{ consigneeName: ' ' }, '请填写联系人姓名'],
  [{ phoneNumber: '1380000001' }, '请输入正确的手机号码'],
  [{ phoneNumber: '057188888888' }, '请输入正确的手机号码'],
  [{ phoneNumber: '13800000001', province: '' }, '请填写收货地址'],
])('an address with %j is refused', (change, fault) => {
  expect(faultOf({ ...emptyAddress(), ...stored, ...change })).toBe(fault)
})

const pictures = (count: number) => Array.from({ length: count }, (_, i) => `/media/${i}.jpg`)
// The first row has two picture addresses but one known single image, and one image is expected.
// Sizes may arrive as text, and without any the height is 350.
test.each([
  ['wide', 2, { singleImageWidth: 700, singleImageHeight: 300 }, 200],
  ['tall, sized in text', 1, { singleImageWidth: '350', singleImageHeight: '1000' }, 500],
  ['of no known size', 1, {}, 350],
])('a review shows its one picture %s', async (_, count, size, height) => {
  const imageUrls = pictures(count)
  const expandOrderReview = { score: 7, singleImage: imageUrls[0], imageUrls, ...size }
  const data = { id: 1, type: 'ORDER_REVIEW', content: '好', expandOrderReview }
  const { host } = await show(Review, { data })
  const shown = [...host.querySelectorAll<HTMLElement>('img.pictures')]
  // Comparing the whole array also proves that there is one image. A value with `var()` is kept as
  // written, so the `calc` can be compared as text.
  expect(shown.map((image) => image.style.height)).toEqual([`calc(${height} * var(--rpx))`])
  expect(host.querySelector('.score')!.textContent).toContain('7')
})
