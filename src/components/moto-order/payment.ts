import { $openApi } from '@/api/open_api'
import { isTold } from '@/api/refusal'
import { useAction } from '@/common/asking/action'
import { retryForAWhile, useSecondChance } from '@/common/asking/second_chance'
import { wait as pause } from '@/common/timing/wait'
import { payByAlipay } from '@/platform/payment'
import { missing } from '@/platform/phone_only'
import { emit, returned, showToast, topPage, usePage } from '@/runtime'
import type { PendingPayment } from '@/types/order'
// It hears of every payment, also of those before any order is shown.
import { severalPaid } from './known_orders'

const { motorOrder } = $openApi

export interface Payment {
  /** As the server's answer names it: missing where several orders are paid at once. */
  orderNumber?: string
  mergerOrderNumber?: string
  payChannel: string
  /** The one order that this pays for, also where the server's answer doesn't name it. */
  singleOrder?: string
  isPaid?: boolean
}

/** `unavailable`: nothing was begun, another channel may do. */
export type Unpaid = 'cancelled' | 'unknown' | 'unavailable'

interface Endings {
  /** Called once for a payment, even long after `unpaid`. */
  paid: (payment: Payment) => void
  unpaid?: (payment: Payment, why: Unpaid) => void
  /** No payment could be prepared: often the order is closed already. */
  refused?: () => void
  /** The server has prepared the payment of an order. */
  prepared?: (prepared: PendingPayment) => void
}

interface Manners {
  /** false: the success page alone tells of a payment that Alipay reports. */
  toastsReport?: boolean
  /** The notice when the server can't tell whether the order is paid. */
  unknownText?: string
}

/**
 * Pays orders from this page. Before Alipay is opened a payment ends with the page, or the sheet,
 * on which it was begun; after that its outcome is told wherever the rider is.
 */
export function usePayment(endings: Endings, manners: Manners = {}) {
  const { toastsReport = true, unknownText = '' } = manners
  const page = usePage()

  /** Pays an order that has been waiting for it. */
  const payOrder = useAction(async ({ wait }, orderNumber: string, payChannel: string) => {
    const call = motorOrder.getOrderPayParams({ orderNumber, payChannel }).catch(() => undefined)
    const answer = await wait(call)
    if (!answer) return showToast('获取订单信息失败')
    if (answer.code === 200) {
      endings.prepared?.(answer.data)
      return wait(pay(answer.data, payChannel, orderNumber))
    }
    // Paid on another phone, or by a payment whose end this one never heard of.
    const payment: Payment = { orderNumber, payChannel, singleOrder: orderNumber }
    if (await wait(askIsPaid(payment))) return endPaid(payment)
    if (!isTold(answer)) showToast('支付失败')
    endings.refused?.()
  })

  /** Makes a payment that the server has prepared; settles once its outcome is known. */
  async function pay(prepared: PendingPayment, payChannel: string, singleOrder?: string) {
    const { orderNumber, mergerOrderNumber, payParams } = prepared
    const payment: Payment = {
      orderNumber: orderNumber || undefined,
      mergerOrderNumber: mergerOrderNumber || undefined,
      payChannel,
      singleOrder: singleOrder || orderNumber || undefined,
    }
    // The server prepares a second payment as long as it hasn't heard of the first.
    if (isKnownPaid(payment)) return endPaid(payment)
    if (payChannel !== 'ALI_PAY')
      return endUnpaid(payment, 'unavailable', '暂不支持微信支付，请换用其他方式或联系客服')
    const prepayId = payParams?.prepayId
    // Nothing is left to pay.
    if (!prepayId) return endAsServerSays(payment)
    return payInAlipay(payment, prepayId)
  }

  /** Alipay reports at most once, sometimes late and sometimes never. */
  async function payInAlipay(payment: Payment, prepayId: string) {
    const backWithoutReport = returned().then(() => pause(500))
    const report = payByAlipay(prepayId)
    // A payment counts whenever its report comes, also after the rider was told that it failed.
    void report.then(({ ok }) => {
      if (ok) endPaid(payment, toastsReport)
    })
    const result = await Promise.race([report, backWithoutReport])
    if (!result) return endAsServerSays(payment)
    if (result.ok) return
    if (result.code === missing) endUnpaid(payment, 'unavailable', '支付宝支付暂不可用')
    else endUnpaid(payment, 'cancelled', '用户取消支付')
  }

  /** Whether the server has the money; nothing when it can't tell. */
  async function askIsPaid({ mergerOrderNumber, orderNumber, payChannel }: Payment) {
    const question = { mergerOrderNumber, orderNumber, payChannel }
    const answer = await motorOrder.getOrderPayStatus(question).catch(() => undefined)
    return answer?.code === 200 ? answer.data : undefined
  }

  /** A payment whose outcome the server couldn't tell; it is asked again when the line is back. */
  let undecided: Payment | undefined
  async function endAsServerSays(payment: Payment) {
    const isPaid = await askIsPaid(payment)
    if (isPaid) return endPaid(payment)
    if (isPaid === false) return endUnpaid(payment, 'cancelled', '用户取消支付')
    undecided = payment
    retryForAWhile()
    endUnpaid(payment, 'unknown', unknownText)
  }
  useSecondChance(
    () => (undecided ? 'lost' : undefined),
    async () => {
      const payment = undecided
      const isPaid = payment && (await askIsPaid(payment))
      if (isPaid === undefined || payment !== undecided) return
      undecided = undefined
      if (isPaid) endPaid(payment!)
    },
  )

  function endPaid(payment: Payment, isToasted = true) {
    if (payment.isPaid) return
    payment.isPaid = true
    paidNumbers.add(payment.singleOrder ?? payment.mergerOrderNumber)
    if (isToasted || topPage() !== page) showToast('订单支付成功')
    if (payment.singleOrder) emit('ORDER_LIST_PAY_SUCCESS', payment.singleOrder)
    else severalPaid(() => askIsPaid(payment))
    if (!page.state.leaving) endings.paid(payment)
  }

  function endUnpaid(payment: Payment, why: Unpaid, text: string) {
    if (isKnownPaid(payment)) return
    showToast(text)
    if (!page.state.leaving) endings.unpaid?.(payment, why)
  }

  return { pay, payOrder }
}

/**
 * Orders that are paid, and purchases of several orders that were paid as a whole, by their
 * numbers. An order that was paid alone says nothing about the others of its purchase.
 */
const paidNumbers = new Set<string | undefined>()
const isKnownPaid = ({ singleOrder, mergerOrderNumber }: Payment) =>
  [singleOrder, mergerOrderNumber].some((number) => number && paidNumbers.has(number))
