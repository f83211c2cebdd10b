/*
 * Mounts the pages for service records, a single record and a service order in a browser, and
 * checks the text that a rider reads there. Spies on the API objects stand in for the server:
 * their answers, mostly built by `ok`, are set before a page is mounted, swapped while it is open,
 * or held back and released late. The pages load after mounting, so most expectations poll.
 * Garage, login and toast are shared between tests, which is why spies are restored and the login
 * ended after each one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { garageChanged } from '@/common/vehicles/garage'
import ServiceOrder from '@/pages/moto-order/order-service-detail.vue'
import Records from '@/pages/moto-service/model-service-record.vue'
import RecordDetail from '@/pages/moto-service/service-record-detail.vue'
import { payByAlipay } from '@/platform/payment'
import { topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

// Replaced so that no test starts a payment, and so that `payByAlipay` can be asked whether it was
// called.
vi.mock('@/platform/payment')
const ok = (data?: any): any => ({ code: 200, data, message: '' })
afterEach(() => {
  vi.restoreAllMocks()
  setLogout()
})

/**
 * An empty `modelVin` makes a vehicle that still has to be completed, for which the records page
 * shows 去完善.
 */
const car = (motorCertId: number, modelVin: string, isMaster = false) => ({
  motorCertId,
  modelVin,
  isMaster,
  modelId: 7,
  brandName: `车${motorCertId}`,
  modelName: '',
})

test('records are those of the vehicle above them, also after it was certified', async () => {
  const garage = vi.spyOn($api, 'getMotorCertList')
  // The new answer is set before the change is announced, so whoever asks the garage again because
  // of it gets the new list.
  const becomes = (...dataList: object[]) => {
    garage.mockResolvedValue(ok({ dataList }))
    return garageChanged()
  }
  await becomes(car(1, 'V'), car(2, ''))
  // Each request leaves its resolver here in the order of asking: `answers[0]` belongs to vehicle
  // 1, `answers[1]` and `answers[2]` to vehicle 2. The test can so answer a request after the
  // vehicle has changed.
  const answers: ((answer: any) => void)[] = []
  const ask = vi
    .spyOn($openApi.workOrder, 'getWorkOrderRecords')
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  const record = (name: string) =>
    ok({
      modelManualUrl: '',
      totalMileage: 9,
      dataList: [{ workOrderNumber: name, projectList: [name], serviceShop: { name } }],
    })
  setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  // No vehicle is the main one.
  const { host } = await mount(Records, {}, { motorCertId: '1' })
  const asked = () => ask.mock.calls.map(([query]) => query.motorCertId)
  await expect.poll(asked).toEqual([1])

  // Vehicle 2 becomes the main one while the request for vehicle 1 is still open.
  await becomes(car(1, 'V'), car(2, '', true))
  await expect.poll(asked).toEqual([1, 2])
  // The late answer for vehicle 1 comes first and must be dropped: neither its order 旧 nor a
  // mileage may appear above the empty records of vehicle 2.
  answers[0]!(record('旧'))
  answers[1]!(ok({ modelManualUrl: '', totalMileage: 0, dataList: [] }))
  await expect.poll(() => host.textContent).toContain('去完善')
  await expect.poll(() => host.textContent).toContain('暂无内容')
  expect(host.textContent).not.toMatch(/旧|里程/)

  // The id stays 2 and just the `modelVin` goes from empty to W, yet the records are asked for
  // once more.
  await becomes(car(1, 'V'), car(2, 'W', true))
  await expect.poll(asked).toEqual([1, 2, 2])
  answers[2]!(record('新'))
  await expect.poll(() => host.textContent).toContain('新')
  expect(host.textContent).not.toContain('去完善')
})

test.each([
  ['none is the main one', ok({ dataList: [car(1, 'V')] }), '选择车辆'],
  ['there is none', ok({ dataList: [] }), '添加车辆'],
  ['the garage is refused', { ...ok(), code: 500 }, '点击重试'],
])('without a vehicle the records say how to go on: %s', async (_, answer, key) => {
  vi.spyOn($api, 'getMotorCertList').mockResolvedValue(answer)
  setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  const { host } = await mount(Records)
  await expect.poll(() => host.textContent).toContain(key)
})

test('an order whose payment nobody can tell of is looked at again', async () => {
  const { motorOrder } = $openApi
  const order = {
    orderNumber: 'N1',
    status: 1,
    expireTimeStamp: Date.now() + 60_000,
    subOrderList: [],
    supportPayChannelList: ['WX_PAY', 'ALI_PAY'],
  }
  const load = vi.spyOn(motorOrder, 'getOrderInfo').mockResolvedValue(ok(order))
  const prepare = vi
    .spyOn(motorOrder, 'getOrderPayParams')
    .mockResolvedValue(ok({ orderNumber: 'N1', payParams: null }))
  // With the payment status refused, the page can learn how things stand from the order alone.
  vi.spyOn(motorOrder, 'getOrderPayStatus').mockResolvedValue({ ...ok(), code: 500 })
  const { host } = await mount(ServiceOrder, {}, { orderNumber: 'N1' })
  await expect.poll(() => host.textContent).toContain('立即支付')
  // Swapped after the page has shown status 1, so 等待卖家发货 proves that the order was loaded a second
  // time.
  load.mockResolvedValue(ok({ ...order, status: 2 }))
  const key = [...host.querySelectorAll('button')].find((one) => one.textContent === '立即支付')!
  key.click()
  await expect.poll(() => host.textContent).toContain('等待卖家发货')
  expect(feedback.toast?.text).toBe('获取支付状态失败')
  // ALI_PAY is asked for though it stands second in the list. As `payParams` is null, there is
  // nothing to hand to the payment.
  expect(prepare.mock.calls[0]![0]).toMatchObject({ payChannel: 'ALI_PAY' })
  expect(payByAlipay).not.toHaveBeenCalled()
})

test('a closed order for work still tells how its price came about', async () => {
  const order = { orderNumber: 'N1', status: 5, payPrice: 298, totalPrice: 310, subOrderList: [] }
  vi.spyOn($openApi.motorOrder, 'getOrderInfo').mockResolvedValue(ok(order))
  const { host } = await mount(ServiceOrder, {}, { orderNumber: 'N1' })
  await expect.poll(() => host.textContent).toContain('应付款')
  host.querySelector<HTMLElement>('.total button')!.click()
  await expect.poll(() => host.textContent).toContain('商品总价')
})

test('a record says that nothing was copied, and shows large a photo that is only kept small', async () => {
  // The record has a preview image but no large one, so the preview itself has to be opened.
  const record = { workOrderModel: { modelVin: 'VIN1' }, mileagePreviewImage: '/small.png' }
  vi.spyOn($openApi.workOrder, 'getWorkOrderInfo').mockResolvedValue(ok(record))
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new Error('denied'))
  const { host } = await mount(RecordDetail, {}, { workOrderNumber: 'W1' })
  await expect.poll(() => host.textContent).toContain('车架号VIN1')
  host.querySelector<HTMLElement>('.facts button')!.click()
  await expect.poll(() => feedback.toast?.text).toBe('复制失败')

  host.querySelector<HTMLElement>('.strip button')!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/common/article-image-preview')
  // The list travels through the query as JSON text, even for one picture.
  expect(topPage()!.query.imgList).toBe('["/small.png"]')
})
