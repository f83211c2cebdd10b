import { shallowReactive } from 'vue'
import type { ShoppingCarGoods } from '@/types/order'

/** A line of the cart with what the rider does to it. */
export interface CartRow extends ShoppingCarGoods {
  isSelected: boolean
  /** Before coupons, which hold only while the line is selected. */
  originActualUnitPrice?: ShoppingCarGoods['actualUnitPrice']
}

export interface CartShop {
  shopId: number
  shopName: string
  list: CartRow[]
}

export const cartRow = (line: ShoppingCarGoods): CartRow =>
  shallowReactive({ ...line, isSelected: false, originActualUnitPrice: line.actualUnitPrice })

/** Can be bought as it stands; others are gone, or need another style or size. */
export const isNormal = ({ status }: CartRow) => status === 1
export const isGone = ({ status }: { status: number }) => status === 4
