import { getLocation } from '@/platform/location'
import { checkPermission } from '@/platform/permissions'
import { openFor, system } from '@/runtime'
import type { Place } from '@/types/place'
import { $openPage } from './open_page'
import { offerSettings } from './permission'

const location = 'ACCESS_FINE_LOCATION'

/** Lets the rider allow the app to see where he is. */
async function askForLocation() {
  if (await checkPermission(location)) return true
  if (system.platform !== 'ios') return $openPage.openPubPermission(location)
  // The system asks when the position is first read.
  if ((await getLocation()).ok) return true
  await offerSettings('使用此功能需开启定位权限')
  return false
}

/** Opens the place picker, around the place held so far; undefined when none was chosen. */
export async function choosePlace(held?: Place | null): Promise<Place | undefined> {
  if (!(await askForLocation())) return
  const around = held ? { longitude: held.longitude, latitude: held.latitude } : {}
  const place = await openFor('pages/common/select-location', 'chooseLocation', around)
  if (!place?.name && !place?.address) return
  return { ...(place as Place), type: place.poiId ? 1 : 2 }
}
