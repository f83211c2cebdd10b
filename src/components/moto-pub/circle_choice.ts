import { shallowRef } from 'vue'
import { $api } from '@/api/api'
import { openFor } from '@/runtime'
import type { CircleRow } from '@/types/circle'

/** Lets the rider pick the circle that he writes for; undefined when he leaves without one. */
export const chooseCircle = () =>
  openFor('pages/moto-circle/select-circle', 'chooseCircle', { mode: 'select' })

/** Circles that an editor offers at one tap. */
export function useRecommendedCircles() {
  const circles = shallowRef<CircleRow[]>([])
  void $api.getCircleListV2({ page: 1, size: 10, select: 'RECOMMEND' }).then(({ code, data }) => {
    if (code === 200) circles.value = data.dataList ?? []
  })
  return circles
}
