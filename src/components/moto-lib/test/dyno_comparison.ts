import { computed, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import type { VersionCurves } from '@/types/measured'
import { dynoSeries } from './curves'

/** Of the lines of power and torque, version by version. */
const lines = [
  ['#1677ff', '#02cc9d'],
  ['#ff6100', '#ff9f18'],
] as const

/** The power of one version, and of another one beside it. */
export function useDynoComparison(motorId: number) {
  const versions = shallowRef<VersionCurves[]>()
  const isLoading = shallowRef(true)
  let other = 0

  async function load(added: number) {
    other = added
    isLoading.value = true
    const answer = await $openApi.motorLib
      .getmotorRealTestImagePk({
        motorIds: [motorId, added].filter(Boolean).join(),
        selectType: 4,
      })
      .catch((error) => console.log('curves', error))
    if (other !== added || answer?.code !== 200) return
    versions.value = answer.data
    isLoading.value = false
  }
  if (motorId) void load(0)

  /** By place: two versions may have the same name. */
  const series = computed(() => {
    if (isLoading.value) return []
    const shown = versions.value!.slice(0, 2)
    return shown.flatMap(({ motorTypeInfo: { brandName, motorName, modelName }, ...tests }, i) => {
      const name = shown.length > 1 ? brandName + motorName : modelName
      const [power, torque] = lines[i]!
      return dynoSeries({
        dataSource: tests.motorRealTestList?.[0]?.dataSource,
        power: [`${name}马力`, power],
        torque: [`${name}扭矩`, torque],
      })
    })
  })

  return {
    versions,
    series,
    add: (id: number) => void (id === motorId || load(id)),
    remove(id: number) {
      versions.value = versions.value!.filter(({ motorTypeInfo }) => motorTypeInfo.motorId !== id)
      void load(0)
    },
  }
}
