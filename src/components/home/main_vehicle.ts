import { shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { on } from '@/runtime'
import { store } from '@/store'
import type { MotorCertInfo } from '@/types/user'

const mainOf = (garage: MotorCertInfo[]) => garage.find(({ isMaster }) => isMaster) ?? garage[0]

/** The rider's vehicle, as the garage pages change it. */
export function useMainVehicle() {
  const vehicle = shallowRef<MotorCertInfo>()

  async function load(token: string) {
    const { code, data } = await $api.getMotorCertList({ page: 1, size: 20 })
    if (code === 200 && store.token === token) vehicle.value = mainOf(data.dataList ?? [])
  }
  watch(
    () => (store.isLogin ? store.token : undefined),
    (token) => {
      vehicle.value = undefined
      if (token !== undefined) void load(token)
    },
    { immediate: true },
  )

  on('MY_CAR_MASETR_CHANGE', ([main]) => (vehicle.value = main as MotorCertInfo))
  on('MY_CAR_LIST_CHANGE', (garage) => {
    if (!garage.some(({ modelId }) => modelId === vehicle.value?.modelId))
      vehicle.value = mainOf(garage as MotorCertInfo[])
  })

  return vehicle
}
