import { defineComponent, h } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import OrderPriceDisplay from '@/components/moto-order/order-price-display.vue'
import { usePayment } from '@/components/moto-order/payment'
import PopupPayTypeSelect from '@/components/moto-order/popup-pay-type-select.vue'
import { payByAlipay } from '@/platform/payment'
import { on } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { setInFront } from '@/runtime/navigation'
import { mount } from './mount'

vi.mock('@/platform/payment')
const ok = (data?: any): any => ({ code: 200, data, message: '' })
const refused: any = { code: 500, message: '' }
const orders = $openApi.motorOrder
const toast = () => feedback.toast?.text

let count = 0
let report: (result: { ok: boolean }) => void
let order: { orderNumber: string; mergerOrderNumber: string; payParams?: { prepayId: string } }
const status = vi.spyOn(orders, 'getOrderPayStatus')
const prepare = vi.spyOn(orders, 'getOrderPayParams')
beforeEach(() => {
  const orderNumber = `179000000000020000${++count}`
  order = { orderNumber, mergerOrderNumber: `M${orderNumber}`, payParams: { prepayId: 'sign=1' } }
  status.mockReset()
  prepare.mockReset().mockImplementation(async () => ok(order))
  vi.mocked(payByAlipay)
    .mockReset()
    .mockImplementation(() => new Promise((resolve) => (report = resolve as typeof report)))
  feedback.toast = undefined
})
afterEach(() => setInFront(true))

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
const travel = () => {
  setInFront(false)
  setInFront(true)
}

type Step = 'return' | 'paid' | 'cancelled' | 'asked'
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
  payment.pay(order, 'ALI_PAY')
  for (const step of steps) {
    if (step === 'return') travel()
    else if (step === 'asked') {
      await expect.poll(() => status.mock.calls.length).toBe(1)
      await expect.poll(() => payment.isPaying.value).toBe(false)
    } else report({ ok: step === 'paid' })
  }
  await expect.poll(toast).toBe(end[2])
  await expect.poll(() => payment.isPaying.value).toBe(false)
  if (!steps.includes('asked')) {
    await new Promise((resolve) => setTimeout(resolve, 600))
    expect(status).not.toHaveBeenCalled()
  }
  expect([paid.mock.calls.length, unpaid.mock.calls.length]).toEqual(end.slice(0, 2))
  expect(events).toEqual(end[0] ? [order.orderNumber] : [])
})

test('a second tap starts no second payment, and a return before it asks nothing', async () => {
  const { payment } = await payer()
  travel()
  void payment.payOrder(order.orderNumber, 'ALI_PAY')
  await payment.payOrder(order.orderNumber, 'ALI_PAY')
  await expect.poll(() => vi.mocked(payByAlipay).mock.calls.length).toBe(1)
  await payment.payOrder(order.orderNumber, 'ALI_PAY')
  await new Promise((resolve) => setTimeout(resolve, 600))
  expect(prepare).toHaveBeenCalledTimes(1)
  expect(status).not.toHaveBeenCalled()
})

test('a page that was left pays nothing, but a late success still tells the lists', async () => {
  const events: string[] = []
  const off = on('ORDER_LIST_PAY_SUCCESS', (number) => events.push(number))
  const { payment, page, paid } = await payer()
  payment.pay(order, 'ALI_PAY')
  page.close()
  report({ ok: true })
  await expect.poll(() => events).toEqual([order.orderNumber])
  payment.pay({ ...order, orderNumber: '2' }, 'ALI_PAY')
  expect(payByAlipay).toHaveBeenCalledTimes(1)
  expect(paid).not.toHaveBeenCalled()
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
  status.mockResolvedValue(ok(true))
  const { payment, paid } = await payer()
  payment.pay({ ...order, payParams: null }, channel)
  await expect.poll(toast).toBe(said)
  expect(paid).toHaveBeenCalledTimes(isPaid ? 1 : 0)
  expect(payByAlipay).not.toHaveBeenCalled()
  expect(payment.isPaying.value).toBe(false)
})

test('the sheet offers what an order supports, and starts anew for the next one', async () => {
  let sheet: any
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
  open(['ALI_PAY', 'WX_PAY'])
  await expect.poll(rows).toEqual(['支付宝 *', '微信支付'])
})

test.each([
  [undefined, '￥0.00'],
  [null, '￥0.00'],
  [12.5, '￥12.50'],
  [1299.9, '￥1299.90'],
  [12.345, '￥12.345'],
  [-3.5, '￥-3.50'],
  [0.0000001, '￥0.0000001'],
])('%j yuan read %s', async (price, text) => {
  const { host } = await mount(OrderPriceDisplay, { price })
  expect(host.textContent?.trim()).toBe(text)
})
