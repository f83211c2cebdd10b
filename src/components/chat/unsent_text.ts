import { computed, reactive, watch } from 'vue'
import { createTextMessage, getArrived, sendMessageBase } from '@/common/tim'
import { typedSince } from '@/common/typed_since'
import { showToast, storage } from '@/runtime'
import { store } from '@/store'
import type { ChatDraft, ImMessage, SentMessage, SentText } from '@/types/chat'
import type { Answer } from '@/types/envelope'
import type { Messages } from './messages'

/** Puts a space between two texts, unless the second goes on with a comma or the like. */
const joined = (...texts: string[]) =>
  texts
    .filter(Boolean)
    .reduce((all, text) => all + (!all || /^[\s\p{P}]/u.test(text) ? '' : ' ') + text, '')
const wordsOf = (sent: SentText[]) => joined(...sent.map(({ words }) => words))

/** He may have sent or changed the failed texts. */
const beginsWithReturned = ({ returned, text }: ChatDraft, words = text) =>
  typedSince(words, wordsOf(returned)) !== undefined

/** What riders have typed and not sent, by rider and conversation. */
const drafts = reactive(storage.get('chatDrafts') ?? {})
for (const draft of Object.values(drafts)) {
  const cutOff = (draft.underWay ?? [])
    .flatMap(({ after = [], ...sent }) => [...after, sent])
    .filter(({ words }) => words)
  draft.text = joined(wordsOf(cutOff), draft.text)
  draft.returned = [...cutOff, ...draft.returned]
  draft.underWay = []
}
watch(drafts, () => {
  const written = Object.entries(drafts).filter(([, draft]) => draft.text || draft.underWay?.length)
  storage.set('chatDrafts', Object.fromEntries(written))
})

interface Chat extends Pick<Messages, 'list' | 'has' | 'catchUp'> {
  conversationID: string
  receiver: string
  type: string
  send: (
    call: Promise<Answer<ImMessage>>,
    complaint: string,
    whenLost: (message?: ImMessage) => void,
  ) => Promise<boolean>
}

/**
 * The text of a chat, from its first letter until it has gone out. One that fails comes back to the
 * beginning of the field, and leaves it if it is seen in the chat after all.
 */
export function useUnsentText({ conversationID, receiver, type, list, has, catchUp, send }: Chat) {
  /** A guest logs in on the page itself. */
  const ownDraft = computed(() => {
    const key = `${store.userInfo.openId} ${conversationID}`
    drafts[key] ??= { text: '', returned: [] }
    return drafts[key]
  })

  /** Changes the failed texts at the beginning, and leaves what he has typed since behind them. */
  function setReturned(draft: ChatDraft, change: (returned: SentText[]) => SentText[]) {
    if (!beginsWithReturned(draft)) draft.returned = []
    const rest = draft.text.slice(wordsOf(draft.returned).length).trimStart()
    draft.returned = change(draft.returned)
    const words = wordsOf(draft.returned)
    // What he writes next is a text of its own.
    draft.text = words && !rest ? `${words} ` : joined(words, rest)
  }
  watch(list, () => {
    const draft = ownDraft.value
    if (draft.returned.some(({ ID }) => has(ID)))
      setReturned(draft, (returned) => returned.filter(({ ID }) => !has(ID)))
  })

  /** Those that haven't arrived, as far as the service tells. */
  async function withoutArrived(failed: SentText[]) {
    const made = failed.filter((one): one is SentText & SentMessage => Boolean(one.ID))
    const { code, data } = await getArrived(conversationID, made)
    if (code !== 200) return
    if (data.length) await catchUp()
    return failed.filter(({ ID }) => !data.some((message) => message.ID === ID))
  }

  /** Answers whether it went out. */
  async function sendText(typed: string) {
    const draft = ownDraft.value
    const words = typed.trimEnd()
    const failed = beginsWithReturned(draft, words) ? draft.returned : []
    draft.returned = []
    const rest = words.slice(wordsOf(failed).length).trimStart()
    const sent: SentText = reactive({ words: rest, after: failed })
    draft.underWay = [...(draft.underWay ?? []), sent]
    try {
      const stillFailed = failed.length ? await withoutArrived(failed) : []
      if (!stillFailed) {
        draft.text = joined(words, draft.text)
        draft.returned = failed
        showToast('发送失败')
        return false
      }
      const isWhole = stillFailed.length === failed.length
      const left = isWhole ? words : joined(wordsOf(stillFailed), rest)
      if (!left) return true
      const message = createTextMessage(receiver, type, left)
      const call = sendMessageBase(message, ({ ID, time }) =>
        Object.assign(sent, { ID, time, words: left, after: undefined }),
      )
      return await send(call, '发送失败', (message) => {
        const { ID, time } = message ?? {}
        setReturned(draft, (returned) => [...returned, { ID, time, words: left }])
      })
    } finally {
      draft.underWay = draft.underWay.filter((one) => one !== sent)
    }
  }

  return {
    text: computed({
      get: () => ownDraft.value.text,
      set: (text) => (ownDraft.value.text = text),
    }),
    hasFailed: () => ownDraft.value.returned.length > 0,
    sendText,
  }
}
