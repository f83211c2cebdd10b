/*
 * Mounts the service pages, their popup and toolbar, and runs two composables bare, with the API
 * calls behind them replaced by spies. The spies are made once for the whole module; stores, match
 * and price get a fresh default answer before each test, while garage keeps the answer it was last
 * given. A test usually sets its answers first, opens a page, presses buttons found by their text,
 * and then polls until the text, the toast or the recorded calls show the outcome. Many tests hold
 * answers back to release them in an awkward order, because late and outdated answers are the main
 * thing checked here.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { garageChanged } from '@/common/vehicles/garage'
import { findPosition } from '@/common/places/position'
import GoodsServiceToolbar from '@/components/moto-service/goods-service-toolbar.vue'
import PopupOrderTimePicker from '@/components/moto-service/popup-order-time-picker.vue'
import { useNearestStore } from '@/components/moto-service/nearest_store'
import { useServiceProjects } from '@/components/moto-service/service_projects'
import MotorService from '@/pages/moto-goods/motor-service.vue'
import PartsByParams from '@/pages/moto-goods/goods-list-service-product.vue'
import StoreList from '@/pages/moto-goods/service-store-list.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { emit, on, storage, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

// Vitest lifts this call above the imports, so the pages get the mocked module as well. beforeEach
// then gives getLocation its answer.
vi.mock('@/platform/location')
const ok = (data?: any): any => ({ code: 200, data, message: '' })
/**
 * A refusal is a resolved answer with another code, not a rejected promise. A dead line is played
 * with mockRejectedValue instead.
 */
const refused: any = { code: 500, message: '' }
const toast = () => feedback.toast?.text

const { motorStore, motorShopCar, serviceShop } = $openApi
const match = vi.spyOn(motorStore, 'matchServiceProject')
const price = vi.spyOn(motorShopCar, 'calculateShoppingCarPrice')
const stores = vi.spyOn(serviceShop, 'getMotorShopList')
/**
 * Refused until a test says otherwise. beforeEach does not touch this spy, so a test that depends
 * on the garage has to set its own answer.
 */
const garage = vi.spyOn($api, 'getMotorCertList').mockResolvedValue(refused)

/**
 * The class code ties a part to the project that lists it. part('a0') is item a0 with SKU Ka0,
 * while part('H01', 'old') puts another item into class H01.
 */
const part = (classCode: string, itemCode = classCode) => ({
  classCode,
  itemCode,
  minPriceSkuCode: `K${itemCode}`,
  minPriceChannelId: 1,
  minPriceInventory: 9,
  price: 69.9,
  brandName: '牌',
  spuName: itemCode,
  itemName: '',
})
/**
 * Gives two projects with one class and one part each: fits('a') yields a0 under MINOR_PROTECT and
 * a1 under OTHER. The key shows up in the page text, so a test can tell which answer is on
 * display.
 */
const fits = (key: string) =>
  ok({
    projectSimpleList: ['MINOR_PROTECT', 'OTHER'].map((projectKey, i) => ({
      projectKey,
      projectName: `${key}${i}`,
      classCodeList: [`${key}${i}`],
    })),
    goodsList: [part(`${key}0`), part(`${key}1`)],
    motorParamList: [],
  })
const car = (modelId: number) => ({ motorCertId: modelId, modelId, brandName: 'B', modelName: 'M' })

/** Answers a call later, in any order. */
function held(spy: ReturnType<typeof vi.fn>) {
  // Holds one resolver per call, in the order of the calls. Its length therefore also counts the
  // calls made since the spy was held.
  const answers: ((answer: unknown) => void)[] = []
  // This replaces the answer set before, so hold a spy before the step that triggers the call.
  // Calls already answered are not affected.
  spy.mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  return answers
}

beforeEach(() => {
  // The toast is state shared by all tests; one left over would satisfy the next test that reads
  // it.
  feedback.toast = undefined
  storage.set('SERVICE_INIT_PERMISSION_LOCATION', true)
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, latitude: 30, longitude: 120 })
  // mockReset drops the recorded calls along with the answers, so the call counts in each test
  // start at zero.
  stores.mockReset().mockResolvedValue(ok({ dataList: [{ serviceShopId: 7, name: '近店' }] }))
  match.mockReset().mockResolvedValue(fits('a'))
  // The coupon takes off the whole sum: 88 minus 88 leaves 0 to pay. The price test relies on a
  // total of zero being shown as such.
  price
    .mockReset()
    .mockResolvedValue(ok({ totalPrice: 88, actualTotalPrice: 0, couponTotalPrice: -88 }))
})
afterEach(() => setLogout())

/**
 * Without a vehicle the page receives text that JSON.parse rejects, so each such test also
 * requires the page to open in spite of it.
 */
const open = (select: string, vehicle?: object) =>
  mount(
    MotorService,
    {},
    {
      select,
      title: '做保养',
      motorCertInfo: vehicle ? JSON.stringify(vehicle) : '{broken',
    },
  )
/**
 * Returns the first button that contains the text. The exclamation mark only quiets the type
 * checker: with no match the result is undefined, and some polls wait for just that.
 */
const keyOf = (host: Element, text: string) =>
  [...host.querySelectorAll('button')].find((key) => key.textContent!.includes(text))!

test.each([
  ['MAINTENANCE', true, true, '000000'],
  ['TIRE', true, false, '330100'],
  ['TIRE', false, true, '330100'],
  ['BRAKE', true, true, undefined],
])('%s (login %s, location allowed %s) asks for a store in %s', async (...row) => {
  // The expected city is 000000 only in the row that has both the login and the permission. The
  // two rows that lack one of them expect 330100, and BRAKE expects no store search at all.
  const [select, isLogin, isAllowed, adcode] = row
  if (isLogin) setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  playPermission('ACCESS_FINE_LOCATION', isAllowed ? 'granted' : 'denied')
  await open(select)
  await expect.poll(() => match.mock.calls.length).toBe(1)
  // The whole list of calls is compared, so a second search would fail the test just like a wrong
  // city.
  expect(stores.mock.calls.map(([query]) => query.adcode)).toEqual(adcode ? [adcode] : [])
  // The 7 is the store from the default answer, which shows that the projects are asked for after
  // the store is known. toEqual treats a key with the value undefined like a missing one.
  expect(match.mock.calls[0]![0]).toEqual({
    select,
    sort: 'RECOMMEND',
    modelId: undefined,
    serviceShopId: adcode ? 7 : undefined,
  })
})

test.each([
  [false, '000000'],
  [true, '330100'],
])('a position that comes late leads to the nearest store, a choice (%s) stays', async (...row) => {
  const [isChosen, adcode] = row
  setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  // The store's id is made from the city asked for: 330100 gives 330100 and 000000 gives 0. The
  // last assertion can thus tell which search a request for projects came from.
  stores.mockImplementation(async ({ adcode }) =>
    ok({
      dataList: [{ serviceShopId: Number(adcode), name: adcode === '000000' ? '近店' : '远店' }],
    }),
  )
  const { host } = await open('MAINTENANCE')
  await expect.poll(() => host.textContent).toContain('远店')
  // The choice has to come before the position does, since the test is about whether the later
  // position overrides it.
  if (isChosen) emit('serviceStoreChosen', { serviceShopId: 3, name: '选店' } as any)
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  await findPosition()
  await expect.poll(() => host.textContent).toContain(isChosen ? '选店' : '近店')
  // In the row with a choice the page shows the chosen store, yet the last request is expected to
  // carry 330100 and not the 3 that was emitted.
  await expect.poll(() => match.mock.lastCall![0].serviceShopId).toBe(Number(adcode))
})

test('opened before the garage has come, the page turns to the main vehicle, but keeps a chosen one', async () => {
  // Held before the login, so that the garage cannot answer before the page is open. The name
  // answer stands for the whole list of resolvers.
  const [answer] = [held(garage)]
  setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  const { host } = await open('BRAKE')
  await expect.poll(() => price.mock.calls.length).toBe(1)
  // The garage is still pending here, so the order is put off with a request to wait and not with
  // a complaint about a missing vehicle.
  keyOf(host, '立即购买').click()
  expect(toast()).toBe('还没有加载完成，请稍候')
  // The main vehicle comes second in the list, so taking simply the first one would give model 1
  // and fail.
  answer[0]!(ok({ dataList: [car(1), { ...car(2), isMaster: true }] }))
  await expect.poll(() => match.mock.lastCall![0].modelId).toBe(2)
  expect(host.textContent).not.toContain('绑定车型')

  // The main vehicle is still model 2, but this page was opened with model 1 and must stay with
  // it.
  const { host: other } = await open('BRAKE', car(1))
  expect(other.textContent).toContain('更换车型')
  await expect.poll(() => match.mock.lastCall![0].modelId).toBe(1)
})

test('parts of a former vehicle never come back, and what is unticked is not ordered', async () => {
  setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  const answers = held(match)
  // Changes which of the two cars is the main one and then announces it, as the page learns of a
  // new garage only through garageChanged here.
  const mainIs = (main: number) => {
    const dataList = [1, 2].map((id) => ({ ...car(id), isMaster: id === main }))
    garage.mockResolvedValue(ok({ dataList }))
    return garageChanged()
  }
  const { host } = await open('BRAKE', car(1))
  await mainIs(1)
  await expect.poll(() => answers.length).toBe(1)
  // The main vehicle changes while the first request is still open, so two requests are now under
  // way, for model 1 and for model 2.
  await mainIs(2)
  await expect.poll(() => answers.length).toBe(2)
  answers[1]!(fits('new'))
  await expect.poll(() => host.textContent).toContain('new0')
  // The outdated answer arrives last. If it were taken, old0 would appear and a further price
  // would be asked for, hence the check for a single price call, made for model 2.
  answers[0]!(fits('old'))
  await expect.poll(() => price.mock.calls.length).toBe(1)
  expect(host.textContent).not.toContain('old0')
  expect(price.mock.calls[0]![0]).toMatchObject({ linkModelId: 2, type: 1 })

  // new0 is ticked from the start and new1 is not. Ticking new1 first keeps at least one part
  // selected throughout, and one click on each leaves just new1.
  keyOf(host, 'new1').click()
  keyOf(host, 'new0').click()
  await expect.poll(() => host.querySelectorAll('[aria-pressed=true]').length).toBe(1)
  keyOf(host, '立即购买').click()
  await expect.poll(() => topPage()?.route).toBe('pages/moto-order/create-order-service')
  const { list, linkModel } = topPage()!.query
  expect(JSON.parse(list!)).toMatchObject([{ itemCode: 'new1', quantity: 1 }])
  // Brand B and model M are joined without a space.
  expect(linkModel).toBe('BM')
})

test('projects share the count of a part; one that was replaced is on offer again, though another has it', async () => {
  // Both projects list the same class, so the single part H01 is shown under each of them.
  const projectSimpleList = ['A', 'B'].map((projectKey) => ({ projectKey, classCodeList: ['H01'] }))
  match.mockResolvedValue(ok({ projectSimpleList, goodsList: [part('H01', 'old')] }))
  const { load, shown, events, updateGoods, itemCodeList } = useServiceProjects('MAINTENANCE')
  await load(1, async () => undefined)
  // The item is listed once although two projects hold it.
  expect(itemCodeList.value).toEqual(['old'])
  // The count is set through project A and must be seen in B too, hence 5 twice.
  events.updateGoodsQuantity(shown.value[0]!.goodsLists[0]!, 5)
  expect(shown.value.map(({ goodsLists }) => goodsLists[0]!.quantity)).toEqual([5, 5])
  // Only project A gets the new item. The list then no longer names old, although B still holds
  // it, so that old can be offered again.
  updateGoods(shown.value[0]!, part('H01', 'new') as any)
  expect(itemCodeList.value).toEqual(['new'])
})

test('a part chosen before the vehicle was known is not dropped without a word', async () => {
  // The composable runs inside a component that renders nothing, which gives the test a page of
  // its own to compare topPage() with.
  let projects!: ReturnType<typeof useServiceProjects>
  const { page } = await mount({
    setup() {
      projects = useServiceProjects('MAINTENANCE')
      return () => []
    },
  })
  await projects.load(0, async () => undefined)
  const [project] = projects.shown.value
  const [offered] = project!.goodsLists
  // Not awaited, because the choice arrives later, from the page that this call opens.
  void projects.events.switchGoods(project!, offered!)
  await expect.poll(() => topPage()).not.toBe(page)
  // The vehicle becomes known while the page for choosing is still on top, so the part about to be
  // chosen was picked for no vehicle.
  await projects.load(1, async () => undefined)
  emit('SWITCH_SERVICE_GOODS', part(offered!.classCode, 'mine'))
  await nextTick()
  // The notice must wait until the page has closed; closing it below is what brings the toast out.
  // The part offered before then stays in place.
  expect(toast()).toBeUndefined()
  topPage()!.close()
  await expect.poll(toast).toContain('重新推荐')
  expect(projects.shown.value[0]!.goodsLists[0]!.itemCode).toBe(offered!.itemCode)
})

test('a choice outlives new data; a first vehicle drops exchanged parts, another one also counts', async () => {
  const { load, shown, events, updateGoods } = useServiceProjects('MAINTENANCE')
  const noStore = async () => undefined
  // Reduces each project to tick, item and count, so that the comparisons below cover all three at
  // once.
  const look = () =>
    shown.value.map(({ isSelected, goodsLists: [goods] }) => [
      isSelected,
      goods!.itemCode,
      goods!.quantity,
    ])
  await load(0, noStore)
  const [first, second] = shown.value
  // The first project starts ticked and the second unticked, so a single call to updateSelect on
  // each turns both around.
  events.updateSelect(first!)
  events.updateSelect(second!)
  events.updateGoodsQuantity(first!.goodsLists[0]!, 4)
  const exchange = () => updateGoods(second!, { ...part('a1', 'mine'), quantity: 2 } as any)
  exchange()
  const wanted = [
    [false, 'a0', 4],
    [true, 'mine', 2],
  ]
  // Loading again for the same unknown vehicle replaces the data but must keep ticks, items and
  // counts.
  await load(0, noStore)
  expect(look()).toEqual(wanted)
  // Going from no vehicle to model 1 puts a1 back with a count of 1 in place of the exchanged
  // part, while the count of 4 on the untouched a0 stays.
  await load(1, noStore)
  expect(look()).toEqual([wanted[0], [true, 'a1', 1]])
  exchange()
  await load(1, noStore)
  expect(look()).toEqual(wanted)
  // Going from one known vehicle to another resets the counts as well, 4 to 1 and 2 to 1. The
  // ticks still stay.
  await load(2, noStore)
  expect(look()).toEqual([
    [false, 'a0', 1],
    [true, 'a1', 1],
  ])
})

test('each of two quick searches answers the store', async () => {
  const { find } = useNearestStore(() => {})
  // The second search starts before the first is answered. Neither caller may be left with
  // undefined because the other one came along.
  const found = await Promise.all([find({ nearby: false }), find({ nearby: false })])
  expect(found.map((store) => store?.serviceShopId)).toEqual([7, 7])
})

test('a server that leaves its empty lists out has no projects', async () => {
  // The answer is a success whose data lacks the lists altogether, so code that reads them must
  // cope with undefined.
  stores.mockResolvedValue(ok({}))
  match.mockResolvedValue(ok({}))
  const { host } = await open('MAINTENANCE', car(7))
  await expect.poll(() => host.textContent).toContain('暂无内容')
})

test('only the last price counts; a refused one is asked for again', async () => {
  const { host } = await open('BRAKE', car(1))
  const total = () => host.querySelector('footer .amount')!.textContent!.trim()
  await expect.poll(() => host.textContent).toContain('优惠共减¥88')
  expect(total()).toBe('¥0')
  // Held after the first price is shown, so the counts below cover just the requests caused by the
  // two clicks.
  const answers = held(price)
  keyOf(host, 'a1').click()
  await expect.poll(() => answers.length).toBe(1)
  keyOf(host, 'a0').click()
  await expect.poll(() => answers.length).toBe(2)
  // The newest request is refused and the older one succeeds after it. Its 5 belongs to a former
  // selection and must not be shown; a third request is expected instead.
  answers[1]!(refused)
  answers[0]!(ok({ totalPrice: 5, actualTotalPrice: 5 }))
  await expect.poll(() => answers.length).toBe(3)
  expect(host.textContent).toContain('优惠明细计算中...')
  // Here 7 minus a coupon of 1 leaves 6. The coupon comes as -1 and is displayed without its sign.
  answers[2]!(ok({ totalPrice: 7, actualTotalPrice: 6, couponTotalPrice: -1 }))
  await expect.poll(total).toBe('¥6')
  expect(host.textContent).toContain('优惠共减¥1')
})

test.each([
  ['TIRE', 1, 0, '您还没有选择项目哦'],
  ['BRAKE', 1, 0, '您还没有选择商品哦'],
  ['BRAKE', 0, 1, '您还没有绑定车型哦'],
])('an order of %s for model %s with %s parts ends at "%s"', async (select, modelId, n, text) => {
  setLogin({ userInfo: { openId: 'r' } as any, token: 'r' })
  // The garage has to be loaded, even if empty; otherwise the request to wait would come before
  // the message under test.
  garage.mockResolvedValue(ok({ dataList: [] }))
  await garageChanged()
  // The last row needs a part in the list, so that the missing vehicle is the one reason left to
  // refuse the order.
  const list = n ? [{ projectKey: 'A', goodsLists: [part('A')] }] : []
  const { host } = await mount(GoodsServiceToolbar, { modelId, choice: { list, select } })
  keyOf(host, '立即购买').click()
  expect(toast()).toBe(text)
})

test('an oil replaces another in the right number; its grade is sent until it is cleared', async () => {
  const oil = (itemCode: string, content: string) => ({
    ...part('H01', itemCode),
    previewParamsList: [{ paramsKey: 'engine_oil_content', name: '容量', value: content }],
  })
  const find = vi.spyOn(motorStore, 'selectItemByParams').mockResolvedValue(
    ok({
      storeGoodsList: [oil('A', '1'), oil('B', '1'), oil('C', '0.7')],
      paramsList: [
        { paramsKey: 'engine_oil_content', paramsRemark: '容量', paramsItem: ['0.7', '1'] },
      ],
      recommendParamsKeys: ['engine_oil_content'],
    }),
  )
  const chosen = vi.fn()
  const off = on('SWITCH_SERVICE_GOODS', chosen)
  const { host, page } = await mount(
    PartsByParams,
    {},
    {
      itemCodeList: 'A,B',
      classCode: 'H01',
      activeCode: 'B',
      modelId: '1',
      selectParmas: JSON.stringify([{ paramsKey: 'engine_oil_mark', name: '', value: '20W-60' }]),
      recommendCount: '2.1',
    },
  )
  const names = () => [...host.querySelectorAll('.row b')].map((name) => name.textContent!.trim())
  // The pattern asks for B, the active item, somewhere ahead of C.
  await expect.poll(() => names().join()).toMatch(/B.*,.*C/)
  const bodies = () => find.mock.calls.map(([body]) => body)
  // The grade handed over by the caller goes out as a list under its own key. The item codes and
  // the recommended count are not part of the request.
  expect(bodies()).toEqual([
    { classCode: 'H01', isReturnParams: true, engine_oil_mark: ['20W-60'] },
  ])

  keyOf(host, '容量').click()
  const chip = (text: string) =>
    [...document.querySelectorAll<HTMLElement>('.filter-chips button')].find(
      (key) => key.textContent!.trim() === text,
    )!
  await expect.poll(() => chip('0.7')).toBeTruthy()
  // The second chip replaces the first. The next request holds 0.7 alone, so the click on 1 must
  // not have sent one of its own.
  chip('1').click()
  chip('0.7').click()
  await expect.poll(() => bodies().length).toBe(2)
  const grade = { classCode: 'H01', engine_oil_mark: ['20W-60'] }
  expect(bodies()[1]).toEqual({ ...grade, engine_oil_content: ['0.7'] })

  // Two rows are pressed in quick succession, and just the first may count, since the page is
  // already on its way out.
  keyOf(host, 'C').click()
  keyOf(host, 'B').click()
  await expect.poll(() => page.state.leaving).toBe(true)
  expect(chosen).toHaveBeenCalledOnce()
  // An amount of 2.1 in cans of 0.7 makes 3. In floating point the quotient comes out slightly
  // above 3, so plain rounding up would order 4.
  expect(chosen.mock.calls[0]![0]).toMatchObject({ itemCode: 'C', quantity: 3, classCode: 'H01' })
  // Listeners outlast a page, so the test takes its own one off.
  off()
})

test('stores are found without a position, in the city that was chosen last', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  storage.set('HISTORY_SELECT_CITY_SERVICE', { name: '宁波市', adcode: '330200' })
  const chosen = vi.fn()
  const off = on('ORDER_SERVICE_LIST_ADDRESS_CHANGE', chosen)
  const { host, page } = await mount(StoreList, {}, { isJustShop: 'true' })
  await expect.poll(() => host.textContent).toContain('近店')
  expect(stores.mock.calls.map(([query]) => query)).toMatchObject([
    { latitude: '', longitude: '', adcode: '330200', page: 1 },
  ])
  expect(host.textContent).not.toContain('距离最近')
  expect(host.querySelector('.city')!.textContent).toContain('宁波')
  // A double tap on a store must choose it once.
  keyOf(host, '近店').click()
  keyOf(host, '近店').click()
  await expect.poll(() => page.state.leaving).toBe(true)
  expect(chosen.mock.calls).toEqual([[expect.objectContaining({ serviceShopId: 7 })]])
  off()
  // Storage is not cleared between tests here, so the city would otherwise carry over into the
  // next search.
  storage.remove('HISTORY_SELECT_CITY_SERVICE')
})

test('a full time is refused, and those of another store are not offered', async () => {
  // In each day the first period has flag 0 and is full, and the second has flag 1 and can be
  // booked. The stamp is unique per day and period.
  const day = (name: string, flag: number) => ({
    week: '周一',
    day: name,
    flag,
    periods: [
      { period: `${name} 早`, flag: 0, stamp: `${name}1` },
      { period: `${name} 晚`, flag: 1, stamp: `${name}2` },
    ],
  })
  const times = vi
    .spyOn(serviceShop, 'getShopAvailableTimeList')
    .mockResolvedValue(ok([day('一', 0), day('二', 1)]))
  const shop = ref(1)
  const show = ref(false)
  const booked = vi.fn()
  // The wrapper feeds the refs in as props and writes show back, so the test can change the store
  // while the popup is open and see the popup close itself.
  await mount(
    defineComponent(
      () => () =>
        h(PopupOrderTimePicker, {
          serviceShopId: shop.value,
          show: show.value,
          'onUpdate:show': (isOpen: boolean) => (show.value = isOpen),
          onGetServiceTime: booked,
        }),
    ),
  )
  show.value = true
  const key = (text: string) => keyOf(document.body, text)
  // The periods of 二 appear without a click on a day, as the first day has flag 0 and is passed
  // over.
  await expect.poll(() => key('二 早')).toBeTruthy()
  key('二 早').click()
  expect(toast()).toBe('当前时间段预约已满')
  // The second click on the same period takes the choice back, so confirming asks for a time.
  key('二 晚').click()
  key('二 晚').click()
  key('确认').click()
  expect(toast()).toBe('请选择预约保养的时间')

  // Newer times, of which the first day is over.
  key('二 晚').click()
  times.mockResolvedValue(ok([day('零', 1), day('二', 1)]))
  emit('login')
  await expect.poll(() => key('零')).toBeTruthy()
  key('确认').click()
  // The choice survives the newer list: 二 stays chosen although another bookable day now stands
  // before it.
  expect(booked.mock.calls).toMatchObject([[{ day: '二' }, { stamp: '二2' }]])
  booked.mockReset()
  show.value = true

  const answers = held(times)
  shop.value = 2
  // The times of the former store must vanish at once, while those of the new one are still
  // awaited.
  await expect.poll(() => key('二 早')).toBeUndefined()
  show.value = false
  await nextTick()
  show.value = true
  // One request is expected, even though the popup was closed and opened again while it was
  // pending.
  await expect.poll(() => answers.length).toBe(1)
  key('确认').click()
  // Without any days the message asks for the date, unlike above, where a day was set and the time
  // was missing.
  expect(toast()).toBe('请选择预约保养的日期')
  answers[0]!(ok([day('三', 1)]))
  await expect.poll(() => key('三 晚')).toBeTruthy()
  key('三 晚').click()
  key('确认').click()
  expect(booked.mock.calls[0]).toMatchObject([{ day: '三' }, { stamp: '三2' }])
  await expect.poll(() => show.value).toBe(false)

  const full = { ...day('四', 0), periods: [{ period: '四 早', flag: 0, stamp: '四1' }] }
  times.mockResolvedValue(ok([full]))
  show.value = true
  await expect.poll(() => document.body.textContent).toContain('该门店近期约满')
})

test('a price that a dead line has kept back comes with it', async () => {
  const list = [{ projectKey: 'A', goodsLists: [part('A')] }]
  price.mockRejectedValue(new Error())
  // The clock is replaced before mounting, so that timers set by the toolbar run on the fake one.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { host } = await mount(GoodsServiceToolbar, {
    modelId: 1,
    choice: { list, select: 'BRAKE' },
  })
  // Passes 14 seconds of fake time in which every request fails, until the failure is shown.
  await vi.advanceTimersByTimeAsync(14_000)
  expect(host.textContent).toContain('计算失败')
  price.mockResolvedValue(ok({ totalPrice: 7, actualTotalPrice: 7 }))
  dispatchEvent(new Event('online'))
  // One millisecond is enough to let the pending promises settle: the online event alone asks
  // again, without a click.
  await vi.advanceTimersByTimeAsync(1)
  expect(host.textContent).toContain('¥7')
})
