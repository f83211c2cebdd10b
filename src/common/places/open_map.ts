import { openPage } from '@/runtime'
import type { Place } from '@/types/place'

/** Shows a place on a map of its own, from where the phone's map app leads there. */
export const openMap = ({ latitude, longitude, name, address }: Place) =>
  void openPage('pages/common/place-map', { latitude, longitude, name, address })
