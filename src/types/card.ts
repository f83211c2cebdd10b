import type { CommentItem, Marks } from './content'
import type { ModifyForm } from './post'
import type { TeamData } from './riding'
import type { Author } from './user'
import type { VoteInfo } from './vote'

/** The circle that a content item stands in. */
export interface CircleLink {
  circleId: number
  circleName: string
  circleImageUrl?: string
  memberCount?: number
}

/** Pixel size of a single picture, sometimes as text, sometimes absent. */
export interface PictureSize {
  singleImageWidth?: number | string
  singleImageHeight?: number | string
}

export interface PostPart extends PictureSize {
  singleImage?: string
  imageUrls?: string[]
  circle?: CircleLink
  voteInfo?: VoteInfo
  /** The vehicle that was modified, and what that cost. */
  brandName?: string
  modelName?: string
  modifyPrice?: number | string
  modifyInfo?: Partial<ModifyForm>
}

/** One item of a feed or list. The parts belong to its kind; any of them may be missing. */
export interface ContentCard extends Partial<Marks> {
  id: number
  type: string
  title?: string
  content?: string
  /** Of a review. */
  previewText?: string
  authorInfo?: Author
  previewImageUrls?: string[]
  /** One address in spite of its name. */
  singleImageUrls?: string
  browseCount?: number
  /** Hot comments. */
  commentList?: CommentItem[]
  time?: string
  /** When the last comment was written; may be empty. */
  commentTimeStr?: string
  /** Featured above 0. */
  level?: number
  articleClass?: number

  expandCircleArticle?: PostPart
  /** `time` and `duration` are how long it is, as text and in seconds. */
  expandVideo?: { videoId?: number; time?: string; duration?: number; previewUrl?: string }
  /** `issueStatus` is 1 when an answer was accepted. */
  expandIssue?: { issueStatus?: number; circle?: CircleLink } | null
  expandReview?: {
    /** Months. */
    usageTime?: number
    /** km */
    mileage?: number
    motorName?: string
    /** Out of 10. */
    reviewScore?: number
    reviewScoreStr?: string
  }
  /** A buyer's review; its score is out of 10. */
  expandOrderReview?: PictureSize & { score: number; singleImage?: string; imageUrls?: string[] }
  /** `reportStatus`: 1 solved, 2 public. */
  expandQuality?: { brandName?: string; modelName?: string; reportStatus?: number }
  expandSecond?: {
    /** km */
    mileage?: number
    /** First registration; absent without a plate. */
    time?: string
    /** "[]" for none. */
    cityName?: string
    labelList?: string[]
    price?: number
  }
  expandPoint?: { name: string; previewImageUrl?: string; distanceStr?: string }
  expandTeam?: TeamData
}

/** The place of a post; a riding point when it has a `pointId`. */
export interface PlaceLink {
  locationId?: number
  /** "[]" for none. */
  locationName?: string
  pointId?: number
  pointImage?: string
}
