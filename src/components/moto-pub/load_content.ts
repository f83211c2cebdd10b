import { fillKeptForm } from '@/common/forms/kept_form'
import { wait } from '@/common/timing/wait'
import { showRefusal } from '@/api/refusal'
import { emit, on, showModal, type Page } from '@/runtime'
import type { Answer } from '@/types/envelope'

/** Whether the rider wants to try again; a login counts as a yes. */
async function asksForRetry(editor: Page) {
  let forget = () => {}
  const login = new Promise<boolean>((resolve) => {
    forget = on('login', () => resolve(true))
  })
  const question = { title: '内容加载失败', cancelText: '返回', confirmText: '重试' }
  const answer = await showModal(question, editor, login)
  forget()
  return answer
}

/**
 * Loads the content or draft for an editor. After a failure the rider tries again or leaves; from what is gone
 * he only comes back.
 */
export async function loadContent<R>(
  editor: Page,
  ask: () => Promise<Answer<R>>,
): Promise<R | undefined> {
  const done = editor.wait('加载中...')
  const answer = await ask().catch(() => undefined)
  done()
  if (answer?.code === 200) {
    // After the form has taken the answer.
    void wait(0).then(() => fillKeptForm(editor))
    return answer.data
  }
  if (answer?.code === 404) {
    showRefusal(answer, '内容不存在或被删除')
    emit('screenOutdated')
  } else if (await asksForRetry(editor)) return loadContent(editor, ask)
  editor.close()
}
