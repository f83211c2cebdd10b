import { getWxPreviewImageUrl } from '@/common/user_operate/share'
import { cancelled } from '@/platform/phone_only'
import { shareToWechat } from '@/platform/share'
import { showLoading, showToast } from '@/runtime'
import { settings } from '@/settings'
import type { MotorPointDetail } from '@/types/point'
import { remarkText } from '../remark'

/** Sends the point's web page to a WeChat chat. */
export async function sharePoint({
  name,
  articleId,
  remark,
  masterImageList,
  motorLocation: { city = '', district = '' },
}: MotorPointDetail) {
  const summary = `位置：${city}${district}\n介绍：${remarkText(remark)}`
  const done = showLoading('即将跳转至微信')
  setTimeout(done, 5000)
  const result = await shareToWechat({
    scene: 'WXSceneSession',
    type: 'page',
    title: `【${name}】我分享了一个摩托车打卡点`,
    summary: summary.length > 100 ? summary.slice(0, 40) : summary,
    href: `https://${settings.webHost}/#/detail/point?id=${articleId}`,
    imageUrl: getWxPreviewImageUrl(masterImageList?.[0]),
  })
  done()
  if (result.ok) showToast('分享成功')
  else if (result.code === cancelled) showToast('用户取消分享')
}
