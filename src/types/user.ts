import type { Id, Row } from './envelope'

/** The owner's badge of a rider's main vehicle. */
export interface OwnerBadge {
  modelId?: number
  brandLogo: string
  brandName: string
  modelName: string
}

/** The logged-in user. */
export interface UserInfo {
  openId: string
  /** Names him as `openId` does in the records of contents. */
  uuid?: string
  nickName: string
  avatarUrl: string
  /** 1 male, 2 female. */
  gender: number
  /** yyyy-mm-dd */
  birthdayStr: string
  remark: string
  bgImageUrl?: string
  phoneNumber?: string
  /** Set while a phone number, or a WeChat account, is bound. */
  phoneLogin?: unknown
  wxLogin?: unknown
  /** The real-name check has been passed. */
  isOaCert?: boolean
  userLevel?: number
  userCertType?: number
  /** 3 sells parts. */
  type?: number
}

/** The short record of a user beside what he wrote. */
export interface Author {
  openId: string
  name: string
  avatarUrl: string
  gender?: number
  userLevel?: number
  /** 1 a person, 2 a firm. */
  userCertType?: number
  /** The viewer follows this user. */
  isHeed?: boolean
  motorCert?: OwnerBadge
}

/** A user in a list of people. */
export interface ListedUser {
  openId: string
  nickName: string
  avatarUrl: string
  fansCount?: number
  isHeed?: boolean
}

/** A public profile. */
export interface UserData extends ListedUser {
  bgImageUrl: string
  gender: number
  age?: number
  birthdayStr?: string
  remark: string
  ipAddress?: string
  userLevel: number
  userCertType: number
  userCertRemark?: string
  motorCert?: OwnerBadge
  heedCount: number
  fansCount: number
  likeCount: number
  interestList?: number[]
  motorCertInfoList?: MotorCertInfo[]
}

/** One vehicle of a garage. */
export interface MotorCertInfo {
  motorCertId: number
  modelId: number
  brandName: string
  modelName: string
  brandLogo?: string
  preViewImageUrl: string
  /** The number plate. */
  registerNumber?: string
  /** The frame number, once it is certified. */
  modelVin?: string
  /** 0 not certified, 2 under review, 3 rejected. */
  status: number
  /** Why it was rejected. */
  prompt?: string
  isMaster?: boolean | number
  wechatGroupQrCode?: { uuid: string; name?: string }
  circleId?: number
  circleMemberCount?: number
  circleArticleCount?: number
  circleTopArticles?: Row[]
}

export interface MotorCertForm {
  modelId: Id
  /** Updates this vehicle instead of adding one. */
  motorCertId?: Id
  registerImage?: string
  registerNumber?: string
  /** The frame number. */
  modelVin?: string
}

/** What the rider has told of a vehicle. */
export interface MotorCertEntry extends Omit<MotorCertForm, 'motorCertId'> {
  modelId: number
  brandName: string
  modelName: string
}

export interface Profile {
  nickName?: string | null
  avatarUrl?: string | null
  gender?: number | null
  birthdayStr?: string | null
  remark?: string | null
}

/** A follow or fan; likes also name the content. */
export interface FollowRow {
  /** Absent once he has deleted his account. */
  author?: Author
  time: string
  isRead: boolean
  articleId?: number
  articleType?: string
  articleStatus?: number
  articleImageUrl?: string
}

/** What somebody did that concerns the rider. */
export interface InteractItem extends FollowRow {
  /** HEED, LIKE, COMMENT, COMMENT_REPLY or LIKE_COMMENT */
  interactType: string
  commentId?: number
  commentContent?: string
  previewCommentImage?: string
  commentIsLike?: boolean
  /** The rider's own comment that was answered. */
  replyCommentContent?: string
  replyCommentImage?: string
}

/** A notice that the server keeps for the rider. */
export interface NotifyItem {
  title: string
  content: string
  time: string
  previewImage?: string
  /** 1 opens the content, 2 the page `linkUrl`. */
  pathType?: number
  linkUrl?: string
  articleId?: number
  articleType?: string
  /** Who sent it. */
  author?: Author
}

export interface UserTask {
  taskName: string
  taskInfo: string
  taskButton: string
  /** 1 a page, 2 a tab page. */
  taskPathType: number
  taskPathUrl: string
  taskIsFinish: boolean
  isFinishCount: number
  limitCount: number
  limitTimeUnit: 'DAY' | 'UNLIMITED'
  exp: number
  gold: number
  day: string
}

export interface SignInPreview {
  /** Days of the streak, today first, and their points. */
  signInDayList?: number[]
  signInGoldList?: number[]
  myGold: number
  signInCount: number
  todaySingIn: boolean
}

/** A change of the rider's points and of his growth value. */
export interface GoldChange {
  /** What for. */
  goldAndExpOperName: string
  createTimeStr: string
  gold: number
  exp: number
}

export interface Privilege {
  privilege: string
  limitCount: number
}

export interface AllLevels {
  /** In their order, each with the growth value at which it begins. */
  allLevelPrivilege?: {
    exp: number
    /** The server has both spellings. */
    privileges?: { privilege?: string; privialge?: string; limitCount: number }[]
  }[]
  allPrivileges?: { privilegeName: string; privilegeType: string }[]
}

/** What a rider has published and how it was received, as worded by the server. */
export interface PubStatistics {
  userInfo: { avatarUrl: string; name: string }
  circleArticleCountStr?: string
  circleIssueCountStr?: string
  circleVideoCountStr?: string
  reviewCountStr?: string
  likeCountStr?: string
  fansCountStr?: string
  browseCountStr?: string
  commentCountStr?: string
}

/** A user's personal or enterprise certification, and what it takes. */
export interface UserCertCondition {
  isCert: boolean
  userCertType: number
  /** 0 none, 1 certified, 2 in review, 3 refused. */
  userCertStatus: number
  userCertClass: Id
  userCertName: string
  userCertId: Id
  authImages?: string[]
  businessRegister: string
  prompt: string
  idCardIsVerify: boolean
  phoneStatus: boolean
  minArticleCount: number
  minLevelCount: number
  pubArticleCount: number
  pubLevelCount: number
}

export interface UserCertForm {
  certType: number
  certClass: Id
  certName: string
  authImages: string[]
  businessRegister?: string
  userCertId: Id
}
