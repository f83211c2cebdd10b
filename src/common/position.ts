import { shallowRef } from 'vue'
import { getLocation } from '@/platform/location'
import { checkPermission } from '@/platform/permissions'
import { system } from '@/runtime'
import type { Position } from '@/types/place'
import { offerSettings } from './app_settings'
import { $openPage } from './open_page'
import { wait } from './wait'

const location = 'ACCESS_FINE_LOCATION'

interface Asking {
  /** Told to a rider who has refused, with the way to the settings; an empty text tells nothing. */
  reason?: string
}

/** Whether the app may know where the rider is. Asks him when it may not yet. */
export async function mayLocate({ reason = '使用此功能需开启定位权限' }: Asking = {}) {
  if (await checkPermission(location)) return true
  if (system.platform === 'android') return $openPage.openPubPermission(location)
  // The system asks when the position is first read.
  if ((await getLocation()).ok || (await checkPermission(location))) return true
  if (reason) await offerSettings(reason)
  return false
}

/** Where the rider is, without asking him anything, and without waiting long. */
export async function findPosition() {
  if (!(await checkPermission(location))) return
  const position = await Promise.race([getLocation(), wait(5000)])
  if (position?.ok) return { latitude: position.latitude, longitude: position.longitude }
}

/** Where the rider is, in GCJ-02; undefined when he refuses or the phone can't tell. */
export async function askPosition(asking?: Asking) {
  if (!(await mayLocate(asking))) return
  const position = await getLocation()
  if (position.ok) return { latitude: position.latitude, longitude: position.longitude }
}

/**
 * Where the rider is, for a page that tells distances. `locate` keeps it waiting for a moment only;
 * `load` is called once more when the phone has taken longer.
 */
export function usePosition(load: () => unknown) {
  const position = shallowRef<Position>()

  async function locate() {
    if (position.value) return
    let isLate = false
    const found = findPosition().then((place) => {
      position.value ??= place
      if (place && isLate) load()
    })
    await Promise.race([found, wait(500)])
    isLate = true
  }
  return { position, locate }
}
