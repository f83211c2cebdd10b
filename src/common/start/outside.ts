import { $openApi } from '@/api/open_api'
import { readClipboard, writeClipboard } from '@/platform/clipboard'
import { setBadge } from '@/platform/badge'
import { showNotification, type PushMessage } from '@/platform/push'
import { openPage, system, topPage } from '@/runtime'
import { store } from '@/store'
import { syncUnReadMessage } from '../notify'
import { PAGE_BLACK_LIST } from './page_black_list'
import { followLink } from '../open_link'
import { $openPage } from '../open_page'
import { noticeNewDay } from '../asking/second_chance'
import { closeAd, isAdAllowed } from './start_ad'

const later = (ms: number, act: () => unknown) => setTimeout(act, ms)
const isQuietPage = () => PAGE_BLACK_LIST.includes(topPage()?.route ?? '')

interface PushPayload {
  /** Android hands over the fields of a message as text. */
  pathType: number | string
  type?: string
  linkId?: string | number
  linkUrl?: string
}

function parse<T>(text: unknown): T | undefined {
  if (typeof text !== 'string') return text as T
  try {
    return JSON.parse(text)
  } catch {
    console.warn('no JSON', text.length)
  }
}

/** The text with which a shared link opened the app; taken once. */
let launchText = ''
export const setLaunchText = (text: string) => (launchText = text)

/** On iPhones a link comes just after the app has been shown. */
export function openLaunched(text: string) {
  setLaunchText(text)
  quickOpenArticle()
}

interface SharedLink {
  articleId?: number | string
  articleType?: string
  shareCode?: string
}

export function quickOpenArticle() {
  const text = launchText
  launchText = ''
  if (!text) return
  const link = parse<SharedLink>(text)
  // Without a link the phone hands over an empty record.
  if (!link?.articleId) return
  closeAd()
  later(600, () => {
    const { articleId, articleType = '', shareCode } = link
    const code = shareCode === 'undefined' ? '' : shareCode
    if (code && topPage()?.route === 'pages/article-detail/lottery-detail') void getHelpData(code)
    else $openPage.openArticle(articleId!, articleType, undefined, code)
  })
}

const refusedShareCodes = new Set<string>()
/** Answers that refuse the share code itself; others speak of the server or the login. */
const refusals = [402, 404]

export async function checkClipboard() {
  const text = await readClipboard()
  const code = /#([0-9a-zA-Z]{8})#/.exec(text)?.[1]
  if (!code || refusedShareCodes.has(code)) return
  const found = await getHelpData(code, true)
  if (found && (await readClipboard()) === text) await writeClipboard('')
}

/**
 * Opens the lottery help pop-up for a share code; tells whether the code was good. `isShareCode`: it
 * was on the clipboard, so the pop-up leads on to the lottery.
 */
export async function getHelpData(shareCode: string, isShareCode?: true) {
  if (isQuietPage()) return false
  const { code, data } = await $openApi.motorLottery.getPassshareInfo({ code: shareCode })
  closeAd()
  if (code !== 200) {
    if (refusals.includes(code)) refusedShareCodes.add(shareCode)
    return false
  }
  later(600, () =>
    openPage('pages/common/popup-lottery-help', { data: { ...data, shareCode }, isShareCode }),
  )
  return true
}

function openPushed({ pathType, type = '', linkId = '', linkUrl = '' }: PushPayload) {
  if (Number(pathType) === 2) return followLink(linkUrl)
  if (Number(pathType) !== 1) return
  switch (type) {
    case 'SINGLE_CHAT':
      return openPage('pages/common/chat/single-chat', { conversationId: `C2C${linkId}` })
    case 'GROUP_CHAT':
      return openPage('pages/common/chat/group-chat', {
        conversationID: `GROUP${linkId}`,
        showTeamInfo: true,
      })
    case 'NOTIFY_SYS':
      return openPage('pages/common/message/message-system')
    case 'STORE_ORDER':
      return openPage('pages/moto-order/order-detail', { orderNumber: linkId })
    case 'STORE_SALE_SERVICE':
      return openPage('pages/moto-order/order-aftersale-detail', { serviceNumber: linkId })
    default:
      return $openPage.openArticle(linkId, type)
  }
}

/** A tapped push message. */
export function pushDataExecute(message: PushMessage) {
  console.log('点击通知信息')
  closeAd()
  const payload = parse<PushPayload>(message.payload)
  if (!payload || isQuietPage()) return
  later(1000, () => openPushed(payload))
}

/** An iPhone hands over the notice itself, Android a text that holds it. */
function noticeIn({ type, payload, content }: PushMessage) {
  if (system.platform === 'ios') return type === 'receive' ? (payload as PushMessage) : undefined
  const notice = parse<PushMessage>(content)
  return notice?.type === 'notification' ? notice : undefined
}

/** A push message that arrives while the app is in front becomes a local notification. */
export function transmissionDataExecute(message: PushMessage) {
  console.log('收到在线通知', system.platform)
  const notice = noticeIn(message)
  if (!notice) return
  const { title = '', body = '', payload } = notice
  const text = typeof payload === 'string' ? payload : JSON.stringify(payload)
  void showNotification({ title, body, payload: text })
}

export function onAppShow() {
  setBadge(0)
  console.log('App Show')
  noticeNewDay()
  quickOpenArticle()
  later(500, () => (isAdAllowed() ? $openPage.openAd() : console.log('非直开app不弹广告')))
  later(2000, () => syncUnReadMessage().catch(() => {}))
  checkClipboard().catch((error) => console.log('clipboard', error))
}

export function onAppHide() {
  console.log('App Hide')
  const { interactCount, imCount } = store.unReadMessage
  setBadge(interactCount + imCount)
}
