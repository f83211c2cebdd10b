import type { PermissionStatus } from '@capacitor/geolocation'
import { device } from './info'
import { failure, type Result } from './phone_only'

export interface Coordinates {
  longitude: number
  latitude: number
}

const options = { enableHighAccuracy: true, timeout: 10_000, maximumAge: 30_000 }

/** Android's plug-in needs Google's services, which many phones lack; the web view does without. */
async function measure() {
  if (device.platform !== 'ios')
    return new Promise<GeolocationPosition>((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(resolve, reject, options),
    )
  const { Geolocation } = await import('@capacitor/geolocation')
  return Geolocation.getCurrentPosition(options)
}

/** The phone's position in GCJ-02, as Chinese maps and the server use it. The system may ask first. */
export async function getLocation(): Promise<Result<Coordinates>> {
  try {
    const [{ coords }, { default: gcoord }] = await Promise.all([measure(), import('gcoord')])
    const measured: [number, number] = [coords.longitude, coords.latitude]
    const [longitude, latitude] = gcoord.transform(measured, gcoord.WGS84, gcoord.GCJ02)
    return { ok: true, longitude, latitude }
  } catch (error) {
    return failure(error)
  }
}

/** Riders may choose to tell an Android phone's app only roughly where they are: that will do. */
export const locationState = ({ location, coarseLocation }: PermissionStatus) =>
  location === 'granted' ? location : coarseLocation

/** The position, unless the system would have to ask the rider first. */
export async function knownLocation(): Promise<Coordinates | undefined> {
  const { Geolocation } = await import('@capacitor/geolocation')
  const permissions = await Geolocation.checkPermissions().catch(() => undefined)
  if (!permissions || locationState(permissions) !== 'granted') return
  const position = await getLocation()
  if (position.ok) return { latitude: position.latitude, longitude: position.longitude }
}
