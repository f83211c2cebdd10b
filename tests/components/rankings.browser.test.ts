/*
 * Checks the ranking cards, the ranking page and its poster in the browser, with the server's
 * rankings replaced by spies. `serve` names the rows after the request that fetched them, so
 * `shownRows` can tell from the screen which request is on view. Requests can be held open and let
 * go later, which makes late answers repeatable, and `tap` changes the tabs in between.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import BrandRankCard from '@/components/moto-rank-card/brand-rank-card.vue'
import ModelRankCard from '@/components/moto-rank-card/model-rank-card.vue'
import ModelRankDetail from '@/pages/moto-rank/model-rank-detail.vue'
import ModelRankImageShare from '@/pages/moto-rank/model-rank-image-share.vue'
import { topPage } from '@/runtime'
import { mount } from './mount'

const ok = (data: any) => ({ code: 200, message: '', data })
afterEach(() => vi.restoreAllMocks())

const row = { modelId: 101, brandName: 'KORVANT', modelName: '烈风 500', priceStr: '9800元' }
// `rankIndex` counts from 0, so 3 is place 4, while index 99 shows a dash. In '103' place 10 is
// followed by a shift of 3; a shift of 0 adds nothing. A `hotValue` of 123456 becomes 12.3万, 9999
// stays whole, and without a value the bare word is left.
test.each([
  [{ rankIndex: 3, rankData: { ...row, hotValue: 9999, rankValueChange: 0 } }, '4', '9999关注度'],
  [{ rankIndex: 98, rankData: { ...row, hotValue: 123_456 } }, '99', '12.3万关注度'],
  [{ rankIndex: 99, rankData: row }, '-', '关注度'],
  [{ rankIndex: 9, rankData: { ...row, hotValue: 1, rankValueChange: -3 } }, '103', '1关注度'],
  [{ rankIndex: 5, rankType: 'REVIEW', rankData: { ...row, reviewScore: 8.6 } }, '6', '8.6分'],
  [
    { rankIndex: 5, rankType: 'TEST', testType: 3, rankData: { ...row, testValue: '2.1' } },
    '6',
    '2.1L百公里油耗',
  ],
  [{ rankIndex: 5, rankType: 'TEST', rankData: { ...row, testValue: 7 } }, '6', '7'],
  [{ rankIndex: 5, poster: true, rankData: { ...row, priceStr: '2.98-3.58万元' } }, '6', '关注度'],
])('a ranked model %j', async (props, place, figure) => {
  const { host } = await mount(ModelRankCard, props)
  const text = (selector: string) =>
    host.querySelector(selector)!.textContent!.replace(/\s|\ue6d8/g, '')
  expect([text('.place'), text('.price'), text('.figure')]).toEqual([
    place,
    props.rankData.priceStr,
    figure,
  ])
})

test('a ranked brand leads to its models', async () => {
  const { host } = await mount(BrandRankCard, { rankData: { brandId: 3, hotValue: 10_000 } })
  expect(host.querySelector('.figure')!.textContent).toBe('1.0万关注度')
  host.querySelector<HTMLElement>('.card')!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/moto-lib/brand-list')
  expect(topPage()!.query.id).toBe('3')
})

/** Answers rows named after what was asked for; a class named in `held` waits. */
function serve() {
  const asked: string[] = []
  // Maps a request's name to the function that lets it go. A test first puts in an empty function
  // to have the request held; the request then stores its own `resolve` under the name.
  const held = new Map<string, () => void>()
  const answer = async (kind: string, { page, motorClass }: any) => {
    const name = `${kind}/${motorClass}`
    asked.push(`${name} ${page}`)
    if (held.has(name)) await new Promise<void>((resolve) => held.set(name, resolve))
    // Ids differ from page to page, as page 1 has 100 to 119 and page 2 has 200 to 219, while the
    // names are alike, so that `shownRows` collapses them into one.
    const rows = Array.from({ length: 20 }, (_, i) => ({
      modelId: page * 100 + i,
      modelName: name,
    }))
    return ok({ motorModelRankModelList: rows })
  }
  const { motorLib } = $openApi
  vi.spyOn(motorLib, 'getMotorHotRank').mockImplementation((q) => answer(q.timeType!, q))
  vi.spyOn(motorLib, 'getMotorReviewRank').mockImplementation((q) => answer(`R${q.type}`, q))
  vi.spyOn(motorLib, 'getMotorRealTestRank').mockImplementation((q) => answer(`T${q.type}`, q))
  return { asked, held }
}
const shownRows = (host: HTMLElement) => [
  ...new Set(
    [...host.querySelectorAll('.panel:not([inert]) .about > b')].map((b) => b.textContent),
  ),
]
const tap = (host: HTMLElement, name: string) =>
  [...host.querySelectorAll<HTMLElement>('[role=tab]')]
    .find((tab) => tab.textContent!.trim() === name)!
    .click()

test('of quick choices only the last is asked for, and no former row comes late', async () => {
  const { asked, held } = serve()
  held.set('MONTH/5', () => {})
  const { host } = await mount(ModelRankDetail, {}, { type: 'browse', modelClass: '5' })
  await expect.poll(() => asked).toEqual(['MONTH/5 1'])

  // Three taps in one go: 街车 and 跑车 send nothing, and 拉力 asks for class 3. The held answer for
  // class 5 is then let go and given 50 ms to arrive, and must not change the rows.
  for (const name of ['街车', '跑车', '拉力']) tap(host, name)
  await expect.poll(() => shownRows(host)).toEqual(['MONTH/3'])
  held.get('MONTH/5')!()
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(shownRows(host)).toEqual(['MONTH/3'])
  expect(asked.filter((call) => call.endsWith(' 1'))).toEqual(['MONTH/5 1', 'MONTH/3 1'])

  // The week starts at class 0, and the month still has class 3 on return. After a visit to the
  // reviews the month starts at 0 again.
  tap(host, '按周热度')
  await expect.poll(() => shownRows(host)).toEqual(['WEEK/0'])
  tap(host, '按月热度')
  await expect.poll(() => shownRows(host)).toEqual(['MONTH/3'])
  tap(host, '口碑评分')
  await expect.poll(() => shownRows(host)).toEqual(['R0/0'])
  tap(host, '备受关注')
  await expect.poll(() => shownRows(host)).toEqual(['MONTH/0'])
})

// Both `test` and `performance` open the tests; an empty or unknown class falls back to 0. An
// unknown type opens the month and drops the class, though class 3 exists there.
test.each([
  ['test', '2', 'T1/2 1'],
  ['performance', '', 'T1/0 1'],
  ['browse', '99', 'MONTH/0 1'],
  ['other', '3', 'MONTH/0 1'],
])('opened with %s and class "%s" it asks for %s', async (type, modelClass, first) => {
  const { asked } = serve()
  await mount(ModelRankDetail, {}, { type, modelClass })
  await expect.poll(() => asked.at(-1)).toBe(first)
})

test('the poster gets the ten first rows of the list on the screen', async () => {
  serve()
  const { host } = await mount(ModelRankDetail, {}, { type: 'test', modelClass: '2' })
  await expect.poll(() => shownRows(host)).toEqual(['T1/2'])
  host.querySelector<HTMLElement>('.floating')!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/moto-rank/model-rank-image-share')
  const { list, ...query } = topPage()!.query
  expect(query).toEqual({ currentTab: '2', rankType: '加速榜', motoClass: '2', testType: '1' })
  // Of the 20 rows loaded ten go along, without their `modelId`.
  expect(JSON.parse(list!)).toEqual(Array.from({ length: 10 }, () => ({ modelName: 'T1/2' })))
})

test('a poster is drawn without the pictures that can not be had', async () => {
  const list = JSON.stringify([{ ...row, preViewImageUrl: '/no/such/picture.jpg' }])
  const query = { list, currentTab: '0', rankType: '按月热度', motoClass: '0' }
  const { host } = await mount(ModelRankImageShare, {}, query)
  const drawn = () => host.querySelector<HTMLImageElement>('[alt=长图]')?.src
  await expect.poll(drawn).toMatch(/^data:image\/png/)
})

test('ten rows with long names end above the foot of their poster', async () => {
  const long = { ...row, modelName: '一个要占两行的车型名称 500', hotValue: 123_456 }
  const list = JSON.stringify(Array.from({ length: 10 }, () => long))
  const { host } = await mount(ModelRankImageShare, {}, { list, currentTab: '0' })
  // Names that take two lines make the list taller; the boxes on the page tell whether the tenth
  // row still ends above the foot.
  const box = (selector: string) => host.querySelector(selector)!.getBoundingClientRect()
  expect(box('.rows').bottom).toBeLessThanOrEqual(box('.foot').top)
})

test('a poster without readable rows fails, and leaves a way back', async () => {
  // Text that is cut off cannot be parsed as JSON; the page has to report the failure and keep its
  // back button.
  const { host } = await mount(ModelRankImageShare, {}, { list: '[{', currentTab: '0' })
  await expect.poll(() => document.body.textContent).toContain('【生成图片失败，请重试】')
  expect(host.querySelector('[aria-label=返回]')).toBeTruthy()
})
