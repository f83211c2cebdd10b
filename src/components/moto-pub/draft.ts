import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction } from '@/common/action'
import { known } from '@/common/answer'
import { emit, Left, on, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id, Tries } from '@/types/envelope'
import { loadContent } from './load_content'
import {
  forgetDraft,
  isNew,
  keepDraft,
  newKey,
  presentKey,
  sendDraft,
  tellIfUnderWay,
  textOnPhone,
  withhold,
} from './phone_drafts'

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

type Send<Form, R> = (form: Form & { draftId: Id | null }, tries: Tries<any>) => Promise<Answer<R>>

/** Keeps what a rider writes in an editor on the phone, and calls `changed` after each change. */
export function useDraft<State extends object>(
  { kind, tab, build, restore, filled }: DraftOptions<State>,
  changed = () => {},
) {
  const page = usePage()
  /** The draft's id; until the server has given it one, a key of the phone's own. */
  let key = newKey(kind)
  const draftId = () => (isNew(key) ? null : key)
  /** The writer's openId. A guest's text becomes that of the rider who logs in. */
  let writer = store.userInfo.openId
  let keptText = ''
  /** What stood on the phone when the rider opened the draft, which the server may not have at all. */
  let textBefore: string | undefined
  /** Changes are kept while the rider writes. A draft that has ended was published or thrown away. */
  let state: 'written' | 'publishing' | 'ended' = 'written'

  const isThisDraft = (id: Id) => String(id) === key
  function putOnPhone(draftData: string) {
    // An editor that was left doesn't hear of the id.
    key = presentKey(key)
    keepDraft(key, { openId: writer, draft: { articleType: kind, draftData, draftId: draftId() } })
  }
  const tries: Tries = { unanswered: [], save: () => putOnPhone(currentText()) }
  const currentText = () =>
    JSON.stringify({ ...build(), tries: tries.unanswered.length ? tries : undefined })

  /** `anyway`: though nothing has changed since, as the phone may not hold it any more. */
  function keepChanges({ anyway = false } = {}) {
    // Who has emptied the form begins something new.
    if (!filled()) tries.unanswered = []
    const text = currentText()
    if (state !== 'written' || (text === keptText && !anyway)) return
    keptText = text
    if (isNew(key) && !filled()) {
      forgetDraft(key)
      key = newKey(kind)
      return
    }
    putOnPhone(text)
    emit('draftChanged', key, text, page.id)
    changed()
  }
  watch(currentText, () => keepChanges())

  function fillForm({ tries: tried, ...stored }: Partial<State> & { tries?: Tries }) {
    Object.assign(tries, tried ?? { unanswered: [] })
    restore(stored as Partial<State>)
    keptText = currentText()
  }

  on('login', () => {
    writer ??= store.userInfo.openId
    const unsent = textOnPhone(key)
    if (!unsent) return
    // A guest's text becomes his own.
    putOnPhone(unsent)
    changed()
  })
  on('draftSaved', (savedKey, id) => {
    if (savedKey === key) key = String(id)
  })
  // The rider has changed the same draft in another editor, above this one.
  on('draftChanged', (id, text, editor) => {
    if (isThisDraft(id) && editor !== page.id && text !== currentText()) fillForm(JSON.parse(text))
  })
  // What he writes on becomes a new draft.
  on('draftsDeleted', (ids) => {
    if (ids.some(isThisDraft)) key = newKey(kind)
  })
  on('pubDraftArticle', (_, id, text) => {
    if (state !== 'written' || !isThisDraft(id)) return
    key = newKey(kind)
    if (text === currentText()) return fillForm({})
    // He has written on meanwhile, which isn't published.
    keepChanges({ anyway: true })
  })

  function forgetPublished(published: string) {
    // An editor that was left doesn't hear of the id.
    key = presentKey(key)
    forgetDraft(key)
    emit('pubDraftArticle', tab, key, published)
    // The server ends only the draft under whose id the text went out, if it did so now.
    const id = draftId()
    if (id) $openApi.motorCommon.delDrafts([id]).catch(() => {})
  }
  async function publishNow<Form, R>(send: Send<Form, R>, form: Form) {
    // Deleted from the drafts box, it must be kept anew.
    keepChanges({ anyway: true })
    state = 'publishing'
    const published = keptText
    const release = withhold(() => key, true)
    try {
      return await whenConfirmed(send({ ...form, draftId: draftId() }, tries), () => {
        if (state === 'publishing') state = 'ended'
        forgetPublished(published)
      })
    } finally {
      release()
      if (state === 'publishing') {
        state = 'written'
        // An editor below this one must know of an answer that was lost.
        emit('draftChanged', key, currentText(), page.id)
        if (textOnPhone(key)) changed()
      }
    }
  }
  /** Publishes under the draft's id and ends the draft. */
  const publish: <Form, R>(
    send: Send<Form, R>,
    form: Form,
    refusal?: string,
  ) => Promise<R | undefined> = useAction(
    async ({ ask }, send, form, refusal = '发布失败，请稍后再试') => {
      // The published page may still be on its way when he taps again.
      if (state === 'ended' || tellIfUnderWay(key)) return
      return ask(publishNow(send, form), refusal).catch((reason) => {
        // Beneath another page the form stays, and he may write on in it.
        if (reason instanceof Left && !page.state.leaving && state !== 'ended') state = 'written'
        throw reason
      })
    },
    {
      text: '发布中',
      // A change to something published is in no draft.
      whenLeft: () =>
        filled() ? '发布可能没有成功，可在草稿箱查看' : '修改可能没有成功，请查看后重试',
    },
  )

  return {
    key: () => key,
    hasServerId: () => !isNew(key),
    /** It isn't being published and hasn't ended. */
    isWritten: () => state === 'written',
    /** Another rider has logged in since. */
    hasRiderChanged: () => store.isLogin && writer !== store.userInfo.openId,

    /** Fills the form with a stored draft; answers where it came from, nothing when it failed. */
    async load(id: Id): Promise<'phone' | 'server' | undefined> {
      const storedKey = presentKey(id)
      if (tellIfUnderWay(storedKey)) return page.close() as undefined
      const unsent = textOnPhone(storedKey)
      const askServer = () => $openApi.motorCommon.getDraftInfo({ draftId: storedKey })
      const text = unsent ?? (await loadContent(page, askServer))?.draftData
      if (!text) return
      try {
        fillForm(JSON.parse(text))
      } catch {
        showToast('草稿读取失败')
        return
      }
      key = storedKey
      textBefore = unsent
      return unsent ? 'phone' : 'server'
    },

    /** Sends the newest text, as `sendDraft` does. */
    async send() {
      keepChanges()
      return state === 'written' ? sendDraft(key) : known(undefined)
    },
    /** Throws away what the rider has written since he opened the form. */
    drop() {
      state = 'ended'
      if (textBefore) putOnPhone(textBefore)
      else forgetDraft(key)
    },
    publish,
  }
}
