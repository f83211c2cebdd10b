import { ref, watch } from 'vue'
import { readList } from '@/common/texts/read_json'
import { showToast, usePage } from '@/runtime'
import type { OrderGoods, ShoppingCarGoods } from '@/types/order'
import { useOrderPreview } from './order_preview'
import { usePayChannel } from './pay_choice'
import { usePlaceOrder } from './place_order'
import { tellNewPrice } from './priced'

/** Goods as the page before hands them over; those of the cart bring their `shoppingCarId`. */
type Selected = OrderGoods & Partial<ShoppingCarGoods>

/** Turns goods into one order and pays it; the page is left as soon as the order exists. */
export function useCreateOrder() {
  const page = usePage()
  const { linkMotor } = page.query
  const shopCarData = readList<Selected>(page.query.selectedGoods)
  const addressId = Number(page.query.addressId)
  const order = useOrderPreview(shopCarData, { address: addressId ? { addressId } : undefined })

  // A channel that one answer has left out stays away.
  const supported = ref<string[]>()
  watch(order.answer, (answer) => {
    const codes = answer?.supportPayChannelList
    if (!codes) return
    const before = supported.value ?? codes
    supported.value = codes.filter((code) => before.includes(code))
  })
  const channel = usePayChannel(() => supported.value)

  const { placeOrder, isPlacing } = usePlaceOrder({ refused: () => order.preview() })

  function submit() {
    if (!order.settleCounts() || order.loading.value || isPlacing.value) return
    if (!order.isCurrent.value)
      return order.preview().then((outcome) => outcome === 'priced' && tellNewPrice())
    if (!order.addressInfo.value?.addressId) return showToast('请先选择收货地址')
    if (!order.goodsList.value.length) return showToast('所选商品库存不足')
    const body = { ...order.orderBody(shopCarData), linkMotor: linkMotor || undefined }
    void placeOrder(body, channel.checkedPayType.value)
  }

  return { ...order, ...channel, submit }
}
