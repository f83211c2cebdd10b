/*
 * Carries out an owner's operation on a post: it looks up the row, asks the rider, calls the
 * server and then sets the shared mark.
 */
import { $openApi } from '@/api/open_api'
import { showModal, showToast, type Page } from '@/runtime'
import type { ManagedPost } from '@/types/circle'
import { whenConfirmed, type Steps } from '../asking/action'
import { setMark } from '../asking/marks'

const { setTop, delTop, setLevel, delLevel } = $openApi.motorCircleManage
/**
 * Each row holds the mark, its new state, the server call, the title, the question and the notice;
 * `managePost` unpacks them in this order.
 */
const operations = {
  TOP: ['top', true, setTop, '设置顶置', '是否顶置该文章？', '设置顶置成功'],
  DEL_TOP: ['top', false, delTop, '设置顶置', '是否取消顶置？', '取消成功'],
  LEVEL: ['level', true, setLevel, '设置精华', '确定要将该文章设置精华？', '加精成功'],
  DEL_LEVEL: ['level', false, delLevel, '取消精华', '确定取消？', '取消成功'],
} as const

export type OwnerOperation = keyof typeof operations

/** Pins or features a post for the owner of its circle, or ends that; answers whether it is done. */
export async function managePost(
  { ask }: Steps,
  operation: OwnerOperation,
  post: ManagedPost,
  page?: Page,
) {
  const [mark, on, call, title, question, notice] = operations[operation]
  const content = `${question}请注意：违规操作将取消圈主资格！`
  if (!(await showModal({ title, content }, page))) return false
  // The mark is set through `whenConfirmed`, not beforehand; if `ask` rejects, neither the notice
  // nor `true` follows.
  await ask(
    whenConfirmed(call(post), () => setMark(mark, post.articleType, post.articleId, { on })),
  )
  showToast(notice, { icon: 'success' })
  return true
}
