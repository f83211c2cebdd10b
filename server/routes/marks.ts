/*
 * Records what riders do with content: likes, favourites, follows, scores, reports and feedback.
 * Likes and favourites all pass through change, which keeps the rider's mark and the article's
 * counter in step. Marks and follows are stored in sets of the world under keys that begin with
 * the rider's id.
 */
import { findArticle } from '../cards'
import { type Call, gone, member, on, refuse } from '../core'
import { keptFavor, mark } from '../data/marks'
import { interact } from '../interactions'

/** Sets or takes back a mark. Doing it twice counts once, so a lost answer can be repeated. */
function change(call: Call, what: 'likes' | 'favors', set: boolean, link: any) {
  const { world, me } = call
  const { type, linkId } = link ?? {}
  const article = findArticle(world, type, linkId)
  // A type used by articles needs an existing article. Any other type, such as STORE_ITEM, is
  // marked without a check and has no counter.
  const kinds = new Set(world.articles.map((a) => a.type))
  if (!type || !linkId || (kinds.has(type) && !article)) gone()

  const key = mark(me.openId, type, linkId)
  // Already in the wanted state: leaving here keeps the counter from moving twice.
  if (world[what].has(key) === set) return
  if (set) world[what].add(key)
  else world[what].delete(key)
  if (!article) return
  article[what] += set ? 1 : -1
  // Only a new like is reported to the article's owner; favourites and taking back are silent.
  if (set && what === 'likes') interact(call, article.by, 'LIKE', { article: `${type} ${linkId}` })
}

on('POST common/setLike', (call) => change(call, 'likes', true, call.query))
on('DELETE common/delLike', (call) => change(call, 'likes', false, call.query))
on('POST common/setFavor', (call) => change(call, 'favors', true, call.body))
on('DELETE common/delFavor', (call) => {
  const { type, linkId } = call.body ?? {}
  // This one favourite can't be taken back through this route, and the refusal must come before
  // change.
  if (`${type} ${linkId}` === keptFavor) refuse('该内容正在参加活动，暂时无法取消收藏')
  change(call, 'favors', false, call.body)
})

on('GET motorStoreOperate/favorItem', (call) =>
  change(call, 'favors', true, { type: 'STORE_ITEM', linkId: call.query.itemCode }),
)
on('DELETE motorStoreOperate/delFavorItem', (call) =>
  change(call, 'favors', false, { type: 'STORE_ITEM', linkId: call.query.itemCode }),
)

const follow = (set: boolean) => (call: Call) => {
  const { world, me, body } = call
  if (!world.riders.some((r) => r.openId === body?.openId)) gone()
  if (body.openId === me.openId) refuse('不能关注自己哦')
  const pair = `${me.openId} ${body.openId}`
  // Has to be checked before the pair is added, so that following again tells nobody twice.
  if (set && !world.heeds.has(pair)) interact(call, body.openId, 'HEED')
  if (set) world.heeds.add(pair)
  else world.heeds.delete(pair)
}
on('POST common/setHeed', follow(true))
on('DELETE common/delHeed', follow(false))

on('POST common/setScore', ({ world, me, body }) => {
  const { type, linkId, score } = body
  const article = findArticle(world, type, linkId) ?? gone()
  if (![2, 4, 6, 8, 10].includes(score)) refuse('请选择星数')
  const key = mark(me.openId, type, linkId)
  // A score is final: a second one is refused instead of replacing the first.
  if (world.scores.has(key)) refuse('已经打过分了')
  world.scores.set(key, score)
  const { score: old, scoreCount } = article.rating ?? { score: 0, scoreCount: 0 }
  // The new score is weighed against all earlier ones. A rating of 8 from three riders and a new 4
  // give (24 + 4) / 4 = 7. Without a rating the first score stands as it is.
  const mean = (old * scoreCount + score) / (scoreCount + 1)
  article.rating = { score: Math.round(mean * 10) / 10, scoreCount: scoreCount + 1 }
})

on(
  'POST common/submitReport',
  member(({ body }) => {
    if (!body.name) refuse('请选择举报原因')
  }),
)
on('POST common/submitFeedback', ({ body }) => {
  if (!body.text) refuse('请填写反馈内容')
})
