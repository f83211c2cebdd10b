import { shallowRef, watch } from 'vue'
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
  let isStart = start !== undefined

  function take(vehicles: MotorCertInfo[]) {
    garage.value = vehicles
    const chosen = vehicles.find((one) => one.motorCertId === vehicle.value?.motorCertId)
    vehicle.value = chosen ?? vehicles.find(({ isMaster }) => isMaster)
  }

  async function load(token: string, keep: boolean) {
    const { code, data } = await $api.getMotorCertList({ page: 1, size: 20 })
    if (code !== 200 || store.token !== token) return
    if (keep) garage.value = data.dataList ?? []
    else take(data.dataList ?? [])
  }
  watch(
    () => (store.isLogin ? store.token : undefined),
    (token) => {
      garage.value = []
      vehicle.value = (isStart && start) || undefined
      if (token !== undefined) load(token, isStart).catch((error) => console.log('garage', error))
      isStart = false
    },
    { immediate: true },
  )

  on('MY_CAR_MASETR_CHANGE', ([main]) => (vehicle.value = main as MotorCertInfo))
  on('MY_CAR_LIST_CHANGE', (vehicles) => take(vehicles as MotorCertInfo[]))

  return { garage, vehicle }
}
