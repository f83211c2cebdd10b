import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import { isUnanswered, showRefusal } from '@/api/refusal'
import { retryForAWhile, useSecondChance } from '@/common/second_chance'
import { showToast } from '@/runtime'
import type { CartRow } from './cart_rows'

/** All changes under way. A cart that is opened anew waits for them, or it would show old lines. */
const sending = new Set<Promise<unknown>>()
function waitedFor<T>(change: Promise<T>) {
  const end: Promise<unknown> = change.catch(() => {}).finally(() => sending.delete(end))
  sending.add(end)
  return change
}

interface Options {
  /** The lines in the cart. */
  rows: () => CartRow[]
  /** Shows another count. */
  setCount: (row: CartRow, count: number) => void
  /** The server has answered, or hasn't. */
  answered: (row: CartRow) => void
  /** Shows what the server has. */
  renew: () => unknown
}

/** Tells the server the new count of a line once the rider has paused. */
export function useCartCounts({ rows, setCount, answered, renew }: Options) {
  const timers = new Map<CartRow, ReturnType<typeof setTimeout>>()
  /** The newest request of each line. The next one waits for it, or an older count could win. */
  const requests = new Map<CartRow, Promise<void>>()
  /** Lines of which the server may have one count or another. */
  const countUnknown = new Set<CartRow>()

  /** Lines that got other goods, or took in another line, without an answer. */
  const goodsUnknown = new Set<CartRow>()
  /** Whether the line still is what the screen shows; nothing where the server isn't reached. */
  async function isAsShown(row: CartRow) {
    if (!goodsUnknown.has(row)) return true
    const call = $openApi.motorShopCar.getShoppingCarGoodsList().catch(() => undefined)
    const answer = await call
    if (answer?.code !== 200) return undefined
    const isThere = answer.data.goodsList?.some(
      ({ shoppingCarId, skuCode, quantity }) =>
        shoppingCarId === row.shoppingCarId &&
        skuCode === row.skuCode &&
        quantity === row.storedQuantity,
    )
    if (isThere) {
      goodsUnknown.delete(row)
      return true
    }
    void renew()
    showToast('购物车已更新，请核对后再选择')
    return false
  }

  async function store(row: CartRow) {
    const isMeant = await isAsShown(row)
    if (!isMeant) {
      if (isMeant === undefined) countUnknown.add(row)
      else {
        countUnknown.delete(row)
        setCount(row, row.storedQuantity)
      }
      return answered(row)
    }
    const { channelId, quantity, shoppingCarId, skuCode } = row
    const line = { channelId, isComputePrice: true, quantity, shoppingCarId, skuCode }
    const call = $openApi.motorShopCar.addGoodsInShoppingCar(line).catch(() => undefined)
    const answer = await call
    const isNewest = row.quantity === quantity
    if (isUnanswered(answer)) {
      countUnknown.add(row)
      retryForAWhile()
    } else if (answer.code === 200) {
      countUnknown.delete(row)
      row.storedQuantity = quantity
      if (isNewest) row.actualTotalPrice = answer.data.actualTotalPrice
    } else if (isNewest) {
      showRefusal(answer, '数量修改失败')
      setCount(row, row.storedQuantity)
    }
    answered(row)
  }

  function send(row: CartRow) {
    clearTimeout(timers.get(row))
    timers.delete(row)
    const before = requests.get(row) ?? Promise.resolve()
    const request = before
      .then(() => store(row))
      .finally(() => {
        if (requests.get(row) === request) requests.delete(row)
      })
    requests.set(row, request)
    void waitedFor(request)
  }

  function sendLater(row: CartRow) {
    clearTimeout(timers.get(row))
    const timer = setTimeout(() => send(row), 500)
    timers.set(row, timer)
  }

  const isStored = (row: CartRow) => row.quantity === row.storedQuantity && !countUnknown.has(row)
  /**
   * Sends the counts that the server doesn't have, of all lines or of `list`, and waits for the
   * answers; false when one is missing. Lines are ordered only afterwards.
   */
  async function settle(list?: CartRow[]) {
    const meant = list ?? rows()
    const isDue = (row: CartRow) => timers.has(row) || (!isStored(row) && !requests.has(row))
    meant.filter(isDue).forEach(send)
    await Promise.all(list ? list.map((row) => requests.get(row)) : sending)
    return meant.every(isStored)
  }
  async function changeLines<T>(list: CartRow[], call: () => Promise<T>) {
    await settle(list)
    for (const row of list) {
      countUnknown.delete(row)
      row.storedQuantity = row.quantity
    }
    return call()
  }
  /**
   * Makes a call that takes lines out of the cart or gives them other goods. Their counts go before it
   * or never: a late one would bring back what was there.
   */
  const settleFor = <T>(list: CartRow[], call: () => Promise<T>) =>
    waitedFor(changeLines(list, call))
  onScopeDispose(async () => {
    if (!(await settle())) showToast('购物车的数量可能没有修改成功，请查看', { duration: 3000 })
  })
  useSecondChance(() => (rows().some((row) => countUnknown.has(row)) ? 'lost' : undefined), settle)

  return { send, sendLater, settle, settleFor, goodsUnknown, isAsShown }
}
