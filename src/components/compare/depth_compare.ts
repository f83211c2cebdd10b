import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/action'
import { useChoice } from '@/common/answer'
import { openFor } from '@/runtime'
import { depthSections } from './depth_sections'

/** Two versions against each other. Either can be swapped, which counts once the server answers. */
export function useDepthCompare(ids: readonly number[]) {
  let shownIds = ids.slice(0, 2)
  const comparison = useChoice(async (wantedIds: number[]) => {
    const answer = await $openApi.motorLib.depthMotorPk({ motorIds: wantedIds.join() })
    const isAlone = answer.code === 200 && (answer.data.depathPkModelList?.length ?? 0) < 2
    // One alone is no comparison: the answer counts as a refusal, without its message of success.
    return isAlone ? { ...answer, code: 0, message: '' } : answer
  })
  void comparison.load(shownIds)

  const changeModel = useAction(async ({ wait }, side: 0 | 1) => {
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (!chosen) return
    const wantedIds = shownIds.with(side, chosen.motorId)
    if (await wait(comparison.load(wantedIds))) shownIds = wantedIds
  })

  return {
    comparison,
    models: computed(() => comparison.data.value?.depathPkModelList.slice(0, 2) ?? []),
    sections: computed(() => depthSections(comparison.data.value)),
    changeModel,
  }
}
