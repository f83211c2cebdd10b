interface Spot {
  lat?: number
  lng?: number
}

/** Infinity for what has no place on the map. */
export function kilometres({ lat, lng }: Spot, fromLat: number, fromLng: number) {
  if (lat === undefined || lng === undefined) return Infinity
  return Math.hypot(lat - fromLat, (lng - fromLng) * Math.cos((fromLat * Math.PI) / 180)) * 111
}
