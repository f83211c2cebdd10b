import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/answer'
import { retryForAWhile } from '@/common/second_chance'
import { store } from '@/store'
import type { GoodsInfo, GoodsStyle } from '@/types/goods_detail'
import type { AddressInfo } from '@/types/order'

/** How soon and for how much the style is sent; its own terms stand until an address has others. */
export function useDelivery(
  goods: () => GoodsInfo | undefined,
  style: () => GoodsStyle | undefined,
) {
  const address = shallowRef<AddressInfo>()
  const { data: answered, failed, load, forget } = useChoice($openApi.motorStore.getChannelInfo)

  watch([address, goods, style], () => {
    const cheapest = style()?.minPriceSkuCode
    const sku = goods()?.skuList?.find(({ skuCode }) => skuCode === cheapest)
    const adcode = address.value?.adcode
    const channelId = sku?.channelId
    forget()
    if (adcode && channelId) void load({ adcode, channelId })
  })
  watch(failed, (failure) => failure === 'lost' && retryForAWhile())
  watch(
    () => store.token,
    () => (address.value = undefined),
  )

  return { address, terms: computed(() => answered.value ?? style() ?? {}) }
}
