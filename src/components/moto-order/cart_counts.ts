import { onScopeDispose } from 'vue'
import { $openApi } from '@/api/open_api'
import type { CartRow } from './cart_rows'

/** Tells the server the count of a line once it rests, one request after the other for each line. */
export function useCartCounts(told: (row: CartRow) => void) {
  const resting = new Map<CartRow, ReturnType<typeof setTimeout>>()
  const underWay = new Map<CartRow, Promise<void>>()

  async function put(row: CartRow) {
    const { channelId, quantity, shoppingCarId, skuCode } = row
    const answer = await $openApi.motorShopCar
      .addGoodsInShoppingCar({ channelId, isComputePrice: true, quantity, shoppingCarId, skuCode })
      .catch(() => undefined)
    if (answer?.code === 200 && row.quantity === quantity)
      row.actualTotalPrice = answer.data.actualTotalPrice
    told(row)
  }

  function send(row: CartRow) {
    clearTimeout(resting.get(row))
    resting.delete(row)
    const request = (underWay.get(row) ?? Promise.resolve())
      .then(() => put(row))
      .finally(() => underWay.get(row) === request && underWay.delete(row))
    underWay.set(row, request)
  }

  function change(row: CartRow) {
    clearTimeout(resting.get(row))
    resting.set(
      row,
      setTimeout(() => send(row), 500),
    )
  }

  /** Sends what still rests and waits for the answers: a late count would bring back a line. */
  async function settle(rows = [...resting.keys(), ...underWay.keys()]) {
    for (const row of rows) if (resting.has(row)) send(row)
    await Promise.all(rows.map((row) => underWay.get(row)))
  }
  onScopeDispose(() => void settle())

  return { change, send, settle }
}
