import { openFor } from '@/runtime'
import type { Place } from '@/types/place'
import { useAction } from './action'
import { mayLocate } from './position'

/** Opens the place picker, around the place held so far; nothing when none was chosen. */
export const useChoosePlace = () =>
  useAction(async ({ wait }, held?: Place | null): Promise<Place | undefined> => {
    if (!(await wait(mayLocate()))) return
    const around = held ? { longitude: held.longitude, latitude: held.latitude } : {}
    const place = await openFor('pages/common/select-location', 'chooseLocation', around)
    if (!place?.name && !place?.address) return
    return { ...(place as Place), type: place.poiId ? 1 : 2 }
  })
