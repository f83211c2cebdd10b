import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import type { CartRow } from './cart_rows'

/** All requests under way. A cart that is opened anew waits for them, or it would show old counts. */
const sending = new Set<Promise<void>>()

/** Tells the server the new count of a line once the rider has paused, then calls `answered`. */
export function useCartCounts(answered: (row: CartRow) => void) {
  const timers = new Map<CartRow, ReturnType<typeof setTimeout>>()
  /** The newest request of each line. The next one waits for it, or an older count could win. */
  const requests = new Map<CartRow, Promise<void>>()

  async function store(row: CartRow) {
    const { channelId, quantity, shoppingCarId, skuCode } = row
    const line = { channelId, isComputePrice: true, quantity, shoppingCarId, skuCode }
    const call = $openApi.motorShopCar.addGoodsInShoppingCar(line).catch(() => undefined)
    const answer = await call
    const isNewest = row.quantity === quantity
    if (answer?.code === 200 && isNewest) row.actualTotalPrice = answer.data.actualTotalPrice
    answered(row)
  }

  function send(row: CartRow) {
    clearTimeout(timers.get(row))
    timers.delete(row)
    const before = requests.get(row) ?? Promise.resolve()
    const request = before
      .then(() => store(row))
      .finally(() => {
        sending.delete(request)
        if (requests.get(row) === request) requests.delete(row)
      })
    requests.set(row, request)
    sending.add(request)
  }

  function sendLater(row: CartRow) {
    clearTimeout(timers.get(row))
    const timer = setTimeout(() => send(row), 500)
    timers.set(row, timer)
  }

  /**
   * Sends the counts that still wait, of all lines or of `rows`, and waits for the answers. Lines are
   * deleted only afterwards: a late count would bring them back.
   */
  async function settle(rows?: CartRow[]) {
    const waiting = [...timers.keys()].filter((row) => !rows || rows.includes(row))
    waiting.forEach(send)
    await Promise.all(rows ? rows.map((row) => requests.get(row)) : sending)
  }
  onScopeDispose(() => void settle())

  return { send, sendLater, settle }
}
