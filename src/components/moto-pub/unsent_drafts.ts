import { $openApi } from '@/api/open_api'
import { storage } from '@/runtime'
import { store } from '@/store'
import type { Draft } from '@/types/post'

const held = () => storage.get('unsentDrafts') ?? {}

/** These still send their own. */
export const openEditors = new Set<string>()

/** Answers the draft's id, nothing when it had to stay on the phone. */
export async function storeDraft(editor: string, draft: Draft) {
  const { openId } = store.userInfo
  const answer = store.isLogin
    ? await $openApi.motorCommon.pubDraft(draft).catch(() => {})
    : undefined
  if (answer?.code !== 200)
    return void storage.set('unsentDrafts', { ...held(), [editor]: { openId, draft } })
  forgetDraft(editor)
  return answer.data.draftId
}

export function forgetDraft(editor: string) {
  const { [editor]: mine, ...others } = held()
  if (mine) storage.set('unsentDrafts', others)
}

/** Sends what stayed on the phone when its editor was left or the app ended. */
export async function sendLeftDrafts() {
  const left = Object.entries(held()).filter(([editor, { openId }]) => {
    const mine = !openId || openId === store.userInfo.openId
    return mine && !openEditors.has(editor)
  })
  await Promise.all(left.map(([editor, { draft }]) => storeDraft(editor, draft)))
}
