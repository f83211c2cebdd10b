import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/action'
import { useChoice } from '@/common/answer'
import { openFor } from '@/runtime'
import { depthSections } from './depth_sections'

/** Two versions against each other. Either can be swapped, which counts once the server answers. */
export function useDepthCompare(ids: readonly number[]) {
  let idList = ids.slice(0, 2)
  const comparison = useChoice(async (wanted: number[]) => {
    const answer = await $openApi.motorLib.depthMotorPk({ motorIds: wanted.join() })
    const isAlone = answer.code === 200 && (answer.data.depathPkModelList?.length ?? 0) < 2
    // One alone is no comparison, though the message speaks of success.
    return isAlone ? { ...answer, code: 0, message: '' } : answer
  })
  void comparison.load(idList)

  const changeModel = useAction(async ({ wait }, side: 0 | 1) => {
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (!chosen) return
    const wanted = idList.with(side, chosen.motorId)
    if (await wait(comparison.load(wanted))) idList = wanted
  })

  return {
    comparison,
    models: computed(() => comparison.data.value?.depathPkModelList.slice(0, 2) ?? []),
    sections: computed(() => depthSections(comparison.data.value)),
    changeModel,
  }
}
