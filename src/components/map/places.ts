import type { LatLngTuple } from 'leaflet'
import type { Id } from '@/types/envelope'
import type { Position } from '@/types/place'

export type Spot = Partial<Position> | null | undefined

export interface MapMarker extends Partial<Position> {
  /** Reported when the marker is tapped; by default its place in the list. */
  id?: Id
  icon?: string
  /** px */
  size?: number
  /** The point of the picture that lies on the place, from 0, 0 to 1, 1. */
  anchor?: [x: number, y: number]
  /** Always shown above the picture. */
  label?: string
}

export interface MapLine {
  points: Spot[]
  color?: string
  /** px */
  width?: number
}

/** Undefined for a record without a place: it has nothing, '' or zeros there. */
export function toPair(spot: Spot): LatLngTuple | undefined {
  const latitude = Number(spot?.latitude ?? NaN)
  const longitude = Number(spot?.longitude ?? NaN)
  if (!Number.isFinite(latitude + longitude) || (!latitude && !longitude)) return
  return [latitude, longitude]
}
export const toPairs = (spots: Spot[]) => spots.map(toPair).filter((pair) => pair !== undefined)
