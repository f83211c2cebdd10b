import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, lacksLogin, showRefusal } from '@/api/refusal'
import { useLater } from '@/common/later'
import { retryForAWhile, useSecondChance } from '@/common/second_chance'
import { showToast } from '@/runtime'
import type { Answer } from '@/types/envelope'
import type { CartRow } from './cart_rows'

// How the counts that a rider sets reach the server.
//
// A count shows at once and is unsent (`row.isCountUnsent`) until the server has confirmed it:
// - confirmed: it is the server's, unless he has set another one meanwhile, which goes next;
// - refused: the last confirmed count shows again until the cart is renewed, which may tell of a lost one;
// - without an answer: the server may have it or not, so it is sent again when the line is back.
//
// A line has one request on its way at most, since two could arrive in the wrong order. While a line is
// deleted, moved or given other goods, none is sent for it: a late count would bring back what was there.

interface Options {
  /** The lines in the cart. */
  rows: () => CartRow[]
  /** Refuses where a line may no longer have the goods that the screen shows. */
  checkGoods: (row: CartRow) => Promise<Answer<unknown>>
  /** Shows another count. */
  setCount: (row: CartRow, count: number) => void
  /** The count of a line has been sent, with or without success. */
  sent: (row: CartRow) => void
  /** Shows what the server has. */
  renew: () => unknown
}

/** Changes on their way, of all open carts. One that is loaded waits for them, or it would show old lines. */
const underWay = new Set<Promise<unknown>>()
function follow<T>(change: Promise<T>) {
  const end: Promise<unknown> = change.catch(() => {}).finally(() => underWay.delete(end))
  underWay.add(end)
  return change
}

/** Brings the counts on the screen to the server. */
export function useCartCounts({ rows, checkGoods, setCount, sent, renew }: Options) {
  /** By line, the request that is on its way. */
  const sending = new Map<CartRow, Promise<void>>()
  /** Lines that are being deleted, moved or given other goods. */
  const changing = new Set<CartRow>()
  const isToBeSent = (row: CartRow) => row.isCountUnsent && !changing.has(row)
  /** The rider was led to the login page: without a login no count is taken. */
  let needsLogin = false

  async function put(row: CartRow, quantity: number) {
    const check = await checkGoods(row)
    if (check.code !== 200) return check as Answer<never>
    const { channelId, shoppingCarId, skuCode } = row
    const line = { channelId, isComputePrice: true, quantity, shoppingCarId, skuCode }
    return $openApi.motorShopCar.addGoodsInShoppingCar(line)
  }
  async function sendNewest(row: CartRow) {
    while (row.isCountUnsent) {
      const { quantity } = row
      const answer = await put(row, quantity).catch(() => undefined)
      const isNewest = row.quantity === quantity
      needsLogin = lacksLogin(answer)
      if (needsLogin) break
      if (isLost(answer)) {
        retryForAWhile()
        break
      }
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
    sent(row)
  }
  function send(row: CartRow) {
    if (!isToBeSent(row)) return
    const request = sending.get(row) ?? follow(sendNewest(row).finally(() => sending.delete(row)))
    sending.set(row, request)
    return request
  }

  /** Sends the counts that the server doesn't have; answers whether it has them all now. */
  async function settle(list = rows()) {
    await Promise.all(list.map(send))
    return !list.some(isToBeSent)
  }
  /** Waits for all that is on its way to the cart, also from other pages. */
  async function settleAll() {
    void settle()
    await Promise.all(underWay)
  }
  const later = useLater()
  /** Sends the counts once the rider has paused. */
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
        // The line is gone or another one, or may be: its count is the server's.
        if (!isRefused) row.isCountUnsent = false
      }
      void settle(list)
    }
  }
  /** Makes a call that takes lines out of the cart or gives them other goods. Their counts go first. */
  const settleFor = <T>(list: CartRow[], call: () => Promise<Answer<T>>) =>
    follow(changeLines(list, call))

  onScopeDispose(async () => {
    if (!(await settle())) showToast('购物车的数量可能没有修改成功，请查看', { duration: 3000 })
  })
  useSecondChance(
    () => {
      if (rows().some(isToBeSent)) return needsLogin ? 'refused' : 'lost'
    },
    () => settle(),
  )

  return { settle, settleLater, settleAll, settleFor }
}
