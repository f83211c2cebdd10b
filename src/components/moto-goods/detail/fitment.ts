import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { useGarage } from '@/common/garage'
import { usePage } from '@/runtime'
import type { GoodsStyle } from '@/types/goods_detail'
import type { MotorCertInfo } from '@/types/user'

/** Parts and supplies are made for certain models. */
const isForModels = (item?: GoodsStyle) => /^[MH]/.test(item?.itemCode ?? '')

/** Whether the style fits one of up to three of the rider's vehicles. */
export function useFitment(style: () => GoodsStyle | undefined) {
  const { query } = usePage()
  const garage = useGarage()
  const first = ref(Number(query.modelId))
  const chosen = ref(first.value)
  const applies = computed(() => isForModels(style()))
  const vehicles = computed(() => {
    const all = garage.data.value ?? []
    const front = all.find(({ modelId }) => modelId === first.value)
    return (front ? [front, ...all.filter((one) => one !== front)] : all).slice(0, 3)
  })
  const vehicle = computed(
    () => vehicles.value.find(({ modelId }) => modelId === chosen.value) ?? vehicles.value[0],
  )

  const match = useChoice($openApi.motorStore.selectItemIsMatchMotor)
  watch(
    () => [applies.value && style()?.itemCode, vehicle.value] as const,
    ([itemCode, one]) => {
      match.forget()
      if (itemCode && one) void match.load({ itemCode, modelId: one.modelId })
    },
    { immediate: true },
  )

  return {
    applies,
    /** Whether he has any is not known yet. */
    unknown: computed(() => !garage.data.value),
    vehicles,
    vehicle,
    isMatch: computed(() => Boolean(match.data.value?.isMatch)),
    /** Puts it first. */
    choose({ modelId }: MotorCertInfo) {
      first.value = modelId
      chosen.value = modelId
    },
    select: (id: number) => (chosen.value = id),
  }
}
