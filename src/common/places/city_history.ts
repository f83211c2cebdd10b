import type { CityInfo } from '@/catalogue'
import { storage } from '@/runtime'

const isCity = (city: unknown): city is CityInfo =>
  typeof (city as CityInfo)?.name === 'string' && /^\d{6}$/.test((city as CityInfo).adcode)

/** The cities that were chosen: the last one, for each use apart, and the recent ones. */
export function useCityHistory(use: 'POINT' | 'CIRCLE' | 'SERVICE' = 'POINT') {
  const key = `HISTORY_SELECT_CITY_${use}` as const

  const getLast = () => {
    const last = storage.get(key)
    return isCity(last) ? last : undefined
  }
  const getRecent = () => {
    const recent: unknown = storage.get('HISTORY_SELECT_CITY_LIST')
    return Array.isArray(recent) ? recent.filter(isCity) : []
  }

  const setLast = ({ name, adcode }: CityInfo) => storage.set(key, { name, adcode })
  /** A city that is among them already keeps its place. */
  function addRecent({ name, adcode }: CityInfo) {
    const recent = getRecent()
    if (recent.some((city) => city.adcode === adcode)) return
    storage.set('HISTORY_SELECT_CITY_LIST', [{ name, adcode }, ...recent].slice(0, 7))
  }

  return { getLast, getRecent, setLast, addRecent }
}
