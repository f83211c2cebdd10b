import { $openApi } from '@/api/open_api'
import { whenConfirmed, useAction } from '@/common/asking/action'
import { emit, openPage, showModal, showToast } from '@/runtime'
import type { AfterSaleKey } from '@/types/after_sale'
import type { Answer } from '@/types/envelope'
import type { OrderInfo, OrderKey, SubOrder } from '@/types/order'
import { learnAfterSale, learnOrder } from './order_truth'

const { motorOrder } = $openApi

export type ActedOrder = Pick<OrderInfo, 'orderNumber' | 'subOrderList'>

/** The data of a line for the editor of reviews. */
export function reviewLink({ orderNumber }: OrderKey, line: SubOrder) {
  const { goodsName, previewImageUrl, goodsCount, size, orderSubId } = line
  return { orderNumber, goodsName, previewImageUrl, goodsCount, size, orderSubId }
}

export const openGoodsReview = (order: OrderKey, line: SubOrder) =>
  openPage('pages/article-pub/goods-review', { orderInfo: reviewLink(order, line) })

/** Calls `tell` once a change of an order is confirmed; otherwise asks for the order's state. */
const done = (call: Promise<Answer<unknown>>, orderNumber: string, tell: () => void) =>
  whenConfirmed(call, tell, () => void learnOrder(orderNumber))

/**
 * The rider's actions on an order or its after-sale case; lists and pages learn of them by events.
 */
export function useOrderActions() {
  const cancelOrder = useAction(async ({ ask }, { orderNumber }: OrderKey) => {
    const content = '订单取消后无法恢复，优惠券可退回，有效期内使用'
    if (!(await showModal({ title: '提示', content }))) return
    const tell = () => emit('ORDER_LIST_CLOSE', orderNumber)
    await ask(done(motorOrder.closeOrder({ orderNumber }), orderNumber, tell))
    showToast('取消成功')
  })

  const completeOrder = useAction(async ({ ask }, order: ActedOrder) => {
    const { orderNumber, subOrderList } = order
    const question = { title: '提示', content: '确认收到货了吗?', confirmText: '确认收货' }
    if (!(await showModal(question))) return
    const tell = () => emit('ORDER_LIST_COMPLETE', orderNumber)
    await ask(done(motorOrder.completeOrder({ orderNumber }), orderNumber, tell), '确认收货失败')
    // The key there leads to the review of the only line, or to all that wait for one.
    const onlyLine = subOrderList?.length === 1 ? subOrderList[0] : undefined
    void openPage(
      'pages/moto-order/order-common-success',
      { orderInfo: onlyLine && reviewLink(order, onlyLine) },
      { data: { type: 'receipt' } },
    )
  })

  const deleteOrder = useAction(async ({ ask }, { orderNumber }: OrderKey) => {
    if (!(await showModal({ title: '提示', content: '订单删除后无法恢复' }))) return
    const tell = () => emit('ORDER_LIST_DELETE', orderNumber)
    await ask(done(motorOrder.delOrder({ orderNumber }), orderNumber, tell), '删除失败')
    showToast('删除成功')
  })

  const cancelAfterSale = useAction(async ({ ask }, { serviceNumber }: AfterSaleKey) => {
    const question = {
      title: '提示',
      content: '确定要取消本次售后吗?',
      confirmText: '确定取消',
      cancelText: '暂不取消',
    }
    if (!(await showModal(question))) return
    const tell = () => emit('ORDER_LIST_AFTER_SALE_CANCEL', serviceNumber)
    const call = motorOrder.cancelAfterSaleApply({ serviceNumber })
    const look = () => void learnAfterSale(serviceNumber)
    await ask(whenConfirmed(call, tell, look), '取消售后失败')
    showToast('取消成功')
  })

  return { cancelOrder, completeOrder, deleteOrder, cancelAfterSale }
}
