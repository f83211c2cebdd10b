import { $openApi } from '@/api/open_api'
import { showLoading, showModal, showToast, type Page } from '@/runtime'
import type { Answer, Id } from '@/types/envelope'

/** Nothing can be published before the stored content is there to be changed. */
export async function loadPublished<R>(
  editor: Page,
  ask: () => Promise<Answer<R>>,
): Promise<R | undefined> {
  const done = showLoading()
  const answer = await ask().catch(() => undefined)
  done()
  if (answer?.code === 200) return answer.data
  const question = { title: '内容加载失败', cancelText: '返回', confirmText: '重试' }
  if (await showModal(question, editor)) return loadPublished(editor, ask)
  editor.close()
}

/** Hands a stored draft over; answers its text, or nothing when it can't be had or read. */
export async function loadDraft(editor: Page, draftId: Id, restore: (state: any) => void) {
  const draft = await loadPublished(editor, () => $openApi.motorCommon.getDraftInfo({ draftId }))
  if (!draft) return
  try {
    restore(JSON.parse(draft.draftData))
    return draft.draftData
  } catch {
    showToast('草稿读取失败')
  }
}
