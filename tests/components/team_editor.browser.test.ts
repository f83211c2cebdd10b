/*
 * Plays through the form with which a rider announces or changes a team ride: finding the start,
 * drafts, publishing, and the wheels for the start time. Location and API are mocked, while
 * storage, dialogs and the page stack are real, so a test can follow a draft through `team_cache`
 * or `team_edits` and see which page stands open. Several tests hold back or lose the answer to
 * `pubTeam`, because the rider may go on, leave or try again meanwhile. The shared state is put
 * back before each test.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { findPosition } from '@/common/places/position'
import { useTeamDraft } from '@/components/moto-team/team_drafts'
import StartTimePicker from '@/components/moto-team/start-time-picker.vue'
import { defaultNotice, emptyForm } from '@/components/moto-team/team_form'
import TeamArticle from '@/pages/article-pub/team-article.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { goBack, openPage, stackRoutes, storage, topPage } from '@/runtime'
import { feedback, hideToast } from '@/runtime/feedback'
import { setLogin, setLogout } from '@/store'
import type { NearbyPlace } from '@/types/place'
import type { UserInfo } from '@/types/user'
import { mount, pull } from './mount'

vi.mock('@/platform/location')

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const { motorTeam, location } = $openApi
/**
 * Where the phone finds itself. It differs from the start in `draft`, so a test can tell which of
 * the two was used.
 */
const here = { latitude: 30.27, longitude: 120.15 }
const tomorrow = Date.now() + 86_400_000

/**
 * A draft as it lies in storage: the time is text, the names stand beside their places, and the
 * pictures carry their upload status.
 */
const draft = {
  title: '看日出',
  content: '',
  startTimeStamp: String(tomorrow),
  startLocation: { latitude: 30.3, longitude: 120.2, poiId: 'B7' },
  startLocationName: '北门加油站',
  endLocation: { pointId: 71 },
  endLocationName: '垭口',
  memberCount: 10,
  teamImageList: [{ url: '/a.jpg', status: 'success' }],
}

beforeEach(() => {
  // Restoring comes first, since it would also undo the stubs set below. Both stores are emptied,
  // the one for a new team and the one for changes to an existing team.
  vi.restoreAllMocks()
  storage.remove('team_cache')
  storage.remove('team_edits')
  feedback.toast = undefined
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, ...here })
  const near = { name: '梧桐路咖啡馆' } as NearbyPlace
  vi.spyOn(location, 'getNearbyPoiListV2').mockResolvedValue(ok([near]))
})

/**
 * Looks at the whole body, because dialogs are not drawn inside the page's own element.
 */
const shown = () => expect.poll(() => document.body.textContent)
const tap = (text: string) =>
  vi.waitFor(() => {
    const keys = [...document.querySelectorAll('button')]
    // Pages lie on top of each other and may have keys with the same text, so the last visible one
    // in the document is taken. If there is none, the error makes `waitFor` try again.
    const key = keys.findLast((one) => one.textContent!.includes(text) && one.checkVisibility())
    if (!key) throw new Error(`there is no key ${text}`)
    key.click()
  })

test('a team begins where the rider is, and leads to the point that he came from', async () => {
  const { host } = await mount(TeamArticle, {}, { pointId: '71', name: '垭口' })
  await expect.poll(() => host.textContent).toContain('梧桐路咖啡馆')
  expect(host.textContent).toContain('垭口')
})

test('riders meet where a fine fix puts the organiser, never where a rough one does', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  let finds = { ok: false, code: 3, message: '' } as Awaited<ReturnType<typeof getLocation>>
  // Only the fine fix follows `finds`; other kinds return a rough one at latitude 30.29, accurate
  // to 2000 m.
  vi.mocked(getLocation).mockImplementation(async (kind) =>
    kind === 'fine' ? finds : { ok: true, accuracy: 2000, latitude: 30.29, longitude: 120.15 },
  )
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  // The fine fix fails, and the rough one must not be passed off as exact.
  expect(await findPosition({ isExact: true })).toBeUndefined()

  finds = { ok: true, accuracy: 20, ...here }
  const { host } = await mount(TeamArticle)
  await expect.poll(() => host.textContent).toContain('梧桐路咖啡馆')
  const asked = vi.mocked(location.getNearbyPoiListV2).mock.calls.map(([it]) => it.targetLatitude)
  // The search for places ran once, with 30.27. A 30.29 here would mean that the rough fix had
  // been used.
  expect(asked).toEqual([here.latitude])
})

test('a start that the phone has found is neither asked about nor kept in the draft', async () => {
  const first = await mount(TeamArticle)
  await expect.poll(() => first.host.textContent).toContain('梧桐路咖啡馆')
  // The start was filled in by the phone and nothing was written, so the page goes without a
  // question.
  void goBack()
  await first.page.gone

  const { host, page } = await mount(TeamArticle)
  await expect.poll(() => host.textContent).toContain('梧桐路咖啡馆')
  const field = host.querySelector<HTMLInputElement>('input')!
  field.value = '看日出'
  field.dispatchEvent(new Event('input'))
  // Not awaited, since the question about the draft has to be answered first; `page.gone` tells
  // when the page has left.
  void goBack()
  await tap('保存')
  await page.gone
  const { title, startLocation, startLocationName } = useTeamDraft().read()!
  // The start is stored empty although the form showed one, so the next page looks for the rider's
  // position again instead of using an old one.
  expect([title, startLocation, startLocationName]).toEqual(['看日出', {}, ''])
})

test('without a position nothing is filled in, and the way back asks nothing', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  const { host, page } = await mount(TeamArticle)
  // Without a start there is also nothing worth keeping, so neither 存草稿 nor a question on the way
  // back appears.
  await expect.poll(() => host.textContent).toContain('请选择集合点')
  expect(host.textContent).not.toContain('存草稿')
  void goBack()
  await page.gone
})

// Columns: the case, a new title if the rider changes it, the id of the team page that opens, and
// the number of calls to `pubTeam`.
test.each([
  ['as it was', '', 8, 1],
  ['changed', '看日落', 8, 2],
  ['also from the draft', '', 8, 1],
])('a team whose answer was lost goes out once, %s', async (how, title, id, times) => {
  storage.set('team_cache', draft)
  // Team 8 is missing from the first answer and present in later ones, with the title of the
  // draft. That is how the form can tell that the team arrived though its answer was lost.
  const own = [
    { teamId: 7, title: '上周的日出', activityStatus: 1 },
    { teamId: 8, title: draft.title, activityStatus: 1 },
  ]
  vi.spyOn(motorTeam, 'getMyTeam')
    .mockResolvedValueOnce(ok({ dataList: own.slice(0, 1) }))
    .mockResolvedValue(ok({ dataList: own }))
  // What the server holds of team 8. The empty content went out as the default notice, and the
  // time comes back as a number instead of text; neither may count as a change by the rider.
  const stored = { ...draft, content: defaultNotice, startTimeStamp: tomorrow }
  vi.spyOn(motorTeam, 'getEditTeam').mockResolvedValue(ok(stored))
  const publish = vi
    .spyOn(motorTeam, 'pubTeam')
    .mockRejectedValueOnce(new CallFailure('timeout'))
    .mockImplementation(async ({ teamId = 9 }) => ok({ teamId }))
  async function openDraft() {
    const { host } = await mount(TeamArticle)
    await shown().toContain('您有正在编辑的草稿，是否使用')
    await tap('确定')
    await expect.poll(() => host.textContent).toContain('北门加油站')
    return host
  }
  const host = await openDraft()

  await tap('立即发布')
  await shown().toContain('网络连接失败')
  // The draft has to outlast the failed attempt, since the rider may still need it.
  expect(useTeamDraft().read()).toMatchObject(draft)
  // A second form is opened from the draft, so what is known of the lost attempt must reach beyond
  // the first form.
  if (how === 'also from the draft') await openDraft()
  if (title) {
    const field = host.querySelector<HTMLInputElement>('input')!
    field.value = title
    field.dispatchEvent(new Event('input'))
  }
  // Tapped twice to show that the second tap sends nothing. An unchanged team makes no further
  // call; a changed one makes one more, with `teamId` 8.
  await tap('立即发布')
  await tap('立即发布')
  await expect.poll(() => stackRoutes().at(-1)).toBe('pages/article-detail/team-detail')
  expect(topPage()!.query.id).toBe(`${id}`)
  expect(publish).toHaveBeenCalledTimes(times)
  // Names and picture states belong to the form and are not sent. The pictures go as bare
  // addresses, and the phone's own position is added beside the start.
  const { teamImageList: _p, startLocationName: _s, endLocationName: _e, ...sent } = draft
  expect(publish.mock.lastCall![0]).toEqual({
    ...sent,
    ...here,
    ...(title && { title, teamId: id }),
    content: defaultNotice,
    imageUrlList: ['/a.jpg'],
  })
  // After publishing, the store holds an empty object rather than the old draft.
  expect(storage.get('team_cache')).toEqual({})
})

test('an old draft has no time any more, and a picture that was on its way can go', async () => {
  // An object URL does not outlive the document that made it, so this upload cannot be resumed and
  // is shown as failed.
  const teamImageList = [{ url: 'blob:gone', status: 'uploading' }]
  storage.set('team_cache', { ...draft, startTimeStamp: '1000', teamImageList })
  const publish = vi.spyOn(motorTeam, 'pubTeam')
  const { host } = await mount(TeamArticle)
  await tap('确定')
  await shown().toContain('请选择出发时间')
  expect(host.textContent).toContain('上传失败')
  await tap('立即发布')
  // A start at 1000 ms after 1970 was dropped on opening, so the form has no time and sends
  // nothing.
  expect(publish).not.toHaveBeenCalled()
})

test('a time that has passed while the page stood open is refused', async () => {
  storage.set('team_cache', draft)
  const publish = vi.spyOn(motorTeam, 'pubTeam')
  const { host } = await mount(TeamArticle)
  await tap('确定')
  await expect.poll(() => host.textContent).toContain('北门加油站')
  // The clock jumps an hour past the start after the form has taken over the draft. The check must
  // therefore run at the tap, not just on opening.
  vi.spyOn(Date, 'now').mockReturnValue(tomorrow + 3_600_000)
  await tap('立即发布')
  await expect.poll(() => feedback.toast?.text).toBe('出发时间已过，请重新选择')
  expect(publish).not.toHaveBeenCalled()
})

test('a team that is published beneath another page takes the place of its form there', async () => {
  storage.set('team_cache', draft)
  vi.spyOn(motorTeam, 'getMyTeam').mockResolvedValue(ok({ dataList: [] }))
  let answer = (_: any) => {}
  const publish = vi
    .spyOn(motorTeam, 'pubTeam')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { host } = await mount(TeamArticle)
  await tap('确定')
  await expect.poll(() => host.textContent).toContain('北门加油站')
  await tap('立即发布')
  await vi.waitFor(() => expect(publish).toHaveBeenCalled())
  // The form now lies beneath another page while its request is still open.
  await openPage('pages/common/feedback')
  answer(ok({ teamId: 9 }))
  // The team page replaces the form at its place in the stack, and the page on top stays where it
  // is.
  await expect
    .poll(() => stackRoutes().slice(-2), { timeout: 5000 })
    .toEqual(['pages/article-detail/team-detail', 'pages/common/feedback'])
})

test('a word that the keyboard hands over after the team has gone out makes no new draft', async () => {
  storage.set('team_cache', draft)
  vi.spyOn(motorTeam, 'getMyTeam').mockResolvedValue(ok({ dataList: [] }))
  vi.spyOn(motorTeam, 'pubTeam').mockResolvedValue(ok({ teamId: 9 }))
  const { host } = await mount(TeamArticle)
  await tap('确定')
  await expect.poll(() => host.textContent).toContain('北门加油站')
  await tap('立即发布')
  // The draft is gone, but the form is still there for a moment and can receive input.
  await expect.poll(() => useTeamDraft().read()).toBeUndefined()
  const title = host.querySelector('input')!
  title.value += '吧'
  title.dispatchEvent(new Event('input'))
  await expect.poll(() => stackRoutes().at(-1)).toBe('pages/article-detail/team-detail')
  expect(useTeamDraft().read()).toBeUndefined()
})

test('what is written stays on the phone though the app ends, and never over an older draft', async () => {
  // Opens a form and returns the typing as a function, so the test decides when the word is
  // written.
  const write = async (title: string) => {
    const { host } = await mount(TeamArticle)
    await shown().toContain('梧桐路咖啡馆')
    return () => {
      const field = host.querySelector<HTMLInputElement>('input')!
      field.value = title
      field.dispatchEvent(new Event('input'))
    }
  }
  const first = await write('看日出')
  // Typed anew at each try until the draft is stored. No key is tapped and the page is not left,
  // so writing alone has to be enough.
  await vi.waitFor(() => {
    first()
    expect(useTeamDraft().read()).toMatchObject({ title: '看日出' })
  })
  const second = await write('看日落')
  await shown().toContain('您有正在编辑的草稿，是否使用')
  // Typed while the question about the older draft is still unanswered. Storing it now would
  // destroy what the rider is being asked about.
  second()
  await nextTick()
  expect(useTeamDraft().read()).toMatchObject({ title: '看日出' })
})

test('who goes back from the question about his draft leaves the page, and the draft as it was', async () => {
  storage.set('team_cache', draft)
  const { page } = await mount(TeamArticle)
  await shown().toContain('您有正在编辑的草稿，是否使用')
  void goBack()
  await page.gone
  expect(useTeamDraft().read()).toEqual(draft)
})

test('changes to a team never touch the draft of another', async () => {
  storage.set('team_cache', draft)
  // The server puts the names inside the places, unlike the draft, where they stand beside them.
  const stored = {
    title: '夜骑',
    content: '慢',
    startTimeStamp: tomorrow,
    memberCount: 20,
    startLocation: { ...here, name: '广场' },
    endLocation: { pointId: 72, name: '码头' },
  }
  vi.spyOn(motorTeam, 'getEditTeam').mockResolvedValue(ok(stored))
  const title = () => document.querySelector<HTMLInputElement>('input')
  // The id makes this a change to team 41, whose draft must go to a store of its own.
  const { page } = await mount(TeamArticle, {}, { id: '41' })
  await expect.poll(() => title()?.value).toBe('夜骑')
  title()!.value = '夜里骑车'
  title()!.dispatchEvent(new Event('input'))
  void goBack()
  await shown().toContain('有正在编辑的内容，是否保存到草稿？')
  await tap('保存')
  await page.gone

  // The same form for the same team once more, this time opened by its route.
  const again = await openPage('pages/common/report', { id: '41' }, { animation: 'none' })
  await shown().toContain('您有正在编辑的草稿，是否使用')
  await tap('确定')
  await expect.poll(() => title()?.value).toBe('夜里骑车')
  void goBack()
  // Declining to save throws away the draft of the changes, while the one for a new team remains
  // untouched.
  await tap('取消')
  await again.gone
  expect(storage.get('team_cache')).toEqual(draft)
  expect(storage.get('team_edits')).toEqual({})
})

test('changes lead back to the page of the team, which then stands open once', async () => {
  const stored = {
    ...draft,
    startTimeStamp: tomorrow,
    startLocation: { ...here, name: '北门加油站' },
    endLocation: { pointId: 71, name: '垭口' },
  }
  vi.spyOn(motorTeam, 'getEditTeam').mockResolvedValue(ok(stored))
  vi.spyOn(motorTeam, 'pubTeam').mockResolvedValue(ok({ teamId: 41 }))
  const { page } = await mount(TeamArticle)
  await openPage('pages/article-detail/team-detail', { id: 41 }, { animation: 'none' })
  // The stack is now form, team page, form. Publishing goes back to the team page that is already
  // there instead of opening a second one.
  await openPage(page.route, { id: 41 }, { animation: 'none' })
  await shown().toContain('编辑组队')
  await shown().toContain('北门加油站')
  await tap('立即发布')
  await expect.poll(stackRoutes).toEqual([page.route, 'pages/article-detail/team-detail'])
})

/**
 * Takes months from 1 to 12, where `Date` counts from 0.
 */
const moment = (year: number, month: number, ...rest: [number, number, number]) =>
  new Date(year, month - 1, ...rest).getTime()

/** Opens the wheels for a start between 28 December and 24 June, both at 09:12. */
async function openWheels(start: number) {
  const chosen = ref<string | number>(start)
  const show = ref(false)
  const picker = () =>
    h(StartTimePicker, {
      min: moment(2026, 12, 28, 9, 12),
      max: moment(2027, 6, 24, 9, 12),
      modelValue: chosen.value,
      'onUpdate:modelValue': (value) => (chosen.value = value),
      show: show.value,
      'onUpdate:show': (value) => (show.value = value),
    })
  await mount({ render: picker })
  show.value = true
  const wheels = () => document.querySelectorAll('.van-picker-column')
  // Year, month, day, hour and minute, in this order; the indices used by the tests rely on it.
  await expect.poll(() => wheels().length).toBe(5)
  return {
    wheels: wheels(),
    async confirm() {
      document.querySelector<HTMLElement>('.van-picker__confirm')!.click()
      // The sheet closes after confirming, so the chosen value is read once it is gone.
      await expect.poll(() => show.value).toBe(false)
      return new Date(Number(chosen.value))
    },
  }
}

const [year, month, day, hour] = [0, 1, 2, 3]
// The limits shorten the wheels for a while. In 2027 there is no December, so month and day fall
// back to 1 January, but 20:30 stays. On 28 December 7:30 is too early, yet it returns on the
// 29th. June ends on the 24th at 09:12: the day is cut from 25 to 24 and stays so in April, while
// 20:30 comes back.
test.each<[string, number, [wheel: number, value: string][], number]>([
  ['the year', moment(2026, 12, 30, 20, 30), [[year, '2027']], moment(2027, 1, 1, 20, 30)],
  [
    'the day, by way of today',
    moment(2026, 12, 30, 7, 30),
    [
      [day, '28'],
      [day, '29'],
    ],
    moment(2026, 12, 29, 7, 30),
  ],
  [
    'the month, by way of the last day',
    moment(2027, 5, 25, 20, 30),
    [
      [month, '06'],
      [month, '04'],
    ],
    moment(2027, 4, 24, 20, 30),
  ],
  [
    'the hour, and then the day',
    moment(2026, 12, 28, 9, 30),
    [
      [hour, '21'],
      [day, '31'],
    ],
    moment(2026, 12, 31, 21, 30),
  ],
])('who changes %s of a start keeps the rest of it', async (_, start, turns, end) => {
  const { wheels, confirm } = await openWheels(start)
  for (const [wheel, value] of turns) {
    // Read anew for each turn, since an earlier turn can change the values on the other wheels.
    const options = [...wheels[wheel]!.querySelectorAll('li')]
    options.find(({ textContent }) => textContent === value)!.click()
    await nextTick()
  }
  expect(await confirm()).toEqual(new Date(end))
})

test('a wheel that still turns as the start is confirmed counts', async () => {
  const { wheels, confirm } = await openWheels(moment(2026, 12, 30, 20, 30))
  // Pulled and confirmed without a pause, so the wheel has not come to rest. The year it is
  // heading for has to be taken, with the same fall to 1 January as above.
  pull(wheels[year]!, { y: -60 })
  expect(await confirm()).toEqual(new Date(moment(2027, 1, 1, 20, 30)))
})

test("a draft is offered to the rider who wrote it, a guest's to whoever logs in", () => {
  const { read, write, remove } = useTeamDraft()
  const form = (title: string) => ({ ...emptyForm(), title })
  const logIn = (openId: string) => setLogin({ userInfo: { openId } as UserInfo, token: 'a' })
  // Registered up front, so the login ends even if an expectation fails.
  onTestFinished(setLogout)
  write(form('guest'))
  logIn('lin')
  // A guest's draft has no owner, so the first rider to log in gets it. Once he writes, it is his,
  // and momo finds nothing.
  expect(read()).toMatchObject({ title: 'guest' })
  write(form('lin'))
  logIn('momo')
  expect(read()).toBeUndefined()
  write(form('momo'))
  // Removes momo's draft alone; that of lin is still there when he returns.
  remove()
  logIn('lin')
  expect(read()).toMatchObject({ title: 'lin' })
  // His login ends while he writes, and another rider takes the phone.
  const { write: writeOn } = useTeamDraft()
  setLogout()
  // Written after the logout, but by a form that was opened under lin's login. It stays his and
  // does not become a guest's draft, which momo would be offered.
  writeOn(form('lin, later'))
  logIn('momo')
  expect(useTeamDraft().read()).toBeUndefined()
  logIn('lin')
  expect(useTeamDraft().read()).toMatchObject({ title: 'lin, later' })
})

// Columns: the code of the late answer, the title still in the draft, and a part of the notice.
// Success clears the draft; a refusal keeps it and says so, though the form is closed.
test.each([
  [200, undefined, ''],
  [500, draft.title, '还在草稿中'],
])(
  'who leaves while his team goes out (%s) keeps the draft until it has arrived',
  async (...row) => {
    const [code, kept, notice] = row
    storage.set('team_cache', draft)
    hideToast()
    vi.spyOn(motorTeam, 'getMyTeam').mockResolvedValue(ok({ dataList: [] }) as never)
    let answer = () => {}
    const sent = vi.spyOn(motorTeam, 'pubTeam').mockReturnValue(
      new Promise((resolve) => {
        answer = () => resolve({ ...ok({ teamId: 41 }), code } as never)
      }),
    )
    await mount(TeamArticle)
    await tap('确定')
    await tap('立即发布')
    await expect.poll(() => sent.mock.calls.length).toBe(1)
    goBack()
    // The form has to be gone before the answer comes, so the draft is settled without a page.
    await expect.poll(stackRoutes).toEqual([])
    answer()
    // Gives the late answer time to take effect; that a draft stays as it was cannot be waited for
    // by polling.
    await new Promise((resolve) => setTimeout(resolve, 50))
    expect(useTeamDraft().read()?.title).toBe(kept)
    expect(feedback.toast?.text ?? '').toContain(notice)
  },
)
