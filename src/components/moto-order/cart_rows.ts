import { shallowReactive } from 'vue'
import type { ShoppingCarGoods } from '@/types/order'

/** A line of the cart with the rider's changes to it. */
export interface CartRow extends ShoppingCarGoods {
  isSelected: boolean
  /** The price without coupons, which count only while the line is selected. */
  originActualUnitPrice?: ShoppingCarGoods['actualUnitPrice']
  /** The last count that the server has confirmed; `quantity` is the one on the screen. */
  storedQuantity: number
  /** The rider's count is still to be sent, or went without an answer and is to be sent again. */
  isCountUnsent?: boolean
  /** A change to other goods got no answer. */
  areGoodsInDoubt?: boolean
}

export interface CartShop {
  shopId: number
  shopName: string
  list: CartRow[]
}

const asStored = (line: ShoppingCarGoods) => ({
  ...line,
  originActualUnitPrice: line.actualUnitPrice,
  storedQuantity: line.quantity,
})
export const cartRow = (line: ShoppingCarGoods): CartRow =>
  shallowReactive({ ...asStored(line), isSelected: false })

/** Takes over the server's line; a count that is still to be sent stays. */
export function renewRow(row: CartRow, line: ShoppingCarGoods) {
  const { quantity, actualTotalPrice, isCountUnsent } = row
  return Object.assign(row, asStored(line), isCountUnsent && { quantity, actualTotalPrice })
}

interface Line {
  status: number
}
export const isBuyable = ({ status }: Line) => status === 1
/** No longer sold. A line that is neither needs another style or size. */
export const isInvalid = ({ status }: Line) => status === 4
