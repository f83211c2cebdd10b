/*
 * Saves changes to the rider's own account: a single text, gender and birthday, or the WeChat
 * binding. Each path sends its change and, only on code 200, asks for the user info to be
 * refreshed; the store is read here but not written directly.
 */
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { showRefusal, tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { cancelled } from '@/platform/phone_only'
import { wechatLogin } from '@/platform/login'
import { showLoading, showToast, tellMissing } from '@/runtime'
import { store } from '@/store'
import type { Profile } from '@/types/user'

function saved() {
  void $api.refreshUserInfo()
  showToast('修改成功', { icon: 'success' })
}

/** Saves one text of the rider's record, as typed. */
export async function saveText(change: Pick<Profile, 'nickName' | 'remark'>) {
  const answer = await $api.changeUserinfo(change as Record<string, string>).catch(tellLoss)
  if (answer.code === 200) saved()
  else showRefusal(answer, '修改失败')
}

/** Answers what saves gender and birthday; each goes out together with what was chosen before. */
export function usePersonChanges() {
  // Shared by all calls of the returned function. A change that failed stays in it and goes out
  // again with the next one: a lost gender is sent along with a birthday chosen later.
  const user: Pick<Profile, 'gender' | 'birthdayStr'> = {}
  return async (change: typeof user) => {
    Object.assign(user, change)
    const answer = await $openApi.user.setCompleteUserInfo({ user }).catch(() => undefined)
    if (answer?.code === 200) saved()
    else showToast('修改失败')
  }
}

export const bindWechat = oneAtATime(async () => {
  if (store.userInfo.wxLogin) return showToast('已绑定微信')
  const done = showLoading('登陆中...')
  try {
    const wechat = await wechatLogin()
    if (!wechat.ok) {
      if (!tellMissing(wechat) && wechat.code === cancelled) showToast('取消绑定微信')
      return
    }
    const { accessToken, openId } = wechat
    const answer = await $api.bindWechat({ accessToken, openId }).catch(tellLoss)
    if (answer.code === 200) void $api.refreshUserInfo()
    else showRefusal(answer, '绑定失败')
  } finally {
    // Also reached by the early return after a failed login, so the loading notice doesn't stay
    // up.
    done()
  }
})
