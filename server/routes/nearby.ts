import { on, paged } from '../core'
import { kilometres } from '../distance'

/** Nearest first; one without a place on the map comes last and has no distance. */
on('POST point/pointList', ({ world, body }) => {
  const [lat, lng] = [Number(body.latitude), Number(body.longitude)]
  const rows = world.points.map((point) => ({ point, far: kilometres(point, lat, lng) }))
  rows.sort((a, b) => (a.far < b.far ? -1 : 1))
  const dataList = paged(rows, body).map(({ point: { id, name, imageUrl }, far }) => ({
    pointId: id,
    name,
    imageUrl,
    previewImageUrl: imageUrl,
    distanceStr: far < Infinity ? `${far.toFixed(1)}km` : '',
  }))
  return { dataList }
})

on('GET location/getNearbyTeamAndUserCount', ({ world }) => ({
  userCount: 28,
  teamCount: world.teams.filter((team) => team.activityStatus < 3).length,
}))

/** The rental partner's service, which is no part of the app's server. */
on('GET thirdCommon/getAvailableMotor', () => ({ availableMotorNum: 3 }))
