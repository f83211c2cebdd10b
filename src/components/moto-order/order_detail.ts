import { computed, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction } from '@/common/asking/action'
import { useRecord } from '@/common/asking/answer'
import { on, showToast, usePage } from '@/runtime'
import type { AddressInfo } from '@/types/order'
import { statusOf } from './known_orders'
import { orderIs } from './order_state'
import { usePayChannel } from './pay_choice'
import { usePayment } from './payment'
import { learnOrder, tellOrder } from './order_truth'
import { tellNewPrice } from './priced'
import { orderIsTold } from './place_order'

const { motorOrder } = $openApi

/** The order of a page, kept in step with what is done to it here and elsewhere. */
export function useOrderDetail({ isService }: { isService?: true } = {}) {
  const page = usePage()
  const { orderNumber = '' } = page.query
  const order = useRecord(orderNumber, () => motorOrder.getOrderInfo({ orderNumber }))
  const { data: orderInfo, reload } = order
  /** Until the order has come, the state that the page was opened with. */
  const status = computed(() => statusOf(orderNumber) ?? (Number(page.query.orderStatus) || 0))
  let recordStatus: number | undefined
  /** The address was changed since the record came, and perhaps the price with it. */
  let isOutdated = false
  watch(orderInfo, (info) => {
    isOutdated = false
    orderIsTold(orderNumber)
    recordStatus = tellOrder(orderNumber, info!)
  })

  // The states of the lines have changed, too.
  watch(status, (newStatus) => {
    if (recordStatus && newStatus !== recordStatus) void reload()
  })
  on('ORDER_LIST_AFTER_SALE_APPLY', (number) => {
    // An order's own state stays if one of its lines had a case before.
    if (number === orderNumber && recordStatus === status.value) void reload()
  })
  on('severalOrdersPaid', reload)

  function caseChanged(number: string, state: string) {
    const lines = orderInfo.value?.subOrderList ?? []
    const line = lines.find(({ serviceNumber }) => serviceNumber === number)
    if (line && line.afterSaleStatus !== state) void reload()
  }
  on('ORDER_LIST_AFTER_SALE_CANCEL', (number) => caseChanged(number, 'CLOSED'))
  on('ORDER_LIST_AFTER_SALE_STATE', caseChanged)

  const channel = usePayChannel(() =>
    status.value === orderIs.unpaid ? orderInfo.value?.supportPayChannelList : undefined,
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
    // Again: a record from before the change may have come meanwhile.
    isOutdated = true
    void reload()
    // The lists below must have the new price too, whether or not he waits for it here.
    void learnOrder(orderNumber)
  }
  const changeAddress = useAction(async ({ ask }, { addressId }: AddressInfo) => {
    // Freight and total change with the address.
    isOutdated = true
    const call = motorOrder.updateOrderAddress({ addressId, orderNumber })
    await ask(whenConfirmed(call, renew, renew))
    showToast('修改成功')
  })

  async function pay() {
    if (!isOutdated) return payOrder(orderNumber, channel.checkedPayType.value)
    // He sees the new price first.
    if (await reload()) tellNewPrice()
    else showToast('网络连接失败')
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
