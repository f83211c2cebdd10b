import type { Id } from './envelope'

/** GCJ-02; empty texts while no position is known. */
export interface Position {
  latitude: number | string
  longitude: number | string
}

export interface City {
  /** Six digits. */
  adcode: string
  cityName: string
  cityAlias: string
}

/** A place chosen on the map, or the city of a post. */
export interface Place extends Position {
  name: string
  address?: string
  adcode?: string
  poiId?: Id
  /** 1 a point of interest, 2 another place, 3 a city. */
  type?: number
}

/** A row of the place picker. */
export interface NearbyPlace extends Place {
  latitude: number
  longitude: number
  distance: number
  distanceStr: string
  /** Of a riding point; `pointType` 'MOTO_SHOP' or 'SHOP' for shops. */
  pointId?: Id
  pointType?: string
}
