import { computed, ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, showRefusal } from '@/api/refusal'
import type { Stored } from '@/catalogue'
import { useAction } from '@/common/asking/action'
import { retryForAWhile } from '@/common/asking/second_chance'
import { setStorageDate, storageDateIsExpired } from '@/common/storageDateCache'
import { emit, openPage, showModal, showToast, storage, usePage } from '@/runtime'
import { store } from '@/store'
import type { Row } from '@/types/envelope'
import { usePayment } from './payment'
import type { Outcome } from './priced'

interface Placing {
  /** Work in a store, whose orders have a page of their own. */
  isService?: boolean
  /** Prices the order anew, since an old price may be why it was refused. */
  refused: () => Promise<Outcome>
}

/** An order of a page that the rider may have left; until it is answered no other one is placed. */
let isUnderWay = false

/**
 * Whether the rider still has to learn the outcome of his last order, on its page or among his
 * orders. That is stored, since the app may end meanwhile.
 */
function isOrderInDoubt() {
  const order = storageDateIsExpired<Stored['orderInDoubt']>('orderInDoubt')
  return order && order.openId === store.userInfo.openId
}
const rememberOrder = (order: Stored['orderInDoubt']) => setStorageDate('orderInDoubt', order)
export const forgetOrderInDoubt = () => storage.remove('orderInDoubt')
/** Call it when a page shows this order. */
export function orderIsTold(orderNumber: string) {
  if (storage.get('orderInDoubt')?.orderNumber === orderNumber) forgetOrderInDoubt()
}

/** Places one order from this page and pays it; the page is left as soon as the order exists. */
export function usePlaceOrder({ isService, refused }: Placing) {
  const page = usePage()
  /** The order exists, or may exist: this page never makes another. */
  const isOrdered = ref(false)
  const payment = usePayment({
    paid({ orderNumber }) {
      forgetOrderInDoubt()
      const data = { type: 'pay' }
      return page.replace('pages/moto-order/order-common-success', { orderNumber, isService }, data)
    },
    unpaid({ orderNumber }) {
      if (!orderNumber) return page.replace('pages/moto-order/order-list')
      const detail = isService ? 'order-service-detail' : 'order-detail'
      return page.replace(`pages/moto-order/${detail}`, { orderNumber })
    },
  })

  /** Leads to the rider's orders, where he may find one that he doesn't know of. */
  async function showOrders(content: string, showCancel: boolean) {
    const notice = { title: '提示', content, confirmText: '查看订单', showCancel }
    const answer = await showModal(notice, page)
    if (!showCancel) return page.replace('pages/moto-order/order-list')
    // This page stays: it holds another order.
    if (answer) return openPage('pages/moto-order/order-list')
    // He goes on with a new order.
    if (answer === false && !isUnderWay) forgetOrderInDoubt()
  }

  const placeOrder = useAction(async ({ wait }, body: Row, payChannel: string) => {
    // Nothing leaves the phone, so nothing can be in doubt.
    if (!navigator.onLine) return showToast('网络开小差了~')
    if (isUnderWay)
      return showOrders('上一个订单正在提交，请先在“我的订单”中查看，以免重复下单。', true)
    // The former order may hold the same goods.
    if (isOrderInDoubt())
      return showOrders('上一个订单可能已经提交，请先在“我的订单”中查看，以免重复下单。', true)
    isUnderWay = true
    // He may have logged out when the answer comes.
    const { openId } = store.userInfo
    rememberOrder({ openId })
    const call = $openApi.motorOrder
      .createOrder({ ...body, payChannel })
      .catch(() => undefined)
      .finally(() => (isUnderWay = false))
    // A rider who leaves meanwhile must still learn what became of his order.
    const hasStayed = wait(call).then(
      () => true,
      () => false,
    )
    const answer = await call
    const isThere = (await hasStayed) && !page.state.leaving

    if (answer?.code && answer.code !== 200) {
      forgetOrderInDoubt()
      const reason = answer.message || '订单提交失败，请稍后再试'
      showRefusal(answer, reason)
      if (!isThere) return
      // Again, since the notice about the price has covered it.
      if ((await refused()) === 'dropped') showToast(reason)
      return
    }
    // Without an answer the order may exist all the same.
    const isPlaced = !isLost(answer)
    // Again: he may have looked at his orders before this one was there.
    rememberOrder({ openId, orderNumber: answer?.data?.orderNumber ?? undefined })
    if (!isPlaced) retryForAWhile()
    isOrdered.value = true
    emit('SHOP_CAR_REFRESH')
    emit('ORDER_PLACED')
    if (!isThere) {
      showToast(`${isPlaced ? '订单' : '订单可能已经提交，'}可在“我的订单”中查看和支付`, {
        duration: 3000,
      })
      return page.replace('pages/moto-order/order-list')
    }
    if (isPlaced) return wait(payment.pay(answer!.data, payChannel))
    await showOrders('网络不稳定，订单可能已经提交。请先在“我的订单”中查看，以免重复下单。', false)
  })

  /** From the tap on: no other order may be begun. */
  const isPlacing = computed(() => placeOrder.busy || isOrdered.value)
  return { placeOrder, isPlacing }
}
