import type { Article } from './data/articles'
import { mark } from './data/marks'
import type { Rider } from './data/riders'
import type { World } from './world'

/** A time as people say it. */
export function ago(at: number) {
  const minutes = Math.floor((Date.now() - at) / 60_000)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  if (minutes < 24 * 60) return `${Math.floor(minutes / 60)}小时前`
  if (minutes < 7 * 24 * 60) return `${Math.floor(minutes / 1440)}天前`
  return new Date(at + 8 * 3_600_000).toISOString().slice(0, 10)
}

/** The short record of a rider beside what he wrote. */
export function author(world: World, openId: string, viewer?: Rider) {
  const rider = world.riders.find((r) => r.openId === openId)
  if (!rider) return undefined
  return {
    openId,
    name: rider.name,
    avatarUrl: rider.avatarUrl,
    userLevel: rider.level,
    userCertType: rider.certType ?? 0,
    isHeed: rider.staff ? undefined : world.heeds.has(`${viewer?.openId} ${openId}`),
  }
}

export function circleLink(world: World, circleId?: number) {
  const circle = world.circles.find((c) => c.id === circleId)
  return circle && { circleId, circleName: circle.name, circleImageUrl: circle.imageUrl }
}

/** One row of a feed or list. */
export function card(world: World, article: Article, viewer?: Rider) {
  const { type, id, pictures } = article
  return {
    id,
    type,
    authorInfo: author(world, article.by, viewer),
    title: article.title,
    content: article.text,
    previewImageUrls: pictures,
    singleImageUrls: pictures[0] ?? '',
    browseCount: article.views,
    commentCount: article.comments,
    likeCount: article.likes,
    isLike: world.likes.has(mark(viewer?.openId ?? '', type, id)),
    time: ago(article.at),
    level: article.level ?? 0,
    articleClass: article.articleClass ?? 0,
    commentList: [],
    expandCircleArticle: type.startsWith('CIRCLE') && {
      singleImage: pictures[0] ?? '',
      singleImageWidth: 800,
      singleImageHeight: 600,
      imageUrls: pictures,
      circle: circleLink(world, article.circleId),
    },
    ...article.card,
  }
}
