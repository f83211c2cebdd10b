import type { CouponData } from '@/types/goods'
import type { OrderPreview, OrderPreviewGoods, OrderPreviewShop } from '@/types/order'

export type ShopLine = OrderPreviewGoods

/** The part of an order from one shop. */
export interface ShopData extends OrderPreviewShop {
  remark: string
  couponList: CouponData[]
  list: ShopLine[]
}

/** Lines of a preview under the shops that sell them; a shop without any is left out. */
export function groupByShop(
  { shopList = [], couponList }: OrderPreview,
  lines: ShopLine[],
  remarks: Map<number, string>,
): ShopData[] {
  const shops = shopList.map((shop) => ({
    ...shop,
    remark: remarks.get(shop.shopId) ?? '',
    couponList: couponList?.filter(({ shopId }) => shopId === shop.shopId) ?? [],
    list: lines.filter(({ shopId }) => shopId === shop.shopId),
  }))
  return shops.filter(({ list }) => list.length)
}

/** Coupons by `shopId`. */
export type ChosenCoupons = Map<number, CouponData[]>

/** The coupons that an order uses at present. */
export const couponsOf = (shops: ShopData[]): ChosenCoupons =>
  new Map(shops.map(({ shopId, couponList }) => [shopId, couponList]))

export const codesOf = (coupons: CouponData[]) =>
  coupons.flatMap(({ couponCode }) => couponCode ?? [])

/** Coupons as the server takes them; until the rider has chosen any, it chooses itself. */
export function couponFields(shops: ShopData[], chosen?: ChosenCoupons) {
  // Before the first answer the shops are unknown.
  const isShown = (id: number) => !shops.length || shops.some(({ shopId }) => shopId === id)
  const couponList = [...(chosen ?? [])]
    .map(([shopId, coupons]) => ({ shopId, couponCodeList: codesOf(coupons) }))
    .filter(({ shopId, couponCodeList }) => couponCodeList.length && isShown(shopId))
  return { isAutoUseCoupon: !chosen, couponList: couponList.length ? couponList : undefined }
}
