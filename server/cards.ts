import type { Article } from './data/articles'
import { ago, author, marked, type Viewer } from './records'
import type { World } from './world'

export function circleLink(world: World, circleId?: number) {
  const circle = world.circles.find((c) => c.id === circleId)
  return circle && { circleId, circleName: circle.name, circleImageUrl: circle.imageUrl }
}

/** One row of a feed or list. */
export function card(world: World, article: Article, viewer?: Viewer) {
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
    isLike: marked(world.likes, viewer, type, id),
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
