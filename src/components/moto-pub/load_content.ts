import { showLoading, showModal, type Page } from '@/runtime'
import type { Answer } from '@/types/envelope'

/** Loads the content or draft that an editor opens with. After a failure the rider tries again or leaves. */
export async function loadContent<R>(
  editor: Page,
  ask: () => Promise<Answer<R>>,
): Promise<R | undefined> {
  const done = showLoading()
  const answer = await ask().catch(() => undefined)
  done()
  if (answer?.code === 200) return answer.data
  const question = { title: '内容加载失败', cancelText: '返回', confirmText: '重试' }
  if (await showModal(question, editor)) return loadContent(editor, ask)
  editor.close()
}
