import { cancelled } from '@/platform/phone_only'
import { shareToWechat } from '@/platform/share'
import { showLoading, showToast } from '@/runtime'
import { settings } from '@/settings'
import { getWxPreviewImageUrl } from './share'

interface Card {
  title: string
  summary: string
  /** On the web site: `point?id=71`. */
  path: string
  imageUrl?: string
}

/** Sends a page of the web site to a WeChat chat. */
export async function shareToChat({ title, summary, path, imageUrl }: Card) {
  const done = showLoading('即将跳转至微信')
  setTimeout(done, 5000)
  const result = await shareToWechat({
    scene: 'WXSceneSession',
    type: 'page',
    title,
    summary: summary.length > 100 ? summary.slice(0, 40) : summary,
    href: `https://${settings.webHost}/#/detail/${path}`,
    imageUrl: getWxPreviewImageUrl(imageUrl),
  })
  done()
  if (result.ok) showToast('分享成功')
  else if (result.code === cancelled) showToast('用户取消分享')
}
