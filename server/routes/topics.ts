/*
 * Serves topics and the posts under them, and lets members create new ones. postsUnder decides
 * which posts a topic has, and both its details and its article list use it, so the count and the
 * rows agree. New topics go straight into world.topics, where the lists find them.
 */
import { card, published } from '../cards'
import { type Call, gone, member, on, paged, refuse } from '../core'
import type { Topic } from '../data/topics'
import { nextId } from '../world'
import { posts } from './contents'

on('GET motorCircle/getTagListAct', ({ world }) => world.topics.filter((t) => t.topicType > 1))

on('GET motorCircle/getTopicTagList', ({ world, query }) => {
  const found = world.topics.filter((t) => t.topicTagName.includes(query.keyword ?? ''))
  if (query.needArticle !== 'true') return { dataList: paged(found, query) }
  return {
    dataList: paged(found, query).map((topic) => {
      // A topic that has no post yet borrows one by its id.
      const written = published(world).filter((a) => a.type === 'CIRCLE' && a.pictures.length)
      // With 10 written posts, topic 23 without its own takes number 23 % 10 = 3.
      const post =
        written.find((a) => a.topics?.includes(topic.topicTagId)) ??
        written[topic.topicTagId % written.length]
      return {
        ...topic,
        articlePreviewImage: post.pictures[0],
        articleTitle: post.title || post.text,
      }
    }),
  }
})

const find = ({ world, query }: Call) =>
  world.topics.find((t) => t.topicTagId === Number(query.topicTagId)) ?? gone()

/** What riders wrote under a topic; the usual ones are filled up with other posts. */
function postsUnder({ world }: Call, { topicTagId, linkCount }: Topic) {
  const all = published(world).filter((a) => posts.includes(a.type))
  const own = all.filter((a) => a.topics?.includes(topicTagId))
  // The remainder drops some posts, differently by topic: for topic 5, post 7 gives 12 % 3 = 0 and
  // goes, post 8 gives 1 and stays.
  const others = all.filter((a) => !own.includes(a) && (a.id + topicTagId) % 3)
  // With a linkCount of 40 and 5 own posts, up to 23 - 5 = 18 others follow. Own posts are never
  // cut, and the 0 keeps slice from counting back from the end.
  return [...own, ...others.slice(0, Math.max(0, Math.min(linkCount, 23) - own.length))]
}

on('GET motorCircle/getTopicTagDetails', (call) => {
  const topic = find(call)
  const bgImage = published(call.world)[topic.topicTagId % 40].pictures[0]
  // linkCount comes after the spread to replace the stored number with the real one.
  return { bgImage, ...topic, linkCount: postsUnder(call, topic).length }
})

on('GET motorCircle/getTopicTagArticleList', (call) => {
  const { world, viewer, query } = call
  const rows = postsUnder(call, find(call))
  // postsUnder builds a new array, so sorting in place leaves the world's order alone. Without a
  // known select the topic's own posts stay first.
  if (query.select === 'HOT') rows.sort((a, b) => b.likes - a.likes)
  if (query.select === 'NEW') rows.sort((a, b) => b.at - a.at)
  const contentList = paged(rows, query).map((article) => card(world, article, viewer))
  return { contentList, total: rows.length }
})

on(
  'POST motorCircle/createTopicTag',
  member(({ world, body }) => {
    const topicTagName = String(body.topicTagName ?? '').trim()
    if (!topicTagName) refuse('请输入话题名称')
    if (world.topics.some((t) => t.topicTagName === topicTagName)) refuse('该话题已存在')
    const topicTagId = nextId(world)
    // Type 1 keeps a new topic out of getTagListAct, which takes higher types only.
    world.topics.push({ topicTagId, topicTagName, topicType: 1, hotCount: 0, linkCount: 0 })
    return { topicTagId }
  }),
)
