import { ref, shallowReactive } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/api/refusal'
import type { SentComment } from '@/catalogue'
import { whenConfirmed, whenDeleted, type Steps, useAction } from '@/common/asking/action'
import { copyText } from '@/common/texts/copy_text'
import { useOwnEvents } from '@/components/article/comment_events'
import type { PageParams } from '@/components/moto-list/paging'
import { emit, on, showActionSheet, showToast } from '@/runtime'
import { store } from '@/store'
import type { CommentItem } from '@/types/content'
import type { Author, OwnerBadge } from '@/types/user'

/** A comment on the content itself, with the replies to it that have been loaded. */
export interface RootComment extends CommentItem {
  replyCommentList: CommentItem[]
  replyCommentCount: number
  /** More replies have been loaded than came with the comment. */
  init: boolean
  /** All replies have been loaded. */
  nomore: boolean
}

export interface CommentedItem {
  articleId: number | string
  articleType: string
  /** A comment to be among the first. */
  linkCommentId?: number | string
  /** The content's author, who may pin comments or adopt an answer. */
  author?: Partial<Author>
  /** Whether the comments answer a question of which no answer has been adopted yet. */
  adoptable?: boolean
}

interface CommentList {
  rows: RootComment[]
  setRows: (rows: RootComment[]) => void
  remove: (ids: number[]) => void
}

/** The number of replies that come with a comment, and with each call for more. */
export const repliesAtOnce = 5

/** Content has no author once he has deleted his account. */
const nobody: Author = { openId: '', name: '', avatarUrl: '' }
const toComment = (row: CommentItem) => shallowReactive({ ...row, author: row.author ?? nobody })

const toRootComment = (row: CommentItem): RootComment =>
  shallowReactive({
    replyCommentCount: 0,
    ...toComment(row),
    replyCommentList: (row.replyCommentList ?? []).map(toComment),
    init: false,
    nomore: false,
  })

/** The rider's new comment, in the form of the server's lists. */
function toOwnComment(posted: SentComment): CommentItem {
  const { nickName: name, avatarUrl, openId } = store.userInfo
  const { commentId, content, province, previewCommentImage, userLevel } = posted
  const { toUserOpenId, toUserName = '' } = posted
  const motorCert = posted.motorCert as OwnerBadge | undefined
  return shallowReactive({
    commentId,
    author: { name, avatarUrl, openId, userLevel, motorCert },
    toUser: toUserOpenId ? { openId: toUserOpenId, name: toUserName, avatarUrl: '' } : null,
    content,
    previewCommentImage,
    commentImage: previewCommentImage,
    likeCount: 0,
    isLike: false,
    time: '刚刚',
    province,
  })
}

/** The comments on one content, the actions on them, and comments posted meanwhile. */
export function useComments(
  item: Readonly<CommentedItem>,
  list: () => CommentList | null,
  tell: (change: 'removed' | 'pinned' | 'adopted') => void = () => {},
) {
  const total = ref(0)
  const { isMine } = useOwnEvents(() => item)
  const isQuestion = () => item.articleType === 'CIRCLE_ISSUE'

  /** Replies that the rider has opened stay when the comments come anew. */
  function keepReplies(root: RootComment) {
    const former = list()?.rows.find(({ commentId }) => commentId === root.commentId)
    if (!former?.init) return root
    const newer = new Set(root.replyCommentList.map(({ commentId }) => commentId))
    const others = former.replyCommentList.filter(({ commentId }) => !newer.has(commentId))
    const replyCommentList = [...root.replyCommentList, ...others]
    return Object.assign(root, { replyCommentList, init: true, nomore: former.nomore })
  }

  /** The `fetch` of the list that shows the comments. */
  async function fetch(page: PageParams) {
    const { articleId, articleType: type, linkCommentId } = item
    const linkedId = Number(linkCommentId) || undefined
    const commentId = page.page === 1 ? linkedId : undefined
    const query = { ...page, articleId, type, showCommentImage: true, commentId }
    const { code, data } = await $api.getCommentList(query)
    if (code !== 200) return
    const { commentList = [] } = data
    if (articleId === item.articleId && type === item.articleType)
      total.value = data.total ?? Math.max(total.value, commentList.length)
    return commentList.map(toRootComment).map(keepReplies)
  }

  /** The row that shows this comment now: the list may have come anew since the rider's tap. */
  const rowOf = (root: RootComment) =>
    list()?.rows.find(({ commentId }) => commentId === root.commentId) ?? root

  async function loadReplies({ ask }: Steps, tapped: RootComment) {
    const query = {
      parentId: tapped.commentId,
      size: repliesAtOnce,
      commentId: Number(item.linkCommentId) || 0,
      ...(isQuestion() && { showCommentImage: true }),
    }
    // Counted anew each time: replies written or deleted meanwhile have moved the server's pages.
    let page = Math.floor(tapped.replyCommentList.length / repliesAtOnce)
    let root, more, total
    do {
      const answer = await ask($api.getCommentReplyList({ ...query, page: ++page }))
      total = answer.total
      root = rowOf(tapped)
      const shownIds = new Set(root.replyCommentList.map(({ commentId }) => commentId))
      more = (answer.replyCommentList ?? []).filter(({ commentId }) => !shownIds.has(commentId))
    } while (!more.length && page * repliesAtOnce < (total ?? 0))
    root.replyCommentList = [...root.replyCommentList, ...more.map(toComment)]
    root.nomore = root.replyCommentList.length >= (total ?? Infinity) || !more.length
    root.init = true
  }

  const askForInput = (to: object = {}) => {
    const { articleId, articleType } = item
    emit('article-toolbar_settingSendComment', { articleId, articleType, ...to })
  }

  /** Lets the rider answer a comment, or a reply to it. */
  function reply(root: RootComment, comment: CommentItem = root) {
    const { openId, name } = comment.author
    askForInput({
      rootCommentId: root.commentId,
      replyCommentId: comment.commentId,
      ...(comment !== root && { toUserOpenId: openId, toUserName: name }),
      replyCommentPlaceholder: `回复：${name}`,
    })
  }

  const copy = (_: Steps, { content }: CommentItem) => copyText(content, '已复制到剪贴板')

  async function remove({ ask }: Steps, comment: CommentItem, root: RootComment) {
    const { commentId } = comment
    const removal = whenDeleted($api.removeComment({ commentId }), () => {
      if (comment === root) list()?.remove([commentId])
      else {
        const row = rowOf(root)
        row.replyCommentList = row.replyCommentList.filter((reply) => reply.commentId !== commentId)
      }
      total.value--
      tell('removed')
    })
    await ask(removal)
    showToast('删除评论成功', { icon: 'success' })
  }

  async function pin({ ask }: Steps, { commentId }: CommentItem, root: RootComment) {
    const pinning = whenConfirmed($openApi.common.setTopComment({ commentId }), () => {
      const row = rowOf(root)
      row.isTop = true
      const shown = list()
      shown?.setRows([row, ...shown.rows.filter((other) => other !== row)])
    })
    await ask(pinning)
    showToast('置顶成功')
    tell('pinned')
  }

  async function unpin({ ask }: Steps, { commentId }: CommentItem, root: RootComment) {
    const call = $openApi.common.cancelTopComment({ commentId })
    await ask(whenConfirmed(call, () => (rowOf(root).isTop = false)))
    showToast('已取消置顶')
  }

  async function adopt({ wait }: Steps, { commentId }: CommentItem) {
    const call = $api.setConfirmReply({ commentId, issueId: item.articleId })
    const answer = await wait(whenConfirmed(call, () => emit('questionsChanged')))
    if (answer.code !== 200) showRefusal(answer, '采纳失败，请稍后再试')
    // A refusal may mean that another one has been adopted.
    tell('adopted')
  }

  /** The menu after a long press on a comment or a reply. */
  const openCommentMore = useAction(
    async (steps, root: RootComment, comment: CommentItem = root) => {
      const { openId } = store.userInfo
      const isAuthor = Boolean(openId) && openId === item.author?.openId
      const mayPin = isAuthor && !isQuestion() && comment === root
      const isOwn = Boolean(openId) && openId === comment.author.openId
      const actions = [
        { name: '取消置顶', act: unpin, isOffered: mayPin && root.isTop },
        { name: '置顶评论', act: pin, isOffered: mayPin && !root.isTop },
        { name: '回复', act: async () => reply(root, comment), isOffered: true },
        { name: '复制评论内容', act: copy, isOffered: true },
        { name: '采纳回答', act: adopt, isOffered: isAuthor && item.adoptable },
        { name: '删除', act: remove, isOffered: isOwn },
      ].filter(({ isOffered }) => isOffered)
      const names = actions.map(({ name }) => name)
      const accent = ['采纳回答', '删除']
      const choice = await showActionSheet(names, { title: comment.content, accent })
      await actions[choice]?.act(steps, comment, root)
    },
  )

  on('article-comment_setComment', (posted) => {
    const shown = list()
    if (!isMine(posted) || !shown) return
    const comment = toOwnComment(posted)
    // After a lost answer the list may have been loaded anew, with this comment in it.
    const isKnown = (rows: readonly CommentItem[]) =>
      rows.some(({ commentId }) => commentId === comment.commentId)
    if (posted.replyCommentId) {
      const rootId = String(posted.rootCommentId)
      const root = shown.rows.find(({ commentId }) => String(commentId) === rootId)
      if (!root || isKnown(root.replyCommentList)) return
      root.replyCommentList = [comment, ...root.replyCommentList]
    } else {
      if (isKnown(shown.rows)) return
      shown.setRows([toRootComment(comment), ...shown.rows])
    }
    total.value++
  })

  return { total, fetch, loadReplies, reply, openCommentMore, askForInput }
}
