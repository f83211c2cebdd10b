import { openMatching } from '@/common/places/matching'
import { openLink } from '@/common/open_link'
import { showToast } from '@/runtime'
import type { HomeButton } from '@/types/app'

async function open({ linkUrl }: HomeButton) {
  try {
    await openLink(linkUrl)
  } catch (error) {
    const isOld = (error as Error).message.includes('is not found')
    showToast(isOld ? '请更新至最新版本,才可使用此功能' : '页面打开失败')
  }
}

export const openQuickAction = (action: HomeButton) =>
  action.buttonName === '匹配摩友' ? openMatching(() => open(action)) : open(action)
