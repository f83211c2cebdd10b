import { shallowReactive } from 'vue'
import type { ShoppingCarGoods } from '@/types/order'

/** A line of the cart with what the rider does to it. */
export interface CartRow extends ShoppingCarGoods {
  isSelected: boolean
  /** The price without coupons, which count only while the line is selected. */
  originActualUnitPrice?: ShoppingCarGoods['actualUnitPrice']
  /** The last count that the server has confirmed. */
  storedQuantity: number
  /** Another count went without an answer: the server may have either. */
  isCountUnknown?: boolean
  /** Other goods went without an answer. */
  areGoodsUnknown?: boolean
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

/** Whether the server has the count on the screen. */
export const isStored = ({ quantity, storedQuantity, isCountUnknown }: CartRow) =>
  quantity === storedQuantity && !isCountUnknown

/** Takes over the server's line; a count that is still to be sent stays. */
export function renewRow(row: CartRow, line: ShoppingCarGoods) {
  const { quantity, actualTotalPrice } = row
  return Object.assign(row, asStored(line), !isStored(row) && { quantity, actualTotalPrice })
}

interface Line {
  status: number
}
export const isBuyable = ({ status }: Line) => status === 1
/** No longer sold. A line that is neither needs another style or size. */
export const isInvalid = ({ status }: Line) => status === 4
