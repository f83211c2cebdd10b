import { $openApi } from '@/api/open_api'
import { rewardKey } from '@/api/sign'
import { store } from '@/store'

/** Asks for the reward of a share, whatever became of the share itself. */
export async function addGold(select: 'SHARE_ARTICLE' | 'SHARE_MOTOR_CP' = 'SHARE_ARTICLE') {
  if (!store.isLogin) return
  const { code } = await $openApi.user.addGold({ secKey: rewardKey(), select })
  console.log('分享奖励', code)
}
