import { $api } from '@/api/api'
import { confirmed } from '@/common/action'
import { sendOnce } from '@/common/send_once'
import { store } from '@/store'
import type { CommentForm, CommentItem, StoredComment } from '@/types/content'

/** As the server words the time of what was written a moment ago. */
const isNew = ({ time }: CommentItem) => /刚|秒|分钟/.test(time ?? '')

/** Sends comments, each of them once; `tell` hears of those that the server has stored. */
export const sendComments = (tell: (form: CommentForm, stored: StoredComment) => void) =>
  sendOnce<CommentForm, StoredComment>({
    send: (form) => confirmed($api.sendComment(form), (stored) => tell(form, stored)),
    async find(form) {
      const { linkId: articleId, type, content, commentImage } = form
      const parentId = form.rootCommentId || form.replyCommentId
      const page = { page: 1, size: 20 }
      const { data, ...answer } = parentId
        ? await $api.getCommentReplyList({ ...page, parentId })
        : await $api.getCommentList({ ...page, articleId, type, showCommentImage: true })
      if (answer.code !== 200) return { ...answer, data: undefined }
      const rows = 'commentList' in data ? data.commentList : data.replyCommentList
      const found = rows.find(
        (row) =>
          row.author?.openId === store.userInfo.openId &&
          row.content === content &&
          Boolean(row.commentImage) === Boolean(commentImage) &&
          isNew(row),
      )
      if (!found) return { ...answer, data: undefined }
      const { commentId, province = '', author } = found
      const { userLevel: userlevel = 0, motorCert } = author
      const stored = { commentId, province, userlevel, motorCert }
      tell(form, stored)
      return { ...answer, data: stored }
    },
  })
