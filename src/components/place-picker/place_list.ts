import { shallowReactive } from 'vue'
import { $openApi } from '@/api/open_api'
import { position } from '@/common/places/position'
import { useSecondChance } from '@/common/asking/second_chance'
import { onlyNewest } from '@/common/asking/only_newest'
import type { Coordinates } from '@/platform/location'
import type { NearbyPlace } from '@/types/place'

/** A list of places, of which one may be chosen. Only the newest request fills it. */
export function usePlaceList() {
  const list = shallowReactive({
    rows: [] as NearbyPlace[],
    chosen: undefined as NearbyPlace | undefined,
    loading: false,
    ended: false,
    failed: undefined as 'lost' | 'refused' | undefined,
    retry: () => {},
  })
  const begin = onlyNewest()

  function clear({ loading = false } = {}) {
    const isNewest = begin()
    Object.assign(list, { rows: [], chosen: undefined, loading, ended: false, failed: undefined })
    return isNewest
  }

  function fetch(around: Coordinates, key?: string) {
    const rider = position.value ?? around
    const query = {
      // The server takes these two without their sign.
      targetLatitude: Math.abs(around.latitude),
      targetLongitude: Math.abs(around.longitude),
      currentLatitude: rider.latitude,
      currentLongitude: rider.longitude,
      page: 1,
      size: 20,
    }
    return $openApi.location.getNearbyPoiListV2(key ? { ...query, key } : query)
  }

  /** `own` is a first row that isn't from the server; `isChosen` ticks it. */
  async function load(
    around: Coordinates,
    more: { key?: string; own?: NearbyPlace; isChosen?: boolean } = {},
  ) {
    const isNewest = clear({ loading: true })
    list.retry = () => void load(around, more)
    const answer = await fetch(around, more.key).catch(() => undefined)
    if (!isNewest()) return
    list.loading = false
    if (answer?.code !== 200) {
      list.failed = answer ? 'refused' : 'lost'
      return
    }
    const places = answer.data ?? []
    list.ended = !places.length
    if (!places.length) return
    list.rows = more.own ? [more.own, ...places] : places
    if (more.isChosen) list.chosen = more.own
  }

  useSecondChance(
    () => list.failed,
    () => {
      // Only after a failure, not after a login: the places are the same for all riders.
      if (list.failed) list.retry()
    },
  )
  return { list, clear, load }
}
