import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { confirmed, useAction } from '@/common/action'
import { emit, on, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id } from '@/types/envelope'
import { loadPublished } from './load_published'
import { forgetDraft, keepDraft, sendDraft, textOnPhone, withhold } from './phone_drafts'

export interface DraftOptions<State> {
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

/** Keeps what a rider writes in an editor on the phone, and calls `changed` after each change. */
export function useDraft<State extends object>(
  { kind, tab, build, restore, filled }: DraftOptions<State>,
  changed = () => {},
) {
  const page = usePage()
  const newLocalKey = () => `${kind}-${Date.now()}`
  /** Names the draft on the phone until the server has given it an id. */
  let localKey = newLocalKey()
  let draftId: Id | null = null
  /** The writer's openId. A guest's text becomes that of the rider who logs in. */
  let writer = store.userInfo.openId
  let keptText = ''
  /** The text is being published, has been, or was thrown away, so changes are no longer kept. */
  let isEnded = false

  const key = () => String(draftId ?? localKey)
  const isThisDraft = (id: Id) => draftId !== null && String(id) === String(draftId)
  const currentText = () => JSON.stringify(build())

  const putOnPhone = (draftData: string) =>
    keepDraft(key(), { openId: writer, draft: { articleType: kind, draftData, draftId } })

  function keepChanges() {
    const text = currentText()
    if (isEnded || text === keptText) return
    keptText = text
    if (!draftId && !filled()) return forgetDraft(localKey)
    putOnPhone(text)
    if (draftId) emit('draftChanged', draftId, text, page.id)
    changed()
  }
  watch(currentText, keepChanges)

  function fillForm(state: Partial<State>) {
    restore(state)
    keptText = currentText()
  }
  /** From now on the form holds another draft. */
  function beginAnew() {
    draftId = null
    localKey = newLocalKey()
  }

  on('login', () => {
    writer ??= store.userInfo.openId
    const unsent = textOnPhone(key())
    if (!unsent) return
    // A guest's text becomes his own.
    putOnPhone(unsent)
    changed()
  })
  on('draftSaved', (savedKey, id) => {
    if (savedKey === key()) draftId = id
  })
  // The rider has changed the same draft in another editor, above this one.
  on('draftChanged', (id, text, editor) => {
    if (isThisDraft(id) && editor !== page.id && text !== currentText()) fillForm(JSON.parse(text))
  })
  on('draftsDeleted', (ids) => {
    if (ids.some(isThisDraft)) beginAnew()
  })
  on('pubDraftArticle', (_, id) => {
    if (isEnded || !isThisDraft(id)) return
    beginAnew()
    fillForm({})
  })

  function forgetPublished(sentUnder: Id | null) {
    forgetDraft(key())
    if (!draftId) return
    emit('pubDraftArticle', tab, draftId)
    // The server ends the draft under whose id the text went out, not one that it made meanwhile.
    if (draftId !== sentUnder) $openApi.motorCommon.delDrafts([draftId]).catch(() => {})
  }
  async function publishNow<R>(post: (draftId: Id | null) => Promise<Answer<R>>) {
    keepChanges()
    isEnded = true
    let isPublished = false
    const sentUnder = draftId
    const release = withhold(key)
    try {
      return await confirmed(post(sentUnder), () => {
        isPublished = true
        forgetPublished(sentUnder)
      })
    } finally {
      release()
      isEnded = isPublished
      if (!isPublished) changed()
    }
  }
  /** Publishes under the draft's id and ends the draft. */
  const publish: <R>(
    post: (draftId: Id | null) => Promise<Answer<R>>,
    refusal?: string,
  ) => Promise<R | undefined> = useAction(
    ({ ask }, post, refusal = '发布失败，请稍后再试') => ask(publishNow(post), refusal),
    { text: '发布中' },
  )

  return {
    key,
    isStored: () => draftId !== null,
    isEnded: () => isEnded,
    /** Another rider has logged in since. */
    hasRiderChanged: () => store.isLogin && writer !== store.userInfo.openId,

    /** Fills the form with a stored draft; answers where it came from, nothing when it failed. */
    async load(id: Id): Promise<'phone' | 'server' | undefined> {
      const unsent = textOnPhone(id)
      const askServer = () => $openApi.motorCommon.getDraftInfo({ draftId: id })
      const text = unsent ?? (await loadPublished(page, askServer))?.draftData
      if (!text) return
      try {
        fillForm(JSON.parse(text))
      } catch {
        showToast('草稿读取失败')
        return
      }
      draftId = id
      return unsent ? 'phone' : 'server'
    },

    /** Answers whether the server has the newest text. */
    async send() {
      keepChanges()
      return isEnded || sendDraft(key())
    },
    /** Throws the draft away. */
    drop() {
      isEnded = true
      forgetDraft(key())
    },
    publish,
  }
}
