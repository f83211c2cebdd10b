import { shallowRef, watch } from 'vue'
import type { MotorCertInfo } from '@/types/user'
import { useGarage } from './garage'

/**
 * The rider's vehicles and the one that a page works for: at first the main one, then the one that
 * the page sets, as long as the rider has it and makes no other the main one. A page that was opened
 * for another vehicle gives that as `start`.
 */
export function useMainVehicle(start?: MotorCertInfo) {
  const garage = useGarage()
  const vehicle = shallowRef(start)
  /** `start` stays when the garage is first loaded, and counts like any choice from then on. */
  let keepsStart = !!start
  /** The one that went with a logout: it comes back with its owner. */
  let former = vehicle.value

  watch(
    garage.data,
    (loaded, before = []) => {
      if (keepsStart) {
        if (loaded) keepsStart = false
        return
      }
      const vehicles = loaded ?? []
      former = vehicle.value ?? former
      const newRecordOf = (old?: MotorCertInfo) =>
        vehicles.find(({ motorCertId }) => motorCertId === old?.motorCertId)
      const mainOf = (list: MotorCertInfo[]) => list.find(({ isMaster }) => isMaster)

      const formerMain = newRecordOf(mainOf(before))
      const hasNewMain = formerMain && !formerMain.isMaster
      const stillChosen = hasNewMain ? undefined : newRecordOf(former)
      vehicle.value = stillChosen ?? mainOf(vehicles)
    },
    { immediate: true },
  )
  return { garage, vehicle }
}
