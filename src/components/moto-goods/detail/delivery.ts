import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import { store } from '@/store'
import type { GoodsInfo, GoodsStyle } from '@/types/goods_detail'
import type { AddressInfo } from '@/types/order'

/**
 * Time and cost of delivery: the style's own terms until those for an address have come. Terms on
 * the screen stay until newer ones have come, or couldn't be had.
 */
export function useDelivery(
  goods: () => GoodsInfo | undefined,
  style: () => GoodsStyle | undefined,
) {
  const address = shallowRef<AddressInfo>()
  const { data, failed, load, forget } = useChoice($openApi.motorStore.getChannelInfo, {
    insists: true,
  })
  const answered = shallowRef<typeof data.value>()
  watch([data, failed], ([terms, failure]) => {
    if (terms || failure) answered.value = terms
  })

  watch([address, goods, style], () => {
    const cheapest = style()?.minPriceSkuCode
    const sku = goods()?.skuList?.find(({ skuCode }) => skuCode === cheapest)
    const adcode = address.value?.adcode
    const channelId = sku?.channelId
    forget()
    if (adcode && channelId) void load({ adcode, channelId })
    else answered.value = undefined
  })
  watch(
    () => store.token,
    () => (address.value = undefined),
  )

  return { address, terms: computed(() => answered.value ?? style() ?? {}) }
}
