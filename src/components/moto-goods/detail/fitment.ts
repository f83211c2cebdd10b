import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import { useGarage } from '@/common/vehicles/garage'
import { usePage } from '@/runtime'
import type { GoodsStyle } from '@/types/goods_detail'
import type { MotorCertInfo } from '@/types/user'

/** Parts and supplies are made for certain models. */
const isForModels = (item?: GoodsStyle) => /^[MH]/.test(item?.itemCode ?? '')

/** Whether the style fits one of up to three of the rider's vehicles. */
export function useFitment(style: () => GoodsStyle | undefined) {
  const { query } = usePage()
  const garage = useGarage()
  /** The vehicle that stands first; at the start one of the model that the page was opened for. */
  const firstId = ref<number>()
  /** The vehicle that the style is compared with. */
  const chosenId = ref<number>()
  const applies = computed(() => isForModels(style()))
  const vehicles = computed(() => {
    const all = garage.data.value ?? []
    const first = all.find(({ motorCertId, modelId }) =>
      firstId.value ? motorCertId === firstId.value : String(modelId) === query.modelId,
    )
    const inOrder = first ? [first, ...all.filter((other) => other !== first)] : all
    return inOrder.slice(0, 3)
  })
  const vehicle = computed(
    () =>
      vehicles.value.find(({ motorCertId }) => motorCertId === chosenId.value) ?? vehicles.value[0],
  )

  const match = useChoice($openApi.motorStore.selectItemIsMatchMotor, { insists: true })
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
    /** Undefined until the answer has come. */
    isMatch: computed(() => match.data.value?.isMatch),
    /** Shows this vehicle, in the first place. */
    choose({ motorCertId }: MotorCertInfo) {
      firstId.value = motorCertId
      chosenId.value = motorCertId
    },
    select: ({ motorCertId }: MotorCertInfo) => (chosenId.value = motorCertId),
  }
}
