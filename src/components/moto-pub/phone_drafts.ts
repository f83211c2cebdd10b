import { $openApi } from '@/api/open_api'
import type { Stored } from '@/catalogue'
import { whenConfirmed } from '@/common/action'
import { known } from '@/common/answer'
import { readStored } from '@/common/send_once'
import { timeUtil } from '@/common/timeUtil'
import { emit, showToast, storage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id } from '@/types/envelope'
import type { Draft, DraftRow } from '@/types/post'
import { listedAs } from './draft_kinds'
import { summaryOf } from './draft_summary'

// What riders write stands on the phone first, and stays there until the server has it. A new draft
// has a key of the phone's own. Its first save on the server brings an id, its key from then on.

type UnsentDrafts = Stored['unsentDrafts']
type UnsentDraft = UnsentDrafts[string]

const { motorCommon } = $openApi
const unsentDrafts = (): UnsentDrafts => storage.get('unsentDrafts') ?? {}

/** What a guest has written belongs to the rider who logs in. */
const isOwn = ({ openId }: UnsentDraft) =>
  store.isLogin && (!openId || openId === store.userInfo.openId)

/** The ids of new drafts, by the key that they had before. */
const idsByFirstKey = new Map<string, string>()
/** The draft's key now: its id, once the server has given it one. */
export const presentKey = (key: Id) => idsByFirstKey.get(String(key)) ?? String(key)
/** Whether the server has given the draft no id yet. */
export const isNew = (key: string) => key.includes('-')
export const newKey = (articleType: string) => `${articleType}-${Date.now()}`

/** The newest text of a draft that the server doesn't have yet. */
export function textOnPhone(key: Id) {
  const unsent = unsentDrafts()[key]
  return unsent && isOwn(unsent) ? unsent.draft.draftData : undefined
}

export function keepDraft(key: string, unsent: UnsentDraft) {
  const all = unsentDrafts()
  storage.set('unsentDrafts', { ...all, [key]: { ...all[key], at: Date.now(), ...unsent } })
}

function takeOffPhone(key: string) {
  const { [key]: unsent, ...others } = unsentDrafts()
  if (unsent) storage.set('unsentDrafts', others)
  return unsent
}

/** Drafts that ended before their first save was answered: the server may have them still, or only later. */
const endedEarly = new Map<string, UnsentDraft & { endedAt: number }>()
export function forgetDraft(key: Id) {
  const unsent = takeOffPhone(String(key))
  if (!unsent?.sent) return
  endedEarly.set(String(key), { ...unsent, endedAt: Date.now() })
  void removeEnded()
}

/** ms after which a save that hasn't arrived never will. */
const longestWay = 120_000

async function removeEnded() {
  for (const [key, ended] of endedEarly) {
    // A new draft in the same words would be taken for it.
    const hasTwin = Object.values(unsentDrafts()).some(({ sent }) => sent === ended.sent)
    if (!isOwn(ended) || hasTwin) continue
    try {
      const draftId = await findFirstSave(ended)
      const call = draftId && motorCommon.delDrafts([draftId])
      if (call) await call
      else if (Date.now() - ended.endedAt < longestWay) continue
      endedEarly.delete(key)
    } catch {
      // Another time.
    }
  }
}

let sending: Promise<unknown> = Promise.resolve()

/**
 * Sends a draft. Answers what the server said, nothing where it wasn't reached or the rider isn't
 * logged in: then the draft waits on the phone. Drafts are sent one after another, so that the
 * next text of a new draft already goes under the id that its first save has brought.
 */
export function sendDraft(key: string): Promise<Answer | undefined> {
  const sent = sending.then(() => send(key)).catch(() => undefined)
  sending = sent
  return sent
}

const withheld = new Set<{ key: () => string; isUnderWay: boolean }>()

/**
 * `draftsSent` leaves this draft out until the answered function is called: it is being published,
 * or the rider will be asked whether to keep it.
 */
export function withhold(key: () => string, isUnderWay = false) {
  const entry = { key, isUnderWay }
  withheld.add(entry)
  return () => withheld.delete(entry)
}

/** An editor that was left may still be publishing the draft: no other one works on it meanwhile. */
export function tellIfUnderWay(draftKey: string) {
  const isThis = (key: string) =>
    // One whose first save got no answer may stand on the server under any id.
    key === draftKey || (isNew(key) && unsentDrafts()[key]?.sent !== undefined)
  const isFound = [...withheld].some((entry) => entry.isUnderWay && isThis(presentKey(entry.key())))
  if (isFound) showToast('内容正在发布，请稍后再试')
  return isFound
}

function keysToSend() {
  const withheldKeys = [...withheld].map(({ key }) => presentKey(key()))
  return Object.keys(unsentDrafts()).filter((key) => !withheldKeys.includes(key))
}

/** Sends all drafts but those withheld; resolves afterwards, whether or not that worked. */
export async function draftsSent() {
  await Promise.all([sending, removeEnded(), ...keysToSend().map(sendDraft)])
}

/** Finds new drafts that have arrived though their answer is late, or they would be listed twice. */
export async function findArrivedDrafts() {
  for (const key of keysToSend()) {
    const unsent = unsentDrafts()[key]
    if (!unsent?.sent || !isNew(key) || !isOwn(unsent)) continue
    const draftId = await findFirstSave(unsent)
    if (draftId) onStored(key, { ...unsent.draft, draftData: unsent.sent }, draftId)
  }
}

/** The rider's own drafts on one tab of the drafts box whose newest text the server doesn't have. */
export function draftsOnPhone(tabKind: string): DraftRow[] {
  const all = unsentDrafts()
  return keysToSend()
    .filter((key) => isOwn(all[key]!) && listedAs(all[key]!.draft.articleType) === tabKind)
    .toSorted((a, b) => (all[b]!.at ?? 0) - (all[a]!.at ?? 0))
    .map((key) => {
      const { at, draft } = all[key]!
      const { articleType, draftData } = draft
      const time = at ? timeUtil.timeStamp(at) : undefined
      return { draftId: key, articleType, time, ...summaryOf(articleType, draftData) }
    })
}

/** For a rider who leaves a text that only the phone has. */
export function tellWhereDraftIs() {
  showToast(`草稿还没有上传，${store.isLogin ? '可' : '登录后可'}在草稿箱找到`)
}

async function send(firstKey: string) {
  const key = presentKey(firstKey)
  const unsent = unsentDrafts()[key]
  if (!unsent) return known(undefined)
  if (!isOwn(unsent)) return

  if (unsent.sent) {
    const firstId = await findFirstSave(unsent)
    if (firstId) {
      onStored(key, { ...unsent.draft, draftData: unsent.sent }, firstId)
      return send(key)
    }
  }
  // During the search the rider may have written on, or published the draft.
  const newest = unsentDrafts()[key]
  if (!newest) return known(undefined)
  const { draft } = newest
  if (!draft.draftId || mayHaveEnded(draft)) keepDraft(key, { ...newest, sent: draft.draftData })
  const answer = await whenConfirmed(motorCommon.pubDraft(draft), (stored) =>
    onStored(key, draft, stored.draftId),
  )
  return answer.code ? answer : undefined
}

/** A publication without an answer may have ended the draft: then its next save makes a new one. */
const mayHaveEnded = ({ draftData }: Draft) => draftData.includes('"tries":')

const askNewest = (articleType: string) =>
  motorCommon.getDraftList({ page: 1, size: 3, articleType })
const askDraft = (draftId: Id) => motorCommon.getDraftInfo({ draftId })

/** Looks for the draft that an unanswered first save may have made. */
async function findFirstSave({ draft: { articleType }, sent }: UnsentDraft) {
  const { code, data } = await askNewest(listedAs(articleType))
  if (code !== 200) throw new Error(`getDraftList ${code}`)
  const otherIds = [...idsByFirstKey.values()]
  for (const { draftId } of data.draftList.dataList ?? []) {
    if (otherIds.includes(String(draftId))) continue
    const stored = await readStored(askDraft(draftId))
    if (stored?.draftData === sent) return draftId
  }
}

/** The server has stored `sent`; what the rider has written since stays on the phone. */
function onStored(key: string, sent: Draft, draftId: Id) {
  // Found on the server before the answer came.
  if (idsByFirstKey.get(key) === String(draftId)) return
  const newest = unsentDrafts()[key]
  // The rider has published, deleted or emptied it meanwhile.
  if (!newest) return removeFromServer(draftId)
  const serverKey = String(draftId)
  if (serverKey !== key) idsByFirstKey.set(key, serverKey)
  takeOffPhone(key)
  const { openId, draft } = newest
  if (draft.draftData !== sent.draftData)
    keepDraft(serverKey, { openId, draft: { ...draft, draftId } })
  emit('draftSaved', key, draftId)
}

function removeFromServer(draftId: Id) {
  motorCommon.delDrafts([draftId]).catch(() => {})
}
