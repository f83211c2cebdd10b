/*
 * Drives the two team lists in a browser with a faked request for teams and a location lookup that
 * fails. The search test starts from a stored city, taps filters and city tabs one after another,
 * and after each step checks the request sent and the tab marked. Its steps build on each other,
 * so their order matters. A second test holds answers back and releases them in reverse, and a
 * plain one checks the arithmetic of the last day. The stored city outlives a mount, so it is
 * removed before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { endOf } from '@/components/moto-team/team_filter'
import RecentTeams from '@/pages/moto-team/recent-team-list.vue'
import TeamSearch from '@/pages/moto-team/team-search-list.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { storage } from '@/runtime'
import { mount } from './mount'

vi.mock('@/platform/location')

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const team = (teamId: number) => ({ teamId, title: `第${teamId}队`, activityStatus: 1 })
const near = [
  { cityName: '绍兴市', adcode: '330600' },
  { cityName: '上海市', adcode: '310100' },
]

beforeEach(() => {
  // Restoring comes first; after the lines below it could undo what they set up.
  vi.restoreAllMocks()
  storage.remove('HISTORY_SELECT_CITY_POINT')
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({ ok: false, code: 1, message: '' })
})

/**
 * The neighbouring cities come back only when the request asks for them, so a page that drops its
 * tabs on an answer without them would fail the steps that follow.
 */
const watchCalls = () =>
  vi
    .spyOn($openApi.motorTeam, 'getTeamList')
    .mockImplementation(async ({ needRecommend }) =>
      ok({ dataList: [team(1)], recommendAddress: needRecommend ? near : undefined }),
    )

async function tap(text: string) {
  // Icon glyphs from the private use area and white space are stripped before comparing. The last
  // match in the document wins when several buttons carry the same text.
  const find = () =>
    [...document.querySelectorAll('button')].findLast(
      (one) => one.textContent!.replace(/[\s\ue000-\uf8ff]/g, '') === text,
    )
  await vi.waitFor(() => expect(find()).toBeDefined())
  find()!.click()
}

test('a list of teams follows the filters and the cities beside them', async () => {
  storage.set('HISTORY_SELECT_CITY_POINT', { name: '杭州市', adcode: '330100' })
  const ask = watchCalls()
  const { host } = await mount(TeamSearch)
  const current = () => host.querySelector('[aria-selected=true]')!.textContent

  const first = { adcode: '330100', activityStatus: 1, needRecommend: true, page: 1, size: 10 }
  // Three tabs are 全部 and the two cities in near. Waiting for them ensures that the first answer
  // has been drawn before the call is examined.
  await vi.waitFor(() => expect(host.querySelectorAll('[role=tab]')).toHaveLength(3))
  expect(ask).toHaveBeenCalledTimes(1)
  expect(ask.mock.lastCall![0]).toMatchObject({ ...first, longitude: '', latitude: '' })
  // JSON.stringify drops undefined values, so the key may be missing or undefined here. An empty
  // string would fail, and that is sent only after 不限 has been chosen.
  expect(JSON.stringify(ask.mock.lastCall![0])).not.toContain('endTimeStamp')

  const steps: [taps: string[], asked: object, marked: string][] = [
    [['上海市'], { adcode: '310100', needRecommend: false }, '上海市'],
    [['全部'], { adcode: '330100', needRecommend: false }, '全部'],
    [['绍兴市'], { adcode: '330600' }, '绍兴市'],
    // Back to the bar's own city, whose neighbours are asked for again.
    [['出行时间', '不限'], { adcode: '330100', endTimeStamp: '', needRecommend: true }, '全部'],
    [['综合筛选', '已发车'], { activityStatus: 2, endTimeStamp: '', needRecommend: true }, '全部'],
  ]
  for (const [count, [taps, asked, marked]] of steps.entries()) {
    for (const text of taps) await tap(text)
    // Mounting made the first call, so step 0 expects 2 calls in all and step 4 expects 6. An
    // extra request for one step makes the count wrong.
    await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(count + 2))
    expect(ask.mock.lastCall![0]).toMatchObject({ ...asked, page: 1 })
    await vi.waitFor(() => expect(current()).toBe(marked))
  }
})

test('the last day counts to its end', () => {
  const now = new Date(2026, 4, 30, 13, 5).getTime()
  // Months count from 0, so 4 is May. Adding 29 days to 30 May gives day 59, less the 31 days of
  // May: 28 June.
  const ends = [0, 1, 2, 6, 29].map((days) => new Date(endOf(days, now)))
  expect(ends.map((end) => `${end.getMonth() + 1}-${end.getDate()}`)).toEqual([
    '5-30',
    '5-31',
    '6-1',
    '6-5',
    '6-28',
  ])
  expect(ends.every((end) => end.getHours() === 23 && end.getSeconds() === 59)).toBe(true)
})

test('the teams of a point change with the tab, whichever answer comes last', async () => {
  // Holds one resolver per request, in the order of asking, so the test decides when and in what
  // order answers arrive.
  const answers: ((id: number) => void)[] = []
  const ask = vi.spyOn($openApi.motorTeam, 'getTeamList').mockImplementation(
    () =>
      new Promise((resolve) => {
        answers.push((id) => resolve(ok({ dataList: [team(id)] })))
      }),
  )
  const { host } = await mount(RecentTeams, {}, { id: '71' })
  await tap('已结束')
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  expect(ask.mock.calls.map(([body]) => [body.pointId, body.activityStatus])).toEqual([
    [71, 0],
    [71, 3],
  ])
  // The newer request is answered first and the older one after it. The late answer for the tab
  // already left must not replace the third team.
  answers[1]!(3)
  answers[0]!(1)
  await vi.waitFor(() => expect(host.textContent).toContain('第3队'))
  expect(host.textContent).not.toContain('第1队')
})
