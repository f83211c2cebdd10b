/*
 * Tests the goods linked to a model: the preview on the model's page, the full lists of goods and
 * of gear, and the chips that lead to the classes. The API calls are spied on and answer with
 * items whose name is their code, so a card's heading tells which item or request it came from.
 * Pages receive their query as the third argument of mount. The first test holds its answers back
 * and releases them out of order, while the others answer at once.
 */
import { h } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import LinkedGoods from '@/components/moto-lib/linked/linked-goods.vue'
import { linkedGroups } from '@/components/moto-lib/linked/linked_groups'
import MotoHeaderListBg from '@/components/moto-list/moto-header-list-bg.vue'
import ModelLinkDressing from '@/pages/moto-lib/model-link-dressing.vue'
import ModelLinkGoods from '@/pages/moto-lib/model-link-goods.vue'
import ModelLinkGoodsPreview from '@/pages/moto-lib/model-link-goods-preview.vue'
import { emit, goBack, topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())
const ok = (data: any): any => ({ code: 200, data, message: '' })
/**
 * The name repeats the code, which lets a test recognise an item by its heading.
 */
const item = (itemCode: string, classCode?: string) => ({ itemCode, classCode, itemName: itemCode })
const classes = (...codes: string[]) =>
  codes.map((code) => ({ classCode: code, className: `类${code}` }))
const text = (host: Element, selector: string) =>
  [...host.querySelectorAll(selector)].map((found) => found.textContent!.trim())

const model = { modelId: 7, modelName: '风', brandName: 'K', circleId: 3 }

test('goods stand in their classes, and a chosen version changes all of them', async () => {
  // Keeps the resolver of each open request under its motorId; the request for all versions stands
  // under undefined.
  const answers = new Map<unknown, (answer: any) => void>()
  const call = vi
    .spyOn($openApi.motorLib, 'getLinkItemByModelId')
    .mockImplementation(({ motorId }) => new Promise((done) => answers.set(motorId, done)))
  const { host } = await mount(
    ModelLinkGoodsPreview,
    {},
    { modelId: '7', motoData: JSON.stringify(model) },
  )
  const version = host.querySelector<HTMLElement>('.version')!
  expect(version.textContent).toContain('风 全部车款')
  // Plays the whole way a user takes: open the selection page, report the choice by event, and go
  // back. The wait is needed because goBack must leave that page and not the preview.
  const choose = async (motorTypeId: number | null, motorTypeName: string) => {
    version.click()
    await expect.poll(() => topPage()?.route).toBe('pages/moto-lib/moto-select-model')
    emit('onChooseModel', { motorTypeId, motorTypeName, modelId: 7 })
    goBack()
  }
  // The first request is left open on purpose, to be answered after a later one.
  const early = answers.get(undefined)!
  await choose(701, '标准版')
  await expect.poll(() => answers.has(701)).toBe(true)
  // The items arrive in mixed order, and d belongs to a class that selectKey doesn't list.
  const dataList = { dataList: [item('a', 'B'), item('b', 'A'), item('c', 'B'), item('d', 'X')] }
  answers.get(701)!(ok({ selectKey: classes('A', 'B'), dataList, linkArticleList: null }))
  await expect.poll(() => text(host, 'h2')).toEqual(['类A推荐', '类B推荐'])
  // An answer overtaken by a newer choice must be dropped. Used, it would bring up class C.
  early(ok({ selectKey: classes('C'), dataList, linkArticleList: null }))
  // Class A comes first with b, then class B with a and c in their given order. Item d has no
  // class to stand in and is left out.
  await vi.waitFor(() =>
    expect(text(host, '.card h3').map((t) => t.at(-1))).toEqual(['b', 'a', 'c']),
  )

  // Without this the key of the first request would still be there, and the wait below would pass
  // before a new one was made.
  answers.delete(undefined)
  await choose(null, '全部车款')
  await expect.poll(() => answers.has(undefined)).toBe(true)
  expect(version.textContent!.trim().startsWith('全部车款')).toBe(true)
  // A null version means all of them, so the request carries no motorId.
  expect(call.mock.lastCall).toEqual([{ modelId: 7, select: 'USE' }])
  const post = { id: 1, type: 'CIRCLE', title: '改好了' }
  // No goods, but an article: the empty message and the article must show together.
  answers.get(undefined)!(
    ok({ selectKey: [], dataList: { dataList: [] }, linkArticleList: [post] }),
  )
  await expect.poll(() => host.textContent).toContain('暂无内容')
  expect(host.textContent).toContain('改好了')
})

// The third column lists the requests in order. M01007 isn't a class itself and falls to M01,
// which it starts with, while Z matches none, so the list stays on all.
test.each([
  ['goods', 'M01', ['ALL', 'M01'], 'M01'],
  ['goods', 'M01007', ['ALL', 'M01'], 'M01'],
  ['goods', 'FRONT_TIRE', ['ALL', 'FRONT_TIRE'], 'FRONT_TIRE'],
  ['goods', 'Z', ['ALL'], 'ALL'],
  ['gear', 'M01', ['ALL', 'M01'], 'M01'],
  ['gear', '', ['ALL'], '全部'],
])('the list of %s opened for "%s" asks for %j', async (kind, classCode, asked, shown) => {
  const own = classes('M01', 'FRONT_TIRE')
  // The answer for goods names the class ALL, the one for gear doesn't. The gear page must still
  // show a chip 全部.
  const selectKey = kind === 'goods' ? [...classes('ALL'), ...own] : own
  // The item is named after the class asked for, so the card shows whose answer is on screen.
  const answer = async ({ select }: any) =>
    ok({ selectKey, dataList: { dataList: [item(`von${select}`)], total: 1 }, motorInfo: model })
  const { motorStore } = $openApi
  // Both calls are spied on for either page, so a request to the wrong one would be seen in the
  // list.
  const calls = [
    vi.spyOn(motorStore, 'getItemListByMotor').mockImplementation(answer),
    vi.spyOn(motorStore, 'getItemListByCircle').mockImplementation(answer),
  ]
  const page = kind === 'goods' ? ModelLinkGoods : ModelLinkDressing
  const { host } = await mount(page, {}, { modelId: '7', classCode })
  await expect.poll(() => text(host, '.card h3').length).toBe(1)
  expect(text(host, '.card h3')[0]).toContain(`von${asked.at(-1)}`)
  // The first request is for everything, as its answer brings the classes that the opened code is
  // matched against.
  expect(calls.flatMap(({ mock }) => mock.calls.map(([query]) => query.select))).toEqual(asked)
  expect(text(host, '[aria-selected=true]')[0]).toContain(shown)
})

test('a class without rows of its own in the first answer is asked for by its code', async () => {
  const call = vi
    .spyOn($openApi.motorStore, 'getItemListByMotor')
    .mockImplementation(async ({ select }: any) =>
      ok({ selectKey: classes('M01'), dataList: { dataList: [item(select)] }, motorInfo: model }),
    )
  const { host } = await mount(ModelLinkGoods, {}, { modelId: '7' })
  await expect.poll(() => text(host, '.card h3')[0]).toContain('M01')
  // The class starts again at page 1 and doesn't go on from the first list.
  expect(call.mock.calls.map(([{ select, page }]) => [select, page])).toEqual([
    ['ALL', 1],
    ['M01', 1],
  ])
})

test.each([
  [true, '类B'],
  [false, '类A'],
])(
  'a chip leads to its class; on its own page (%s) chips follow from the start',
  async (overview, followed) => {
    // Twelve items in each class, so that the list can be scrolled from one class to the next.
    const dataList = ['A', 'B', 'C'].flatMap((code) =>
      Array.from({ length: 12 }, (_, i) => item(`${code}${i}`, code)),
    )
    vi.spyOn($openApi.motorLib, 'getLinkItemByModelId').mockResolvedValue(
      ok({ selectKey: classes('A', 'B', 'C'), dataList: { dataList } }),
    )
    const goods = () => h(LinkedGoods, { modelId: 7, groups: linkedGroups, overview })
    const { host } = await mount(() =>
      h(
        'div',
        { class: 'page-column' },
        h(MotoHeaderListBg, null, {
          // The header is 300 px high, which is the scroll position where the list begins.
          header: () => h('div', { style: 'height: 300px' }),
          list: goods,
        }),
      ),
    )
    const chips = () => [...host.querySelectorAll<HTMLElement>('.chips [role=tab]')]
    const chosen = () => text(host, '.chips [aria-selected=true]')[0]
    await expect.poll(() => chips().length).toBe(3)
    const heads = [...host.querySelectorAll('h2')]
    const scroller = host.querySelector('.scroller')!
    // Header plus the distance between the first two headings brings class B to the top, whatever
    // the cards measure.
    scroller.scrollTop =
      300 + heads[1]!.getBoundingClientRect().top - heads[0]!.getBoundingClientRect().top
    // With overview off, A is already the chosen chip and the poll would pass at once. Three
    // frames give a wrong change time to show up.
    for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame)
    await expect.poll(chosen).toBe(followed)

    chips()[2]!.click()
    await expect.poll(chosen).toBe('类C')
    const bars = host.querySelector('.bars')!.getBoundingClientRect().bottom
    // The distance from the lower edge of the bars to the top of the third class. It has to end at
    // 0 in the overview and at 44 px otherwise, give or take 2.
    const gap = () => heads[2]!.closest('[data-section]')!.getBoundingClientRect().top - bars
    await expect.poll(() => Math.abs(gap() - (overview ? 0 : 44))).toBeLessThan(2)
    // The touch tells the list that the user scrolls again and no longer the chip. From here the
    // chips follow in both cases, also where they did not before the tap.
    scroller.dispatchEvent(new Event('touchstart'))
    scroller.scrollTop = 300
    await expect.poll(chosen).toBe('类A')
  },
)
