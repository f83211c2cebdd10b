import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { openFor } from '@/runtime'
import { depthSections } from './depth_sections'

/** Two versions against each other. Either can be swapped, which counts once the server answers. */
export function useDepthCompare(ids: readonly number[]) {
  let idList = ids.slice(0, 2)
  const { data, failed, load } = useChoice(async (wanted: number[]) => {
    const answer = await $openApi.motorLib.depthMotorPk({ motorIds: wanted.join() })
    // One alone is no comparison.
    return answer.data?.depathPkModelList?.length < 2 ? { ...answer, code: 0 } : answer
  })
  async function getDepthMotorPkData(wanted = idList) {
    if (await load(wanted)) idList = wanted
  }
  void getDepthMotorPkData()

  async function changeModel(side: 0 | 1) {
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (chosen) await getDepthMotorPkData(idList.with(side, chosen.motorId))
  }

  return {
    models: computed(() => data.value?.depathPkModelList.slice(0, 2) ?? []),
    sections: computed(() => depthSections(data.value)),
    failed,
    getDepthMotorPkData,
    changeModel,
  }
}
