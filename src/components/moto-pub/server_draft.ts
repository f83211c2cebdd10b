import { ref, watch } from 'vue'
import { showRefusal } from '@/common/refusal'
import {
  emit,
  on,
  onHide,
  onShow,
  onUnload,
  openPage,
  showLoading,
  showToast,
  usePage,
} from '@/runtime'
import { store } from '@/store'
import type { Answer, Id } from '@/types/envelope'
import { loadDraft } from './load_published'
import { forgetDraft, openEditors, sendLeftDrafts, storeDraft } from './unsent_drafts'

interface DraftOptions<State> {
  /** The kind of content, as the server names it. */
  kind: string
  /** The drafts box lists it on this tab. */
  tab: number
  /** The editor's state as it is stored. */
  build: () => State
  /** Takes a stored state; an empty one when the form is to start anew. */
  restore: (state: Partial<State>) => void
  /** Whether there is anything worth a draft. */
  filled: () => boolean
}

const delay = 2000

// One save at a time in the whole app: the next one carries the id that this one brings.
let saves: Promise<unknown> = Promise.resolve()

/** Settles when everything that editors have written so far is stored. */
export const draftsStored = () => (saves = saves.then(sendLeftDrafts))

/** Keeps what a rider writes on the server, from the first word until it is published. */
export function useServerDraft<State extends object>(options: DraftOptions<State>) {
  const page = usePage()
  const editor = `${options.kind}-${Date.now()}`
  openEditors.add(editor)
  const status = ref<'' | 'saving' | 'saved' | 'failed'>('')
  let draftId: Id | null = null
  /** What the server holds. */
  let stored = ''
  /** Another editor has saved this draft while the page was covered. */
  let outdated = false
  let ended = false
  let timer: ReturnType<typeof setTimeout> | undefined

  const write = () => JSON.stringify(options.build())
  const isMine = (id: Id) => draftId !== null && Number(id) === Number(draftId)

  async function send() {
    const draftData = write()
    const empty = !(draftId || options.filled())
    if (empty) forgetDraft(editor)
    if (ended || empty || draftData === stored) return true
    const id = await storeDraft(editor, { articleType: options.kind, draftData, draftId })
    if (!id) return false
    draftId = id
    stored = draftData
    outdated = false
    emit('draftSaved', draftId, page.id)
    return true
  }

  function save(): Promise<boolean> {
    clearTimeout(timer)
    timer = undefined
    const saving = saves.then(send)
    saves = saving
    void saving.then((done) => {
      if (timer === undefined) status.value = !done ? 'failed' : draftId ? 'saved' : ''
    })
    return saving
  }

  function changed() {
    if (ended || outdated || !(draftId || options.filled())) return
    clearTimeout(timer)
    // A guest is asked to log in when he publishes, not while he writes.
    if (!store.isLogin) return void (status.value = 'failed')
    status.value = 'saving'
    timer = setTimeout(save, page.shown ? delay : 0)
  }
  watch(write, changed)

  /** The stored draft is written over only once it was read whole. */
  async function load(id: Id) {
    draftId = null
    outdated = false
    const draftData = await loadDraft(page, id, options.restore)
    if (!draftData) return
    draftId = id
    stored = draftData
  }

  /** Publishes under the draft's id and ends the draft; after a refusal saving goes on. */
  async function publish<R>(post: (draftId: Id | null) => Promise<Answer<R>>) {
    if (ended) return
    clearTimeout(timer)
    timer = undefined
    ended = true
    const done = showLoading('发布中')
    // Whoever left now would find the draft and publish it again.
    const release = page.onBack(() => true)
    await saves
    const answer = await post(draftId).catch(() => undefined)
    release()
    done()
    if (answer?.code === 200) {
      forgetDraft(editor)
      if (draftId) emit('pubDraftArticle', options.tab, draftId)
      return answer.data
    }
    ended = false
    changed()
    showRefusal(answer, '发布失败，请稍后再试')
  }

  const refused = () => status.value === 'failed' && store.isLogin
  onHide(() => (timer || refused()) && save())
  onShow(() => {
    if (outdated) void load(draftId!)
    else if (refused()) void save()
  })
  onUnload(async () => {
    if (!(await save())) showToast('草稿还没有上传，联网后可在草稿箱找到')
    openEditors.delete(editor)
  })
  on('login', () => void save())
  on('draftSaved', (id, saver) => {
    if (!isMine(id) || saver === page.id) return
    if (!page.shown) outdated = true
    // What the rider has changed here since then is newer still.
    else if (write() === stored) void load(id)
  })
  on('draftsDeleted', (ids) => {
    if (ids.some(isMine)) draftId = null
  })
  on('pubDraftArticle', (_, id) => {
    if (ended || !isMine(id)) return
    draftId = null
    options.restore({})
  })

  return {
    status,
    load,
    publish,
    openDrafts() {
      void save()
      void openPage('pages/article-pub/draft', { index: options.tab })
    },
  }
}
