/*
 * Follows a refund from choosing the order's lines, through the application form, to the case's
 * own page and the form for the parcel sent back. The order api is stubbed, the upload and the
 * picture chooser are mocked as whole modules, and pages hand data on through the query and
 * through events. Several tests keep a promise open or let the first call be refused, then tap
 * repeatedly to show that a request goes out again after a refusal but never twice for one
 * success. The last notice is global state and is cleared before each test.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import PopupOrderAfterSaleApply from '@/components/moto-order/popup-order-after-sale-apply.vue'
import OrderAftersaleApply from '@/pages/moto-order/order-aftersale-apply.vue'
import OrderAftersaleDetail from '@/pages/moto-order/order-aftersale-detail.vue'
import OrderReturnExpressForm from '@/pages/moto-order/order-return-express-form.vue'
import { emit, goBack, on, openPage, stackRoutes, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

// Without a factory the module's functions become empty mocks that return undefined; the picture
// test gives them their results. Vitest moves these calls above the imports, so the forms get the
// mocks too.
vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const refused: any = { code: 500, message: '' }
const api = $openApi.motorOrder
const toast = () => feedback.toast?.text
beforeEach(() => void (feedback.toast = undefined))

/**
 * Takes the last key whose trimmed text starts with the words, so a key in a sheet drawn later
 * wins over one on the page.
 */
const key = (host: Element, text: string) =>
  [...host.querySelectorAll<HTMLElement>('button, [role=button]')].findLast((found) =>
    found.textContent!.trim().startsWith(text),
  )
const tap = async (host: Element, text: string) => {
  await expect.poll(() => key(host, text)).toBeTruthy()
  key(host, text)!.click()
  await nextTick()
}
const write = (field: HTMLInputElement | HTMLTextAreaElement, text: string) => {
  field.value = text
  field.dispatchEvent(new Event('input'))
}

const line = (orderSubId: number, more = {}) => ({
  orderSubId,
  goodsName: `货&${orderSubId}`,
  goodsCount: 1,
  itemCode: 'A1',
  status: 3,
  previewImageUrl: '',
  payPrice: 0.2,
  deductExpressPrice: 0,
  ...more,
})
const first = line(1, {
  goodsPrivilegeList: ['SEVEN_DAY_NO_REASON'],
  allowAfterSaleTotalPrice: 0.1,
})
const second = line(2, { goodsPrivilegeList: ['POST_FREE'], allowAfterSaleTotalPrice: 0.2 })

test('the lines of one order never go on under the number of another', async () => {
  // One resolver for each order number, so the answers can be released in another order than they
  // were asked for.
  const answers: Record<string, (answer: any) => void> = {}
  vi.spyOn(api, 'getAfterSalesGoods').mockImplementation(
    ({ orderNumber }) => new Promise((resolve) => (answers[orderNumber] = resolve)),
  )
  let sheet!: InstanceType<typeof PopupOrderAfterSaleApply>
  const { host } = await mount(PopupOrderAfterSaleApply, { ref: (it: any) => (sheet ??= it) })
  const marks = () =>
    [...host.querySelectorAll('[role=checkbox]')].map((it) => it.ariaChecked).join(' ')
  const answer = (number: string, ...subOrderList: object[]) =>
    answers[number]!(ok({ subOrderList, phoneNumber: '138', consigneeName: '周' }))

  sheet.isPopupVisible = true
  // The id is a string here and a number in the lines; the second line has to be ticked all the
  // same.
  sheet.currentOrderSubId = '2'
  void sheet.getAfterSalesGoods('A')
  answer('A', first, second)
  await expect.poll(marks).toBe('false true')

  sheet.currentOrderSubId = 0
  void sheet.getAfterSalesGoods('B', 2)
  await expect.poll(marks).toBe('')
  // Order B is asked for but not answered, and the lines of A are gone. Going on now must open
  // nothing, so the page on top stays the same.
  await tap(host, '下一步')
  expect(topPage()!.route).toBe('pages/common/report')
  void sheet.getAfterSalesGoods('C', 2)
  answer('C', second, first)
  await expect.poll(marks).toBe('true true')
  answer('B', line(9))
  await nextTick()
  await tap(host, '下一步')
  await expect.poll(() => topPage()!.route).toBe('pages/moto-order/order-aftersale-apply')
  const { orderNumber, orderType, goodsList } = topPage()!.query
  expect([orderNumber, orderType]).toEqual(['C', '2'])
  // The lines arrive in the order C listed them, the second before the first, and the name with
  // its & is whole.
  expect(JSON.parse(goodsList!)).toMatchObject([{ goodsName: '货&2', isSelected: true }, first])
})

async function openForm(more = {}) {
  return mount(
    OrderAftersaleApply,
    {},
    {
      goodsList: JSON.stringify([first, second]),
      userInfo: JSON.stringify({ consigneeName: '周', phoneNumber: '0571' }),
      orderNumber: '1790000000000100111',
      orderType: '1',
      ...more,
    },
  )
}

test('a refund goes out once, with the reason of each line and exactly what was typed', async () => {
  vi.spyOn(api, 'getOrderInfo').mockResolvedValue(ok({ subOrderList: [] }))
  // The first application is refused and later ones succeed, which is why two calls are expected
  // below: the refused one and one of the two taps that follow.
  const apply = vi.spyOn(api, 'applyAfterSales').mockResolvedValueOnce(refused)
  apply.mockResolvedValue(ok('S1'))
  const applied: string[] = []
  const off = on('ORDER_LIST_AFTER_SALE_APPLY', (number) => applied.push(number))
  const { host } = await openForm()
  expect(host.querySelector('main + footer')!.textContent).toContain('¥0.30')
  const reasons = () => host.querySelectorAll('[role=radio]').length
  const rows = [...host.querySelectorAll<HTMLElement>('.form')]

  // The sheet offers each line its own reasons, however it was left before.
  await tap(rows[1]!, '退款原因')
  // This line lacks the seven-day privilege, so 七天无理由 is not offered and four reasons remain; the
  // first line has it and shows five.
  await expect.poll(reasons).toBe(4)
  await tap(host, '确认')
  expect(toast()).toBe('请选择退款原因')
  // Confirming without a reason leaves the sheet open, so it has to be closed before the other
  // line can open it.
  goBack()
  await tap(rows[0]!, '退款原因')
  await expect.poll(reasons).toBe(5)
  await tap(host, '七天无理由')
  await tap(host, '确认')
  key(host, '提交申请')!.click()
  expect(toast()).toBe('请选择商品的退款原因')
  await tap(rows[1]!, '退款原因')
  await expect.poll(reasons).toBe(4)
  await tap(host, '其他')
  await tap(host, '确认')

  const phone = host.querySelector<HTMLInputElement>('[type=tel]')!
  write(phone, '1380000')
  await tap(host, '提交申请')
  expect(toast()).toBe('请输入正确的手机号码')
  // This is the number the form was opened with. It is accepted as it stands, while the equally
  // short 1380000 typed above was not.
  write(phone, '0571')
  write(host.querySelector('textarea')!, '少了一颗螺丝')
  await tap(host, '提交申请')
  // The cover disappears when the refused attempt is over; only then does another tap count as a
  // new attempt.
  await expect.poll(() => host.querySelector('.cover')).toBeNull()
  await tap(host, '提交申请')
  await tap(host, '提交申请')
  await expect.poll(() => topPage()!.query.serviceNumber).toBe('S1')
  expect(apply).toHaveBeenCalledTimes(2)
  const common = { afterSaleImages: [] }
  expect(apply.mock.lastCall).toEqual([
    {
      afterSaleSubList: [
        { ...common, afterSaleDesc: '少了一颗螺丝', afterSaleReason: '七天无理由', subOrderId: 1 },
        { ...common, afterSaleDesc: '', afterSaleReason: '其他', subOrderId: 2 },
      ],
      afterSaleType: 'REFUND_RETURN',
      orderNumber: '1790000000000100111',
      phoneNumber: '0571',
      userName: '周',
    },
  ])
  expect(applied).toEqual(['1790000000000100111'])
  off()
})

test('a refund that was applied for beneath another page leaves no form to send again', async () => {
  vi.spyOn(api, 'getOrderInfo').mockResolvedValue(ok({ subOrderList: [] }))
  let answer = (_: unknown) => {}
  // Spying on a method that is already spied on returns the same spy, so calls from the former
  // test would spoil the count of one.
  const apply = vi.spyOn(api, 'applyAfterSales').mockClear()
  apply.mockReturnValue(new Promise((resolve) => (answer = resolve)) as never)
  const { host } = await openForm()
  for (const form of host.querySelectorAll<HTMLElement>('.form')) {
    await tap(form, '退款原因')
    await tap(host, '其他')
    await tap(host, '确认')
  }
  await tap(host, '提交申请')
  await expect.poll(() => apply.mock.calls.length).toBe(1)
  const above = await openPage('pages/common/feedback')
  answer(ok('S1'))
  // The form lies second from the top when the answer comes. Its place has to be taken by the
  // case's page, while the page above stays where it is.
  await expect.poll(() => stackRoutes().at(-2)).toBe('pages/moto-order/order-aftersale-detail')
  above.close()
})

test('a picture that is on its way or has failed holds the refund back, and says which', async () => {
  const apply = vi.spyOn(api, 'applyAfterSales').mockReset()
  vi.mocked(choosePictures).mockResolvedValue([{ url: '', file: new Blob() } as any])
  // Keeps the upload unfinished until the test ends it, so the form can be sent once during it and
  // once after it.
  let upload!: (address: string) => void
  vi.mocked(uploadFilePromise).mockReturnValue(new Promise((resolve) => (upload = resolve)))
  const { host } = await openForm({ goodsList: JSON.stringify([first]) })
  await tap(host, '退款原因')
  await tap(host, '其他')
  await tap(host, '确认')

  host.querySelector<HTMLElement>('.add')!.click()
  await expect.poll(() => host.querySelector('.tile')?.textContent).toContain('上传中')
  await tap(host, '提交申请')
  expect(toast()).toBe('还有图片正在上传...')
  upload('')
  await expect.poll(() => host.querySelector('.tile')?.textContent).toContain('上传失败')
  await tap(host, '提交申请')
  expect(toast()).toBe('有未上传成功的图片，请上传成功后再重试')
  expect(apply).not.toHaveBeenCalled()
})

const record = (status: string, more = {}, card = {}) => ({
  status,
  afterSaleType: 'REFUND_RETURN',
  remainTime: 0,
  rejectRemark: '',
  ...more,
  afterSaleCard: { shopAddress: { consigneeName: '店' }, applyPrice: 5, ...card },
})
/**
 * The remaining time is given as a moment, not a duration. 183.5 minutes are 3 hours and 3.5
 * minutes, shown as 3时3分; the spare half minute keeps the text from dropping to 3时2分 while the
 * tests run.
 */
const soon = Date.now() + 183.5 * 60_000

// The columns are the status, extra fields, the text of the current step and the keys offered.
// Taking 1e9 ms off, over eleven days, puts the deadline in the past, so no time is shown.
// Undefined means that no step is current, and an unknown status stands at the first step without
// keys.
test.each([
  ['WAIT_SELLER_AGREE', { remainTime: soon }, '待商家审核 还剩3时3分', '取消申请'],
  ['WAIT_SELLER_AGREE', { remainTime: soon - 1e9 }, '待商家审核', '取消申请'],
  ['WAIT_BUYER_RETURN_GOODS', {}, '等待填写退货信息', '填写单号 取消申请'],
  ['WAIT_SELLER_CONFIRM_GOODS', {}, '等待商家收货', '填写单号 查看物流'],
  ['SELLER_REFUSE_BUYER', {}, '商家拒绝售后,等待商家寄回商品', ''],
  ['WAIT_SELLER_DELIVER_GOODS', {}, '商家退回商品,等待买家收货', '寄件信息'],
  ['SELLER_DISAGREE', {}, undefined, '申请平台介入'],
  ['SUCCESS', {}, undefined, ''],
  ['SOMETHING_NEW', {}, '待商家审核', ''],
])('a case in %s, with %j, stands at %s and offers %s', async (status, more, step, offered) => {
  vi.spyOn(api, 'getAfterSaleInfo').mockResolvedValue(ok(record(status, more)))
  const { host } = await mount(OrderAftersaleDetail, {}, { serviceNumber: 'S1' })
  // The price appears with the loaded record. Without this wait, the cases that expect no step or
  // no keys would pass on a page still empty.
  await expect.poll(() => host.querySelector('dd .order-price-display')?.textContent).toContain('5')
  expect(host.querySelector('.current p')?.textContent!.replace(/\s+/g, ' ').trim()).toBe(step)
  const keys = [...host.querySelectorAll('.key, .fill')].map((it) => it.textContent!.trim())
  expect(keys.join(' ')).toBe(offered)
})

test('a case without its parcel opens nothing, and a withdrawn one closes at once', async () => {
  const load = vi.spyOn(api, 'getAfterSaleInfo')
  load.mockResolvedValue(ok(record('WAIT_SELLER_CONFIRM_GOODS')))
  const { host } = await mount(OrderAftersaleDetail, {}, { serviceNumber: 'S1' })
  await tap(host, '查看物流')
  expect(toast()).toBe('暂时没有物流信息')
  expect(topPage()!.route).toBe('pages/common/report')
  emit('ORDER_LIST_AFTER_SALE_CANCEL', 'S2')
  // The stub still answers that the seller is awaited, so the closed state has to come from this
  // event; loading the case again would not show it.
  emit('ORDER_LIST_AFTER_SALE_CANCEL', 'S1')
  await expect.poll(() => host.textContent).toContain('售后已关闭')
})

test('the parcel that goes back is named once, and only after a change', async () => {
  const add = vi.spyOn(api, 'addReturnExpressInfo')
  add.mockResolvedValueOnce(refused).mockResolvedValue(ok())
  const expressInfo = JSON.stringify({ companyCode: 'SF', expressNo: 'SF1', expressId: 1 })
  const { host, page } = await mount(
    OrderReturnExpressForm,
    {},
    { serviceNumber: 'S1', expressInfo },
  )
  const field = host.querySelector('input')!
  const says = async (text: string) => {
    await tap(host, '确定')
    expect(toast()).toBe(text)
  }
  await says('请勿重复提交')

  // Plays the chooser page: waits until it is open, sends the event it would send, closes it, and
  // waits until the form is on top again, since later taps are meant for the form.
  const choose = async (cpCode: string, cpName: string) => {
    await tap(host, '快递公司')
    await expect.poll(() => topPage()!.route).toContain('express-company-choose')
    emit('chooseExpressCompany', { cpCode, cpName, cpLogo: '' })
    topPage()!.close()
    await expect.poll(() => topPage()!.id).toBe(page.id)
  }
  // Choosing the company that is already set is no change, so the form still refuses to send.
  await choose('SF', '顺丰快递')
  await says('请勿重复提交')
  await choose('YTO', '圆通快递')
  write(field, 'YT-1')
  await says('快递单号仅允许输入数字和字母')
  write(field, '')
  await says('请输入快递单号')
  // Spaces are removed, the inner one too, so YT1 is sent; the hyphen tried above is refused
  // instead of removed.
  write(field, ' YT 1')
  await tap(host, '确定')
  await expect.poll(() => host.querySelector('.cover')).toBeNull()
  await tap(host, '确定')
  await tap(host, '确定')
  await expect.poll(() => page.state.leaving).toBe(true)
  // One call was refused and one accepted; the second of the last two taps came while the accepted
  // one was under way and added none.
  expect(add).toHaveBeenCalledTimes(2)
  expect(add.mock.lastCall).toEqual([
    { companyCode: 'YTO', companyName: '圆通快递', expressNo: 'YT1', serviceNumber: 'S1' },
  ])
})
