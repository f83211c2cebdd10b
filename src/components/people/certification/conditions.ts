/*
 * Turns what the server knows of a rider into the checks shown before an application. Each check
 * joins its wording with whether it is met and the page where an unmet one can be settled. All
 * three are built on every call and then handed out by kind: 1 gets all of them, 2 only the real
 * name.
 */
import type { PageRoute } from '@/routes'
import type { UserCertCondition } from '@/types/user'

export interface Condition {
  title: string
  text: string
  icon: string
  isVerify: boolean
  noVerifyText: string
  linkPage: PageRoute
}

/** The conditions under which a person or a firm may apply. */
export function conditionsOf(told?: UserCertCondition): Record<1 | 2, Condition[]> {
  const { minArticleCount, minLevelCount } = told ?? {}
  const realName: Condition = {
    title: '实名认证',
    text: '需完成账号实名认证',
    icon: '\ue762',
    isVerify: !!told?.idCardIsVerify,
    noVerifyText: '去实名',
    linkPage: 'pages/common/user/user-realname-verify',
  }
  // Both counts must reach their minimum: with 5 and 1 asked for, 6 articles but no 精华帖 leave it
  // unmet.
  const works: Condition = {
    title: `发布过作品>${minArticleCount ?? 5}个`,
    text: told
      ? `发布篇${minArticleCount}篇图文/视频，${minLevelCount}篇精华帖`
      : '发布一篇图文/视频/',
    icon: '\ue760',
    isVerify:
      !told ||
      (told.pubArticleCount >= told.minArticleCount && told.pubLevelCount >= told.minLevelCount),
    noVerifyText: '去发布',
    linkPage: 'pages/article-pub/circle-article',
  }
  const phone: Condition = {
    title: '绑定手机号',
    text: '为账户绑定手机号',
    icon: '\ue75f',
    isVerify: !!told?.phoneStatus,
    noVerifyText: '去绑定',
    linkPage: 'pages/common/login/login-bind-phone',
  }
  return { 1: [realName, works, phone], 2: [realName] }
}
