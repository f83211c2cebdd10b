import type { KeptForm } from './types/kept_form'
import type { PageRoute } from './routes'
import type { ExpressCompany, ReturnParcel } from './types/after_sale'
import type { FormerChatDraft, ImMessage, UnsentMessage } from './types/chat'
import type { CircleRow } from './types/circle'
import type { ReplyLink, UnsentComment } from './types/content'
import type { Id, Row } from './types/envelope'
import type { PrizeAddress } from './types/lottery'
import type { TypeChoice, VersionChoice } from './types/model'
import type { Amount, ChosenAddress } from './types/order'
import type { Draft, PhoneDraft } from './types/post'
import type { UserInfo } from './types/user'
import type { ServiceShopInfo } from './types/service'
import type { Visit } from './types/visit'

/** A change of a like or favourite count, as the server confirmed it. */
export interface CountChange {
  articleId: Id
  articleType: string
  /** Absent where the sender doesn't know it. */
  count?: number
}

/** The content whose comments an event is about; without one it is meant for the page in front. */
interface CommentHome {
  articleId?: Id
  articleType?: string
}

export interface ReplyTarget extends CommentHome, ReplyLink {
  replyCommentPlaceholder?: string
}

export interface SentComment extends CommentHome, ReplyLink {
  commentId: number
  province?: string
  content: string
  previewCommentImage?: string
  userLevel?: number
  motorCert?: unknown
}

export interface CityInfo {
  name: string
  /** '000000' is the whole country. */
  adcode: string
  cityName?: string
  cityAlias?: string
  /** GCJ-02 */
  latitude?: number | null
  longitude?: number | null
}

export interface ChosenModel {
  modelId: number
  modelName: string
  brandName?: string
  modelImageUrl?: string
  [field: string]: unknown
}

/** Global events and what they carry. */
export interface Events {
  // The app
  login: []
  logout: []
  /** What the screen shows may no longer be true, so it is asked for again. */
  screenOutdated: []
  /** The app has come back on another day than that on which its pages were loaded. */
  dayChanged: []
  unReadTotal: []

  // Contents and people
  setLike: [CountChange]
  delLike: [CountChange]
  setFavor: [CountChange]
  delFavor: [CountChange]
  /** itemCode of the style, and whether the rider wants to keep it. */
  setGoodsFavor: [itemCode: Id, isFavor: boolean]
  /** openId of the person followed, or no longer followed. */
  heedUser: [string]
  cancelHeedUser: [string]
  /** id of what the rider has published, anew or again. */
  contentPublished: [Id]
  /** id and kind of the content that was deleted. */
  delectArticle: [id: Id, type: string]
  /** The rider asked a question, rewrote one, or adopted an answer. */
  questionsChanged: []
  /** The rider joined a circle, or left one. */
  ownCirclesChanged: []
  'article-toolbar_settingSendComment': [ReplyTarget]
  'article-comment_setComment': [SentComment]
  'cell-video-play': [id: Id]
  'cell-video-rm': [id: Id]
  shareWithImage: []
  /** id of the riding team that the rider wants to leave. */
  EXIT_TEAM: [Id]
  /** id of a riding team that was edited, joined or left. */
  teamChanged: [Id]

  // What pickers answer
  chooseCitys: [CityInfo]
  selectCity: [CityInfo]
  select_model: [ChosenModel]
  select_motor: [ChosenModel & TypeChoice]
  onChooseModel: [VersionChoice]
  acceptDataFromOpenerPage: [Row]
  chooseLocation: [Row]
  chooseCircle: [CircleRow]
  selectPoint: [{ pointId: number; name: string }]
  select_savor: [Row]
  chooseExpressCompany: [ExpressCompany]
  /** Item codes. */
  addGoodPk: [string[]]
  ORDER_SELECT_ADDRESS: [ChosenAddress]
  ORDER_SERVICE_LIST_ADDRESS_CHANGE: [Row]
  SWITCH_SERVICE_GOODS: [Row]
  'delivery-address-change': [PrizeAddress]

  // Addresses
  USER_ADDRESS_EDIT: [ChosenAddress]
  editAddressSuccess: []

  // Cart and orders
  /** The store in which an order is to be done. */
  serviceStoreChosen: [ServiceShopInfo]
  SHOP_CAR_REFRESH: []
  /** New orders exist, or may exist. */
  ORDER_PLACED: []
  ORDER_LIST_PAY_SUCCESS: [orderNumber: string]
  /** All orders of one purchase were paid at once; nobody has named them. */
  severalOrdersPaid: []
  /** An unpaid order was cancelled, or its time is up. */
  ORDER_LIST_CLOSE: [orderNumber: string]
  ORDER_LIST_DELETE: [orderNumber: string]
  /** A page has learnt the present state of an order, or of an after-sale case. */
  ORDER_LIST_STATE: [orderNumber: string, status: number, payPrice?: Amount]
  /** Something was done to an order, or it has another state than was known: tabs may lack it or have it in vain. */
  orderMoved: [orderNumber: string, status: number]
  ORDER_LIST_AFTER_SALE_STATE: [serviceNumber: string, status: string]
  ORDER_LIST_COMPLETE: [string]
  ORDER_LIST_REVIEW_PUB: [orderNumber: string, orderSubId: Id]
  ORDER_LIST_AFTER_SALE_APPLY: [string]
  ORDER_LIST_AFTER_SALE_CANCEL: [serviceNumber: string]
  /** The buyer named the parcel with which goods go back, or tried to. */
  ORDER_AFTER_SALE_REFRESH: [ReturnParcel]

  // Messages
  /** A message came in; the name ends with its conversation's id. */
  [received: `newMessage${string}`]: [ImMessage]
  /** The service has the rider's own message. */
  [sent: `ownMessage${string}`]: [ImMessage]
  /** The other side has read it. */
  [read: `readMessage${string}`]: [ImMessage]
  messageListUpdate: []
  /** The connection was lost for a while. */
  messagesMissed: []

  // Drafts and editors
  /** A draft was published; the tab is that of the drafts box. */
  pubDraftArticle: [tab: number, draftId: Id, draftData: string]
  /** Deleted in a drafts box. */
  draftsDeleted: [draftIds: string[]]
  /** The server has the newest text of a draft. */
  draftSaved: [draftId: Id]
  /** A draft is written on; `editor` is the id of the page. */
  draftChanged: [draftId: Id, draftData: string, editor: number]
  pubCourseChooseImage: [{ url: string }[]]
  /** The rider has checked in at that point. */
  POINT_SIGN_STATUS: [status: 1, pointId: number]
  /** The rider has scored that point, or may have checked in there. */
  pointVisited: [pointId: number]
  /** The rider has sent in a section of that point. */
  pointEdited: [pointId: Id]
}

/** Keys of the key-value store and what they hold. */
export interface Stored {
  // The app
  formBehindCamera: KeptForm
  token: string
  userInfo: UserInfo
  tim_token: string
  /** Never written; removed at logout for installations that still have it. */
  type: unknown
  SSL_CERTIFICATE: { serverCert: string; expireTimeStamp: number }[]
  INIT_PUSH_CHANNEL_REGISTER: boolean
  LAST_AD_TIME: number
  APP_VERSION_CODE: string
  APP_IGNORE_VERSION: number
  'home-button-and-tab': Row
  CHECK_SAFE_MODAL: { count: number; time: number }
  CHECK_USER_INIT: boolean
  /** Until when no further SMS code can be asked for, ms. */
  'sms-code': number
  personalized_recommendations: boolean
  /** Not in the database yet. */
  waitingVisits: Visit[]
  /** Path of the local copy of a picture, by its address. */
  [cached: `cached-image${string}`]: string

  // Permissions
  INIT_PERMISSION_LOCATION: boolean
  SERVICE_INIT_PERMISSION_LOCATION: boolean
  deniedAlways: string[]
  INIT_SCAN_CODE: boolean

  // Search and cities
  searchHistory: string[]
  HISTORY_SELECT_CITY_LIST: CityInfo[]
  HISTORY_SELECT_CITY_CIRCLE: CityInfo
  HISTORY_SELECT_CITY_POINT: CityInfo
  HISTORY_SELECT_CITY_SERVICE: CityInfo

  // Contents, circles and people
  /** What stands in the fields of chats, by rider and conversation. */
  chatDrafts: Record<string, string | FormerChatDraft>
  unsentMessages: UnsentMessage[]
  /** By rider and what is answered. */
  commentDrafts: Record<string, UnsentComment>
  /** Drafts of which the server lacks the newest text, by key. Earlier versions nested some fields in `draft`. */
  unsentDrafts: Record<string, PhoneDraft & { draft?: Draft }>
  CIRCLE_NAME_LIST: string[]
  'jump-circle-type': string
  USER_NAME_LIST: string[]

  // Models
  /** Version ids chosen for comparison, newest first. */
  pkMotoIdList: number[]
  BRAND_LIST_FUEL: string
  BRAND_LIST_ELECTRIC: string
  /** Reviews that were read, as kind-id. */
  MOTO_BROWSE_ARTICLE_RECORD_LIST: string[]
  /** Leads past the choice of a version to the editor of ratings. */
  MOTOR_REVIEW_REQUEST: unknown

  // Goods
  couponRecommendTime: number
  SHOPPING_CART_COUNT: number
  /** An order whose rider hasn't learnt yet what became of it. */
  orderInDoubt: { openId?: string; orderNumber?: string }

  // Riding
  /** Drafts of new riding teams, by rider. */
  team_cache: Row
  /** Changes to riding teams that aren't published yet, by team. */
  team_edits: Record<string, Row>
}

interface TabItem {
  route: PageRoute
  text: string
  icon: string
  activeIcon: string
}

export const tabBar: readonly TabItem[] = (
  [
    ['pages/main/home', '首页', 'homes', 'homes_active'],
    ['pages/main/circle', '圈子', 'circles', 'circles_active'],
    ['pages/main/lib', '选车', 'motos', 'motos_active'],
    ['pages/moto-goods/mall', '商城', 'tabbar_icon_goods', 'tabbar_icon_goods_pre'],
    ['pages/main/my', '我的', 'mys', 'mys_active'],
  ] as const
).map(([route, text, icon, activeIcon]) => ({
  route,
  text,
  icon: `/static/ui/v2/tab/${icon}.png`,
  activeIcon: `/static/ui/v2/tab/${activeIcon}.png`,
}))

/** The place of 我的 in the tab bar, which shows the number of unread messages. */
export const myTab = 4
