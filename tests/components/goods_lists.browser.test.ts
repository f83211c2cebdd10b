/*
 * Tests the pages that list goods: a collection, a brand, a series and the chooser of classes,
 * along with the follow key of a brand. The store API is spied on, and most tests compare the
 * exact filters, pages and ids that a series of taps sends. Where the order of answers matters,
 * the test keeps the resolvers and answers by hand. Mocks and login are undone after each test, as
 * both are shared by the file.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { $openApi } from '@/api/open_api'
import FollowBrand from '@/components/moto-goods/follow-brand.vue'
import GoodsBrandDetail from '@/pages/moto-goods/goods-brand-detail.vue'
import GoodsListClass from '@/pages/moto-goods/goods-list-class.vue'
import GoodsListHome from '@/pages/moto-goods/goods-list-home.vue'
import GoodsSelectClass from '@/pages/moto-goods/goods-select-class.vue'
import { goBack, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

const { motorStore, motorStoreOperate } = $openApi
const ok = (data?: any): any => ({ code: 200, data, message: '' })
/**
 * The page number is part of each code, so goods of different pages do not collide: page 2 starts
 * with A2-0. Ten is the page size that the lists ask for.
 */
const goods = (page: number, count = 10) =>
  Array.from({ length: count }, (_, i) => ({ itemCode: `A${page}-${i}`, spuName: 'R9', price: 9 }))
/**
 * Matches the start of the text and takes the first hit, so `within` matters where a name occurs
 * in both page and pop-up.
 */
const tap = (text: string, within: ParentNode = document) => {
  const keys = [...within.querySelectorAll<HTMLElement>('button')]
  keys.find((key) => key.textContent!.trim().startsWith(text))!.click()
}
const toEnd = async (host: Element) => {
  // The rows come to stand over several frames.
  await vi.waitFor(() => expect(host.querySelectorAll('.card').length).toBe(10))
  // Which of the two scrolls depends on the list. The distance is far more than its height, so the
  // browser stops at the end, where the next page is asked for.
  for (const el of host.querySelectorAll('.scroller, .waterfall')) el.scrollTo({ top: 1e6 })
}

afterEach(() => {
  vi.restoreAllMocks()
  setLogout()
})

test('a collection asks for its neighbours and options only when it begins anew', async () => {
  const sameRecommend = [
    { logicName: '碳纤维头盔', params: {} },
    { logicName: '手套', params: { classCode: 'C', maxPrice: '500' } },
  ]
  const paramsList = [{ paramsKey: 'colour', paramsRemark: '颜色', paramsItem: ['黑色'] }]
  const ask = vi
    .spyOn(motorStore, 'storeSelectByHome')
    .mockImplementation(async (_, page) =>
      ok({ storeGoodsList: goods(page, page === 1 ? 10 : 3), sameRecommend, paramsList }),
    )
  const sent = (call: number) => ask.mock.calls[call] as any[]
  const { host } = await mount(
    GoodsListHome,
    {},
    { logicItemId: '5', material: '["碳纤维"]', classCode: '0012', minPrice: '200', maxPrice: '' },
  )
  const title = () => host.querySelector('h1')!.textContent
  await expect.poll(title).toBe('碳纤维头盔')
  // The query holds text: the material is parsed as JSON, 200 becomes a number and the empty upper
  // bound null, while 0012 stays text and so keeps its zeros.
  const opened = { material: ['碳纤维'], classCode: '0012', minPrice: 200, maxPrice: null }
  // The arguments are filter, page, page size and collection id. The id 5 and `isReturnParams`
  // belong to the start of a collection; the next page and a new sort order go without them.
  expect(sent(0)).toEqual([{ ...opened, sortType: 0, isReturnParams: true }, 1, 10, 5])
  await toEnd(host)
  await expect.poll(() => ask.mock.calls.length).toBe(2)
  expect(sent(1)).toEqual([{ ...opened, sortType: 0 }, 2, 10, ''])

  tap('销量', host)
  await expect.poll(() => ask.mock.calls.length).toBe(3)
  expect(sent(2)).toEqual([{ ...opened, sortType: 1 }, 1, 10, ''])

  tap('手套', host)
  await expect.poll(title).toBe('手套')
  // The neighbour brings its own conditions: the material is gone and 500 is a number now, but the
  // sort order 1 chosen before stays.
  const gloves = { classCode: 'C', minPrice: 0, maxPrice: 500, sortType: 1 }
  expect(sent(3)).toEqual([{ ...gloves, isReturnParams: true }, 1, 10, ''])

  tap('综合', host)
  await expect.poll(title).toBe('碳纤维头盔')
  // 综合 leads back to the collection that was opened. That is a new beginning, so its id and the
  // request for options are sent again.
  expect(sent(4)).toEqual([
    { ...opened, minPrice: 0, sortType: 0, logicItemId: 5, isReturnParams: true },
    1,
    10,
    5,
  ])
})

test('options chosen after a reset stay chosen when the server brings them anew', async () => {
  const paramsItem = ['碳纤维', '玻璃钢', 'ABS']
  // Built anew for each answer, so a choice that was marked on the old group objects would be lost
  // here.
  const paramsList = () => [{ paramsKey: 'material', paramsRemark: '材质', paramsItem }]
  const ask = vi
    .spyOn(motorStore, 'storeSelectByHome')
    .mockImplementation(async () => ok({ storeGoodsList: goods(1, 3), paramsList: paramsList() }))
  const { host } = await mount(GoodsListHome, {}, { logicItemId: '5', material: '["碳纤维"]' })
  const drawer = () => document.querySelector('.van-popup:has(.filter-chips)')!
  const lit = () => [...drawer().querySelectorAll('.lit')].map((chip) => chip.textContent!.trim())
  const asked = () => ask.mock.calls.map(([filter]: any[]) => filter.material)
  await expect.poll(() => host.querySelectorAll('.card').length).toBe(3)
  tap('筛选', host)
  // Those with which the collection was opened, too.
  await expect.poll(lit).toEqual(['碳纤维'])
  for (const key of ['重置', '玻璃钢', '确认']) tap(key, drawer())
  // Reset and choice go out as one request on confirming, and 碳纤维 is not in it.
  await expect.poll(asked).toEqual([['碳纤维'], ['玻璃钢']])
  await expect.poll(lit).toEqual(['玻璃钢'])
  tap('筛选', host)
  for (const key of ['ABS', '确认']) tap(key, drawer())
  // The new option joins the one from the round before, which proves that it was still chosen and
  // not merely lit.
  await expect.poll(() => asked().at(-1)).toEqual(['玻璃钢', 'ABS'])
})

test('a brand: classes by chip and by pop-up, each asks for its goods once', async () => {
  const chips = Array.from({ length: 10 }, (_, i) => ({ classCode: `K${i}`, className: `类${i}` }))
  const other = { classCode: 'Z', className: '新类' }
  vi.spyOn(motorStore, 'brandInfo').mockResolvedValue(ok({ brandName: 'R', partSpuClass: chips }))
  // The pop-up offers one class that is not in the row, Z, and one that is, K3.
  vi.spyOn(motorStore, 'getBrandClass').mockResolvedValue(ok({ spuClassList: [other, chips[3]] }))
  const ask = vi
    .spyOn(motorStore, 'getGoodsByBrandV2')
    .mockImplementation(async () => ok({ dataList: goods(1, 3) }))
  const asked = () => ask.mock.calls.map(([filter]: any[]) => filter.classCode)
  const { host } = await mount(GoodsBrandDetail, {}, { brandId: '7', classCode: 'K1' })
  // The first button of the row opens the pop-up; the classes come after it.
  const row = () => [...host.querySelectorAll('.classes button')].map((b) => b.textContent!.trim())
  const lit = () => host.querySelector('.classes .active')?.textContent?.trim()
  const litInDrawer = () => document.querySelector('.filter-chips .lit')?.textContent
  await expect.poll(lit).toBe('类1')

  // A double tap chooses it all the same.
  tap('类2', host)
  tap('类2', host)
  await expect.poll(lit).toBe('类2')
  // Lets the time of a double tap pass, so the next tap counts by itself and takes the choice
  // back.
  await new Promise((done) => setTimeout(done, 300))
  expect(lit()).toBe('类2')
  tap('类2', host)
  await expect.poll(lit).toBeUndefined()
  // The double tap sent K2 once, and no chosen class means ALL.
  expect(asked()).toEqual(['K1', 'K2', 'ALL'])

  // A class chosen in the pop-up moves to the front of the row, so 类3 then stands before 新类.
  for (const [name, first] of [
    ['新类', ['新类', '类0', '类1']],
    ['类3', ['类3', '新类', '类0']],
  ] as const) {
    host.querySelector<HTMLElement>('.classes button')!.click()
    const popup = () => document.querySelector('.van-popup .sections')
    await expect.poll(() => popup()?.textContent).toContain(name)
    tap(name, popup()!)
    await expect.poll(lit).toBe(name)
    expect(row().slice(1, 4)).toEqual(first)
    tap('筛选', host)
    // The filter drawer has to light the same class as the row.
    await expect.poll(litInDrawer).toBe(name)
    goBack()
    // The opening key and ten classes: a class that comes in from the pop-up pushes another out,
    // and one that was there is moved, not doubled.
    expect(row()).toHaveLength(11)
  }
  expect(asked().slice(3)).toEqual(['Z', 'K3'])

  // A reset asks for all classes, unless he chooses one at once.
  tap('筛选', host)
  // The drawer shows the class at once on both taps; the last request is for the class chosen
  // after the reset.
  for (const [name, lit] of [
    ['重置', '全部'],
    ['类4', '类4'],
  ] as const) {
    tap(name, document.querySelector('.van-popup:has(.filter-chips)')!)
    await expect.poll(litInDrawer).toBe(lit)
  }
  expect(asked().at(-1)).toBe('K4')
})

test('a followed brand is followed on every screen, unless the server refuses', async () => {
  const brand = { brandId: 7, isHeed: false }
  // Each key gets its own copy of the brand, so the second cannot learn of the change through a
  // shared object.
  const { host } = await mount({
    render: () => [1, 2].map((key) => h(FollowBrand, { key, brand: { ...brand } as any })),
  })
  const keys = () => [...host.querySelectorAll('button')].map((b) => b.textContent!.slice(-3))
  host.querySelector('button')!.click()
  // A guest is led to the login page instead.
  await expect.poll(() => topPage()!.route).toBe('pages/common/login/login')

  setLogin({ token: 'rider' })
  // The first request is refused with 500, later ones are accepted.
  const follow = vi
    .spyOn(motorStoreOperate, 'heedBrand')
    .mockResolvedValueOnce({ code: 500 } as any)
  follow.mockResolvedValue(ok())
  const clickLater = async () => {
    await new Promise((resolve) => setTimeout(resolve, 20))
    host.querySelector('button')!.click()
  }
  await clickLater()
  await expect.poll(() => follow.mock.calls.length).toBe(1)
  // After the refusal neither key may read 已关注, also not the one that was clicked.
  expect(keys().every((text) => text.endsWith('关注') && text !== '已关注')).toBe(true)
  await clickLater()
  await expect.poll(keys).toEqual(['已关注', '已关注'])
})

test('a series stands first among those of its brand, and keeps its place', async () => {
  const spuCardList = ['s1', 's2', 's3'].map((spuCode) => ({ spuCode, spuName: spuCode }))
  const ask = vi
    .spyOn(motorStore, 'getGoodsBySpuCode')
    .mockImplementation(async ({ page }: any) =>
      ok({ spuCardList, itemList: { dataList: goods(page, page === 1 ? 10 : 1) } }),
    )
  const { host } = await mount(GoodsListClass, {}, { brandId: '7', spuCode: 's3' })
  const strip = () => [...host.querySelectorAll('[role=tab]')].map((t) => t.textContent!.trim())
  // The series from the query is moved to the front, and the others keep their order. Tapping s2
  // below loads its goods from page 1 without moving the tabs again.
  await expect.poll(strip).toEqual(['s3', 's1', 's2'])
  await toEnd(host)
  await expect.poll(() => ask.mock.calls.length).toBe(2)
  expect(ask.mock.calls[1]![0]).toEqual({ page: 2, size: 10, spuCode: 's3' })
  tap('s2', host)
  await expect.poll(() => ask.mock.calls[2]?.[0]).toMatchObject({ page: 1, spuCode: 's2' })
  expect(strip()).toEqual(['s3', 's1', 's2'])
})

test('a late answer is not shown under another class', async () => {
  // Resolvers by the class asked for, so the test can answer in an order other than that of the
  // requests.
  const answers: Record<string, (sections: any) => void> = {}
  vi.spyOn(motorStore, 'getStoreSelectClass').mockImplementation(
    ({ select }) => new Promise((resolve) => (answers[select] = resolve)),
  )
  const entry = { logicName: '全盔', logicItemId: 9, params: { a: 1 } }
  const sections = (title: string, pathType: number) =>
    ok([{ title, subClassList: [{ ...entry, pathType }] }])
  const { host } = await mount(GoodsSelectClass)
  tap('品牌', host)
  // The list of brands takes the place of the first class's boxes.
  await expect.poll(() => host.querySelector('.brands > .letter-index')).toBeTruthy()
  tap('头盔', host)
  await expect.poll(() => answers.A).toBeTruthy()
  answers.A!(sections('头盔们', 1))
  // The answer for the class shown first comes last. 头盔 is chosen by now, so its sections must
  // stay.
  answers.RECOMMEND!(sections('推荐们', 9))
  await expect.poll(() => host.querySelector('h3')?.textContent).toBe('头盔们')
  tap('全盔', host)
  await expect.poll(() => topPage()!.route).toBe('pages/moto-goods/goods-list-standard')
  // The id arrives as text, and the entry's conditions as JSON under the key `parmas`.
  expect(topPage()!.query).toMatchObject({ pathType: '3', logicItemId: '9', parmas: '{"a":1}' })
})
