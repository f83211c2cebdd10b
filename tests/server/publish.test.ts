/*
 * Saves drafts, publishes and edits posts, and reads them back through the draft list, the post
 * and the feeds. One form serves all cases; each test spreads it and adds what makes the
 * difference: a draftId uses up a draft, an articleId edits a post, and neither makes a new one.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

const form = {
  type: 1,
  circleId: 304,
  title: '新的一天',
  contentList: [
    { contextClass: 1, context: '今天的风很适合上山。' },
    { contextClass: 2, context: '/media/scene-08.jpg' },
  ],
  location: { name: '杭州市', adcode: '330100', latitude: 30.27, longitude: 120.15, type: 3 },
  topicTagIdList: [820],
  autoJoinCircle: true,
  articleClass: 1005,
  voteInfo: { voteTitle: '去吗', voteItemList: [{ itemText: '去' }, { itemText: '不去' }] },
}
const publish = 'POST motorCircle/pubArticleV3'

test('a draft is saved over, then published, and leads the feeds', async () => {
  const app = newcomer()
  await app.login()
  // Without an id a new draft is made; with a known one that draft is written over and keeps its
  // id.
  const save = (draftId: number | null, draftData: string) =>
    app.call('POST common/pubDraft', {}, { articleType: 'CIRCLE', draftData, draftId })
  const { draftId } = (await save(null, '{"title":"新"}')).data
  expect((await save(draftId, '{"title":"新的一天"}')).data.draftId).toBe(draftId)
  const drafts = async () => {
    const query = { articleType: 'CIRCLE', page: 1, size: 20 }
    return (await app.call('GET common/getDraftList', query)).data.draftList.dataList
  }
  expect((await drafts())[0]).toMatchObject({ draftId, title: '新的一天' })

  const { articleId } = (await app.call(publish, {}, { ...form, draftId })).data
  // Publishing has taken the draft out of the list, where it stood first.
  expect((await drafts())[0].draftId).not.toBe(draftId)
  const { data } = await app.signed('GET motorCircle/getCircleArticleV3', { articleId })
  expect(data).toMatchObject({
    articleTitle: '新的一天',
    permissionList: ['EDIT', 'DELETE'],
    location: { locationName: '杭州市' },
    voteInfo: { voteCount: 0 },
  })
  for (const select of ['RECOMMEND', 'TRAVEL']) {
    const feed = await app.signed('GET motorArticle/articleListV6', { page: 1, size: 10, select })
    expect(feed.data.contentList[0].id).toBe(articleId)
  }
  // The id was used up by publishing, so saving under it makes a new draft with another id.
  expect((await save(draftId, '{}')).data.draftId).not.toBe(draftId)
})

test('an edited post keeps its place, its likes and its votes', async () => {
  const app = newcomer()
  await app.login()
  const articleId = 33020
  const { data: old } = await app.call('GET motorCircle/getEditCircleArticle', { articleId })
  // The items go back in reverse, to show that votes follow their item and not its place: 21 stay
  // with one and 4 with the other.
  const voteInfo = { ...old.voteInfo, voteItemList: old.voteInfo.voteItemList.toReversed() }
  expect((await app.call(publish, {}, { ...form, articleId, voteInfo })).data).toEqual({
    articleId,
  })
  const { data } = await app.signed('GET motorCircle/getCircleArticleV3', { articleId })
  expect(data.voteInfo.voteItemList).toMatchObject([
    { itemText: '多余', itemCount: 4 },
    { itemText: '值得', itemCount: 21 },
  ])

  // The stranger must share the world, or the post to be edited wouldn't be the same one.
  const stranger = newcomer(app.world)
  await stranger.login('13800000002')
  expect((await stranger.call(publish, {}, { ...form, articleId })).code).toBe(403)
  // No articleId here, so the 402 is about the picture's file: address and not about whose post it
  // is.
  const local = [{ contextClass: 2, context: 'file:///a.jpg' }]
  expect((await stranger.call(publish, {}, { ...form, contentList: local })).code).toBe(402)
})
