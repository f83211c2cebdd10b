import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import type { CartRow } from './cart_rows'

/** Counts on their way, also from a cart that was closed: the next one must not show the old ones. */
const sending = new Set<Promise<void>>()

/** Tells the server the count of a line once it rests, one request after the other for each line. */
export function useCartCounts(told: (row: CartRow) => void) {
  const resting = new Map<CartRow, ReturnType<typeof setTimeout>>()
  const underWay = new Map<CartRow, Promise<void>>()

  async function put(row: CartRow) {
    const { channelId, quantity, shoppingCarId, skuCode } = row
    const line = { channelId, isComputePrice: true, quantity, shoppingCarId, skuCode }
    const sent = $openApi.motorShopCar.addGoodsInShoppingCar(line).catch(() => undefined)
    const answer = await sent
    if (answer?.code === 200 && row.quantity === quantity)
      row.actualTotalPrice = answer.data.actualTotalPrice
    told(row)
  }

  function send(row: CartRow) {
    clearTimeout(resting.get(row))
    resting.delete(row)
    const request = (underWay.get(row) ?? Promise.resolve())
      .then(() => put(row))
      .finally(() => {
        sending.delete(request)
        if (underWay.get(row) === request) underWay.delete(row)
      })
    underWay.set(row, request)
    sending.add(request)
  }

  function change(row: CartRow) {
    clearTimeout(resting.get(row))
    resting.set(
      row,
      setTimeout(() => send(row), 500),
    )
  }

  /** Sends what still rests and waits for the answers: a late count would bring back a line. */
  async function settle(rows?: CartRow[]) {
    for (const row of rows ?? [...resting.keys()]) if (resting.has(row)) send(row)
    await Promise.all(rows?.map((row) => underWay.get(row)) ?? sending)
  }
  onScopeDispose(() => void settle())

  return { change, send, settle }
}
