/*
 * Lets the owner of a circle manage its articles and its appearance. The handlers pass through
 * `ownCircle` before they read or change anything, directly or by way of `manage`. Article changes
 * are written straight to the shared article, so the lists show them on the next call. Edits to
 * the circle also set a state for the field, which blocks a second edit.
 */
import { findArticle } from '../cards'
import { type Call, gone, on, paged, refuse } from '../core'
import type { Article } from '../data/article'
import { release } from './own'

/** The circle that the call is about, if it is the caller's own. */
function ownCircle({ world, me, query }: Call) {
  const circle = world.circles.find(({ id }) => id === Number(query.circleId)) ?? gone()
  // An unknown circle is gone, while someone else's circle is refused with 403.
  return circle.master === me.openId ? circle : refuse('只有圈主可以操作', 403)
}

/**
 * Wraps a change to one article in the checks it needs. The article must belong to the circle in
 * the query, or an owner could change articles elsewhere by naming his own circle.
 */
const manage = (change: (article: Article) => void) => (call: Call) => {
  const { id } = ownCircle(call)
  const article = findArticle(call.world, call.query.articleType, call.query.articleId)
  if (article?.circleId !== id) return gone()
  change(article)
}
on(
  'POST motorCircleManage/setTop',
  manage((article) => void (article.isTop = true)),
)
on(
  'DELETE motorCircleManage/delTop',
  manage((article) => void (article.isTop = false)),
)
on(
  'POST motorCircleManage/setLevel',
  manage((article) => void (article.level = 1)),
)
on(
  'DELETE motorCircleManage/delLevel',
  manage((article) => void (article.level = 0)),
)

/**
 * A tab's test only has to give something truthy, so a `level` of 0 or undefined leaves the
 * article out.
 */
const tabs: Record<string, (article: Article) => unknown> = {
  ALL: () => true,
  LEVEL1: ({ level }) => level,
  TOP: ({ isTop }) => isTop,
  STATUS0: ({ status }) => status === 0,
}

on('GET motorCircleManage/getCircleArticleList', (call) => {
  const { id } = ownCircle(call)
  // Starts from `world.articles` itself so that `STATUS0` can find articles of status 0. An
  // unknown tab has no test and gives an empty list.
  const found = call.world.articles
    .filter((a) => a.circleId === id && a.type !== 'QUALITY' && tabs[call.query.select]?.(a))
    .toSorted((a, b) => b.at - a.at)
  return {
    dataList: paged(found, call.query).map((article) => ({
      ...release(call.world, article),
      level: article.level ?? 0,
      isTop: Number(!!article.isTop),
    })),
  }
})

/** What an owner may change of his circle, by the names of the calls. */
const fields = {
  CIRCLE_IMAGE_URL: 'imageUrl',
  CIRCLE_BG_IMAGE_URL: 'bgImageUrl',
  CIRCLE_REMARK: 'remark',
} as const
/**
 * `hasOwn` turns down inherited names such as `toString`, which `in` would accept.
 */
const isField = (key: string): key is keyof typeof fields => Object.hasOwn(fields, key)

on('GET motorCircleManage/getCircleInfo', (call) => {
  const circle = ownCircle(call)
  return Object.entries(fields).map(([resKey, field]) => ({
    resKey,
    resValue: circle[field] ?? '',
    status: circle.states?.[resKey] ?? 1,
  }))
})

on('POST motorCircleManage/editCircleInfo', (call) => {
  const circle = ownCircle(call)
  const { resKey, resValue } = call.body
  // A field without a state counts as 1, which is editable. After one edit it stands at 2 and is
  // refused, while the other fields can still be edited.
  if (!isField(resKey) || (circle.states?.[resKey] ?? 1) !== 1) refuse('审核中，不支持编辑')
  circle[fields[resKey]] = String(resValue)
  // Copying the old states keeps those of the other fields, and also works when the circle has
  // none yet.
  circle.states = { ...circle.states, [resKey]: 2 }
})
