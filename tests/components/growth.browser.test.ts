import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $openApi } from '@/api/open_api'
import { levelTable } from '@/components/growth/level_table'
import TaskCard from '@/components/growth/task-card.vue'
import { useUserLevel } from '@/components/growth/user_level'
import { topPage } from '@/runtime'
import type { UserTask } from '@/types/user'
import { mount } from './mount'

afterEach(() => vi.restoreAllMocks())

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const { motorUser } = $openApi

test('each level shows its own grants, whatever answer comes first', async () => {
  const levels = Array.from({ length: 8 }, (_, i) => ({ level: `M${i}`, levelName: '' }))
  vi.spyOn(motorUser, 'getUserLevelAndPrivilege').mockResolvedValue(
    ok({
      allLevelInfo: levels,
      userLevel: { level: 'M5', exp: 1, nextExp: 2 },
      userPrivilegeList: [{ privilege: 'SINGLE_CHAT', limitCount: 3 }],
    }),
  )
  const answers: Record<string, (data: unknown) => void> = {}
  const ask = vi
    .spyOn(motorUser, 'getLevelPrivileges')
    .mockImplementation((level) => new Promise((done) => (answers[level] = done as never)))
  const { activeLevel, levelBenifitList, load } = useUserLevel(0)
  const granted = () =>
    levelBenifitList.value.filter((b) => b.isShow).map((b) => b.privilege + (b.limitCount ?? ''))
  expect(granted()).toHaveLength(10)
  await load()
  expect([activeLevel.value, granted()]).toEqual([5, ['SINGLE_CHAT3']])

  activeLevel.value = 4
  await nextTick()
  expect(granted()).toEqual([])
  activeLevel.value = 3
  await nextTick()
  answers.M4!(ok([{ privilege: 'VIP_TAG', limitCount: 0 }]))
  answers.M3!(ok([]))
  await new Promise((done) => setTimeout(done))
  expect(granted()).toEqual([])
  activeLevel.value = 4
  expect(granted()).toEqual(['VIP_TAG0'])
  await nextTick()
  activeLevel.value = 3
  await nextTick()
  expect(ask.mock.calls.flat()).toEqual(['M4', 'M3', 'M3'])
})

test('the table of levels tells numbers, plain grants and none apart', () => {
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
