import type { ContentCard, PostPart } from './card'
import type { Position } from './place'
import type { MotorPointCard, TeamData } from './riding'
import type { Author } from './user'

/** Without a position where nobody has placed it. */
export interface PointPlace extends Partial<Position> {
  locationId?: number
  name?: string
  address?: string
  city?: string
  district?: string
}

export interface ShopInfo {
  /** 1 open, 2 resting. */
  businessStatus?: number
  /** Typed by riders. */
  phoneNumber?: string
  startTime?: string
  endTime?: string
}

/** How far a point is: both empty while the server doesn't know where the rider is. */
export interface PointDistance {
  distanceStr?: string
  /** Minutes. */
  distanceTime?: number | string | null
}

/** Codes, as the constant tables name them. */
export interface PointCodes {
  facilityList?: number[]
  projectList?: number[]
  serviceList?: number[]
}

/** What is known about a point besides its photos. */
export interface PointBody extends PointDistance, PointCodes {
  name: string
  /** Typed by riders; may hold markup. */
  remark?: string
  pointClass?: number
  /** 1 to 4. */
  pointLevel?: number
  /** 1 a check-in spot, 2 a shop, 3 a dealer. */
  pointType: number
  motorLocationPlus?: PointPlace & { weather?: string; temperature?: number | string }
  shopInfo?: ShopInfo | null
  shopCert?: number
}

/** What one rider did for the data of a point. */
export interface PointBuild {
  /** 1 created it, 2 edited it. */
  type: number
  author?: Author
  buildClassNameList?: string[]
  time?: string
}

export interface PointBuildSummary {
  pointBuildList?: PointBuild[]
  /** Percent of the data that is there. */
  completeRate?: number
  buildUserCount?: number
  /** What is still missing. */
  lastClassNameList?: string[]
}

/** A circle post that scores a point. */
export interface PointScore extends ContentCard {
  /** The score is out of 10. */
  expandCircleArticle?: PostPart & { score?: number | string }
}

export interface CheckIn {
  /** 1 recorded, 3 refused. */
  status: number
  message: string
}

export interface PointSignIn extends Author {
  signInTime?: string
  time?: string
}

export interface MotorPointDetail extends Omit<MotorPointCard, 'type'>, PointDistance {
  /** The point's id as a favourite and in shared links. */
  articleId: number
  articleType: string
  locationId?: number
  /** 1 a check-in spot, 2 a shop, 3 a dealer. */
  pointType: number
  remark?: string
  scoreCount?: number
  shopInfo?: ShopInfo | null
  isEdit?: boolean
  motorLocation: PointPlace
  pointRankInfo?: { rankValue?: number | null; province?: string; adcode?: string }
  author?: Author | null
  /** 0 the rider may check in, 1 he has done so today, 2 he is too far away. */
  signStatus: number
  masterImageList?: string[]
  /** The classes that the point has photos of. */
  imageClassList?: number[]
  signInUserList?: PointSignIn[]
  nearbyTeamList?: TeamData[]
  pointScoreList?: PointScore[]
  pointBuildSummary?: PointBuildSummary | null
  pointBodyDetail?: PointBody
}

export interface PointPhoto {
  imageUrl: string
  /** 1 cover, 2 shop, 3 surroundings, 4 riders, 10 stickers. */
  type: number
}
