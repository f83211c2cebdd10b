import { onScopeDispose } from 'vue'
import { useAction } from '@/common/action'
import { onBack, openPage, showModal, showToast, usePage } from '@/runtime'
import type { PictureEntry } from '@/types/media'
import { useDraft, type DraftOptions } from './draft'
import { withhold } from './phone_drafts'

interface LeaveOptions<State> extends DraftOptions<State> {
  /** Saving waits a moment for pictures that are still uploading. */
  pictures: () => readonly PictureEntry[]
  /** Goes back to an earlier step of the form; answers false on the first. */
  stepBack: () => boolean
}

/** Makes a form a draft only when the rider says so as he leaves. */
export function useLeaveDraft<State extends object>(options: LeaveOptions<State>) {
  const page = usePage()
  const draft = useDraft(options)
  onScopeDispose(withhold(draft.key))

  const save = useAction(
    async ({ wait }) => {
      const isUploading = () => options.pictures().some(({ status }) => status === 'uploading')
      for (let tries = 0; tries < 20 && isUploading(); tries++) await wait(100)
      const isSaved = await wait(draft.send())
      if (isSaved) showToast('保存成功', { icon: 'success' })
      else showToast('草稿还没有上传，联网后可在草稿箱找到')
      await wait(500)
      page.close()
    },
    { text: '保存中' },
  )
  async function leave() {
    const answer = await showModal({ content: '本次车辆发布还未完成，是否保存当前内容' })
    // He has closed the question and stays.
    if (answer === undefined) return
    if (answer) return save()
    draft.drop()
    page.close()
  }

  onBack(() => {
    // Published, thrown away or being saved: nothing is left to ask.
    if (draft.isEnded() || save.busy) return false
    if (options.stepBack()) return true
    if (!options.filled()) return false
    void leave()
    return true
  })

  return {
    load: draft.load,
    publish: draft.publish,
    openDrafts: () => openPage('pages/article-pub/draft', { index: options.tab }),
  }
}
