/*
 * Lists, shows, publishes and edits motor teams, and lets riders join and leave them. Who belongs
 * to a team is its members array of open ids, and a group in world.groups points back to the team
 * by id. Joining and publishing go through groupOf, so a group exists afterwards, while leaving
 * just looks for one. An edit starts at getEditTeam, whose marker for the meeting place comes back
 * to pubTeam.
 */
import { type Call, on, paged, refuse } from '../core'
import type { Group } from '../data/chats'
import type { Team } from '../data/teams'
import { author, startOf, team } from '../records'
import { chooseTeams, findTeam, goalOf, limitOf, placesOf, teamDetail } from '../teams'
import { nextId } from '../world'
import { nameOf } from './nearby_places'

/** By the city that is looked at. */
const neighbours: Record<string, [cityName: string, adcode: string][]> = {
  '000000': [
    ['杭州市', '330100'],
    ['成都市', '510100'],
    ['上海市', '310100'],
  ],
  '330100': [
    ['绍兴市', '330600'],
    ['上海市', '310100'],
  ],
}

on('POST motorTeam/getTeamList', (call) => {
  const { world, body } = call
  return {
    dataList: paged(chooseTeams(call), body).map((item) => team(world, item)),
    recommendAddress: body.needRecommend
      ? (neighbours[body.adcode] ?? []).map(([cityName, adcode]) => ({ cityName, adcode }))
      : undefined,
  }
})

on('GET motorTeam/getTeamDetailInfoV2', (call) =>
  teamDetail(call, findTeam(call, call.query.teamId)),
)

on('GET motorTeam/getJoinMemberList', (call) => {
  const { members } = findTeam(call, call.query.teamId)
  return { dataList: paged(members, call.query).map((openId) => author(call.world, openId)) }
})

/** The team's conversation, which its first member beside the organiser begins. */
function groupOf({ world }: Call, { id, title, imageUrl, members }: Team) {
  const known = world.groups.find(({ team }) => team === id)
  if (known) return known
  const about = { id: `@TGS#T${id}`, name: title, avatar: imageUrl, team: id }
  // A group made here holds the very array of the team, not a copy, so joining and leaving show in
  // both. Putting a new array on the team would part them.
  const group: Group = { ...about, size: 0, riders: members }
  world.groups.push(group)
  return group
}

on('GET motorTeam/joinTeam', (call) => {
  const { me, query } = call
  const item = findTeam(call, query.teamId)
  // Teams are published with status 1. This check comes before the one on members, so it also
  // holds for those already in.
  if (item.activityStatus !== 1) refuse('组队已开始，无法加入')
  // Joining twice is no error: a member skips the limit and the push, and still gets the group of
  // a full team.
  if (!item.members.includes(me.openId)) {
    if (item.members.length >= limitOf(item)) refuse('队伍人员已满，无法加入')
    item.members.push(me.openId)
  }
  const group = groupOf(call, item)
  if (me.openId === 'rider') group.left = false
  return { groupId: group.id }
})

on('DELETE motorTeam/exitTeam', (call) => {
  const { me, query, world } = call
  const item = findTeam(call, query.teamId)
  // Without this check indexOf could give -1, and splice would then take out the last member.
  if (!item.members.includes(me.openId)) return { exitTeamFlag: false }
  item.members.splice(item.members.indexOf(me.openId), 1)
  const group = world.groups.find(({ team }) => team === item.id)
  if (group && me.openId === 'rider') group.left = true
  return { exitTeamFlag: true }
})

/** Some don't share where they are, and positions come as numbers or as text. */
const spots = [
  (lat: number, lng: number) => ({ latitude: lat, longitude: lng }),
  (lat: number, lng: number) => ({ latitude: String(lat), longitude: String(lng) }),
  () => ({ latitude: 0, longitude: 0 }),
  () => ({}),
]

on('GET motorTeam/getTeamMapInfo', (call) => {
  const { world, query } = call
  const item = findTeam(call, query.teamId)
  const { startLocation, endLocation } = placesOf(call, item, query)
  // Text coordinates become numbers and absent ones 0, so the route below can reckon with them.
  const spot = (place: object) => ({
    lat: 'latitude' in place ? Number(place.latitude) : 0,
    lng: 'longitude' in place ? Number(place.longitude) : 0,
  })
  const [from, to] = [spot(startLocation), spot(endLocation)]
  // A twentieth of the straight distance in degrees: ends 0.3 and 0.4 apart give 0.5 / 20 = 0.025.
  const width = Math.hypot(to.lat - from.lat, to.lng - from.lng) / 20
  const route = Array.from({ length: 200 }, (_, i) => {
    const part = i / 199
    // Both sines vanish at part 0 and 1, so the route meets its two ends. Halfway they are -1 and
    // 1, which moves the point by -width.
    const bend = Math.sin(part * Math.PI * 3) * Math.sin(part * Math.PI) * width
    const at = (a: number, b: number) => a + (b - a) * part
    return `${(at(from.lng, to.lng) + bend).toFixed(6)},${(at(from.lat, to.lat) + bend).toFixed(6)}`
  })
  // Members take the shapes of spots in turn: index 0 has numbers, 1 text, 2 zeros, 3 nothing, 4
  // numbers again.
  return {
    startLocation,
    endLocation,
    memberList: item.members.map((openId, i) => ({
      avatarUrl: author(world, openId)?.avatarUrl,
      ...spots[i % 4]!(30.272 + (i % 5) / 400, 120.155 + i / 900),
    })),
    polyline: item.bare || item.id === 140_003 ? '' : `${route.join(';')};`,
  }
})

/** Marks the meeting place that an edited team had before. */
const unmoved = 'B1'

on('GET motorTeam/getEditTeam', (call) => {
  const item = findTeam(call, call.query.teamId)
  if (item.by !== call.me.openId) refuse('只有队长可以编辑')
  const { startLocation, endLocation } = placesOf(call, item, {})
  // The marker stands only if placesOf gives no poiId, since startLocation is spread after it.
  return {
    title: item.title,
    content: item.content ?? '',
    startTimeStamp: startOf(item),
    memberCount: limitOf(item),
    imageUrlList: [item.imageUrl, ...(item.pictures ?? [])].filter(Boolean),
    startLocation: { poiId: unmoved, ...startLocation },
    endLocation: { pointId: goalOf(call, item)?.id, name: endLocation.name },
  }
})

on('POST motorTeam/pubTeam', (call) => {
  const { me, world, body } = call
  const { startLocation, endLocation, startTimeStamp, title, content } = body
  // A missing pointId becomes NaN, which equals no id, and is refused below.
  const goal = world.points.find(({ id }) => id === Number(endLocation?.pointId))
  const { latitude, longitude, poiId } = startLocation ?? {}
  if (!goal || !longitude || !startTimeStamp || !title) return refuse('组队信息不完整')
  const old = body.teamId ? findTeam(call, body.teamId) : undefined
  if (old && old.by !== me.openId) return refuse('只有队长可以编辑')
  // The first picture is the cover; getEditTeam puts the two back together in the same order.
  const [imageUrl = '', ...pictures] = body.imageUrlList
  const written = {
    place: { latitude, longitude, poiId },
    from: old && poiId === unmoved ? old.from : nameOf(world, { latitude, longitude }, poiId),
    title,
    content,
    imageUrl,
    pictures,
    to: goal.name,
    at: Number(startTimeStamp),
    limit: Number(body.memberCount),
  }
  if (old) {
    // Changes the stored team in place. Its id, organiser, members and status aren't in written
    // and so stay.
    Object.assign(old, written)
    return { teamId: old.id }
  }
  const id = nextId(world)
  // The organiser is the first member and counts towards the limit.
  const members = [me.openId]
  const item = { id, by: me.openId, days: 0, activityStatus: 1, members, ...written }
  world.teams.push(item)
  groupOf(call, item)
  return { teamId: id }
})
