import { openPage } from '@/runtime'
import type { Place } from '@/types/place'

/** Shows a place, unless it has none, on a map of its own; the phone's map app leads there. */
export function openMap({ latitude, longitude, name, address }: Partial<Place>) {
  if (!Number(latitude) || !Number(longitude)) return
  void openPage('pages/common/place-map', { latitude, longitude, name, address })
}
