/*
 * Mounts the page of one rating, the rating centre of a model, the choice of a version and the
 * score chart, and judges them by the text, elements and routes that result. Server answers come
 * from spies on `$api`, which must stand before `mount`, because a page asks as it opens.
 * `openDetail` and `openCentre` keep that order and return once the answer is on screen, so the
 * tests after them can read the page at once. Login state and spies are shared by the tests and
 * are reset after each one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openPage } from '@/common/open_page'
import MotoReviewChart from '@/components/moto-review/moto-review-chart.vue'
import ReviewDetail from '@/pages/article-detail/review.vue'
import ReviewCentre from '@/pages/moto-review/review.vue'
import SelectMotor from '@/pages/moto-review/select-motor.vue'
import { emit, stackRoutes, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import type { MotorReview, ReviewItem } from '@/types/review'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

// Both the login and the spies live in modules that the tests share. Without this, a test that
// needs a guest could find the rider of the test before it.
afterEach(() => {
  setLogout()
  vi.restoreAllMocks()
})

/**
 * The result is `any` so that one helper can feed API methods whose answers have different types.
 */
const ok = (data: unknown): any => ({ code: 200, message: '', data })
/**
 * Besides white space this drops the private use characters U+E000 to U+F8FF, where icon fonts
 * keep their glyphs. Expected texts can therefore be written without icons or layout, such as
 * '外观8.0亮'.
 */
const texts = (root: ParentNode, selector: string) =>
  [...root.querySelectorAll(selector)].map(({ textContent }) =>
    textContent!.replace(/[\s\ue000-\uf8ff]+/g, ''),
  )
/**
 * Pages draw their buttons late, so the search is repeated: the error makes `waitFor` try again.
 * The click comes last and ends the retries, so one call clicks once. The text need only be
 * contained in the button, and the first match in document order wins.
 */
const tap = (root: ParentNode, text: string) =>
  vi.waitFor(() => {
    const key = [...root.querySelectorAll('button')].find((b) => b.textContent!.includes(text))
    if (!key) throw new Error(`there is no key ${text}`)
    key.click()
  })

/**
 * Without a text the list of contexts is empty, which gives an item that has a score and nothing
 * else.
 */
const item = (itemClass: number, text = '', score = 8): ReviewItem => ({
  itemClass,
  score,
  contextList: text ? [{ contextClass: 1, context: text }] : [],
})

/**
 * `more` is spread last, so a test can replace a default or remove it, as `author: undefined`
 * does. The wait for `.facts` ensures that the answer has been drawn before the host is handed
 * back.
 */
async function openDetail(more: Partial<MotorReview>) {
  const review = { articleId: 7, author: { openId: 'a', name: '云' }, reviewScore: 8.46, ...more }
  vi.spyOn($api, 'getMotorReviewDetailV2').mockResolvedValue(ok(review))
  vi.spyOn($api, 'getCommentList').mockResolvedValue(ok({ commentList: [] }))
  const { host } = await mount(ReviewDetail, {}, { id: '7' })
  await vi.waitFor(() => expect(host.querySelector('.facts')).not.toBeNull())
  return host
}

// Zero is a real value here: a `usageTime` of 0 reads as less than a month and a `mileage` of 0 as
// 0公里, so neither may be treated as missing. The third case carries numbers as well, yet they must
// stay hidden because `isOwner` is false.
test.each<[string, Partial<MotorReview>, string[]]>([
  ['an owner of a few days', { isOwner: true, usageTime: 0, mileage: 90 }, ['一个月内', '90公里']],
  ['an owner of 7 months', { isOwner: true, usageTime: 7, mileage: 0 }, ['7个月', '0公里']],
  ['who only tried it', { isOwner: false, usageTime: 7, mileage: 90 }, []],
])('the facts of %s', async (_, more, facts) => {
  // Half an hour before midnight, a shift between time zones could move the date to the next day,
  // which the next check would notice.
  const host = await openDetail({ ...more, createTime: '2024-05-01 23:30:00' })
  expect(host.querySelector('time')!.textContent).toBe('2024-05-01')
  // The first `dd` is left out of the comparison; what follows it has to be the time of use and
  // the mileage, in this order.
  expect(texts(host, 'dd').slice(1)).toEqual(facts)
})

// The items come in the order 1, 0, 12, 11, but the summary (0) has to follow the looks (1) and
// hold the pros (11) before the cons (12). Those three show no score although `item` gives them 8.
// In the second case the pros vanish, since there is no summary to hold them, and 7.25 is rounded
// to 7.3.
test.each<[string, ReviewItem[], string[]]>([
  [
    'pros and cons below the summary',
    [item(1, '亮'), item(0, '好'), item(12, '贵'), item(11, '快')],
    ['外观8.0亮', '总结好优点快缺点贵'],
  ],
  ['neither without a summary', [item(11, '快'), item(5, '', 7.25)], ['质量7.3']],
])('a rating shows %s', async (_, reviewItemList, sections) => {
  const host = await openDetail({ reviewItemList })
  expect(texts(host, 'section')).toEqual(sections)
})

// The page shows scores with one decimal, but the shared title must keep 8.46. The first item
// holds only a text (class 1), so the picture has to be found in the second item, by its class 2.
test('a rating is shared with its exact score and its first picture', async () => {
  const operate = vi.spyOn($openPage, 'openUserOperate').mockImplementation(() => {})
  const photo = { contextClass: 2, context: '/first.jpg' }
  const host = await openDetail({
    motorInfo: { brandName: 'KORVANT', motorName: '烈风 500' },
    reviewItemList: [item(1, '亮'), { ...item(11), contextList: [photo] }],
  })
  host.querySelector<HTMLElement>('[aria-label="更多"]')!.click()
  expect(operate.mock.calls[0]![0]).toMatchObject({
    shareTitle: 'KORVANT 烈风 500- 机车评分:8.46分',
    shareContent: '作者:云\n查看评分详情',
    shareImageUrl: '/first.jpg',
  })
})

// The default review has no `motorInfo`, and without it there is no title even though a score
// exists. Without an author the content shrinks to its last line, with no empty line before it.
test('a rating is shared without what it lacks, or while it is still to come', async () => {
  const operate = vi.spyOn($openPage, 'openUserOperate').mockImplementation(() => {})
  const share = (host: HTMLElement) => {
    host.querySelector<HTMLElement>('[aria-label="更多"]')!.click()
    // Both pages report to the same spy, so the latest call is the one that belongs to the page
    // just clicked.
    return operate.mock.lastCall![0]
  }
  // Its author has deleted his account.
  const host = await openDetail({ author: undefined, reviewScore: 8 })
  const bare = { shareTitle: undefined, shareContent: '查看评分详情' }
  expect(share(host)).toMatchObject(bare)

  // A promise that never settles keeps the page waiting. `openDetail` can't be used for this, as
  // it would put its own answer in place of this one.
  vi.spyOn($api, 'getMotorReviewDetailV2').mockReturnValue(new Promise(() => {}))
  const { host: waiting } = await mount(ReviewDetail, {}, { id: '8' })
  expect(share(waiting)).toMatchObject(bare)
})

/**
 * The names go by position, so fewer values leave out the last sides: four values give no 质量. More
 * than five would get no name.
 */
const scores = (...values: number[]) =>
  values.map((score, i) => ({ itemName: ['外观', '动力', '操控', '价格', '质量'][i]!, score }))
/**
 * Scores fall by a tenth from 9. The row at index 1 is the current model and gets the id 101, the
 * one `openCentre` opens the page with; a list of one therefore has no current row.
 */
const ranked = (count: number) =>
  Array.from({ length: count }, (_, i) => ({
    modelId: 100 + i,
    brandName: '甲',
    modelName: `${i}`,
    score: 9 - i / 10,
    isCurrent: i === 1,
  }))

/**
 * `info` comes after the defaults, so a test can override the class average as well as add scores
 * and a ranking. The wait for the price shows that the model's record has arrived.
 */
async function openCentre(info: object) {
  const model = { motorName: '烈风', reviewScore: 8.6, reviewScoreStr: '8.6', priceStr: '3万' }
  vi.spyOn($api, 'getMotorReviewInfoV2').mockResolvedValue(
    ok({ motorModelInfo: model, avgMotorReview: scores(7, 7, 7, 7, 7), ...info }),
  )
  // The total depends on the filter, 3 for owners and 45 otherwise, so the count on the page tells
  // which request it came from.
  const list = vi
    .spyOn($api, 'getMotorReviewV2')
    .mockImplementation(async ({ filter }: any) =>
      ok({ contentList: [{ id: 1, type: 'REVIEW' }], total: filter === 'OWNER' ? 3 : 45 }),
    )
  const { host } = await mount(ReviewCentre, {}, { id: '101' })
  await vi.waitFor(() => expect(host.textContent).toContain('指导价格：3万'))
  return { host, list }
}

// The last two columns are the number of buttons in the switch and of shapes in the chart. Every
// case gets the class average from `openCentre`, but with a single ranked model it isn't drawn,
// and with no ranking the chart has no shape at all.
test.each([
  ['ten models of its class', ranked(10), 2, 2],
  ['no other model', ranked(1), 0, 1],
  ['no ranking', [], 0, 0],
])('a model with %s', async (_, motorRankScoreList, views, series) => {
  const currMotorReview = scores(8, 9, 7, 8, 8)
  const { host } = await openCentre({ currMotorReview, motorRankScoreList })
  expect(host.querySelectorAll('.switch button')).toHaveLength(views)
  expect(host.querySelectorAll('figure path')).toHaveLength(series)
  // Without a switch there is no ranking to open, so the remaining steps apply to the first case
  // alone.
  if (!views) return
  await tap(host, '同级排行')
  // Ten models are given, but the list is cut to eight.
  await vi.waitFor(() => expect(host.querySelectorAll('ol button')).toHaveLength(8))
  const opened = stackRoutes().length
  await tap(host, '甲1')
  // 甲1 is the row marked `isCurrent`, so its key must not open the same model again. 甲2 has the id
  // 102 and does open a page.
  expect(stackRoutes()).toHaveLength(opened)
  await tap(host, '甲2')
  await expect.poll(() => topPage()!.query.id).toBe('102')
})

// Five scores such as 8, 9, 7, 8, 8 have to be turned into numbers before they are added: as
// strings they would be joined instead of summing to 40, whose mean is 8.0. In the ranking '9'
// must gain its decimal and read 9.0.
test('scores read the same where they come as texts', async () => {
  const asTexts = (rows: { score: number }[]) =>
    rows.map((row) => ({ ...row, score: String(row.score) }))
  const { host } = await openCentre({
    currMotorReview: asTexts(scores(8, 9, 7, 8, 8)),
    avgMotorReview: asTexts(scores(7, 7, 7, 7, 7)),
    motorRankScoreList: asTexts(ranked(2)),
  })
  await expect.poll(() => texts(host, 'figure .font-moto-score')).toEqual(['8.0/7.0'])
  await tap(host, '同级排行')
  await expect.poll(() => texts(host, 'ol b')).toEqual(['9.0', '8.9'])
})

// The record is held back through `answer` while the empty list arrives. The count of 0 proves
// that the list has been drawn, and even then the page may not claim that ratings are lacking
// until the record itself comes without scores.
test('a model lacks ratings only once that is known', async () => {
  let answer!: (info: any) => void
  vi.spyOn($api, 'getMotorReviewInfoV2').mockReturnValue(new Promise((done) => (answer = done)))
  vi.spyOn($api, 'getMotorReviewV2').mockResolvedValue(ok({ contentList: [], total: 0 }))
  const { host } = await mount(ReviewCentre, {}, { id: '101' })
  await expect.poll(() => host.textContent).toContain('全部评分(0)')
  expect(host.textContent).not.toContain('缺少评分')
  answer(ok({ motorModelInfo: { motorName: '烈风' } }))
  await expect.poll(() => host.textContent).toContain('缺少评分')
})

test("a model's first rating ends the lack of them", async () => {
  const { host } = await openCentre({ currMotorReview: null })
  await expect.poll(() => host.textContent).toContain('缺少评分')
  const currMotorReview = scores(8, 9, 7, 8, 8)
  // The new answer has to be in place before the event is emitted, because the event makes the
  // page ask again.
  vi.spyOn($api, 'getMotorReviewInfoV2').mockResolvedValue(
    ok({ motorModelInfo: {}, currMotorReview }),
  )
  emit('contentPublished', 9)
  await expect.poll(() => host.textContent).not.toContain('缺少评分')
})

// An empty record must lead to the general title, with no gap or 'undefined' where the model's
// name would stand, and to no picture.
test("a model's ratings are shared without what its record lacks", async () => {
  vi.spyOn($api, 'getMotorReviewInfoV2').mockResolvedValue(ok({ motorModelInfo: {} }))
  vi.spyOn($api, 'getMotorReviewV2').mockResolvedValue(ok({ contentList: [], total: 0 }))
  const operate = vi.spyOn($openPage, 'openUserOperate').mockImplementation(() => {})
  const { host } = await mount(ReviewCentre, {}, { id: '101' })
  // `expect.fail()` throws while the key is missing, so `waitFor` retries and `key` can't be null
  // afterwards.
  const key = await vi.waitFor(
    () => host.querySelector<HTMLElement>('[aria-label=share]') ?? expect.fail(),
  )
  key.click()
  const { shareTitle, shareImageUrl } = operate.mock.lastCall![0]
  expect([shareTitle, shareImageUrl]).toEqual(['Quorvel车型评分中心', undefined])
})

// Opening the page makes the first request and choosing the filter the second. Tapping the chosen
// filter again makes a third, which has to start from page 1 and keep the filter.
test('the count follows the filter, and the chosen one asks anew', async () => {
  const { host, list } = await openCentre({ currMotorReview: null })
  await expect.poll(() => host.textContent).toContain('全部评分(45)')
  expect(list).toHaveBeenCalledTimes(1)
  await tap(host, '只看车主')
  await expect.poll(() => host.textContent).toContain('全部评分(3)')
  await tap(host, '只看车主')
  await expect.poll(() => list.mock.calls.length).toBe(3)
  expect(list).toHaveBeenLastCalledWith({ page: 1, size: 20, modelId: '101', filter: 'OWNER' })
})

// The guest's tap ends at the login page, which is closed by hand. Only after `setLogin` does the
// key for the first rating lead on to the choice of a version, and the model's id has to travel
// with it.
test('a guest logs in before he rates; a rider chooses his version first', async () => {
  const { host } = await openCentre({ currMotorReview: null })
  await tap(host, '写评分')
  await expect.poll(() => topPage()!.route).toMatch('login')
  topPage()!.close()
  setLogin({ userInfo: { openId: 'me' } as UserInfo, token: 'token' })
  await tap(host, '缺少评分,我来写一篇')
  await expect.poll(() => topPage()!.route).toBe('pages/moto-review/select-motor')
  expect(topPage()!.query.modelId).toBe('101')
})

// The depth is taken before the choice and must be the same after it: the editor replaces the
// choosing page, so going back from the editor doesn't return to the choice.
test('the chosen version takes the place of the choice', async () => {
  const versions = [{ motorTypeId: 10102, motorTypeName: 'ABS 版', saleStatus: 1, price: 1 }]
  vi.spyOn($api, 'getMotorTypeList').mockResolvedValue(ok(versions))
  const { host } = await mount(SelectMotor, {}, { modelId: '101' })
  const depth = stackRoutes().length
  // While `.type` is missing, the call on null throws and `waitFor` tries again.
  await vi.waitFor(() => host.querySelector<HTMLElement>('.type')!.click())
  await expect.poll(() => topPage()!.route).toBe('pages/article-pub/review-article')
  expect(topPage()!.query.tmpMotorId).toBe('10102')
  expect(stackRoutes()).toHaveLength(depth)
})

// The sum is divided by five sides even if fewer are given: 8 + 9 + 7 + 8 = 32 gives 6.4, not 8.0.
// An empty class average differs from an absent one, as it shows 0.0 beside the mean, yet it adds
// no entry to the legend.
test.each([
  ['five sides', scores(8, 9, 7, 8, 8), undefined, '8.0'],
  ['four of five', scores(8, 9, 7, 8), undefined, '6.4'],
  ['a class without scores', scores(8, 9, 7, 8, 8), [], '8.0/0.0'],
])('the mean of %s', async (_, currReviewScore, avgReviewScore, mean) => {
  const { host } = await mount(MotoReviewChart, { currReviewScore, avgReviewScore })
  expect(texts(host, '.centre')).toEqual([mean])
  expect(texts(host, 'li')).toEqual(['当前车系评分'])
})

test('scores reach from the centre to the outer ring', async () => {
  const { host } = await mount(MotoReviewChart, { currReviewScore: scores(10, 0, 0, 5, 0) })
  const { x, y, width, height } = host.querySelector<SVGPathElement>('path')!.getBBox()
  const ring = Number(host.querySelector('circle')!.getAttribute('r'))
  // The centre of the chart is the origin and y grows downwards, so a full score of 10 on the
  // first spoke ends at minus the radius.
  expect(y).toBeCloseTo(-ring)
  // Half way along the fourth of five spokes.
  expect(x).toBeCloseTo((ring / 2) * Math.sin((6 * Math.PI) / 5))
  // The fourth spoke stands at 3 × 72 = 216 degrees, left of the centre and below it. A score of 5
  // ends there at about -0.29 of the radius in x and 0.40 in y. The zero scores stay at the
  // centre, so the right edge of the shape is 0.
  expect(x + width).toBeCloseTo(0)
  expect(y + height).toBeCloseTo((-ring / 2) * Math.cos((6 * Math.PI) / 5))
})
