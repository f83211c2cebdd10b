import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { confirmed, useAction } from '@/common/action'
import { emit, on, showToast, usePage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id } from '@/types/envelope'
import { loadPublished } from './load_published'
import { forgetDraft, keepDraft, sendDraft, textOnPhone, withheld } from './phone_drafts'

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

/** What a rider writes in an editor. The phone has it with every change. */
export function useDraft<State extends object>(
  { kind, tab, build, restore, filled }: DraftOptions<State>,
  changed = () => {},
) {
  const page = usePage()
  const newName = () => `${kind}-${Date.now()}`
  let name = newName()
  let draftId: Id | null = null
  /** The writer; a guest's text becomes that of the rider who logs in. */
  let { openId } = store.userInfo
  /** The text that is already kept. */
  let kept = ''
  /** The text is going out, is published, or was thrown away. */
  let ended = false

  const key = () => String(draftId ?? name)
  const isMine = (id: Id) => draftId !== null && String(id) === String(draftId)
  const write = () => JSON.stringify(build())

  const hold = (draftData: string) =>
    keepDraft(key(), { openId, draft: { articleType: kind, draftData, draftId } })

  function take(state: Partial<State>) {
    restore(state)
    kept = write()
  }

  function keep() {
    const draftData = write()
    if (ended || draftData === kept) return
    kept = draftData
    if (!draftId && !filled()) return forgetDraft(name)
    hold(draftData)
    if (draftId) emit('draftChanged', draftId, draftData, page.id)
    changed()
  }
  watch(write, keep)

  on('login', () => {
    openId ??= store.userInfo.openId
    const unsent = textOnPhone(key())
    if (!unsent) return
    hold(unsent)
    changed()
  })
  on('draftSaved', (from, id) => {
    if (from === key()) draftId = id
  })
  // Another editor that has opened the same draft lies above this one.
  on('draftChanged', (id, draftData, editor) => {
    if (isMine(id) && editor !== page.id && draftData !== write()) take(JSON.parse(draftData))
  })
  function beginAnew() {
    draftId = null
    name = newName()
  }
  on('draftsDeleted', (ids) => {
    if (ids.some(isMine)) beginAnew()
  })
  on('pubDraftArticle', (_, id) => {
    if (ended || !isMine(id)) return
    beginAnew()
    take({})
  })

  async function publishNow<R>(post: (draftId: Id | null) => Promise<Answer<R>>) {
    keep()
    ended = true
    let isOut = false
    const told = draftId
    const isGoingOut = () => key()
    withheld.add(isGoingOut)
    try {
      return await confirmed(post(told), () => {
        isOut = true
        forgetDraft(key())
        if (!draftId) return
        emit('pubDraftArticle', tab, draftId)
        // The server ends the draft that it was told of, not one that was saved meanwhile.
        if (draftId !== told) $openApi.motorCommon.delDrafts([draftId]).catch(() => {})
      })
    } finally {
      withheld.delete(isGoingOut)
      ended = isOut
      if (!isOut) changed()
    }
  }
  const publish = useAction(
    ({ ask }, post: () => Promise<Answer<any>>, refusal: string) => ask(post(), refusal),
    { text: '发布中' },
  )

  return {
    key,
    isStored: () => draftId !== null,
    isEnded: () => ended,
    /** Whether another rider has logged in since. */
    isForeign: () => store.isLogin && openId !== store.userInfo.openId,

    /** Takes a stored draft, once it could be read whole; answers where it came from. */
    async load(id: Id) {
      const newest = textOnPhone(id)
      const draftData =
        newest ??
        (await loadPublished(page, () => $openApi.motorCommon.getDraftInfo({ draftId: id })))
          ?.draftData
      if (!draftData) return
      try {
        take(JSON.parse(draftData))
      } catch {
        showToast('草稿读取失败')
        return
      }
      draftId = id
      return newest ? 'phone' : 'server'
    },

    /** Answers whether the server has the newest text. */
    async send() {
      keep()
      return ended || sendDraft(key())
    },
    /** The rider doesn't want it. */
    drop() {
      ended = true
      forgetDraft(key())
    },
    /** Publishes under the draft's id and ends the draft. */
    publish: <R>(
      post: (draftId: Id | null) => Promise<Answer<R>>,
      refusal = '发布失败，请稍后再试',
    ): Promise<R | undefined> => publish(() => publishNow(post), refusal),
  }
}
