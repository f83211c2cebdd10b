/*
 * Supplies what a chat page shows beside its messages: a shared item, how well two riders match,
 * and the team behind a group. These are lookups in the world and change nothing; the
 * block-message call only checks that the group exists.
 */
import { gone, on } from '../core'
import { modelNames, team } from '../records'

/** The short card of an item that is shared in a chat. */
on('GET common/getSimpleCard', ({ world, query }) => {
  const { articleId, articleType } = query
  // Both id and type must match, so an id under another type counts as not found.
  const item = world.articles.find((a) => a.id === Number(articleId) && a.type === articleType)
  if (!item) return gone()
  return {
    id: item.id,
    type: item.type,
    imageUrl: item.pictures[0] ?? '',
    title: item.title || item.text,
    title3: item.second ? item.second.price.toLocaleString('en') : undefined,
    prompt: item.second?.cityName === '[]' ? '' : item.second?.cityName,
  }
})

/** Complete for lin, bare for ahui; with the others there is no match. */
on('GET common/getUserCpInfo', ({ world, query }) => {
  // Drops the three-character prefix that `chat/getSingleChatId` puts before the open id: `C2Clin`
  // becomes `lin`.
  const openId = query.session?.slice(3)
  const rider = world.riders.find((r) => r.openId === openId)
  if (!rider || !['lin', 'ahui'].includes(rider.openId)) return null
  const bare = { nickName: rider.name, avatarUrl: rider.avatarUrl, gender: rider.gender }
  if (openId === 'ahui') return { ...bare, city: '', distanceStr: '', cpRate: 41 }
  return {
    ...bare,
    city: '杭州',
    distanceStr: query.latitude && '1.2km',
    cpRate: 87,
    labelList: [3, 10, 1, 5, 7, 2, 4],
    sameList: ['你们都是烈风 500 车主', '你们都加入了云岭摩旅圈'],
    authorMotorCertInfo: modelNames(world, 101),
  }
})

on('GET motorTeam/getTeamByGroupId', ({ world, query }) => {
  const group = world.groups.find(({ id }) => id === query.groupId)
  // An unknown group and a group without a team both find nothing here, and the answer is null
  // rather than an error.
  const found = world.teams.find(({ id }) => id === group?.team)
  return found ? team(world, found) : null
})

on('GET motorTeam/setTeamGroupBlockMsg', ({ world, query }) =>
  world.groups.some(({ id }) => id === query.groupId) ? null : gone(),
)
