/*
 * Checks the comment list of an article: what it shows, how it takes in news, and what its menu
 * and its like button do. Most tests go through list(), which stubs the comment request, mounts
 * the component and returns helpers that read the texts or pick a menu entry. Changes then reach
 * the list as events, as new props, as a new login or as answers of stubbed calls. Many tests let
 * two of these overlap, to check that rows are found by their id and that stale answers are
 * dropped.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { h, shallowReactive } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import ArticleComment from '@/components/article/comment/article-comment.vue'
import MiniComment from '@/components/article/comment/mini-comment.vue'
import { emit } from '@/runtime'
import { setLogin, store } from '@/store'
import type { CommentItem } from '@/types/content'
import { mount } from './mount'

const ok = { code: 200, message: '' }
const comment = (commentId: number, more?: Partial<CommentItem>): CommentItem => ({
  commentId,
  author: { openId: `rider${commentId}`, name: `骑士${commentId}`, avatarUrl: '' },
  content: `评论${commentId}`,
  likeCount: 0,
  isLike: false,
  time: '',
  ...more,
})
/**
 * Makes count comments with consecutive ids: upTo(3, 15) gives 15, 16 and 17.
 */
const upTo = (count: number, from = 1) => Array.from({ length: count }, (_, i) => comment(from + i))

beforeEach(() => {
  vi.restoreAllMocks()
  // The rider is "me" in each test until it logs in another; comments whose author has this openId
  // count as his own.
  setLogin({ token: 'a', userInfo: { ...store.userInfo, openId: 'me', nickName: '我' } })
})

async function list(commentList: CommentItem[], more = {}) {
  // Reactive, so that a test can move the mounted list to other content by assigning to
  // props.articleId.
  const props = shallowReactive({ articleId: 7, articleType: 'CIRCLE', ...more })
  const ask = vi
    .spyOn($api, 'getCommentList')
    .mockResolvedValue({ ...ok, data: { commentList, total: commentList.length } })
  const { host } = await mount({ render: () => h(ArticleComment, props) })
  const texts = () => [...host.querySelectorAll('article .text')].map((p) => p.textContent)
  // Waits for the first rows, so commentList must hold at least one comment; an empty one would
  // time out here.
  await vi.waitFor(() => expect(texts().length).toBeGreaterThan(0))
  const rowOf = (text: string) =>
    [...host.querySelectorAll('article')].find((a) => a.textContent!.includes(text))!
  return {
    host,
    props,
    ask,
    texts,
    // Opens the menu of the first row that contains the text, clicks the entry and returns all
    // labels that were offered. The text of a root's article may include its replies, so it should
    // be unique to the row meant.
    async choose(text: string, entry: string) {
      rowOf(text).dispatchEvent(new PointerEvent('pointerdown'))
      const all = () => [...document.querySelectorAll<HTMLElement>('[role=menuitem]')]
      const find = () => all().find((item) => item.textContent!.trim() === entry)
      await vi.waitFor(() => expect(find()).toBeDefined())
      // Read before the click, since choosing an entry may close the menu.
      const offered = all().map((item) => item.textContent!.trim())
      find()!.click()
      return offered
    },
  }
}

test('posted comments stand in the list of their own content', async () => {
  const { texts, host } = await list([comment(1, { isTop: true, replyCommentList: upTo(1, 11) })])
  const post = (commentId: number, more = {}) =>
    emit('article-comment_setComment', {
      articleId: '7',
      articleType: 'CIRCLE',
      commentId,
      content: `新${commentId}`,
      ...more,
    })
  // Same id but another type, so this belongs to other content.
  post(2, { articleType: 'ARTICLE' })
  post(3, { replyCommentId: 0 })
  post(4, { rootCommentId: 1, replyCommentId: 11, toUserOpenId: 'lin', toUserName: '林' })
  // Its root 99 is not in the list, so there is no place to show it.
  post(5, { rootCommentId: 99, replyCommentId: 99 })
  // The list may have been renewed before it hears of them.
  post(3, { replyCommentId: 0 })
  // Reply 11 is already there from the first answer and must not appear twice.
  post(11, { rootCommentId: 1, replyCommentId: 1 })
  // A new comment goes on top, even above a pinned one, and a new reply before the older replies.
  // The total starts at 1 and grows only by 3 and 4, which makes 3.
  await vi.waitFor(() => expect(texts()).toEqual(['新3', '评论1', '新4', '评论11']))
  expect(host.querySelector('h2')!.textContent).toBe('全部评论· 3')
})

test('an answer for the content shown before comes too late', async () => {
  const { props, ask, texts } = await list([comment(1)])
  let late = (_: CommentItem[]) => {}
  ask.mockImplementation(
    ({ articleId }) =>
      new Promise((resolve) => {
        const answer = (commentList: CommentItem[]) =>
          resolve({ ...ok, data: { commentList, total: 1 } })
        // The answer for 8 is held back until the test calls late, while that for 9 comes at once.
        if (articleId === 8) late = answer
        else answer([comment(9)])
      }),
  )
  props.articleId = 8
  // The rows of the old content go as soon as the id changes, without waiting for an answer.
  await vi.waitFor(() => expect(texts()).toEqual([]))
  props.articleId = 9
  await vi.waitFor(() => expect(texts()).toEqual(['评论9']))
  late([comment(8)])
  // That nothing happens cannot be polled for, so the late answer gets a fixed time to do harm.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(texts()).toEqual(['评论9'])
})

test('further replies come once each, also after the rider has added one', async () => {
  // Replies 11 to 15 of 7 are shown. The rider's own reply 10 makes 8 and pushes the stored ones
  // back by one, so page 2 of five begins with 15 again. That one must be dropped, which leaves 10
  // to 17 once each.
  const root = comment(1, { replyCommentCount: 7, replyCommentList: upTo(5, 11) })
  const { host, texts } = await list([root])
  const posted = { commentId: 10, content: '评论10', rootCommentId: 1, replyCommentId: 1 }
  emit('article-comment_setComment', posted)
  const ask = vi
    .spyOn($api, 'getCommentReplyList')
    .mockResolvedValue({ ...ok, data: { replyCommentList: upTo(3, 15), total: 8 } })
  const more = () =>
    [...host.querySelectorAll('button')].find((b) => b.textContent!.includes('条回复'))
  more()!.click()
  // The second click falls into the running request and must not start another.
  more()!.click()
  await vi.waitFor(() => expect(more()).toBeUndefined())
  expect(ask).toHaveBeenCalledTimes(1)
  expect(ask.mock.lastCall![0]).toMatchObject({ parentId: 1, page: 2, size: 5, commentId: 0 })
  expect(texts()).toEqual(['评论1', ...upTo(8, 10).map((c) => c.content)])
})

test('replies that others write meanwhile hide none of the older ones', async () => {
  const stored = upTo(12, 11)
  const root = comment(1, { replyCommentCount: 12, replyCommentList: stored.slice(0, 5) })
  const { host, texts } = await list([root])
  // Six new replies now stand before the twelve old ones. Page 2 thus brings 35 and 11 to 14, page
  // 3 brings 15 to 19, and page 4 the last three, 20 to 22. A list that stopped after its expected
  // twelve would miss some.
  stored.unshift(...upTo(6, 30))
  vi.spyOn($api, 'getCommentReplyList').mockImplementation(async ({ page }) => ({
    ...ok,
    data: { replyCommentList: stored.slice(page * 5 - 5, page * 5), total: stored.length },
  }))
  const more = () =>
    [...host.querySelectorAll('button')].find((b) => b.textContent!.startsWith('查看'))
  // Clicks at each poll until the button is gone, that is, until no page is left to ask for.
  await expect.poll(() => (more()?.click(), more())).toBeUndefined()
  // Only the old replies are required; the new ones on the first page need not show.
  expect(texts()).toEqual(expect.arrayContaining(upTo(12, 11).map(({ content }) => content)))
})

test('a comment is pinned or deleted wherever it has moved meanwhile', async () => {
  const author = { openId: 'me', name: '我', avatarUrl: '' }
  const { texts, choose } = await list([comment(1), comment(2), comment(3, { author })], { author })
  const remove = vi.spyOn($api, 'removeComment').mockImplementation(async () => {
    // A new comment arrives while the deletion is under way and shifts the rows: at the index that
    // 评论3 had there is now 评论2. Deleting by a remembered index would take the wrong one.
    emit('article-comment_setComment', { commentId: 4, content: '新4' })
    return { ...ok, data: undefined }
  })
  await choose('评论3', '删除')
  await vi.waitFor(() => expect(texts()).toEqual(['新4', '评论1', '评论2']))
  expect(remove).toHaveBeenCalledWith({ commentId: 3 })

  vi.spyOn($openApi.common, 'setTopComment').mockResolvedValue({ ...ok, data: undefined })
  await choose('评论2', '置顶评论')
  await vi.waitFor(() => expect(texts()).toEqual(['评论2', '新4', '评论1']))
})

test('what the rider does to a comment holds though the list comes anew meanwhile', async () => {
  const author = { openId: 'me', name: '我', avatarUrl: '' }
  const answers = [comment(11, { author }), comment(12)]
  const { ask, texts, choose } = await list(
    [comment(1), comment(2, { replyCommentList: answers })],
    { author },
  )
  // Stands in for the server call and answers only after the list has been asked for anew, so that
  // the rows the action began with may have been replaced by then.
  async function renewed() {
    const before = ask.mock.calls.length
    emit('screenOutdated')
    await vi.waitFor(() => expect(ask.mock.calls.length).toBeGreaterThan(before))
    // The request has been made, but its answer still needs a moment to reach the rows.
    await new Promise((resolve) => setTimeout(resolve, 20))
    return { ...ok, data: undefined }
  }
  vi.spyOn($openApi.common, 'setTopComment').mockImplementation(renewed)
  await choose('评论2', '置顶评论')
  await vi.waitFor(() => expect(texts()).toEqual(['评论2', '评论11', '评论12', '评论1']))
  vi.spyOn($api, 'removeComment').mockImplementation(renewed)
  await choose('评论11', '删除')
  await vi.waitFor(() => expect(texts()).toEqual(['评论2', '评论12', '评论1']))
})

// Adopting takes both a rider who asked the question and a question that is still adoptable.
// Deleting is offered each time because the comment is his own.
test.each([
  ['me', true, ['回复', '复制评论内容', '采纳回答', '删除']],
  ['me', false, ['回复', '复制评论内容', '删除']],
  ['lin', true, ['回复', '复制评论内容', '删除']],
])('asked by %s, adoptable %s: an answer offers %j', async (openId, adoptable, offered) => {
  const mine = { openId: 'me', name: '我', avatarUrl: '' }
  const question = { articleType: 'CIRCLE_ISSUE', author: { openId }, adoptable }
  const { choose } = await list([comment(1, { author: mine })], question)
  expect(await choose('评论1', '回复')).toEqual(offered)
})

test('after a login the likes are those of the new rider', async () => {
  const { ask, host } = await list([comment(1, { likeCount: 1 })])
  const mine = comment(1, { likeCount: 1, isLike: true })
  ask.mockResolvedValue({ ...ok, data: { commentList: [mine], total: 1 } })
  // Only the second answer has isLike set, so a pressed heart proves that the change of rider made
  // the list ask again.
  setLogin({ token: 'b', userInfo: { ...store.userInfo, openId: 'lin' } })
  await vi.waitFor(() => expect(host.querySelector('[aria-pressed=true]')).not.toBeNull())
})

test('a like that the server refuses changes nothing, the next one counts', async () => {
  const stored = comment(1, { likeCount: 3 })
  const { host } = await list([stored])
  const like = vi.spyOn($api, 'likeComment').mockImplementation(async () => {
    // Changes the very object that the list request returns, so that a renewed list agrees with
    // the like.
    Object.assign(stored, { likeCount: 4, isLike: true })
    return { ...ok, data: null }
  })
  // Holds for the first call only; later ones fall through to the implementation above.
  like.mockResolvedValueOnce({ ...ok, code: 500, data: null })
  // The list may be asked for once more, and draw its rows anew.
  const heart = () => host.querySelector<HTMLElement>('[aria-label=点赞]')!
  // Vue drops a click within the millisecond in which the row was drawn.
  await vi.waitFor(() => {
    heart().click()
    expect(like).toHaveBeenCalled()
  })
  await new Promise((resolve) => setTimeout(resolve, 20))
  // The first character of the button's text is cut off, which leaves the count.
  expect([heart().ariaPressed, heart().textContent!.slice(1)]).toEqual(['false', '3'])
  heart().click()
  // The second click comes before the answer and must neither send again nor take the like back.
  // With the refused one that makes two calls.
  heart().click()
  await vi.waitFor(() => expect(heart().textContent!.slice(1)).toBe('4'))
  const liked = [{ commentId: 1, type: 1 }]
  expect(like.mock.calls).toEqual([liked, liked])
})

test('the name of a rider who has deleted his account leads nowhere', async () => {
  const author = { openId: '', name: '', avatarUrl: '' }
  const { page, host } = await mount(MiniComment, { item: comment(1, { author }) })
  host.querySelector<HTMLElement>('header button')!.click()
  // Opening a page would take time, so the test waits before it finds the page still shown.
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(page.shown).toBe(true)
})
