import { shallowReactive } from 'vue'
import type { ShoppingCarGoods } from '@/types/order'

/** A line of the cart with what the rider does to it. */
export interface CartRow extends ShoppingCarGoods {
  isSelected: boolean
  /** The price without coupons, which count only while the line is selected. */
  originActualUnitPrice?: ShoppingCarGoods['actualUnitPrice']
}

export interface CartShop {
  shopId: number
  shopName: string
  list: CartRow[]
}

export const cartRow = (line: ShoppingCarGoods): CartRow =>
  shallowReactive({ ...line, isSelected: false, originActualUnitPrice: line.actualUnitPrice })

/** Other lines are no longer sold, or need another style or size. */
export const isBuyable = ({ status }: CartRow) => status === 1
export const isInvalid = ({ status }: { status: number }) => status === 4
