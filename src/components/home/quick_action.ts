import { startLogin } from '@/api/session'
import { $openPage } from '@/common/open_page'
import { offerSettings } from '@/common/permission'
import { getLocation } from '@/platform/location'
import { checkPermission } from '@/platform/permissions'
import type { PageRoute } from '@/routes'
import { openRoute, parseRoute, showToast, switchTab, system } from '@/runtime'
import { store } from '@/store'
import type { HomeButton } from '@/types/app'

const location = 'ACCESS_FINE_LOCATION'
const showTab = (linkUrl: string) => switchTab(parseRoute(linkUrl).path as PageRoute)

async function open({ linkUrl, isTab }: HomeButton) {
  try {
    await (isTab ? showTab(linkUrl) : openRoute(linkUrl))
  } catch (error) {
    const { message } = error as Error
    if (message.includes('tabbar page')) return showTab(linkUrl)
    const isOld = message.includes('is not found') || message.includes('is no tabbar')
    showToast(isOld ? '请更新至最新版本,才可使用此功能' : '页面打开失败')
  }
}

/** Riders are matched by distance. */
async function openMatching(action: HomeButton) {
  if (!store.isLogin) return startLogin()
  if (await checkPermission(location)) return open(action)
  if (system.platform === 'android') return $openPage.openPubPermission(location)
  if (!(await getLocation()).ok) await offerSettings('使用此功能需开启定位权限')
}

export const openQuickAction = (action: HomeButton) =>
  action.buttonName === '匹配摩友' ? openMatching(action) : open(action)
