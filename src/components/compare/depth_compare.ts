import { computed, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { tellLoss } from '@/common/refusal'
import { openFor } from '@/runtime'
import type { DepthComparison } from '@/types/compare'
import { depthSections } from './depth_sections'

/** Two versions against each other. Either can be swapped, which counts once the server answers. */
export function useDepthCompare(ids: readonly number[]) {
  let idList = ids.slice(0, 2)
  let turn = 0
  const answer = shallowRef<DepthComparison>()
  const failed = shallowRef(false)

  async function getDepthMotorPkData(wanted = idList) {
    const mine = ++turn
    failed.value = false
    try {
      const call = $openApi.motorLib.depthMotorPk({ motorIds: wanted.join() })
      const { code, data } = await (answer.value ? call.catch(tellLoss) : call)
      if (mine !== turn || code !== 200 || data.depathPkModelList.length < 2) return
      idList = wanted
      answer.value = data
    } finally {
      if (mine === turn) failed.value = !answer.value
    }
  }
  void getDepthMotorPkData()

  async function changeModel(side: 0 | 1) {
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (chosen) await getDepthMotorPkData(idList.with(side, chosen.motorId))
  }

  return {
    models: computed(() => answer.value?.depathPkModelList.slice(0, 2) ?? []),
    sections: computed(() => depthSections(answer.value)),
    failed,
    getDepthMotorPkData,
    changeModel,
  }
}
