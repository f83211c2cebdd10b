import type { ContentCard } from '@/types/card'

/** An item, as its comment and like keys show it. */
export interface Likes {
  articleId?: number
  articleType?: string
  isLike?: boolean
  likeCount?: number
  commentCount?: number
}

export const likesOf = ({ id, type, isLike, likeCount, commentCount }: ContentCard): Likes => ({
  articleId: id,
  articleType: type,
  isLike,
  likeCount,
  commentCount,
})
