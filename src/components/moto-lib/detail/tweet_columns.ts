import type { ContentCard } from '@/types/card'

/** Deals posts out to two columns, each to the shorter one by what their covers will take. */
export function dealOut() {
  const heights = [0, 0] as [number, number]
  return function deal(posts: readonly ContentCard[]) {
    const dealt: [ContentCard[], ContentCard[]] = [[], []]
    for (const post of posts) {
      const { singleImageWidth, singleImageHeight } = post.expandCircleArticle ?? {}
      const natural = (343 / Number(singleImageWidth)) * Number(singleImageHeight)
      const column = heights[0] > heights[1] ? 1 : 0
      dealt[column].push(post)
      heights[column] += Math.min(500, Math.max(300, natural || 0)) + 180
    }
    return dealt
  }
}
