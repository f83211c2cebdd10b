import { useAction, whenConfirmed } from '@/common/action'
import { emit, on } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id, Tries } from '@/types/envelope'
import { useDraftText, type DraftOptions } from './draft_text'
import { endDraft, isCalled, nameOf, tellPublishing, textOnPhone } from './phone_drafts'

type Send<Form, R> = (form: Form & { draftId: Id | null }, tries: Tries<any>) => Promise<Answer<R>>

/** The draft of an editor, kept on the phone until it is published. */
export function useDraft<State extends object>(options: DraftOptions<State>, changed = () => {}) {
  const text = useDraftText(options, changed)
  const { editing, tries } = text

  async function publishNow<Form, R>(send: Send<Form, R>, form: Form) {
    // Until it is published it must be on the phone, wherever else it is.
    text.keep()
    const published = text.formText()
    const { draft } = editing
    draft.state = 'publishing'
    try {
      return await whenConfirmed(send({ ...form, draftId: draft.draftId ?? null }, tries), () => {
        const name = nameOf(draft)
        endDraft(draft, 'published')
        emit('pubDraftArticle', options.tab, name, published)
      })
    } finally {
      if (draft.state === 'publishing') {
        draft.state = 'written'
        if (draft.draftData !== undefined) changed()
      }
    }
  }
  const publish = useAction(
    async (
      { ask },
      send: Send<any, any>,
      form: object,
      refusal: string = '发布失败，请稍后再试',
    ) => {
      const { state } = editing.draft
      // The published page may still be on its way when he taps again.
      if (state === 'published') return
      if (state === 'publishing') return tellPublishing()
      return ask(publishNow(send, form), refusal)
    },
    {
      text: '发布中',
      // A change to something published is in no draft.
      whenLeft: () =>
        options.filled() ? '发布可能没有成功，可在草稿箱查看' : '修改可能没有成功，请查看后重试',
    },
  )
  on('pubDraftArticle', (_, name, published) => {
    // While the rider waits for it here, he is led to what he has published.
    if (isCalled(editing.draft, name) && !publish.busy) text.startAnew(published)
  })
  on('login', () => {
    if (textOnPhone(editing.draft.key)) changed()
  })

  return {
    current: () => editing.draft,
    /** Another rider has logged in since. */
    hasRiderChanged: () => store.isLogin && editing.draft.openId !== store.userInfo.openId,
    load: text.load,
    send: text.send,
    drop: text.drop,
    /** Publishes under the draft's id and ends the draft. */
    publish: publish as <Form, R>(
      send: Send<Form, R>,
      form: Form,
      refusal?: string,
    ) => Promise<R | undefined>,
  }
}
