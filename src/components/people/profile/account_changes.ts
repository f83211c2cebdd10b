/*
 * Saves the rider's changes to his own record: texts, gender and birthday, and the link to WeChat.
 * Each goes through `changesOwnRecord` inside an action, with its own words for a failure, and the
 * success notice of the first two comes only after `ask` has finished.
 */
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { changesOwnRecord } from '@/common/asking/own_record'
import { cancelled } from '@/platform/phone_only'
import { wechatLogin } from '@/platform/login'
import { showToast, tellMissing } from '@/runtime'
import { store } from '@/store'
import type { Profile } from '@/types/user'

const tellSaved = () => showToast('修改成功', { icon: 'success' })

/** The changes that a rider makes to his own record. */
export function useAccountChanges() {
  const saveText = useAction(
    async ({ ask }, change: Partial<Record<'nickName' | 'remark', string>>) => {
      await ask(changesOwnRecord($api.changeUserinfo(change)), '修改失败')
      tellSaved()
      return true
    },
  )

  // Lives as long as the page's use of this function. With gender saved first and birthday second,
  // the second request carries both; a choice stays in here even if its own request failed.
  const person: Pick<Profile, 'gender' | 'birthdayStr'> = {}
  /** Gender and birthday go out together, each with the earlier choice of the other. */
  const savePerson = useAction(async ({ ask }, change: typeof person) => {
    Object.assign(person, change)
    await ask(changesOwnRecord($openApi.user.setCompleteUserInfo({ user: person })), '修改失败')
    tellSaved()
  })

  const bindWechat = useAction(
    async ({ ask, wait }) => {
      if (store.userInfo.wxLogin) return showToast('已绑定微信')
      const wechat = await wait(wechatLogin())
      if (!wechat.ok) {
        // Backing out of the WeChat login gets its own notice; other failures go to `tellMissing`.
        if (wechat.code === cancelled) showToast('取消绑定微信')
        else tellMissing(wechat)
        return
      }
      const { accessToken, openId } = wechat
      await ask(changesOwnRecord($api.bindWechat({ accessToken, openId })), '绑定失败')
    },
    { text: '登陆中...' },
  )
  return { saveText, savePerson, bindWechat }
}
