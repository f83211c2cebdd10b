/*
 * Opens a place's page, or nothing when the link has no id.
 */
import { openPage } from '@/runtime'
import type { PlaceLink } from '@/types/card'

export const openPlace = ({ locationId }: PlaceLink) =>
  locationId && openPage('pages/moto-circle/location', { id: locationId })
