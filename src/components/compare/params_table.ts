import { computed, shallowRef, type Ref } from 'vue'
import { $api } from '@/api/api'
import { useChoice } from '@/common/answer'
import { openFor, showToast } from '@/runtime'
import type { ParamsVersion } from '@/types/compare'
import { paramsSections } from './params_sections'

const limit = 10

/**
 * Versions with all that is stated of them. What the rider changes counts once the server has
 * answered; a refusal leaves everything as it is.
 */
export function useParamsTable(
  ids: Ref<number[]>,
  { modelId, isPk }: { modelId: number; isPk: boolean },
) {
  const { data: table, isLoading, failed, load: ask } = useChoice($api.getMotorParams)
  const saleStatusList = shallowRef<number[]>([])
  const currentSelectStatus = shallowRef<number>()
  const showNotRepeat = shallowRef(false)

  const motorParamsList = computed(() => table.value?.motorParamsList ?? [])
  const parsed = computed(() => table.value && paramsSections(table.value))

  async function load(query: Parameters<typeof $api.getMotorParams>[0]) {
    const isFirst = !table.value
    if (!(await ask(query))) return false
    if (isFirst && table.value?.motorSaleStatusList) {
      saleStatusList.value = table.value.motorSaleStatusList
      currentSelectStatus.value = saleStatusList.value[0]
    }
    if (isPk) ids.value = motorParamsList.value.map(({ motorId }) => motorId)
    if (motorParamsList.value.length < 2) showNotRepeat.value = false
    return true
  }
  const getMotoData = (list: number[]) => load({ motorIds: list.join() })
  const getAll = (saleType = '') =>
    load(modelId > 0 ? { modelId, saleType } : { motorIds: ids.value.join(), saleType })
  void getAll()

  async function changeSaleType(status: number) {
    if (status === currentSelectStatus.value || !(await getAll(String(status)))) return
    currentSelectStatus.value = status
    showNotRepeat.value = false
  }

  function delMotor({ motorId }: ParamsVersion) {
    const left = motorParamsList.value.map((version) => version.motorId)
    left.splice(left.indexOf(motorId), 1)
    if (isPk && left.length < 2) return showToast('至少要保留两款车哦！')
    if (!left.length) return showToast('至少要保留一款车哦！')
    void getMotoData(left)
  }

  async function addModel() {
    if (ids.value.length >= limit) return showToast('车型数量已达PK列表上限')
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (!chosen) return
    const { motorId } = chosen
    if (ids.value.includes(motorId)) showToast('该车型已在对比列表中')
    else await getMotoData([...ids.value, motorId])
  }

  return {
    motorParamsList,
    parsed,
    saleStatusList,
    currentSelectStatus,
    showNotRepeat,
    isLoading,
    failed,
    retry: () => getAll(),
    changeSaleType,
    delMotor,
    addModel,
  }
}
