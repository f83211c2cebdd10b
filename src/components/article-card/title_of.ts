/*
 * Turns a post into title properties, with a badge only where it has a `level`.
 */
import { featuredBadge } from '@/common/tables/featured'
import type { ContentCard } from '@/types/card'

/** A post's properties for `circle-title2-block`. */
export function titleOf({ title, content, level, articleClass }: ContentCard) {
  const badge = level ? featuredBadge(articleClass) : undefined
  // Without a badge both the icon and its style stay undefined.
  return {
    title,
    content,
    iconImage: badge?.image,
    articleClassStyle: badge && `width: ${badge.width}rpx;height: 28rpx;`,
  }
}
