import { computed, ref, shallowRef, watch } from 'vue'
import { askPosition } from '@/common/position'
import { pace } from '@/common/throttle'
import type { Coordinates } from '@/platform/location'
import { showToast } from '@/runtime'
import type { NearbyPlace } from '@/types/place'
import { usePlaceList } from './place_list'

/** What the place picker does; `moveTo` moves its map. */
export function usePlacePicker(moveTo: (place: Coordinates) => void) {
  const nearby = usePlaceList()
  const found = usePlaceList()
  const searching = ref(false)
  const keyword = ref('')
  const failed = ref(false)
  /** Where the rider is; distances count from here. */
  let rider: Coordinates | undefined
  const center = shallowRef<Coordinates>()

  const current = computed(() => (searching.value ? found.list : nearby.list))
  const selected = computed(() => current.value.chosen)

  function loadAround(spot: Coordinates) {
    center.value = spot
    const own = { name: '位置', address: '当前定位', distance: 0, distanceStr: '0m', ...spot }
    void nearby.load(spot, rider!, { own })
  }

  function start(position: Coordinates) {
    rider = position
    failed.value = false
    loadAround(position)
  }

  async function locate() {
    const position = await askPosition()
    if (!position) {
      failed.value = !rider
      return showToast('位置获取失败')
    }
    if (!rider) return start(position)
    moveTo(position)
    if (!searching.value) loadAround(position)
  }

  /** The pin has left the place that was marked. */
  function onMove() {
    if (rider && !searching.value) nearby.clear({ loading: true })
  }
  function onMoved(spot: Coordinates) {
    if (rider && !searching.value) loadAround(spot)
  }

  const showSelected = pace(() => {
    if (selected.value) moveTo(selected.value)
  })
  function select(place: NearbyPlace) {
    current.value.chosen = place
    showSelected()
  }

  const search = pace(() => {
    const key = keyword.value.trim()
    if (searching.value && key) void found.load(center.value!, rider!, { key })
  })
  watch(keyword, () => {
    const hasKeyword = Boolean(keyword.value.trim())
    found.clear({ loading: hasKeyword })
    if (hasKeyword) search()
  })

  function openSearch() {
    if (!rider) return
    keyword.value = ''
    found.clear()
    searching.value = true
  }
  function closeSearch() {
    searching.value = false
    // The search may have moved the map to another place.
    moveTo(nearby.list.chosen ?? center.value!)
  }

  return {
    nearby: nearby.list,
    found: found.list,
    searching,
    keyword,
    failed,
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
