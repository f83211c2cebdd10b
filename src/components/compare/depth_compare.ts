import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { mapped, useChoice } from '@/common/asking/answer'
import { openFor } from '@/runtime'
import { depthSections } from './depth_sections'

/** Two versions against each other. Either can be swapped, which counts once the server answers. */
export function useDepthCompare(ids: readonly number[]) {
  const comparison = useChoice(async (wantedIds: number[]) => {
    const call = $openApi.motorLib.depthMotorPk({ motorIds: wantedIds.join() })
    const answer = await mapped(call, (found) => ({ ...found, ids: wantedIds }))
    const isAlone = answer.code === 200 && (answer.data.depathPkModelList?.length ?? 0) < 2
    // A single version is no comparison: it counts as a refusal, without the message of success.
    return isAlone ? { ...answer, code: 0, message: '' } : answer
  })
  const firstIds = ids.slice(0, 2)
  void comparison.load(firstIds)

  const changeModel = useAction(async ({ wait }, side: 0 | 1) => {
    const query = { mode: 'selectMotor' }
    const chosen = await openFor('pages/moto-select/base', 'select_motor', query)
    if (!chosen) return
    const shownIds = comparison.data.value?.ids ?? firstIds
    await wait(comparison.load(shownIds.with(side, chosen.motorId)))
  })

  return {
    comparison,
    models: computed(() => comparison.data.value?.depathPkModelList?.slice(0, 2) ?? []),
    sections: computed(() => depthSections(comparison.data.value)),
    changeModel,
  }
}
