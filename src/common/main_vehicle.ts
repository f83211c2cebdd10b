import { shallowRef, watch } from 'vue'
import type { MotorCertInfo } from '@/types/user'
import { useGarage } from './garage'

/**
 * The rider's vehicles and the one that a page works for: at first the main one, then the one that
 * the page sets, as long as the rider has it and makes no other the main one. A page that was opened
 * for another vehicle, or with null for none, gives that as `start`.
 */
export function useMainVehicle(start?: MotorCertInfo | null) {
  const garage = useGarage()
  const vehicle = shallowRef(start ?? undefined)
  let isStart = start !== undefined

  watch(
    garage.data,
    (vehicles = [], before = []) => {
      if (isStart) {
        isStart = !garage.data.value
        return
      }
      const find = (one?: MotorCertInfo) =>
        vehicles.find(({ motorCertId }) => motorCertId === one?.motorCertId)
      const formerMain = find(before.find(({ isMaster }) => isMaster))
      const chosen = formerMain && !formerMain.isMaster ? undefined : find(vehicle.value)
      vehicle.value = chosen ?? vehicles.find(({ isMaster }) => isMaster)
    },
    { immediate: true },
  )
  return { garage, vehicle }
}
