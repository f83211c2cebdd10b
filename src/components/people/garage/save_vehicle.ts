import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { confirmed } from '@/common/action'
import { garageChanged, useGarage } from '@/common/garage'
import { sendOnce } from '@/common/send_once'
import type { MotorCertForm, MotorCertInfo } from '@/types/user'

/** Adds the vehicle of a form, or changes the one that it names. */
export function useVehicleSaver() {
  const garage = useGarage()
  const { addMotorCertV2 } = $openApi.user
  /** Ids of the vehicles that he had before; what isn't among them is the new one. */
  let idsBefore: number[] | undefined

  const add = sendOnce<MotorCertForm, { motorCertId: number }>({
    async send(form) {
      if (!garage.data.value) await garage.reload()
      idsBefore = garage.data.value?.map(({ motorCertId }) => motorCertId)
      return addMotorCertV2(form)
    },
    async find({ modelId }) {
      const answer = await $api.getMotorCertList({ page: 1, size: 20 })
      const isNew = ({ motorCertId }: MotorCertInfo) =>
        idsBefore !== undefined && !idsBefore.includes(motorCertId)
      const data = answer.data?.dataList.find(
        (vehicle) => vehicle.modelId === Number(modelId) && isNew(vehicle),
      )
      return { ...answer, data }
    },
    change: ({ motorCertId }, form) => addMotorCertV2({ ...form, motorCertId }),
  })
  return (form: MotorCertForm) =>
    confirmed(form.motorCertId ? addMotorCertV2(form) : add(form), () => garageChanged())
}
