import { computed, effectScope, onScopeDispose, ref, watch, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { known } from '@/common/asking/answer'
import { fillKeptForm, keepForm } from '@/common/forms/kept_form'
import { forget, newTries } from '@/common/asking/send_once'
import { emit, on, onShow, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Id, Tries } from '@/types/envelope'
import type { PhoneDraft } from '@/types/post'
import { loadContent } from './load_content'
import {
  endDraft,
  isCalled,
  isOver,
  nameOf,
  newDraft,
  openDraft,
  storeText,
  syncDraft,
  tellPublishing,
  ownUnsentText,
} from './phone_drafts'

// Ties the form of an editor to its draft. Each change of the form is stored on the phone as the draft's
// text, together with the tries to publish it that got no answer: so a restart neither loses the text nor
// publishes it twice.
//
// - An emptied form is a new post: the lost tries are forgotten, and a draft that only the phone has ends.
// - What is written on after the draft was published or deleted becomes a new one.
// - Several editors may have one draft open; each shows what another changes. What another phone has changed
//   it shows when it comes to the front, unless it has a text of its own that the server lacks.
// - A closed editor still stores what becomes of its try to publish, unless its draft is over or was changed in
//   another editor since. Pictures of posts whose upload ends later go into the draft as it then stands.

export interface DraftOptions<State> {
  /** The kind of content, as the server names it. */
  kind: string
  /** The drafts box lists it on this tab. */
  tab: number
  /** The editor's state as it is stored. */
  build: () => State
  /** Takes a stored state; an empty one when the form is to start anew. */
  restore: (state: Partial<State>) => void
  /** Whether there is anything worth a draft. Most editors keep none of a change to something published. */
  filled: () => boolean
  /** Pictures are on their way into the draft; `restore` leaves them in the form. */
  isUploading?: () => boolean
  /** The step of the form that is shown. */
  step?: Ref<unknown>
}

/** What an editor knows of its draft. */
interface Editor {
  /** The record that it shares with other editors and the drafts box; another one once it begins anew. */
  draft: PhoneDraft
  /** The draft's text as it was last stored or read here: a form that gives another one has changed. */
  text: string
  /** The text with which the form was last filled. An older draft gives another one, though nobody has changed it. */
  filledWith?: string
  /** The tries to publish it that got no answer; they are stored in the text. */
  tries: Tries<any>
  /** Set once its page is gone. Where `draft.at` is no longer `knownAt`, another editor has changed the draft. */
  closed?: { knownAt?: number }
}

/** `onUnsent` is called when the phone has a newer text than the server. */
export function useDraftText<State extends object>(
  { kind, build, restore, filled, isUploading, step }: DraftOptions<State>,
  onUnsent: () => void,
) {
  const page = usePage()
  const editor: Editor = { draft: newDraft(kind), text: '', tries: newTries(storeChanges) }
  const { tries } = editor
  const form = computed({ get: build, set: restore })
  /**
   * What the phone had of the draft when it was opened; empty where the server had the newest text. It is kept
   * with the form, since after a restart the phone has the changes that may yet be thrown away.
   */
  const textOnOpening = ref('')
  keepForm(
    page,
    { form, textOnOpening, ...(step && { step }) },
    {
      name: kind,
      query: () => ({
        ...(isDraft() ? { draftId: nameOf(editor.draft) } : page.query),
        draftType: kind,
      }),
    },
  )

  const isDraft = () => Boolean(editor.draft.draftId) || editor.draft.draftData !== undefined
  const formText = () => JSON.stringify(build())
  const draftText = () =>
    JSON.stringify({ ...build(), tries: tries.inDoubt.length ? tries : undefined })

  function beginAnew() {
    // What a closed editor held is that of the rider who wrote it.
    editor.draft = newDraft(kind, editor.closed && editor.draft.openId)
    textOnOpening.value = ''
  }
  /** Stores the form as it is now. */
  function storeForm() {
    editor.text = draftText()
    if (editor.draft.state === 'deleted') beginAnew()
    const { draft, text, closed } = editor
    if (!filled() && !draft.draftId) {
      if (draft.draftData !== undefined) endDraft(draft, 'deleted')
      return
    }
    storeText(draft, text)
    if (closed) closed.knownAt = draft.at
    emit('draftChanged', draft.key, text, page.id)
    if (closed) void syncDraft(draft)
    else if (draft.state === 'written') onUnsent()
  }
  /** Closed, and the draft was changed in another editor since. */
  const isOutdated = () => editor.closed && editor.closed.knownAt !== editor.draft.at
  function storeChanges() {
    if (isOutdated()) return
    if (!filled()) forget(tries)
    if (editor.draft.state !== 'published' && draftText() !== editor.text) storeForm()
  }
  /** The text of the form until the rider changes something. */
  let untouched: string | undefined = draftText()
  // Detached from the page, which the last uploads may outlive.
  const changes = effectScope(true)
  changes.run(() =>
    watch(draftText, (text) => {
      if (text === untouched) return
      untouched = undefined
      if (!isOutdated() && !(editor.closed && isOver(editor.draft))) return storeChanges()
      changes.stop()
      if (editor.draft.state === 'published') showToast('有图片没来得及发布，可编辑内容补上')
    }),
  )
  onScopeDispose(() => {
    editor.closed = { knownAt: editor.draft.at }
    // It follows other editors until its last pictures are there, which so go into the newest text.
    const hasEnded = () => !isUploading?.()
    watch(hasEnded, (ended) => ended && unfollow(), { immediate: true })
  })

  function fillForm(text: string) {
    const { tries: stored, ...state } = JSON.parse(text)
    forget(tries)
    Object.assign(tries, stored)
    restore(state)
    editor.text = draftText()
    editor.filledWith = text
  }
  function follow(name: Id, text: string, from: number) {
    if (!isCalled(editor.draft, name) || from === page.id) return
    if (text !== draftText()) fillForm(text)
    if (editor.closed) editor.closed.knownAt = editor.draft.at
  }
  const unfollow = changes.run(() => on('draftChanged', follow))!
  // What is thrown away here later doesn't take along what another editor has saved.
  on('draftSaved', (id) => {
    if (isCalled(editor.draft, id)) textOnOpening.value = ''
  })
  // Another phone may have changed it.
  onShow(async () => {
    const { draft } = editor
    const { draftId, at } = draft
    const isUntouched = () =>
      editor.draft === draft && draft.state === 'written' && draft.at === at && !draft.draftData
    // A guest isn't led to the login page while he writes.
    if (!draftId || !store.isLogin || !isUntouched()) return
    const read = $openApi.motorCommon.getDraftInfo({ draftId })
    const text = (await read.catch(() => undefined))?.data?.draftData
    const isKnown = text === editor.text || text === editor.filledWith
    if (text && !isKnown && isUntouched()) fillForm(text)
  })

  return {
    current: () => editor.draft,
    tries,
    formText,
    storeForm,

    /** The draft is published: a form that has changed since is a new draft as a whole, another is emptied. */
    startAnew(published: string) {
      beginAnew()
      forget(tries)
      if (formText() === published) fillForm('{}')
      else storeForm()
    },
    /** Fills the form with a stored draft; answers where it came from, nothing when it failed. */
    async load(name: Id): Promise<'phone' | 'server' | undefined> {
      const stored = openDraft(kind, name)
      if (stored.state === 'publishing') {
        tellPublishing()
        page.close()
        return
      }
      const askServer = () => $openApi.motorCommon.getDraftInfo({ draftId: nameOf(stored) })
      let loaded, at
      do {
        at = stored.at
        loaded = ownUnsentText(name) ? undefined : await loadContent(page, askServer)
        // An editor that he has just left may have stored its last picture meanwhile.
      } while (loaded && stored.at !== at)
      const unsent = ownUnsentText(name)
      const text = unsent ?? loaded?.draftData
      if (!text) return
      try {
        fillForm(text)
      } catch {
        showToast('草稿读取失败')
        return
      }
      editor.draft = stored
      textOnOpening.value = unsent ?? ''
      void fillKeptForm(page)
      return unsent ? 'phone' : 'server'
    },
    /** Fills in what was loaded: that alone makes no draft, unless the rider saves it. */
    fill(take: () => void) {
      const isUntouched = draftText() === untouched
      take()
      if (isUntouched) untouched = draftText()
    },
    /** Brings the server the newest text; answers as `syncDraft` does. */
    async sync() {
      if (editor.draft.state !== 'written') return known(undefined)
      storeChanges()
      return syncDraft(editor.draft)
    },
    /** Throws away what was written since the draft was opened. Only for one that is kept back (`withhold`). */
    dropChanges() {
      changes.stop()
      const { draft, filledWith } = editor
      storeText(draft, textOnOpening.value || undefined)
      // Another editor of the draft has followed the changes.
      if (filledWith) emit('draftChanged', draft.key, filledWith, page.id)
    },
  }
}
