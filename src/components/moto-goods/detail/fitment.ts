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
  /** The model whose vehicle stands first. */
  const firstId = ref(Number(query.modelId))
  /** The model that the style is held against. */
  const chosenId = ref(firstId.value)
  const applies = computed(() => isForModels(style()))
  const vehicles = computed(() => {
    const all = garage.data.value ?? []
    const first = all.find(({ modelId }) => modelId === firstId.value)
    const inOrder = first ? [first, ...all.filter((other) => other !== first)] : all
    return inOrder.slice(0, 3)
  })
  const vehicle = computed(
    () => vehicles.value.find(({ modelId }) => modelId === chosenId.value) ?? vehicles.value[0],
  )

  const match = useChoice($openApi.motorStore.selectItemIsMatchMotor)
  watch(
    () => [applies.value && style()?.itemCode, vehicle.value] as const,
    ([itemCode, shown]) => {
      match.forget()
      if (itemCode && shown) void match.load({ itemCode, modelId: shown.modelId })
    },
    { immediate: true },
  )

  return {
    applies,
    isGarageKnown: computed(() => !!garage.data.value),
    vehicles,
    vehicle,
    isMatch: computed(() => Boolean(match.data.value?.isMatch)),
    /** Shows this vehicle, in the first place. */
    choose({ modelId }: MotorCertInfo) {
      firstId.value = modelId
      chosenId.value = modelId
    },
    select: (id: number) => (chosenId.value = id),
  }
}
