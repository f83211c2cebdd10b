import { computed, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { payByAlipay } from '@/platform/payment'
import { missing } from '@/platform/phone_only'
import { emit, onShow, showToast, usePage } from '@/runtime'
import type { PendingPayment } from '@/types/order'

export interface Payment {
  /** As the server names it for this payment: missing where several orders are paid at once. */
  orderNumber?: string
  mergerOrderNumber?: string
  payChannel: string
  /** The order that the rider tapped. */
  ordered?: string
}

/** `unavailable`: nothing was begun, another channel may do. */
export type Unpaid = 'cancelled' | 'unknown' | 'unavailable'

interface Endings {
  /** Once for an order, whoever brings the news. */
  paid: (payment: Payment) => void
  unpaid?: (payment: Payment, why: Unpaid) => void
  /** There is nothing to pay with: often the order is paid or closed already. */
  refused?: () => void
}

interface Manners {
  /** After a return without a report the server is asked. */
  asksAfterReturn?: boolean
  /** false: the success page alone tells of a payment that Alipay reports. */
  toastsReport?: boolean
  /** What is said when the server can't tell whether the order is paid. */
  unknownText?: string
}

/** Reports at most once, and sometimes never. */
async function payOrderByAli(
  prepayId: string,
  paid: () => void,
  unpaid: (why: 'cancelled' | 'unavailable') => void,
) {
  const result = await payByAlipay(prepayId)
  if (result.ok) paid()
  else unpaid(result.code === missing ? 'unavailable' : 'cancelled')
}

/** What is paid stays paid, whatever comes in late about it. */
const paidNumbers = new Set<string>()

const numbersOf = ({ mergerOrderNumber, orderNumber, ordered }: Payment) =>
  [mergerOrderNumber, orderNumber, ordered].filter((number) => number !== undefined)

/** Pays orders from this page and finds out what became of it. */
export function usePayment(endings: Endings, manners: Manners = {}) {
  const { asksAfterReturn = true, toastsReport = true, unknownText = '' } = manners
  const page = usePage()
  const isAsking = ref(false)
  /** Begun, and nothing heard of it yet. */
  const pending = shallowRef<Payment>()

  function endPaid(payment: Payment, isToasted = true) {
    const numbers = numbersOf(payment)
    if (numbers.some((number) => paidNumbers.has(number))) return
    for (const number of numbers) paidNumbers.add(number)
    if (isToasted) showToast('订单支付成功')
    emit('ORDER_LIST_PAY_SUCCESS', payment.ordered ?? payment.orderNumber ?? '')
    if (!page.state.leaving) endings.paid(payment)
  }

  function endUnpaid(payment: Payment, why: Unpaid, text: string) {
    const isPaid = numbersOf(payment).some((number) => paidNumbers.has(number))
    if (isPaid || page.state.leaving) return
    showToast(text)
    endings.unpaid?.(payment, why)
  }

  async function askStatus(payment: Payment) {
    const { mergerOrderNumber, orderNumber, payChannel } = payment
    isAsking.value = true
    const answer = await $openApi.motorOrder
      .getOrderPayStatus({ mergerOrderNumber, orderNumber, payChannel })
      .catch(() => undefined)
    isAsking.value = false
    if (answer?.code !== 200) endUnpaid(payment, 'unknown', unknownText)
    else if (answer.data) endPaid(payment)
    else endUnpaid(payment, 'cancelled', '用户取消支付')
  }

  onShow(() => {
    const begun = pending.value
    if (!begun) return
    // Alipay's own report may come a little after the return.
    setTimeout(() => {
      if (pending.value !== begun) return
      pending.value = undefined
      if (asksAfterReturn) void askStatus(begun)
    }, 500)
  })

  /** Starts the payment that the server has prepared. */
  function pay(prepared: PendingPayment, payChannel: string, ordered?: string) {
    if (page.state.leaving) return
    const { orderNumber, mergerOrderNumber, payParams } = prepared
    const payment: Payment = {
      orderNumber: orderNumber || undefined,
      mergerOrderNumber: mergerOrderNumber || undefined,
      payChannel,
      ordered: ordered || orderNumber || undefined,
    }
    if (payChannel !== 'ALI_PAY')
      return endUnpaid(payment, 'unavailable', '暂不支持微信支付，请换用其他方式或联系客服')
    // Nothing is left to pay.
    if (!payParams?.prepayId) return void askStatus(payment)

    pending.value = payment
    const isHeardFirst = () => {
      const isFirst = pending.value === payment
      if (isFirst) pending.value = undefined
      return isFirst
    }
    void payOrderByAli(
      payParams.prepayId,
      () => {
        isHeardFirst()
        endPaid(payment, toastsReport)
      },
      (why) =>
        isHeardFirst() &&
        endUnpaid(payment, why, why === 'cancelled' ? '用户取消支付' : '支付宝支付暂不可用'),
    )
  }

  /** True from the tap until it is known how the payment ended: no other may begin. */
  const isPaying = computed(() => isAsking.value || pending.value !== undefined)

  /** Pays an order that has been waiting for it; answers what the server prepared. */
  async function payOrder(orderNumber: string, payChannel: string) {
    if (isPaying.value) return
    isAsking.value = true
    const answer = await $openApi.motorOrder
      .getOrderPayParams({ orderNumber, payChannel })
      .catch(() => undefined)
    isAsking.value = false
    if (page.state.leaving) return
    if (answer?.code === 200) {
      pay(answer.data, payChannel, orderNumber)
      return answer.data
    }
    showToast(answer ? '支付失败' : '获取订单信息失败')
    if (answer) endings.refused?.()
  }

  return { pay, payOrder, isPaying, isAsking }
}
