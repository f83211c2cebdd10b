/*
 * Drives the page that creates an order from the first price to the payment, with pricing,
 * ordering and paying replaced by mocks. Each test gets a page through open, which waits for the
 * first price of ¥30.00, and then taps, types or emits events while it holds back, refuses or
 * loses answers. The rule behind most of it is that an order is placed only at a price the rider
 * has seen, and that no second one slips out while the fate of the first is unknown. That doubt
 * outlives a page, so it is cleared before each test.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $openApi } from '@/api/open_api'
import { forgetOrderInDoubt } from '@/components/moto-order/place_order'
import { reloadLost } from '@/common/asking/second_chance'
import CreateOrder from '@/pages/moto-order/create-order.vue'
import { payByAlipay } from '@/platform/payment'
import { emit, on, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

vi.mock('@/platform/payment')
const ok = (data?: any): any => ({ code: 200, data, message: '' })
const refused: any = { code: 500, message: '库存不足' }
const toast = () => feedback.toast?.text
const payKey = () => document.querySelector<HTMLElement>('footer .submit-key')!

const line = (skuCode: string, more: object = {}) => ({
  skuCode,
  channelId: 1,
  shopId: 1,
  status: 1,
  inventory: 50,
  itemCode: 'A1',
  brandName: '牌',
  spuName: skuCode,
  unitPrice: 10,
  actualUnitPrice: 10,
  ...more,
})
/**
 * K1 comes from the shopping cart and has its id there, K2 belongs to the second shop, and K3 gets
 * status 2 below, so it is shown but cannot be bought.
 */
const rows = [
  { skuCode: 'K1', channelId: 1, quantity: 2, shoppingCarId: 71 },
  { skuCode: 'K2', channelId: 1, quantity: 1 },
  { skuCode: 'K3', channelId: 1, quantity: 9 },
]
const kinds: Record<string, object> = { K2: { shopId: 2 }, K3: { status: 2 } }
const coupon = (shopId: number) => ({ couponCode: `Q${shopId}`, couponType: 2, shopId })
const shop = (shopId: number) => ({ shopId, shopName: `店${shopId}` })

/** Ten yuan for each piece that can be bought. */
function priced({ goodsList }: any) {
  // The wanted line is spread last, so the quantity and the cart id of the request come back in
  // the answer.
  const lines = goodsList.map((wanted: any) => ({
    ...line(wanted.skuCode, kinds[wanted.skuCode]),
    ...wanted,
  }))
  // For the rows above, 2 pieces of K1 and 1 of K2 make 30; the 9 pieces of K3 add nothing.
  const sold = lines.filter(({ status }: any) => status === 1)
  const total = sold.reduce((sum: number, { quantity }: any) => sum + quantity * 10, 0)
  return ok({
    goodsList: lines,
    shopList: [shop(1), shop(2)],
    couponList: [coupon(1), coupon(2)],
    address: { addressId: 5 },
    totalPrice: total,
    actualTotalPrice: total,
    supportPayChannelList: ['ALI_PAY'],
  })
}

const price = vi.spyOn($openApi.motorOrder, 'confirmOrder')
const create = vi.spyOn($openApi.motorOrder, 'createOrder')
const pay = vi.mocked(payByAlipay)
let orders = 0
beforeEach(() => {
  // This state is shared by all pages, so an order left in doubt by one test would make the next
  // test's page ask about it.
  forgetOrderInDoubt()
  price.mockReset().mockImplementation(async (body) => priced(body))
  create.mockReset().mockImplementation(async () => {
    // The counter runs on across tests, so the latest order is N followed by its present value.
    const orderNumber = `N${++orders}`
    return ok({ orderNumber, mergerOrderNumber: `M${orders}`, payParams: { prepayId: 'p' } })
  })
  // A payment stays open unless a test says otherwise, so nothing moves the page on behind its
  // back.
  pay.mockReset().mockImplementation(() => new Promise(() => {}))
  feedback.toast = undefined
})

async function open() {
  const { host, page } = await mount(CreateOrder, {}, { selectedGoods: JSON.stringify(rows) })
  const total = () => host.querySelector('footer')!.textContent!.match(/¥[\d.]+/)![0]
  await expect.poll(total).toBe('¥30.00')
  // The cover lies over the page while it is busy. Tests wait for it to go before a tap that is
  // meant to count.
  const idle = () => expect.poll(() => host.querySelector('.cover')).toBeNull()
  await idle()
  const field = host.querySelector('input')!
  return {
    host,
    page,
    total,
    idle,
    field,
    // Clicks at once, without waiting, and takes the first button whose label begins with the
    // text. An aria-label goes before the visible text, and a label that is not there throws.
    tap: (label: string) =>
      [...host.querySelectorAll('button')]
        .find((key) => (key.ariaLabel ?? key.textContent!.trim()).startsWith(label))!
        .click(),
    // Leaves the field focused and sends no change or blur, so the page sees a count that is still
    // being typed.
    type(text: string) {
      field.focus()
      field.value = text
      field.dispatchEvent(new Event('input'))
    },
  }
}

test('an order that lacked a login is priced once the rider is there', async () => {
  price.mockResolvedValueOnce(refused)
  // Not awaited yet: open waits for a total that the refused first price cannot give, and it can
  // finish only after the login.
  const opened = open()
  await expect.poll(toast).toBe('库存不足')
  emit('login')
  await opened
})

test('an order that cannot go to the first address can go to another', async () => {
  price.mockResolvedValueOnce(refused)
  const address = { addressId: 9, address: '骑士街 9 号', consigneeName: '周', phoneNumber: '138' }
  vi.spyOn($openApi.motorAddress, 'getMyAddressList').mockResolvedValueOnce(
    ok({ dataList: [address] }),
  )
  const opened = open()
  const tap = async (text: string) => {
    // Looks through the whole document and again on each poll, since the list of addresses appears
    // only after the first tap.
    const key = () =>
      [...document.querySelectorAll<HTMLElement>('button, [role=button]')].find((it) =>
        it.textContent!.includes(text),
      )
    await expect.poll(key).toBeTruthy()
    key()!.click()
  }
  await tap('请填写收货地址')
  await tap('骑士街 9 号')
  await opened
  expect(price.mock.lastCall![0]).toMatchObject({ addressId: 9 })
})

test('the key that pays asks for a price that is missing', async () => {
  price.mockResolvedValueOnce(refused)
  const opened = open()
  await expect.poll(toast).toBe('库存不足')
  // There is no price to agree to yet, so this tap may only fetch one.
  payKey().click()
  await opened
  expect(create).not.toHaveBeenCalled()
})

test('a quick finger makes one order and one payment, and a cancelled one leads to the order', async () => {
  const refreshed = vi.fn()
  const off = on('SHOP_CAR_REFRESH', refreshed)
  let report!: (result: any) => void
  // Keeps the payment open until report is called, so that the third tap falls into the time when
  // the rider is paying.
  pay.mockImplementation(() => new Promise((resolve) => (report = resolve)))
  const { tap } = await open()
  // Both taps come in the same turn, before any answer can arrive or the page can draw itself
  // again.
  tap('立即支付')
  tap('立即支付')
  await expect.poll(() => pay.mock.calls.length).toBe(1)
  tap('立即支付')
  report({ ok: false })
  await expect.poll(() => topPage()?.route).toBe('pages/moto-order/order-detail')
  expect(topPage()?.query.orderNumber).toBe(`N${orders}`)
  expect([create.mock.calls.length, refreshed.mock.calls.length]).toEqual([1, 1])
  // Arrays have to match in length here, so this also proves that K3, which cannot be bought, is
  // not sent along.
  expect(create.mock.lastCall![0]).toMatchObject({
    addressId: 5,
    payChannel: 'ALI_PAY',
    isAutoUseCoupon: true,
    userRemarkList: [],
    goodsList: [
      { skuCode: 'K1', quantity: 2, shoppingCarId: 71 },
      { skuCode: 'K2', quantity: 1 },
    ],
  })
  off()
})

// In both cases nobody can tell whether the server has made the order. That differs from a
// refusal, after which the rider may try again.
test.each([
  ['is lost on its way', () => Promise.reject(new Error('lost'))],
  ['says nothing', async () => ({ code: 0, message: '', data: null })],
])('an order whose answer %s is never placed again', async (_, answer: () => Promise<any>) => {
  create.mockImplementation(answer)
  const { host, tap } = await open()
  tap('立即支付')
  await expect.poll(() => host.textContent).toContain('订单可能已经提交')
  // This tap must do nothing: a second request could buy the same goods twice.
  tap('立即支付')
  tap('查看订单')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-order/order-list')
  expect(create).toHaveBeenCalledTimes(1)
  expect(pay).not.toHaveBeenCalled()
})

test('a refused order says why, is priced anew and can be placed again', async () => {
  create.mockResolvedValueOnce(refused)
  const { tap, idle } = await open()
  tap('立即支付')
  await expect.poll(toast).toBe('库存不足')
  // One price is from opening the page, the other follows the refusal by itself.
  await expect.poll(() => price.mock.calls.length).toBe(2)
  await idle()
  tap('立即支付')
  await expect.poll(() => pay.mock.calls.length).toBe(1)
})

test("the reason why an order was refused is still there when it can't be priced either", async () => {
  create.mockResolvedValueOnce(refused)
  const { tap } = await open()
  // Holds the new price back, so that its failure surely comes after the reason is on the screen.
  let answerPrice!: (answer: any) => void
  price.mockImplementation(() => new Promise((resolve) => (answerPrice = resolve)))
  tap('立即支付')
  await expect.poll(toast).toBe('库存不足')
  await expect.poll(() => price.mock.calls.length).toBe(2)
  answerPrice({ code: 500, message: '服务繁忙' })
  // Gives a second toast time to appear; checked at once, the old text would still be there in any
  // case.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(toast()).toBe('库存不足')
})

test('an order that comes when its page is gone is not paid from there, and no other one overtakes it', async () => {
  let answer!: (answer: any) => void
  // answer belongs to the latest request, so it settles the first order below and the second one
  // at the end.
  create.mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  const { tap, page } = await open()
  tap('立即支付')
  // Closes the page while its order is still on the way. The next page has to know about that
  // order all the same.
  page.close()
  const again = await open()
  again.tap('立即支付')
  await expect.poll(() => document.body.textContent).toContain('上一个订单正在提交')
  again.tap('取消')
  expect(create).toHaveBeenCalledTimes(1)
  // The answer brings all that a payment needs, but the page that would start it is gone, so the
  // rider is only told where to find the order.
  answer(ok({ orderNumber: 'N', payParams: { prepayId: 'p' } }))
  await expect.poll(toast).toContain('我的订单')
  expect(pay).not.toHaveBeenCalled()
  // The order is no longer on its way, so the question changes from one being submitted to one
  // that may have been. It is put once: after it is dismissed, the next tap orders.
  again.tap('立即支付')
  await expect.poll(() => document.body.textContent).toContain('上一个订单可能已经提交')
  again.tap('取消')
  await expect.poll(() => document.querySelector('.modal')).toBeNull()
  expect(create).toHaveBeenCalledTimes(1)
  // He has looked and means another one.
  again.tap('立即支付')
  await expect.poll(() => create.mock.calls.length).toBe(2)
  answer(ok({ orderNumber: 'M', payParams: { prepayId: 'p' } }))
})

test('an order whose new price was lost is priced before it is placed', async () => {
  const { tap, total, idle } = await open()
  price.mockRejectedValueOnce(new Error('lost'))
  // A change of the address, perhaps.
  emit('screenOutdated')
  await expect.poll(() => price.mock.calls.length).toBe(2)
  await idle()
  const { data } = priced({ goodsList: rows })
  // The price has gone from 30 to 38 unseen. The first tap may only show the new total, and the
  // second one agrees to it.
  price.mockResolvedValue(ok({ ...data, actualTotalPrice: 38 }))
  tap('立即支付')
  await expect.poll(total).toBe('¥38.00')
  await expect.poll(toast).toBe('订单金额已更新')
  await idle()
  expect(create).not.toHaveBeenCalled()
  tap('立即支付')
  await expect.poll(() => create.mock.calls.length).toBe(1)
})

test('a price that stays lost is asked for again by itself for a while, not for ever', async () => {
  const { tap } = await open()
  price.mockRejectedValue(new Error('lost'))
  // Only now, because open polls with real timers and would hang on fake ones.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  tap('增加')
  await vi.advanceTimersByTimeAsync(60_000)
  // Takes the count after one minute of retries. Ten more minutes must not add to it, so the
  // retries have come to an end by then.
  const { length } = price.mock.calls
  expect(length).toBeGreaterThan(4)
  await vi.advanceTimersByTimeAsync(600_000)
  expect(price).toHaveBeenCalledTimes(length)
})

test.each([
  ['was lost', true],
  ['may be old', false],
])(
  'while a price that %s is asked for again by itself the page takes taps, and the first one asks anew',
  async (_, isLost) => {
    const { host, tap } = await open()
    if (isLost) {
      price.mockRejectedValueOnce(new Error('lost'))
      tap('增加')
      await expect.poll(() => price.mock.calls.length).toBe(2)
    }
    // The retry never gets an answer, so whatever happens below happens while it is still open.
    price.mockClear().mockReturnValueOnce(new Promise(() => {}))
    if (isLost) reloadLost()
    else emit('screenOutdated')
    // A second wish for a price while the retry is open must not send another request.
    reloadLost()
    await nextTick()
    expect(price).toHaveBeenCalledTimes(1)
    // A retry that the rider did not ask for must not block the page.
    expect(host.querySelector('.cover')).toBeNull()
    // The tap does not wait for the silent request but sends its own, and the price it brings has
    // to be seen before an order is made.
    tap('立即支付')
    await expect.poll(toast).toBe('订单金额已更新')
    expect(create).not.toHaveBeenCalled()
  },
)

test('what the server does not price is not ordered', async () => {
  const { tap, total, idle, field } = await open()
  price.mockResolvedValueOnce(refused)
  tap('增加')
  await expect.poll(toast).toBe('库存不足')
  await idle()
  // The refused count of 3 is taken back to 2, the last one with a price, so the field, the total
  // and the order agree.
  expect([field.value, total()]).toEqual(['2', '¥30.00'])
  tap('立即支付')
  await expect.poll(() => create.mock.calls.length).toBe(1)
  expect((create.mock.lastCall![0] as any).goodsList[0].quantity).toBe(2)
})

test('a count that is being typed is priced before anything is ordered', async () => {
  const { tap, type, total, idle } = await open()
  // 05 is not taken for a number, so the tap ends in a hint. With 7 the tap prices 7 pieces of K1
  // and 1 of K2, which makes 80, and it takes another tap to order.
  type('05')
  tap('立即支付')
  expect(toast()).toBe('请输入数字')
  type('7')
  tap('立即支付')
  await expect.poll(total).toBe('¥80.00')
  await idle()
  expect(create).not.toHaveBeenCalled()
  tap('立即支付')
  await expect.poll(() => create.mock.calls.length).toBe(1)
  expect((create.mock.lastCall![0] as any).goodsList[0].quantity).toBe(7)
})

test('a count set while another is being priced leaves that one in place', async () => {
  const { host, type, total, field } = await open()
  type('7')
  // A click from a script does not move the focus, so the typed 7 is still open when K2 goes from
  // 1 to 2. The blur then sets it while K2 is being priced, and both must count: 70 and 20 make
  // 90.
  host.querySelectorAll<HTMLElement>('[aria-label=增加]')[1]!.click()
  field.blur()
  await expect.poll(total).toBe('¥90.00')
})

test('a coupon of choice names those of all shops, and only the latest choice is shown', async () => {
  const usable = [coupon(1), { ...coupon(1), couponCode: 'Q9' }]
  vi.spyOn($openApi.motorCoupon, 'getMyUsableCouponList').mockResolvedValue(
    ok({ dataList: usable }),
  )
  const { host, tap, total, idle } = await open()
  tap('优惠券')
  const marks = () => [...host.querySelectorAll('.van-popup .mark')].map((it) => it.matches('.on'))
  await expect.poll(marks).toEqual([true, false])

  const answers: ((answer: any) => void)[] = []
  price.mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const cards = host.querySelectorAll<HTMLElement>('.van-popup .card')
  cards[1]!.click()
  // The mark moves while the price is still unanswered, so the choice shows at once.
  await expect.poll(marks).toEqual([false, true])
  // A second tap on the same card gives the coupon up. Shop 1 then drops out of the list, while Q2
  // of shop 2 is named both times, although nobody touched it.
  cards[1]!.click()
  expect(price.mock.calls.slice(-2).map(([body]: any) => body.couponList)).toEqual([
    [
      { shopId: 1, couponCodeList: ['Q9'] },
      { shopId: 2, couponCodeList: ['Q2'] },
    ],
    [{ shopId: 2, couponCodeList: ['Q2'] }],
  ])
  const { data } = priced({ goodsList: rows })
  // The later request is answered first; the 21 of the older one comes after it and must not
  // replace 28.
  answers[1]!(ok({ ...data, actualTotalPrice: 28 }))
  await expect.poll(total).toBe('¥28.00')
  answers[0]!(ok({ ...data, actualTotalPrice: 21 }))
  await idle()
  expect(total()).toBe('¥28.00')
})

test('quick taps on a count are priced at once, and a coupon that fits again is back', async () => {
  vi.spyOn($openApi.motorCoupon, 'getMyUsableCouponList').mockResolvedValue(
    ok({ dataList: [coupon(1)] }),
  )
  const { host, tap, total, field } = await open()
  price.mockImplementation(async (body: any) => {
    const answer = priced(body)
    // The coupon of shop 1 takes 5 off, but only from 2 pieces of K1 on. Below that the answer
    // leaves it out, as a server would when it does not fit.
    const isApplied = body.goodsList[0].quantity >= 2 && body.couponList?.[0].shopId === 1
    if (isApplied) answer.data.actualTotalPrice -= 5
    else answer.data.couponList = [coupon(2)]
    return answer
  })
  tap('优惠券')
  const card = () => host.querySelector<HTMLElement>('.van-popup .card')
  await expect.poll(card).toBeTruthy()
  // The first tap gives up the coupon that came with the price, which leaves 30, and the second
  // one chooses it, which makes 25.
  card()!.click()
  await expect.poll(total).toBe('¥30.00')
  card()!.click()
  await expect.poll(total).toBe('¥25.00')
  // With 1 piece of K1 the coupon no longer fits, so the total is the full 20. The choice has to
  // be remembered for when the count rises again.
  tap('减少')
  await expect.poll(total).toBe('¥20.00')

  price.mockClear()
  for (const count of ['2', '3', '4']) {
    tap('增加')
    await expect.poll(() => field.value).toBe(count)
  }
  // 4 pieces of K1 and 1 of K2 cost 50, less 5 for the coupon. One request covers all three taps.
  await expect.poll(total).toBe('¥45.00')
  expect(price).toHaveBeenCalledTimes(1)
})

test('an order whose address was edited is not placed at the price for the old one', async () => {
  // The id is the same 5 before and after, so comparing ids would not show that the address has
  // changed.
  const address = { addressId: 5, consigneeName: '林', province: '浙江', address: '骑士街' }
  price.mockImplementation(async (body: any) => {
    const answer = priced(body)
    return { ...answer, data: { ...answer.data, address } }
  })
  vi.spyOn($openApi.motorAddress, 'getMyAddressList').mockResolvedValue(ok({ dataList: [address] }))
  const { host, tap, idle } = await open()
  host.querySelector<HTMLElement>('.scrolls button')!.click()
  await expect.poll(() => host.querySelector('[aria-label=编辑地址]')).toBeTruthy()
  price.mockResolvedValueOnce({ code: 500, message: '系统繁忙', data: undefined as never })
  // Chosen again, as it is after it was edited.
  host.querySelector<HTMLElement>('.van-popup .address')!.click()
  await expect.poll(() => price.mock.calls.length).toBe(2)
  await idle()
  // The price on the screen was made for the old address, so the tap has to ask for a new one and
  // must not order.
  tap('立即支付')
  await expect.poll(() => price.mock.calls.length).toBe(3)
  await idle()
  expect(create).not.toHaveBeenCalled()
})

// The two ways to go on: a lost price is asked for again by reloadLost, a refused one by the key
// that pays.
test.each([
  ['lost', () => Promise.reject(new Error('lost')), reloadLost],
  ['refused', async () => refused, () => payKey().click()],
])(
  'an address of choice outlives a silent retry that overtakes it and is %s, and no order goes elsewhere',
  async (_, answer: () => Promise<any>, goOn) => {
    const address = { addressId: 9, consigneeName: '周', address: '骑士街 9 号' }
    vi.spyOn($openApi.motorAddress, 'getMyAddressList').mockResolvedValue(
      ok({ dataList: [address] }),
    )
    const { host, idle } = await open()
    host.querySelector<HTMLElement>('.scrolls button')!.click()
    await expect.poll(() => host.querySelector('.van-popup .address')).toBeTruthy()
    // The request with the chosen address stays open, and the silent one sent after it is answered
    // first, with a failure. The choice must not get lost between the two.
    price.mockReturnValueOnce(new Promise(() => {}))
    host.querySelector<HTMLElement>('.van-popup .address')!.click()
    await expect.poll(() => price.mock.calls.length).toBe(2)
    price.mockImplementationOnce(answer)
    emit('screenOutdated')
    await expect.poll(() => price.mock.calls.length).toBe(3)
    await idle()
    goOn()
    await expect.poll(() => price.mock.calls.length).toBe(4)
    expect(price.mock.lastCall![0]).toMatchObject({ addressId: 9 })
    expect(create).not.toHaveBeenCalled()
  },
)

test('an unpaid order whose page the rider has not seen is asked about before the next one', async () => {
  // The payment ends at once without success, which opens the page of the order, but the order
  // itself does not show there, so it still counts as unseen.
  pay.mockResolvedValue({ ok: false, code: 6001, message: '' })
  const first = await open()
  first.tap('立即支付')
  // The page of the order is there, without the order.
  await expect.poll(() => topPage()?.route).toBe('pages/moto-order/order-detail')
  const again = await open()
  again.tap('立即支付')
  await expect.poll(() => document.body.textContent).toContain('上一个订单可能已经提交')
  again.tap('取消')
  expect(create).toHaveBeenCalledTimes(1)
})

test('a retry takes no count along that the rider has just set', async () => {
  const { tap, total, field, idle } = await open()
  price.mockRejectedValueOnce(new Error('lost'))
  emit('screenOutdated')
  await expect.poll(() => price.mock.calls.length).toBe(2)
  await idle()
  tap('增加')
  // The new count is still waiting for its own request. The retry gives way to it, so the calls
  // stay at 2 and the third one carries the count of 3.
  reloadLost()
  expect(price).toHaveBeenCalledTimes(2)
  await expect.poll(total).not.toBe('¥30.00')
  expect([field.value, price.mock.calls.length]).toEqual(['3', 3])
})

test('a count whose login has ended is priced after the next one', async () => {
  const { tap, field, total, idle } = await open()
  // Code 406 is treated unlike a plain refusal: the count of 3 is not given up but waits for the
  // login.
  price.mockResolvedValueOnce({ ...refused, code: 406 })
  const calls = price.mock.calls.length
  tap('增加')
  await expect.poll(() => price.mock.calls.length).toBe(calls + 1)
  const count = field.value
  expect(total()).toBe('¥30.00')
  // Even the first price after the login is lost, so the count has to survive two failures before
  // it is priced.
  price.mockRejectedValueOnce(new Error('lost'))
  emit('login')
  await expect.poll(() => price.mock.calls.length).toBe(calls + 2)
  await idle()
  reloadLost()
  await expect.poll(total).not.toBe('¥30.00')
  expect(field.value).toBe(count)
})
