/*
 * Checks the helpers of articleBase: short texts for counts and cities, the free space at the
 * bottom, tabs that fill page by page, and the two notices that open as pages. Opening a page is
 * replaced by a record in a shared list, which the notice tests count. Timers are faked for each
 * test, so hours pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { articleBase } from '@/common/base'
import { device } from '@/platform/info'
import { storage, system } from '@/runtime'

/**
 * vi.mock is lifted above the imports, so the list its factory writes to has to be hoisted as
 * well.
 */
const opened = vi.hoisted(() => [] as { route: string; data?: object }[])
vi.mock('@/runtime/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: async (route: string, _query?: object, options?: { data?: object }) =>
    void opened.push({ route, data: options?.data }),
}))

beforeEach(() => {
  // Emptied in place, because the mock holds on to this very array.
  opened.length = 0
  vi.stubGlobal('localStorage', { setItem() {} })
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

test.each([
  [999, 999],
  [1000, '1.0k'],
  [12345, '12.3k'],
])('count %s reads %s', (count, text) => expect(articleBase.dataFormatter(count)).toBe(text))

test.each([
  ['杭州市', '杭州'],
  ['大理', '大理'],
  ['呼和浩特市', '呼和浩特'],
])('%s reads %s', (name, short) => expect(articleBase.getCityName(name)).toBe(short))

// Of the three only the tall iOS screen keeps space; neither the platform nor the height is enough
// alone.
test.each([
  ['ios', 390, 844, 34],
  ['ios', 375, 667, 0],
  ['android', 390, 844, 0],
] as const)('%s of %s × %s keeps %s px free', (platform, width, height, space) => {
  device.platform = platform
  Object.assign(system, { width, height })
  expect(articleBase.getSafeHeight()).toBe(space)
  device.platform = ''
})

test('tabs take their rows page by page', () => {
  // 'toString' is no tab, though each plain object inherits a member of that name; it has to be
  // left out.
  const [tab, other] = articleBase.getTabsByKeys(['CIRCLE', 'toString', 'REVIEW'])
  expect([tab!.name, other!.name]).toEqual(['动态', '评分'])
  // When several lists come, contentList gives way: [2, 3] is taken here instead of [1]. Below,
  // the empty commentList wins over [5], so nothing is added, the page stays at 3 and nomore is
  // set.
  articleBase.updataTabBase(tab!, { contentList: [1], dataList: [2, 3] })
  articleBase.updataTabBase(tab!, { contentList: [4] })
  expect(tab).toMatchObject({ data: [2, 3, 4], page: 3, init: true, nomore: false })
  articleBase.updataTabBase(tab!, { contentList: [5], commentList: [] })
  expect(tab).toMatchObject({ data: [2, 3, 4], page: 3, nomore: true })
})

test('the safety notice opens three times, an hour apart', async () => {
  // The checks fall at minutes 0, 59, 61, 122 and 183. The second is too early, and the last comes
  // after three openings.
  for (const minutes of [0, 59, 2, 61, 61]) {
    await vi.advanceTimersByTimeAsync(minutes * 60_000)
    articleBase.checkSecondSafe()
  }
  await vi.advanceTimersByTimeAsync(1000)
  expect(opened).toHaveLength(3)
  expect(storage.get('CHECK_SAFE_MODAL')!.count).toBe(3)
})

test('a skipped version is offered by hand only, a still newer one again', async () => {
  let versionNumber = device.versionCode + 1
  vi.stubGlobal('fetch', async () =>
    Response.json({ code: 200, data: { version: '4', versionNumber, isForceUpdate: false } }),
  )
  await articleBase.checkVersion()
  expect(opened).toMatchObject([{ route: 'pages/common/modal/update', data: { version: '4' } }])
  // Once this number is stored, only a check with true or a higher number opens the page.
  storage.set('APP_IGNORE_VERSION', versionNumber)
  await articleBase.checkVersion()
  expect(opened).toHaveLength(1)
  await articleBase.checkVersion(true)
  expect(opened).toHaveLength(2)
  versionNumber++
  await articleBase.checkVersion()
  expect(opened).toHaveLength(3)
})
