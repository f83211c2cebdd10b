/*
 * Mounts the list components in a real browser over fetch functions written in the tests, and
 * checks which rows end up in the page. The helper `list` wraps MotoList, notes the page numbers
 * it asks for and hands back tools to count rows and scroll. Tests then act on the list by
 * scrolling, by calling methods on its ref, or by emitting runtime events such as a login. Where a
 * renewal is tested, the rows behind the fetch are changed before the event goes out, because the
 * event sets off the request that reads them. A fixed pause stands before checks that something
 * did not happen, as there is nothing to wait for.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { h, nextTick, provide, ref, shallowRef } from 'vue'
import { noticeNewDay, reloadLost } from '@/common/asking/second_chance'
import { panelKey } from '@/common/screen/panel'
import MotoList from '@/components/moto-list/moto-list.vue'
import MotoWaterfall from '@/components/moto-list/moto-waterfall.vue'
import TwoColumns from '@/components/moto-list/two-columns.vue'
import type { PageParams } from '@/components/moto-list/paging'
import { emit } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { mount, settled } from './mount'

/**
 * Ids run upwards from `from`: `rowsOf(9, 10)` gives 9 to 18. The shared type matters for removal,
 * where a row is named by type and id, as in `CIRCLE-12`.
 */
const rowsOf = (from: number, count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: from + index, type: 'CIRCLE' }))

/** A list over a server that holds `total` rows. */
async function list(total: number, fetch?: (params: PageParams) => Promise<any>, props = {}) {
  // Handed to the test as the live array, so it goes on filling, and a test can empty it with
  // `length = 0` to count from a certain moment.
  const asked: number[] = []
  const component = ref()
  const answer = async ({ page, size }: PageParams) => {
    asked.push(page)
    // Pages count from 1. With 25 rows and a size of 10, page 3 starts at 20 and gets min(10, 5) =
    // 5 rows; page 4 would get -5, which the outer max turns into an empty page.
    const from = (page - 1) * size
    return rowsOf(from, Math.max(0, Math.min(size, total - from)))
  }
  const { host } = await mount({
    render: () =>
      h(
        MotoList as any,
        {
          ...props,
          ref: component,
          // A fetch of the test's own does not note its page, so that is done here before the
          // call; `answer` notes its own. With such a fetch `total` has no effect.
          fetch: (params: PageParams) =>
            fetch ? (asked.push(params.page), fetch(params)) : answer(params),
        },
        {
          // The height comes from a CSS variable that is inherited from the body, so a test can
          // change the height of rows already drawn without touching the list.
          default: ({ row }: any) =>
            h('p', { style: 'height: var(--row, 100px); margin: 0' }, `row ${row.id}`),
        },
      ),
  })
  // Looked up once, right after mounting, so the scroller has to be there before the first rows
  // come.
  const scroller = host.querySelector<HTMLElement>('.scroller')!
  return {
    host,
    asked,
    list: component,
    // Only paragraphs that begin with "row" count, which keeps other text of the list out of the
    // number.
    rows: () =>
      [...host.querySelectorAll('p')].filter((p) => p.textContent!.startsWith('row')).length,
    toEnd: () => scroller.scrollTo({ top: scroller.scrollHeight }),
  }
}

test('rows that the server gives no id all stand', async () => {
  // Without ids these three rows look alike. Dropping repeated rows must not shrink them to one.
  const { rows } = await list(3, async () => Array.from({ length: 3 }, () => ({ type: 'CIRCLE' })))
  await expect.poll(rows).toBe(3)
})

// Ten is the edge case: the rows fill page 1 exactly, so that page alone does not tell that
// nothing follows. Zero rows must end with the notice for an empty list instead of the one for its
// end.
test.each([
  [0, '暂无内容'],
  [3, '没有更多了'],
  [25, '没有更多了'],
  [10, '没有更多了'],
])('a list of %i rows pages to its end', async (total, end) => {
  const { host, rows, toEnd } = await list(total)
  await vi.waitFor(
    () => {
      // Scrolls again on each try, since every page that arrives moves the end further down.
      toEnd()
      expect(rows()).toBe(total)
      expect(host.textContent).toContain(end)
    },
    { interval: 100 },
  )
})

test('rows that turn out too low to scroll are followed by the next ones', async () => {
  const { style } = document.body
  // The body outlives the test, and a height left on it would change the paging of the tests after
  // it.
  onTestFinished(() => void style.removeProperty('--row'))
  style.setProperty('--row', '300px')
  const { asked, rows } = await list(12)
  await expect.poll(rows).toBe(10)
  // Ten rows of 300px make 3000px, so the end is far away and page 2 must not be asked for during
  // the pause.
  await new Promise((resolve) => setTimeout(resolve, 700))
  expect(asked).toEqual([1])
  // Now the ten rows are only 300px high together. Nobody scrolls here, so the list has to notice
  // the changed height by itself and fetch the last two rows.
  style.setProperty('--row', '30px')
  await expect.poll(rows).toBe(12)
})

test('a list that comes whole is asked for once, however long it is', async () => {
  // Twelve rows are more than the ten of a usual page, so a list that ignored `whole` would have a
  // reason to ask for page 2 once scrolled to its end.
  const fetch = vi.fn(async () => rowsOf(1, 12))
  const { host } = await mount(MotoList, { fetch, whole: true, height: 300 } as any)
  const scroller = host.querySelector<HTMLElement>('.scroller')!
  await expect.poll(() => host.querySelectorAll('.row').length).toBe(12)
  expect(host.textContent).toContain('没有更多了')
  scroller.scrollTo({ top: scroller.scrollHeight })
  await new Promise((resolve) => setTimeout(resolve, 700))
  expect(fetch).toHaveBeenCalledTimes(1)
})

test('a list shows that its first rows are on their way', async () => {
  // Replaced by the resolver of the pending request as soon as the list fetches. Until the test
  // calls it, the list stays in its waiting state.
  let answer = (_rows: object[]) => {}
  const { host, rows } = await list(0, () => new Promise((resolve) => (answer = resolve)))
  const waits = () => host.querySelector('[role=status]') !== null
  expect(waits()).toBe(true)
  answer(rowsOf(1, 3))
  await vi.waitFor(() => expect(rows()).toBe(3))
  expect(waits()).toBe(false)
})

test('a page that failed is asked for again at the next arrival at the end', async () => {
  let fail = true
  const { asked, rows, toEnd, host } = await list(0, async ({ page }) => {
    // Only the first request for page 2 fails. The flag is cleared before the throw, so the next
    // one brings rows 200 to 209, and page 3 is empty.
    if (page === 2 && fail) {
      fail = false
      throw new Error('offline')
    }
    return rowsOf(page * 100, page < 3 ? 10 : 0)
  })
  await vi.waitFor(() => expect(rows()).toBe(10))
  toEnd()
  await vi.waitFor(() => expect(asked).toEqual([1, 2]))
  // The list still stands at its end here. It must not ask again of its own accord, or a lost
  // connection would lead to one request after another.
  await new Promise((resolve) => setTimeout(resolve, 700))
  expect(asked).toEqual([1, 2])
  const scroller = host.querySelector('.scroller')!
  scroller.scrollTo({ top: 0 })
  // The browser reports scrolling later, once per frame. Without waiting for the event, the way up
  // and back down could merge, and the list would never see that it had left the end.
  await new Promise((done) => scroller.addEventListener('scroll', done, { once: true }))
  toEnd()
  await vi.waitFor(() => expect(rows()).toBe(20))
})

test('an answer from before a reload is dropped', async () => {
  // Resolvers in the order of the requests, so a test can answer them late or in reverse.
  const answers: ((rows: unknown) => void)[] = []
  const { host, list: component } = await list(0, () => new Promise((done) => answers.push(done)))
  component.value.reload()
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]!(rowsOf(50, 3))
  await vi.waitFor(() => expect(host.textContent).toContain('row 52'))
  // The older request is answered last. Its rows 1 to 10 would each show up as "row 1" in the
  // text, which rows 50 to 52 do not contain.
  answers[0]!(rowsOf(1, 10))
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(host.textContent).not.toContain('row 1')
})

test('rows of earlier criteria fade while the new ones are on their way', async () => {
  const answers: ((rows: unknown) => void)[] = []
  const { host, list: component } = await list(0, () => new Promise((done) => answers.push(done)))
  const opacity = () => getComputedStyle(host.querySelector('.rows')!).opacity
  answers[0]!(rowsOf(1, 3))
  await vi.waitFor(() => expect(host.textContent).toContain('row 1'))
  // The earlier rows stay in the page during the reload and are only dimmed; full opacity returns
  // with the new answer.
  component.value.reload()
  await vi.waitFor(() => expect(opacity()).toBe('0.4'))
  answers[1]!(rowsOf(50, 3))
  await vi.waitFor(() => expect(opacity()).toBe('1'))
})

// A refusal resolves with a code, a lost connection rejects. The list has to tell them apart,
// since each has its own notice.
test.each([
  ['refused', async () => ({ code: 500 }), '加载失败点击重试'],
  ['lost', () => Promise.reject(new Error('lost')), '网络连接失败点击重试'],
])('when a reload is %s, the rows of the earlier criteria go', async (_, fail, text) => {
  // The list is given `() => answer()`, which reads this variable at each request, so a new value
  // counts from the next request on.
  let answer: () => Promise<unknown> = async () => rowsOf(1, 3)
  const { host, list: component } = await list(0, () => answer())
  await vi.waitFor(() => expect(host.textContent).toContain('row 1'))
  answer = fail
  component.value.reload()
  await vi.waitFor(() => expect(host.textContent).toContain(text))
  expect(host.textContent).not.toContain('row 1')
})

test('a row that the server sends twice shows once', async () => {
  // Page 2 holds rows 9 to 18 and repeats row 9, so 10 + 10 rows come to 19.
  const { rows, toEnd } = await list(0, async ({ page }) =>
    page === 1 ? rowsOf(0, 10) : page === 2 ? rowsOf(9, 10) : [],
  )
  await vi.waitFor(() => expect(rows()).toBe(10))
  toEnd()
  await vi.waitFor(() => expect(rows()).toBe(19))
})

test.each([10, 20])(
  '%i rows that others write meanwhile hide none of the older ones',
  async (more) => {
    let stored = rowsOf(100, 35)
    const { host, rows, toEnd } = await list(0, async ({ page, size }) =>
      stored.slice((page - 1) * size, page * size),
    )
    await expect.poll(() => (toEnd(), rows())).toBe(20)
    // With 20 new rows in front, page 3 now holds ids 100 to 109 and page 4 ids 110 to 119, all of
    // them shown already. The list must read on past such pages to reach the remaining 15, and the
    // total stays 35 because the new rows are not fetched.
    stored = [...rowsOf(0, more), ...stored]
    await expect.poll(() => (toEnd(), host.textContent)).toContain('没有更多了')
    expect(rows()).toBe(35)
  },
)

test('a server without pages, which sends the same rows each time, ends the list too', async () => {
  // The counterpart of the test above: pages without a new row may not be passed over for ever, or
  // this list would never end.
  const { host, rows, toEnd } = await list(0, async () => rowsOf(0, 10))
  await expect.poll(() => (toEnd(), host.textContent)).toContain('没有更多了')
  expect(rows()).toBe(10)
})

test('a first page that failed can be asked for again with a tap', async () => {
  let offline = true
  const { host, rows } = await list(0, async () => {
    if (offline) throw new Error('offline')
    return rowsOf(0, 2)
  })
  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  // Set before the tap, because the tap starts the new request.
  offline = false
  host.querySelector<HTMLElement>('.failed')!.click()
  await vi.waitFor(() => expect(rows()).toBe(2))
})

test('a list that was refused to a guest comes once he has logged in', async () => {
  let code = 406
  // The refused answer carries rows as well, so the list must go by the code and not by the data.
  // Once the code is 200, the same envelope with `dataList` is accepted in place of a bare array.
  const { rows } = await list(0, async () => ({ code, data: { dataList: rowsOf(1, 3) } }))
  await vi.waitFor(() => expect(document.body.textContent).toContain('点击重试'))
  code = 200
  emit('login')
  await vi.waitFor(() => expect(rows()).toBe(3))
})

test('after a login a lost answer is not taken for the empty list of a guest', async () => {
  let answer = async (): Promise<object[]> => []
  const { host } = await list(0, () => answer())
  await vi.waitFor(() => expect(host.textContent).toContain('暂无内容'))
  // The guest's empty answer was true for him only. When the rider's own request gets lost, the
  // empty notice has to give way to the failure.
  answer = () => Promise.reject(new Error('offline'))
  emit('login')
  await vi.waitFor(() => expect(host.textContent).toContain('网络连接失败'))
  expect(host.textContent).not.toContain('暂无内容')
})

test('after a login the rows are renewed, also when a later page or the renewal was lost', async () => {
  let who = 'guest'
  let isLost = false
  const fetch = async ({ page }: PageParams) => {
    if (isLost || (page === 2 && who === 'guest')) throw new Error('lost')
    // The id shows whose answer a row came from, while `articleId` stays the same, so an old row
    // and its renewed record can be matched.
    return rowsOf(page * 10, page === 1 ? 10 : 3).map((row) => ({
      ...row,
      id: `${row.id} ${who}`,
      articleId: row.id,
    }))
  }
  const { host, rows, toEnd } = await list(0, fetch)
  const texts = () => host.textContent!
  await expect.poll(rows).toBe(10)
  await expect.poll(() => (toEnd(), texts())).toContain('点击重试')
  who = 'rider'
  isLost = true
  emit('login')
  await new Promise((resolve) => setTimeout(resolve, 50))
  // The renewal was lost, and the earlier rows must stay until another one succeeds.
  expect(texts()).toContain('row 10 guest')
  isLost = false
  reloadLost()
  // Ten rows of page 1 and three of page 2. The page that had failed for the guest comes along
  // with the renewal.
  await expect.poll(rows).toBe(13)
  await expect.poll(texts).toContain('row 10 rider')
  expect(texts()).not.toContain('guest')
})

test('rows that the rider has put into an empty list are renewed too', async () => {
  let stored: object[] = []
  const { host, list: component } = await list(0, async () => stored)
  await expect.poll(() => host.textContent).toContain('暂无内容')
  // The row was put in by hand, not fetched, and shares its `articleId` with the server's record,
  // whose other text proves the renewal.
  component.value.setRows([{ articleId: 1, id: '刚刚' }])
  stored = [{ articleId: 1, id: '1分钟前' }]
  emit('screenOutdated')
  await expect.poll(() => host.textContent).toContain('1分钟前')
})

test('of a long list only what the rider sees is renewed, the rest when he comes there', async () => {
  let stored = rowsOf(0, 120)
  let who = 'guest'
  const fetch = async ({ page, size }: PageParams) =>
    stored
      .slice((page - 1) * size, page * size)
      .map((row) => ({ articleId: row.id, id: `${row.id} ${who}` }))
  const { host, asked, list: component, rows } = await list(0, fetch, { own: true })
  const text = () => host.textContent!
  // Calls `more` on each try instead of scrolling, until all twelve pages are held.
  await expect.poll(() => (component.value.more(), text())).toContain('没有更多了')
  await expect.poll(rows).toBe(120)
  const showRow = (place: number) => host.querySelectorAll('.row')[place]!.scrollIntoView()
  showRow(60)

  who = 'rider'
  // Two rows are new in front and row 60 is gone, so row 61 moves from index 61 to 62. The list is
  // expected to hold 119 rows: it drops row 60 and does not add the new ones.
  stored = [...rowsOf(500, 2), ...stored.filter(({ id }) => id !== 60)]
  asked.length = 0
  emit('login')
  await expect.poll(text).toContain('row 61 rider')
  expect(rows()).toBe(119)
  expect(text()).not.toContain('row 60')
  expect(text()).toContain('row 0 guest')
  // Row 61 now lies on page 7. The limit of five requests rules out renewing the whole list page
  // by page.
  expect(asked.length).toBeLessThan(6)
  showRow(0)
  await expect.poll(text).toContain('row 0 rider')
  expect(rows()).toBe(119)

  showRow(60)
  who = 'another'
  // None of the rows held exists any more, so there is no place to keep, and the list has to show
  // the new rows.
  stored = rowsOf(900, 120)
  emit('login')
  await expect.poll(text).toContain('row 900 another')
  expect(text()).not.toContain('rider')

  // He has taken out all, and the answer was lost.
  await expect.poll(() => (component.value.more(), rows())).toBeGreaterThan(50)
  stored = []
  emit('screenOutdated')
  await expect.poll(text).toContain('暂无内容')
})

// With pages of ten, row 9 is the last of page 1. A new row in front only pushes it to page 2, so
// its absence from page 1 proves nothing. A page of nine rows, or one where row 10 follows row 8,
// shows that it was deleted.
test.each<[string, number, (rows: object[]) => object[], boolean]>([
  ['stays where a new one has moved it to the next page', 10, (all) => [{ id: 90 }, ...all], true],
  ['goes where it was deleted', 10, (all) => all.slice(0, 9), false],
  ['goes where it was deleted and more follow', 30, (all) => all.toSpliced(9, 1), false],
])(
  "after a lost answer the last row of a rider's own things %s",
  async (_, total, change, stays) => {
    let stored: any[] = rowsOf(0, total)
    let state = 'old'
    const fetch = async ({ page, size }: PageParams) =>
      stored
        .slice((page - 1) * size, page * size)
        .map(({ id }) => ({ articleId: id, id: `${id} ${state}` }))
    const { host, rows } = await list(0, fetch, { own: true, lowerThreshold: 0 })
    await expect.poll(rows).toBe(10)
    stored = change(stored)
    state = 'new'
    emit('screenOutdated')
    await expect.poll(() => host.textContent).toContain('row 0 new')
    // The space after the 9 keeps the new row 90 from matching.
    expect(host.textContent!.includes('row 9 ')).toBe(stays)
  },
)

test('a list aside is renewed once, as it comes to the front', async () => {
  const isInFront = ref(false)
  const fetch = vi.fn(async () => rowsOf(1, 3))
  await mount({
    // The panel starts aside. The list still loads its first rows there, but both events below
    // must wait.
    setup: () => provide(panelKey, isInFront),
    render: () => h(MotoList as any, { fetch }),
  })
  await expect.poll(() => fetch.mock.calls.length).toBe(1)
  emit('screenOutdated')
  emit('login')
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(fetch).toHaveBeenCalledTimes(1)
  isInFront.value = true
  await settled(() => fetch.mock.calls.length)
  // The first load and one renewal: two events that came while the list was aside lead to a single
  // request.
  expect(fetch).toHaveBeenCalledTimes(2)
})

test('after a lost answer the rider keeps his place, though others have written much since', async () => {
  let stored = rowsOf(100, 60)
  let state = 'old'
  const {
    host,
    asked,
    list: component,
  } = await list(0, async ({ page, size }) =>
    stored
      .slice((page - 1) * size, page * size)
      .map(({ id }) => ({ articleId: id, id: `${id} ${state}` })),
  )
  const text = () => host.textContent!
  const isHeld = () => component.value.rows.length === 60
  await expect.poll(() => isHeld() || component.value.more()).toBe(true)
  const showRow = (place: number) => host.querySelectorAll('.row')[place]!.scrollIntoView()
  showRow(10)
  state = 'new'
  // Row 110, which the rider looks at, moves from index 10 to 50, from page 2 to page 6. Finding
  // it again takes more than asking for the page it used to be on.
  stored = [...rowsOf(0, 40), ...stored]
  emit('screenOutdated')
  // The next pages bring the same rows once more, before those at the end are renewed.
  await expect.poll(() => (component.value.more(), asked)).toContain(10)
  showRow(59)
  await expect.poll(text).toContain('row 119 new')
  expect(text()).toContain('row 125')
})

test('a refresh that fails takes no rows away, and brings back none that was deleted meanwhile', async () => {
  const component = ref()
  // Belongs to the latest request that is still open. The first request is served by the resolved
  // value and never sets it.
  let fail: (() => void) | undefined
  const fetch = vi
    .fn(() => new Promise((_, reject) => (fail = () => reject(new Error('lost')))))
    .mockResolvedValueOnce(rowsOf(1, 3))
  const { host } = await mount({
    render: () =>
      h(
        MotoList as any,
        { ref: component, fetch, own: true },
        { default: ({ row }: any) => h('p', row.id) },
      ),
  })
  const rows = () => [...host.querySelectorAll('.rows p')].map((p) => p.textContent).join()
  await expect.poll(rows).toBe('1,2,3')
  component.value.refresh()
  // Waits until the refresh has really asked. The renewal and the removal below are meant to
  // happen while that request is open.
  await expect.poll(() => fail).toBeDefined()
  void component.value.renew()
  component.value.remove(['CIRCLE-1'])
  fail!()
  await expect.poll(() => feedback.toast?.text).toBe('网络连接失败')
  // The toast may be set before the rows are drawn again, so the page gets a tick to catch up.
  await nextTick()
  expect(rows()).toBe('2,3')
})

test('another rider, or a guest, sees none of the rows that only the former one has', async () => {
  let ids = [1, 2]
  const fetch = async () => ids.map((id) => ({ id }))
  const { host } = await mount({
    render: () =>
      h(MotoList as any, { fetch, personal: true }, { default: ({ row }: any) => h('p', row.id) }),
  })
  const rows = () => [...host.querySelectorAll('.rows p')].map((p) => p.textContent).join()
  await expect.poll(rows).toBe('1,2')
  // Row 2 is in both answers and may stay; row 1 belonged to the former rider only and must go.
  ids = [3, 2]
  emit('login')
  await expect.poll(rows).toBe('3,2')
  ids = []
  emit('logout')
  await expect.poll(() => host.textContent).toContain('暂无内容')
  expect(rows()).toBe('')
})

test('what the rider has published stands where the server lists it', async () => {
  let stored = rowsOf(1, 3)
  const { host, rows } = await list(0, async () => stored)
  await expect.poll(rows).toBe(3)
  // Row 20 is new as well, but was not published by the rider. Four rows are expected, so only row
  // 9 joins the three held, at the place the server gives it.
  stored = [...rowsOf(9, 1), ...rowsOf(20, 1), ...stored]
  emit('contentPublished', 9)
  reloadLost()
  await expect.poll(() => host.querySelector('p')!.textContent).toBe('row 9')
  expect(rows()).toBe(4)
})

test('on another day the list begins anew, as soon as there is a line', async () => {
  let [day, isLost] = [1, false]
  const fetch = async () => (isLost ? Promise.reject(new Error('lost')) : rowsOf(day * 100, 3))
  const { host, rows } = await list(0, fetch)
  await expect.poll(rows).toBe(3)
  day = 2
  isLost = true
  // Only `Date` is replaced, moved on by 24 hours of 86,400,000 ms. The timers stay real, since
  // the pauses and polls below depend on them.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 86_400_000 })
  onTestFinished(() => void vi.useRealTimers())
  noticeNewDay()
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(host.textContent).toContain('row 100')
  isLost = false
  reloadLost()
  await expect.poll(() => host.textContent).toContain('row 200')
  // Three and not six: the rows of the new day replace the old ones and are not joined to them.
  expect(rows()).toBe(3)
})

test('rows that are deleted leave no gap behind the pages that have come', async () => {
  let stored = rowsOf(0, 30)
  const { list: component, toEnd } = await list(0, async ({ page, size }) =>
    stored.slice((page - 1) * size, page * size),
  )
  const ids = () => component.value.rows.map(({ id }: any) => id)
  // Takes a function, so that each try compares with the rows as stored at that moment.
  const scrollTo = (rows: () => number[]) =>
    vi.waitFor(
      () => {
        toEnd()
        expect(ids()).toEqual(rows())
      },
      { interval: 100 },
    )
  const held = () => stored.map(({ id }) => id)
  await scrollTo(() => held().slice(0, 20))
  // Rows 20 and 21 slip to indexes 18 and 19, onto page 2. Asking for page 3 next would start at
  // row 22 and leave both out, which the exact comparison of ids would catch.
  stored = stored.filter(({ id }) => id !== 3 && id !== 12)
  // One row goes by a runtime event and the other by a direct call, so both ways of deleting have
  // to correct the paging.
  emit('delectArticle', 3, 'CIRCLE')
  component.value.remove(['CIRCLE-12'])
  await scrollTo(held)
})

test('rows that are deleted while the list begins anew stay away', async () => {
  const answers: ((rows: object[]) => void)[] = []
  const { list: component, rows } = await list(
    0,
    () => new Promise((resolve) => answers.push(resolve)),
  )
  answers[0]!(rowsOf(0, 3))
  await expect.poll(rows).toBe(3)
  void component.value.reload()
  component.value.remove(['CIRCLE-1'])
  await expect.poll(rows).toBe(2)
  // This answer still holds row 1, as if sent before the deletion reached the server. The list has
  // to remember the removal and leave the row out.
  answers[1]!(rowsOf(0, 3))
  await settled(rows)
  expect(rows()).toBe(2)
})

test('two columns show a new row of a new first page first, and newer records in their places', async () => {
  const rows = shallowRef<{ id: number; text: string }[]>([])
  const { host } = await mount({
    render: () =>
      h(TwoColumns as any, { rows: rows.value }, { default: ({ row }: any) => h('p', row.text) }),
  })
  // Paragraphs are read in document order, the whole first column before the second: a, b, c dealt
  // out in turn read as a, c, b.
  const texts = () => [...host.querySelectorAll('p')].map((p) => p.textContent)
  const show = (...all: [number, string][]) =>
    (rows.value = all.map(([id, text]) => ({ id, text })))

  show([1, 'a'], [2, 'b'], [3, 'c'])
  await vi.waitFor(() => expect(texts()).toEqual(['a', 'c', 'b']))
  // Row 2 has gone, and rows 1 and 3 keep their column with newer text. Row 4 fills the empty
  // second column.
  show([1, 'A'], [3, 'C'], [4, 'D'])
  await vi.waitFor(() => expect(texts()).toEqual(['A', 'C', 'D']))
  // A new row at the front makes the columns be dealt anew: 5 left, 1 right, 3 left. Row 1 thus
  // changes its column.
  show([5, 'new'], [1, 'A'], [3, 'C'])
  await vi.waitFor(() => expect(texts()).toEqual(['new', 'C', 'A']))
})

test('a waterfall lays the first page of another choice out anew', async () => {
  // Each request takes the next string off, one row per letter.
  const pages = ['abcd', 'bcd', 'b']
  const component = ref()
  const fetch = async () => [...pages.shift()!].map((id) => ({ id }))
  const { host } = await mount({
    render: () =>
      h(
        MotoWaterfall as any,
        { ref: component, fetch },
        { default: ({ row }: any) => h('p', row.id) },
      ),
  })
  const columns = () => [...host.querySelectorAll('.column')].map((column) => column.textContent)
  await expect.poll(columns).toEqual(['ac', 'bd'])
  component.value.reload()
  // Dealt anew, b and d go left and c right. Had the rows kept their columns, this would read c
  // and bd.
  await expect.poll(columns).toEqual(['bd', 'c'])
  // These rows have no type, so nothing stands before the dash of the key. After the removal d
  // stays in its column.
  component.value.remove(['-b'])
  await expect.poll(columns).toEqual(['d', 'c'])
})

test('cards of a waterfall off the screen are not drawn, and keep their height', async () => {
  const fetch = async ({ page }: PageParams) => (page > 3 ? [] : rowsOf(page * 10, 10))
  const { host } = await mount({
    render: () =>
      h(
        MotoWaterfall as any,
        { fetch },
        { default: ({ row }: any) => h('p', { style: `height: ${300 + row.id}px; margin: 0` }) },
      ),
  })
  const scroller = host.querySelector('.waterfall')!
  const cards = () => [...host.querySelectorAll<HTMLElement>('.cell')]
  const ends = () => scroller.scrollTo({ top: scroller.scrollHeight })
  await expect.poll(() => (ends(), cards().length)).toBe(30)
  await expect.poll(() => host.querySelectorAll('.known').length).toBe(30)
  // The check looks at whether an ancestor skips its content, so it is made on the child of the
  // card and not on the card itself.
  const isDrawn = (card: Element) =>
    card.firstElementChild!.checkVisibility({ contentVisibilityAuto: true })
  await expect.poll(() => isDrawn(cards()[0]!)).toBe(false)
  // The first row has id 10, and 300 + 10 = 310px. The height must hold although the card is not
  // drawn, or the scroll position would jump.
  expect(cards()[0]!.offsetHeight).toBe(310)
})
