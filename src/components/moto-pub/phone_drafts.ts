import { $openApi } from '@/api/open_api'
import { isLost, lacksLogin } from '@/api/refusal'
import { whenConfirmed } from '@/common/asking/action'
import { known } from '@/common/asking/answer'
import { readStored } from '@/common/asking/send_once'
import { timeUtil } from '@/common/timeUtil'
import { now } from '@/platform/clock'
import { emit, on, showToast, storage } from '@/runtime'
import { store } from '@/store'
import type { Answer, Id } from '@/types/envelope'
import type { DraftRow, PhoneDraft } from '@/types/post'
import { listedAs } from './draft_kinds'
import { summaryOf } from './draft_summary'

// What riders write stands on the phone first, and stays there until the server has it. Editors and
// the drafts box share one record of each draft, found by its key or by the server's id. A draft is
//
//   written     Its text goes to the server when an editor pauses, or the drafts box opens.
//   publishing  Nobody opens or lists it until the answer is there. Where that fails it is written again.
//   published   Over: it goes from the phone. The server has ended the draft that came with the post; what it
//               saved too late for that is deleted as soon as it is reached while the app runs.
//   deleted     Over, too. What is written on in an open editor becomes a new draft.
//
// The server gives a save a new id where it has no such draft any more, as after a publication. So a save
// without an answer may have made a new draft: its text is looked for there before the next save.

const { motorCommon } = $openApi

const drafts = Object.entries(storage.get('unsentDrafts') ?? {}).map(
  // The app may have ended while it was publishing one. Earlier versions nested some fields in `draft`.
  ([key, { draft, ...kept }]): PhoneDraft => ({ ...draft, ...kept, key, state: 'written' }),
)
function storeAll() {
  const unsent = drafts.filter(({ draftData }) => draftData !== undefined)
  storage.set('unsentDrafts', Object.fromEntries(unsent.map((draft) => [draft.key, draft])))
}

function giveToRider() {
  for (const draft of drafts) draft.openId ??= store.userInfo.openId
  storeAll()
}
if (store.isLogin) giveToRider()
on('login', giveToRider)
export const isOwn = ({ openId }: PhoneDraft) => store.isLogin && openId === store.userInfo.openId

export const isOver = ({ state }: PhoneDraft) => state === 'published' || state === 'deleted'
export const isCalled = ({ key, draftId }: PhoneDraft, name: Id) =>
  key === String(name) || String(draftId) === String(name)
/** What pages and the drafts box call it. */
export const nameOf = ({ key, draftId }: PhoneDraft) => String(draftId ?? key)

/** Until the server has deleted a draft it may yet stay, and opens as the same one. */
const isGone = ({ state, draftId }: PhoneDraft) =>
  state === 'published' || (state === 'deleted' && !draftId)
const findDraft = (name: Id) => drafts.find((draft) => !isGone(draft) && isCalled(draft, name))

function addDraft(
  draft: Pick<PhoneDraft, 'key' | 'articleType' | 'draftId'>,
  openId = store.userInfo.openId,
) {
  const added: PhoneDraft = { ...draft, openId, state: 'written' }
  drafts.push(added)
  return added
}
export const newDraft = (articleType: string, openId?: string) =>
  addDraft({ key: `${articleType}-${now()}-${drafts.length}`, articleType }, openId)
/** The draft of that name; one that the phone doesn't know is the server's. */
export const openDraft = (articleType: string, name: Id) =>
  findDraft(name) ?? addDraft({ key: String(name), articleType, draftId: name })

/** The newest text of a draft that the server doesn't have yet. */
export function ownUnsentText(name: Id) {
  const draft = findDraft(name)
  // A guest's, too, when the app has ended behind his camera.
  return draft?.openId === store.userInfo.openId ? draft?.draftData : undefined
}

/** Stores the newest text of a draft; none where the server has that. */
export function storeText(draft: PhoneDraft, draftData: string | undefined) {
  Object.assign(draft, { draftData, at: now() })
  storeAll()
  return draft
}

/** Takes a draft from the phone, and from the server if that has it or is just getting it. */
export function endDraft(draft: PhoneDraft, state: 'published' | 'deleted') {
  draft.state = state
  storeText(draft, undefined)
  void syncDraft(draft)
}

let sending: Promise<unknown> = Promise.resolve()

/**
 * Brings the server to what the phone has: saves the newest text, or deletes a draft that is over.
 * Answers what the server said, nothing where it wasn't reached or the rider isn't logged in: then the
 * draft waits on the phone. They go one after another, so that the next text of a new draft already goes
 * under the id that its first save has brought.
 */
export function syncDraft(draft: PhoneDraft): Promise<Answer | undefined> {
  const sent = sending.then(() => sync(draft)).catch(() => undefined)
  sending = sent
  return sent
}

async function sync(draft: PhoneDraft) {
  if (isOwn(draft) && draft.saveInDoubt !== undefined) await findSaved(draft, draft.saveInDoubt)
  // Another rider may have logged in during the search.
  if (!isOwn(draft)) return
  // During the search the rider may have written on, or published the draft.
  if (isOver(draft)) return removeFromServer(draft)
  const { articleType, draftData, draftId = null } = draft
  if (draftData === undefined) return known(undefined)
  draft.saveInDoubt = draftData
  storeAll()
  const call = motorCommon.pubDraft({ articleType, draftData, draftId })
  const answer = await whenConfirmed(call, (saved) => onSaved(draft, draftData, saved.draftId))
  if (isLost(answer)) return
  draft.saveInDoubt = undefined
  return answer
}

/** Looks for the text of a save without an answer among the newest drafts on the server. */
async function findSaved(draft: PhoneDraft, sent: string) {
  const articleType = listedAs(draft.articleType)
  const newest = await readStored(motorCommon.getDraftList({ page: 1, size: 3, articleType }))
  for (const { draftId } of newest?.draftList?.dataList ?? []) {
    if (drafts.some((other) => other !== draft && isCalled(other, draftId))) continue
    const stored = await readStored(motorCommon.getDraftInfo({ draftId }))
    if (stored?.draftData === sent) return onSaved(draft, sent, draftId)
  }
}

function onSaved(draft: PhoneDraft, text: string, draftId: Id) {
  Object.assign(draft, { draftId: String(draftId), saveInDoubt: undefined })
  // What the rider has written since stays on the phone.
  if (draft.draftData === text) draft.draftData = undefined
  storeAll()
  if (!isOver(draft)) emit('draftSaved', draftId)
}

const deleteDraft = (draftId: Id) => motorCommon.delDrafts([draftId])
async function removeFromServer(draft: PhoneDraft): Promise<Answer> {
  const answer = draft.draftId ? await deleteDraft(draft.draftId) : known(undefined)
  // It keeps the id, under which the next `draftsSynced` tries again. What is refused stays in the drafts box.
  if (isLost(answer) || lacksLogin(answer)) return answer
  Object.assign(draft, { draftId: undefined, saveInDoubt: undefined })
  return known(undefined)
}

const withheld = new Set<() => PhoneDraft>()

/**
 * An editor will ask whether to keep its draft, whichever that is by then: until the answered function is
 * called, nobody else sends or lists it.
 */
export function withhold(draft: () => PhoneDraft) {
  withheld.add(draft)
  return () => withheld.delete(draft)
}
function waitingDrafts() {
  const inQuestion = [...withheld].map((draft) => draft())
  return drafts.filter((draft) => draft.state !== 'publishing' && !inQuestion.includes(draft))
}

/** Sends what waits on the phone; resolves afterwards, whether or not that worked. */
export async function draftsSynced() {
  await Promise.all([sending, ...waitingDrafts().map(syncDraft)])
}

/** The rider's own drafts on one tab of the drafts box whose newest text the server doesn't have. */
export const draftsOnPhone = (tabKind: string): DraftRow[] =>
  waitingDrafts()
    .filter((draft) => isOwn(draft) && listedAs(draft.articleType) === tabKind)
    .toSorted((a, b) => (b.at ?? 0) - (a.at ?? 0))
    .flatMap((draft) => {
      const { articleType, draftData, at } = draft
      if (draftData === undefined) return []
      const time = at ? timeUtil.timeStamp(at) : undefined
      return { draftId: nameOf(draft), articleType, time, ...summaryOf(articleType, draftData) }
    })

/** For a rider who leaves a text that only the phone has. */
export function tellWhereDraftIs() {
  showToast(`草稿还没有上传，${store.isLogin ? '可' : '登录后可'}在草稿箱找到`)
}

/** For a rider who opens what an editor that he has left is still publishing. */
export const tellPublishing = () => showToast('内容正在发布，请稍后再试')
