import { openPage } from '@/runtime'
import type { DraftRow } from '@/types/post'

/** The tabs of the drafts box; long posts are among the posts. */
export const draftTabs = [
  { name: '动态', articleType: 'CIRCLE' },
  { name: '问答', articleType: 'CIRCLE_ISSUE' },
  { name: '二手车', articleType: 'SECOND' },
  { name: '评分', articleType: 'REVIEW' },
  { name: '质量反馈', articleType: 'QUALITY' },
]

/** The tab that lists drafts of this kind. */
export const listedAs = (articleType: string) =>
  articleType === 'CIRCLE_BIG_ARTICLE' ? 'CIRCLE' : articleType

const kinds = {
  CIRCLE: ['动态', '#ff6100', 'pages/article-pub/circle-article'],
  CIRCLE_BIG_ARTICLE: ['长图文', '#ffa01b', 'pages/article-pub/circle-article'],
  CIRCLE_ISSUE: ['问答', '#3b86f6', 'pages/article-pub/circle-issue'],
  SECOND: ['二手车', '#ffa01b', 'pages/article-pub/second-article'],
  REVIEW: ['评分', '#02cc9d', 'pages/article-pub/review-article'],
  QUALITY: ['质量反馈', '#ff6100', 'pages/article-pub/quality-article'],
} as const

export function draftKind({ articleType, draftId }: DraftRow) {
  const [name, color, route] = kinds[articleType as keyof typeof kinds] ?? kinds.CIRCLE
  const query =
    route === 'pages/article-pub/circle-article' ? { draftType: articleType, draftId } : { draftId }
  return { name, color, open: () => void openPage(route, query) }
}
