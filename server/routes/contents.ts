/*
 * Contents of all types share the array world.articles, and a lookup takes an id together with the
 * types a route accepts, so an id of another type counts as missing. Detail routes go through
 * visible, which also counts the view, and then shape the result of detail. Changes to a rider's
 * own content go through own, which checks the author first. Votes and accepted answers also write
 * to the shared votes and comments of the world.
 */
import { card, detail, findArticle } from '../cards'
import { type Call, gone, on, refuse } from '../core'
import type { Article } from '../data/article'
import { clip } from '../data/videos'
import { modelNames } from '../records'

/** In the order of the numbers that editors send, from 1. */
export const posts = ['CIRCLE', 'CIRCLE_BIG_ARTICLE', 'CIRCLE_VIDEO']

/**
 * A missing id becomes NaN and matches nothing, so callers get undefined and decide how to answer.
 */
const find = ({ world }: Call, id: string, types: string[]) =>
  world.articles.find((a) => a.id === Number(id) && types.includes(a.type))

/** What the call names, when the viewer may see it. */
export function visible(call: Call, id: string, ...types: string[]) {
  const article = find(call, id, types)
  // Content with a status other than 1 is shown to its author alone. Others get the same answer as
  // for a missing id, so they cannot tell that it exists.
  if (!article || (article.status !== 1 && article.by !== call.viewer?.openId)) return gone()
  // The view is counted after the check, so refused requests leave the number alone; the author's
  // own visits count too.
  article.views++
  return article
}

/** The rider's own content, for changes that only he may make. */
export function own(call: Call, id: string, ...types: string[]) {
  const { me } = call
  const article = find(call, id, types) ?? gone()
  // Missing content answers gone, while content of someone else answers 403.
  return article.by === me.openId ? article : refuse('只能操作自己发布的内容', 403)
}

on('GET motorArticle/articleDetailV2', (call) => {
  const article = visible(call, call.query.articleId, 'ARTICLE', 'ARTICLE_VIDEO')
  return detail(call.world, article, call.viewer)
})

on('GET motorCircle/getCircleArticleV3', (call) => {
  return detail(call.world, visible(call, call.query.articleId, ...posts), call.viewer)
})

on('GET motorIssue/getIssueDetailV2', (call) => {
  const issue = visible(call, call.query.issueId, 'CIRCLE_ISSUE')
  const { id, solved } = issue
  // The two fields follow the spread so that they replace fields of the same name from detail.
  // Here type is 1 for a solved issue and 0 for an open one.
  return { ...detail(call.world, issue, call.viewer), issueId: id, type: Number(!!solved) }
})

on('GET motorQuality/qualityDetailV2', (call) => {
  const { world, viewer, query } = call
  const report = visible(call, query.qualityId, 'QUALITY')
  const record = detail(world, report, viewer)
  // Other published reports on the same model; the first three of them become the cards below.
  const others = world.articles.filter(
    (a) => a.type === 'QUALITY' && a.modelId === report.modelId && a !== report && a.status === 1,
  )
  // Later keys win: the model names override those of detail, and the fields written out below
  // override both. A solved report has reportStatus 1, an open one 2.
  return {
    ...record,
    ...modelNames(world, report.modelId),
    qualityId: report.id,
    status: report.status,
    reportStatus: report.solved ? 1 : 2,
    reportIssue: report.quality?.issue,
    reportClaim: report.quality?.claim,
    contextList: record.articleContextList,
    imageList: report.pictures,
    qualitySameModelCardList: others.slice(0, 3).map((other) => {
      const { authorInfo, title, content, singleImageUrls } = card(world, other, viewer)
      return {
        qualityId: other.id,
        previewImageUrl: singleImageUrls,
        title,
        context: content,
        avatarUrl: authorInfo?.avatarUrl,
        name: authorInfo?.name,
      }
    }),
  }
})

on('GET motorQuality/setQualityStatusDone', (call) => {
  // The ownership check runs before the assignment, so a refused call changes nothing.
  own(call, call.query.qualityId, 'QUALITY').solved = true
})

on('GET motorArticle/getVideoDetail', ({ world, query }) => {
  const video = world.videos.find((v) => v.videoId === Number(query.videoId)) ?? gone()
  const sources = video.clarities.map((clarity) => ({ clarity, url: clip(video, clarity) }))
  return { videoId: video.videoId, videoSourceList: sources }
})

on('GET motorCircle/getSameCircleArticle', ({ world, viewer, query }) => {
  const id = Number(query.articleId)
  const all = world.articles.filter((a) => posts.includes(a.type))
  const post = all.find((a) => a.id === id) ?? gone()
  // Distance is measured between ids. For post 100, the candidates 98, 103 and 101 come out as
  // 101, 98, 103.
  const near = (a: Article) => Math.abs(a.id - id)
  // A list set on the post itself wins over the search by circle. Its ids may point to posts that
  // are gone; those become undefined and are dropped in the return. A post without a circle gets
  // no neighbours, since the filter asks for a circleId first.
  const related = post.related
    ? post.related.map((other) => all.find((a) => a.id === other)!)
    : all
        .filter(
          (a) => a !== post && a.status === 1 && post.circleId && a.circleId === post.circleId,
        )
        .toSorted((a, b) => near(a) - near(b))
        .slice(0, 10)
  return { dataList: related.filter(Boolean).map((article) => card(world, article, viewer)) }
})

/** The cards of contents that were opened on this phone; deleted ones are left out. */
on('POST common/getPreviewCardByArticle', ({ world, viewer, body }) =>
  body.articleIds.flatMap(({ articleId, type }: { articleId: number; type: string }) => {
    const article = findArticle(world, type, articleId)
    return article ? card(world, article, viewer) : []
  }),
)

on('GET motorCircle/toCircleVote', ({ world, me, query }) => {
  const post = world.articles.find((a) => a.vote?.voteId === Number(query.voteId)) ?? gone()
  const items = post.vote!.voteItemList
  // The option is looked up before anything is written, so an unknown one does not use up the
  // rider's vote.
  const chosen = items.find((item) => item.voteItemId === Number(query.voteItemId)) ?? gone()
  // One key for a rider and a vote, whatever the option, so a second choice in the same vote is
  // refused before the count moves.
  const key = `${me.openId} ${query.voteId}`
  if (world.votes.has(key)) refuse('您已参与过该投票')
  world.votes.set(key, chosen.voteItemId)
  chosen.itemCount++
  return {
    voteItemsCountList: items.map(({ voteItemId, itemCount }) => ({
      voteItemId,
      voteItemCount: itemCount,
    })),
  }
})

on('POST motorIssue/confirmReply', (call) => {
  const { world, query } = call
  const issue = own(call, query.issueId, 'CIRCLE_ISSUE')
  // An issue takes one answer: solved is set together with adopted below and blocks the next
  // attempt.
  if (issue.solved) refuse('已经采纳过回答了')
  // The issue must have an entry in world.comments, even if it is empty.
  const answers = world.comments.get(`CIRCLE_ISSUE ${issue.id}`)!
  // Roots and replies can both be accepted, so they are put into one flat list.
  const all = answers.flatMap((answer) => [answer, ...answer.replies])
  const answer = all.find((c) => c.id === Number(query.commentId)) ?? gone()
  answer.adopted = true
  issue.solved = true
})

/**
 * Builds a delete handler from the query field that carries the id and the types it may remove.
 * With 'secondId' and 'SECOND' it reads query.secondId and finds nothing of another type. The
 * object that own returns is the stored one, which is why indexOf finds its place.
 */
const remove =
  (idField: string, ...types: string[]) =>
  (call: Call) => {
    const article = own(call, call.query[idField], ...types)
    call.world.articles.splice(call.world.articles.indexOf(article), 1)
  }

// The same path answers to DELETE and POST with the same effect.
on('DELETE motorCircle/delCirclelArticle', remove('articleId', ...posts))
on('POST motorCircle/delCirclelArticle', remove('articleId', ...posts))
on('DELETE motorIssue/delCirclelIssue', remove('issueId', 'CIRCLE_ISSUE'))
on('POST motorReview/delReview', remove('reviewId', 'REVIEW'))
on('DELETE second/delSecond', remove('secondId', 'SECOND'))
