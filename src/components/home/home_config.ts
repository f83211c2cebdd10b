import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/answer'
import { setStorageDate, storageDateIsExpired } from '@/common/storageDateCache'
import { device } from '@/platform/info'
import type { HomeConfig } from '@/types/app'
import type { Answer } from '@/types/envelope'

const key = 'home-button-and-tab'

/** Quick actions and activity, asked for once a day. */
export const useHomeConfig = () =>
  useAnswer(async (): Promise<Answer<HomeConfig>> => {
    const stored = storageDateIsExpired<HomeConfig>(key)
    if (stored) return { code: 200, message: '', data: stored }
    const answer = await $openApi.appconfig.getHomeButtonAndTab({
      versionNumber: device.versionCode,
    })
    if (answer.code === 200) setStorageDate(key, answer.data)
    return answer
  })
