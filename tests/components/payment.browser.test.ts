/*
 * Runs payments from the tap to the news of their end, with Alipay and the order server played by
 * mocks. A test starts a payment through `payer` or the sheet of pay types, lets `travel` or
 * `report` bring the rider or Alipay's result back, and reads the outcome from callbacks, bus
 * events and the toast. What was paid is remembered beyond a single test, which is why order
 * numbers are never used twice. The order pages are loaded late on purpose, and the last test
 * checks how prices are written.
 */
import { defineComponent, h } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import OrderPriceDisplay from '@/components/moto-order/order-price-display.vue'
import { usePayment } from '@/components/moto-order/payment'
import PopupPayTypeSelect from '@/components/moto-order/popup-pay-type-select.vue'
import { payByAlipay } from '@/platform/payment'
import { on, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { setInFront } from '@/runtime/navigation'
import { setLogin } from '@/store'
import { mount } from './mount'

// Vitest lifts this call above the imports, so the code under test and this file share one mocked
// `payByAlipay`.
vi.mock('@/platform/payment')
const ok = (data?: any): any => ({ code: 200, data, message: '' })
const refused: any = { code: 500, message: '' }
const orders = $openApi.motorOrder
const toast = () => feedback.toast?.text

/**
 * Grows through the whole file, so no test meets an order that an earlier one has paid.
 */
let count = 0
/**
 * Settles the latest call to `payByAlipay`. It is set by that call, so a test must have reached
 * Alipay before using it.
 */
let report: (result: { ok: boolean }) => void
let order: { orderNumber: string; mergerOrderNumber: string; payParams?: { prepayId: string } }
const status = vi.spyOn(orders, 'getOrderPayStatus')
const prepare = vi.spyOn(orders, 'getOrderPayParams')
const ask = vi.spyOn(orders, 'getOrderInfo')
beforeEach(() => {
  setLogin({ userInfo: { openId: 'rider' } as any, token: 'token' })
  const orderNumber = `179000000000020000${++count}`
  order = { orderNumber, mergerOrderNumber: `M${orderNumber}`, payParams: { prepayId: 'sign=1' } }
  // The status call gets no answer here; a test that lets the server be asked brings its own.
  status.mockReset()
  prepare.mockReset().mockImplementation(async () => ok(order))
  ask.mockReset().mockImplementation(async () => ok({ status: 1, payPrice: 8 }))
  vi.mocked(payByAlipay)
    .mockReset()
    .mockImplementation(() => new Promise((resolve) => (report = resolve as typeof report)))
  feedback.toast = undefined
})
// Being in front is shared by all tests, so one that breaks off between leaving and returning must
// not pass it on.
afterEach(() => setInFront(true))

/**
 * Calls `usePayment` in the setup of a real component, so that the payment is tied to a page which
 * a test can close. `manners` goes on to it as its second argument. `payment` is assigned during
 * setup and is there once `mount` resolves.
 */
async function payer(manners = {}) {
  const paid = vi.fn()
  const unpaid = vi.fn()
  const events: string[] = []
  let payment!: ReturnType<typeof usePayment>
  const Payer = defineComponent(() => {
    payment = usePayment({ paid, unpaid }, manners)
    on('ORDER_LIST_PAY_SUCCESS', (number) => events.push(number))
    return () => h('div')
  })
  const { page } = await mount(Payer)
  return { payment, page, paid, unpaid, events }
}
/**
 * The way to another app and back, as the runtime sees it.
 */
const travel = () => {
  setInFront(false)
  setInFront(true)
}

type Step = 'return' | 'paid' | 'cancelled' | 'asked'
// Where Alipay says nothing after the return, the server is asked. Its yes is final: a later
// 'cancelled' changes nothing, and a later 'paid' is not told twice. Its no can still be
// overturned, so that row ends with one call to `unpaid` and one to `paid`. A refused answer
// counts as unpaid, with the caller's own text for the unknown.
test.each<[steps: Step[], answer: any, paid: number, unpaid: number, said: string]>([
  [['paid', 'return'], undefined, 1, 0, '订单支付成功'],
  [['return', 'paid'], undefined, 1, 0, '订单支付成功'],
  [['cancelled', 'return'], undefined, 0, 1, '用户取消支付'],
  [['return', 'asked'], ok(true), 1, 0, '订单支付成功'],
  [['return', 'asked', 'paid'], ok(true), 1, 0, '订单支付成功'],
  [['return', 'asked', 'cancelled'], ok(true), 1, 0, '订单支付成功'],
  [['return', 'asked'], ok(false), 0, 1, '用户取消支付'],
  // Not paid is never final.
  [['return', 'asked', 'paid'], ok(false), 1, 1, '订单支付成功'],
  [['return', 'asked'], refused, 0, 1, '状态未知'],
])('after %j, the server saying %j, an order was paid %i times', async (steps, answer, ...end) => {
  status.mockResolvedValue(answer)
  const { payment, paid, unpaid, events } = await payer({ unknownText: '状态未知' })
  let isOver = false
  // The steps may call `report` at once, so an order that brings its `payParams` has to reach
  // `payByAlipay` before `pay` first yields.
  void payment.pay(order, 'ALI_PAY').then(() => (isOver = true))
  for (const step of steps) {
    if (step === 'return') travel()
    else if (step === 'asked') {
      // Waits for the question and for `pay` to settle, so that a following step really comes
      // after the server's answer.
      await expect.poll(() => status.mock.calls.length).toBe(1)
      await expect.poll(() => isOver).toBe(true)
    } else report({ ok: step === 'paid' })
  }
  await expect.poll(toast).toBe(end[2])
  await expect.poll(() => isOver).toBe(true)
  if (!steps.includes('asked')) {
    // Leaves time for a delayed question to the server, which must not come once Alipay itself has
    // answered.
    await new Promise((resolve) => setTimeout(resolve, 600))
    expect(status).not.toHaveBeenCalled()
  }
  expect([paid.mock.calls.length, unpaid.mock.calls.length]).toEqual(end.slice(0, 2))
  // The event goes out once for a paid order, however many sources confirm it, and not at all for
  // an unpaid one.
  expect(events).toEqual(end[0] ? [order.orderNumber] : [])
})

test('a second tap starts no second payment, and a return before it asks nothing', async () => {
  const { payment } = await payer()
  // This return belongs to no payment, so it must not lead to a question later on.
  travel()
  void payment.payOrder(order.orderNumber, 'ALI_PAY')
  // Settles while the first payment is still on its way to Alipay. The third call below does so
  // with Alipay open, and `prepare` has still run just once.
  await payment.payOrder(order.orderNumber, 'ALI_PAY')
  await expect.poll(() => vi.mocked(payByAlipay).mock.calls.length).toBe(1)
  await payment.payOrder(order.orderNumber, 'ALI_PAY')
  await new Promise((resolve) => setTimeout(resolve, 600))
  expect(prepare).toHaveBeenCalledTimes(1)
  expect(status).not.toHaveBeenCalled()
})

/**
 * The orders that a name stands for: 'both' is one purchase of A and B.
 */
const purchase = (name: string) => (name === 'both' ? ['A', 'B'] : [name])
/**
 * In 'paid' and 'cancelled' Alipay answers after the return. In 'late' the money moves 700 ms
 * after it, and then Alipay answers. In the others Alipay never answers: 'silent' has taken the
 * money, 'unpaid' has not, and 'unheard' has taken it while the first question to the server
 * fails.
 */
type Trip = 'paid' | 'cancelled' | 'late' | 'silent' | 'unpaid' | 'unheard'
test.each<[trips: [what: 'both' | 'A' | 'B', how: Trip][]]>([
  [[['A', 'paid']]],
  [
    [
      ['A', 'cancelled'],
      ['A', 'silent'],
    ],
  ],
  [
    [
      ['A', 'unpaid'],
      ['A', 'late'],
    ],
  ],
  [[['A', 'unheard']]],
  [[['both', 'silent']]],
  [[['both', 'late']]],
  [[['both', 'unheard']]],
  [
    [
      ['both', 'cancelled'],
      ['A', 'paid'],
      ['B', 'paid'],
    ],
  ],
  [
    [
      ['both', 'unpaid'],
      ['A', 'silent'],
      ['B', 'late'],
    ],
  ],
  // Paid where this phone didn't see it.
  [
    [
      ['both', 'silent'],
      ['A', 'paid'],
    ],
  ],
])('after %j the app says of each order what became of the money', async (trips) => {
  const id = ++count
  // `bank` holds what was really paid and `said` what the app has announced. The two must agree
  // after each trip, not just at the end.
  const bank = new Set<string>()
  const said = new Set<string>()
  let trip: Trip = 'paid'
  // The first letter of an order number names the order; a query without a number is about the
  // whole purchase.
  const numbersOf = ({ orderNumber }: any) => purchase(orderNumber?.slice(0, 1) ?? 'both')
  // The name travels as `prepayId`, which is how the mocked Alipay below learns whose money to
  // take.
  const prepared = (what: string) => ({
    ...(what !== 'both' && { orderNumber: what + id }),
    mergerOrderNumber: `M${id}`,
    payParams: { prepayId: what },
  })
  // Refuses once everything asked about is paid, so a second payment for the same order gets
  // nothing to open Alipay with.
  prepare.mockImplementation(async (query) =>
    numbersOf(query).every((it) => bank.has(it)) ? refused : ok(prepared(numbersOf(query)[0]!)),
  )
  const isPaid = async (query: any) => ok(numbersOf(query).every((it) => bank.has(it)))
  status.mockImplementation(isPaid)
  vi.mocked(payByAlipay).mockImplementation(async (what) => {
    const take = () => purchase(what).forEach((it) => bank.add(it))
    if (!['cancelled', 'unpaid', 'late'].includes(trip)) take()
    // The failure is used up by one call; after it `isPaid` answers again.
    if (trip === 'unheard') status.mockRejectedValueOnce(new Error('lost'))
    // The rider is back before Alipay's promise settles, so the app must cope with a return that
    // comes ahead of the result.
    travel()
    if (trip === 'late') await new Promise((resolve) => setTimeout(resolve, 700)).then(take)
    else if (trip !== 'paid' && trip !== 'cancelled') await new Promise(() => {})
    return { ok: trip !== 'cancelled' } as any
  })

  const { payment } = await payer()
  const say = (what: string) => purchase(what).forEach((it) => said.add(it))
  const offs = [
    on('ORDER_LIST_PAY_SUCCESS', (number) => say(number.slice(0, 1))),
    on('severalOrdersPaid', () => say('both')),
  ]
  for (const [what, how] of trips) {
    // The mocked Alipay reads `trip` when it is called and again later, so it has to be set before
    // the payment starts.
    trip = how
    feedback.toast = undefined
    if (what === 'both') await payment.pay(prepared(what), 'ALI_PAY')
    else await payment.payOrder(what + id, 'ALI_PAY')
    // The line is back.
    if (how === 'unheard') dispatchEvent(new Event('online'))
    const isTaken = how !== 'cancelled' && how !== 'unpaid'
    await expect.poll(toast).toBe(isTaken ? '订单支付成功' : '用户取消支付')
    await expect.poll(() => [...said].sort()).toEqual([...bank].sort())
  }
  offs.forEach((off) => off())
})

// First in this file to load the pages of orders: they must know what was paid before.
test.each([
  ['one shop', ['A']],
  ['two shops', ['A', 'B']],
])(
  'an order from %s reads as paid from the first look on, though the server hears of it later',
  async (_, letters) => {
    let hasHeard = false
    status.mockImplementation(async () => {
      // The first answer is still no, and rows carry status 1 until the second question. A list
      // that trusted the server alone would show the order as unpaid.
      hasHeard = status.mock.calls.length > 1
      return ok(hasHeard)
    })
    const numbers = letters.map((letter) => letter + count)
    const rowOf = (orderNumber: string) => ({
      orderNumber,
      orderStatus: hasHeard ? 2 : 1,
      subOrderList: [],
    })
    vi.spyOn(orders, 'getMyOrderList').mockImplementation(async () =>
      ok({ dataList: numbers.map(rowOf) }),
    )
    const { payment } = await payer()
    // A purchase from two shops has no order number of its own, just the merged one, which the
    // rows of the list do not carry.
    const orderNumber = numbers.length === 1 ? numbers[0] : undefined
    void payment.pay({ ...order, orderNumber }, 'ALI_PAY')
    report({ ok: true })

    // Loaded after the payment has ended, so the page cannot have heard the event and must find
    // out what was paid before it existed.
    const { default: OrderList } = await import('@/pages/moto-order/order-list.vue')
    const { host } = await mount(OrderList)
    const states = () => [...host.querySelectorAll('.state')].map(({ textContent }) => textContent)
    await expect.poll(states).not.toEqual([])
    // Checked once, without polling: a state put right after the first rows appeared would fail
    // here.
    expect(states()).toEqual(numbers.map(() => '待发货'))
  },
)

test('an order of a paid purchase is not paid again while the server still calls it unpaid', async () => {
  status.mockResolvedValue(ok(true))
  const { payment, events } = await payer()
  void payment.pay({ ...order, orderNumber: undefined }, 'ALI_PAY')
  report({ ok: true })
  await expect.poll(toast).toBe('订单支付成功')
  // `prepare` still hands out parameters for this order, yet Alipay stays closed and the order is
  // told as paid.
  void payment.payOrder(order.orderNumber, 'ALI_PAY')
  await expect.poll(() => events).toEqual([order.orderNumber])
  expect(payByAlipay).toHaveBeenCalledTimes(1)
})

test('what a rider leaves before Alipay opens is not paid; later its end is told wherever he is', async () => {
  const events: string[] = []
  // Bound to no page, this listener still hears events after both payers are closed.
  const off = on('ORDER_LIST_PAY_SUCCESS', (number) => events.push(number))
  const first = await payer()
  let answer!: (answer: any) => void
  // Holds the server's answer back, so that the page can close between the tap and the opening of
  // Alipay.
  prepare.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)))
  void first.payment.payOrder(order.orderNumber, 'ALI_PAY')
  await expect.poll(() => answer).toBeTruthy()
  first.page.close()
  answer(ok(order))
  // Time for a wrongly continued payment to reach Alipay.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(payByAlipay).not.toHaveBeenCalled()

  const second = await payer()
  void second.payment.payOrder(order.orderNumber, 'ALI_PAY')
  await expect.poll(() => vi.mocked(payByAlipay).mock.calls.length).toBe(1)
  // From here on Alipay is open and money may move, so the result must still reach the toast and
  // the bus. The callbacks of the closed page stay silent.
  second.page.close()
  report({ ok: true })
  await expect.poll(toast).toBe('订单支付成功')
  expect(events).toEqual([order.orderNumber])
  expect(second.paid).not.toHaveBeenCalled()
  off()
})

test.each([
  ['without anything to pay', 'ALI_PAY', true, '订单支付成功'],
  [
    'by a channel that the app lacks',
    'WX_PAY',
    false,
    '暂不支持微信支付，请换用其他方式或联系客服',
  ],
] as const)('an order %s never goes to Alipay', async (_, channel, isPaid, said) => {
  // The server would say yes in both cases, so the missing success in the second shows that the
  // channel is checked first.
  status.mockResolvedValue(ok(true))
  const { payment, paid } = await payer()
  await payment.pay({ ...order, payParams: null }, channel)
  await expect.poll(toast).toBe(said)
  expect(paid).toHaveBeenCalledTimes(isPaid ? 1 : 0)
  expect(payByAlipay).not.toHaveBeenCalled()
})

test('the sheet offers what an order supports, and starts anew for the next one', async () => {
  let sheet: any
  // The outer function is the setup and the inner one the render; the ref hands over what the
  // sheet exposes.
  await mount(defineComponent(() => () => h(PopupPayTypeSelect, { ref: (it) => (sheet = it) })))
  const rows = () =>
    [...document.querySelectorAll('[role=radio]')].map(
      (row) => row.querySelector('b')!.textContent + (row.ariaChecked === 'true' ? ' *' : ''),
    )
  const open = (supportPayChannel: string[]) => {
    sheet.isPopupVisible = true
    sheet.setData({ orderNumber: '1', orderStatus: 1, totalPrice: 882, supportPayChannel })
  }
  open(['WX_PAY'])
  await expect.poll(rows).toEqual(['微信支付 *'])
  sheet.isPopupVisible = false
  // The sheet was last left on 微信支付, which is offered again, but the choice falls back to the
  // first channel of the new order.
  open(['ALI_PAY', 'WX_PAY'])
  await expect.poll(rows).toEqual(['支付宝 *', '微信支付'])
})

test('an order that was closed elsewhere is offered for payment no longer', async () => {
  let sheet: any
  await mount(defineComponent(() => () => h(PopupPayTypeSelect, { ref: (it) => (sheet = it) })))
  prepare.mockResolvedValue(refused)
  // The server gives no parameters and says that nothing was paid, which leaves the order's own
  // state, 5, to explain the refusal.
  status.mockResolvedValue(ok(false))
  ask.mockResolvedValue(ok({ status: 5, payPrice: 8 }))
  const learnt = vi.fn()
  const off = on('ORDER_LIST_STATE', learnt)
  sheet.isPopupVisible = true
  sheet.setData({ orderNumber: order.orderNumber, orderStatus: 1, totalPrice: 8 })
  const key = () => document.querySelector<HTMLElement>('.van-popup .submit-key')
  await expect.poll(key).toBeTruthy()
  key()!.click()
  await expect.poll(() => sheet.isPopupVisible).toBe(false)
  // Lists hear the number, the new state and the price, so they can correct their row without
  // loading again.
  expect(learnt).toHaveBeenLastCalledWith(order.orderNumber, 5, 8)
  off()
})

test('an order of a list whose price has changed is paid once the rider has read the new one', async () => {
  let sheet: any
  await mount(defineComponent(() => () => h(PopupPayTypeSelect, { ref: (it) => (sheet = it) })))
  // The sheet opens with 14.9 from the list while the server says 30.40, here as a string.
  ask.mockResolvedValue(ok({ status: 1, payPrice: '30.40' }))
  sheet.isPopupVisible = true
  sheet.setData({ orderNumber: order.orderNumber, orderStatus: 1, totalPrice: 14.9 })
  const key = () => document.querySelector<HTMLElement>('.van-popup .submit-key')
  await expect.poll(key).toBeTruthy()
  key()!.click()
  await expect.poll(toast).toBe('订单金额已更新')
  expect(document.querySelector('.amount')!.textContent).toBe('¥30.40')
  expect(prepare).not.toHaveBeenCalled()
  // The first tap has just shown the new price; this second one agrees to it and pays.
  key()!.click()
  await expect.poll(() => vi.mocked(payByAlipay).mock.calls.length).toBe(1)
})

// Values of a query are strings, so the flag for type 2 reads 'true' and its absence reads as
// empty.
test.each([
  [1, ''],
  [2, 'true'],
])(
  'an order of type %s that is paid from a list leads on to its own page',
  async (orderType, isService) => {
    let sheet: any
    await mount(defineComponent(() => () => h(PopupPayTypeSelect, { ref: (it) => (sheet = it) })))
    sheet.isPopupVisible = true
    sheet.setData({ orderNumber: order.orderNumber, orderType, orderStatus: 1, totalPrice: 8 })
    const key = () => document.querySelector<HTMLElement>('.van-popup .submit-key')
    await expect.poll(key).toBeTruthy()
    key()!.click()
    await expect.poll(() => vi.mocked(payByAlipay).mock.calls.length).toBe(1)
    report({ ok: true })
    await expect.poll(() => topPage()?.route).toBe('pages/moto-order/order-common-success')
    expect(topPage()!.query.isService).toBe(isService)
  },
)

test('late news of one order leaves the sheet of the next one open', async () => {
  let sheet: any
  await mount(defineComponent(() => () => h(PopupPayTypeSelect, { ref: (it) => (sheet = it) })))
  const page = topPage()
  sheet.isPopupVisible = true
  sheet.setData({ orderNumber: order.orderNumber, orderStatus: 1, totalPrice: 8 })
  const key = () => document.querySelector<HTMLElement>('.van-popup .submit-key')
  await expect.poll(key).toBeTruthy()
  key()!.click()
  await expect.poll(() => vi.mocked(payByAlipay).mock.calls.length).toBe(1)
  // The sheet changes hands while Alipay still has the first order, so the result that follows
  // belongs to an order no longer shown. It may raise a toast, but not close the sheet or open a
  // page.
  sheet.setData({ orderNumber: 'other', orderStatus: 1, totalPrice: 5100 })
  report({ ok: true })
  await expect.poll(toast).toBe('订单支付成功')
  expect([sheet.isPopupVisible, topPage()]).toEqual([true, page])
})

// At least two decimals are shown and further ones are kept, not rounded. The smallest price would
// turn into 1e-7 as a plain string, so it has to be written out.
test.each([
  [undefined, '¥0.00'],
  [null, '¥0.00'],
  [12.5, '¥12.50'],
  [1299.9, '¥1299.90'],
  [12.345, '¥12.345'],
  [-3.5, '¥-3.50'],
  [0.0000001, '¥0.0000001'],
])('%j yuan read %s', async (price, text) => {
  const { host } = await mount(OrderPriceDisplay, { price })
  expect(host.textContent?.trim()).toBe(text)
})
