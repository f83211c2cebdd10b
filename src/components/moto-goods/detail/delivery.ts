import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { store } from '@/store'
import type { DeliveryTerms, GoodsInfo, GoodsStyle } from '@/types/goods_detail'
import type { AddressInfo } from '@/types/order'

/** How soon and for how much the style is sent; its own terms stand until an address has others. */
export function useDelivery(
  goods: () => GoodsInfo | undefined,
  style: () => GoodsStyle | undefined,
) {
  const address = shallowRef<AddressInfo>()
  const answered = shallowRef<DeliveryTerms>()

  watch(
    () => {
      const cheapest = style()?.minPriceSkuCode
      const sku = goods()?.skuList?.find(({ skuCode }) => skuCode === cheapest)
      return [address.value?.adcode, sku?.channelId, goods(), style()] as const
    },
    async ([adcode, channelId], _, onCleanup) => {
      answered.value = undefined
      if (!adcode || !channelId) return
      let isLate = false
      onCleanup(() => (isLate = true))
      const answer = await $openApi.motorStore
        .getChannelInfo({ adcode, channelId })
        .catch(() => undefined)
      if (!isLate && answer?.code === 200) answered.value = answer.data
    },
  )
  watch(
    () => store.token,
    () => (address.value = undefined),
  )

  return { address, terms: computed(() => answered.value ?? style() ?? {}) }
}
