import { shallowRef } from 'vue'
import { $api } from '@/api/api'
import { tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { emit, onShow, showModal } from '@/runtime'
import type { MotorCertInfo } from '@/types/user'

/** What a badge tells of a vehicle; a certified one has none. */
export const certStates: Record<number, string> = { 0: '未认证', 2: '认证中', 3: '认证失败' }

/** The rider's vehicles, as they are whenever the page shows. */
export function useGarage() {
  const dataList = shallowRef<MotorCertInfo[]>()
  /** There is nothing to show. */
  const failed = shallowRef(false)
  /** Other pages haven't heard of a deletion. */
  let isEmit = false
  let turn = 0
  let isLoading = false

  async function load() {
    const mine = ++turn
    isLoading = true
    failed.value = false
    const answer = await $api.getMotorCertList({ page: 1, size: 20 }).catch(() => undefined)
    if (mine !== turn) return
    isLoading = false
    if (answer?.code !== 200) return void (failed.value = !dataList.value)
    dataList.value = answer.data.dataList ?? []
    if (isEmit) emit('MY_CAR_LIST_CHANGE', dataList.value)
    isEmit = false
  }
  onShow(load)

  async function changeMain({ motorCertId }: MotorCertInfo) {
    if (!(await showModal({ title: '提示', content: '你确定更换主车款吗?' }))) return
    const { code } = await $api.updateMasterMotorCert({ motorCertId }).catch(tellLoss)
    if (code !== 200) return
    dataList.value = dataList.value!.map((one) => ({
      ...one,
      isMaster: one.motorCertId === motorCertId,
    }))
    emit(
      'MY_CAR_MASETR_CHANGE',
      dataList.value.filter(({ isMaster }) => isMaster),
    )
    // A list that is on its way may have the old one.
    if (isLoading) void load()
  }

  async function remove({ motorCertId }: MotorCertInfo) {
    if (!(await showModal({ title: '提示', content: '你确定要删除吗?' }))) return
    const { code } = await $api.deleteMotorCert({ motorCertId }).catch(tellLoss)
    if (code !== 200) return
    isEmit = true
    await load()
  }

  const alone = oneAtATime(
    (act: (vehicle: MotorCertInfo) => Promise<void>, vehicle: MotorCertInfo) => act(vehicle),
  )
  return {
    dataList,
    failed,
    load,
    makeMain: (vehicle: MotorCertInfo) => vehicle.isMaster || alone(changeMain, vehicle),
    remove: (vehicle: MotorCertInfo) => alone(remove, vehicle),
  }
}
