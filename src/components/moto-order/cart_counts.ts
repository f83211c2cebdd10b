import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, lacksLogin, showRefusal } from '@/api/refusal'
import { useLater } from '@/common/timing/later'
import { retryForAWhile, useSecondChance } from '@/common/asking/second_chance'
import { on, showToast } from '@/runtime'
import { store } from '@/store'
import type { Answer } from '@/types/envelope'
import type { CartRow } from './cart_rows'

// Brings the counts that a rider sets in his cart to the server.
//
// A new count shows at once, marked `isCountUnsent` until its answer comes:
// - the server takes it: the mark goes, unless he has set another count meanwhile, which is sent next;
// - the server refuses it: the last count that it took shows again, until the renewed cart tells what it has;
// - no answer comes, or the login has ended: the mark stays, and the count is sent again later. A rider
//   who closes the cart first is told. Another rider's login forgets it.
//
// Each line has one request on its way at a time, since two could arrive in the wrong order. While a line is
// being deleted, moved to the favourites or given other goods, its count waits, and is sent only if that
// is refused.

interface Options {
  /** The lines in the cart. */
  rows: () => CartRow[]
  /** Refuses where a line may no longer have the goods that the screen shows. */
  checkGoods: (row: CartRow) => Promise<Answer<unknown>>
  /** Shows another count, marked `isCountUnsent`. */
  setCount: (row: CartRow, count: number) => void
  /** The count of a line has been sent, with or without success. */
  afterSending: (row: CartRow) => void
  /** Shows what the server has. */
  renew: () => unknown
}

/** Changes on their way from any open cart. Who loads the cart waits for them, or he would get old lines. */
const underWay = new Set<Promise<unknown>>()
let begun = 0
/** Grows with each change: lines that were asked for before it may be out of date. */
export const changesBegun = () => begun
function track<T>(change: Promise<T>) {
  begun++
  const end: Promise<unknown> = change.catch(() => {}).finally(() => underWay.delete(end))
  underWay.add(end)
  return change
}

export function useCartCounts({ rows, checkGoods, setCount, afterSending, renew }: Options) {
  /** By line, the request with its count. */
  const requests = new Map<CartRow, Promise<void>>()
  /** Lines that are being deleted, moved or given other goods. */
  const changing = new Set<CartRow>()
  const isToBeSent = (row: CartRow) => row.isCountUnsent && !changing.has(row)
  let hasLoginEnded = false

  async function sendCount(row: CartRow, quantity: number) {
    const check = await checkGoods(row)
    if (check.code !== 200) return check as Answer<never>
    const { channelId, shoppingCarId, skuCode } = row
    const line = { channelId, isComputePrice: true, quantity, shoppingCarId, skuCode }
    return $openApi.motorShopCar.addGoodsInShoppingCar(line)
  }
  /** Sends the count of a line, and then the one that the rider has set meanwhile. */
  async function sendNewest(row: CartRow) {
    while (row.isCountUnsent) {
      const { quantity } = row
      const answer = await sendCount(row, quantity).catch(() => undefined)
      hasLoginEnded = lacksLogin(answer)
      if (isLost(answer)) retryForAWhile()
      if (isLost(answer) || hasLoginEnded) break

      const isNewest = row.quantity === quantity
      if (answer.code === 200) {
        row.storedQuantity = quantity
        if (isNewest) row.actualTotalPrice = answer.data.actualTotalPrice
      } else if (isNewest) {
        showRefusal(answer, '数量修改失败')
        setCount(row, row.storedQuantity)
        void renew()
      }
      row.isCountUnsent = !isNewest
    }
    afterSending(row)
  }
  function send(row: CartRow) {
    // A guest would be led to the login page once more.
    if (!isToBeSent(row) || (hasLoginEnded && !store.isLogin)) return
    const request = requests.get(row) ?? track(sendNewest(row).finally(() => requests.delete(row)))
    requests.set(row, request)
    return request
  }

  /** Sends the new counts at once; answers whether the server has them all now. */
  async function settle(list = rows()) {
    await Promise.all(list.map(send))
    return !list.some(isToBeSent)
  }
  /** Sends them too, and waits for all that any open cart has on its way. */
  async function settleAllCarts() {
    void settle()
    await Promise.all(underWay)
  }
  const later = useLater()
  /** Sends the new counts once the rider has paused. */
  const settleLater = () => later(500, () => void settle())

  async function changeLines<T>(list: CartRow[], call: () => Promise<Answer<T>>) {
    await settle(list)
    list.forEach((row) => changing.add(row))
    let isRefused = false
    try {
      const answer = await call()
      isRefused = !isLost(answer) && answer.code !== 200
      return answer
    } finally {
      for (const row of list) {
        changing.delete(row)
        // A late count would bring back a line that may be gone, or give its count to other goods.
        if (!isRefused) row.isCountUnsent = false
      }
      void settle(list)
    }
  }
  /** Sends the counts of these lines, then makes the call that deletes, moves or exchanges them. */
  const settleThen = <T>(list: CartRow[], call: () => Promise<Answer<T>>) =>
    track(changeLines(list, call))

  let rider = store.userInfo.openId
  on('login', () => {
    const { openId } = store.userInfo
    if (rider && rider !== openId) for (const row of rows()) row.isCountUnsent = false
    rider = openId
  })
  onScopeDispose(async () => {
    if (!(await settle())) showToast('购物车的数量可能没有修改成功，请查看', { duration: 3000 })
  })
  useSecondChance(
    () => {
      // What counts as refused waits for the next login.
      if (rows().some(isToBeSent)) return hasLoginEnded ? 'refused' : 'lost'
    },
    () => settle(),
  )

  return { settle, settleLater, settleAllCarts, settleThen }
}
