import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { country } from '@/common/city_data'
import { usePosition } from '@/common/position'
import type { PointFilterSelection } from '@/components/moto-filter/point_filter'
import type { PageParams } from '@/components/moto-list/paging'

/** Until the filters have reported. */
const unfiltered: PointFilterSelection = { cityData: country, select: 0 }

interface Options {
  /** What is sent for latitude and longitude while they aren't known; without it they are left out. */
  unknownPosition?: null | 0
  /** Called when the distances are known that were missing. */
  late?: () => unknown
}

/** A list of riding points around the rider, by keyword and by what the filters report. */
export function usePointSearch({ unknownPosition, late }: Options = {}) {
  const { position, locate } = usePosition(late)
  const filter = shallowRef<PointFilterSelection>()
  const keyword = shallowRef<string>()

  /** What a list or a map of points asks for. */
  async function request(page: PageParams, more: object = {}) {
    const { cityData, ...choice } = filter.value ?? unfiltered
    const place = page.page === 1 ? await locate() : position.value
    return {
      ...page,
      ...(place ?? { latitude: unknownPosition, longitude: unknownPosition }),
      ...choice,
      adcode: cityData.adcode,
      keyword: keyword.value,
      ...more,
    }
  }
  const fetch = async (page: PageParams, more?: object) =>
    $openApi.motorPoint.getPointList(await request(page, more))

  return { position, filter, keyword, request, fetch }
}
