/*
 * Checks the page that previews and places an order, either for work in a store or for delivery of
 * the parts. Each change of store, address, count or coupon leads to a new confirmOrder call,
 * whose mocked answer is built from the request, so the tests read both the page and the request
 * bodies. The page hears of choices made on other pages through events, which the tests emit by
 * hand before closing the page on top. Most tests switch between the two ways of ordering, or let
 * a preview hang or fail, to see which choices survive.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import CreateOrderService from '@/pages/moto-order/create-order-service.vue'
import { payByAlipay } from '@/platform/payment'
import { emit, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

// Keeps the tests from starting a payment. Orders are judged by the request that createOrder
// receives.
vi.mock('@/platform/payment')
const ok = (data?: any): any => ({ code: 200, data, message: '' })
/**
 * Unlike an empty refusal this one carries a message, which the page is expected to pass on as a
 * toast.
 */
const refused: any = { code: 500, message: '门店已停止服务' }
const toast = () => feedback.toast?.text

const { motorOrder, serviceShop } = $openApi
const price = vi.spyOn(motorOrder, 'confirmOrder')
const create = vi.spyOn(motorOrder, 'createOrder')
const times = vi.spyOn(serviceShop, 'getShopAvailableTimeList')

/**
 * The id is part of both the name and the street, so the page text tells which person is shown.
 */
const person = (addressId: number) => ({
  addressId,
  consigneeName: `客${addressId}`,
  phoneNumber: '138',
  address: `街${addressId}`,
})
/**
 * These three fields are how a part appears in requests; goods adds what the server knows about
 * it.
 */
const line = { skuCode: 'K1', channelId: 3, quantity: 2 }
const goods = { ...line, shopId: 1, status: 1, inventory: 9, unitPrice: 10, actualUnitPrice: 10 }
/** 20 yuan of parts, 30 of work. */
const priced = ({ orderType, addressId = 5 }: any) =>
  ok({
    address: person(addressId),
    goodsList: [goods],
    shopList: orderType === 1 ? [{ shopId: 1, shopName: '店' }] : [],
    couponList: [],
    supportPayChannelList: ['ALI_PAY'],
    totalPrice: 20,
    actualTotalPrice: orderType === 1 ? 20 : 50,
    ...(orderType === 2 && {
      serviceTotalPrice: 30,
      servicePriceList: [
        { serviceProject: 'A', serviceProjectName: '保养', workPrice: 30, goodsList: [line] },
      ],
    }),
  })

beforeEach(() => {
  // The answer depends on the request. Type 1, delivery, costs 20 and lists a shop; type 2, work,
  // adds 30 for labour to make 50. The address asked for is sent back, or number 5 if none was
  // given.
  price.mockReset().mockImplementation(async (body) => priced(body))
  // Orders are refused unless a test changes this, so a test ends at the request it wants to
  // inspect.
  create.mockReset().mockResolvedValue({ code: 500, message: '', data: undefined } as never)
  times.mockReset()
  vi.mocked(payByAlipay).mockReset()
  feedback.toast = undefined
})

const store = (serviceShopId: number) => ({ serviceShopId, name: `店${serviceShopId}` })
/**
 * A flag of 1 means the slot can be booked, 0 that it is full. The stamp is what the order carries
 * and what identifies a slot from store to store.
 */
const slot = (stamp: string, flag = 1) => ({ period: '九点', flag, stamp })
const day = (...periods: object[]) => ({ week: '周一', day: '12-28', flag: 1, periods })
const projects = [{ serviceProject: 'A', goodsList: [line] }]

/**
 * Opens the page with store 1 and one project and waits for the first preview. Entries in query
 * override the defaults, so storeInfo '{}' opens it with no store.
 */
async function open(query: Record<string, any> = {}) {
  const { host, page } = await mount(
    CreateOrderService,
    {},
    {
      list: JSON.stringify(projects),
      linkModelId: '101',
      // Shorter than any brand and model.
      linkModel: 'AB',
      storeInfo: JSON.stringify(store(1)),
      select: 'MAINTENANCE',
      ...query,
    },
  )
  // Presses the first button that contains the text and throws if there is none. Pass a root for
  // popups, which may lie outside the host.
  const tap = (text: string, root: Element = host) =>
    [...root.querySelectorAll('button')]
      .find((key) => key.textContent!.trim().includes(text))!
      .click()
  // The cover lies over the page while a preview is under way, so its absence means that the page
  // has settled.
  const idle = () => expect.poll(() => host.querySelector('.cover')).toBeNull()
  await idle()
  // bodies reads the calls anew each time, so it can be polled for requests still to come.
  return { host, page, tap, idle, bodies: () => price.mock.calls.map(([body]) => body) }
}

/**
 * Books the first slot, t1, and returns once the time stands in the form. Its answer for times
 * remains in force until the calling test sets another.
 */
async function appoint(host: Element, tap: Awaited<ReturnType<typeof open>>['tap']) {
  times.mockResolvedValue(ok([day(slot('t1'))]))
  tap('预约时间')
  await expect.poll(() => document.querySelector('.slots button')).toBeTruthy()
  document.querySelector<HTMLElement>('.slots button')!.click()
  await expect.poll(() => document.querySelector('.slots .chosen')).toBeTruthy()
  tap('确认', document.querySelector('.times')!)
  await expect.poll(() => host.textContent).toContain('12-28 周一 九点')
}

test('work is ordered once, with the store, time, contact and remarks that stand there', async () => {
  const { tap, idle, bodies } = await open({ storeInfo: '{}' })
  const layer = document.body
  // The checks come in order: the store is asked for first, and the time only once a store has
  // been chosen.
  tap('立即支付')
  expect(toast()).toBe('请选择保养门店地址')

  times.mockResolvedValue(ok([day(slot('t1'), slot('t2'))]))
  tap('保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  // The event stands in for a tap on a store in the list. The list itself is closed by hand
  // afterwards.
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(2))
  topPage()!.close()
  await expect.poll(() => bodies().at(-1)!.serviceShopId).toBe(2)
  await idle()
  tap('立即支付')
  expect(toast()).toBe('请选择预约时间')

  tap('预约时间')
  await expect.poll(() => layer.querySelector('.slots button')).toBeTruthy()
  layer.querySelector<HTMLElement>('.slots button')!.click()
  await expect.poll(() => layer.querySelector('.slots .chosen')).toBeTruthy()
  tap('确认', layer.querySelector('.times')!)
  // Both taps happen before any answer can arrive, and the comparison below allows a single order.
  tap('立即支付')
  tap('立即支付')
  // The request is compared in full: the model id from the query has become a number, and the
  // project has a remark entry even though nothing was written.
  expect(create.mock.calls).toEqual([
    [
      {
        isAutoUseCoupon: true,
        serviceProjectList: projects,
        orderType: 2,
        linkModel: 'AB',
        linkModelId: 101,
        serviceShopId: 2,
        addressId: 5,
        appointmentTimeStamp: 't1',
        payChannel: 'ALI_PAY',
        userRemarkList: [{ serviceProject: 'A', userRemark: '' }],
      },
    ],
  ])
})

test.each([
  ['has the time too', slot('t1'), '12-28 周一 九点'],
  ['is full then', slot('t1', 0), '请选择预约时间'],
  ['has other times', slot('t9'), '请选择预约时间'],
])('an appointment meets a store that %s', async (_, offered, text) => {
  // The time was booked at store 1. At store 2 it may stay only if the same stamp is offered there
  // and is still free.
  const { host, tap, idle } = await open()
  await appoint(host, tap)

  // mockClear resets the count, so the 2 awaited below stands for the lost first request and its
  // repetition. A single failure must not decide the fate of the appointment.
  times
    .mockClear()
    .mockRejectedValueOnce(new Error('lost'))
    .mockResolvedValue(ok([day(offered)]))
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(2))
  topPage()!.close()
  await expect.poll(() => times.mock.calls.length).toBe(2)
  await idle()
  await expect.poll(() => host.textContent).toContain(text)
})

test('an appointment stays where the rider chooses its store once more', async () => {
  const { host, tap, idle, bodies } = await open()
  await appoint(host, tap)
  // Asking for times fails from here on, so the appointment can remain only if the page keeps it
  // without an answer.
  times.mockRejectedValue(new Error('lost'))
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  // This is the store already set. It is priced again, which makes the second request, but the
  // time must not be dropped.
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(1))
  topPage()!.close()
  await expect.poll(() => bodies().length).toBe(2)
  await idle()
  expect(host.textContent).toContain('12-28 周一 九点')
})

test('a store that the server refuses leaves the one that was priced', async () => {
  const { host, tap, idle } = await open()
  // Each later preview is refused, so store 2 is never priced and the page has to return to store
  // 1.
  price.mockResolvedValue(refused)
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(2))
  topPage()!.close()
  await expect.poll(toast).toBe('门店已停止服务')
  await idle()
  expect(host.querySelector('.store')!.textContent).toContain('店1')
})

test('a store that was chosen when the login had ended is priced after the next one', async () => {
  const { host, tap, idle } = await open()
  // The code 406 is given once, for the preview of store 2; later calls get the usual answer
  // again.
  price.mockResolvedValueOnce({ ...refused, code: 406 })
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(2))
  topPage()!.close()
  await expect.poll(() => price.mock.calls.length).toBe(2)
  await idle()
  // The login event alone must repeat the preview with store 2, without a second choice by the
  // rider.
  emit('login')
  await expect.poll(() => host.querySelector('.store')!.textContent).toContain('店2')
})

test.each([
  ['is still being priced', () => new Promise<never>(() => {})],
  ['waits for a login', async () => ({ ...refused, code: 406 })],
])('a choice that %s outlives a look at the other way', async (_, answer) => {
  const { tap, idle, bodies } = await open()
  // Applies to one call, the preview of store 2. The look at delivery that follows is answered
  // normally.
  price.mockImplementationOnce(answer)
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(2))
  topPage()!.close()
  await expect.poll(() => bodies().length).toBe(2)
  tap('配送到家')
  await expect.poll(() => bodies().at(-1)!.orderType).toBe(1)
  await idle()
  tap('到店保养')
  // Store 2 has never been priced so far, yet the way back must ask for it and not for store 1.
  await expect.poll(() => bodies().at(-1)).toMatchObject({ orderType: 2, serviceShopId: 2 })
})

test('an appointment at one store is not ordered at another, chosen just before a look at the other way', async () => {
  const { host, tap, idle, bodies } = await open()
  await appoint(host, tap)

  // The same slot t1 is full at store 2, so the time booked at store 1 cannot be carried over.
  times.mockResolvedValue(ok([day(slot('t1', 0))]))
  // The preview of store 2 never answers, so the page moves on to delivery before the change of
  // store is complete. The appointment must be checked nonetheless.
  price.mockImplementationOnce(() => new Promise(() => {}))
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', store(2))
  topPage()!.close()
  await expect.poll(() => bodies().length).toBe(2)
  tap('配送到家')
  await expect.poll(() => bodies().at(-1)!.orderType).toBe(1)
  await idle()
  tap('到店保养')
  await expect.poll(() => host.textContent).toContain('店2')
  await idle()
  expect(host.textContent).toContain('请选择预约时间')
})

test('parts go to the address that was chosen while the work was priced anew', async () => {
  const { host, tap, bodies } = await open()
  // The next preview hangs, whatever causes it, so the address is chosen while the page still
  // waits for a price.
  price.mockImplementationOnce(() => new Promise(() => {}))
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  // As after an address that was added without an answer.
  emit('screenOutdated')
  // Stores and addresses arrive through the same event. A person has an addressId and no
  // serviceShopId, and the page then switches to delivery.
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', person(8))
  topPage()!.close()
  await expect.poll(() => host.textContent).toContain('街')
  expect(bodies().at(-1)).toMatchObject({ orderType: 1, addressId: 8 })
})

test('parts go to the address that was chosen for them, and can be fitted after all', async () => {
  const { host, tap, idle, bodies } = await open()
  tap('更换保养门店')
  await expect.poll(() => topPage()?.route).toBe('pages/moto-goods/service-store-list')
  emit('ORDER_SERVICE_LIST_ADDRESS_CHANGE', person(8))
  topPage()!.close()
  await expect.poll(() => host.textContent).toContain('街8')
  await idle()
  // For delivery the part moves out of its project into goodsList, and neither store nor projects
  // are sent. The comparison is exact, so leftovers from the work would fail it.
  expect(bodies().at(-1)).toEqual({
    linkModel: 'AB',
    linkModelId: 101,
    orderType: 1,
    isAutoUseCoupon: true,
    goodsList: [line],
    addressId: 8,
    userRemarkList: [],
  })
  tap('立即支付')
  // Remarks are now listed per shop and no longer per project, while the vehicle is still sent
  // along.
  expect(create.mock.calls[0]![0]).toMatchObject({
    orderType: 1,
    addressId: 8,
    linkModelId: 101,
    goodsList: [line],
    userRemarkList: [{ shopId: 1, userRemark: '' }],
  })
})

test('the person and place that the rider has chosen stay where the server answers his default ones', async () => {
  // The requested address is left out on purpose, so each answer names person 5 whatever the page
  // asked for.
  price.mockImplementation(async ({ orderType }: any) => priced({ orderType }))
  const { host, tap, idle } = await open()
  tap('联系人')
  await expect.poll(() => topPage()?.route).toBe('pages/common/user/user-address-permission')
  emit('ORDER_SELECT_ADDRESS', person(8))
  topPage()!.close()
  await expect.poll(() => host.textContent).toContain('客8')
  await idle()
  tap('配送到家')
  await expect.poll(() => host.textContent).toContain('街8')
  await idle()
  // An edit keeps the id 8 and changes the street. The page must show the new text although no
  // answer from the server contains it.
  emit('USER_ADDRESS_EDIT', { ...person(8), address: '桥头' })
  await expect.poll(() => host.textContent).toContain('桥头')
  await idle()
  tap('立即支付')
  expect(create.mock.calls[0]![0]).toMatchObject({ addressId: 8 })
})

test('counts of parts outlive a look at the work in a store', async () => {
  // For delivery the answer repeats the count from the request, so a 3 on the page has been
  // through a preview and is not just a local figure.
  price.mockImplementation(async (body: any) => {
    const answer = priced(body)
    return body.orderType === 1
      ? ok({ ...answer.data, goodsList: [{ ...goods, ...body.goodsList[0] }] })
      : answer
  })
  const { host, tap, idle, bodies } = await open()
  tap('配送到家')
  // The button to add one exists in the delivery view only, so its absence shows that the work is
  // on display.
  const more = () => host.querySelector<HTMLElement>('[aria-label=增加]')
  await expect.poll(more).toBeTruthy()
  more()!.click()
  // The part starts with 2, so one press gives 3.
  await expect.poll(() => host.querySelector('input')?.value).toBe('3')
  tap('到店保养')
  await expect.poll(more).toBeNull()
  await idle()
  tap('配送到家')
  await expect.poll(() => host.querySelector('input')?.value).toBe('3')
  expect(bodies().at(-1)!.goodsList[0]!.quantity).toBe(3)
})

test('remarks outlive a look at the other way to have it done', async () => {
  const { host, tap, idle } = await open()
  // Writes a remark for whichever way is on display. It waits for the cover to go first, since a
  // preview may still be running after the switch.
  async function write(text: string) {
    await idle()
    tap('订单备注')
    const field = () => document.querySelector<HTMLTextAreaElement>('textarea')
    await expect.poll(field).toBeTruthy()
    // Setting the value fires no event by itself; the input event after it is what the field's
    // listener reacts to.
    field()!.value = text
    field()!.dispatchEvent(new Event('input'))
    tap('完成', document.body)
    await expect.poll(() => host.textContent).toContain(text)
  }
  await write('请检查链条')
  tap('配送到家')
  // Each way has its own remark: the one for the store must not show under delivery, and both must
  // be back on return.
  await expect.poll(() => host.textContent).not.toContain('请检查链条')
  await write('放在门口')
  tap('到店保养')
  await expect.poll(() => host.textContent).toContain('请检查链条')
  await idle()
  tap('配送到家')
  await expect.poll(() => host.textContent).toContain('放在门口')
})

test('a coupon that the rider has put back stays so, whichever way he looks at', async () => {
  const coupon = { couponCode: 'Q1', couponType: 2, shopId: 1 }
  vi.spyOn($openApi.motorCoupon, 'getMyUsableCouponList').mockResolvedValue(
    ok({ dataList: [coupon] }),
  )
  // The coupon is applied just as long as the request leaves the choice to the server, so putting
  // it back is seen in the next body as isAutoUseCoupon false.
  price.mockImplementation(async (body: any) => {
    const answer = priced(body)
    return ok({ ...answer.data, couponList: body.isAutoUseCoupon ? [coupon] : [] })
  })
  const { host, tap, idle, bodies } = await open()
  tap('配送到家')
  await idle()
  await expect.poll(() => host.textContent).toContain('优惠券')
  tap('优惠券')
  const card = () => host.querySelector<HTMLElement>('.van-popup .card')
  await expect.poll(card).toBeTruthy()
  // The card is already in use, so pressing it takes the coupon off.
  card()!.click()
  await expect.poll(() => bodies().at(-1)!.isAutoUseCoupon).toBe(false)
  await idle()
  tap('到店保养')
  await expect.poll(() => bodies().at(-1)!.orderType).toBe(2)
  await idle()
  tap('配送到家')
  // The look at the work in between must not set the flag back to true.
  await expect.poll(() => bodies().at(-1)).toMatchObject({ orderType: 1, isAutoUseCoupon: false })
})

test('an order that can’t leave the phone keeps the form', async () => {
  const { host, tap, idle } = await open()
  tap('配送到家')
  await idle()
  await expect.poll(() => host.textContent).toContain('街5')
  // Reports the phone as offline for a single read, the one made when the order is sent. Waiting
  // for the page to settle first keeps an earlier read from using it up.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValueOnce(false)
  tap('立即支付')
  await expect.poll(() => feedback.toast?.text).toBe('网络开小差了~')
  expect(create).not.toHaveBeenCalled()
})

test('a first preview that fails can be asked for again', async () => {
  // Only the first preview is refused, so the retry gets the normal answer and the form appears.
  price.mockResolvedValueOnce(refused)
  const { host, tap, idle } = await open()
  await expect.poll(() => host.textContent).toContain('点击重试')
  tap('点击重试')
  await idle()
  await expect.poll(() => host.textContent).toContain('我的车型')
})

test('parts of the other kinds are sent, and nothing offers to fit them', async () => {
  // For the other kinds the list holds plain parts with their cheapest SKU and channel, not
  // projects.
  const part = { itemCode: 'X', minPriceSkuCode: 'K1', minPriceChannelId: 3, quantity: 2 }
  const { host, bodies } = await open({ list: JSON.stringify([part, part]), select: 'BRAKE' })
  // The same part is passed twice with a count of 2, and the request has to merge both into one
  // line of 4.
  expect(bodies()[0]).toMatchObject({ orderType: 1, goodsList: [{ ...line, quantity: 4 }] })
  expect(host.textContent).not.toContain('到店保养')
})
