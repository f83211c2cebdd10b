import { reactive, watch } from 'vue'
import { $api } from '@/api/api'
import { confirmed } from '@/common/action'
import { mapped } from '@/common/answer'
import { findAdded, sendOnce } from '@/common/send_once'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import type { CommentForm, CommentItem, StoredComment, UnsentComment } from '@/types/content'

type Tell = (form: CommentForm, stored: StoredComment) => void
type Written = Pick<CommentForm, 'content' | 'commentImage'>
type Place = Omit<CommentForm, keyof Written>

const isWritten = ({ content, commentImage }: UnsentComment) => content || commentImage

/** What riders have written and not sent, by rider and what is answered: the same for all pages, and after a restart. */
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
export function unsentComment(place: Place): UnsentComment {
  const key = [store.userInfo.openId, keyOf(place)].join()
  unsentComments[key] ??= { content: '', commentImage: '', imageStatus: '' }
  return unsentComments[key]
}

/** Stored with the text: one that is still there must not be sent twice. */
function triesAt(place: Place) {
  const unsent = unsentComment(place)
  unsent.tries ??= { unanswered: [] }
  // Read anew, so that what is written into it is stored.
  return unsent.tries
}

/** Without the root, which a notice doesn't know. */
const keyOf = ({ linkId, type, replyCommentId }: Place) =>
  [type, linkId, ...(replyCommentId ? [replyCommentId] : [])].join()

/**
 * Sends comments, each of them once; `tell` hears of those that the server has stored. `prepare(place)`
 * makes the way shorter for one that is being written.
 */
export function sendComments(tell: Tell) {
  const places = new Map<string, ReturnType<typeof sendTo>>()
  function senderTo(place: Place) {
    const key = keyOf(place)
    const sender = places.get(key) ?? sendTo(place, tell)
    places.set(key, sender)
    return sender
  }
  return {
    prepare: (place: Place) => senderTo(place).prepare(),
    send: ({ content, commentImage, ...place }: CommentForm) =>
      senderTo(place)({ content, commentImage }, triesAt(place)),
  }
}

/** Comments that the rider knows of: the same words to somebody else in a thread are no lost answer. */
const toldIds = new Set<Id>()

function sendTo(place: Place, tellPage: Tell) {
  function tell(written: Written, stored: StoredComment) {
    toldIds.add(stored.commentId)
    tellPage({ ...written, ...place }, stored)
  }
  return sendOnce<Written, StoredComment, CommentItem[]>({
    send: (written) =>
      confirmed($api.sendComment({ ...written, ...place }), (stored) => tell(written, stored)),
    look: () => newestAt(place),
    async find(now, before, written) {
      const idOf = (row: CommentItem) => row.commentId
      const isLost = (row: CommentItem) => !toldIds.has(idOf(row)) && isSame(row, written)
      const found = await findAdded(now, before, idOf, isLost)
      if (!found) return
      const { commentId, province = '', author } = found
      const { userLevel: userlevel = 0, motorCert } = author
      return { commentId, province, userlevel, motorCert }
    },
    found(stored, written) {
      tell(written, stored)
      // The screen may have been renewed since, and have counted it already.
      emit('answerLost')
    },
  })
}

const newest = { page: 1, size: 20 }
const newestComments = ({ linkId: articleId, type }: Place, commentId?: number) =>
  mapped(
    $api.getCommentList({ ...newest, articleId, type, showCommentImage: true, commentId }),
    ({ commentList }) => commentList,
  )
const newestReplies = (parentId: number) =>
  mapped(
    $api.getCommentReplyList({ ...newest, parentId }),
    ({ replyCommentList }) => replyCommentList,
  )

/** The newest comments on the content, or the replies among which an answer will stand. */
async function newestAt(place: Place) {
  const { rootCommentId, replyCommentId } = place
  if (rootCommentId) return newestReplies(rootCommentId)
  if (!replyCommentId) return newestComments(place)
  // A notice names only the comment that is answered, which may be a reply itself.
  const comments = await newestComments(place, replyCommentId)
  if (comments.code !== 200) return comments
  const root = comments.data.find((row) =>
    [row, ...(row.replyCommentList ?? [])].some(({ commentId }) => commentId === replyCommentId),
  )
  return newestReplies(root?.commentId ?? replyCommentId)
}

const isSame = ({ author, content, commentImage }: CommentItem, form: Written) =>
  author?.openId === store.userInfo.openId &&
  content === form.content &&
  (commentImage ?? '') === (form.commentImage ?? '')
