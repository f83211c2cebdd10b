import type { ContentCard } from '@/types/card'

/**
 * Deals posts out to two columns, each to the shorter one, judged by the heights of their covers.
 */
export function dealOut(posts: readonly ContentCard[]) {
  const heights = [0, 0] as [number, number]
  const columns: [ContentCard[], ContentCard[]] = [[], []]
  for (const post of posts) {
    const { singleImageWidth, singleImageHeight } = post.expandCircleArticle ?? {}
    const natural = (343 / Number(singleImageWidth)) * Number(singleImageHeight)
    const shorter = heights[0] > heights[1] ? 1 : 0
    columns[shorter].push(post)
    heights[shorter] += Math.min(500, Math.max(300, natural || 0)) + 180
  }
  return columns
}
