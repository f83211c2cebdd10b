import { openMatching } from '@/common/matching'
import type { PageRoute } from '@/routes'
import { openRoute, parseRoute, showToast, switchTab } from '@/runtime'
import type { HomeButton } from '@/types/app'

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

export const openQuickAction = (action: HomeButton) =>
  action.buttonName === '匹配摩友' ? openMatching(() => open(action)) : open(action)
