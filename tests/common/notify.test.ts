import { expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { syncUnReadMessage, unreadTotal } from '@/common/notify'
import { setInteractCount, setLogin, store } from '@/store'
import type { UserInfo } from '@/types/user'

test('notices that the rider has read meanwhile stay read', async () => {
  const counts = { interactCount: 3, sysNotifyCount: 2 }
  const answer = { code: 200, message: '', data: counts }
  const ask = vi.spyOn($openApi.motorCommon, 'getUnreadCount').mockResolvedValue(answer as any)
  setLogin({ userInfo: { openId: 'me' } as UserInfo, token: 'mine' })
  await syncUnReadMessage()
  expect(store.unReadMessage).toMatchObject(counts)

  let answerLate = () => {}
  ask.mockReturnValue(new Promise((resolve) => (answerLate = () => resolve(answer as any))))
  const late = syncUnReadMessage()
  setInteractCount(0)
  answerLate()
  await late
  expect(store.unReadMessage).toMatchObject({ interactCount: 0, sysNotifyCount: 2 })

  ask.mockResolvedValue({ ...answer, data: {} } as any)
  await syncUnReadMessage()
  expect(unreadTotal()).toBe(0)
})
