/*
 * Plays riders who read, like, comment, vote and delete, and checks each change by reading the
 * post, feed or comment list again. Where two riders must meet, the second is made with the first
 * one's world; it still needs a login of its own. The ids belong to contents that a new world
 * starts with, so each test can count from known numbers.
 */
import { describe, expect, test } from 'vitest'
import { newcomer } from './client'

const feed = 'GET motorArticle/articleListV6'
const post = 'GET motorCircle/getCircleArticleV3'
const comments = 'GET common/commentListV2'

test('feeds page as the home tabs expect', async () => {
  const app = newcomer()
  await app.login()
  const rows = async (select: string, page: number, size: number): Promise<object[]> =>
    (await app.signed(feed, { page, size, select })).data.contentList
  const whole = await rows('FOLLOW', 1, 20)
  expect(whole).toHaveLength(20)
  // Two pages of 10 must join to the same rows as one page of 20, without gap or repetition.
  expect([...(await rows('FOLLOW', 1, 10)), ...(await rows('FOLLOW', 2, 10))]).toEqual(whole)
  // A page far behind the end is an empty list, not an error.
  expect(await rows('FOLLOW', 1000, 10)).toEqual([])
  expect(await rows('CONTEST', 1, 10)).not.toEqual([])
})

test('a like stays, counts once and belongs to its rider', async () => {
  const app = newcomer()
  const like = { type: 'CIRCLE', linkId: 33001 }
  expect((await app.call('POST common/setLike', like)).code).toBe(406)

  await app.login()
  await app.call('POST common/setLike', like)
  // The second like changes nothing: the count goes from 999 to 1000, not to 1001, and one delLike
  // brings it back to 999.
  await app.call('POST common/setLike', like)
  const seen = async () => (await app.signed(post, { articleId: 33001 })).data
  expect(await seen()).toMatchObject({ isLike: true, likeCount: 1000 })

  // Same world but no login: the count is seen by everyone, while isLike depends on who asks.
  const other = newcomer(app.world)
  const { data } = await other.signed(post, { articleId: 33001 })
  expect(data).toMatchObject({ isLike: false, likeCount: 1000 })

  await app.call('DELETE common/delLike', like)
  expect(await seen()).toMatchObject({ isLike: false, likeCount: 999 })
  expect((await app.call('POST common/setLike', { type: 'CIRCLE', linkId: 33404 })).code).toBe(404)
})

describe('comments', () => {
  const on = { articleId: 33005, type: 'CIRCLE', page: 1, size: 10 }
  const form = { type: 'CIRCLE', linkId: 33005 }

  test('replies stand under their root and count', async () => {
    const app = newcomer()
    await app.login('13800000002')
    const before = (await app.signed(comments, on)).data
    const root = before.commentList[2].commentId
    // The reply answers the root itself, so both ids are the same.
    const reply = { ...form, content: '同意', replyCommentId: root, rootCommentId: root }
    const { data } = await app.call('POST common/setCommentV2', {}, reply)

    const after = (await app.signed(comments, on)).data
    expect(after.total).toBe(before.total + 1)
    const row = after.commentList.find((c: any) => c.commentId === root)
    // The new reply comes first under its root, and the total above counts it like a comment.
    expect(row.replyCommentList[0]).toMatchObject({ commentId: data.commentId, content: '同意' })
  })

  test('only the author of the post pins, only the writer deletes', async () => {
    const [author, guest] = [newcomer(), newcomer()]
    await author.login()
    // The visitor shares the author's world and can comment on the author's post. The guest has
    // neither that world nor a login, hence 406 where the visitor gets 403.
    const visitor = newcomer(author.world)
    await visitor.login('13800000002')
    const { data } = await visitor.call(
      'POST common/setCommentV2',
      {},
      { ...form, content: '来了' },
    )
    const { commentId } = data

    const pin = 'GET common/setTopComment'
    expect((await guest.signed(pin, { commentId: 1 })).code).toBe(406)
    expect((await visitor.signed(pin, { commentId })).code).toBe(403)
    expect((await author.signed(pin, { commentId })).code).toBe(200)
    expect((await author.signed(comments, on)).data.commentList[0]).toMatchObject({
      commentId,
      isTop: true,
    })
    // Being the author of the post allows pinning a visitor's comment, but not deleting it.
    expect((await author.call('DELETE common/delComment', { commentId })).code).toBe(403)
    expect((await visitor.call('DELETE common/delComment', { commentId })).code).toBe(200)
  })

  test('a long exchange comes five at a time, a linked comment first', async () => {
    const app = newcomer()
    const talk = { articleId: 31001, type: 'ARTICLE', page: 1, size: 10 }
    const [, root] = (await app.signed(comments, talk)).data.commentList
    expect(root.replyCommentCount).toBe(8)
    expect(root.replyCommentList).toHaveLength(5)

    // Page 2 at size 5 goes on where the five replies that came with the root end, and brings the
    // other three. The set of ids would be smaller than 8 if the pages overlapped.
    const more = { parentId: root.commentId, page: 2, size: 5 }
    const rest = (await app.call('GET common/commentReplyListV2', more)).data.replyCommentList
    const ids = [...root.replyCommentList, ...rest].map((reply: any) => reply.commentId)
    expect(new Set(ids).size).toBe(8)

    // The eighth reply isn't among the first five, and its root stood second. Linked to, the reply
    // moves to the front of its root's replies, and the root to the front of the list.
    const linked = await app.signed(comments, { ...talk, commentId: ids[7] })
    expect(linked.data.commentList[0].commentId).toBe(root.commentId)
    expect(linked.data.commentList[0].replyCommentList[0].commentId).toBe(ids[7])
  })
})

test('a vote counts once', async () => {
  const app = newcomer()
  await app.login()
  const { voteInfo } = (await app.signed(post, { articleId: 33004 })).data
  const choice = { voteId: voteInfo.voteId, voteItemId: voteInfo.voteItemList[1].voteItemId }
  const { data } = await app.call('GET motorCircle/toCircleVote', choice)
  // The counts come in the order of the vote's items, so index 1 is the chosen one in both lists.
  expect(data.voteItemsCountList[1].voteItemCount).toBe(voteInfo.voteItemList[1].itemCount + 1)
  expect((await app.call('GET motorCircle/toCircleVote', choice)).code).toBe(402)
})

test('a deleted post is gone from its page, its feed and its circle', async () => {
  const app = newcomer()
  await app.login()
  const mine = { articleId: 33005 }
  const remove = 'DELETE motorCircle/delCirclelArticle'
  // This post is another rider's, so deleting it is refused with 403; the next one is the rider's
  // own.
  expect((await app.call(remove, { articleId: 33001 })).code).toBe(403)
  expect((await app.call(remove, mine)).code).toBe(200)
  expect((await app.signed(post, mine)).code).toBe(404)
  const { data } = await app.signed(feed, { page: 1, size: 20, select: 'RECOMMEND' })
  expect(data.contentList.some((row: any) => row.id === 33005)).toBe(false)
})
