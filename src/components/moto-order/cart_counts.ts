import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import { isUnanswered, lacksLogin, showRefusal } from '@/api/refusal'
import { useLater } from '@/common/later'
import { retryForAWhile, useSecondChance } from '@/common/second_chance'
import { showToast } from '@/runtime'
import type { Answer } from '@/types/envelope'
import { isStored, type CartRow } from './cart_rows'

/** Changes on their way, of all open carts. One that is loaded waits for them, or it would show old lines. */
const underWay = new Set<Promise<unknown>>()
function follow<T>(change: Promise<T>) {
  const end: Promise<unknown> = change.catch(() => {}).finally(() => underWay.delete(end))
  underWay.add(end)
  return change
}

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

/** Brings the counts on the screen to the server. */
export function useCartCounts({ rows, checkGoods, setCount, sent, renew }: Options) {
  async function put(row: CartRow, quantity: number) {
    const check = await checkGoods(row)
    if (check.code !== 200) return check as Answer<never>
    const { channelId, shoppingCarId, skuCode } = row
    const line = { channelId, isComputePrice: true, quantity, shoppingCarId, skuCode }
    return $openApi.motorShopCar.addGoodsInShoppingCar(line)
  }

  let needsLogin = false
  /** Sends the count of a line until the server has the newest, or doesn't take it. */
  async function bring(row: CartRow) {
    while (!isStored(row)) {
      const { quantity } = row
      const answer = await put(row, quantity).catch(() => undefined)
      const isNewest = row.quantity === quantity
      needsLogin = lacksLogin(answer)
      if (isUnanswered(answer) || needsLogin) {
        row.isCountUnknown = true
        if (!needsLogin) retryForAWhile()
        break
      }
      if (answer.code === 200) {
        Object.assign(row, { storedQuantity: quantity, isCountUnknown: false })
        if (isNewest) row.actualTotalPrice = answer.data.actualTotalPrice
      } else if (isNewest) {
        showRefusal(answer, '数量修改失败')
        row.isCountUnknown = false
        setCount(row, row.storedQuantity)
        void renew()
      }
    }
    sent(row)
  }

  /** One for each line: two at a time could arrive in the wrong order. */
  const stores = new Map<CartRow, Promise<void>>()
  function send(row: CartRow) {
    if (isStored(row)) return
    const running = stores.get(row) ?? follow(bring(row).finally(() => stores.delete(row)))
    stores.set(row, running)
    return running
  }

  /** Sends the counts that the server doesn't have; answers whether it has them all now. */
  async function settle(list = rows()) {
    await Promise.all(list.map(send))
    return list.every(isStored)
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
    const unsent = list.filter((row) => !isStored(row))
    const before = unsent.map(({ storedQuantity, isCountUnknown }) => ({
      storedQuantity,
      isCountUnknown,
    }))
    for (const row of unsent)
      Object.assign(row, { storedQuantity: row.quantity, isCountUnknown: false })
    const answer = await call()
    const isRefused = !isUnanswered(answer) && answer.code !== 200
    if (isRefused) {
      unsent.forEach((row, i) => Object.assign(row, before[i]))
      void settle(list)
    }
    return answer
  }
  /**
   * Makes a call that takes lines out of the cart or gives them other goods. Their counts go before it
   * or never: a late one would bring back what was there.
   */
  const settleFor = <T>(list: CartRow[], call: () => Promise<Answer<T>>) =>
    follow(changeLines(list, call))

  onScopeDispose(async () => {
    if (!(await settle())) showToast('购物车的数量可能没有修改成功，请查看', { duration: 3000 })
  })
  useSecondChance(
    () => {
      if (rows().some(({ isCountUnknown }) => isCountUnknown))
        return needsLogin ? 'refused' : 'lost'
    },
    () => settle(),
  )

  return { settle, settleLater, settleAll, settleFor }
}
