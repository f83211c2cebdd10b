/*
 * Runs the team detail page against a record that the tests can change while the page is open.
 * open mounts the page and returns that record with the footer's keys; a test taps a key or emits
 * an event, then checks the requests, the notices and the route on top. Joining, entering the chat
 * and leaving each depend on what the page asks for or has been told before, so the order of steps
 * inside a test counts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import TeamDetailPage from '@/pages/article-detail/team-detail.vue'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { emit, on, stackRoutes } from '@/runtime'
import { store } from '@/store'
import type { TeamDetail } from '@/types/riding'
import { mount } from './mount'

vi.mock('@/platform/location')

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const { motorTeam } = $openApi
const here = { latitude: 30.27, longitude: 120.15 }

beforeEach(() => {
  // Earlier spies go first, since restoring after the lines below would take away the login and
  // the empty comment list.
  vi.restoreAllMocks()
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  vi.mocked(getLocation).mockResolvedValue({ ok: true, accuracy: 20, ...here })
  vi.spyOn($api, 'getCommentList').mockResolvedValue(ok({ commentList: [], total: 0 }))
  vi.spyOn(store, 'isLogin', 'get').mockReturnValue(true)
})

const rider = (openId: string) => ({ openId, name: openId, avatarUrl: '' })
const team: TeamDetail = {
  articleId: 41,
  articleType: 'MOTOR_TEAM',
  teamId: 41,
  title: '看日出',
  activityStatus: 1,
  teamStatus: 1,
  author: rider('club'),
  startLocation: { name: '北门' },
  endLocation: { name: '垭口' },
}

async function open(record: Partial<TeamDetail> = {}) {
  const current = { ...team, ...record }
  // Copies the record at the time of each request. A test that changes current therefore alters
  // the next answer, while the object the page already holds stays as it was.
  const ask = vi
    .spyOn(motorTeam, 'getTeamDetailInfo')
    .mockImplementation(async () => ok({ ...current }))
  const { host, page } = await mount(TeamDetailPage, {}, { id: '41' })
  await expect.poll(() => host.querySelector('h1')?.textContent).toBe('看日出')
  // Reads the footer afresh on every call, because the buttons change with the record. Buttons
  // without text are left out, so the indexes count the labelled keys.
  const keys = () =>
    [...host.querySelectorAll<HTMLElement>('footer > button')].filter((key) => key.textContent)
  return { host, page, ask, current, keys }
}

test.each([
  [1, 2, ['邀请好友', '报名成员已满'], '队伍人员已满，无法加入'],
  [2, 1, ['邀请好友', '加入组队'], '组队已开始，无法加入'],
  [3, 3, ['组队已结束'], '该组队已结束，去看看其他组队吧'],
  [1, 0, ['邀请好友'], ''],
])('phase %s, relation %s: %s', async (activityStatus, teamStatus, names, notice) => {
  const join = vi.spyOn(motorTeam, 'joinTeam')
  const { keys } = await open({ activityStatus, teamStatus })
  expect(keys().map((key) => key.firstChild!.textContent!.trim())).toEqual(names)
  // The last row has no key for joining. Its last key is the invitation, so there is nothing to
  // tap for a notice.
  if (!notice) return
  keys().at(-1)!.click()
  await expect.poll(() => document.body.textContent).toContain(notice)
  expect(join).not.toHaveBeenCalled()
})

test('a rider joins once, whatever he taps, and is led to the chat', async () => {
  const join = vi.spyOn(motorTeam, 'joinTeam').mockResolvedValue(ok({ groupId: '@T41' }))
  const { keys, ask, current } = await open()
  // Both taps come in the same turn, before the page can redraw, so the guard against a second
  // join has to act at once.
  keys()[1]!.click()
  keys()[1]!.click()
  await expect.poll(() => document.body.textContent).toContain('加入队伍中...')
  expect(join.mock.calls).toEqual([[{ teamId: 41, ...here }]])
  // Stands for the server's record after the join. The page must ask a second time to see it and
  // turn the key into 进群聊.
  Object.assign(current, { teamStatus: 3, groupId: '@T41' })
  await expect.poll(() => keys()[1]!.textContent).toContain('进群聊')
  await expect.poll(() => ask.mock.calls.length).toBe(2)
  // The page answers no tap before.
  await expect.poll(() => document.body.textContent).not.toContain('加入队伍中')
  keys()[1]!.click()
  await expect.poll(() => stackRoutes().at(-1)).toBe('pages/common/chat/group-chat')
})

test('a chat that the server has yet to make opens once it is there', async () => {
  const { keys, current } = await open({ teamStatus: 3 })
  keys()[1]!.click()
  await expect.poll(() => document.body.textContent).toContain('群聊还在创建中')
  // One route means that the tap has not opened the chat, as the record still has no groupId.
  expect(stackRoutes()).toHaveLength(1)
  Object.assign(current, { groupId: '@T41' })
  // Each tap asks for the team once more.
  const enter = () => {
    keys()[1]!.click()
    return stackRoutes().at(-1)
  }
  // Every round of the poll taps again, and the interval leaves time for an answer between taps.
  // The route is read right after the tap, so a later round may be the one that sees the chat.
  await expect.poll(enter, { interval: 500 }).toBe('pages/common/chat/group-chat')
})

test('a member leaves his own team only, once for each time he was asked', async () => {
  const exit = vi.spyOn(motorTeam, 'exitTeam').mockResolvedValue(ok({ exitTeamFlag: true }))
  const { host, page } = await open({ teamStatus: 3 })
  // The menu has not been opened yet, so even an event with the right id must do nothing.
  emit('EXIT_TEAM', '41')
  expect(exit).not.toHaveBeenCalled()

  host.querySelector<HTMLElement>('[aria-label=更多]')!.click()
  await expect.poll(() => stackRoutes().at(-1)).toBe('pages/common/modal/operate')
  // The menu is open now, but the event names another team.
  emit('EXIT_TEAM', '42')
  expect(exit).not.toHaveBeenCalled()
  const changed = vi.fn()
  // Listening starts before the event that counts, or the announcement could be missed.
  on('teamChanged', changed)
  // One opening of the menu allows one exit: the second event must not send another request. The
  // id arrives as a string and is sent as the number 41.
  emit('EXIT_TEAM', '41')
  emit('EXIT_TEAM', '41')
  await page.gone
  expect(exit.mock.calls).toEqual([[41]])
  expect(changed).toHaveBeenCalledWith(41)
})

test('a place that nobody has put on the map leads nowhere', async () => {
  const { host } = await open()
  const rows = [...host.querySelectorAll<HTMLButtonElement>('button.row')]
  // Neither place in the record has coordinates, so two of the three rows cannot be tapped.
  expect(rows.map((row) => row.disabled)).toEqual([false, true, true])
  expect(host.textContent).not.toContain('目的地')
})
