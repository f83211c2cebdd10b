import { computed, ref, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { on, usePage } from '@/runtime'
import { store } from '@/store'
import type { GoodsStyle } from '@/types/goods_detail'
import type { MotorCertInfo } from '@/types/user'

/** Parts and supplies are made for certain models. */
const isForModels = (item?: GoodsStyle) => /^[MH]/.test(item?.itemCode ?? '')

/** Whether the style fits one of up to three of the rider's vehicles. */
export function useFitment(style: () => GoodsStyle | undefined) {
  const { query } = usePage()
  const vehicles = shallowRef<MotorCertInfo[]>([])
  const chosen = ref(Number(query.modelId))
  const isMatch = ref(false)
  const applies = computed(() => isForModels(style()))
  const vehicle = computed(
    () => vehicles.value.find(({ modelId }) => modelId === chosen.value) ?? vehicles.value[0],
  )

  /** Puts it first. */
  function choose(one: MotorCertInfo) {
    const others = vehicles.value.filter(({ modelId }) => modelId !== one.modelId)
    vehicles.value = [one, ...others].slice(0, 3)
    chosen.value = one.modelId
  }

  watch(
    () => applies.value && store.token,
    async (token, _, onCleanup) => {
      vehicles.value = []
      if (!token) return
      let isLate = false
      onCleanup(() => (isLate = true))
      const answer = await $api.getMotorCertList({ page: 1, size: 3 }).catch(() => undefined)
      if (isLate || answer?.code !== 200) return
      vehicles.value = (answer.data.dataList ?? []).slice(0, 3)
      const asked = vehicles.value.find(({ modelId }) => modelId === chosen.value)
      if (asked) choose(asked)
    },
    { immediate: true },
  )
  on('MY_CAR_LIST_CHANGE', (garage) => (vehicles.value = garage.slice(0, 3) as MotorCertInfo[]))

  watch(
    () => [applies.value && style()?.itemCode, vehicle.value] as const,
    async ([itemCode, one], _, onCleanup) => {
      isMatch.value = false
      if (!itemCode || !one) return
      let isLate = false
      onCleanup(() => (isLate = true))
      const answer = await $openApi.motorStore
        .selectItemIsMatchMotor({ itemCode, modelId: one.modelId })
        .catch(() => undefined)
      if (!isLate && answer?.code === 200) isMatch.value = answer.data.isMatch
    },
  )

  return {
    applies,
    vehicles,
    vehicle,
    isMatch,
    choose,
    select: (id: number) => (chosen.value = id),
  }
}
