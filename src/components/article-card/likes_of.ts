import type { ContentCard } from '@/types/card'

/** What the comment and like keys of a card take from its item. */
export const likesOf = ({ id, type, isLike, likeCount, commentCount }: ContentCard) => ({
  articleId: id,
  articleType: type,
  isLike,
  likeCount,
  commentCount,
})
