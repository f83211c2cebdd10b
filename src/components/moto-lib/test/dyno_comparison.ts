import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { useChoice } from '@/common/asking/answer'
import { dynoSeries } from './curves'

/** Colours of the lines of power and torque, version by version. */
const lines = [
  ['#1677ff', '#02cc9d'],
  ['#ff6100', '#ff9f18'],
] as const

/** The power of one version, and of another one beside it. */
export function useDynoComparison(motorId: number) {
  /** `other` is 0 while the version stands alone. */
  const curves = useChoice((other: number) => {
    const motorIds = [motorId, other].filter(Boolean).join()
    return $openApi.motorLib.getmotorRealTestImagePk({ motorIds, selectType: 4 })
  })
  void curves.load(0)
  const versions = computed(() => curves.data.value?.slice(0, 2))

  /** Two lines for each version. Their colours go by place, since two versions may share a name. */
  const series = computed(() =>
    (versions.value ?? []).flatMap(({ motorTypeInfo, motorRealTestList }, i, { length }) => {
      const { brandName, motorName, modelName } = motorTypeInfo
      const name = length > 1 ? brandName + motorName : modelName
      const [power, torque] = lines[i]!
      return dynoSeries({
        dataSource: motorRealTestList?.[0]?.dataSource,
        power: [`${name}马力`, power],
        torque: [`${name}扭矩`, torque],
      })
    }),
  )

  /** Puts another version beside the first. */
  const compare = useAction(async ({ wait }, other: number) => {
    if (other !== motorId) await wait(curves.load(other))
  })
  const endComparison = () => compare(0)

  return { curves, versions, series, compare, endComparison }
}
