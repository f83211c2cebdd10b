import { $openApi } from '@/api/open_api'
import { myTab } from '@/catalogue'
import { setBadge } from '@/platform/badge'
import { emit, setTabBadge } from '@/runtime'
import { setInteractCount, setSysNotifyCount, store } from '@/store'
import { onlyNewest } from './asking/only_newest'
import { throttle } from './timing/throttle'

export function unreadTotal() {
  const { interactCount, imCount, sysNotifyCount } = store.unReadMessage
  return interactCount + imCount + sysNotifyCount
}

/** Shows the sum of the unread counters on the app's icon and on the my tab. */
export function computeUnReadTotal() {
  const total = unreadTotal()
  setBadge(total)
  setTabBadge(myTab, total > 0 ? String(total) : undefined)
}

const begin = onlyNewest()

export async function syncUnReadMessage() {
  const { openId } = store.userInfo
  if (!store.isLogin) return
  const isNewest = begin()
  const before = store.unReadMessage
  const { code, data } = await $openApi.motorCommon.getUnreadCount()
  // The answer may outlive the login that asked.
  if (code !== 200 || !isNewest() || !store.isLogin || store.userInfo.openId !== openId) return
  // Notices read meanwhile stay read.
  const { interactCount, sysNotifyCount } = store.unReadMessage
  if (interactCount === before.interactCount) setInteractCount(data.interactCount)
  if (sysNotifyCount === before.sysNotifyCount) setSysNotifyCount(data.sysNotifyCount)
  emit('unReadTotal')
}

const syncNowAndThen = throttle(syncUnReadMessage, 5000)

/** A message of the system's own conversation: the server has news for the counters. */
export function composeSystemPushMessage(message: { payload?: { data?: unknown } }) {
  if (message.payload?.data === 'refreshInteract') syncNowAndThen()
}
