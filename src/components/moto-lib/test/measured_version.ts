import { computed, shallowRef } from 'vue'
import { $api } from '@/api/api'
import { showToast } from '@/runtime'
import type { MeasuredVersion } from '@/types/measured'

/** The tests of one version. What was shown stays until another version's have come. */
export function useMeasuredVersion(modelId: number, motorId: number) {
  const record = shallowRef<MeasuredVersion>()
  /** Before anything has come: no answer, or none with tests. */
  const failed = shallowRef<'lost' | 'gone'>()
  let wanted = motorId

  /** True when it came, and no other was asked for meanwhile. */
  async function load(version = wanted) {
    wanted = version
    failed.value = undefined
    const answer = await $api
      .getMotoRealTestList({ modelId, ...(version > 0 && { motorId: version }) })
      .catch(() => void (record.value && showToast('网络连接失败')))
    if (wanted !== version) return false
    if (answer?.code === 200) record.value = answer.data
    else {
      if (!record.value) failed.value = answer ? 'gone' : 'lost'
      wanted = record.value?.motorTypeInfo?.motorId ?? motorId
    }
    return answer?.code === 200
  }

  return { record, tests: computed(() => record.value?.motorRealTestList ?? []), failed, load }
}
