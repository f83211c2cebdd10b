import { computed, reactive, watch } from 'vue'
import { storage } from '@/runtime'
import { store } from '@/store'
import type { FormerChatDraft } from '@/types/chat'

/** Earlier versions kept what was on its way beside the text. */
const textOf = (draft: string | FormerChatDraft) =>
  typeof draft === 'string'
    ? draft
    : [...(draft.underWay ?? []).map(({ words }) => words), draft.text].filter(Boolean).join(' ')

/** What riders have typed and not sent, by rider and conversation. */
const texts = reactive<Record<string, string>>(
  Object.fromEntries(
    Object.entries(storage.get('chatDrafts') ?? {}).map(([key, draft]) => [key, textOf(draft)]),
  ),
)
watch(texts, () => {
  const written = Object.entries(texts).filter(([, text]) => text)
  storage.set('chatDrafts', Object.fromEntries(written))
})

/** What stands in the field of a chat, which outlives its page and the app. */
export function useTypedText(conversationID: string) {
  // A guest logs in on the page itself.
  const key = () => `${store.userInfo.openId} ${conversationID}`
  return computed({
    get: () => texts[key()] ?? '',
    set: (text) => (texts[key()] = text),
  })
}
