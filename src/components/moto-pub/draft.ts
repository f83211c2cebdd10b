import { computed, effectScope, onMounted, onScopeDispose, watch, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction, whenConfirmed } from '@/common/action'
import { known } from '@/common/answer'
import { fillKeptForm, keepForm } from '@/common/kept_form'
import { forget, newTries } from '@/common/send_once'
import { emit, on, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id, Tries } from '@/types/envelope'
import { loadContent } from './load_content'
import {
  endDraft,
  isCalled,
  keepDraft,
  nameOf,
  newDraft,
  openDraft,
  syncDraft,
  tellPublishing,
  textOnPhone,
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
  /** The step of the form that is shown. */
  step?: Ref<unknown>
}

type Send<Form, R> = (form: Form & { draftId: Id | null }, tries: Tries<any>) => Promise<Answer<R>>

/** Keeps what a rider writes in an editor on the phone, and calls `changed` after each change. */
export function useDraft<State extends object>(
  { kind, tab, build, restore, filled, step }: DraftOptions<State>,
  changed = () => {},
) {
  const page = usePage()
  let draft = newDraft(kind)
  let keptText = ''
  /** What stood on the phone when the rider opened the draft, which the server may not have at all. */
  let textOnOpening: string | undefined

  let hasLeft = false
  /** Once he has left, the draft may be changed or deleted elsewhere. */
  let lastChange: number | undefined

  /** The draft also holds what publishing has left open. */
  const tries = newTries(keepChanges)
  const form = computed({ get: build, set: restore })
  keepForm(page, step ? { form, step } : { form }, {
    name: kind,
    query: () => ({
      ...(filled() ? { draftId: nameOf(draft) } : page.query),
      draftType: kind,
    }),
  })
  // What the page opens with comes first.
  onMounted(() => {
    if (!page.query.id && !page.query.draftId) void fillKeptForm(page)
  })

  const formText = () => JSON.stringify(build())
  const currentText = () =>
    JSON.stringify({ ...build(), tries: tries.inDoubt.length ? tries : undefined })

  function keep() {
    keptText = currentText()
    // What he writes on after that was deleted becomes a new one.
    if (draft.state === 'deleted') draft = newDraft(kind)
    // An emptied form needs no draft, unless the server has to hear that it is empty.
    if (!filled() && !draft.draftId) {
      if (draft.draftData !== undefined) endDraft(draft, 'deleted')
      return
    }
    keepDraft(draft, keptText)
    emit('draftChanged', draft.key, keptText, page.id)
    if (hasLeft) void syncDraft(draft)
    else if (draft.state === 'written') changed()
  }
  function keepChanges() {
    // An emptied form is a new post.
    if (!filled()) forget(tries)
    if (draft.state !== 'published' && currentText() !== keptText) keep()
  }
  // Pictures that are still uploading reach the draft when the editor has closed.
  const late = effectScope(true)
  late.run(() =>
    watch(currentText, () => {
      const isOthers = hasLeft && (draft.state !== 'written' || draft.at !== lastChange)
      if (isOthers) return late.stop()
      keepChanges()
      lastChange = draft.at
    }),
  )
  onScopeDispose(() => {
    hasLeft = true
    lastChange = draft.at
  })

  function fillForm({ tries: tried, ...stored }: Partial<State> & { tries?: Tries }) {
    forget(tries)
    Object.assign(tries, tried)
    restore(stored as Partial<State>)
    keptText = currentText()
  }

  on('login', () => {
    if (textOnPhone(draft.key)) changed()
  })
  // The rider has changed the same draft in another editor, above this one.
  on('draftChanged', (name, text, editor) => {
    if (isCalled(draft, name) && editor !== page.id && text !== currentText())
      fillForm(JSON.parse(text))
  })
  on('pubDraftArticle', (_, name, published) => {
    // Who waits for it here is led to what he has published.
    if (!isCalled(draft, name) || publish.busy) return
    draft = newDraft(kind)
    forget(tries)
    if (formText() === published) fillForm({})
    // He has written on meanwhile, which isn't published.
    else keep()
  })

  async function publishNow<Form, R>(send: Send<Form, R>, form: Form) {
    // Until it is published it must be on the phone, wherever else it is.
    keep()
    const published = formText()
    const sent = draft
    sent.state = 'publishing'
    try {
      return await whenConfirmed(send({ ...form, draftId: sent.draftId ?? null }, tries), () => {
        const name = nameOf(sent)
        endDraft(sent, 'published')
        emit('pubDraftArticle', tab, name, published)
      })
    } finally {
      if (sent.state === 'publishing') {
        sent.state = 'written'
        if (sent.draftData !== undefined) changed()
      }
    }
  }
  /** Publishes under the draft's id and ends the draft. */
  const publish = useAction(
    async (
      { ask },
      send: Send<any, any>,
      form: object,
      refusal: string = '发布失败，请稍后再试',
    ) => {
      // The published page may still be on its way when he taps again.
      if (draft.state === 'published') return
      if (draft.state === 'publishing') return tellPublishing()
      return ask(publishNow(send, form), refusal)
    },
    {
      text: '发布中',
      // A change to something published is in no draft.
      whenLeft: () =>
        filled() ? '发布可能没有成功，可在草稿箱查看' : '修改可能没有成功，请查看后重试',
    },
  )

  return {
    current: () => draft,
    /** Another rider has logged in since. */
    hasRiderChanged: () => store.isLogin && draft.openId !== store.userInfo.openId,

    /** Fills the form with a stored draft; answers where it came from, nothing when it failed. */
    async load(name: Id): Promise<'phone' | 'server' | undefined> {
      const stored = openDraft(kind, name)
      if (stored.state === 'publishing') {
        tellPublishing()
        return page.close() as undefined
      }
      const unsent = textOnPhone(name)
      const askServer = () => $openApi.motorCommon.getDraftInfo({ draftId: nameOf(stored) })
      const text = unsent ?? (await loadContent(page, askServer))?.draftData
      if (!text) return
      try {
        fillForm(JSON.parse(text))
      } catch {
        showToast('草稿读取失败')
        return
      }
      draft = stored
      textOnOpening = unsent
      void fillKeptForm(page)
      return unsent ? 'phone' : 'server'
    },

    /** Sends the newest text, as `syncDraft` does. */
    async send() {
      if (draft.state !== 'written') return known(undefined)
      keepChanges()
      return syncDraft(draft)
    },
    /** Throws away what the rider has written since he opened the form. */
    drop() {
      late.stop()
      keepDraft(draft, textOnOpening)
    },
    publish: publish as <Form, R>(
      send: Send<Form, R>,
      form: Form,
      refusal?: string,
    ) => Promise<R | undefined>,
  }
}
