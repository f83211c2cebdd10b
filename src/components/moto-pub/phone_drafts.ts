import { $openApi } from '@/api/open_api'
import type { Stored } from '@/catalogue'
import { confirmed } from '@/common/action'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import type { Draft } from '@/types/post'

// What riders write stands on the phone first, and stays there until the server has it. A new draft
// has a key of the phone's own. Its first save on the server brings an id, its key from then on.

type Copies = Stored['unsentDrafts']
type Copy = Copies[string]

const { motorCommon } = $openApi
const copies = (): Copies => storage.get('unsentDrafts') ?? {}

/** What a guest has written belongs to the rider who logs in. */
const isOwn = ({ openId }: Copy) => store.isLogin && (!openId || openId === store.userInfo.openId)

/** The newest text of a draft that the server doesn't have yet. */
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

let sending: Promise<unknown> = Promise.resolve()

/**
 * Sends a draft; answers whether the server has it. Drafts are sent one after another, so that the
 * next text of a new draft already goes under the id that its first save has brought.
 */
export function sendDraft(key: string): Promise<boolean> {
  const sent = sending.then(() => send(key)).catch(() => false)
  sending = sent
  return sent
}

/**
 * Keys of drafts that must not be sent now: they are being published, or the rider will be asked
 * whether to keep them.
 */
export const withheld = new Set<() => string>()

/** Resolves when all drafts that may be sent have been, whether or not that worked. */
export async function draftsSent() {
  const waiting = [...withheld].map((key) => key())
  const left = Object.keys(copies()).filter((key) => !waiting.includes(key))
  await Promise.all([sending, ...left.map(sendDraft)])
}

/** The ids of new drafts, by the key that they had before. */
const idsByFirstKey = new Map<string, string>()

async function send(firstKey: string) {
  const key = idsByFirstKey.get(firstKey) ?? firstKey
  const copy = copies()[key]
  if (!copy) return true
  if (!isOwn(copy)) return false

  const draftId = copy.sent ? await findFirstSave(copy) : copy.draft.draftId
  // During the search the rider may have written on, or published the draft.
  const newest = copies()[key]
  if (!newest) {
    if (draftId) removeFromServer(draftId)
    return true
  }
  const draft = { ...newest.draft, draftId }
  if (!draftId) keepDraft(key, { ...newest, sent: draft.draftData })
  const { code } = await confirmed(motorCommon.pubDraft(draft), (stored) =>
    onStored(key, draft, stored.draftId),
  )
  return code === 200
}

/** Looks for the draft that an unanswered first save may have made; null when it made none. */
async function findFirstSave({ draft: { articleType }, sent }: Copy) {
  // Long posts are listed among the posts.
  const kind = articleType === 'CIRCLE_BIG_ARTICLE' ? 'CIRCLE' : articleType
  const newestDrafts = motorCommon.getDraftList({ page: 1, size: 3, articleType: kind })
  const { code, data } = await newestDrafts
  if (code !== 200) throw new Error(`getDraftList ${code}`)
  for (const { draftId } of data.draftList.dataList ?? []) {
    const draft = motorCommon.getDraftInfo({ draftId })
    const { data: stored } = await draft
    if (stored?.draftData === sent) return draftId
  }
  return null
}

/** The server has `sent`; what the rider has written since stays on the phone. */
function onStored(key: string, sent: Draft, draftId: number) {
  const copy = copies()[key]
  // The rider has published, deleted or emptied it meanwhile.
  if (!copy) return removeFromServer(draftId)
  const serverKey = String(draftId)
  if (serverKey !== key) idsByFirstKey.set(key, serverKey)
  forgetDraft(key)
  const { openId, draft } = copy
  if (draft.draftData !== sent.draftData)
    keepDraft(serverKey, { openId, draft: { ...draft, draftId } })
  emit('draftSaved', key, draftId)
}

function removeFromServer(draftId: Id) {
  motorCommon.delDrafts([draftId]).catch(() => {})
}
