import type { PageRoute } from '@/routes'

/** Where a rider changes what he has published, by kind. */
export const contentEditors: Record<string, PageRoute> = {
  CIRCLE: 'pages/article-pub/circle-article',
  CIRCLE_BIG_ARTICLE: 'pages/article-pub/circle-article',
  CIRCLE_VIDEO: 'pages/article-pub/circle-short-video',
  REVIEW: 'pages/article-pub/review-article',
  SECOND: 'pages/article-pub/second-article',
  CIRCLE_ISSUE: 'pages/article-pub/circle-issue',
  QUALITY: 'pages/article-pub/quality-article',
  MOTOR_TEAM: 'pages/article-pub/team-article',
}
