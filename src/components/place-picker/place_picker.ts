import { computed, ref, shallowRef, watch } from 'vue'
import { useAction } from '@/common/asking/action'
import { lastCityCentre } from '@/common/places/city_centre'
import { onlyNewest } from '@/common/asking/only_newest'
import {
  askPosition,
  findPosition,
  isPositionExact,
  position,
  positionState,
} from '@/common/places/position'
import { pace } from '@/common/timing/throttle'
import type { Coordinates } from '@/platform/location'
import type { NearbyPlace } from '@/types/place'
import { usePlaceList } from './place_list'

/** The state and the actions of the place picker; `moveTo` moves its map. */
export function usePlacePicker(moveTo: (place: Coordinates) => void) {
  const nearby = usePlaceList()
  const found = usePlaceList()
  const searching = ref(false)
  const keyword = ref('')
  const center = shallowRef<Coordinates>()

  const current = computed(() => (searching.value ? found.list : nearby.list))
  const selected = computed(() => current.value.chosen)

  function loadAround(spot: Coordinates, isChosen = true) {
    center.value = spot
    const own = { name: '位置', address: '当前定位', distance: 0, distanceStr: '0m', ...spot }
    void nearby.load(spot, { own, isChosen })
  }
  /** A rough position isn't chosen for him, since others may be led there. */
  const loadAroundRider = (place: Coordinates) => loadAround(place, isPositionExact())

  /** Until he has moved the map, searched or chosen, the map follows each better position. */
  let follows = false
  watch(
    position,
    (place) => {
      if (follows && place) loadAroundRider(place)
    },
    { flush: 'sync' },
  )

  /** Begins at a place, else where the rider is, else in the city that he has chosen last. */
  async function start(place?: Coordinates) {
    if (place) return loadAround(place)
    follows = true
    const isDenied = positionState.value === 'denied'
    const begin = await (isDenied ? askPosition() : findPosition({ patience: 3000 }))
    void findPosition({ isExact: true })
    // The search may have moved the map there already.
    if (center.value) return
    if (begin) return loadAroundRider(begin)
    // Marks nothing: the rider isn't there.
    center.value = lastCityCentre()
    void nearby.load(center.value)
  }

  const begin = onlyNewest()
  const locate = useAction(
    async ({ wait }) => {
      const isNewest = begin()
      const place = await wait(askPosition({ isBest: true }))
      // He may have moved the map or chosen a place meanwhile.
      if (!place || !isNewest()) return
      moveTo(place)
      if (!searching.value) loadAroundRider(place)
    },
    { aside: true },
  )

  /** The pin has left the place that was marked. */
  function onMove() {
    begin()
    if (!center.value) return
    follows = false
    if (!searching.value) nearby.clear({ loading: true })
  }
  function onMoved(spot: Coordinates) {
    if (center.value && !searching.value) loadAround(spot)
  }

  const showSelected = pace(() => {
    if (selected.value) moveTo(selected.value)
  })
  function select(place: NearbyPlace) {
    begin()
    follows = false
    current.value.chosen = place
    showSelected()
  }

  const search = pace(() => {
    const key = keyword.value.trim()
    if (!searching.value || !key || !center.value) return
    follows = false
    void found.load(center.value, { key })
  })
  // He may have begun to search before the phone had found him.
  watch(() => center.value !== undefined, search)
  watch(keyword, () => {
    const hasKeyword = Boolean(keyword.value.trim())
    found.clear({ loading: hasKeyword })
    if (hasKeyword) search()
  })

  function openSearch() {
    keyword.value = ''
    found.clear()
    searching.value = true
  }
  function closeSearch() {
    searching.value = false
    // The search may have moved the map to another place.
    const place = nearby.list.chosen ?? center.value
    if (place) moveTo(place)
    // The map was still gliding when he began to search.
    if (nearby.list.loading) nearby.list.retry()
  }

  return {
    nearby: nearby.list,
    found: found.list,
    searching,
    keyword,
    center,
    selected,
    start,
    locate,
    onMove,
    onMoved,
    select,
    openSearch,
    closeSearch,
  }
}
