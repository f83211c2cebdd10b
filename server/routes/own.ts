/*
 * Builds the lists of what a rider has released, favoured or joined. Articles, teams, models and
 * store items are first turned into rows of a similar shape, and `tabbed` then works out the tabs,
 * narrows the rows to one of them and pages the result. Rows are built for the whole list before
 * paging, because the tabs depend on the types of all of them. Favourites start as space-separated
 * string keys, which `favorite` resolves to rows.
 */
import { commentsOn, countComments, findArticle } from '../cards'
import { type Call, on, paged } from '../core'
import type { Article } from '../data/article'
import type { Team } from '../data/teams'
import { findStyle } from '../products'
import { ago, modelNames, team } from '../records'
import type { World } from '../world'

/** The kinds in the order of their tabs. */
const tabs =
  'CIRCLE CIRCLE_VIDEO CIRCLE_ISSUE REVIEW SECOND QUALITY MOTOR_TEAM ARTICLE ARTICLE_VIDEO ROUTE ' +
  'MOTOR_MODEL STORE_ITEM'

/** Long posts stand in the tab of posts. */
const tabOf = (type: string) => (type === 'CIRCLE_BIG_ARTICLE' ? 'CIRCLE' : type)

/**
 * The type decides before the status does. A second-hand price of 12800 reads `¥12,800`, and a
 * zero or missing price gives an empty string. For types other than SECOND and QUALITY the status
 * is an index into the array: 0 and 1 give no label, 2 means pending and 3 rejected.
 */
function prompt({ type, status, solved, second }: Article) {
  if (type === 'SECOND') return second?.price ? `¥${second.price.toLocaleString('en')}` : ''
  if (type === 'QUALITY') return status === 2 ? '审核中' : solved ? '已解决' : '未解决'
  return ['', '', '审核中', '审核未通过'][status]
}

/**
 * An untitled article shows its text as `title`, and `title2` is then the empty title, so the text
 * doesn't appear twice. `title3` is the bare price without a currency sign, undefined when there
 * is no `second`.
 */
export function release(world: World, article: Article) {
  const { type, id, title, text, pictures } = article
  return {
    id,
    type,
    imageUrl: pictures[0] ?? '',
    title: title || text,
    title2: title && text,
    title3: article.second?.price.toLocaleString('en'),
    prompt: prompt(article),
    status: article.status,
    platform: article.platform ?? 1,
    remark: article.remark,
    time: ago(article.at),
    browseCount: article.views,
    likeCount: article.likes,
    commentCount: countComments(commentsOn(world, type, id)),
    favorCount: article.favors,
  }
}

/** One tab of rows; without a type only the kinds that have rows matter. */
function tabbed<Row extends { type: string }>({ query }: Call, rows: Row[]) {
  // Taken from all rows before the query's type narrows them, so opening one tab doesn't hide the
  // others. The order is that of `tabs`, not of the rows.
  const keys = tabs.split(' ').filter((kind) => rows.some((row) => tabOf(row.type) === kind))
  const shown = query.type ? rows.filter((row) => tabOf(row.type) === query.type) : rows
  return { keys, releaseList: paged(shown, query) }
}

/**
 * Zeros for rows without counters of their own. They are spread after the row's fields, so they
 * win over fields of the same name.
 */
const counts = { browseCount: 0, likeCount: 0, commentCount: 0, favorCount: 0 }

on('GET common/getReleaseListV2', (call) => {
  const { world, me } = call
  // No status is tested, so riders also see their own pending and rejected articles. `toSorted`
  // works on a copy and leaves the order of `world.articles` alone.
  const written = world.articles.filter((a) => a.by === me.openId).toSorted((a, b) => b.at - a.at)
  const teams = world.teams.filter((t) => t.by === me.openId)
  return tabbed(call, [
    ...written.map((article) => release(world, article)),
    ...teams.map((item) => teamRow(world, item)),
    ...world.contributions
      .filter((row) => row.by === me.openId)
      .map((row) => ({ ...row, ...counts, status: 1, time: '上周' })),
  ])
})

/**
 * `status` is fixed at 1, while the state of the team itself travels in `activityStatus`.
 */
function teamRow(world: World, item: Team) {
  const { teamId: id, title, preViewImageUrl, startTimeStr, activityStatus } = team(world, item)
  const row = { id, type: 'MOTOR_TEAM', title, imageUrl: preViewImageUrl, activityStatus }
  return { ...row, ...counts, title2: startTimeStr, time: '上周', status: 1 }
}

/** A favourite as its list shows it; nothing when the content is gone. */
function favorite(world: World, type: string, id: string) {
  if (type === 'MOTOR_MODEL') {
    const model = world.models.find((m) => m.id === Number(id))
    // Runs before the model is known to exist. For a missing model the id is undefined, and `model
    // &&` below discards what was worked out.
    const { brandName, modelName } = modelNames(world, model?.id)
    const prompt = model?.minPrice ? `¥${model.minPrice.toLocaleString('en')}起` : '暂无报价'
    const title = `${brandName} ${modelName}`
    return model && { id: model.id, type, imageUrl: model.imageUrl, title, title2: '', prompt }
  }
  if (type === 'STORE_ITEM') {
    const item = findStyle(world, String(id))
    if (!item) return undefined
    const { brandName, spuName, itemName, guidePrice, previewItemImageUrl: imageUrl } = item
    // A style is identified by its string code, so `itemCode` carries the identity and `id` stays
    // 0.
    const row = { id: 0, type, itemCode: id, imageUrl, title: `${brandName} ${spuName}` }
    const prompt = guidePrice ? `¥${guidePrice}` : '暂无售价'
    return { ...row, ...counts, title2: itemName, prompt }
  }
  if (type === 'MOTOR_TEAM') {
    const item = world.teams.find((one) => one.id === Number(id))
    return item && teamRow(world, item)
  }
  const article = findArticle(world, type, id)
  return article && release(world, article)
}

on('GET user/getFavorListV2', (call) => {
  const { world, me } = call
  // A key reads `openId type id`. The space after the id keeps `u1` from also matching the keys of
  // `u12`, and the reversal puts the last key first.
  const mine = [...world.favors].filter((key) => key.startsWith(`${me.openId} `)).toReversed()
  return tabbed(
    call,
    mine.flatMap((key) => {
      const [, type, id] = key.split(' ')
      // The empty array makes `flatMap` drop favourites whose content no longer exists, so they
      // leave no gap.
      return favorite(world, type, id) ?? []
    }),
  )
})

on('GET motorTeam/getMyTeam', ({ world, me, query }) => {
  // `PUB` gives the teams the rider made; otherwise only teams made by others count, so no team
  // stands in both lists.
  const mine = world.teams.filter((item) =>
    query.select === 'PUB'
      ? item.by === me.openId
      : item.by !== me.openId && item.members.includes(me.openId),
  )
  return { dataList: paged(mine, query).map((item) => team(world, item)) }
})
