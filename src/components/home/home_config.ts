import { $openApi } from '@/api/open_api'
import { known, useAnswer } from '@/common/asking/answer'
import { setStorageDate, storageDateIsExpired } from '@/common/storageDateCache'
import { device } from '@/platform/info'
import { painted } from '@/runtime'
import type { HomeConfig } from '@/types/app'

const key = 'home-button-and-tab'

/** Quick actions and activity, asked for once a day. */
export const useHomeConfig = () =>
  useAnswer<HomeConfig>(async () => {
    // Despite its name it answers the record while that is still valid.
    const stored = storageDateIsExpired<HomeConfig>(key)
    if (stored) return known(stored)
    await painted()
    const answer = await $openApi.appconfig.getHomeButtonAndTab({
      versionNumber: device.versionCode,
    })
    if (answer.code === 200) setStorageDate(key, answer.data)
    return answer
  })
