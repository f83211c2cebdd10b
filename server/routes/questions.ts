/*
 * Stores a rider's question to a circle and hands it back for editing. The issue id in the body
 * decides the path: with one, the rider's old article is changed in place; without one, a new
 * article is added with an empty list of comments.
 */
import { detail } from '../cards'
import { on, refuse } from '../core'
import { article } from '../data/article'
import { nextId } from '../world'
import { own } from './contents'
import { dropDrafts } from './drafts'

on('POST motorIssue/pubIssue', (call) => {
  const { world, me, body } = call
  const text = String(body.content ?? '')
  if (text.length < 6) refuse('内容不能少于六个字')
  const circle = world.circles.find((c) => c.id === Number(body.circleId))
  const changes = {
    text,
    pictures: body.imageUrlList ?? [],
    circleId: circle?.id ?? refuse('请选择圈子'),
    body: undefined,
  }
  const old = body.issueId ? own(call, body.issueId, 'CIRCLE_ISSUE') : undefined
  // An edit overwrites the four fields of changes and nothing else, so the id, the time and the
  // counts stay.
  if (old) Object.assign(old, changes)
  const issueId = old?.id ?? nextId(world)
  if (!old) {
    const fresh = { at: Date.now(), views: 0, likes: 0, favors: 0 }
    const question = article('CIRCLE_ISSUE', issueId, me.openId, '', text)
    world.articles.push({ ...question, ...fresh, ...changes })
    world.comments.set(`CIRCLE_ISSUE ${issueId}`, [])
  }
  dropDrafts(call, [body.draftId])
  return { issueId }
})

on('GET motorIssue/getEditIssueArticle', (call) => {
  const { world, me, query } = call
  return detail(world, own(call, query.issueId, 'CIRCLE_ISSUE'), me)
})
