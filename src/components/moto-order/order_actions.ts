import { $openApi } from '@/api/open_api'
import { showRefusal, tellLoss } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { emit, openPage, showLoading, showModal, showToast, usePage } from '@/runtime'
import type { AfterSaleKey } from '@/types/after_sale'
import type { Answer } from '@/types/envelope'
import type { OrderKey, SubOrder } from '@/types/order'

interface Acted extends OrderKey {
  subOrderList: SubOrder[]
}

/** What the editor of reviews is told of a line. */
export function reviewLink({ orderNumber }: OrderKey, line: SubOrder) {
  const { goodsName, previewImageUrl, goodsCount, size, orderSubId } = line
  return JSON.stringify({
    ...{ orderNumber, goodsName, previewImageUrl, goodsCount, size, orderSubId },
  })
}

/** Under a mask, since most of these calls change things by GET: none may go out twice. */
async function isDone(call: Promise<Answer<unknown>>, refusal: string) {
  const done = showLoading('')
  const answer = await call.catch(tellLoss).finally(done)
  if (answer.code !== 200) showRefusal(answer, refusal)
  return answer.code === 200
}

/** What a rider does to an order or its after-sale case; lists and pages hear of it by event. */
export function useOrderActions() {
  const page = usePage()
  const { motorOrder } = $openApi

  const cancelOrder = oneAtATime(async ({ orderNumber }: OrderKey) => {
    const content = '订单取消后无法恢复，优惠券可退回，有效期内使用'
    if (!(await showModal({ title: '提示', content }))) return
    if (!(await isDone(motorOrder.closeOrder({ orderNumber }), ''))) return
    showToast('取消成功')
    emit('ORDER_LIST_CLOSE', orderNumber, 1)
  })

  const completeOrder = oneAtATime(async (order: Acted) => {
    const { orderNumber, subOrderList } = order
    const question = { title: '提示', content: '确认收到货了吗?', confirmText: '确认收货' }
    if (!(await showModal(question))) return
    if (!(await isDone(motorOrder.completeOrder({ orderNumber }), '确认收货失败'))) return
    emit('ORDER_LIST_COMPLETE', orderNumber)
    if (page.state.leaving) return
    const [line] = subOrderList
    await openPage('pages/moto-order/order-common-success', {
      type: 'receipt',
      ...(line && subOrderList.length === 1 && { orderInfo: reviewLink(order, line) }),
    })
  })

  const deleteOrder = oneAtATime(async ({ orderNumber }: OrderKey) => {
    if (!(await showModal({ title: '提示', content: '订单删除后无法恢复' }))) return
    if (!(await isDone(motorOrder.delOrder({ orderNumber }), '删除失败'))) return
    showToast('删除成功')
    emit('ORDER_LIST_DELETE', orderNumber)
  })

  const cancelAfterSale = oneAtATime(async ({ serviceNumber }: AfterSaleKey) => {
    const question = {
      title: '提示',
      content: '确定要取消本次售后吗?',
      confirmText: '确定取消',
      cancelText: '暂不取消',
    }
    if (!(await showModal(question))) return
    if (!(await isDone(motorOrder.cancelAfterSaleApply({ serviceNumber }), '取消售后失败'))) return
    showToast('取消成功')
    emit('ORDER_LIST_AFTER_SALE_CANCEL', serviceNumber)
  })

  return { cancelOrder, completeOrder, deleteOrder, cancelAfterSale }
}
