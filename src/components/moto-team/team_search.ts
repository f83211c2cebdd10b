import { computed, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { findPosition } from '@/common/position'
import type { PageParams } from '@/components/moto-list/paging'
import type { TeamFilter } from './team_filter'

/** Riding teams of the filter bar's city, or of one that the server recommends beside it. */
export function useTeamSearch() {
  let position = { longitude: '' as number | string, latitude: '' as number | string }
  void findPosition().then((found) => found && (position = found))

  const filter = shallowRef<TeamFilter>()
  const recommendAddress = shallowRef<{ cityName: string; adcode: string }[]>([])
  /** 0 for the filter bar's own city. */
  const filterIndex = ref(0)
  let needRecommend = true

  /** The next list is that of the city in the bar again, whichever was looked at. */
  function change(report: TeamFilter) {
    const chosen = recommendAddress.value[filterIndex.value - 1]
    const isOther = report.adcode !== filter.value?.adcode || Boolean(chosen)
    if (isOther || report.teamStatus) needRecommend = true
    filterIndex.value = 0
    filter.value = report
  }

  let turn = 0
  async function fetch(page: PageParams) {
    const { adcode, endTime, teamStatus = 1 } = filter.value!
    const mine = ++turn
    // The row of cities stays while the teams of one of them are shown.
    const asksCities = needRecommend && !filterIndex.value
    const answer = await $openApi.motorTeam.getTeamList({
      ...page,
      endTimeStamp: endTime,
      ...position,
      adcode: recommendAddress.value[filterIndex.value - 1]?.adcode ?? adcode,
      needRecommend: asksCities,
      activityStatus: teamStatus,
    })
    if (answer.code !== 200 || mine !== turn) return answer
    if (asksCities) {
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
