import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { confirmed } from '@/common/action'
import { garageChanged, useGarage } from '@/common/garage'
import { sendOnce } from '@/common/send_once'
import type { MotorCertForm } from '@/types/user'

/** Adds the vehicle of a form, or changes the one that it names. */
export function useVehicleSaver() {
  const garage = useGarage()
  const { addMotorCertV2 } = $openApi.user
  /** Those that he had; among unknown ones the new vehicle can't be told. */
  let before: number[] | undefined

  const add = sendOnce<MotorCertForm, { motorCertId: number }>({
    async send(form) {
      if (!garage.data.value) await garage.reload()
      before = garage.data.value?.map(({ motorCertId }) => motorCertId)
      return addMotorCertV2(form)
    },
    async find({ modelId }) {
      const answer = await $api.getMotorCertList({ page: 1, size: 20 })
      const data = answer.data?.dataList.find(
        ({ modelId: id, motorCertId }) =>
          id === Number(modelId) && before?.includes(motorCertId) === false,
      )
      return { ...answer, data }
    },
    change: ({ motorCertId }, form) => addMotorCertV2({ ...form, motorCertId }),
  })
  return (form: MotorCertForm) =>
    confirmed(form.motorCertId ? addMotorCertV2(form) : add(form), () => garageChanged())
}
