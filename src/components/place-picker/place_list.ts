import { shallowReactive } from 'vue'
import { $openApi } from '@/api/open_api'
import type { Failure } from '@/common/answer'
import { useSecondChance } from '@/common/second_chance'
import type { NearbyPlace } from '@/types/place'

export interface Spot {
  latitude: number
  longitude: number
}

/** A list of places, of which one may be chosen. Only the newest request fills it. */
export function usePlaceList() {
  const list = shallowReactive({
    rows: [] as NearbyPlace[],
    chosen: undefined as NearbyPlace | undefined,
    loading: false,
    ended: false,
    failed: false as boolean | Failure,
    retry: () => {},
  })
  let newest = 0

  function clear(loading = false) {
    newest++
    Object.assign(list, { rows: [], chosen: undefined, loading, ended: false, failed: false })
  }

  function fetch(around: Spot, rider: Spot, key?: string) {
    const query = {
      targetLatitude: Math.abs(around.latitude),
      targetLongitude: Math.abs(around.longitude),
      currentLatitude: rider.latitude,
      currentLongitude: rider.longitude,
      page: 1,
      size: 20,
    }
    return $openApi.location.getNearbyPoiListV2(key ? { ...query, key } : query)
  }

  /** `own` is a first row that isn't from the server. */
  async function load(around: Spot, rider: Spot, more: { key?: string; own?: NearbyPlace } = {}) {
    clear(true)
    const request = newest
    list.retry = () => void load(around, rider, more)
    const answer = await fetch(around, rider, more.key).catch(() => undefined)
    if (request !== newest) return
    list.loading = false
    if (answer?.code !== 200) {
      list.failed = answer ? true : 'lost'
      return
    }
    const places = answer.data ?? []
    list.ended = !places.length
    if (!places.length) return
    list.rows = more.own ? [more.own, ...places] : places
    list.chosen = more.own
  }

  function missing() {
    if (list.failed === 'lost') return 'lost'
    return list.failed ? 'refused' : undefined
  }
  useSecondChance(missing, () => {
    if (list.failed) list.retry()
  })
  return { list, clear, load }
}
