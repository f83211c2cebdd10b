import { $openApi } from '@/api/open_api'
import type { Stored } from '@/catalogue'
import { confirmed } from '@/common/action'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import type { Draft } from '@/types/post'

// What riders write stands on the phone first, and stays there until the server has it.

type Copies = Stored['unsentDrafts']
type Copy = Copies[string]

const { motorCommon } = $openApi
const copies = (): Copies => storage.get('unsentDrafts') ?? {}

/** What a guest has written belongs to whoever logs in. */
const isOwn = ({ openId }: Copy) => store.isLogin && (!openId || openId === store.userInfo.openId)

/** The newest text of a draft, unless the server has it. */
export function textOnPhone(key: Id) {
  const copy = copies()[key]
  return copy && isOwn(copy) ? copy.draft.draftData : undefined
}

export function keepDraft(key: string, copy: Copy) {
  const all = copies()
  storage.set('unsentDrafts', { ...all, [key]: { ...all[key], ...copy } })
}

export function forgetDraft(key: Id) {
  const { [key]: copy, ...others } = copies()
  if (copy) storage.set('unsentDrafts', others)
}

/** Looks for the draft that an unanswered first save may have made; null when it made none. */
function findSent({ draft: { articleType }, sent }: Copy) {
  // Long posts are listed among the posts.
  const kind = articleType === 'CIRCLE_BIG_ARTICLE' ? 'CIRCLE' : articleType
  const newest = motorCommon.getDraftList({ page: 1, size: 3, articleType: kind })
  return newest.then(async ({ code, data }) => {
    if (code !== 200) throw new Error(`getDraftList ${code}`)
    const ids = (data.draftList.dataList ?? []).map(({ draftId }) => draftId)
    const texts = await Promise.all(ids.map((draftId) => motorCommon.getDraftInfo({ draftId })))
    return ids.find((_, at) => texts[at]!.data?.draftData === sent) ?? null
  })
}

/** What the server calls drafts that were begun here, by their first keys. */
const ids = new Map<string, string>()

/** The server has this much of what stands under the key. */
function settle(key: string, { draftData }: Draft, draftId: number) {
  const copy = copies()[key]
  if (!copy) {
    // Published, deleted or emptied meanwhile.
    motorCommon.delDrafts([draftId]).catch(() => {})
    return
  }
  const id = String(draftId)
  if (id !== key) ids.set(key, id)
  forgetDraft(key)
  const { openId, draft } = copy
  if (draft.draftData !== draftData) keepDraft(id, { openId, draft: { ...draft, draftId } })
  emit('draftSaved', key, draftId)
}

/** Answers whether the server has it. */
async function send(firstKey: string) {
  const key = ids.get(firstKey) ?? firstKey
  const copy = copies()[key]
  if (!copy) return true
  if (!isOwn(copy)) return false
  const { draft } = copy
  if (copy.sent) draft.draftId = await findSent(copy)
  if (!draft.draftId) keepDraft(key, { ...copy, sent: draft.draftData })
  const saved = confirmed(motorCommon.pubDraft(draft), ({ draftId }) => settle(key, draft, draftId))
  return (await saved).code === 200
}

let sending: Promise<unknown> = Promise.resolve()

/** One at a time: the next one goes under the id that this one brings. */
export function sendDraft(key: string): Promise<boolean> {
  const sent = sending.then(() => send(key)).catch(() => false)
  sending = sent
  return sent
}

/** Not to be sent now: what is being published, and forms whose riders haven't said that they keep it. */
export const withheld = new Set<() => string>()

/** Settles when the server has been sent all that stands on the phone. */
export async function draftsSent() {
  const waiting = [...withheld].map((key) => key())
  const left = Object.keys(copies()).filter((key) => !waiting.includes(key))
  await Promise.all([sending, ...left.map(sendDraft)])
}
