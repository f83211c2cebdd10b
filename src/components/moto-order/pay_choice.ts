import { computed, ref } from 'vue'
import { offeredPayTypes, payTypes } from './pay_channels'

/** The ways to pay that an order supports, all until that is known, and the one that is chosen. */
export function usePayChannel(supported: () => string[] | undefined) {
  const wanted = ref('ALI_PAY')
  const payTypeList = computed(() => {
    const codes = supported()
    return codes ? offeredPayTypes(codes) : payTypes
  })
  const checkedPayType = computed({
    get() {
      const types = payTypeList.value.map(({ type }) => type)
      return types.includes(wanted.value) ? wanted.value : (types[0] ?? 'ALI_PAY')
    },
    set: (type) => (wanted.value = type),
  })
  return { payTypeList, checkedPayType }
}
