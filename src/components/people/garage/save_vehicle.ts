import { $openApi } from '@/api/open_api'
import { whenConfirmed } from '@/common/asking/action'
import { allPages } from '@/common/asking/all_pages'
import { garageChanged } from '@/common/vehicles/garage'
import { findAdded, sendOnce } from '@/common/asking/send_once'
import { $api } from '@/api/api'
import type { MotorCertForm, MotorCertInfo } from '@/types/user'

/**
 * Adds the vehicle of a form, or changes the one that it names. `keep` gets its id also when the rider has
 * gone on to another page: saved once more without it, the vehicle would be added twice.
 */
export function useVehicleSaver(keep: (motorCertId: number) => void) {
  const { addMotorCertV2 } = $openApi.user
  const add = sendOnce<MotorCertForm, { motorCertId: number }, MotorCertInfo[]>({
    send: addMotorCertV2,
    look: () => allPages($api.getMotorCertList),
    find: (now, before, { modelId }) =>
      findAdded(
        now,
        before,
        ({ motorCertId }) => motorCertId,
        (vehicle) => String(vehicle.modelId) === String(modelId),
      ),
    change: ({ motorCertId }, form) => addMotorCertV2({ ...form, motorCertId }),
  })
  return (form: MotorCertForm) =>
    whenConfirmed(form.motorCertId ? addMotorCertV2(form) : add(form), ({ motorCertId }) => {
      keep(motorCertId)
      void garageChanged()
    })
}
