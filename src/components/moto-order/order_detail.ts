import { ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction } from '@/common/action'
import { useRecord } from '@/common/answer'
import { emit, on, showToast, usePage } from '@/runtime'
import type { AddressInfo } from '@/types/order'
import { onOrderStatus } from './order_events'
import { presentStatus } from './order_state'
import { usePayChannel } from './pay_choice'
import { usePayment } from './payment'
import { learnOrder } from './order_truth'
import { orderIsTold } from './place_order'

const { motorOrder } = $openApi

/** The order of a page, kept in step with what is done to it here and elsewhere. */
export function useOrderDetail({ isService }: { isService?: true } = {}) {
  const page = usePage()
  const { orderNumber = '' } = page.query
  /** Until the order is there, what the page before knew of it. */
  const status = ref(Number(page.query.orderStatus) || 0)
  const order = useRecord(orderNumber, () => motorOrder.getOrderInfo({ orderNumber }))
  const { data: orderInfo, reload } = order
  /** Its address was changed since, and its price perhaps with it. */
  let isOutdated = false
  watch(orderInfo, (info) => {
    isOutdated = false
    orderIsTold(orderNumber)
    status.value = presentStatus(info!.status, info!.expireTimeStamp)
    emit('ORDER_LIST_STATE', orderNumber, status.value, info!.payPrice)
  })

  function setStatus(number: string, newStatus: number) {
    if (number === orderNumber) status.value = newStatus
    // The lines have changed, too.
    if (number === orderNumber || !number) void reload()
  }
  onOrderStatus({
    done: setStatus,
    learnt: (number, newStatus) => newStatus !== status.value && setStatus(number, newStatus),
  })
  on('ORDER_LIST_REVIEW_PUB', (number) => number === orderNumber && reload())

  function caseChanged(number: string, state: string) {
    const lines = orderInfo.value?.subOrderList ?? []
    const line = lines.find(({ serviceNumber }) => serviceNumber === number)
    if (line && line.afterSaleStatus !== state) void reload()
  }
  on('ORDER_LIST_AFTER_SALE_CANCEL', (number) => caseChanged(number, 'CLOSED'))
  on('ORDER_LIST_AFTER_SALE_STATE', caseChanged)

  const channel = usePayChannel(() =>
    status.value === 1 ? orderInfo.value?.supportPayChannelList : undefined,
  )
  const { payOrder } = usePayment(
    {
      paid({ orderNumber: paidNumber }) {
        if (!paidNumber) return page.replace('pages/moto-order/order-list')
        const query = { orderNumber: paidNumber, isService }
        return page.replace('pages/moto-order/order-common-success', query, { type: 'pay' })
      },
      unpaid(_, why) {
        if (why === 'unknown') void reload()
      },
      refused: reload,
    },
    { toastsReport: false, unknownText: '获取支付状态失败' },
  )

  function renew() {
    void reload()
    // The lists below must have the new price too, whether or not he waits for it here.
    void learnOrder(orderNumber)
  }
  const changeAddress = useAction(async ({ ask }, { addressId }: AddressInfo) => {
    // Freight and total follow.
    isOutdated = true
    const call = motorOrder.updateOrderAddress({ addressId, orderNumber })
    await ask(whenConfirmed(call, renew, renew))
    showToast('修改成功')
  })

  async function pay() {
    if (!isOutdated) return payOrder(orderNumber, channel.checkedPayType.value)
    // He first sees what it costs now.
    showToast((await reload()) ? '订单金额已更新' : '网络连接失败')
  }

  return {
    orderNumber,
    order,
    orderInfo,
    status,
    reload,
    changeAddress,
    ...channel,
    pay,
  }
}
