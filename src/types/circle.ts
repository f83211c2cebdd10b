import type { ContentCard } from './card'
import type { Id } from './envelope'
import type { ReleaseCard, Topic } from './content'
import type { MotorPointCard, TeamData } from './riding'
import type { Author } from './user'

/** A circle's own page. */
export interface CircleData {
  circleId: number
  circleName: string
  /** 1 has five content tabs. */
  circleClass: number
  bgImageUrl: string
  remark: string
  isJoin: boolean
  isMaster: boolean
  joinDayCount: number
  memberCount: number
  myRankModel?: { rankValue: number }
  master?: Author
  modelId?: number
  circleTopArticleList?: Pick<ReleaseCard, 'id' | 'type' | 'title'>[]
  wechatGroupQrCode?: { uuid: string; name: string }
}

/** A circle in a list. */
export interface CircleRow {
  circleId: number
  circleName: string
  imageUrl: string
  masterName?: string
  memberCount?: number
  isJoin?: boolean
  modelId?: number
  /** 1: taken from the ids that were asked for. */
  type?: number
  circleClass?: number
  issueCount?: number
}

/** A post in the hands of its circle's owner. */
export interface ManagedPost {
  circleId: Id
  articleId: Id
  articleType: string
}

export interface CircleField {
  resKey: string
  resValue: string
  /** 1 editable, 2 under review. */
  status: number
}

export interface RankedMember {
  member?: Author
  /** What he has contributed, as it is shown. */
  intValueStr: string
}

export interface CircleMemberRank {
  circleInfo?: {
    circleId: number
    circleName: string
    imageUrl: string
    bgImageUrl: string
    memberCount: number
    /** Members who are certified owners. */
    motorCertCount: number
    isJoin: boolean
    master?: Author
  }
  memberRankList?: RankedMember[]
  myRank?: RankedMember & { rankValue: number }
}

/** A model whose riders modify it most. */
export interface ModifiedMotor {
  circleId: number
  preViewImageUrl: string
  brandName: string
  modelName: string
  minPrice?: number | null
  maxPrice?: number | null
  modifyArticleCount: number
  levelArticleCount: number
  hotRank: number
}

/** The head of the modification centre. */
export interface ModifyHome {
  hotMotorList?: ModifiedMotor[]
  modifyMemberList?: Author[]
  hotArticleList?: ContentCard[]
}

/** What the search for a rider nearby has found. */
export interface RiderMatch {
  /** 0 nobody found, 1 matched, 2 no matches left today. */
  cpStatus: number
  /** The conversation with the matched rider. */
  session: string
  message: string
}

/** A topic with one post about it. */
export interface ActiveTopic extends Topic {
  articleAuthorAvatar: string
  articleTitle: string
  articlePreviewImage: string
}

/** What the square shows of one city. */
export interface CircleSquare {
  actTopicTagList?: ActiveTopic[]
  pointList?: Pick<MotorPointCard, 'pointId' | 'previewImageUrl'>[]
  teamList?: TeamData[]
}
