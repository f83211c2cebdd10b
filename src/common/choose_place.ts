import { openFor } from '@/runtime'
import type { Place } from '@/types/place'
import { mayLocate } from './position'

/** Opens the place picker, around the place held so far; undefined when none was chosen. */
export async function choosePlace(held?: Place | null): Promise<Place | undefined> {
  if (!(await mayLocate())) return
  const around = held ? { longitude: held.longitude, latitude: held.latitude } : {}
  const place = await openFor('pages/common/select-location', 'chooseLocation', around)
  if (!place?.name && !place?.address) return
  return { ...(place as Place), type: place.poiId ? 1 : 2 }
}
