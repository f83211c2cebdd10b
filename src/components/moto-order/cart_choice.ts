/*
 * Lets the rider swap the goods of a cart line in a pop-up. Opening loads the styles and sizes,
 * fills the pop-up and remembers the row; confirming either sets a new count or, for another SKU,
 * exchanges the goods on the server. If a different line has the chosen SKU already, the two are
 * merged, on screen only after the server's answer. Counts and price are left to the cart's own
 * parts.
 */
import { nextTick, shallowReactive } from 'vue'
import { $openApi } from '@/api/open_api'
import { isLost, showRefusal } from '@/api/refusal'
import { whenConfirmed, useAction, type Steps } from '@/common/asking/action'
import { showToast } from '@/runtime'
import type { StoreSku } from '@/types/goods'
import type { GoodsStyle } from '@/types/goods_detail'
import type { OrderGoods } from '@/types/order'
import type { Cart } from './cart'
import { isBuyable, type CartRow } from './cart_rows'

interface SkuPopup {
  init: () => void
  goodsCount: number | undefined
  selectedSizeIndex: number
}

/** Gives a line of the cart another style or size; the pop-up lets the rider choose. */
export function useCartChoice(cart: Cart, popup: () => SkuPopup | null) {
  const { rows, counts, price } = cart
  const skuSelectData = shallowReactive({
    isShow: false,
    spuCode: '',
    skuSize: '',
    sameSpuItemList: [] as GoodsStyle[],
    skuList: [] as StoreSku[],
    sizeList: [] as string[],
  })
  // The row that the pop-up was last filled for. `onChangeGoodsSize` needs it, so opening must
  // come first.
  let current: CartRow | undefined

  const onOpenSkuSelect = useAction(async ({ ask, wait }, row: CartRow) => {
    const { spuCode, itemCode, size = '', quantity } = row
    const goods = await ask($openApi.motorStore.getSkuListBySpu({ spuCode }))
    const { itemList = [], skuList = [], sizeList = [] } = goods
    const ownStyle = itemList.find((style) => style.itemCode === itemCode)
    if (!ownStyle?.minPriceSkuCode) return showToast('该商品库存不足')

    current = row
    const otherStyles = itemList.filter((style) => style !== ownStyle)
    const sameSpuItemList = [ownStyle, ...otherStyles]
    Object.assign(skuSelectData, { spuCode, skuSize: size, sameSpuItemList, skuList, sizeList })
    // Lets the pop-up receive the new lists before `init` runs on them. It is shown last, when the
    // count and size are set, and so must be mounted while still hidden.
    await wait(nextTick())
    const sheet = popup()!
    sheet.init()
    sheet.goodsCount = quantity
    if (!isBuyable(row)) {
      const cheapest = skuList.find(({ skuCode }) => skuCode === ownStyle.minPriceSkuCode)
      // With sizes S, M and L and the cheapest in M, place 1 is chosen. A size that isn't in the
      // list gives -1 and leaves the choice of `init`.
      const place = sizeList.indexOf(cheapest?.size ?? '')
      if (place >= 0) sheet.selectedSizeIndex = place
    }
    skuSelectData.isShow = true
  })

  /** Gives the line other goods. Where another line has these already, the two become one. */
  async function change({ ask, wait }: Steps, row: CartRow, { quantity, skuCode }: OrderGoods) {
    const { shoppingCarId } = row
    const check = await wait(cart.checkGoods(row))
    if (check.code !== 200) {
      void cart.renew()
      return showRefusal(check, '选择失败')
    }
    const other = rows.value.find((line) => line.skuCode === skuCode)
    // A line with 3 pieces and a choice of 2 make 5, which is refused if its stock is 4. The limit
    // of 99 holds for the sum too: 60 and 40 are too many.
    const total = (other?.quantity ?? 0) + quantity
    if (other && total > other.inventory) return showToast('所选商品库存不足')
    if (total > 99) return showToast('大于数量最大范围')

    const line = { quantity, skuCode, isComputePrice: true, shoppingCarId, isUpdate: true }
    // Both lines are held, so that no count of either is sent while they are being merged.
    const changed = other ? [row, other] : [row]
    const sent = counts.settleThen(changed, () => $openApi.motorShopCar.addGoodsInShoppingCar(line))
    const showChange = (data: Partial<CartRow>) => {
      const kept = other ?? row
      // Before `other` takes the answer's id, which may be that of this row.
      if (other) cart.drop([row])
      Object.assign(kept, data)
      kept.originActualUnitPrice = data.actualUnitPrice
      // After the assignment, since the merged line must show the sum, whatever quantity the
      // answer brought.
      if (other) other.quantity = total
      kept.storedQuantity = kept.quantity
      void price.calculate()
    }
    await ask(
      whenConfirmed(sent, showChange, (refusal) => {
        // Without an answer the server may have made the exchange or not. The mark makes
        // `checkGoods` compare the line with the server before anything more is sent for it; a
        // plain refusal needs none.
        if (isLost(refusal)) changed.forEach((line) => (line.areGoodsInDoubt = true))
      }),
    )
    showToast('选择成功', { icon: 'success' })
  }

  const onChangeGoodsSize = useAction(async (steps, line: OrderGoods) => {
    const row = current!
    if (!line.skuCode) return showToast('请选择购买商品的尺码')
    if (line.skuCode !== row.skuCode) return change(steps, row, line)
    if (line.quantity === row.quantity) return
    // Same goods, another count: no exchange is needed, and the count is sent at once without the
    // stepper's pause.
    cart.setCount(row, line.quantity)
    void counts.settle([row])
  })

  return { skuSelectData, onOpenSkuSelect, onChangeGoodsSize }
}
