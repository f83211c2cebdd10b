import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { showRefusal, tellLoss } from '@/common/refusal'
import { emit } from '@/runtime'
import type { MotorCertForm } from '@/types/user'

/** Tells all pages what the garage holds now; the vehicle is saved, whether they learn it or not. */
async function tellGarage(again = true) {
  const answer = await $api.getMotorCertList({ page: 1, size: 20 }).catch(() => undefined)
  if (answer?.code === 200) emit('MY_CAR_LIST_CHANGE', answer.data.dataList ?? [])
  else if (again) await tellGarage(false)
}

/** Adds a vehicle, or changes the one that the form names; answers its id once that is done. */
export async function saveMotorCert(form: MotorCertForm) {
  const answer = await $openApi.user.addMotorCertV2(form).catch(tellLoss)
  if (answer.code !== 200) return void showRefusal(answer, '')
  void tellGarage()
  return answer.data.motorCertId
}
