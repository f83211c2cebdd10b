import { openFor } from '@/runtime'
import type { Place } from '@/types/place'
import { useAction } from '../asking/action'

/** Opens the place picker around the present place; answers nothing when none was chosen. */
export const useChoosePlace = () =>
  useAction(async (_, present?: Place | null): Promise<Place | undefined> => {
    // A city (3) only says roughly where he was.
    const isExact = present && present.type !== 3
    const around = isExact ? { longitude: present.longitude, latitude: present.latitude } : {}
    const place = await openFor('pages/common/select-location', 'chooseLocation', around)
    if (!place?.name && !place?.address) return
    return { ...(place as Place), type: place.poiId ? 1 : 2 }
  })
