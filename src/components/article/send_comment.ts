import { reactive, watch } from 'vue'
import { $api } from '@/api/api'
import { whenConfirmed } from '@/common/asking/action'
import { mapped } from '@/common/asking/answer'
import { sameText } from '@/common/texts/same_text'
import { newTries, readStored, sendOnce } from '@/common/asking/send_once'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import type { CommentForm, CommentItem, StoredComment, UnsentComment } from '@/types/content'

type Tell = (form: CommentForm, stored: StoredComment) => void
type Written = Pick<CommentForm, 'content' | 'commentImage'>
/** The content or the comment that is answered. */
type Subject = Omit<CommentForm, keyof Written>

const isWritten = ({ content, commentImage }: UnsentComment) => content || commentImage

/** Unsent comments by rider and subject, shared by all pages and kept over a restart. */
const unsentComments = reactive(storage.get('commentDrafts') ?? {})
watch(unsentComments, () => {
  const kept = Object.entries(unsentComments).map(
    ([key, { content, commentImage, imageStatus, tries }]) => {
      // Only a stored picture outlives the app.
      const storedImage = imageStatus ? '' : commentImage
      return [key, { content, commentImage: storedImage, imageStatus: '', tries }] as const
    },
  )
  storage.set('commentDrafts', Object.fromEntries(kept.filter(([, comment]) => isWritten(comment))))
})
export function unsentComment(subject: Subject): UnsentComment {
  const key = [store.userInfo.openId, keyOf(subject)].join()
  unsentComments[key] ??= { content: '', commentImage: '', imageStatus: '' }
  return unsentComments[key]
}

/** Stored with the text, so that a restart doesn't send the comment twice. */
function triesAt(subject: Subject) {
  const unsent = unsentComment(subject)
  unsent.tries ??= newTries()
  // Read through the reactive record, so that changes are stored.
  return unsent.tries
}

/** The root isn't part of the key: notices don't know it. */
const keyOf = ({ linkId, type, replyCommentId }: Subject) =>
  [type, linkId, ...(replyCommentId ? [replyCommentId] : [])].join()

/**
 * Sends each comment once; `tell` is called for those that the server has stored.
 * `prepare(subject)`, called while the rider writes, makes sending faster.
 */
export function sendComments(tell: Tell) {
  const senders = new Map<string, ReturnType<typeof sendTo>>()
  function senderTo(subject: Subject) {
    const key = keyOf(subject)
    const sender = senders.get(key) ?? sendTo(subject, tell)
    senders.set(key, sender)
    return sender
  }
  return {
    prepare: (subject: Subject) => senderTo(subject).prepare(),
    send: ({ content, commentImage, ...subject }: CommentForm) =>
      senderTo(subject)({ content, commentImage }, triesAt(subject)),
  }
}

/** Comments announced already: one of them with the same words isn't the lost one. */
const toldIds = new Set<Id>()

function sendTo(subject: Subject, tellPage: Tell) {
  function tell(written: Written, stored: StoredComment) {
    toldIds.add(stored.commentId)
    tellPage({ ...written, ...subject }, stored)
  }
  return sendOnce<Written, StoredComment, CommentItem[]>({
    send: (written) =>
      whenConfirmed($api.sendComment({ ...written, ...subject }), (stored) =>
        tell(written, stored),
      ),
    look: () => newestAt(subject),
    async find(now, before, written) {
      const found = await findLost(subject, now, before, written)
      if (!found) return
      const { commentId, province = '', author } = found
      const { userLevel: userlevel = 0, motorCert } = author
      const stored = { commentId, province, userlevel, motorCert }
      tell(written, stored)
      // The page may have been loaded anew since, and count this comment already.
      emit('screenOutdated')
      return stored
    },
  })
}

const size = 20
const commentsAt = ({ linkId: articleId, type }: Subject, page: number, commentId?: number) =>
  mapped(
    $api.getCommentList({ page, size, articleId, type, showCommentImage: true, commentId }),
    ({ commentList = [] }) => commentList,
  )
const repliesTo = (parentId: number, page: number) =>
  mapped(
    $api.getCommentReplyList({ page, size, parentId, commentId: 0 }),
    ({ replyCommentList = [] }) => replyCommentList,
  )

/** The newest comments on the content, or the replies among which an answer will stand. */
async function newestAt(subject: Subject, page = 1) {
  const { rootCommentId, replyCommentId } = subject
  if (rootCommentId) return repliesTo(rootCommentId, page)
  if (!replyCommentId) return commentsAt(subject, page)
  // A notice names only the comment that is answered, which may be a reply itself.
  const comments = await commentsAt(subject, 1, replyCommentId)
  if (comments.code !== 200) return comments
  const root = comments.data.find((row) =>
    [row, ...(row.replyCommentList ?? [])].some(({ commentId }) => commentId === replyCommentId),
  )
  return repliesTo(root?.commentId ?? replyCommentId, page)
}

const isSame = (
  { author, toUser, content, commentImage }: CommentItem,
  to: Subject,
  form: Written,
) =>
  author?.openId === store.userInfo.openId &&
  (!toUser?.openId || !to.toUserOpenId || toUser.openId === to.toUserOpenId) &&
  sameText(content, form.content) &&
  (commentImage ?? '') === (form.commentImage ?? '')

/** Reads on until a comment from before: others may have written more than a page meanwhile. */
async function findLost(
  subject: Subject,
  now: CommentItem[],
  before: CommentItem[],
  written: Written,
) {
  const idsBefore = new Set(before.map(({ commentId }) => commentId))
  const isLost = (row: CommentItem) =>
    !idsBefore.has(row.commentId) && !toldIds.has(row.commentId) && isSame(row, subject, written)
  let rows = now
  for (let page = 2; !rows.some(isLost); page++) {
    const oldest = rows.at(-1)
    if (rows.length < size || idsBefore.has(oldest!.commentId)) return
    rows = (await readStored(newestAt(subject, page))) ?? []
  }
  return rows.find(isLost)
}
