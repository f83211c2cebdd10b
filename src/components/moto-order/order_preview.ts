import { computed, reactive, shallowReactive } from 'vue'
import { useLater } from '@/common/later'
import { hideKeyboard } from '@/platform/keyboard'
import { showToast } from '@/runtime'
import type { CouponData } from '@/types/goods'
import type { ChosenAddress, OrderGoods } from '@/types/order'
import { isBuyable, isInvalid } from './cart_rows'
import { checkCount, notANumber } from './order_count'
import {
  codesOf,
  couponFields,
  couponsOf,
  groupByShop,
  type ChosenCoupons,
  type ShopData,
  type ShopLine,
} from './order_shops'
import { usePriced } from './priced'

/** What the rider may change, apart from counts and remarks. */
interface Wish {
  address?: ChosenAddress
  coupons?: ChosenCoupons
}

interface Options {
  address?: ChosenAddress
  /** Those that the rider chose in an earlier view of the order. */
  coupons?: ChosenCoupons
  /** Goes to the server with the order and each time that it is priced. */
  fields?: (shops: ShopData[]) => object
  /** Goods short of stock are asked for once only. */
  dropsShort?: boolean
  /** By `shopId`; given where they outlive this view of the order. */
  remarks?: Map<number, string>
}

/** Goods before they are ordered, by shop, as the server prices them. */
export function useOrderPreview(openedWith: OrderGoods[], options: Options = {}) {
  const { address, coupons } = options
  const pricing = usePriced<Wish>({ address, coupons }, questionOf, preview)
  const { data: answer, address: addressInfo, isLoading, failed } = pricing

  /** By `shopId`. */
  const remarks = options.remarks ?? reactive(new Map<number, string>())
  /** By `skuCode`, the counts that the rider has set and the server hasn't priced yet. */
  const newCounts = shallowReactive(new Map<string, number>())

  const lines = computed(() =>
    (answer.value?.goodsList ?? []).map((line) => ({
      ...line,
      quantity: newCounts.get(line.skuCode) ?? line.quantity,
    })),
  )
  const shopsWith = (isMeant: (line: ShopLine) => boolean) =>
    answer.value ? groupByShop(answer.value, lines.value.filter(isMeant), remarks) : []
  const goodsList = computed(() => shopsWith(isBuyable))
  const lowStockgoodsList = computed(() =>
    shopsWith((line) => !isBuyable(line) && !isInvalid(line)),
  )

  /** What the server is asked to price. */
  function questionOf({ address = addressInfo.value, coupons }: Wish): object {
    const shops = [...goodsList.value]
    if (!options.dropsShort) shops.push(...lowStockgoodsList.value)
    const shown = shops.flatMap(({ list }) => list)
    return {
      ...options.fields?.(goodsList.value),
      ...couponFields(goodsList.value, coupons),
      goodsList: (shown.length ? shown : openedWith).map(orderGoods),
      addressId: address?.addressId || undefined,
    }
  }

  const later = useLater()
  /** Has the order priced, with a change if there is one; false when that can't be had. */
  async function preview(change?: Wish, { quietly = false } = {}) {
    // The rider's own question is about to ask for all.
    if (quietly && later.waits()) return false
    later.cancel()
    const countsAsked = [...newCounts]
    const isPriced = await pricing.price(change, { quietly })
    // A newer question, which is still on its way, holds these counts too.
    if (isLoading.value) return isPriced
    // Priced after the login that the rider is led to.
    if (pricing.outdated.value === 'refused') return false
    // He wasn't told, so his counts stay for the next try.
    if (quietly && pricing.outdated.value) return false
    for (const [skuCode, count] of countsAsked) {
      const isSetAnew = newCounts.get(skuCode) !== count
      if (!isSetAnew) newCounts.delete(skuCode)
    }
    return isPriced
  }
  void preview()

  /** What was wrong with the count that was set last. */
  let fault: string | undefined
  /** Takes what a stepper reports; it is priced once the rider has paused. */
  function changeCount(line: ShopLine, value: number | string) {
    if (value === line.quantity) return
    const { count, notice } = checkCount(value, line.quantity, line.inventory)
    fault = notice
    if (notice) showToast(notice)
    if (notice === notANumber) return
    newCounts.set(line.skuCode, count)
    later(500, preview)
  }
  /** Ends the typing of a count. False while one isn't priced yet, which the rider is told. */
  function settleCounts() {
    fault = undefined
    // A stepper that was typed in reports now.
    hideKeyboard()
    if (later.waits() || (newCounts.size && !isLoading.value)) void preview()
    if (newCounts.size && !fault) showToast('正在计算订单金额，请稍候')
    return !newCounts.size && fault !== notANumber
  }

  function chooseCoupons(shopId: number, chosen: CouponData[]) {
    const chosenCodes = codesOf(chosen)
    const coupons: ChosenCoupons = new Map()
    // Until the rider has chosen any, the server has done so.
    const couponsBefore = pricing.wanted().coupons ?? couponsOf(goodsList.value)
    for (const [otherShopId, list] of couponsBefore) {
      // Another shop may hold the same coupon without being able to use it at present.
      const left = list.filter(({ couponCode = '' }) => !chosenCodes.includes(couponCode))
      coupons.set(otherShopId, left)
    }
    coupons.set(shopId, chosen)
    return preview({ coupons })
  }

  /** For the sheet with the coupons of a shop: its goods, its coupons, and what others use. */
  function couponChoice(shop: ShopData) {
    const goods = shop.list.map((line) => ({ ...orderGoods(line), goldCount: line.goldCount }))
    const others = goodsList.value.filter(({ shopId }) => shopId !== shop.shopId)
    const usedElsewhere = others.flatMap(({ couponList }) => codesOf(couponList))
    return [goods, shop.couponList, usedElsewhere] as const
  }

  /** The order itself; it names the rows of the cart that it takes. */
  function orderBody(cartRows: { skuCode: string; shoppingCarId?: number }[] = []) {
    const shops = goodsList.value
    return {
      addressId: addressInfo.value?.addressId,
      goodsList: shops.flatMap(({ list }) =>
        list.map((line) => ({
          ...orderGoods(line),
          shoppingCarId: cartRows.find(({ skuCode }) => skuCode === line.skuCode)?.shoppingCarId,
        })),
      ),
      userRemarkList: shops
        .filter(({ remark }) => remark)
        .map(({ shopId, remark }) => ({ shopId, userRemark: remark })),
      ...couponFields(shops, pricing.priced.value.coupons),
      ...options.fields?.(shops),
    }
  }

  return {
    answer,
    failed,
    isCurrent: pricing.isCurrent,
    goodsList,
    lowStockgoodsList,
    addressInfo,
    remarks,
    loading: computed(() => isLoading.value && !newCounts.size),
    isCounting: computed(() => newCounts.size > 0),
    preview,
    changeCount,
    settleCounts,
    chooseCoupons,
    couponChoice,
    /** Address and coupons of the rider's choice, also while they are still being priced. */
    wanted: pricing.wanted,
    orderBody,
  }
}

/** A line as the server takes it. */
const orderGoods = ({ skuCode, quantity, channelId }: OrderGoods) => ({
  skuCode,
  quantity,
  channelId,
})
