import type { Author } from '@/types/user'

/** What the page of a content needs of its record, apart from drawing it. */
export interface ShownContent {
  articleId: number
  articleType: string
  author?: Partial<Author>
  isLike?: boolean
  likeCount?: number
  isFavor?: boolean
  favorCount?: number
  linkCircle?: { master?: { openId?: string } | null } | null
}

/** What the toolbar shows of a content. */
export function marksOf(content: ShownContent) {
  const { articleId, articleType, isLike, likeCount, isFavor, favorCount } = content
  return { articleId, articleType, isLike, likeCount, isFavor, favorCount }
}
