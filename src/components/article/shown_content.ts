import type { Marks } from '@/types/content'
import type { Author } from '@/types/user'

/** The fields of a record that the page around a content needs. */
export interface ShownContent extends Partial<Marks> {
  articleId: number
  articleType: string
  author?: Partial<Author>
  linkCircle?: { master?: { openId?: string } | null } | null
}

/** The fields that the toolbar shows. */
export function marksOf(content: ShownContent) {
  const { articleId, articleType, isLike, likeCount, isFavor, favorCount } = content
  return { articleId, articleType, isLike, likeCount, isFavor, favorCount }
}
