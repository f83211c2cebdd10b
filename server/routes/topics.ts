import { gone, member, on, paged, refuse } from '../core'
import { nextId } from '../world'

on('GET motorCircle/getTagListAct', ({ world }) => world.topics.filter((t) => t.topicType > 1))

on('GET motorCircle/getTopicTagList', ({ world, query }) => {
  const found = world.topics.filter((t) => t.topicTagName.includes(query.keyword ?? ''))
  return { dataList: paged(found, query) }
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
