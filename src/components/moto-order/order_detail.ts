import { computed, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { tellLoss } from '@/common/refusal'
import { emit, on, showToast, usePage } from '@/runtime'
import type { AddressInfo, OrderInfo } from '@/types/order'
import { isOverdue } from './order_state'
import { usePayChannel } from './pay_choice'
import { usePayment } from './payment'

/** The order of a page, kept in step with what is done to it here and elsewhere. */
export function useOrderDetail({ isService }: { isService?: true } = {}) {
  const page = usePage()
  const orderNumber = ref(page.query.orderNumber!)
  const orderInfo = shallowRef<OrderInfo>()
  /** Until the order is there, what the page before knew of it. */
  const status = ref(Number(page.query.orderStatus) || 0)
  const failed = ref(false)

  let turn = 0
  async function load() {
    const mine = ++turn
    failed.value = false
    const answer = await $openApi.motorOrder
      .getOrderInfo({ orderNumber: orderNumber.value })
      .catch(() => undefined)
    if (mine !== turn) return
    if (answer?.code !== 200) return void (failed.value = !orderInfo.value)
    orderInfo.value = answer.data
    status.value = answer.data.status
    if (!isOverdue(status.value, answer.data.expireTimeStamp))
      emit('ORDER_LIST_STATE', orderNumber.value, status.value)
  }
  if (orderNumber.value) void load()
  // Perhaps of another rider, who finds no order of the one before.
  on('login', () => {
    orderInfo.value = undefined
    if (orderNumber.value) void load()
  })

  const isMine = (number: string) => number === orderNumber.value
  on('ORDER_LIST_PAY_SUCCESS', (number) => (isMine(number) || !number) && load())
  on('ORDER_LIST_CLOSE', (number) => isMine(number) && (status.value = 5))
  // Its lines have a state of their own.
  on('ORDER_LIST_COMPLETE', (number) => isMine(number) && load())
  on('ORDER_DETAIL_AFTER_SALE_APPLY', (number) => isMine(number) && load())
  const hasCase = (number: string, state: string) =>
    orderInfo.value?.subOrderList.some(
      ({ serviceNumber, afterSaleStatus }) => serviceNumber === number && afterSaleStatus !== state,
    )
  on('ORDER_LIST_AFTER_SALE_CANCEL', (number) => hasCase(number, 'CLOSED') && load())
  on('ORDER_LIST_AFTER_SALE_STATE', (number, state) => hasCase(number, state) && load())
  on('ORDER_LIST_REVIEW_PUB', (number, orderSubId) => {
    if (!orderInfo.value || !isMine(number)) return
    const subOrderList = orderInfo.value.subOrderList.map((line) =>
      String(line.orderSubId) === String(orderSubId) ? { ...line, reviewStatus: 1 } : line,
    )
    orderInfo.value = { ...orderInfo.value, subOrderList }
  })

  const channel = usePayChannel(() =>
    status.value === 1 ? orderInfo.value?.supportPayChannelList : undefined,
  )
  const { payOrder, isPaying } = usePayment(
    {
      paid: ({ orderNumber: paid }) =>
        paid
          ? page.replace('pages/moto-order/order-common-success', {
              orderNumber: paid,
              type: 'pay',
              isService,
            })
          : page.replace('pages/moto-order/order-list'),
      unpaid: (_, why) => void (why === 'unknown' && load()),
      // Often it is paid or closed already.
      refused: load,
    },
    { toastsReport: false, unknownText: '获取支付状态失败' },
  )

  const isMoving = ref(false)
  async function changeAddress({ addressId }: AddressInfo) {
    isMoving.value = true
    try {
      const { code } = await $openApi.motorOrder
        .updateOrderAddress({ addressId, orderNumber: orderNumber.value })
        .catch(tellLoss)
      if (code !== 200) return
      showToast('修改成功')
      // Freight and total follow.
      await load()
    } finally {
      isMoving.value = false
    }
  }

  return {
    ...{ orderNumber, orderInfo, status, failed, load, changeAddress, ...channel },
    pay: () => payOrder(orderNumber.value, channel.checkedPayType.value),
    /** Nothing may be tapped meanwhile. */
    isBusy: computed(() => isPaying.value || isMoving.value),
  }
}
