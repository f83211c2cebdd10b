import { $openApi } from '@/api/open_api'
import { setStorageDate, storageDateIsExpired } from '@/common/storageDateCache'
import { device } from '@/platform/info'
import type { HomeConfig } from '@/types/app'

const key = 'home-button-and-tab'

/** Quick actions and activity, asked for once a day. */
export async function getHomeConfig(): Promise<HomeConfig | undefined> {
  const stored = storageDateIsExpired<HomeConfig>(key)
  if (stored) return stored
  const { code, data } = await $openApi.appconfig.getHomeButtonAndTab({
    versionNumber: device.versionCode,
  })
  if (code !== 200 || !data) return
  setStorageDate(key, data)
  return data
}
