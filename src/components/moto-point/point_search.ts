import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { country } from '@/common/places/city_data'
import { usePosition } from '@/common/places/position'
import type { PointFilterSelection } from '@/components/moto-filter/point_filter'
import type { PageParams } from '@/components/moto-list/paging'

/** Until the filters have reported. */
const unfiltered: PointFilterSelection = { cityData: country, select: 0 }

interface Options {
  /** Sent for an unknown latitude and longitude; without it they are left out. */
  unknownPosition?: null | 0
  /** Called once the distances that were missing are known. */
  late?: () => unknown
}

/** A list of riding points around the rider, by keyword and filters. */
export function usePointSearch({ unknownPosition, late }: Options = {}) {
  const { position, locate } = usePosition(late)
  const filter = shallowRef<PointFilterSelection>()
  const keyword = shallowRef<string>()

  /** The body of a request for a list or a map of points. */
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
