import { showLoading, showModal, type Page } from '@/runtime'
import type { Answer } from '@/types/envelope'

/** Loads published content into its editor. After a failure the rider tries again or leaves. */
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
