import type { ContentCard } from './card'
import type { ArticleContext } from './content'
import type { Id } from './envelope'
import type { Place, Position } from './place'
import type { PointDistance, PointPlace } from './point'
import type { Author } from './user'

/** A riding point in a list. */
export interface MotorPointCard extends Labelled {
  pointId: number
  name: string
  /** In the list of points nearby; the others name it `previewImageUrl`. */
  imageUrl?: string
  previewImageUrl?: string
  score?: number
  signCount?: number
  city?: string
  district?: string
  /** Empty while the server doesn't know where the rider is. */
  distanceStr?: string
  isFavor?: boolean
  /** Of a rider's own points: 2 under review, 3 refused, for the reason in `verifyLog`. */
  status?: number
  verifyLog?: string
}

/** What the labels of a point tell. */
export interface Labelled {
  /** "SHOP", "MOTO_SHOP" for a dealer, or another. */
  type?: string
  /** 1 for a certified shop. */
  shopCert?: number
  pointClass?: number
  projectList?: number[]
  isSticker?: boolean
}

/** The base section of a point, which creates it. */
export interface PointBase {
  name: string
  /** Absent until somebody chose one. */
  pointClass?: number
  pointType: number
  remark: string
  imageUrlList?: string[]
  locationReq?: Place
}

export type PointQuery = Position & { pointId: Id }

/** A rider on the map nearby. */
export interface NearbyRider {
  userInfo?: Author
  distanceStr: string
}

/** A riding team on the map nearby. */
export interface NearbyTeam {
  teamId: number
  title: string
  imageUrl?: string
  /** 1 a gathering, which has no end; 0 none. */
  teamType?: number
  isJoinMemberCount: number
  memberCount: number
  startTimeStr: string
  endTimeStr?: string
  startLocation?: { locationName?: string }
  endLocation?: { locationName?: string }
}

/** A riding team in a list. */
export interface TeamData {
  teamId: number
  title?: string
  preViewImageUrl?: string
  /** yyyy-MM-dd HH:mm */
  startTimeStr?: string
  startLocation?: { locationName?: string }
  endLocation?: { locationName?: string }
  author?: Author
  /** 1 sign-up open, 2 under way, 3 ended. */
  activityStatus: number
}

/** Where a riding team gathers, or where it rides to. */
export interface TeamPlace extends PointPlace, PointDistance {
  pointId?: number
  motorPointCard?: { imageUrl?: string; previewImageUrl?: string; pointClass?: number }
}

/** `articleId` names it as a content item. */
export interface TeamDetail extends Pick<
  TeamData,
  'teamId' | 'title' | 'startTimeStr' | 'activityStatus' | 'author'
> {
  articleId: number
  articleType: string
  imageUrlList?: string[]
  /** 1 the viewer may join, 2 full, 3 joined. */
  teamStatus?: number
  groupId?: Id
  isJoinMemberCount?: number
  isFavor?: boolean
  /** All but its leader, the `author`. */
  memberList?: Author[]
  startLocation?: TeamPlace
  endLocation?: TeamPlace
  motorTeamContextList?: ArticleContext[]
}

/** Places and riders of a team on the map. */
export interface TeamMapInfo {
  startLocation?: TeamPlace
  endLocation?: TeamPlace
  /** Without a position, or at 0, 0, when they share none. */
  memberList?: (Partial<Position> & { avatarUrl?: string })[]
  /** Points joined by semicolons, the longitude first. */
  polyline?: string
}

/** A riding team as its organiser wrote it down. */
export interface StoredTeam {
  title: string
  content: string
  startTimeStamp: number
  memberCount: number
  imageUrlList?: string[]
  startLocation?: TeamPlace & { poiId?: Id }
  endLocation?: TeamPlace
}

/** A riding team as its organiser publishes it; one with an id is changed. */
export interface TeamToPublish extends Partial<Position> {
  teamId?: Id
  title: string
  content: string
  /** ms, as text where it was chosen. */
  startTimeStamp: string | number
  /** Empty until there is one. */
  startLocation: { latitude?: number | string; longitude?: number | string; poiId?: Id }
  endLocation: { pointId: Id }
  memberCount: number
  imageUrlList: string[]
}

export type TeamQuery = Position & { teamId: Id }

/** A point in a ranking. */
export interface RankedPoint extends MotorPointCard {
  browseCount?: number
  scoreStr?: string
}

export interface RankedRider {
  /** Missing for a rider who has left: he keeps his place. */
  userInfo?: Author
  /** Empty for none. */
  itemValueStr?: string
}

export interface RankedRegion {
  regionName: string
  adcode: string
  pointCount: number
  signInUserCount: number
  hotPointList?: { pointId: number; previewImageUrl: string; name: string }[]
}

/** What a city offers to riders. */
export interface CityRiding {
  pointList?: Partial<MotorPointCard>[]
  /** Points where the rider may check in now. */
  signInList?: MotorPointCard[]
  /** Faces of riders nearby. */
  userAvatar?: string[]
  recommendTeamList?: TeamData[]
  teamList?: TeamData[]
}

/** What a city offers for one play type. */
export interface PlayTypeHome {
  hotPointCardList?: MotorPointCard[]
  linkTeamCardList?: TeamData[]
  linkArticleCardList?: ContentCard[]
}
