/*
 * Puts riders and teams on computed points around a fixed centre and answers with markers or with
 * details for given ids. spot turns a position in the list into coordinates, so marker and detail
 * requests agree as long as both take their lists from ridersNearby and teamsNearby. Marker
 * requests far from the centre get empty lists.
 */
import { type Call, on } from '../core'
import { author, team } from '../records'

/** Hangzhou; everybody stands around it, further out one by one. */
const center = { lat: 30.27, lon: 120.15 }
/**
 * Index 0 lies 0.006° east of the centre; the square root keeps the spread even as the angle turns
 * 2.4 radians per step.
 */
const spot = (index: number) => ({
  lat: +(center.lat + 0.006 * Math.sqrt(index + 1) * Math.sin(index * 2.4)).toFixed(6),
  lon: +(center.lon + 0.006 * Math.sqrt(index + 1) * Math.cos(index * 2.4)).toFixed(6),
})

const kilometres = (lat: number, lon: number) =>
  Math.hypot(lat - center.lat, (lon - center.lon) * Math.cos(lat / 57.3)) * 111

/**
 * Missing coordinates become NaN, which is not below 500, so they count as far away.
 */
export const isNear = ({ latitude, longitude }: Record<string, any>) =>
  kilometres(Number(latitude), Number(longitude)) < 500

/**
 * Points are given out before hidden riders are dropped, so hiding one doesn't move the others.
 */
const ridersNearby = ({ world }: Call) =>
  world.riders
    .filter((rider) => !rider.state && !rider.staff)
    .slice(0, 25)
    .map(({ openId, hidden }, index) => ({ openId, hidden, ...spot(index) }))
    .filter(({ hidden }) => !hidden)

const teamsNearby = ({ world }: Call) =>
  world.teams.slice(0, 12).map((item, index) => ({ item, teamId: item.id, ...spot(index + 3) }))

on('GET location/getNearbyUserMarkers', (call) => {
  const riders = isNear(call.query) ? ridersNearby(call) : []
  return { dataList: call.query.adcode ? riders.slice(0, 6) : riders }
})

on('POST location/getNearbyUserListByOpenIds', (call) => {
  const riders = ridersNearby(call)
  return {
    dataList: (call.body as string[]).map((openId) => {
      // An id outside the nearby riders gets the first point, about 0.6 km out.
      const { lat, lon } = riders.find((rider) => rider.openId === openId) ?? spot(0)
      const distanceStr = `${kilometres(lat, lon).toFixed(1)}km`
      const rider = call.world.riders.find((one) => one.openId === openId)
      // One whose record is missing.
      if (openId === riders[7]?.openId) return { distanceStr }
      return { distanceStr, userInfo: { ...author(call.world, openId), gender: rider?.gender } }
    }),
  }
})

on('POST location/getNearbyTeamMarkers', (call) => ({
  dataList: isNear(call.body)
    ? teamsNearby(call).map(({ teamId, lat, lon }) => ({ teamId, lat, lon }))
    : [],
}))

on('POST location/getNearbyTeamListByIds', (call) => {
  const teams = teamsNearby(call)
  return {
    dataList: (call.body as number[]).flatMap((id) => {
      // The index also chooses teamType and which card lacks an end location, so it is looked up
      // instead of the team.
      const index = teams.findIndex(({ teamId }) => teamId === Number(id))
      if (index < 0) return []
      const { item } = teams[index]
      const card = team(call.world, item)
      return {
        ...card,
        imageUrl: card.preViewImageUrl,
        teamType: index % 8,
        isJoinMemberCount: item.members.length,
        memberCount: 12,
        endTimeStr: card.startTimeStr.replace('07:30', '18:00'),
        endLocation: index === 3 ? undefined : card.endLocation,
      }
    }),
  }
})

on('DELETE location/delUserShareLocation', ({ me }) => void (me.hidden = true))
