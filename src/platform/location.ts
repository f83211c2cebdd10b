import type { PermissionStatus } from '@capacitor/geolocation'
import { device } from './info'
import { failure, type Result } from './phone_only'

export interface Coordinates {
  longitude: number
  latitude: number
}

export interface Fix extends Coordinates {
  /** m by which it may be wrong. */
  accuracy: number
}

/** Rough ones come from the network, soon and also under a roof; fine ones from satellites. */
export type FixKind = 'rough' | 'fine'

/** Android's plug-in needs Google's services, which many phones lack; the web view does without. */
async function measure(kind: FixKind) {
  const isFine = kind === 'fine'
  const options = {
    enableHighAccuracy: isFine,
    timeout: isFine ? 8000 : 3000,
    maximumAge: 10_000,
  }
  if (device.platform !== 'ios')
    return new Promise<GeolocationPosition>((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(resolve, reject, options),
    )
  const { Geolocation } = await import('@capacitor/geolocation')
  return Geolocation.getCurrentPosition(options)
}

/** The phone's position in GCJ-02, as Chinese maps and the server use it. The system may ask first. */
export async function getLocation(kind: FixKind = 'fine'): Promise<Result<Fix>> {
  try {
    const [{ coords }, { default: gcoord }] = await Promise.all([measure(kind), import('gcoord')])
    const measured: [number, number] = [coords.longitude, coords.latitude]
    const [longitude, latitude] = gcoord.transform(measured, gcoord.WGS84, gcoord.GCJ02)
    return { ok: true, longitude, latitude, accuracy: coords.accuracy }
  } catch (error) {
    return failure(error)
  }
}

/** Riders may choose to tell an Android phone's app only roughly where they are: that will do. */
export const locationState = ({ location, coarseLocation }: PermissionStatus) =>
  location === 'granted' ? location : coarseLocation
