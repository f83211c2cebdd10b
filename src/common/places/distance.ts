import type { Coordinates } from '@/platform/location'

/** m from one place to another, within a city or so. */
export function metresBetween(a: Coordinates, b: Coordinates) {
  const degree = 111_195
  const width = Math.cos((a.latitude * Math.PI) / 180)
  return Math.hypot(a.latitude - b.latitude, (a.longitude - b.longitude) * width) * degree
}

/** As the server writes it. */
export const distanceText = (metres: number) =>
  metres < 1000 ? `${Math.round(metres)}m` : `${(metres / 1000).toFixed(1)}km`
