import { $openApi } from '@/api/open_api'
import { mapped } from '@/common/answer'
import { sendOnce } from '@/common/send_once'
import type { ChangedCartLine, OrderGoods, ShoppingCar } from '@/types/order'

const piecesIn = ({ goodsList = [] }: ShoppingCar, skuCode: string) =>
  goodsList.find((line) => line.skuCode === skuCode)?.quantity ?? 0

/** Adds goods to the cart, and not once more when only the answer was lost. */
export function useAddToCart() {
  const { addGoodsInShoppingCar, getShoppingCarGoodsList } = $openApi.motorShopCar
  /** More pieces than the cart had before show that the goods have arrived. */
  let piecesBefore: number | undefined

  return sendOnce<OrderGoods, Pick<ChangedCartLine, 'shoppingCarCount'>>({
    async send(line) {
      piecesBefore = undefined
      const { code, data } = await getShoppingCarGoodsList()
      if (code === 200) piecesBefore = piecesIn(data, line.skuCode)
      return addGoodsInShoppingCar({ ...line, isComputePrice: false })
    },
    find: ({ skuCode }) =>
      mapped(getShoppingCarGoodsList(), (cart) => {
        const hasArrived = piecesBefore !== undefined && piecesIn(cart, skuCode) > piecesBefore
        return hasArrived ? { shoppingCarCount: cart.total } : undefined
      }),
  })
}
