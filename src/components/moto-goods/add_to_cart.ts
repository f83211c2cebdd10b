import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { sendOnce } from '@/common/send_once'
import { store } from '@/store'
import type { ChangedCartLine, OrderGoods, ShoppingCar } from '@/types/order'

const { motorShopCar } = $openApi

const lineOf = ({ goodsList = [] }: ShoppingCar, skuCode: string) =>
  goodsList.find((line) => line.skuCode === skuCode)
const piecesIn = (cart: ShoppingCar, skuCode: string) => lineOf(cart, skuCode)?.quantity ?? 0

type Added = Pick<ChangedCartLine, 'shoppingCarCount' | 'shoppingCarId'>

const newSender = () =>
  sendOnce<OrderGoods, Added, ShoppingCar>({
    send: (line) => motorShopCar.addGoodsInShoppingCar({ ...line, isComputePrice: false }),
    look: () => motorShopCar.getShoppingCarGoodsList(),
    find(now, before, { skuCode, quantity }) {
      const line = lineOf(now, skuCode)
      if (line?.quantity !== piecesIn(before, skuCode) + quantity) return
      return { shoppingCarCount: now.total, shoppingCarId: line.shoppingCarId }
    },
    change: ({ shoppingCarId }, line, before) =>
      motorShopCar.addGoodsInShoppingCar({
        ...line,
        quantity: piecesIn(before, line.skuCode) + line.quantity,
        shoppingCarId,
        isComputePrice: false,
      }),
  })

/**
 * Adds goods to the cart, and not once more when only the answer was lost. Each time that the rider
 * begins to choose he may add the same again.
 */
export function useAddToCart(isChoosing: () => boolean) {
  let firstSender = newSender()
  /** By `skuCode`: another size is no change to the line of the first. */
  const senders = new Map<string, typeof firstSender>()
  watch(
    () => store.isLogin && isChoosing(),
    (isNeeded) => {
      if (!isNeeded) return
      senders.clear()
      firstSender = newSender()
      firstSender.prepare()
    },
    { immediate: true },
  )
  return (line: OrderGoods) => {
    const add = senders.get(line.skuCode) ?? (senders.size ? newSender() : firstSender)
    senders.set(line.skuCode, add)
    return add(line)
  }
}
