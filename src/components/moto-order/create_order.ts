import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { hideKeyboard } from '@/platform/keyboard'
import { emit, showModal, showToast, usePage } from '@/runtime'
import type { ShoppingCarGoods } from '@/types/order'
import { useOrderPreview } from './order_preview'
import { usePayChannel } from './pay_choice'
import { usePayment } from './payment'

type Selected = Pick<ShoppingCarGoods, 'skuCode' | 'channelId' | 'quantity'> &
  Partial<ShoppingCarGoods>

/** Turns goods into one order and pays it; the page is left as soon as the order exists. */
export function useCreateOrder() {
  const page = usePage()
  const { linkMotor } = page.query
  const shopCarData: Selected[] = JSON.parse(page.query.selectedGoods || '[]')
  const order = useOrderPreview(shopCarData)

  // A channel that was refused once stays away.
  const supported = ref<string[]>()
  watch(order.answer, (answer) => {
    const codes = answer?.supportPayChannelList
    if (codes) supported.value = codes.filter((code) => supported.value?.includes(code) ?? true)
  })
  const channel = usePayChannel(() => supported.value)

  const isCreating = ref(false)
  /** The order exists, or may exist: this page never makes another. */
  const isOrdered = ref(false)
  const payment = usePayment({
    paid: ({ orderNumber }) =>
      page.replace('pages/moto-order/order-common-success', {
        type: 'pay',
        ...(orderNumber && { orderNumber }),
      }),
    unpaid: ({ orderNumber }) =>
      orderNumber
        ? page.replace('pages/moto-order/order-detail', { orderNumber })
        : page.replace('pages/moto-order/order-list'),
  })

  async function create() {
    const payChannel = channel.checkedPayType.value
    isCreating.value = true
    const answer = await $openApi.motorOrder
      .createOrder({
        ...order.orderBody(shopCarData),
        payChannel,
        ...(linkMotor && { linkMotor }),
      })
      .catch(() => undefined)
    isCreating.value = false

    // An answer without a code is no answer either.
    if (answer?.code && answer.code !== 200) {
      showRefusal(answer, '订单提交失败，请稍后再试')
      if (!page.state.leaving) void order.preview()
      return
    }
    isOrdered.value = true
    emit('SHOP_CAR_REFRESH')
    if (page.state.leaving) return showToast('订单可在“我的订单”中查看和支付', { duration: 3000 })
    if (answer?.code) return payment.pay(answer.data, payChannel)
    await showModal(
      {
        title: '提示',
        content: '网络不稳定，订单可能已经提交。请先在“我的订单”中查看，以免重复下单。',
        confirmText: '查看订单',
        showCancel: false,
      },
      page,
    )
    await page.replace('pages/moto-order/order-list')
  }

  const isBusy = computed(
    () => order.loading.value || isCreating.value || isOrdered.value || payment.isPaying.value,
  )

  function submit() {
    // A count that is still being typed is priced first, and the rider taps again.
    const edits = order.edits.value
    hideKeyboard()
    if (order.edits.value !== edits || isBusy.value) return
    if (!order.addressInfo.value?.addressId) return showToast('请先选择收货地址')
    if (!order.goodsList.value.length) return showToast('所选商品库存不足')
    if (!navigator.onLine) return showToast('网络开小差了~')
    void create()
  }

  return { ...order, ...channel, isBusy, submit }
}
