import { onScopeDispose } from 'vue'
import { useAction, whenConfirmed } from '@/common/asking/action'
import { emit, on, showToast } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id, Tries } from '@/types/envelope'
import type { PhoneDraft } from '@/types/post'
import { useDraftText, type DraftOptions } from './draft_text'
import { endDraft, nameOf, tellPublishing, ownUnsentText } from './phone_drafts'

type Send<Form, R> = (form: Form & { draftId: Id | null }, tries: Tries<any>) => Promise<Answer<R>>

/**
 * An editor that closes while its post is on the way hears no events any more. So it leaves here, by draft, what
 * it does once that is published; of several editors the last one has the newest words.
 */
const closedOver = new Map<PhoneDraft, (published: string) => void>()

/** The draft of an editor, kept on the phone until it is published; `onUnsent` as in `useDraftText`. */
export function useDraft<State extends object>(options: DraftOptions<State>, onUnsent = () => {}) {
  const { current, tries, formText, storeForm, startAnew, load, fill, sync, dropChanges } =
    useDraftText(options, onUnsent)

  /** This editor's post is out, and what shows it takes the place of the form. */
  let isDone = false
  async function publishNow<Form, R>(call: Send<Form, R>, form: Form, show: (sent: R) => unknown) {
    // If it fails a draft has to be on the phone, also one that only the server has.
    storeForm()
    const text = formText()
    const sent = current()
    const { draftId = null } = sent
    sent.state = 'publishing'
    try {
      return await whenConfirmed(call({ ...form, draftId }, tries), (data) => {
        // He may have come back to the form from another page, and written on.
        isDone = publish.busy || formText() === text
        const name = nameOf(sent)
        // The server has ended the draft that came with the post.
        if (sent.draftId === draftId) sent.draftId = undefined
        endDraft(sent, 'published')
        emit('pubDraftArticle', options.tab, name, text)
        closedOver.get(sent)?.(text)
        if (isDone) void show(data)
        else showToast('刚才的内容已经发布')
      })
    } finally {
      closedOver.delete(sent)
      const hasFailed = sent.state === 'publishing'
      if (hasFailed) sent.state = 'written'
      if (hasFailed && sent.draftData !== undefined) onUnsent()
    }
  }
  const publish = useAction(
    async (
      { ask },
      call: Send<any, any>,
      form: object,
      show: (sent: any) => unknown,
      refusal: string = '发布失败，请稍后再试',
    ) => {
      const { state } = current()
      // The published page may still be on its way when he taps again.
      if (state === 'published') return
      if (state === 'publishing') return tellPublishing()
      await ask(publishNow(call, form, show), refusal)
    },
    {
      text: '发布中',
      // Most changes to something published are in no draft.
      whenLeft: () =>
        options.filled() ? '发布可能没有成功，可在草稿箱查看' : '修改可能没有成功，请查看后重试',
    },
  )
  // By another editor, or by this one while he wrote on: `startAnew` then keeps the whole form, not only what
  // is new in it.
  function onPublished(published: string) {
    if (current().state === 'published' && !isDone) startAnew(published)
  }
  on('pubDraftArticle', (_tab, _name, published) => onPublished(published))
  onScopeDispose(() => {
    if (current().state === 'publishing') closedOver.set(current(), onPublished)
  })
  on('login', () => {
    if (ownUnsentText(current().key)) onUnsent()
  })

  return {
    current,
    load,
    fill,
    sync,
    dropChanges,
    /** The draft is that of another rider than the one who is logged in. */
    hasRiderChanged: () => store.isLogin && current().openId !== store.userInfo.openId,
    /**
     * Publishes under the draft's id and ends the draft. `show` puts what was published in the place of the
     * form, also beneath another page to which the rider has gone on.
     */
    publish: publish as <Form, R>(
      call: Send<Form, R>,
      form: Form,
      show: (sent: R) => unknown,
      refusal?: string,
    ) => Promise<void>,
  }
}
