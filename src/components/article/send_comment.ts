import { reactive, watch } from 'vue'
import { $api } from '@/api/api'
import { confirmed } from '@/common/action'
import { mapped } from '@/common/answer'
import { findAdded, sendOnce, type Tries } from '@/common/send_once'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { CommentForm, CommentItem, StoredComment } from '@/types/content'

type Tell = (form: CommentForm, stored: StoredComment) => void
type Place = Pick<CommentForm, 'linkId' | 'type' | 'rootCommentId' | 'replyCommentId'>

/** What riders have typed and not sent, by `textKey`. It outlives the page and the app. */
export const unsentTexts = reactive(new Map(Object.entries(storage.get('commentDrafts') ?? {})))
watch(unsentTexts, (texts) => {
  const written = [...texts].filter(([, text]) => text)
  storage.set('commentDrafts', Object.fromEntries(written))
})
export const textKey = ({ linkId, type }: Place) => [store.userInfo.openId, type, linkId].join()

/** What lost answers leave open, by place: a text that is still there must not be sent twice. */
const tries: Record<string, Tries<CommentItem[]>> = {}

const keyOf = ({ linkId, type, rootCommentId, replyCommentId }: Place) =>
  [type, linkId, rootCommentId, replyCommentId].join()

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
    send(form: CommentForm) {
      const key = textKey(form)
      // While it is on its way nobody finds it unsent.
      unsentTexts.delete(key)
      const giveBack = () => {
        if (!unsentTexts.has(key)) unsentTexts.set(key, form.content)
      }
      const answer = senderTo(form)(form, (tries[keyOf(form)] ??= { unanswered: [] }))
      return confirmed(answer, () => {}, giveBack)
    },
  }
}

const sendTo = (place: Place, tell: Tell) =>
  sendOnce<CommentForm, StoredComment, CommentItem[]>({
    send: (form) => confirmed($api.sendComment(form), (stored) => tell(form, stored)),
    look: () => newestAt(place),
    async find(now, before, form) {
      const idOf = (row: CommentItem) => row.commentId
      const found = await findAdded(now, before, idOf, (row) => isSame(row, form))
      if (!found) return
      const { commentId, province = '', author } = found
      const { userLevel: userlevel = 0, motorCert } = author
      const stored = { commentId, province, userlevel, motorCert }
      tell(form, stored)
      // The screen may have been renewed since, and have counted it already.
      emit('answerLost')
      return stored
    },
  })

/** The newest comments on the content, or the replies to the comment that is answered. */
function newestAt({ linkId: articleId, type, rootCommentId, replyCommentId }: Place) {
  const page = { page: 1, size: 20 }
  const parentId = rootCommentId || replyCommentId
  if (parentId)
    return mapped(
      $api.getCommentReplyList({ ...page, parentId }),
      ({ replyCommentList }) => replyCommentList,
    )
  return mapped(
    $api.getCommentList({ ...page, articleId, type, showCommentImage: true }),
    ({ commentList }) => commentList,
  )
}

const isSame = ({ author, content, commentImage }: CommentItem, form: CommentForm) =>
  author?.openId === store.userInfo.openId &&
  content === form.content &&
  (commentImage ?? '') === (form.commentImage ?? '')
