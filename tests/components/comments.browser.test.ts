/*
 * Checks the toolbar under an article, with which a rider writes, sends and answers comments.
 * toolbar() mounts it with a stubbed sendComment and collects in one array what it tells its page
 * and the lists, so that tests can check the order as well. A good part concerns calls that fail
 * with "lost", where the server may or may not have stored the comment: before sending again, the
 * toolbar looks for it in the stubbed lists. Drafts are kept per target and outlive the page.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import ArticleToolbar from '@/components/article/article-toolbar.vue'
import { emit, goBack, on } from '@/runtime'
import { setLogin, store } from '@/store'
import type { CommentItem } from '@/types/content'
import { mount } from './mount'

// Both modules are mocked automatically: their functions do nothing until a test gives them an
// implementation.
vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')

const dot = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA='
const stored = { commentId: 90, province: '浙江', userlevel: 4 }
/**
 * The data is the same for each code, so only the code can tell a refusal from a success.
 */
const answer = (code: number) => ({ code, message: '', data: stored })

const comments = (...commentList: CommentItem[]) => ({
  code: 200,
  message: '',
  data: { commentList, total: commentList.length },
})
beforeEach(() => {
  setLogin({ token: 'a' })
  // Empty lists by default: a lost comment is found only where a test puts it there.
  vi.spyOn($api, 'getCommentList').mockResolvedValue(comments())
  const replies = { code: 200, message: '', data: { replyCommentList: [] } }
  vi.spyOn($api, 'getCommentReplyList').mockResolvedValue(replies as any)
})

async function toolbar() {
  const told: unknown[] = []
  const tell = (name: string) => () => told.push(name)
  // A test may call toolbar() more than once. The reset clears the calls and answers set up for
  // the earlier toolbar, but a promise already handed out stays pending.
  const send = vi.spyOn($api, 'sendComment').mockReset()
  const { host, page } = await mount(ArticleToolbar, {
    articleId: 7,
    articleType: 'CIRCLE',
    onSendCommentSucc: tell('sendCommentSucc'),
    onJumpToCommentTop: tell('jumpToCommentTop'),
  })
  on('article-comment_setComment', (comment) => told.push(comment))
  // Finds a button by part of its text or by its exact aria-label, and looks anew each time
  // because buttons come and go.
  const key = (name: string) =>
    [...host.querySelectorAll<HTMLElement>('button')].find(
      (b) => b.textContent!.includes(name) || b.ariaLabel === name,
    )!
  const field = () => host.querySelector('textarea')!
  return {
    send,
    told,
    page,
    key,
    field,
    // The textarea may be missing before the first opening or merely hidden after closing; both
    // count as closed.
    isOpen: () => Boolean(field()?.checkVisibility()),
    write(text: string) {
      field().value = text
      // Setting the value by script fires no event, so without this the component would not notice
      // the text.
      field().dispatchEvent(new Event('input'))
    },
  }
}

test('a refused comment keeps its text; a stored one is told to page and lists', async () => {
  const { send, told, key, field, write, isOpen } = await toolbar()
  key('说点什么').click()
  await vi.waitFor(() => expect(document.activeElement).toBe(field()))
  write('好车')
  send.mockResolvedValueOnce(answer(402))
  key('发送').click()
  // Gives the refusal time to take effect; an immediate check would pass before the answer is
  // handled.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect([field().value, isOpen(), told.length]).toEqual(['好车', true, 0])

  send.mockResolvedValue(answer(200))
  key('发送').click()
  // The second click comes while the first is still being sent. With the refused attempt that
  // makes two calls, not three.
  key('发送').click()
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  expect(send).toHaveBeenCalledTimes(2)
  // The order is part of the check. The server's userlevel arrives as userLevel, and the content
  // is what the rider typed, as the answer does not contain it.
  expect(told).toMatchObject([
    'sendCommentSucc',
    { articleId: 7, articleType: 'CIRCLE', commentId: 90, content: '好车', userLevel: 4 },
    'jumpToCommentTop',
  ])
  expect(field().value).toBe('')
})

test('the keyboard comes each time that the field opens', async () => {
  const { key, field, isOpen } = await toolbar()
  // The second round matters: by then the field exists already and is only shown again, so
  // focusing it on creation would not do.
  for (let opening = 0; opening < 2; opening++) {
    key('说点什么').click()
    await vi.waitFor(() => expect(document.activeElement).toBe(field()))
    goBack()
    await vi.waitFor(() => expect(isOpen()).toBe(false))
  }
})

test('an answer that comes late leaves the field that was opened anew, with its new text', async () => {
  const { send, told, key, field, write, isOpen } = await toolbar()
  let arrive = (_: ReturnType<typeof answer>) => {}
  // Keeps the first sending open until the test calls arrive.
  send.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  key('说点什么').click()
  await vi.waitFor(() => expect(isOpen()).toBe(true))
  write('第一条')
  key('发送').click()
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  goBack()
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  key('说点什么').click()
  await vi.waitFor(() => expect(isOpen()).toBe(true))
  write('第二条')
  // The answer belongs to the first text. The page is still told of its success, but the field
  // with the second text must be neither closed nor emptied.
  arrive(answer(200))
  await vi.waitFor(() => expect(told).toContain('sendCommentSucc'))
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect([isOpen(), field().value]).toEqual([true, '第二条'])
})

test('a comment whose answer was lost is not sent again when it is there', async () => {
  setLogin({ token: 'a', userInfo: { ...store.userInfo, openId: 'me' } })
  const { send, told, key, write, isOpen } = await toolbar()
  const own = { author: { openId: 'me' }, likeCount: 0, isLike: false }
  const row = (commentId: number) => ({ ...own, commentId, content: '好车' }) as CommentItem
  const others = (commentId: number) =>
    ({ ...row(commentId), author: { openId: 'lin' } }) as CommentItem
  // Comment 8 has the same words and author but was there before, so it is not the lost one. After
  // the loss a full page of others comes first, and only the next answer contains 9. The search
  // must therefore go past the first page and pick the id that is new.
  vi.mocked($api.getCommentList)
    .mockResolvedValueOnce(comments(row(8)))
    // Others have written more than a page since.
    .mockResolvedValueOnce(comments(...Array.from({ length: 20 }, (_, i) => others(70 - i))))
    .mockResolvedValue(comments(row(9), row(8)))
  send.mockRejectedValueOnce(new CallFailure('lost'))
  key('说点什么').click()
  await vi.waitFor(() => expect(isOpen()).toBe(true))
  // The server drops the blank.
  write('好车 ')
  key('发送').click()
  await vi.waitFor(() => expect(document.body.textContent).toContain('网络连接失败'))
  key('发送').click()
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  expect(send).toHaveBeenCalledTimes(1)
  // The stored text lacks the blank at the end, so the comparison must allow for it.
  expect(told[1]).toMatchObject({ commentId: 9, content: '好车 ' })
})

test('a comment that arrived without an answer shows when the next one is sent, which may go on from it', async () => {
  setLogin({ token: 'a', userInfo: { ...store.userInfo, openId: 'me' } })
  const { send, told, key, write, field, isOpen } = await toolbar()
  const own = { author: { openId: 'me' }, likeCount: 0, isLike: false }
  // At first the list is empty; afterwards it holds the comment whose answer was lost.
  vi.mocked($api.getCommentList)
    .mockResolvedValueOnce(comments())
    .mockResolvedValue(comments({ ...own, commentId: 10, content: '好车' } as CommentItem))
  send.mockRejectedValueOnce(new CallFailure('lost')).mockResolvedValue(answer(200))
  key('说点什么').click()
  await vi.waitFor(() => expect(isOpen()).toBe(true))
  write('好车')
  key('发送').click()
  await vi.waitFor(() => expect(document.body.textContent).toContain('网络连接失败'))
  // The text has changed since, so finding the old comment does not replace this sending: both are
  // told to the lists, the found one first.
  write('好车，好路')
  key('发送').click()
  await vi.waitFor(() => expect(isOpen()).toBe(false))
  const shown = told.filter((one) => typeof one === 'object')
  expect(shown).toMatchObject([
    { commentId: 10, content: '好车' },
    { commentId: 90, content: '好车，好路' },
  ])
  key('说点什么').click()
  await vi.waitFor(() => expect(isOpen()).toBe(true))
  expect(field()?.value).toBe('')
})

test('a typed comment outlives its page, and is sent once though its answer was lost there', async () => {
  setLogin({ token: 'a', userInfo: { ...store.userInfo, openId: 'me' } })
  const own = { author: { openId: 'me' }, likeCount: 0, isLike: false }
  const row = { ...own, commentId: 11, content: '还没发' } as CommentItem
  vi.mocked($api.getCommentList).mockResolvedValueOnce(comments()).mockResolvedValue(comments(row))
  const first = await toolbar()
  let lose = (_: Error) => {}
  // The call stays open beyond the life of its page, until the test calls lose.
  first.send.mockReturnValueOnce(new Promise((_, reject) => (lose = reject)))
  first.key('说点什么').click()
  await vi.waitFor(() => expect(first.isOpen()).toBe(true))
  first.write('还没发')
  first.key('发送').click()
  await vi.waitFor(() => expect(first.send).toHaveBeenCalled())
  first.page.close()

  const second = await toolbar()
  second.key('说点什么').click()
  await vi.waitFor(() => expect(second.field()?.value).toBe('还没发'))
  // The first page is gone but its call is not settled, so sending the same draft now could store
  // it twice.
  expect(second.key('发送')).toHaveProperty('disabled', true)
  second.page.close()
  lose(new CallFailure('lost'))
  // One turn of the event loop lets the handlers of the rejection run before the next toolbar is
  // mounted.
  await new Promise((resolve) => setTimeout(resolve))

  const third = await toolbar()
  third.key('说点什么').click()
  await vi.waitFor(() => expect(third.field()?.value).toBe('还没发'))
  third.key('发送').click()
  await vi.waitFor(() => expect(third.told).toContain('sendCommentSucc'))
  // toolbar() has cleared the earlier call, so this speaks of the third page alone: comment 11 was
  // found in the list and taken as sent.
  expect(third.send).not.toHaveBeenCalled()
})

test('an answer to a reply is found below its root, though only the reply is known', async () => {
  setLogin({ token: 'a', userInfo: { ...store.userInfo, openId: 'me' } })
  const { send, told, key, write, field } = await toolbar()
  const row = (commentId: number, openId: string, content: string, replies: object[] = []) =>
    ({ commentId, content, author: { openId }, replyCommentList: replies }) as CommentItem
  const asked = row(6, 'lin', '几点？')
  // Reply 6 stands below root 5, while root 4 has none. The toolbar is told only of 6, so it has
  // to learn the root from this list.
  vi.mocked($api.getCommentList).mockResolvedValue(
    comments(row(4, 'lin', ''), row(5, 'me', '', [asked])),
  )
  const stored = [asked]
  vi.mocked($api.getCommentReplyList).mockImplementation(async ({ parentId }) => {
    // A copy, so that an answer given before the reply was stored does not grow afterwards.
    const replyCommentList = parentId === 5 ? [...stored] : []
    return { code: 200, message: '', data: { replyCommentList, total: 0 } }
  })
  send.mockImplementationOnce(async () => {
    // The server stores the reply and only its answer fails, so sending again would make a
    // duplicate.
    stored.push(row(7, 'me', '八点'))
    throw new CallFailure('lost')
  })
  emit('article-toolbar_settingSendComment', {
    articleId: 7,
    articleType: 'CIRCLE',
    replyCommentId: 6,
  })
  await vi.waitFor(() => expect(field()).toBeTruthy())
  write('八点')
  key('发送').click()
  await vi.waitFor(() => expect(document.body.textContent).toContain('网络连接失败'))
  // The comment's own page knows the root.
  goBack()
  // The target now names its root as well but is still the same one, so the draft comes back and
  // the lost sending is remembered.
  const target = { articleId: 7, articleType: 'CIRCLE', replyCommentId: 6, rootCommentId: 5 }
  emit('article-toolbar_settingSendComment', target)
  await vi.waitFor(() => expect(field()?.value).toBe('八点'))
  key('发送').click()
  await vi.waitFor(() => expect(told[1]).toMatchObject({ commentId: 7 }))
  expect(send).toHaveBeenCalledTimes(1)
})

test('the same words to another rider in a thread are not the reply that was lost', async () => {
  setLogin({ token: 'a', userInfo: { ...store.userInfo, openId: 'me' } })
  const { send, told, key, write, field } = await toolbar()
  const replyCommentList: object[] = []
  vi.mocked($api.getCommentReplyList).mockImplementation(
    async () => ({ code: 200, data: { replyCommentList: [...replyCommentList] } }) as any,
  )
  let commentId = 20
  send.mockRejectedValueOnce(new CallFailure('lost')).mockImplementation(async ({ content }) => {
    // Replies in this list do not say whom they answer, so by author and words alone the one to 8
    // looks like the lost one to 6.
    replyCommentList.unshift({ commentId: ++commentId, content, author: { openId: 'me' } })
    return { code: 200, message: '', data: { ...stored, commentId } }
  })
  async function reply(replyCommentId: number) {
    const target = { articleId: 7, articleType: 'CIRCLE', rootCommentId: 5, replyCommentId }
    emit('article-toolbar_settingSendComment', target)
    await vi.waitFor(() => expect(field()?.checkVisibility()).toBe(true))
    write('谢谢')
    key('发送').click()
  }
  await reply(6)
  await vi.waitFor(() => expect(document.body.textContent).toContain('网络连接失败'))
  goBack()
  await reply(8)
  await vi.waitFor(() => expect(told).toContain('sendCommentSucc'))
  // The first reply to 6 was never stored. The reply to 8, stored as 21, must not pass for it, so
  // this one has to be sent and becomes the second in the list.
  await reply(6)
  await vi.waitFor(() => expect(replyCommentList).toHaveLength(2))
})

test('a reply goes to its comment, the next comment stands alone', async () => {
  const { send, told, key, write, field } = await toolbar()
  send.mockResolvedValue(answer(200))
  const target = { rootCommentId: 5, replyCommentId: 6, toUserOpenId: 'lin', toUserName: '林' }
  emit('article-toolbar_settingSendComment', {
    ...target,
    articleId: 8,
    articleType: 'CIRCLE',
  })
  // The event names article 8 while this toolbar serves 7, so it stays closed. The next event
  // names no article and is accepted.
  expect(field()).toBeNull()
  emit('article-toolbar_settingSendComment', { ...target, replyCommentPlaceholder: '回复：林' })
  await vi.waitFor(() => expect(field()?.placeholder).toBe('回复：林'))
  write('同意')
  key('发送').click()
  // Two entries, the success and the comment: for a reply the page is not told to jump to the top.
  await vi.waitFor(() => expect(told).toHaveLength(2))
  expect(send).toHaveBeenLastCalledWith(
    expect.objectContaining({ ...target, linkId: 7, type: 'CIRCLE' }),
  )

  key('说点什么').click()
  write('新的')
  key('发送').click()
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
  // The target of the reply must not stick to the next comment, or it would land in the same
  // thread.
  expect(send.mock.lastCall![0]).toMatchObject({
    rootCommentId: null,
    replyCommentId: null,
    toUserOpenId: '',
  })
})

test('a picture is sent by its stored address, and only the one now attached', async () => {
  const { send, key } = await toolbar()
  // Collects the resolver of each upload, so that the test decides when and in what order the
  // uploads end.
  const ends: ((address: string) => void)[] = []
  vi.mocked(uploadFilePromise).mockImplementation(
    () => new Promise((resolve) => void ends.push(resolve)),
  )
  vi.mocked(choosePictures).mockImplementation(async () => [
    { file: new File([], 'a.gif'), url: `${dot}#${ends.length}` },
  ])
  send.mockResolvedValue(answer(200))
  key('说点什么').click()
  await vi.waitFor(() => expect(key('图片')).toBeTruthy())
  key('图片').click()
  await vi.waitFor(() => expect(ends).toHaveLength(1))
  key('删除图片').click()
  key('图片').click()
  await vi.waitFor(() => expect(ends).toHaveLength(2))
  // This upload belongs to the picture already removed. Its end must not count for the second one,
  // which is still on its way.
  ends[0]!('/first.jpg')
  await vi.waitFor(() => expect(key('删除图片').textContent).toContain('上传中...'))
  key('发送').click()
  // While the attached picture has no stored address yet, nothing may be sent.
  expect(send).not.toHaveBeenCalled()
  ends[1]!('/second.jpg')
  await vi.waitFor(() => expect(key('删除图片').textContent).not.toContain('上传中...'))
  key('发送').click()
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  expect(send).toHaveBeenCalledWith(
    expect.objectContaining({ content: '', commentImage: '/second.jpg' }),
  )
})
