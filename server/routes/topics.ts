import { published } from '../cards'
import { gone, member, on, paged, refuse } from '../core'
import { nextId } from '../world'

on('GET motorCircle/getTagListAct', ({ world }) => world.topics.filter((t) => t.topicType > 1))

on('GET motorCircle/getTopicTagList', ({ world, query }) => {
  const found = world.topics.filter((t) => t.topicTagName.includes(query.keyword ?? ''))
  if (query.needArticle !== 'true') return { dataList: paged(found, query) }
  return {
    dataList: paged(found, query).map((topic) => {
      // A topic that has no post yet borrows one by its id.
      const written = published(world).filter((a) => a.type === 'CIRCLE' && a.pictures.length)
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

on(
  'GET motorCircle/getTopicTagDetails',
  ({ world, query }) =>
    world.topics.find((t) => t.topicTagId === Number(query.topicTagId)) ?? gone(),
)

on(
  'POST motorCircle/createTopicTag',
  member(({ world, body }) => {
    const topicTagName = String(body.topicTagName ?? '').trim()
    if (!topicTagName) refuse('请输入话题名称')
    if (world.topics.some((t) => t.topicTagName === topicTagName)) refuse('该话题已存在')
    const topicTagId = nextId(world)
    world.topics.push({ topicTagId, topicTagName, topicType: 1, hotCount: 0, linkCount: 0 })
    return { topicTagId }
  }),
)
