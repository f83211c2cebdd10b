import { computed } from 'vue'
import { $api } from '@/api/api'
import { store } from '@/store'
import type { MotorCertInfo } from '@/types/user'
import type { Loaded } from '../asking/answer'
import { riderAnswer } from '../asking/rider_answer'

const answer = riderAnswer(() => $api.getMotorCertList({ page: 1, size: 20 }))
const garage = computed(() => (store.isLogin ? answer.data.value?.dataList : []))

/** The vehicles of the rider who is logged in, one list for the whole app; a guest has none. */
export function useGarage(fresh = false): Loaded<MotorCertInfo[]> {
  const { isLoading, failed, reload } = answer.use(fresh)
  return { data: garage, isLoading, failed, reload }
}

/**
 * Call it when the server has confirmed a change. `change` makes it in the list at once; the list is
 * then loaded anew, since the server may have changed other vehicles with it.
 */
export function garageChanged(change = (vehicles: MotorCertInfo[]) => vehicles) {
  const { data, reload } = answer
  if (data.value) data.value = { ...data.value, dataList: change(data.value.dataList) }
  return reload()
}
