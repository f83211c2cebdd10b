import type { ContentCard } from '@/types/card'

/** The fields that the comment and like keys show. */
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
