import { computed, reactive, watch } from 'vue'
import { storage } from '@/runtime'
import { store } from '@/store'
import type { FormerChatDraft } from '@/types/chat'

/** Earlier versions kept messages on their way beside the text. */
const textOf = (draft: string | FormerChatDraft) =>
  typeof draft === 'string'
    ? draft
    : [...(draft.underWay ?? []).map(({ words }) => words), draft.text].filter(Boolean).join(' ')

/** Unsent texts by rider and conversation. */
const texts = reactive<Record<string, string>>(
  Object.fromEntries(
    Object.entries(storage.get('chatDrafts') ?? {}).map(([key, draft]) => [key, textOf(draft)]),
  ),
)
watch(texts, () => {
  const written = Object.entries(texts).filter(([, text]) => text)
  storage.set('chatDrafts', Object.fromEntries(written))
})

/** The text in the field of a chat, kept when its page or the app is closed. */
export function useTypedText(conversationID: string) {
  // What he writes after his login has ended is still his.
  let rider = store.userInfo.openId
  const key = () => {
    rider = store.userInfo.openId ?? rider
    return `${rider} ${conversationID}`
  }
  return computed({
    get: () => texts[key()] ?? '',
    set: (text) => (texts[key()] = text),
  })
}
