/*
 * Shares a content item as a WeChat card, as copied text or through the system's own sheet. Each
 * way first asks `suffixFor`, which looks the item's type up in `kinds` and either gives the words
 * for the title or refuses with a notice. Only then is the link built, since `linkOf` relies on a
 * known type. `shareCard` also serves callers that have a card of their own.
 */
import { cancelled } from '@/platform/phone_only'
import { shareBySystem, shareToWechat } from '@/platform/share'
import { showLoading, showToast, tellMissing } from '@/runtime'
import { settings } from '@/settings'
import { useAction } from '../asking/action'
import { copyText } from '../texts/copy_text'
import { setClipboard2Passshare } from '../passshare'
import { withStyle } from '../texts/picture_style'
import { wait } from '../timing/wait'

type Way = 'wechat' | 'copy' | 'system'

/** Where a kind stands on the web, what follows its title, and a way in which it can't be shared. */
const kinds: Record<string, [path: string, suffix: string, except?: Way]> = {
  SECOND: ['second', ' - 二手车'],
  MODEL: ['model', ' - 车型信息', 'wechat'],
  MOTOR_MODEL: ['model', ' - 车型详情', 'system'],
  'REVIEW-CENTER': ['model-review', ' - 车型评分中心'],
  CIRCLE: ['circle', ' - 车友动态'],
  CIRCLE_ISSUE: ['circle-issue', ' - 车友问答', 'system'],
  MOTOR_TEST: ['model-test', ' - Quorvel实测', 'system'],
  REVIEW: ['review', ' - 评分详情', 'system'],
  ARTICLE: ['article', ' - 资讯'],
  ARTICLE_VIDEO: ['article-video', ' - 视频'],
  CIRCLE_VIDEO: ['circle-short-video', ' - 小视频', 'system'],
  CIRCLE_BIG_ARTICLE: ['circle-article-big', ' - 动态', 'system'],
  QUALITY: ['quality', ' - 质量反馈', 'system'],
  MOTOR_TEAM: ['team', ' - 组队详情', 'system'],
  MOTOR_LOTTERY: ['goods-lottery', '', 'system'],
  STORE_ITEM: ['goods', ' - 商品详情', 'system'],
  ARTICLE_ACTIVITY: ['', ' - 活动详情', 'system'],
}

export interface ShareItem {
  articleId: number | string
  articleType?: string
  shareImageUrl?: string
  shareTitle?: string
  shareContent?: string
  /** Address of an activity's own page. */
  webUrl?: string
  shareCode?: string
}

/** A page of the web site: `point?id=71`. */
export const webPage = (path: string) => `https://${settings.webHost}/#/detail/${path}`

/**
 * An address or code pasted together from a missing value arrives as the word "undefined" and
 * counts as empty.
 */
const given = (text?: string) => (text === 'undefined' ? '' : (text ?? ''))

function linkOf({ articleId, articleType = 'ARTICLE', webUrl = '', shareCode }: ShareItem) {
  // An activity brings its whole address, so neither the id nor the share code is added.
  if (articleType === 'ARTICLE_ACTIVITY') return webUrl
  // Empty without a code, otherwise "&shareCode=" and the code.
  const code = given(shareCode) && `&shareCode=${shareCode}`
  // A type outside `kinds` would throw here, so `suffixFor` has to come first. A MODEL with id 71
  // gives "model?id=71".
  return webPage(`${kinds[articleType]![0]}?id=${articleId}${code}`)
}

/** The small picture of a WeChat card. */
export function getWxPreviewImageUrl(address?: string) {
  if (!given(address)) return `${settings.fileOrigin}/logo/logo216.png`
  if (address!.includes('!square120')) return address!
  // `withStyle` replaces only what follows a "!", so a bare address gets one first: "a.jpg" and
  // "a.jpg!big" both end as "a.jpg!preview_w250".
  return withStyle(address!.includes('!') ? address! : `${address}!`, 'preview_w250')
}

const logo = `https://${settings.mobileWebHost}/static/logo.png`

/** WeChat doesn't tell of every end, so nobody waits for long. */
export const answeredSoon = (shared: Promise<unknown>) => Promise.race([shared, wait(5000)])

export type WechatScene = 'WXSceneSession' | 'WXSceneTimeline'

export interface WechatCard {
  title: string
  summary: string
  /** Address of the page that it opens. */
  href: string
  imageUrl?: string
}

export async function shareCard(
  { title, summary, href, imageUrl }: WechatCard,
  scene: WechatScene = 'WXSceneSession',
  notice = '分享中...',
) {
  const done = showLoading(notice)
  // A summary of up to 100 characters goes whole; a longer one is cut to its first 40.
  const shared = shareToWechat({
    scene,
    type: 'page',
    title,
    summary: summary.length > 100 ? summary.slice(0, 40) : summary,
    href,
    imageUrl: getWxPreviewImageUrl(imageUrl),
  })
  // Hangs on the share itself, not on the shortened wait, so the rider is still told of a result
  // that comes after the loading notice has gone.
  void shared.then((result) => {
    if (result.ok) showToast('分享成功')
    else if (result.code === cancelled) showToast('用户取消分享')
    else if (!tellMissing(result)) console.log('分享失败', result.message)
  })
  // Ends with the share or after 5 seconds, whichever is first, so the loading notice can't stay
  // for good.
  await answeredSoon(shared)
  done()
}

/** Shares one content item: `const { shareWeixin, shareCopy, shareBase } = useShare(() => props)` */
export function useShare(item: () => ShareItem) {
  /** The words after the item's title; nothing, and a notice, when it can't be shared in this way. */
  function suffixFor(way: Way) {
    const { articleType = 'ARTICLE' } = item()
    // `hasOwn` keeps names that every object inherits, such as "toString", from passing for a
    // kind.
    if (Object.hasOwn(kinds, articleType)) {
      const [, suffix, except] = kinds[articleType]!
      // MODEL excepts "wechat", so it can be copied but not sent as a card. The suffix may be
      // empty, as for MOTOR_LOTTERY, so callers must compare with undefined and not test for a
      // falsy value.
      if (except !== way) return suffix
    }
    showToast('不支持分享的内容')
  }

  const shareWeixin = useAction(async (_, scene: WechatScene = 'WXSceneSession') => {
    if (suffixFor('wechat') === undefined) return
    const { shareTitle = '', shareContent = '', shareImageUrl = logo } = item()
    await shareCard(
      { title: shareTitle, summary: shareContent, href: linkOf(item()), imageUrl: shareImageUrl },
      scene,
    )
  })

  async function shareCopy() {
    const suffix = suffixFor('copy')
    if (suffix === undefined) return
    const { articleId, articleType, shareTitle = '' } = item()
    // These have a clipboard text of their own, made from the id and the title, and skip the link
    // below.
    if (articleType === 'SECOND') return setClipboard2Passshare(articleId, shareTitle)
    // Titles of models have it already.
    const title = shareTitle.endsWith(suffix) ? shareTitle : shareTitle + suffix
    await copyText(`${title}\n${linkOf(item())}`, '已复制到剪贴板')
  }

  async function shareBase() {
    const suffix = suffixFor('system')
    if (suffix === undefined) return
    const { shareTitle = '' } = item()
    // The share code is blanked, so links that go through the system's sheet don't carry it.
    const url = linkOf({ ...item(), shareCode: '' })
    const result = await shareBySystem({ text: shareTitle + suffix, url })
    // The rider gets no notice here; a sheet that was cancelled or failed is only logged.
    if (!result.ok) console.log('分享失败', result.message)
  }

  return { shareWeixin, shareCopy, shareBase }
}
