import { showModal, usePage } from '@/runtime'

/**
 * Changes to a published post are in no draft, so the rider is asked before he leaves them behind.
 * `const askBeforeLeaving = useLeaveQuestion(build)`; call that once the form holds the post.
 */
export function useLeaveQuestion(build: () => object) {
  const page = usePage()
  const write = () => JSON.stringify(build())

  async function ask() {
    const content = '修改还没有发布，是否确认返回？'
    if (await showModal({ title: '提示', content })) page.close()
  }
  return () => {
    const published = write()
    page.onBack(() => {
      if (write() === published) return false
      void ask()
      return true
    })
  }
}
