import { $api } from '@/api/api'
import { now } from '@/platform/clock'
import { device } from '@/platform/info'
import { missing } from '@/platform/phone_only'
import { launchMiniProgram } from '@/platform/share'
import { openPage, showToast, storage, system } from '@/runtime'
import { settings } from '@/settings'
import { formatCount } from './texts/format_count'
import { $openPage } from './open_page'

const tabNames = {
  ARTICLE: '文章',
  ARTICLE_VIDEO: '视频',
  CIRCLE: '动态',
  CIRCLE_VIDEO: '小视频',
  REVIEW: '评分',
  ROUTE: '路书',
  SECOND: '二手车',
  MOTOR_MODEL: '车型',
  CIRCLE_ISSUE: '问答',
  QUALITY: '质量反馈',
  MOTOR_TEAM: '组队',
  STORE_ITEM: '商品',
}

/** A tab that lists one kind of content. */
export interface ContentTab<Row = any> {
  name: string
  /** The kind. */
  select: string
  data: Row[]
  /** A first answer has arrived. */
  init: boolean
  /** The page to ask for next. */
  page: number
  nomore?: boolean
}

interface Rows<Row> {
  contentList?: Row[]
  dataList?: Row[]
  commentList?: Row[]
}

const isTabKey = (key: string): key is keyof typeof tabNames => Object.hasOwn(tabNames, key)

/** Takes one page of rows into a tab. */
function updataTabBase<Row>(
  tab: ContentTab<Row>,
  data: Rows<Row>,
  list?: { refreshSucc: () => void },
) {
  const rows = data.commentList ?? data.dataList ?? data.contentList ?? []
  if (rows.length) {
    tab.data = tab.page === 1 ? rows : [...tab.data, ...rows]
    tab.page++
    list?.refreshSucc()
  }
  tab.nomore = !rows.length
  tab.init = true
}

/** Offers a newer version of the app; by hand also one that was skipped before. */
async function checkVersion(byHand = false) {
  const { code, data } = await $api.checkVersion({
    channel: system.platform === 'ios' ? 'ios' : settings.channel,
    versionNumber: device.versionCode,
  })
  if (code !== 200) return
  if (!data || data.versionNumber <= device.versionCode) {
    if (byHand) showToast('已经是最新版本咯')
    return
  }
  if (!byHand && storage.get('APP_IGNORE_VERSION') === data.versionNumber) return
  await openPage('pages/common/modal/update', {}, { data: { ...data } })
}

const hour = 3_600_000

/** Opens the safety notice of the second-hand market: three times in all, an hour apart. */
function checkSecondSafe() {
  const { count, time } = storage.get('CHECK_SAFE_MODAL') ?? { count: 0, time: -Infinity }
  if (count >= 3 || now() - time <= hour) return
  storage.set('CHECK_SAFE_MODAL', { count: count + 1, time: now() })
  setTimeout(() => openPage('pages/common/modal/second-safe', {}, { animation: 'none' }), 500)
}

async function openMiniProgram(id: string, path: string) {
  const result = await launchMiniProgram(id, path)
  if (result.ok) return
  console.log('小程序', result.message)
  if (result.code === missing) showToast('跳转失败', { icon: 'error' })
}

export const articleBase = {
  dataFormatter: (count: number) => formatCount(count, 1000),
  /** px that the bar at the foot of an iPhone takes. */
  getSafeHeight: () => (system.platform === 'ios' && system.height / system.width > 1.78 ? 34 : 0),
  getTabsByKeys: (keys: string[]): ContentTab[] =>
    keys
      .filter(isTabKey)
      .map((key) => ({ name: tabNames[key], select: key, data: [], init: false, page: 1 })),
  updataTabBase,
  checkVersion,
  checkSecondSafe,
  openMiniProgram,
  openUserInfo: (openId?: string) => $openPage.openUserDetail(openId),
  /** Without the 市 at its end; cut any shorter it may name another place. */
  getCityName: (name: string) => name.replace(/市$/, ''),
  getBrowseArticleRecord: (id: number | string, kind: string) =>
    storage.get('MOTO_BROWSE_ARTICLE_RECORD_LIST')?.includes(`${kind}-${id}`) ?? false,
}
