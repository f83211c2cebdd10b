import { on, paged } from '../core'
import type { World } from '../world'

const streets = ['梧桐路', '江滨路', '318国道', '云岭路', '青石街', '北山路', '老码头', '花田路']
const kinds = ['加油站', '停车场', '咖啡馆', '面馆', '便利店', '公园', '地铁站', '民宿', '药店']
/** Degrees from one place to the next. */
const cell = 0.002

interface Spot {
  latitude: number
  longitude: number
}

const pointTypes: Record<number, string> = { 2: 'SHOP', 3: 'MOTO_SHOP' }

/** The same place lies at the same spot, from wherever it is looked for. */
function placeIn(row: number, column: number) {
  const number = Math.abs((row * 73856093) ^ (column * 19349663))
  const street = streets[number % streets.length]
  return {
    poiId: `B${row}-${column}`,
    name: street + kinds[(number >> 4) % kinds.length],
    address: `${street}${(number % 480) + 1}号`,
    latitude: +((row + ((number >> 7) % 8) / 10) * cell).toFixed(6),
    longitude: +((column + ((number >> 11) % 8) / 10) * cell).toFixed(6),
  }
}

const pointsOf = ({ points }: World) =>
  points.flatMap(({ id, name, lat, lng, type }) => {
    if (!lat || !lng) return []
    const pointType = pointTypes[type ?? 1] ?? 'POINT'
    const place = { name, address: '骑行打卡点', latitude: lat, longitude: lng }
    return [{ ...place, poiId: `P${id}`, pointId: id, pointType }]
  })

const kmBetween = (one: Spot, other: Spot) =>
  Math.hypot(one.latitude - other.latitude, (one.longitude - other.longitude) * 0.86) * 111

/** The nearest first, so many km or cells around. */
function placesAround(world: World, spot: Spot, reach: number) {
  const around = (degrees: number) =>
    Array.from({ length: 2 * reach + 1 }, (_, i) => Math.floor(degrees / cell) + i - reach)
  return [
    ...pointsOf(world).filter((point) => kmBetween(point, spot) < reach),
    ...around(spot.latitude).flatMap((row) =>
      around(spot.longitude).map((column) => placeIn(row, column)),
    ),
  ].sort((a, b) => kmBetween(a, spot) - kmBetween(b, spot))
}

/** What the map service calls a place that somebody has chosen, or was offered first. */
export const nameOf = (world: World, spot: Spot, poiId = '') => {
  const [, row, column] = /^B(\d+)-(\d+)$/.exec(poiId) ?? []
  if (row) return placeIn(Number(row), Number(column)).name
  const point = world.points.find(({ id }) => `P${id}` === poiId)
  return (point ?? placesAround(world, spot, 4)[0]!).name
}

const far = (km: number) => (km < 1 ? `${Math.round(km * 1000)}m` : `${km.toFixed(1)}km`)

/** Places are everywhere but on the sea, east of 122.5°. A keyword looks further around. */
on('GET location/getNearbyPoiListV2', ({ world, query }) => {
  const spot = {
    latitude: Number(query.targetLatitude),
    longitude: Number(query.targetLongitude),
  }
  if (spot.longitude > 122.5) return []
  const found = placesAround(world, spot, query.key ? 20 : 4).filter(({ name }) =>
    name.includes(query.key ?? ''),
  )
  const here = {
    latitude: Number(query.currentLatitude),
    longitude: Number(query.currentLongitude),
  }
  return paged(found, query).map((place) => {
    const distance = kmBetween(place, here)
    return { ...place, distance: Math.round(distance * 1000), distanceStr: far(distance) }
  })
})
