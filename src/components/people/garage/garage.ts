import { $api } from '@/api/api'
import { whenConfirmed, whenDeleted, useAction } from '@/common/asking/action'
import { garageChanged } from '@/common/vehicles/garage'
import { showModal } from '@/runtime'
import type { MotorCertInfo } from '@/types/user'

/** The text of a vehicle's badge; a certified one has none. */
export const certStates: Record<number, string> = { 0: '未认证', 2: '认证中', 3: '认证失败' }

/** The actions on one of the rider's vehicles. */
export function useGarageKeys() {
  const makeMain = useAction(async ({ ask }, { motorCertId, isMaster }: MotorCertInfo) => {
    if (isMaster || !(await showModal({ title: '提示', content: '你确定更换主车款吗?' }))) return
    const mark = (vehicle: MotorCertInfo) => {
      return { ...vehicle, isMaster: vehicle.motorCertId === motorCertId }
    }
    const call = $api.updateMasterMotorCert({ motorCertId })
    const tell = () => garageChanged((garage) => garage.map(mark))
    // Refused, it may have been deleted on another phone.
    await ask(whenConfirmed(call, tell, () => garageChanged()))
  })

  const remove = useAction(async ({ ask }, { motorCertId }: MotorCertInfo) => {
    if (!(await showModal({ title: '提示', content: '你确定要删除吗?' }))) return
    const isOther = (vehicle: MotorCertInfo) => vehicle.motorCertId !== motorCertId
    const call = $api.deleteMotorCert({ motorCertId })
    await ask(whenDeleted(call, () => garageChanged((garage) => garage.filter(isOther))))
  })
  return { makeMain, remove }
}
