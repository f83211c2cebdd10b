import { on, paged } from '../core'
import type { World } from '../world'

const streets = ['梧桐路', '江滨路', '318国道', '云岭路', '青石街', '北山路', '老码头', '花田路']
const kinds = ['加油站', '停车场', '咖啡馆', '面馆', '便利店', '公园', '地铁站', '民宿', '药店']
/** Degrees from one place to the next. */
const cell = 0.002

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

/** What the map service calls a place that somebody has chosen. */
export const nameOf = ({ points }: World, latitude: number, longitude: number, poiId = '') => {
  const [, row, column] = /^B(\d+)-(\d+)$/.exec(poiId) ?? []
  return (
    points.find(({ id }) => `P${id}` === poiId)?.name ??
    placeIn(
      Number(row ?? Math.floor(latitude / cell)),
      Number(column ?? Math.floor(longitude / cell)),
    ).name
  )
}

const pointsOf = ({ points }: World) =>
  points.flatMap(({ id, name, lat, lng, type }) => {
    if (!lat || !lng) return []
    const pointType = pointTypes[type ?? 1] ?? 'POINT'
    const place = { name, address: '骑行打卡点', latitude: lat, longitude: lng }
    return [{ ...place, poiId: `P${id}`, pointId: id, pointType }]
  })

const far = (km: number) => (km < 1 ? `${Math.round(km * 1000)}m` : `${km.toFixed(1)}km`)

/** Places are everywhere but on the sea, east of 122.5°. A keyword looks further around. */
on('GET location/getNearbyPoiListV2', ({ world, query }) => {
  const [lat, lng] = [Number(query.targetLatitude), Number(query.targetLongitude)]
  if (lng > 122.5) return []
  const reach = query.key ? 20 : 4
  const around = (degrees: number) =>
    Array.from({ length: 2 * reach + 1 }, (_, i) => Math.floor(degrees / cell) + i - reach)
  const km = (place: { latitude: number; longitude: number }, from = [lat, lng]) =>
    Math.hypot(place.latitude - from[0]!, (place.longitude - from[1]!) * 0.86) * 111

  const found = [
    ...pointsOf(world).filter((point) => km(point) < reach),
    ...around(lat).flatMap((row) => around(lng).map((column) => placeIn(row, column))),
  ]
    .filter(({ name }) => name.includes(query.key ?? ''))
    .sort((a, b) => km(a) - km(b))
  const here = [Number(query.currentLatitude), Number(query.currentLongitude)]
  return paged(found, query).map((place) => {
    const distance = km(place, here)
    return { ...place, distance: Math.round(distance * 1000), distanceStr: far(distance) }
  })
})
