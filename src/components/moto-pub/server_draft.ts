import { ref } from 'vue'
import { usePanelActive } from '@/common/screen/panel'
import { useLater } from '@/common/timing/later'
import { onHide, onShow, onUnload, openPage, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import { useDraft } from './draft'
import type { DraftOptions } from './draft_text'
import { isOwn, tellWhereDraftIs } from './phone_drafts'

/** ms without a change before the text is sent. */
const pause = 2000

/** Saves the rider's text on the server too, from the first word until it is published. */
export function useServerDraft<State extends object>(options: DraftOptions<State>) {
  const page = usePage()
  const draft = useDraft(options, changed)
  const status = ref<'' | 'saving' | 'saved' | 'failed'>('')
  const saveLater = useLater()

  async function save() {
    saveLater.cancel()
    const isSaved = (await draft.sync())?.code === 200
    const hasChangedSince = saveLater.waits()
    if (hasChangedSince) return isSaved
    if (!isSaved) status.value = 'failed'
    else status.value = draft.current().draftId ? 'saved' : ''
    return isSaved
  }

  function changed() {
    saveLater.cancel()
    // A guest is asked to log in when he publishes, not while he writes.
    status.value = store.isLogin ? 'saving' : 'failed'
    // Behind another page nobody writes on, so there is nothing to wait for.
    if (store.isLogin) saveLater(page.shown ? pause : 0, save)
  }

  const hasFailed = () => status.value === 'failed' && store.isLogin
  onHide(() => {
    if (saveLater.waits() || hasFailed()) void save()
  })
  onShow(() => {
    if (hasFailed()) void save()
  })
  const isInFront = usePanelActive()
  onUnload(async () => {
    const left = draft.current()
    const isKept = left.state === 'written' && isOwn(left)
    // The editor beside it may have published, which closes the page too.
    if (isInFront.value && isKept && options.isUploading?.()) showToast('图片上传完成后会存入草稿')
    const isSaved = await save()
    const isOnPhone = draft.current().draftData !== undefined
    if (!isSaved && isOnPhone && !draft.hasRiderChanged()) tellWhereDraftIs()
  })

  return {
    status,
    publish: draft.publish,
    async load(id: Id) {
      const source = await draft.load(id)
      if (source === 'phone') changed()
      if (source === 'server') status.value = 'saved'
    },
    openDrafts() {
      void save()
      void openPage('pages/article-pub/draft', { index: options.tab })
    },
  }
}
