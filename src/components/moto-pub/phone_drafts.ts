import { $openApi } from '@/api/open_api'
import type { Stored } from '@/catalogue'
import { confirmed } from '@/common/action'
import { emit, storage } from '@/runtime'
import { store } from '@/store'
import type { Id } from '@/types/envelope'
import type { Draft } from '@/types/post'

// What riders write stands on the phone first, and stays there until the server has it. A new draft
// has a key of the phone's own. Its first save on the server brings an id, its key from then on.

type UnsentDrafts = Stored['unsentDrafts']
type UnsentDraft = UnsentDrafts[string]

const { motorCommon } = $openApi
const unsentDrafts = (): UnsentDrafts => storage.get('unsentDrafts') ?? {}

/** What a guest has written belongs to the rider who logs in. */
const isOwn = ({ openId }: UnsentDraft) =>
  store.isLogin && (!openId || openId === store.userInfo.openId)

/** The newest text of a draft that the server doesn't have yet. */
export function textOnPhone(key: Id) {
  const unsent = unsentDrafts()[key]
  return unsent && isOwn(unsent) ? unsent.draft.draftData : undefined
}

export function keepDraft(key: string, unsent: UnsentDraft) {
  const all = unsentDrafts()
  storage.set('unsentDrafts', { ...all, [key]: { ...all[key], ...unsent } })
}

export function forgetDraft(key: Id) {
  const { [key]: unsent, ...others } = unsentDrafts()
  if (unsent) storage.set('unsentDrafts', others)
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

const withheld = new Set<{ key: () => string }>()

/**
 * `draftsSent` leaves this draft out until the answered function is called: it is being published,
 * or the rider will be asked whether to keep it.
 */
export function withhold(key: () => string) {
  const entry = { key }
  withheld.add(entry)
  return () => withheld.delete(entry)
}

/** Sends all drafts but those withheld; resolves afterwards, whether or not that worked. */
export async function draftsSent() {
  const withheldKeys = [...withheld].map(({ key }) => key())
  const keys = Object.keys(unsentDrafts()).filter((key) => !withheldKeys.includes(key))
  await Promise.all([sending, ...keys.map(sendDraft)])
}

/** The ids of new drafts, by the key that they had before. */
const idsByFirstKey = new Map<string, string>()

async function send(firstKey: string) {
  const key = idsByFirstKey.get(firstKey) ?? firstKey
  const unsent = unsentDrafts()[key]
  if (!unsent) return true
  if (!isOwn(unsent)) return false

  const draftId = unsent.sent ? await findFirstSave(unsent) : unsent.draft.draftId
  // During the search the rider may have written on, or published the draft.
  const newest = unsentDrafts()[key]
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

const askNewest = (articleType: string) =>
  motorCommon.getDraftList({ page: 1, size: 3, articleType })
const askDraft = (draftId: Id) => motorCommon.getDraftInfo({ draftId })

/** Looks for the draft that an unanswered first save may have made; null when it made none. */
async function findFirstSave({ draft: { articleType }, sent }: UnsentDraft) {
  // Long posts are listed among the posts.
  const kind = articleType === 'CIRCLE_BIG_ARTICLE' ? 'CIRCLE' : articleType
  const { code, data } = await askNewest(kind)
  if (code !== 200) throw new Error(`getDraftList ${code}`)
  for (const { draftId } of data.draftList.dataList ?? []) {
    const { data: stored } = await askDraft(draftId)
    if (stored?.draftData === sent) return draftId
  }
  return null
}

/** The server has stored `sent`; what the rider has written since stays on the phone. */
function onStored(key: string, sent: Draft, draftId: number) {
  const newest = unsentDrafts()[key]
  // The rider has published, deleted or emptied it meanwhile.
  if (!newest) return removeFromServer(draftId)
  const serverKey = String(draftId)
  if (serverKey !== key) idsByFirstKey.set(key, serverKey)
  forgetDraft(key)
  const { openId, draft } = newest
  if (draft.draftData !== sent.draftData)
    keepDraft(serverKey, { openId, draft: { ...draft, draftId } })
  emit('draftSaved', key, draftId)
}

function removeFromServer(draftId: Id) {
  motorCommon.delDrafts([draftId]).catch(() => {})
}
