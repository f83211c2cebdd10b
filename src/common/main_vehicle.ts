import { ref, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { on } from '@/runtime'
import { store } from '@/store'
import type { MotorCertInfo } from '@/types/user'

/**
 * The rider's vehicles and the one that a page works for: at first the main one, then the one that
 * the page sets, as long as the rider has it. A page that was opened for another vehicle, or with null
 * for none, gives that as `start`.
 */
export function useMainVehicle(start?: MotorCertInfo | null) {
  const garage = shallowRef<MotorCertInfo[]>([])
  const vehicle = shallowRef<MotorCertInfo>()
  /** Of the garage; after a failure the page may `reload` it. */
  const state = ref<'loading' | 'loaded' | 'failed'>('loaded')
  let isStart = start !== undefined

  function take(vehicles: MotorCertInfo[]) {
    garage.value = vehicles
    const chosen = vehicles.find((one) => one.motorCertId === vehicle.value?.motorCertId)
    vehicle.value = chosen ?? vehicles.find(({ isMaster }) => isMaster)
  }

  async function load(keep = false) {
    const { token } = store
    state.value = 'loading'
    const answer = await $api.getMotorCertList({ page: 1, size: 20 }).catch(() => undefined)
    if (store.token !== token) return
    if (answer?.code !== 200) return void (state.value = 'failed')
    state.value = 'loaded'
    if (keep) garage.value = answer.data.dataList ?? []
    else take(answer.data.dataList ?? [])
  }
  watch(
    () => (store.isLogin ? store.token : undefined),
    (token) => {
      garage.value = []
      vehicle.value = (isStart && start) || undefined
      state.value = 'loaded'
      if (token !== undefined) void load(isStart)
      isStart = false
    },
    { immediate: true },
  )

  on('MY_CAR_MASETR_CHANGE', ([main]) => (vehicle.value = main as MotorCertInfo))
  on('MY_CAR_LIST_CHANGE', (vehicles) => take(vehicles as MotorCertInfo[]))

  return { garage, vehicle, state, reload: () => load() }
}
