import type { Coordinates } from '@/platform/location'
import { useCityHistory } from './city_history'
import { cityCentres } from '../tables/city_centres'

const hangzhou = '330100'

function centreOf(adcode: string): Coordinates | undefined {
  const rows = cityCentres[adcode.slice(0, 2)]?.split(' ') ?? []
  const [, place] = rows.find((row) => row.startsWith(adcode.slice(2, 4)))?.split(':') ?? []
  const [latitude, longitude] = place?.split(',').map(Number) ?? []
  return latitude && longitude ? { latitude, longitude } : undefined
}

/** The middle of the city that the rider has chosen last, for a map that can't begin where he is. */
export const lastCityCentre = () =>
  centreOf(useCityHistory().getLast()?.adcode ?? hangzhou) ?? centreOf(hangzhou)!
