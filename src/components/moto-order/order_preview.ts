import { computed, reactive, shallowReactive } from 'vue'
import { useLater } from '@/common/timing/later'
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
import { usePriced, type Outcome } from './priced'

/** Choices of the rider, apart from counts and remarks. */
interface Wish {
  address?: ChosenAddress
  coupons?: ChosenCoupons
}

interface Options {
  address?: ChosenAddress
  /** The rider's choice in a former view of the order. */
  coupons?: ChosenCoupons
  /** Sent with the order and each time that it is priced. */
  fields?: (shops: ShopData[]) => object
  /** Goods short of stock are left out after the first pricing. */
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

  /** The body of a request for prices. */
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
  /** Prices the order, with a change if there is one, and with the new counts. */
  async function preview(change?: Wish, { quietly = false } = {}): Promise<Outcome> {
    // The rider's own change is about to be priced, with everything else.
    if (quietly && later.waits()) return 'overtaken'
    later.cancel()
    const countsAsked = [...newCounts]
    const outcome = await pricing.price(change, { quietly })
    // The next request has these counts too.
    if (outcome === 'overtaken' || outcome === 'waits') return outcome
    for (const [skuCode, count] of countsAsked) {
      const isSetAnew = newCounts.get(skuCode) !== count
      if (!isSetAnew) newCounts.delete(skuCode)
    }
    return outcome
  }
  void preview()

  /** The notice about the last count that was set. */
  let fault: string | undefined
  /** Takes a new count from a stepper; it is priced once the rider has paused. */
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
    // Makes a stepper report the count that was typed into it.
    hideKeyboard()
    if (later.waits() || (newCounts.size && !isLoading.value)) void preview()
    if (newCounts.size && !fault) showToast('正在计算订单金额，请稍候')
    return !newCounts.size && fault !== notANumber
  }

  function chooseCoupons(shopId: number, chosen: CouponData[]) {
    const chosenCodes = codesOf(chosen)
    const coupons: ChosenCoupons = new Map()
    // Until the rider has chosen any coupons, the server's choice counts.
    const couponsBefore = pricing.wanted().coupons ?? couponsOf(goodsList.value)
    for (const [otherShopId, list] of couponsBefore) {
      // Another shop may hold the same coupon without being able to use it at present.
      const left = list.filter(({ couponCode = '' }) => !chosenCodes.includes(couponCode))
      coupons.set(otherShopId, left)
    }
    coupons.set(shopId, chosen)
    return preview({ coupons })
  }

  /** The data for a shop's coupon sheet: its goods, its coupons, and those that other shops use. */
  function couponChoice(shop: ShopData) {
    const goods = shop.list.map((line) => ({ ...orderGoods(line), goldCount: line.goldCount }))
    const others = goodsList.value.filter(({ shopId }) => shopId !== shop.shopId)
    const usedElsewhere = others.flatMap(({ couponList }) => codesOf(couponList))
    return [goods, shop.couponList, usedElsewhere] as const
  }

  /** The body of the order, with the ids of the cart's rows. */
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
