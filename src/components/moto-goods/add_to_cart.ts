import { watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { mapped } from '@/common/answer'
import { sendOnce } from '@/common/send_once'
import { store } from '@/store'
import type { ChangedCartLine, OrderGoods, ShoppingCar } from '@/types/order'

const piecesIn = ({ goodsList = [] }: ShoppingCar, skuCode: string) =>
  goodsList.find((line) => line.skuCode === skuCode)?.quantity ?? 0

/** Adds goods to the cart, and not once more when only the answer was lost. */
export function useAddToCart(isChoosing: () => boolean) {
  const { addGoodsInShoppingCar, getShoppingCarGoodsList } = $openApi.motorShopCar
  const readCart = async () => {
    const answer = await getShoppingCarGoodsList().catch(() => undefined)
    return answer?.code === 200 ? answer.data : undefined
  }
  /** Read while the rider still chooses, so that adding needn't wait for it. */
  let cartBefore: ReturnType<typeof readCart> | undefined
  watch(
    () => store.isLogin && isChoosing(),
    (isNeeded) => {
      if (isNeeded) cartBefore = readCart()
    },
    { immediate: true },
  )
  /** What the newest try began with: the cart is read anew when the rider chooses once more. */
  let cartBeforeTry: typeof cartBefore

  return sendOnce<OrderGoods, Pick<ChangedCartLine, 'shoppingCarCount'>>({
    async send(line) {
      cartBeforeTry = cartBefore
      await cartBeforeTry
      return addGoodsInShoppingCar({ ...line, isComputePrice: false })
    },
    async find({ skuCode }) {
      const before = await cartBeforeTry
      return mapped(getShoppingCarGoodsList(), (cart) => {
        const hasArrived = before && piecesIn(cart, skuCode) > piecesIn(before, skuCode)
        return hasArrived ? { shoppingCarCount: cart.total } : undefined
      })
    },
  })
}
