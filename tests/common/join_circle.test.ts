/*
 * Checks joining and quitting a circle from several screens at once. Each useJoinCircle reads its
 * own record, but a confirmed change is shared by circleId and outweighs what the records say. The
 * calls are recorded by a stubbed fetch, whose answer a test can replace.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useJoinCircle } from '@/common/user_operate/join_circle'
import { emit } from '@/runtime'
import { feedback } from '@/runtime/feedback'

let answer = () => Response.json({ code: 200 })
const calls: string[] = []

beforeEach(() => {
  emit('logout')
  feedback.toast = undefined
  calls.length = 0
  vi.stubGlobal('fetch', async (url: string, { method }: RequestInit) => {
    calls.push(`${method} ${url}`)
    return answer()
  })
})

test('who has joined on one screen is a member on all, whatever an older answer says', async () => {
  const header = useJoinCircle(() => ({ circleId: 7, isJoin: false }))
  const list = useJoinCircle(() => ({ circleId: 7 }))
  const other = useJoinCircle(() => ({ circleId: 8 }))
  // The second tap comes while the first is under way, so it gives false and sends nothing.
  const taps = await Promise.all([header.join(), header.join()])
  expect(taps).toEqual([true, false])
  expect(calls).toEqual(['POST /api/motorCircle/joinCircle?circleId=7'])
  expect(feedback.toast?.text).toBe('加入成功')
  // Made after the joining with a record that still says false, it has to show true all the same.
  const late = useJoinCircle(() => ({ circleId: 7, isJoin: false }))
  const seen = () => [header, list, late, other].map(({ isJoin }) => isJoin.value)
  expect(seen()).toEqual([true, true, true, false])

  // The quitting is done on another screen than the joining, and circle 8 is touched by neither.
  await list.quit()
  expect(calls[1]).toBe('DELETE /api/motorCircle/quitCircle?circleId=7')
  expect(seen()).toEqual([false, false, false, false])
})

test.each([
  ['a refusal', () => Response.json({ code: 500, message: '圈子已满' })],
  ['a lost connection', () => Response.error()],
])('%s leaves the rider outside, and the prompt says so', async (_, failure) => {
  answer = failure
  const { isJoin, joining, join } = useJoinCircle(() => ({ circleId: 9 }))
  expect(await join('加入失败')).toBe(false)
  // The text passed to join is shown even where the server sends its own message.
  expect(feedback.toast).toMatchObject({ text: '加入失败', icon: 'error' })
  // joining has to fall back to false after a failure, or the circle couldn't be tried again.
  expect([isJoin.value, joining.value]).toEqual([false, false])
})
