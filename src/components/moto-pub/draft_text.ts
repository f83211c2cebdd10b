import { computed, effectScope, onScopeDispose, watch, type Ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { known } from '@/common/answer'
import { fillKeptForm, keepForm } from '@/common/kept_form'
import { forget, newTries } from '@/common/send_once'
import { emit, on, showToast, usePage } from '@/runtime'
import type { Id, Tries } from '@/types/envelope'
import type { PhoneDraft } from '@/types/post'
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

/** An editor and its draft. */
interface Editing {
  /** Another one once it is published or deleted. */
  draft: PhoneDraft
  /** The text as the phone has it. */
  keptText: string
  /** What stood on the phone as the draft was opened; the server may not have it at all. */
  textOnOpening?: string
  /** The rider has closed the editor: pictures may still arrive. */
  hasLeft: boolean
  /** `draft.at` as this editor knows it: once he has left, any other time is another editor's. */
  knownAt?: number
}

/**
 * Keeps what a rider writes in an editor on the phone, from the first word on, with what is known of its
 * publication. `changed` hears of each change.
 */
export function useDraftText<State extends object>(
  { kind, build, restore, filled, step }: DraftOptions<State>,
  changed: () => void,
) {
  const page = usePage()
  const editing: Editing = { draft: newDraft(kind), keptText: '', hasLeft: false }
  const tries = newTries(keepChanges)
  const form = computed({ get: build, set: restore })
  keepForm(page, step ? { form, step } : { form }, {
    name: kind,
    query: () => ({
      ...(filled() ? { draftId: nameOf(editing.draft) } : page.query),
      draftType: kind,
    }),
  })

  const formText = () => JSON.stringify(build())
  const draftText = () =>
    JSON.stringify({ ...build(), tries: tries.inDoubt.length ? tries : undefined })

  function keep() {
    editing.keptText = draftText()
    // A text written on after its deletion is a new draft.
    if (editing.draft.state === 'deleted') editing.draft = newDraft(kind)
    const { draft, keptText, hasLeft } = editing
    // An emptied form needs no draft, unless the server has to hear that it is empty.
    if (!filled() && !draft.draftId) {
      if (draft.draftData !== undefined) endDraft(draft, 'deleted')
      return
    }
    editing.knownAt = keepDraft(draft, keptText).at
    emit('draftChanged', draft.key, keptText, page.id)
    if (hasLeft) void syncDraft(draft)
    else if (draft.state === 'written') changed()
  }
  function keepChanges() {
    // An emptied form is a new post.
    if (!filled()) forget(tries)
    if (editing.draft.state !== 'published' && draftText() !== editing.keptText) keep()
  }

  // Outlives the page, for the sake of pictures that are still uploading.
  const late = effectScope(true)
  late.run(() =>
    watch(draftText, () => {
      const { draft, hasLeft, knownAt } = editing
      const isOthers = hasLeft && (draft.state !== 'written' || draft.at !== knownAt)
      if (isOthers) late.stop()
      else keepChanges()
    }),
  )
  onScopeDispose(() => Object.assign(editing, { hasLeft: true, knownAt: editing.draft.at }))

  function fillForm({ tries: stored, ...state }: Partial<State> & { tries?: Tries }) {
    forget(tries)
    Object.assign(tries, stored)
    restore(state as Partial<State>)
    editing.keptText = draftText()
  }
  // The same draft was changed in another editor, above this one.
  on('draftChanged', (name, text, editor) => {
    if (isCalled(editing.draft, name) && editor !== page.id && text !== draftText())
      fillForm(JSON.parse(text))
  })

  return {
    editing,
    tries,
    formText,
    keep,

    /** Begins the next draft once this one is published; what was written since stays in the form. */
    startAnew(published: string) {
      editing.draft = newDraft(kind)
      forget(tries)
      if (formText() === published) fillForm({})
      else keep()
    },
    /** Fills the form with a stored draft; answers where it came from, nothing when it failed. */
    async load(name: Id): Promise<'phone' | 'server' | undefined> {
      const stored = openDraft(kind, name)
      if (stored.state === 'publishing') {
        tellPublishing()
        page.close()
        return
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
      editing.draft = stored
      editing.textOnOpening = unsent
      void fillKeptForm(page)
      return unsent ? 'phone' : 'server'
    },
    /** Sends the newest text, as `syncDraft` does. */
    async send() {
      if (editing.draft.state !== 'written') return known(undefined)
      keepChanges()
      return syncDraft(editing.draft)
    },
    /** Throws away what was written since the editor opened. */
    drop() {
      late.stop()
      keepDraft(editing.draft, editing.textOnOpening)
    },
  }
}
