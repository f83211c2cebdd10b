import { openAppSettings, openLocationSettings } from '@/platform/browser'
import { showModal } from '@/runtime'

/** Says what is missing and leads to the app's page in the system settings. */
export async function offerSettings(content: string, title = '提示') {
  if (await showModal({ title, content })) void openAppSettings()
}

export async function offerLocationSettings() {
  const content = '手机的定位服务已关闭，是否前往设置中开启'
  if (await showModal({ title: '提示', content })) void openLocationSettings()
}
