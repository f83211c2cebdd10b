import { reactive, toRef, watch } from 'vue'
import { createTextMessage, getArrived, sendMessageBase } from '@/common/tim'
import { typedSince } from '@/common/typed_since'
import { showToast, storage } from '@/runtime'
import { store } from '@/store'
import type { ImMessage, SentMessage, SentText } from '@/types/chat'
import type { Answer } from '@/types/envelope'
import type { Messages } from './messages'

const joined = (...texts: string[]) => texts.filter(Boolean).join(' ')
const wordsOf = (sent: SentText[]) => joined(...sent.map(({ words }) => words))

/** What riders have typed and not sent, by rider and conversation. */
const drafts = reactive(storage.get('chatDrafts') ?? {})
for (const draft of Object.values(drafts)) {
  const cutOff = draft.underWay ?? []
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
  const key = `${store.userInfo.openId} ${conversationID}`
  drafts[key] ??= { text: '', returned: [] }
  const draft = drafts[key]

  const givenBack = () => wordsOf(draft.returned)
  /** He may have sent or changed the failed texts. */
  const beginsWithReturned = (text: string) => typedSince(text, givenBack()) !== undefined
  /** Changes the texts at the beginning, and leaves what he has typed since behind them. */
  function setReturned(change: (returned: SentText[]) => SentText[]) {
    if (!beginsWithReturned(draft.text)) draft.returned = []
    const rest = draft.text.slice(givenBack().length).trimStart()
    draft.returned = change(draft.returned)
    draft.text = joined(givenBack(), rest)
  }
  watch(list, () => {
    if (draft.returned.some(({ ID }) => has(ID)))
      setReturned((returned) => returned.filter(({ ID }) => !has(ID)))
  })

  /** What is still to be sent of a text that begins with failed ones: those may have arrived. */
  async function withoutArrived(words: string, failed: SentText[]) {
    const made = failed.filter((one): one is SentText & SentMessage => Boolean(one.ID))
    const { code, data } = await getArrived(conversationID, made)
    if (code !== 200) return
    if (!data.length) return words
    await catchUp()
    const isThere = ({ ID }: SentText) => data.some((message) => message.ID === ID)
    const rest = words.slice(wordsOf(failed).length).trimStart()
    return joined(wordsOf(failed.filter((one) => !isThere(one))), rest)
  }

  /** Answers whether it went out. */
  async function sendText(words: string) {
    const failed = beginsWithReturned(words) ? draft.returned : []
    draft.returned = []
    const sent: SentText = reactive(failed[0]?.words === words ? { ...failed[0] } : { words })
    draft.underWay = [...(draft.underWay ?? []), sent]
    try {
      const left = failed.length ? await withoutArrived(words, failed) : words
      if (left === undefined) {
        draft.text = joined(words, draft.text)
        draft.returned = failed
        showToast('发送失败')
        return false
      }
      if (!left) return true
      const message = createTextMessage(receiver, type, left)
      const call = sendMessageBase(message, ({ ID, time }) =>
        Object.assign(sent, { ID, time, words: left }),
      )
      return await send(call, '发送失败', (message) => {
        const { ID, time } = message ?? {}
        setReturned((returned) => [...returned, { ID, time, words: left }])
      })
    } finally {
      draft.underWay = draft.underWay.filter((one) => one !== sent)
    }
  }

  return { text: toRef(draft, 'text'), hasFailed: () => draft.returned.length > 0, sendText }
}
