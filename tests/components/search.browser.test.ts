/*
 * Exercises the search components in a browser while the API calls they make are answered by
 * spies. A fresh spy on `$api.globalSearch` is kept in `search` before each test; a test that
 * searches queues its answers there, mounts one component and waits for the rendered text or rows.
 * Answers queued with `Once` are used up in call order, so the order of requests matters as much
 * as their content, and `sent()` reads the queries back. Spies are restored after each test,
 * whereas stored values are not reset here.
 */
import { h, nextTick, ref } from 'vue'
import { afterEach, beforeEach, expect, test, vi, type MockInstance } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoRecommend from '@/components/moto-search/moto-recommend.vue'
import { resultTabs } from '@/components/moto-search/result_tabs'
import SearchGoodsRecommend from '@/components/moto-search/search-goods-recommend.vue'
import SearchGoodsResult from '@/components/moto-search/search-goods-result.vue'
import SearchKind from '@/components/moto-search/search-kind.vue'
import SearchMixed from '@/components/moto-search/search-mixed.vue'
import SearchRanks from '@/components/moto-search/search-ranks.vue'
import SearchTooltip from '@/components/moto-search/search-tooltip.vue'
import { $db } from '@/common/db_api'
import { useSearchHistory } from '@/components/moto-search/search_history'
import { emit, storage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

const ok = (data: any) => ({ code: 200, message: '', data })
const many = <Row>(count: number, row: (i: number) => Row) =>
  Array.from({ length: count }, (_, i) => row(i))
let search: MockInstance<typeof $api.globalSearch>
/**
 * Reads the spy anew at each call, so a result taken before a tap does not grow with later
 * queries.
 */
const sent = () => search.mock.calls.map(([query]) => query)
/**
 * Matches the start of the label, as a button may carry more text behind its name, and takes the
 * first match in document order. A missing button throws at once. One tick is enough for the DOM
 * to be patched, but not for an answer to arrive.
 */
const tap = async (host: HTMLElement | Document, text: string) => {
  const buttons = [...host.querySelectorAll<HTMLElement>('button')]
  buttons.find((button) => button.textContent!.trim().startsWith(text))!.click()
  await nextTick()
}
/** Comes to the end of a list again and again, until there is no more. */
const scrollToEnd = (list: Element) =>
  vi.waitFor(() => {
    // Going to the top first makes the next jump a real change of position, so a scroll event also
    // fires when the list already stood at its end.
    list.scrollTo({ top: 0 })
    list.scrollTo({ top: 99_999 })
    expect(list.textContent).toContain('没有更多了')
  })

beforeEach(() => {
  // Without an implementation the spy calls through to the real method, so answers have to be
  // queued before a component is mounted.
  search = vi.spyOn($api, 'globalSearch')
  vi.spyOn($db, 'getBrowseArticleRecord').mockResolvedValue([])
})
afterEach(() => void vi.restoreAllMocks())

// The eleven words hold ten different ones, and the second `a` moves to the front instead of being
// added. ` j ` is trimmed and is already the newest. When `k` comes in, `b` is the oldest and
// drops out. `other` was created before any word was added, so its list is right only if it builds
// on what `one` stored.
test('the last ten words are kept, each once, also those of another search page', () => {
  storage.set('searchHistory', [])
  const [one, other] = [useSearchHistory(), useSearchHistory()]
  for (const word of 'a b a c d e f g h i j'.split(' ')) one.add(word)
  one.add(' j ')
  other.add('k')
  expect(other.words.value.join('')).toBe('kjihgfedca')
  expect(storage.get('searchHistory')).toEqual(other.words.value)
})

test('suggestions belong to the text in the field', async () => {
  const hint = (name: string, searchLinkClass: number) => ({ name, searchLinkClass, linkId: 1 })
  let answerFirst!: (answer: any) => void
  // The first question stays open until `answerFirst` is called, the second is answered at once,
  // and later ones fail.
  const ask = vi
    .spyOn($api, 'searchKeywordList')
    .mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
    .mockResolvedValueOnce(ok([hint('山脊 450', 2), hint('未知', 9)]))
    .mockRejectedValue(new Error('offline'))
  const list = ref()
  const onSearchKey = vi.fn()
  const { host } = await mount(SearchTooltip, { ref: list, onSearchKey })
  void list.value.input('山')
  await list.value.input('山脊')
  // The answer for 山 arrives after that for 山脊 and must not replace it.
  answerFirst(ok([hint('山楂 300', 2)]))
  await nextTick()
  feedback.toast = undefined
  // Each letter would bring a notice.
  await list.value.input('山脊 4')
  expect(feedback.toast).toBe(undefined)
  // The suggestion of class 9 is left out, and the earlier suggestions stay although the last
  // question failed.
  expect(host.textContent).toBe('山脊 450车型直达\ue673')

  await tap(host, '山脊')
  expect(onSearchKey).toHaveBeenCalledWith('山脊 450')
  await list.value.input('')
  // An emptied field closes the popup without asking, so the count stays at the three texts typed
  // before.
  expect([list.value.showSearchPopup, ask.mock.calls.length]).toEqual([false, 3])
})

test('goods are asked for once, by what was chosen, and end with their cursor', async () => {
  const goods = (from: number) => many(10, (i) => ({ itemCode: `A${from + i}`, price: 1 }))
  const first = {
    storeGoodsList: goods(0),
    scrollId: 'next',
    subClassList: [{ classCode: 'A1', className: '全盔' }],
    searchParams: [{ paramsKey: 'material', paramsRemark: '材质', paramsItem: ['ABS'] }],
  }
  search
    .mockResolvedValueOnce(ok(first))
    .mockResolvedValueOnce(ok({ storeGoodsList: goods(10) }))
    .mockResolvedValue(ok({ storeGoodsList: goods(0) }))
  const { host } = await mount(SearchGoodsResult, { searchKeyword: '盔' })
  const list = host.querySelector('.waterfall')!
  await vi.waitFor(() => expect(list.querySelectorAll('.card')).toHaveLength(10))
  expect(sent()).toEqual([
    { keyword: '盔', size: 10, searchClass: 11, paramsItemList: [], sortType: 0 },
  ])
  // The second answer has no `scrollId`, which ends the list: 10 + 10 cards and two requests,
  // however often the end is reached again.
  await scrollToEnd(list)
  expect(list.querySelectorAll('.card')).toHaveLength(20)
  expect(sent()).toHaveLength(2)
  expect(sent()[1]!.scrollId).toBe('next')

  const last = () => sent().at(-1)!.paramsItemList
  const material = { paramsKey: 'material', paramsItem: ['ABS'] }
  await tap(host, '全盔')
  expect(last()).toEqual([{ paramsKey: 'classCode', paramsValue: 'A1' }])
  // A second tap on the class takes it back, which is why `classCode` is missing from the next
  // query.
  await tap(host, '全盔')
  await tap(host, '筛选')
  await tap(document, 'ABS')
  await tap(document, '确认')
  expect(last()).toEqual([material])
  await tap(host, '筛选')
  await tap(document, '0-1k')
  await tap(document, '确认')
  // The lower bound 0 has to be sent and not dropped as empty. The material confirmed earlier
  // stays chosen and follows the prices.
  expect(last()).toEqual([
    { paramsKey: 'minPrice', paramsValue: 0 },
    { paramsKey: 'maxPrice', paramsValue: 1000 },
    material,
  ])
})

const posts = (from: number) => many(10, (i) => ({ id: from + i, type: 'ARTICLE', title: '文章' }))
const people = (from: number) => many(10, (i) => ({ openId: `p${from + i}`, nickName: '骑士' }))
// Both kinds get ten rows with a cursor and then ten without. Articles leave out the rows of that
// last answer and show 10, while users show all 20.
test.each([
  ['资讯', 'articleList', posts, 10],
  ['用户', 'userList', people, 20],
])('%s: the rows of a last answer without cursor', async (name, key, rows, shown) => {
  search
    .mockResolvedValueOnce(ok({ [key]: rows(0), scrollId: 'next' }))
    .mockResolvedValueOnce(ok({ [key]: rows(10) }))
    .mockResolvedValue(ok({}))
  const tab = resultTabs.find((one) => one.name === name)
  const { host } = await mount(SearchKind, { searchKeyword: '骑', tab })
  await vi.waitFor(() => expect(host.querySelectorAll('.rows > .row')).toHaveLength(10))
  await scrollToEnd(host.querySelector('.scroller')!)
  expect(host.querySelectorAll('.rows > .row')).toHaveLength(shown)
})

test('after a login the results go on where they stood, also when an answer is lost', async () => {
  let isLost = false
  // Uses the cursor as an offset: no cursor gives rows 0 to 9 and the cursor `10`. The answer from
  // 40 on has no cursor, so its rows are not shown and the list ends at 40.
  search.mockImplementation(async ({ scrollId }) => {
    const from = Number(scrollId ?? 0)
    if (isLost && from === 10) {
      isLost = false
      throw new Error('offline')
    }
    return ok({ articleList: posts(from), scrollId: from < 40 ? String(from + 10) : undefined })
  })
  const tab = resultTabs.find(({ name }) => name === '资讯')
  const { host } = await mount(SearchKind, { searchKeyword: '骑', tab })
  const list = host.querySelector('.scroller')!
  const rows = () => host.querySelectorAll('.rows > .row').length
  for (const count of [10, 20, 30]) {
    await vi.waitFor(() => expect(rows()).toBe(count))
    if (count < 30) list.scrollTo({ top: 99_999 })
  }
  isLost = true
  emit('login')
  // The flag falls back only when the page from 10 on is asked for again, which proves that the
  // login reloaded and that the answer was lost.
  await vi.waitFor(() => expect(isLost).toBe(false))
  await scrollToEnd(list)
  expect(rows()).toBe(40)
})

test('posts narrowed by a second word are asked for once, those of all come with the rest', async () => {
  const row = (id: number) => ({ id, type: 'CIRCLE', title: `帖子 ${id}` })
  search
    .mockResolvedValueOnce(
      ok({ topWordsList: ['保养'], articleList: [row(1)], searchBrandInfo: null }),
    )
    .mockResolvedValueOnce(ok({ articleList: [row(2)] }))
  const { host } = await mount(SearchMixed, { searchKeyword: '骑' })
  await vi.waitFor(() => expect(host.textContent).toContain('帖子 1'))
  expect(sent()).toEqual([{ keyword: '骑', searchClass: 0, size: 20, addKeyword: '' }])
  await tap(host, '保养')
  await vi.waitFor(() => expect(host.textContent).toContain('帖子 2'))
  await tap(host, '全部')
  await tap(host, '保养')
  expect(sent()).toHaveLength(2)
  // The narrowed list starts without a cursor, and choosing 保养 a second time uses the rows already
  // there.
  expect(sent()[1]).toMatchObject({ addKeyword: '保养', scrollId: null })
})

test('posts that no second word narrows stand alone', async () => {
  search.mockResolvedValue(ok({ articleList: [{ id: 1, type: 'CIRCLE', title: '雨后' }] }))
  const { host } = await mount(SearchMixed, { searchKeyword: '雨后' })
  await vi.waitFor(() => expect(host.textContent).toContain('雨后'))
  expect(host.textContent).not.toContain('全部')
  expect(host.textContent).not.toContain('暂无内容')
})

test('a search without any hit says so, and a failed one can be tried again', async () => {
  search.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(ok({}))
  const { host } = await mount(SearchMixed, { searchKeyword: '无' })
  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  await tap(host, '网络')
  await vi.waitFor(() => expect(host.textContent).toContain('暂无内容'))
})

const model = { modelId: 1, modelName: '烈风' }
const product = (itemCode: string) => ({
  itemCode,
  brandName: 'B',
  spuName: itemCode,
  itemName: '',
})
const brand = {
  partSpuClass: [{ className: '头盔', classCode: 'A97' }],
  recommendHotItemList: [product('Z001')],
  recommendClassItemList: [product('A9701'), product('Z001')],
}
// JavaScript lists integer keys in ascending order, so writing 5 first does not bring its tab to
// the front. For the goods, only `A9701` begins with the class code `A97`, which leaves one button
// under 头盔.
test.each([
  [
    'models',
    MotoRecommend,
    { data: { 5: [model], 1: [model], 0: [model] }, brand },
    '热门车型 街车 踏板',
  ],
  ['goods', SearchGoodsRecommend, { data: brand }, '热门装备 头盔'],
])('the %s of a brand, by class', async (_, component, props, names) => {
  const { host } = await mount(component, props)
  const tabs = [...host.querySelectorAll<HTMLElement>('[role=tab]')]
  expect(tabs.map((tab) => tab.textContent!.trim())).toEqual(names.split(' '))
  tabs[1]!.click()
  await nextTick()
  expect(host.querySelectorAll('.items button')).toHaveLength(1)
})

test('a ranking is as long as its rows, on a page of any height', async () => {
  // One ranking never answers, and the others have to appear regardless.
  const never = new Promise<never>(() => {})
  const goods = { ...product('A1'), browseCount: 320 }
  vi.spyOn($openApi.motorLib, 'getRankMotorModelListV2').mockReturnValue(never)
  vi.spyOn($openApi.motorStore, 'getStoreRankBySelect').mockResolvedValue(ok({ dataList: [goods] }))
  vi.spyOn($api, 'getHotkey').mockResolvedValue(ok(many(20, (i) => ({ keyword: `W${i}` }))))
  const { host } = await mount(() => h('div', { style: 'height: 400px' }, h(SearchRanks)))
  await expect.poll(() => host.textContent).toContain('W19')
  const panels = host.querySelector('li')!.closest('.ranks')!
  // Equal heights mean that the twenty rows are not cut off or scrolled inside the 400px box.
  expect(panels.clientHeight).toBe(panels.scrollHeight)
  await tap(host, '装备榜')
  await expect.poll(() => host.textContent).toContain('关注 32.0w')
})
