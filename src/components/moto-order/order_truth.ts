import { $openApi } from '@/api/open_api'
import { isLost } from '@/api/refusal'
import { useSecondChance } from '@/common/asking/second_chance'
import { emit } from '@/runtime'
import type { Answer } from '@/types/envelope'
import type { OrderInfo } from '@/types/order'
import { presentStatus } from './order_state'

const { motorOrder } = $openApi

// After a lost answer, or a refusal, which may mean that it was done before, the server is asked
// for the present state until it answers; pages and lists get that by event.

/** Unanswered questions, by the number of the order or the case. */
const unanswered = new Map<string, () => Promise<void>>()
const askAgain = () => Promise.all([...unanswered.values()].map((ask) => ask()))
useSecondChance(() => (unanswered.size ? 'lost' : undefined), askAgain)

async function learn<T>(
  number: string,
  call: () => Promise<Answer<T>>,
  tell: (answer: Answer<T>) => void,
) {
  async function ask() {
    const answer = await call().catch(() => undefined)
    const isNewest = unanswered.get(number) === ask
    if (isLost(answer) || !isNewest) return
    unanswered.delete(number)
    tell(answer)
  }
  unanswered.set(number, ask)
  await ask()
}

type OrderNews = Pick<OrderInfo, 'status' | 'expireTimeStamp' | 'completeTimeStamp' | 'payPrice'>
/** Tells the app an order's state by the server's record, and answers it. */
export function tellOrder(orderNumber: string, news: OrderNews) {
  const status = presentStatus(news.status, news)
  emit('ORDER_LIST_STATE', orderNumber, status, news.payPrice)
  return status
}

export const learnOrder = (orderNumber: string) =>
  learn(
    orderNumber,
    () => motorOrder.getOrderInfo({ orderNumber }),
    ({ code, data }) => {
      if (code === 404) emit('ORDER_LIST_DELETE', orderNumber)
      if (code !== 200) return
      tellOrder(orderNumber, data)
      for (const { orderSubId, reviewStatus } of data.subOrderList ?? [])
        if (reviewStatus === 1) emit('ORDER_LIST_REVIEW_PUB', orderNumber, orderSubId)
    },
  )

export const learnAfterSale = (serviceNumber: string) =>
  learn(
    serviceNumber,
    () => motorOrder.getAfterSaleInfo({ serviceNumber }),
    ({ code, data }) => {
      if (code !== 200 || !data.status) return
      if (data.status === 'CLOSED') emit('ORDER_LIST_AFTER_SALE_CANCEL', serviceNumber)
      else emit('ORDER_LIST_AFTER_SALE_STATE', serviceNumber, data.status)
    },
  )
