import { computed, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { usePosition } from '@/common/places/position'
import { onlyNewest } from '@/common/asking/only_newest'
import type { PageParams } from '@/components/moto-list/paging'
import { now } from '@/platform/clock'
import { endOf, type TeamFilter } from './team_filter'

/**
 * Riding teams of the city in the filter bar. Beside it the server recommends others, which the
 * rider can look into without changing the bar.
 */
export function useTeamSearch(late: () => unknown) {
  const { position, locate } = usePosition(late)

  const filter = shallowRef<TeamFilter>()
  const recommendAddress = shallowRef<{ cityName: string; adcode: string }[]>([])
  /** 0 is the city in the bar, 1 the first recommended one. */
  const filterIndex = ref(0)
  const recommendedCity = computed(() => recommendAddress.value[filterIndex.value - 1])
  /** The next answer shall recommend cities. */
  let needRecommend = true

  /** Takes the filter from the bar, and goes back to its city. */
  function change(next: TeamFilter) {
    const isOtherCity = recommendedCity.value || next.adcode !== filter.value?.adcode
    if (isOtherCity || next.teamStatus) needRecommend = true
    filterIndex.value = 0
    filter.value = next
  }

  const begin = onlyNewest()
  async function fetch(page: PageParams) {
    const isNewest = begin()
    const { adcode, days, teamStatus = 1 } = filter.value!
    const asksForCities = needRecommend && !recommendedCity.value
    if (page.page === 1) await locate()
    const answer = await $openApi.motorTeam.getTeamList({
      ...page,
      // By today's date: the filter may have been set yesterday.
      endTimeStamp: typeof days === 'number' ? endOf(days, now()) : days,
      latitude: '',
      longitude: '',
      ...position.value,
      adcode: recommendedCity.value?.adcode ?? adcode,
      needRecommend: asksForCities,
      activityStatus: teamStatus,
    })
    if (asksForCities && answer.code === 200 && isNewest()) {
      recommendAddress.value = answer.data.recommendAddress ?? []
      needRecommend = false
    }
    return answer
  }

  const cities = computed(() => [
    { name: '全部' },
    ...recommendAddress.value.map(({ cityName }) => ({ name: cityName })),
  ])
  return { filter, cities, filterIndex, change, fetch }
}
