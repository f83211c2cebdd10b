import { contentEditors as editors } from '@/common/tables/editors'
import { openPage, showToast } from '@/runtime'
import type { ReleaseCard } from '@/types/content'

const underWay: Record<number, string> = { 2: '活动已开始,无法编辑', 3: '活动已结束,无法编辑' }

const noEditor = '不支持编辑'

/** Opens the editor of an own item; kinds that riders don't write have none. */
export function editRelease({ id, type, platform, activityStatus = 0 }: ReleaseCard) {
  if (type === 'MOTOR_TEAM' && activityStatus !== 1)
    return showToast(underWay[activityStatus] ?? noEditor, { duration: 1000 })
  const editor = editors[type]
  if (editor === editors.CIRCLE && platform === 2) return showToast('该文章仅支持pc端编辑')
  if (!editor) return showToast(noEditor)
  void openPage(editor, { id })
}
