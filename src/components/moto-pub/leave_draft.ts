import { $openApi } from '@/api/open_api'
import { isTold, showRefusal } from '@/common/refusal'
import { wait } from '@/common/wait'
import { emit, on, onBack, showLoading, showModal, showToast, usePage } from '@/runtime'
import type { Answer, Id } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import { loadDraft } from './load_published'

interface LeaveOptions<State> {
  /** The kind of content, as the server names it. */
  kind: string
  /** The drafts box lists it on this tab. */
  tab: number
  build: () => State
  restore: (state: Partial<State>) => void
  /** Those of the form; ones on their way get a moment to arrive. */
  pictures: () => readonly PictureEntry[]
  /** Whether the way back stays in the editor, such as on an earlier step. */
  stepBack: () => boolean
  /** Whether there is anything worth a draft. */
  filled: () => boolean
}

/** Keeps a form as a draft only when the rider says so as he leaves. */
export function useLeaveDraft<State extends object>(options: LeaveOptions<State>) {
  const page = usePage()
  let draftId: Id | null = null
  let published = false
  /** A request is out that ends the work. */
  let busy = false

  async function run<R>(text: string, work: () => Promise<Answer<R>>) {
    const done = showLoading(text)
    busy = true
    const answer = await work().catch(() => undefined)
    busy = false
    done()
    return answer
  }

  async function save() {
    const wish = await showModal({ content: '本次车辆发布还未完成，是否保存当前内容' })
    if (!wish) return wish === false && page.close()
    const answer = await run('保存中', async () => {
      const waiting = () => options.pictures().some(({ status }) => status === 'uploading')
      for (let tries = 20; tries && waiting(); tries--) await wait(100)
      const draftData = JSON.stringify(options.build())
      return $openApi.motorCommon.pubDraft({ articleType: options.kind, draftData, draftId })
    })
    if (answer?.code !== 200) return showRefusal(answer, '保存失败')
    draftId = answer.data.draftId
    showToast('保存成功', { icon: 'success' })
    setTimeout(() => page.close(), 500)
  }

  onBack(() => {
    if (busy || options.stepBack()) return true
    if (published || !options.filled()) return false
    void save()
    return true
  })
  on('draftsDeleted', (ids) => {
    if (ids.some((id) => Number(id) === Number(draftId))) draftId = null
  })

  return {
    async load(id: Id) {
      if (await loadDraft(page, id, options.restore)) draftId = id
    },
    /** Publishes and ends the draft; `failure` is said where the client hasn't told why. */
    async publish<R>(post: (draftId: Id | null) => Promise<Answer<R>>, failure: string) {
      if (published) return
      const answer = await run('发布中', () => post(draftId))
      if (answer?.code !== 200) return void (isTold(answer) || showToast(failure))
      if (draftId) emit('pubDraftArticle', options.tab, draftId)
      published = true
      return answer.data
    },
  }
}
