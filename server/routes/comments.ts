/*
 * Comments are kept in world.comments, a map from a "type id" key to an array of root rows, and
 * the replies to a root sit in its own replies array, one level deep. Listing and posting start
 * from that key. Replies, likes, deletion and pinning know a comment by its id alone and go
 * through locate, which walks the map. Handlers change the stored arrays and objects in place, so
 * an edit shows in the next listing without a save step.
 */
import { comment, commentsOn, countComments, findArticle } from '../cards'
import { type Call, gone, on, paged, refuse } from '../core'
import type { Comment } from '../data/comments'
import { mark } from '../data/marks'
import { interact } from '../interactions'
import { motorCert } from '../records'
import { nextId, type World } from '../world'

/** A page of them; the comment that was asked for comes first, wherever it stands. */
function pageWith(rows: Comment[], query: Record<string, string>) {
  const isAskedFor = ({ id }: Comment) => id === Number(query.commentId)
  // The id of a reply selects the root that holds it, so its thread comes up too. Without a
  // commentId, Number gives NaN, which equals no id, and the plain page is returned.
  const first = rows.find((row) => isAskedFor(row) || row.replies.some(isAskedFor))
  const page = paged(rows, query)
  // The row is filtered out of the page before it goes in front, so it does not show twice.
  return first ? [first, ...page.filter((row) => row !== first)] : page
}

on('GET common/commentListV2', ({ world, viewer, query }) => {
  const rows = commentsOn(world, query.type, query.articleId)
  // toSorted works on a copy and is stable: stored order stays, and rows with the same isTop keep
  // their places.
  const pinned = rows.toSorted((a, b) => Number(!!b.isTop) - Number(!!a.isTop))
  const { commentId } = query
  return {
    total: countComments(rows),
    commentList: pageWith(pinned, query).map((row) => ({
      ...comment(world, row, viewer),
      replyCommentCount: row.replies.length,
      replyCommentList: pageWith(row.replies, { commentId, page: '1', size: '5' }).map((reply) =>
        comment(world, reply, viewer),
      ),
    })),
  }
})

/** Where a comment stands, and what it is on. */
function locate(world: World, id: string | number) {
  for (const [place, rows] of world.comments) {
    // The roots of a place are searched before its reply lists. The list returned is the stored
    // array itself, which lets deletion splice it and pinning walk it.
    for (const list of [rows, ...rows.map((row) => row.replies)]) {
      const found = list.find((c) => c.id === Number(id))
      if (found) return { place, list, found }
    }
  }
  return gone()
}

on('GET common/commentReplyListV2', ({ world, viewer, query }) => {
  const { replies } = locate(world, query.parentId).found
  return {
    total: replies.length,
    replyCommentList: pageWith(replies, query).map((reply) => comment(world, reply, viewer)),
  }
})

on('POST common/setCommentV2', (call) => {
  const { world, me, body } = call
  const { type, linkId, content = '', commentImage = '', replyCommentId } = body
  const isTeam = type === 'MOTOR_TEAM' && world.teams.some(({ id }) => id === Number(linkId))
  // A team gets its list with its first comment; without this the next line would answer gone.
  // Other types must have their entry already.
  if (isTeam && !commentsOn(world, type, linkId).length) world.comments.set(`${type} ${linkId}`, [])
  const rows = world.comments.get(`${type} ${linkId}`) ?? gone()
  if (!content.trim() && !commentImage) refuse('请输入评论内容')

  // A reply names its root, or only the comment that it answers.
  const root = replyCommentId
    ? (rows.find((row) => [row, ...row.replies].some((c) => c.id === Number(replyCommentId))) ??
      gone())
    : undefined
  // New items go to the front, so lists run from newest to oldest. An answer to a reply joins the
  // root's replies and does not nest deeper.
  const item = {
    id: nextId(world),
    by: me.openId,
    text: content,
    picture: commentImage,
    at: Date.now(),
    likes: 0,
    toUser: body.toUserOpenId || undefined,
    replies: [],
  }
  ;(root?.replies ?? rows).unshift(item)
  const about = { article: `${type} ${linkId}`, commentId: item.id }
  // If root 5 holds reply 8 and the new item answers 8, it is stored under 5, but the writer of 8
  // is notified and quoted. Without a root the search finds nothing and the author of the content
  // is told instead.
  const answered = [root, ...(root?.replies ?? [])].find((c) => c?.id === Number(replyCommentId))
  const author = findArticle(world, type, linkId)?.by
  if (answered) {
    const quote = { text: answered.text, picture: answered.picture ?? '' }
    interact(call, answered.by, 'COMMENT_REPLY', { ...about, quote })
  } else if (author) interact(call, author, 'COMMENT', about)
  return {
    commentId: item.id,
    province: me.province,
    userlevel: me.level,
    motorCert: motorCert(world, me.openId),
  }
})

on('POST common/likeComment', ({ world, me, body }) => {
  const { found } = locate(world, body.commentId)
  const key = mark(me.openId, 'COMMENT', found.id)
  // Type 1 likes and type 0 takes the like back. The set decides whether the count moves, so
  // repeating either request changes nothing.
  if (Number(body.type) === 1 && !world.likes.has(key)) {
    world.likes.add(key)
    found.likes++
  }
  if (Number(body.type) === 0 && world.likes.delete(key)) found.likes--
})

on('DELETE common/delComment', ({ world, me, query }) => {
  const { list, found } = locate(world, query.commentId)
  if (found.by !== me.openId) refuse('只能删除自己的评论', 403)
  // Removing a root takes its replies along, since they are stored inside it.
  list.splice(list.indexOf(found), 1)
})

/** Only the author of the content pins comments, one at a time. */
const pin = (isTop: boolean) => (call: Call) => {
  const { world, me, query } = call
  const { place, list, found } = locate(world, query.commentId)
  // A place that is no article, such as a team, finds nothing here, so the check below refuses the
  // call.
  const article = world.articles.find((a) => `${a.type} ${a.id}` === place)
  if (article?.by !== me.openId) refuse('只有作者可以置顶评论', 403)
  // The whole list is rewritten, which leaves at most one pinned comment in it; cancelling clears
  // them all.
  for (const other of list) other.isTop = isTop && other === found
}
on('GET common/setTopComment', pin(true))
on('GET common/cancelTopComment', pin(false))
