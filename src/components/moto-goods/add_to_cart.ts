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

const newTry = () =>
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
  let prepared = newTry()
  /** By `skuCode`: another size never takes the line of one that has arrived without an answer. */
  const tries = new Map<string, typeof prepared>()
  watch(
    () => store.isLogin && isChoosing(),
    (isNeeded) => {
      if (!isNeeded) return
      tries.clear()
      prepared = newTry()
      prepared.prepare()
    },
    { immediate: true },
  )
  return (line: OrderGoods) => {
    const add = tries.get(line.skuCode) ?? (tries.size ? newTry() : prepared)
    tries.set(line.skuCode, add)
    return add(line)
  }
}
