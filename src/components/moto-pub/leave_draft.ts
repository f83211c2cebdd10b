import { onScopeDispose } from 'vue'
import { showRefusal } from '@/api/refusal'
import { useAction } from '@/common/asking/action'
import { doubtAbout } from '@/common/forms/leave_question'
import { onBack, openPage, showModal, showToast, usePage } from '@/runtime'
import type { PictureEntry } from '@/types/media'
import { useDraft } from './draft'
import type { DraftOptions } from './draft_text'
import { tellWhereDraftIs, withhold } from './phone_drafts'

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
  onScopeDispose(withhold(draft.current))

  const save = useAction(
    async ({ wait }) => {
      const isUploading = () => options.pictures().some(({ status }) => status === 'uploading')
      for (let tries = 0; tries < 20 && isUploading(); tries++) await wait(100)
      const answer = await wait(draft.sync())
      if (answer && answer.code !== 200) return showRefusal(answer, '保存失败')
      if (answer) showToast('保存成功', { icon: 'success' })
      else tellWhereDraftIs()
      await wait(500)
      page.close()
    },
    { text: '保存中' },
  )
  async function leave() {
    const state = doubtAbout(page) ?? '本次车辆发布还未完成，'
    const answer = await showModal({ content: `${state}是否保存当前内容` })
    // He has closed the question and stays.
    if (answer === undefined) return
    if (answer) return save()
    draft.dropChanges()
    page.close()
  }

  onBack(() => {
    // Published or being saved: nothing is left to ask.
    if (draft.current().state !== 'written' || save.busy) return false
    if (options.stepBack()) return true
    if (!options.filled()) return false
    void leave()
    return true
  })

  return {
    load: draft.load,
    fill: draft.fill,
    publish: draft.publish,
    openDrafts: () => openPage('pages/article-pub/draft', { index: options.tab }),
  }
}
