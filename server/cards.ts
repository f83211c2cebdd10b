// Content as lists and detail pages show it.
import type { Article, Part } from './data/article'
import type { Comment } from './data/comments'
import { sizeOf } from './data/pictures'
import { clip, frameOf } from './data/videos'
import { ago, author, dateText, marked, modelNames, type Viewer } from './records'
import { modelRow } from './vehicles'
import type { World } from './world'

/** Content by its name, "CIRCLE 33001". */
export const findArticle = (world: World, type: string, id: number | string) =>
  world.articles.find((a) => a.type === type && a.id === Number(id))

/** What is open to everybody, the newest first. */
export const published = (world: World) =>
  world.articles.filter((a) => a.status === 1).toSorted((a, b) => b.at - a.at)

export const commentsOn = (world: World, type: string, id: number | string) =>
  world.comments.get(`${type} ${id}`) ?? []

export const countComments = (comments: Comment[]) =>
  comments.reduce((sum, { replies }) => sum + 1 + replies.length, 0)

function circleLink(world: World, circleId?: number) {
  const circle = world.circles.find((c) => c.id === circleId)
  if (!circle) return undefined
  return {
    circleId,
    circleName: circle.name,
    circleImageUrl: circle.imageUrl,
    memberCount: circle.members,
    modelId: circle.modelId,
    master: author(world, circle.master),
  }
}

export function voteInfo(world: World, { vote }: Article, viewer: Viewer) {
  if (!vote) return undefined
  const voteCount = vote.voteItemList.reduce((sum, item) => sum + item.itemCount, 0)
  const chooseVoteItemId = world.votes.get(`${viewer?.openId} ${vote.voteId}`)
  return { ...vote, voteCount, chooseVoteItemId }
}

export function comment(world: World, item: Comment, viewer: Viewer) {
  return {
    commentId: item.id,
    author: author(world, item.by, viewer),
    toUser: item.toUser ? author(world, item.toUser, viewer) : null,
    content: item.text,
    previewCommentImage: item.picture,
    commentImage: item.picture,
    likeCount: item.likes,
    isLike: marked(world.likes, viewer, 'COMMENT', item.id),
    isTop: !!item.isTop,
    time: ago(item.at),
    createTime: dateText(item.at),
    province: world.riders.find((r) => r.openId === item.by)?.province ?? '',
    extend: item.adopted ? { key: 'ISSUE-CONFIRM' } : null,
  }
}

const clock = (seconds: number) =>
  [seconds / 60, seconds % 60].map((n) => String(Math.floor(n)).padStart(2, '0')).join(':')

const videoOf = (world: World, { videoId }: Article) =>
  world.videos.find((v) => v.videoId === videoId)

function cover(world: World, article: Article) {
  const [singleImage = ''] = article.pictures
  const video = videoOf(world, article)
  const [width, height] = video ? frameOf(video) : sizeOf(singleImage)
  return { singleImage, singleImageWidth: width, singleImageHeight: height, ...article.cover }
}

const partRows = (parts: Part[]) => parts.map((part) => ({ ...part, previewItemUrl: part.itemUrl }))

/** The part of a card that belongs to its kind. */
function expand(world: World, article: Article, viewer: Viewer) {
  const { type, pictures, review, second } = article
  const circle = circleLink(world, article.circleId)
  const names = modelNames(world, article.modelId)

  if (type === 'ARTICLE_VIDEO') {
    const { videoId, seconds } = videoOf(world, article) ?? {}
    const time = clock(seconds ?? 0)
    return { expandVideo: { videoId, time, duration: seconds, previewUrl: pictures[0] } }
  }
  if (type === 'CIRCLE_ISSUE')
    return { expandIssue: { issueStatus: Number(!!article.solved), circle } }
  if (type === 'REVIEW' && review) {
    const { score, usageTime, mileage } = review
    const motorName = `${names.brandName} ${names.modelName}`
    const reviewScoreStr = score.toFixed(1)
    return { expandReview: { usageTime, mileage, motorName, reviewScore: score, reviewScoreStr } }
  }
  if (type === 'SECOND') return { expandSecond: second }
  if (article.goods)
    return {
      expandOrderReview: {
        ...cover(world, article),
        imageUrls: pictures,
        score: article.goods.score,
      },
    }

  const post = {
    ...cover(world, article),
    imageUrls: pictures,
    circle,
    voteInfo: voteInfo(world, article, viewer),
    modifyInfo: article.parts && { modifyItemList: partRows(article.parts) },
    modifyPrice: article.parts?.reduce((sum, part) => sum + part.itemPrice, 0),
    ...(article.modelId && names),
    score: article.point?.score,
  }
  if (type !== 'QUALITY')
    return { expandCircleArticle: type.startsWith('CIRCLE') ? post : undefined }
  return {
    expandCircleArticle: post,
    expandQuality: { ...names, reportStatus: article.solved ? 1 : 2 },
  }
}

/** One row of a feed or list. */
export function card(world: World, article: Article, viewer?: Viewer) {
  const { type, id, title, text, pictures } = article
  const comments = commentsOn(world, type, id)
  const hot = comments.filter((c) => c.likes > 50).slice(0, 3)
  return {
    id,
    type,
    authorInfo: author(world, article.by, viewer),
    title,
    content: text,
    previewText: text,
    previewImageUrls: pictures,
    singleImageUrls: pictures[0] ?? '',
    browseCount: article.views,
    commentCount: countComments(comments),
    likeCount: article.likes,
    isLike: marked(world.likes, viewer, type, id),
    favorCount: article.favors,
    isFavor: marked(world.favors, viewer, type, id),
    time: ago(article.at),
    commentTimeStr: comments.length ? `${ago(comments[0].at)}回复` : '',
    level: article.level ?? 0,
    isTop: !!article.isTop,
    articleClass: article.articleClass ?? 0,
    commentList: hot.map((item) => comment(world, item, viewer)),
    ...expand(world, article, viewer),
    ...article.card,
  }
}

function linkedModel(world: World, modelId: number) {
  const circleId = world.circles.find((c) => c.modelId === modelId)?.id
  return {
    ...modelRow(
      world,
      world.models.find((m) => m.id === modelId)!,
    ),
    circleId,
  }
}

/** What the viewer may do with it: his own, that of a circle he owns, or anybody's. */
function permissions(world: World, article: Article, viewer: Viewer) {
  if (!viewer) return ['REPORT']
  const own = article.by === viewer.openId
  const master = world.circles.some(
    (c) => c.id === article.circleId && c.master === viewer.openId && article.type !== 'QUALITY',
  )
  return [
    ...(own ? ['EDIT', 'DELETE'] : []),
    ...(master ? [article.isTop ? 'DEL_TOP' : 'TOP', article.level ? 'DEL_LEVEL' : 'LEVEL'] : []),
    ...(own ? [] : ['REPORT']),
  ]
}

const plainBody = ({ text, pictures, type }: Article) => [
  { contextClass: 1, context: text },
  ...(type === 'ARTICLE' ? pictures.map((context) => ({ contextClass: 2, context })) : []),
]

function videoInfo(world: World, article: Article) {
  const video = videoOf(world, article)
  if (!video) return undefined
  const { videoId } = video
  const [width, height] = frameOf(video)
  return { videoId, videoUrl: clip(video), imageUrl: article.pictures[0], width, height }
}

/** The record of a detail page. */
export function detail(world: World, article: Article, viewer: Viewer) {
  const { type, id, title, pictures } = article
  const score = world.scores.get(`${viewer?.openId} ${type} ${id}`)
  return {
    articleId: id,
    articleType: type,
    articleTitle: title,
    title,
    author: author(world, article.by, viewer),
    articleContextList: article.body ?? plainBody(article),
    articleImageList: pictures,
    sharePreviewImageUrl: pictures[0] ?? '',
    browseCount: article.views,
    likeCount: article.likes,
    isLike: marked(world.likes, viewer, type, id),
    favorCount: article.favors,
    isFavor: marked(world.favors, viewer, type, id),
    commentCount: countComments(commentsOn(world, type, id)),
    time: ago(article.at),
    createTime: dateText(article.at),
    level: article.level ?? 0,
    isTop: !!article.isTop,
    articleClass: article.articleClass ?? 0,
    permissionList: permissions(world, article, viewer),
    linkCircle: circleLink(world, article.circleId),
    location: article.place,
    topicTagList: article.topics?.map((topic) => world.topics.find((t) => t.topicTagId === topic)),
    voteInfo: voteInfo(world, article, viewer),
    modifyInfo: article.parts && {
      modifyClass: article.modifyClass,
      modifyItemList: partRows(article.parts),
    },
    videoId: article.videoId,
    videoInfo: videoInfo(world, article),
    linkMotorModel: article.models?.map((model) => linkedModel(world, model)) ?? [],
    recommendArticleList: (article.recommends ?? []).flatMap((name) => {
      const [kind, other] = name.split(' ')
      const found = findArticle(world, kind, other)
      return found ? card(world, found, viewer) : []
    }),
    articleScoreInfo: score ? (article.rating ?? { score, scoreCount: 1 }) : null,
  }
}
