import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { reloadLost } from '@/common/asking/second_chance'
import CardOrderList from '@/components/moto-order/card-order-list.vue'
import { useOrderDetail } from '@/components/moto-order/order_detail'
import { learnOrder } from '@/components/moto-order/order_truth'
import OrderDetail from '@/pages/moto-order/order-detail.vue'
import OrderExpressDetail from '@/pages/moto-order/order-express-detail.vue'
import OrderList from '@/pages/moto-order/order-list.vue'
import { forgetOrders, knowOrders } from '@/components/moto-order/known_orders'
import SearchOrder from '@/pages/moto-search/search-order.vue'
import { emit, topPage } from '@/runtime'
import { questions } from '@/runtime/feedback'
import type { AddressInfo } from '@/types/order'
import { mount, settled } from './mount'

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const api = $openApi.motorOrder
const texts = (found: Iterable<Element>) => [...found].map(({ textContent }) => textContent!.trim())
const keys = (host: Element) => texts(host.querySelectorAll('.key'))
const tap = (host: Element, text: string) =>
  [...host.querySelectorAll<HTMLElement>('button, [role=button]')]
    .findLast(({ textContent }) => textContent!.trim() === text)!
    .click()
const confirm = async () => {
  await expect.poll(() => questions.size).toBe(1)
  const [[question]] = questions.values()
  question!.answer(true)
}

const line = (orderSubId: number, more = {}) => ({
  orderSubId,
  goodsName: `货${orderSubId}`,
  goodsCount: 1,
  itemCode: 'A1',
  status: 4,
  previewImageUrl: '',
  guidePrice: 10,
  actualTotalPrice: 9,
  goodsPrivilegeList: [],
  ...more,
})
const row = (orderNumber: string, orderStatus: number, more = {}) => ({
  orderNumber,
  orderStatus,
  orderType: 1,
  totalPrice: 10,
  supportPayChannel: ['ALI_PAY'],
  subOrderList: [line(Number(orderNumber) * 10)],
  ...more,
})
const hour = 3_600_000

const list = vi.spyOn(api, 'getMyOrderList')
const reviews = vi.spyOn(api, 'getWaitReviewOrderList')
const cases = vi.spyOn(api, 'getMyAfterSaleList')
const info = vi.spyOn(api, 'getOrderInfo')
beforeEach(() => {
  forgetOrders()
  const rows = [1, 2, 3, 4].map((status) =>
    row(String(status), status, { expireTimeStamp: Date.now() + hour }),
  )
  const ofTab = { ALL: rows, PAYMENT: [rows[0]], SHIPMENT: [rows[1]], RECEIPT: [rows[2]] }
  list
    .mockReset()
    .mockImplementation(async ({ select }) => ok({ dataList: ofTab[select as 'ALL'] }))
  const waiting = [40, 41].map((id) => ({ ...rows[3], subOrderList: [line(id)] }))
  reviews.mockReset().mockResolvedValue(ok({ dataList: waiting }))
  const serviced = { serviceNumber: 'S5', status: 'WAIT_SELLER_AGREE', goodsName: '货5' }
  cases.mockReset().mockResolvedValue(ok({ dataList: [serviced] }))
  info.mockReset()
})

const tabNames = ['全部', '待付款', '待发货', '待收货', '退款/售后', '待评价']
async function openList() {
  const { host } = await mount(OrderList)
  const panels = host.getElementsByTagName('section')
  /** "等待付款 货10" for each card of a tab. */
  const tab = (name: string) =>
    [...panels[tabNames.indexOf(name)]!.querySelectorAll('article')].map((card) =>
      texts(card.querySelectorAll('.state, .texts b:first-child'))
        .join(' ')
        .replace(/[\d:]{8}/, ''),
    )
  for (const [i, name] of tabNames.entries()) {
    host.querySelectorAll<HTMLElement>('[role=tab]')[i]!.click()
    await expect.poll(() => tab(name).length).toBeGreaterThan(0)
  }
  for (const call of [list, reviews, cases]) call.mockClear()
  const renewed = () => [
    ...list.mock.calls.map(([{ select }]) => select),
    ...reviews.mock.calls.map(() => 'REVIEW'),
    ...cases.mock.calls.map(() => 'SERVICE'),
  ]
  return { host, tab, renewed }
}

test.each<[event: any, args: unknown[], tab: string, rows: string[], first: string, asked: string]>(
  [
    ['CLOSE', ['1'], '待付款', [], '交易关闭 货10', ''],
    ['PAY_SUCCESS', ['1'], '待付款', [], '待发货 货10', 'SHIPMENT'],
    ['COMPLETE', ['3'], '待收货', [], '交易完成 货30', 'REVIEW'],
    ['AFTER_SALE_APPLY', ['2'], '待发货', [], '售后中 货20', 'SERVICE'],
    ['AFTER_SALE_CANCEL', ['S5'], '退款/售后', ['售后关闭 货5'], '', 'ALL RECEIPT SHIPMENT'],
    ['REVIEW_PUB', ['4', '40'], '待评价', ['交易完成 货41'], '交易完成 货40', ''],
    ['DELETE', ['4'], '待评价', [], '', ''],
    // Learnt by a page that was opened from the list.
    ['STATE', ['2', 3], '待发货', [], '待收货 货20', 'RECEIPT'],
    ['STATE', ['2', 2], '待发货', ['待发货 货20'], '', ''],
    ['STATE', ['3', 4], '待收货', [], '交易完成 货30', 'REVIEW'],
    ['PLACED', [], '待付款', ['等待付款 货10'], '', 'ALL PAYMENT'],
    ['AFTER_SALE_STATE', ['S5', 'SUCCESS'], '退款/售后', ['退款成功 货5'], '', ''],
  ],
)('after %s %j the tabs show it', async (event, args, name, rows, first, asked) => {
  const { tab, renewed } = await openList()
  emit(
    (event === 'PLACED' ? 'ORDER_PLACED' : `ORDER_LIST_${event}`) as 'ORDER_LIST_CLOSE',
    ...(args as [string]),
  )
  await expect.poll(() => tab(name)).toEqual(rows)
  if (first) expect(tab('全部')).toContain(first)
  if (event === 'DELETE') expect(tab('全部')).toHaveLength(3)
  expect(renewed().sort().join(' ')).toBe(asked)
})

test('a list that was asked for before an order was cancelled leaves it cancelled', async () => {
  const { tab } = await openList()
  const rows = await list({ select: 'ALL', page: 1, size: 10 })
  let late = (_: unknown) => {}
  list.mockReturnValueOnce(new Promise((resolve) => (late = resolve)) as never)
  emit('ORDER_PLACED')
  emit('ORDER_LIST_CLOSE', '1')
  late(rows)
  await settled(() => tab('全部'))
  expect(tab('全部')[0]).toBe('交易关闭 货10')
})

test('an order that has been paid is never unpaid again, though the server hears of it later', async () => {
  emit('ORDER_LIST_PAY_SUCCESS', '1')
  info.mockResolvedValue(ok({ orderNumber: '1', status: 1, subOrderList: [line(10)] }))
  const { host } = await mount(OrderDetail, {}, { orderNumber: '1' })
  await expect.poll(() => host.textContent).toContain('货10')
  expect(keys(host)).not.toContain('立即支付')
  const { tab } = await openList()
  expect(tab('全部')[0]).toBe('待发货 货10')
})

test('a second request for the same order is another case in its tab', async () => {
  const { renewed } = await openList()
  for (const asked of [['SERVICE'], ['SERVICE', 'SERVICE']]) {
    emit('ORDER_LIST_AFTER_SALE_APPLY', '2')
    await expect.poll(renewed).toEqual(asked)
  }
})

test('an order that costs something else now does so in all tabs', async () => {
  const { host } = await openList()
  emit('ORDER_LIST_STATE', '1', 1, 88)
  await expect.poll(() => host.textContent!.match(/需付款\s*¥\s*88/g)).toHaveLength(2)
})

test('an order that was paid elsewhere leaves its tab as soon as any list tells', async () => {
  const { tab } = await openList()
  await knowOrders(async () => [row('1', 2)] as any)
  await expect.poll(() => tab('待付款')).toEqual([])
})

const lost = () => Promise.reject(new CallFailure('lost'))
const refused = async (): Promise<any> => ({ code: 500, message: '订单状态已更新' })
test.each([
  ['取消订单', 'closeOrder', lost, ok({ status: 5 }), '待付款', '交易关闭 货10'],
  ['确认收货', 'completeOrder', refused, ok({ status: 4 }), '待收货', '交易完成 货30'],
  ['删除订单', 'delOrder', refused, { code: 404 } as any, '待评价', ''],
] as const)('after %s without a confirmation the tabs show what is true', async (...row) => {
  const [key, call, answer, truth, tabName, first] = row
  const action = vi.spyOn(api, call).mockImplementation(answer)
  onTestFinished(() => action.mockRestore())
  // The line is still gone when the app asks how things stand.
  info.mockImplementationOnce(lost).mockResolvedValue(truth)
  const { host, tab } = await openList()
  // Only the order itself can be asked about.
  list.mockImplementation(lost)
  tap(host, key)
  await confirm()
  await expect.poll(() => info.mock.calls.length).toBeGreaterThan(0)
  reloadLost()
  await expect.poll(() => tab(tabName)).toEqual([])
  if (first) expect(tab('全部')).toContain(first)
})

test('what was reviewed without an answer waits for no review once the order is known', async () => {
  const { tab } = await openList()
  const reviewed = { ...line(40), reviewStatus: 1 }
  info.mockResolvedValue(ok({ status: 4, subOrderList: [reviewed, line(41)] }))
  await learnOrder('4')
  await expect.poll(() => tab('待评价')).toEqual(['交易完成 货41'])
})

test('orders that a missing login kept back are there after it', async () => {
  list.mockResolvedValueOnce({ code: 500, message: '', data: null as never })
  const { host } = await mount(OrderList)
  await expect.poll(() => host.textContent).toContain('点击重试')
  emit('login')
  await expect.poll(() => host.textContent).toContain('货10')
})

test('the page of an order that the server does not know says so', async () => {
  info.mockResolvedValue({ code: 500, message: '', data: null as never })
  const { host } = await mount(OrderDetail, {}, { orderNumber: '1' })
  await expect.poll(() => host.textContent).toContain('点击重试')
})

test('an order closes in all tabs in the moment in which its time is up', async () => {
  const rows = [
    row('1', 1, { expireTimeStamp: Date.now() + hour }),
    row('6', 1, { expireTimeStamp: Date.now() }),
    row('7', 1),
  ]
  list.mockImplementation(async ({ select }) =>
    ok({ dataList: ['ALL', 'PAYMENT'].includes(select) ? rows : [row('2', 2)] }),
  )
  const { tab } = await openList()
  const rest = ['交易关闭 货60', '等待付款 货70']
  expect(tab('全部')).toEqual(['等待付款 货10', ...rest])
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + hour })
  onTestFinished(() => void vi.useRealTimers())
  await expect.poll(() => tab('全部')).toEqual(['交易关闭 货10', ...rest])
  expect(tab('待付款')).toEqual(rest)
})

test.each([
  [{ orderStatus: 1 }, '需付款', '取消订单 立即支付'],
  [{ orderStatus: 2 }, '实付款', '申请退款'],
  [{ orderStatus: 3, orderType: '1' }, '实付款', '申请售后 查看物流 确认收货'],
  [{ orderStatus: 3, orderType: 2 }, '实付款', '申请售后 查看物流'],
  [{ orderStatus: 4 }, '实付款', '查看物流 删除订单'],
  [{ orderStatus: 5 }, '应付款', '删除订单'],
  [{ orderStatus: 5, isPay: true }, '实付款', '删除订单'],
  [{ orderStatus: 6 }, '实付款', ''],
])('the card of an order with %j reads %s and offers %s', async (more, total, offered) => {
  const { host } = await mount(CardOrderList, { item: row('1', 0, more) })
  expect(host.querySelector('.total')!.textContent).toContain(total)
  expect(keys(host).join(' ')).toBe(offered)
})

const detail = (status: number, more = {}) => ({
  orderNumber: '1',
  status,
  subOrderList: [line(10, { status })],
  payPrice: 20,
  address: { address: '骑士街', consigneeName: '周', phoneNumber: '138' },
  ...more,
})

test.each([
  [{ status: 1, expireTimeStamp: Date.now() + hour }, '等待付款', '修改地址 取消订单 立即支付'],
  [{ status: 1, expireTimeStamp: Date.now() }, '交易关闭', ''],
  [{ status: 2 }, '等待卖家发货', '申请退款 申请退款'],
  [{ status: 3, completeTimeStamp: 0 }, '卖家已发货', '申请售后 申请售后 查看物流 确认收货'],
  [{ status: 3, completeTimeStamp: Date.now() }, '交易完成', '去评价'],
  [{ status: 4 }, '交易完成', '去评价'],
  [{ status: 6 }, '售后中', '售后详情'],
])('the page of an order with %j reads %s and offers %s', async (more, title, offered) => {
  info.mockResolvedValue(ok(detail(more.status, more)))
  const { host } = await mount(OrderDetail, {}, { orderNumber: '1', orderStatus: '9' })
  await expect.poll(() => host.querySelector('h1')!.textContent).toBe(title)
  expect(keys(host).join(' ')).toBe(offered)
})

test('a receipt is confirmed once, leads to the review and brings the new state of the lines', async () => {
  const complete = vi.spyOn(api, 'completeOrder').mockResolvedValue(ok())
  info.mockResolvedValueOnce(ok(detail(3))).mockResolvedValue(ok(detail(4)))
  const { host } = await mount(OrderDetail, {}, { orderNumber: '1' })
  await expect.poll(() => keys(host)).toContain('确认收货')
  tap(host, '确认收货')
  tap(host, '确认收货')
  await confirm()
  await expect.poll(() => topPage()!.route).toBe('pages/moto-order/order-common-success')
  expect(complete).toHaveBeenCalledTimes(1)
  const { query, data } = topPage()!
  expect([data.type, JSON.parse(query.orderInfo!).orderSubId]).toEqual(['receipt', 10])
  await expect.poll(() => keys(host)).toEqual(['去评价'])
  const subOrderList = [line(10, { reviewStatus: 1 })]
  info.mockResolvedValue(ok({ ...detail(4), subOrderList }))
  emit('ORDER_LIST_REVIEW_PUB', '1', '10')
  await expect.poll(() => keys(host)).toEqual([])
})

test('a second request for the same order shows on its page', async () => {
  const lines = (second: number) => [line(10, { status: 6 }), line(11, { status: second })]
  info.mockResolvedValueOnce(ok({ ...detail(6), subOrderList: lines(3) }))
  info.mockResolvedValue(ok({ ...detail(6), subOrderList: lines(6) }))
  const { host } = await mount(OrderDetail, {}, { orderNumber: '1' })
  await expect.poll(() => keys(host)).toEqual(['售后详情', '申请售后'])
  emit('ORDER_LIST_AFTER_SALE_APPLY', '1')
  await expect.poll(() => keys(host)).toEqual(['售后详情', '售后详情'])
  expect(info).toHaveBeenCalledTimes(2)
})

test('parcels without a trace, and a place beyond the last one, break nothing', async () => {
  const entry = (logisticsStatus: string) => ({ logisticsStatus, timeStr: '', desc: '' })
  const parcel = (mailNo: string, ...states: string[]) => ({
    mailNo,
    orderSubIdList: [],
    logisticsTraceDetailList: states.map(entry),
  })
  const motorExpressInfoList = [parcel('P1', 'SIGN', 'DELIVERING', 'LOST'), parcel('P2')]
  info.mockResolvedValue(ok(detail(3, { motorExpressInfoList })))
  const query = { orderNumber: '1', currentPackageIndex: '7' }
  const { host } = await mount(OrderExpressDetail, {}, query)
  await expect.poll(() => texts(host.querySelectorAll('li b'))).toEqual(['已签收', '运输中', ''])
  expect(host.querySelectorAll('.arrived')).toHaveLength(1)
  const tabs = host.querySelectorAll<HTMLElement>('[role=tab]')
  expect(texts(tabs)).toEqual(['包裹1(共1件)', '包裹2(共1件)'])
  tabs[1]!.click()
  await expect.poll(() => host.textContent).toContain('P2')
  expect(host.querySelector('ol')?.textContent).toBe('暂无物流信息')
})

test('the search of orders asks once for what was typed, and forgets it with the text', async () => {
  const page = (from: number) => Array.from({ length: 10 }, (_, i) => row(String(from + i), 2))
  const search = vi.spyOn($api, 'globalSearch')
  search.mockImplementation(async ({ page: n = 1 }) => ok({ orderList: page(n * 10) }))
  const { host } = await mount(SearchOrder)
  const field = host.querySelector('input')!
  const type = (text: string) => {
    field.value = text
    field.dispatchEvent(new InputEvent('input'))
  }
  const cards = () => host.querySelectorAll('article').length
  for (const text of ['手', '手套', '手套 L']) type(text)
  await expect.poll(cards).toBe(10)
  const query = { keyword: '手套 L', searchClass: 12, size: 10 }
  expect(search.mock.calls).toEqual([[{ ...query, page: 1 }]])
  emit('ORDER_LIST_PAY_SUCCESS', '10')
  emit('ORDER_LIST_DELETE', '11')
  await expect.poll(cards).toBe(9)
  type('')
  await expect.poll(cards).toBe(0)
  await new Promise((resolve) => setTimeout(resolve, 400))
  expect(search.mock.calls.some(([{ keyword }]) => keyword !== '手套 L')).toBe(false)
})

test('an order whose address was changed without an answer is renewed before it is paid', async () => {
  const order = ok({ ...row('1', 1), status: 1, expireTimeStamp: Date.now() + hour })
  info.mockResolvedValue(order)
  const pay = vi.spyOn(api, 'getOrderPayParams').mockRejectedValue(new CallFailure('lost'))
  vi.spyOn(api, 'updateOrderAddress').mockRejectedValue(new CallFailure('lost'))
  let detail!: ReturnType<typeof useOrderDetail>
  const Order = { setup: () => ((detail = useOrderDetail()), () => null) }
  await mount(Order, {}, { orderNumber: '1' })
  await expect.poll(() => detail.orderInfo.value).toBeDefined()
  info.mockRejectedValue(new CallFailure('lost'))
  await detail.changeAddress({ addressId: 2 } as AddressInfo)
  await detail.pay()
  expect(pay).not.toHaveBeenCalled()
  info.mockResolvedValue(ok({ ...order.data }))
  await detail.pay()
  expect(pay).not.toHaveBeenCalled()
  await nextTick()
  await detail.pay()
  expect(pay).toHaveBeenCalledTimes(1)
})
