import { computed } from 'vue'
import { $api } from '@/api/api'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'

/** The tests of one version; they stay until those of another one have come. */
export function useMeasuredVersion(modelId: number, motorId: number) {
  const measured = useChoice((version: number) =>
    $api.getMotoRealTestList({ modelId, motorId: version > 0 ? version : undefined }),
  )
  void measured.load(motorId)
  return {
    measured,
    record: measured.data,
    tests: computed(() => measured.data.value?.motorRealTestList ?? []),
    choose: useAction(({ wait }, version: number) => wait(measured.load(version))),
  }
}
