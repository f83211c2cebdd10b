import { computed } from 'vue'
import { $api } from '@/api/api'
import { useAnswer } from '@/common/asking/answer'
import { openFor } from '@/runtime'

/** Lets the rider pick the circle that he writes for; undefined when he leaves without one. */
export const chooseCircle = () =>
  openFor('pages/moto-circle/select-circle', 'chooseCircle', { mode: 'select' })

/** Circles that an editor offers at one tap. */
export function useRecommendedCircles() {
  const { data } = useAnswer(() => $api.getCircleListV2({ page: 1, size: 10, select: 'RECOMMEND' }))
  return computed(() => data.value?.dataList ?? [])
}
