/*
 * Checks the growth area: levels and their grants, tasks, the daily sign-in and the history of
 * points. `useUserLevel` and `useSignIn` are called directly and read through their refs, while
 * the pages and the task card are mounted and read as text. Spies on `motorUser` supply the
 * answers, some of them held back or rejected, to show what remains on the screen when answers
 * come late, out of order or not at all.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { levelTable } from '@/components/people/growth/level_table'
import TaskCard from '@/components/people/growth/task-card.vue'
import { useSignIn } from '@/components/people/growth/sign_in'
import { useUserLevel } from '@/components/people/growth/user_level'
import GoldDetail from '@/pages/common/user/gold-detail.vue'
import UserLevel from '@/pages/common/user/user-level.vue'
import { topPage } from '@/runtime'
import type { UserTask } from '@/types/user'
import { mount } from './mount'

afterEach(() => vi.restoreAllMocks())

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const { motorUser } = $openApi

test('each level shows its own grants, whatever answer comes first', async () => {
  const levels = Array.from({ length: 8 }, (_, i) => ({ level: `M${i}`, levelName: '' }))
  // The rider's own level M5 gets its grants with this record. The other levels are asked for one
  // by one when they become active.
  vi.spyOn(motorUser, 'getUserLevelAndPrivilege').mockResolvedValue(
    ok({
      allLevelInfo: levels,
      userLevel: { level: 'M5', exp: 1, nextExp: 2 },
      userPrivilegeList: [{ privilege: 'SINGLE_CHAT', limitCount: 3 }],
    }),
  )
  // Resolvers are kept by level, so that M4 can be answered after M3 has been chosen.
  const answers: Record<string, (data: unknown) => void> = {}
  const ask = vi
    .spyOn(motorUser, 'getLevelPrivileges')
    .mockImplementation((level) => new Promise((done) => (answers[level] = done as never)))
  const { activeLevel, levelBenifitList } = useUserLevel(0)
  const granted = () =>
    levelBenifitList.value.filter((b) => b.isShow).map((b) => b.privilege + (b.limitCount ?? ''))
  // Before the record has come, all ten grants are shown; afterwards just the one that the rider
  // has.
  expect(granted()).toHaveLength(10)
  await expect.poll(granted).toEqual(['SINGLE_CHAT3'])
  expect(activeLevel.value).toBe(5)

  activeLevel.value = 4
  await nextTick()
  expect(granted()).toEqual([])
  activeLevel.value = 3
  await nextTick()
  // M3 is active by now. The grants of M4 must be stored for M4 and not appear here.
  answers.M4!(ok([{ privilege: 'VIP_TAG', limitCount: 0 }]))
  answers.M3!(ok([]))
  // A timer runs after all pending promise callbacks, so both answers have been taken in when the
  // grants are read.
  await new Promise((done) => setTimeout(done))
  expect(granted()).toEqual([])
  activeLevel.value = 4
  // Read without waiting: the grants of M4 are at hand already. The 0 is shown because `??`
  // replaces a missing limit, not a zero.
  expect(granted()).toEqual(['VIP_TAG0'])
  await nextTick()
  activeLevel.value = 3
  await nextTick()
  // M4 was asked once, as its answer was kept. M3 was asked again on the second visit, because its
  // first answer held no grants.
  expect(ask.mock.calls.flat()).toEqual(['M4', 'M3', 'M3'])
})

// A missing `exp` counts as 0, so 500 are still lacking for M1. With `nextExp` missing, the
// distance can't be told and that half of the sentence is left out.
test.each([
  [{ nextExp: 500 }, '当前成长值0，距M1还差500成长值'],
  [{ exp: 30 }, '当前成长值30'],
])('of a growth record with %o alone the rider reads what is known', async (known, line) => {
  const allLevelInfo = ['M0', 'M1'].map((level) => ({ level, levelName: '' }))
  const record = { allLevelInfo, userLevel: { level: 'M0', ...known }, userPrivilegeList: [] }
  vi.spyOn(motorUser, 'getUserLevelAndPrivilege').mockResolvedValue(ok(record))
  vi.spyOn(motorUser, 'getTaskListBySelect').mockResolvedValue(ok({}))
  const { host } = await mount(UserLevel)
  await expect.poll(() => host.querySelector('.growth')?.firstChild?.textContent?.trim()).toBe(line)
})

test('the table of levels tells numbers, plain grants and none apart', () => {
  // The first column holds the level codes, made from the position since the records carry none;
  // the second is skipped here, and one column per privilege follows. A limit of 2 stays a number,
  // a limit of 0 means granted without a count, and a missing privilege is "none". Grant A shows
  // that the key `privialge` is read as well as `privilege`.
  const [codes, , chats, tags] = levelTable({
    allLevelPrivilege: [
      { exp: 0, privileges: [] },
      {
        exp: 9,
        privileges: [
          { privialge: 'A', limitCount: 2 },
          { privilege: 'B', limitCount: 0 },
        ],
      },
    ],
    allPrivileges: [
      { privilegeName: '私信', privilegeType: 'A' },
      { privilegeName: '标签', privilegeType: 'B' },
    ],
  })
  expect([codes!.data, chats!.data, tags!.data]).toEqual([
    ['M0', 'M1'],
    ['none', 2],
    ['none', 'granted'],
  ])
})

test('a card of tasks shows five, their counters, and where each is done', async () => {
  const task = (index: number): Partial<UserTask> => ({
    taskName: `任务${index}`,
    taskButton: `去做${index}`,
    limitTimeUnit: 'DAY',
    limitCount: index,
    isFinishCount: 0,
    taskPathType: 1,
    taskPathUrl: '/pages/common/feedback',
  })
  const { host } = await mount(TaskCard, { title: '', tasks: [1, 2, 3, 4, 5, 6].map(task) })
  const rows = () => [...host.querySelectorAll('.task')].map((row) => row.textContent!)
  expect(rows()).toHaveLength(5)
  // A task that can be done once a day needs no counter, so 今天 appears from a limit of 2 on.
  expect(
    rows()
      .slice(0, 2)
      .map((row) => row.includes('今天')),
  ).toEqual([false, true])
  const key = (text: string) =>
    [...host.querySelectorAll('button')].find((b) => b.textContent!.includes(text))!
  key('查看全部任务').click()
  await vi.waitFor(() => expect(rows()).toHaveLength(6))
  key('去做1').click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/feedback'))
})

/**
 * Three days are signed, so the list of days starts with today as day 4, worth the first amount in
 * the gold list: 100 + 20 gives the 120 in the answer below.
 */
const due = {
  myGold: 100,
  signInCount: 3,
  todaySingIn: false,
  signInDayList: [4, 5, 6, 7, 8, 9, 10],
  signInGoldList: [20, 30, 30, 50, 50, 50, 50],
}
const daily = { taskName: '每日签到', taskPathUrl: '/pages/common/user/task-center' }

test('a sign-in that is due is made once, whichever key is tapped meanwhile', async () => {
  vi.spyOn(motorUser, 'getSingInPreviewGold').mockResolvedValue(ok(due))
  vi.spyOn(motorUser, 'getTaskListBySelect').mockResolvedValue(ok({ goldTasks: [daily] }))
  const signIn = vi
    .spyOn(motorUser, 'userSystemSingIn')
    .mockResolvedValue(ok({ signInCount: 4, totalGold: 120 }))
  const my = useSignIn()
  // Until the server has answered, undefined keeps "not known" apart from "not signed in", and the
  // total is a dash.
  expect([my.isTodaySigned.value, my.totalGold.value]).toEqual([undefined, '-'])
  // Both calls start before the state of today is known, and a third follows after the success.
  // Together they may send one sign-in.
  await Promise.all([my.startSignIn(), my.startSignIn()])
  await my.startSignIn()
  expect(signIn).toHaveBeenCalledTimes(1)
  expect([my.signedCount.value, my.totalGold.value, my.currentgold.value]).toEqual([4, 120, 20])
  expect(my.signInData.value.map(({ day }) => day).join()).toBe(
    '今天,明天,第6天,第7天,第8天,第9天,第10天',
  )
  // A list that was asked for before the sign-in doesn't take it back.
  expect(my.taskList.value[0]).toMatchObject({ taskIsFinish: true, isFinishCount: 1 })
})

test('what failed never counts as signed in; the next tap begins with the state of today', async () => {
  // The state of today is asked for first. When that fails no sign-in is sent, and the state stays
  // unknown instead of turning to false.
  const ask = vi
    .spyOn(motorUser, 'getSingInPreviewGold')
    .mockRejectedValueOnce(new CallFailure('lost'))
  const signIn = vi
    .spyOn(motorUser, 'userSystemSingIn')
    .mockRejectedValueOnce(new CallFailure('lost'))
  const my = useSignIn()
  await my.startSignIn()
  expect([my.isTodaySigned.value, signIn.mock.calls.length]).toEqual([undefined, 0])

  // This time the state arrives and the sign-in itself is lost. With an empty gold list the amount
  // for today falls back to 10.
  ask.mockResolvedValueOnce(ok({ ...due, signInGoldList: [] }))
  await my.startSignIn()
  expect([my.isTodaySigned.value, my.showSinginSucc.value]).toEqual([false, false])
  expect(my.currentgold.value).toBe(10)

  // The server had taken it, only the answer was lost.
  ask.mockResolvedValueOnce(ok({ ...due, signInCount: 4, todaySingIn: true }))
  await my.startSignIn()
  expect([my.isTodaySigned.value, my.signedCount.value]).toEqual([true, 4])
  // Over three taps the sign-in was sent once: the first never got that far, and the third learned
  // from the state that today is done.
  expect(signIn).toHaveBeenCalledTimes(1)
})

// Any type but "exp" opens the history of gold. Gains carry a plus sign, losses a minus and 0 no
// sign.
test.each([
  ['exp', 'EXP', '成长值明细', ['我的成长值', '-5', '0']],
  ['other', 'GOLD', '积分明细', ['我的积分', '+10', '+10']],
])('the history of %s tells each change, also two alike', async (type, select, title, texts) => {
  // The two records differ in `exp` alone, so under gold they look the same and both must still be
  // listed.
  const row = { goldAndExpOperName: '发表评论', createTimeStr: '2026-12-01', gold: 10 }
  const ask = vi
    .spyOn(motorUser, 'getGoldDetailList')
    .mockResolvedValue(
      ok({ totalGold: 7, totalExp: 8, dataList: [-5, 0].map((exp) => ({ ...row, exp })) }),
    )
  const { host } = await mount(GoldDetail, {}, { type })
  await vi.waitFor(() => expect(host.querySelectorAll('.change')).toHaveLength(2))
  // Two rows are fewer than a page of 10, and no second page is asked for.
  expect(ask).toHaveBeenCalledExactlyOnceWith({ page: 1, size: 10, select })
  expect(host.textContent).toContain(title)
  const [head, ...changes] = texts
  expect(host.textContent).toContain(`${type === 'exp' ? 8 : 7}${head}`)
  expect([...host.querySelectorAll('.change span')].map((s) => s.textContent!.trim())).toEqual(
    changes,
  )
})
