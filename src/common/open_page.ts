import { $api } from '@/api/api'
import { startLogin } from '@/api/session'
import { permissionGranted, permissionState } from '@/platform/permissions'
import type { PageRoute } from '@/routes'
import { openPage, showModal, showWeb, system } from '@/runtime'
import { settings } from '@/settings'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import { useAction } from './asking/action'
import { $db } from './db_api'
import { openAd } from './start/start_ad'

/** Which page shows which kind of content, and what it takes beside the id. */
const contentPages: Record<
  string,
  [route: PageRoute, ...takes: ('commentId' | 'shareCode' | 'initDate')[]]
> = {
  ARTICLE: ['pages/article-detail/article', 'commentId', 'initDate'],
  ARTICLE_VIDEO: ['pages/article-detail/article-video', 'initDate'],
  CIRCLE: ['pages/article-detail/circle-article', 'commentId', 'initDate'],
  CIRCLE_VIDEO: ['pages/article-detail/circle-short-video', 'commentId'],
  CIRCLE_ISSUE: ['pages/article-detail/circle-issue', 'commentId'],
  REVIEW: ['pages/article-detail/review'],
  MOTOR_POINT: ['pages/article-detail/point-detail'],
  SECOND: ['pages/article-detail/second-detail', 'initDate'],
  MOTOR_MODEL: ['pages/moto-lib/model-detail'],
  MOTOR_TEST: ['pages/moto-lib/model-test'],
  ARTICLE_ACTIVITY: ['pages/article-detail/active-web'],
  CIRCLE_BIG_ARTICLE: ['pages/article-detail/circle-article-big', 'commentId', 'initDate'],
  QUALITY: ['pages/article-detail/quality', 'commentId'],
  MOTOR_TEAM: ['pages/article-detail/team-detail'],
  MOTOR_LOTTERY: ['pages/article-detail/lottery-detail', 'shareCode'],
  STORE_ITEM: ['pages/moto-goods/goods-detail'],
  ORDER_REVIEW: ['pages/moto-goods/goods-review'],
}

/** The name of the id in the queries of those pages that don't call it `id`. */
const idKeys: Record<string, string> = { CIRCLE_VIDEO: 'articleId', STORE_ITEM: 'itemCode' }

export const hasContentPage = (kind: unknown): kind is string =>
  typeof kind === 'string' && Object.hasOwn(contentPages, kind)

function openArticle(
  id: Id,
  kind: string,
  listData?: object,
  shareCode?: string,
  commentId: Id = '',
) {
  if (hasContentPage(kind)) {
    const [route, ...takes] = contentPages[kind]!
    const query: Record<string, unknown> = { [idKeys[kind] ?? 'id']: id }
    if (takes.includes('commentId')) query.commentId = commentId
    if (takes.includes('shareCode')) query.shareCode = shareCode
    const data = takes.includes('initDate') ? { initDate: listData } : undefined
    void openPage(route, query, { animation: 'pop-in', data })
  }
  void $db.setBrowseArticleRecord(id, kind)
}

export interface ShareInfo {
  articleId: Id
  articleType: string
  shareImageUrl?: string
  shareTitle?: string
  shareContent?: string
}

export interface OperateInfo extends ShareInfo {
  /** Which operations the pop-up offers; without a list all that fit. */
  operateList?: string[]
  circleId?: Id
  isFavor?: boolean
  shareCode?: string
  showOperate?: boolean
  webUrl?: string
}

function openUserOperate({ operateList, showOperate = true, ...info }: OperateInfo) {
  const query = { ...info, showOperate }
  void openPage(
    'pages/common/modal/operate',
    operateList?.length ? { ...query, operateList } : query,
  )
}

const openSingleChat = useAction(async ({ wait }, toUserOpenId: string, secondId?: Id) => {
  if (!store.isLogin) return startLogin()
  const { code, data, message } = await wait($api.getSingleChatId({ toUserOpenId }))
  if (code !== 200) {
    void showModal({ title: '发起会话失败', content: message, showCancel: false })
    return
  }
  if (data) void openPage('pages/common/chat/single-chat', { conversationId: data, secondId })
})

/** Customer service, which may be shown the goods or the order that a rider asks about. */
function openServiceChat(about?: { goodsData: object } | { orderInfo: object }) {
  if (!store.isLogin) return startLogin()
  void openPage('pages/common/chat/service-chat', about)
}

/** True when the feature may go on; otherwise the permission's page opens. */
function openPubPermission(name: string): boolean {
  if (system.platform !== 'android' || permissionGranted(name)) return true
  // No permission helps then.
  if (permissionState(name) === 'off') return true
  void openPage('pages/common/pub-permission', { name })
  return false
}

function openMediaPermissions(): boolean {
  if (system.platform !== 'android') return true
  if (permissionGranted('READ_EXTERNAL_STORAGE') && permissionGranted('CAMERA')) return true
  void openPage('pages/common/pub-media-permission')
  return false
}

const openDocument = (title: string, path: string) => () =>
  showWeb(title, settings.webOrigin + encodeURI(path))

/** Opens the page of any thing by its id. */
export const $openPage = {
  openArticle,
  openLinkModelList: (modelList: object[]) =>
    void openPage('pages/common/modal/model-list', {}, { data: { modelList } }),
  openModelDetail: (id: Id, initDate?: object) =>
    void openPage(
      'pages/moto-lib/model-detail',
      { id },
      { animation: 'pop-in', data: { initDate } },
    ),
  openCircleDetail(id: Id) {
    void openPage('pages/moto-circle/detail', { id })
    void $db.setBrowseArticleRecord(id, 'MOTO_CIRCLE')
  },
  /** Riders who have deleted their account have no id, and no page. */
  openUserDetail(id?: string) {
    if (id) void openPage('pages/common/user/detail', { id })
  },
  openUserOperate,
  webOpenUserOperate: (info: ShareInfo & { webUrl: string }) =>
    void openPage('pages/common/modal/operate', { ...info }),
  openUserShare: (info: ShareInfo) => void openPage('pages/common/modal/share', { ...info }),
  openReport: (articleId: Id, articleType: string) =>
    void openPage('pages/common/report', { articleId, articleType }),
  openFeedBack: () => void openPage('pages/common/feedback'),
  openSearch: (keyword = '', searchClass = 0) =>
    void openPage(
      'pages/moto-search/search-home',
      { keyword, searchClass },
      { animation: 'fade-in' },
    ),
  openCustomImagePage: (
    imageUrl: string,
    title: string,
    animation: 'slide-in-right' | 'slide-in-bottom' | 'fade-in' | 'none' = 'slide-in-right',
  ) => void openPage('pages/common/custom-image-page', { imageUrl, title }, { animation }),
  openSingleChatBase: (openId: string) => openSingleChat(openId),
  openSingleChatSecond: (openId: string, secondId: Id) => openSingleChat(openId, secondId),
  openServiceChat,
  openPubPermission,
  openMediaPermissions,
  openPrivacyAgreementH5: openDocument('隐私政策', '/p1.html'),
  openUserAgreementH5: openDocument('用户协议', '/p2.html'),
  openDeletionAgreement: openDocument('注销协议', '/p3.html'),
  openSDkInfo: openDocument('第三方SDK接入目录', '/p5.html'),
  openConsumerAgreementH5: openDocument('消费者权益保障协议', '/消费者权益保障.html'),
  openStoreAgreementH5: openDocument('商家入驻协议', '/商家入驻协议.html'),
  openAd,
}
