import { ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { confirmed, useAction } from '@/common/action'
import { useAnswer } from '@/common/answer'
import { emit, on, showToast, usePage } from '@/runtime'
import type { AddressInfo } from '@/types/order'
import { isOverdue } from './order_state'
import { usePayChannel } from './pay_choice'
import { usePayment } from './payment'

const { motorOrder } = $openApi

/** The order of a page, kept in step with what is done to it here and elsewhere. */
export function useOrderDetail({ isService }: { isService?: true } = {}) {
  const page = usePage()
  const { orderNumber } = page.query as { orderNumber: string }
  /** Until the order is there, what the page before knew of it. */
  const status = ref(Number(page.query.orderStatus) || 0)
  const order = useAnswer(() => motorOrder.getOrderInfo({ orderNumber }))
  const { data: orderInfo, reload } = order
  watch(orderInfo, (info) => {
    status.value = info!.status
    if (!isOverdue(status.value, info!.expireTimeStamp))
      emit('ORDER_LIST_STATE', orderNumber, status.value)
  })

  const isMine = (number: string) => number === orderNumber
  on('ORDER_LIST_PAY_SUCCESS', (number) => (isMine(number) || !number) && reload())
  on('ORDER_LIST_CLOSE', (number) => isMine(number) && (status.value = 5))
  // The lines of an order have a state of their own.
  on('ORDER_LIST_COMPLETE', (number) => isMine(number) && reload())
  on('ORDER_DETAIL_AFTER_SALE_APPLY', (number) => isMine(number) && reload())
  on('ORDER_LIST_REVIEW_PUB', (number) => isMine(number) && reload())
  const hasCase = (number: string, state: string) =>
    orderInfo.value?.subOrderList.some(
      ({ serviceNumber, afterSaleStatus }) => serviceNumber === number && afterSaleStatus !== state,
    )
  on('ORDER_LIST_AFTER_SALE_CANCEL', (number) => hasCase(number, 'CLOSED') && reload())
  on('ORDER_LIST_AFTER_SALE_STATE', (number, state) => hasCase(number, state) && reload())

  const channel = usePayChannel(() =>
    status.value === 1 ? orderInfo.value?.supportPayChannelList : undefined,
  )
  const { payOrder } = usePayment(
    {
      paid: ({ orderNumber: paid }) =>
        paid
          ? page.replace('pages/moto-order/order-common-success', {
              orderNumber: paid,
              type: 'pay',
              isService,
            })
          : page.replace('pages/moto-order/order-list'),
      unpaid(_, why) {
        if (why === 'unknown') void reload()
      },
      refused: reload,
    },
    { toastsReport: false, unknownText: '获取支付状态失败' },
  )

  const changeAddress = useAction(async ({ ask }, { addressId }: AddressInfo) => {
    // Freight and total follow.
    await ask(confirmed(motorOrder.updateOrderAddress({ addressId, orderNumber }), reload))
    showToast('修改成功')
  })

  return {
    orderNumber,
    order,
    orderInfo,
    status,
    reload,
    changeAddress,
    ...channel,
    pay: () => payOrder(orderNumber, channel.checkedPayType.value),
  }
}
