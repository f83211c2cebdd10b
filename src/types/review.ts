import type { ArticleContext, ArticleData } from './content'
import type { Id } from './envelope'

/** What a rating says of one side of the vehicle; its classes stand in `common/tables/review.ts`. */
export interface ReviewItem {
  itemClass: number
  /** Out of 10, of the classes that are scored. */
  score: number
  contextList?: ArticleContext[]
}

/** An owner's rating as its own page shows it. */
export interface MotorReview extends ArticleData {
  createTime?: string
  reviewScore?: number
  /** The score in words. */
  reviewScoreLevel?: string
  motorInfo?: { brandName?: string; motorName?: string } | null
  reviewItemList?: ReviewItem[]
  /** Made the list of the best. */
  isFirst?: boolean
  isOwner?: boolean
  priceStr?: string
  /** Months. */
  usageTime?: number
  /** km */
  mileage?: number
}

export interface ReviewScore {
  itemName: string
  /** Out of 10. */
  score: number
}

export interface RankedScore {
  modelId: number
  brandName: string
  modelName: string
  score: number
  isCurrent: boolean
}

/** What all ratings say of a model. */
export interface ModelReviewInfo {
  motorModelInfo: {
    motorName?: string
    reviewScore?: number
    reviewScoreStr?: string
    priceStr?: string
    modelImageUrl?: string
  }
  currMotorReview?: ReviewScore[] | null
  /** Of all models of its class. */
  avgMotorReview?: ReviewScore[] | null
  motorRankScoreList?: RankedScore[] | null
}

interface Ownership {
  /** Months. */
  usageTime?: Id
  /** Yuan, for the bare vehicle. */
  price?: Id | null
  /** km */
  mileage?: Id | null
}

/** A published rating as its author takes it up again. */
export interface StoredReview extends Ownership {
  reviewId: number
  isOwner: boolean | number
  motorId: number
  reviewItemList?: ReviewItem[]
}

/** A rating as it is published. */
export interface ReviewRecord extends Ownership {
  reviewId?: Id
  motorId: number
  modelId: number
  isOwner: 0 | 1
  reviewItemList: ReviewItem[]
  draftId: Id | null
}
