import { shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { country } from '@/common/city_data'
import { findPosition } from '@/common/position'
import type { PointFilterSelection } from '@/components/moto-filter/point_filter'
import type { PageParams } from '@/components/moto-list/paging'

const nearest = 1
/** Until the filters have reported. */
const unfiltered: PointFilterSelection = { cityData: country, select: 0 }

interface Options {
  /** What is sent for latitude and longitude while they aren't known; without it they are left out. */
  unknownPosition?: null | 0
}

/** A list of riding points around the rider, by keyword and by what the filters report. */
export function usePointSearch({ unknownPosition }: Options = {}) {
  const position = shallowRef<{ latitude: number; longitude: number }>()
  const filter = shallowRef<PointFilterSelection>()
  const keyword = shallowRef<string>()

  let search: Promise<boolean> | undefined
  /** Answers whether the rider was found; where he wasn't, his last position stays. */
  const locate = () =>
    (search ??= findPosition().then((found) => {
      search = undefined
      if (found) position.value = found
      return found !== undefined
    }))

  /** What a list or a map of points asks for. */
  async function request(page: PageParams, more: object = {}) {
    const { cityData, ...choice } = filter.value ?? unfiltered
    // The permission or a first fix may have come since. Later pages keep to the order of the first.
    const isMissing = !position.value && choice.select === nearest && page.page === 1
    if (search || isMissing) await locate()
    return {
      ...page,
      ...(position.value ?? { latitude: unknownPosition, longitude: unknownPosition }),
      ...choice,
      adcode: cityData.adcode,
      keyword: keyword.value,
      ...more,
    }
  }
  const fetch = async (page: PageParams, more?: object) =>
    $openApi.motorPoint.getPointList(await request(page, more))

  return { position, filter, keyword, locate, request, fetch }
}
