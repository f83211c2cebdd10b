import { on, paged } from '../core'

const kilometres = (a: { lat: number; lng: number }, lat: number, lng: number) =>
  Math.hypot(a.lat - lat, (a.lng - lng) * Math.cos((lat * Math.PI) / 180)) * 111

/** Nearest first; one without a place on the map comes last and has no distance. */
on('POST point/pointList', ({ world, body }) => {
  const [lat, lng] = [Number(body.latitude), Number(body.longitude)]
  const rows = world.points.map((point) => {
    const far = point.lat === undefined ? Infinity : kilometres(point as never, lat, lng)
    return { point, far }
  })
  rows.sort((a, b) => a.far - b.far)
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
