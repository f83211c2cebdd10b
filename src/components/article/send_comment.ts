import { $api } from '@/api/api'
import { confirmed } from '@/common/action'
import { mapped } from '@/common/answer'
import { sendOnce } from '@/common/send_once'
import { store } from '@/store'
import type { CommentForm, CommentItem, StoredComment } from '@/types/content'

/** Sends comments, each of them once; `tell` hears of those that the server has stored. */
export const sendComments = (tell: (form: CommentForm, stored: StoredComment) => void) =>
  sendOnce<CommentForm, StoredComment>({
    send: (form) => confirmed($api.sendComment(form), (stored) => tell(form, stored)),
    async find(form) {
      const answer = await newestBeside(form)
      if (answer.code !== 200) return { ...answer, data: undefined }
      const found = answer.data.find((row) => isSame(row, form))
      if (!found) return { ...answer, data: undefined }
      const { commentId, province = '', author } = found
      const { userLevel: userlevel = 0, motorCert } = author
      const stored = { commentId, province, userlevel, motorCert }
      tell(form, stored)
      return { ...answer, data: stored }
    },
  })

/** The newest comments on the content, or the replies to the comment that is answered. */
function newestBeside(form: CommentForm) {
  const page = { page: 1, size: 20 }
  const parentId = form.rootCommentId || form.replyCommentId
  if (parentId)
    return mapped(
      $api.getCommentReplyList({ ...page, parentId }),
      ({ replyCommentList }) => replyCommentList,
    )
  const { linkId: articleId, type } = form
  return mapped(
    $api.getCommentList({ ...page, articleId, type, showCommentImage: true }),
    ({ commentList }) => commentList,
  )
}

const isSame = ({ author, content, commentImage, time }: CommentItem, form: CommentForm) =>
  author?.openId === store.userInfo.openId &&
  content === form.content &&
  Boolean(commentImage) === Boolean(form.commentImage) &&
  // As the server words the time of what was written a moment ago.
  /刚|秒|分钟/.test(time ?? '')
