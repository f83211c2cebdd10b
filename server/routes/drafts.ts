/*
 * A draft stores the editor's state as JSON text in draftData, which is saved and handed back
 * unchanged. The list alone parses it, to pick a title, a text and pictures for each row. Reading
 * and saving start from mine, so a rider reaches no drafts but his own. dropDrafts serves the
 * delete route and is exported for publishing; it puts a new array in world.drafts, so earlier
 * references to the old one go stale.
 */
import { type Call, gone, on, paged, refuse } from '../core'
import { type Draft, lostDraft } from '../data/drafts'
import { dateText } from '../records'
import { nextId } from '../world'

const mine = ({ world, me }: Call) => world.drafts.filter((d) => d.by === me.openId)

/**
 * Broken or missing text and a literal null all give an empty object, so row can read fields
 * without checks and one bad draft does not break the list.
 */
function parse(text: string): any {
  try {
    return JSON.parse(text) ?? {}
  } catch {
    return {}
  }
}

/** What a row shows of the editor's state, whichever editor it comes from. */
function row({ draftId, articleType, draftData, at }: Draft) {
  const state = parse(draftData)
  const blocks: { contextClass: number; context: string }[] = state.contentList ?? []
  // The fields hold a list or are absent, depending on the editor. flat joins the lists and the
  // filter drops what is absent or empty.
  const kept: (string | { url: string })[] = [
    state.images,
    state.imageUrlList,
    state.imageList,
    state.modelImageList,
  ]
    .flat()
    .filter(Boolean)
  const sides: { context: string }[] = [
    ...(state.reviewOtherItemList ?? []),
    ...(state.reviewItemList ?? []),
  ]
  // In these blocks a contextClass of 2 has a picture address in context, and 1 has text.
  const pictures = blocks.filter((b) => b.contextClass === 2).map((b) => b.context)
  const addresses = [...pictures, ...kept.map((one) => (typeof one === 'string' ? one : one.url))]
  // Title and content take the first source that is not empty, so an empty text falls through to
  // the next. Of the pictures, addresses that begin with a slash, http: or https: stay: /a.jpg is
  // kept, blob:1 is dropped.
  return {
    draftId,
    articleType,
    title: state.title || state.modelInfo?.modelName || '',
    content:
      state.content ||
      state.secondReq?.context ||
      sides.find(({ context }) => context)?.context ||
      (blocks.find((b) => b.contextClass === 1)?.context ?? ''),
    previewImageUrls: addresses.filter((address) => /^(\/|https?:)/.test(address)),
    time: dateText(at),
  }
}

on('GET common/getDraftList', (call) => {
  const { articleType } = call.query
  // Asking for CIRCLE also brings the long articles; another type brings just itself.
  const kinds = articleType === 'CIRCLE' ? ['CIRCLE', 'CIRCLE_BIG_ARTICLE'] : [articleType]
  const drafts = mine(call).filter((d) => kinds.includes(d.articleType))
  // Sorting comes before paging, so the first page has the latest drafts, and just the rows of
  // that page are parsed.
  const rows = drafts.toSorted((a, b) => b.at - a.at)
  return { draftList: { dataList: paged(rows, call.query).map(row) } }
})

on('GET common/getDraftInfo', (call) => {
  const draft = mine(call).find((d) => d.draftId === Number(call.query.draftId)) ?? gone()
  // This one draft is listed like others but fails with a 500 when it is opened.
  if (draft.draftId === lostDraft) refuse('草稿读取失败，请稍后再试', 500)
  return { draftId: draft.draftId, articleType: draft.articleType, draftData: draft.draftData }
})

on('POST common/pubDraft', (call) => {
  const { world, me, body } = call
  const { articleType, draftData, draftId } = body
  // A missing id becomes NaN and matches nothing. An unknown id, or one of another rider, is
  // treated the same way: a new draft is stored under a fresh id.
  const old = mine(call).find((d) => d.draftId === Number(draftId))
  if (old) {
    // Saving again keeps the id and the articleType and moves the draft to the top of the list
    // through its new time.
    Object.assign(old, { draftData, at: Date.now() })
    return { draftId: old.draftId }
  }
  const draft = { draftId: nextId(world), by: me.openId, articleType, draftData, at: Date.now() }
  world.drafts.push(draft)
  return { draftId: draft.draftId }
})

/** Drafts also go when they are published. */
export function dropDrafts(call: Call, ids: (number | string | null | undefined)[]) {
  const { world, me } = call
  // Unset ids are harmless: undefined becomes NaN and null becomes 0, which match no draft as long
  // as none has the id 0.
  const numbers = ids.map(Number)
  world.drafts = world.drafts.filter((d) => d.by !== me.openId || !numbers.includes(d.draftId))
}
on('DELETE common/delDrafts', (call) => dropDrafts(call, call.query.draftIds.split(',')))
