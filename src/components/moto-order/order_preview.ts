import { computed, reactive, shallowRef } from 'vue'
import { useLater } from '@/common/later'
import { hideKeyboard } from '@/platform/keyboard'
import { showToast } from '@/runtime'
import type { CouponData } from '@/types/goods'
import type { OrderGoods, OrderPreviewGoods, OrderPreviewShop } from '@/types/order'
import { settleCount } from './order_count'
import { usePriced } from './priced'

export type ShopLine = OrderPreviewGoods

/** What is ordered from one shop. */
export interface ShopData extends OrderPreviewShop {
  remark: string
  couponList: CouponData[]
  list: ShopLine[]
}

/** What the rider may change, apart from counts and remarks. */
interface Wish {
  addressId?: number
  /** By shop; the server chooses until the rider has done so. */
  coupons?: Map<number, CouponData[]>
}

const orderGoods = ({ skuCode, quantity, channelId }: OrderGoods) => ({
  skuCode,
  quantity,
  channelId,
})
const codesOf = (list: CouponData[]) => list.flatMap(({ couponCode }) => couponCode ?? [])

interface Manners {
  addressId?: number
  /** Goes along with every question, told what is ordered so far. */
  fields?: (shops: ShopData[]) => object
  /** Goods short of stock are asked for once only. */
  dropsShort?: boolean
}

/** Goods before they are ordered, by shop, as the server prices them. */
export function useOrderPreview(first: OrderGoods[], manners: Manners = {}) {
  const remarks = reactive(new Map<number, string>())
  /** Counts that the rider has set, until they are priced. */
  const counted = shallowRef(new Map<string, number>())

  function bodyOf({ addressId = addressInfo.value?.addressId, coupons }: Wish): object {
    const shown = lines()
    return {
      ...manners.fields?.(goodsList.value),
      ...couponFields(coupons),
      goodsList: (shown.length ? shown : first).map(orderGoods),
      ...(addressId && { addressId }),
    }
  }
  const order = usePriced<Wish>({ addressId: manners.addressId }, bodyOf)
  const { data: answer, isLoading, failed, priced, price } = order

  function shopBlocks(isGood: boolean) {
    const { shopList = [], goodsList = [], couponList = [] } = answer.value ?? {}
    return shopList.flatMap((shop): ShopData[] => {
      const list = goodsList
        .filter(
          ({ shopId, status }) =>
            shopId === shop.shopId && status !== 4 && (status === 1) === isGood,
        )
        .map((line) => ({ ...line, quantity: counted.value.get(line.skuCode) ?? line.quantity }))
      const ofShop = couponList?.filter(({ shopId }) => shopId === shop.shopId) ?? []
      const remark = remarks.get(shop.shopId) ?? ''
      return list.length ? [{ ...shop, remark, couponList: ofShop, list }] : []
    })
  }
  const goodsList = computed(() => shopBlocks(true))
  const lowStockgoodsList = computed(() => shopBlocks(false))
  const lines = () =>
    [...goodsList.value, ...(manners.dropsShort ? [] : lowStockgoodsList.value)].flatMap(
      ({ list }) => list,
    )
  const addressInfo = computed(() => answer.value?.address ?? undefined)

  /** Coupons as the server takes them: all that the rider has chosen, whether they fit now or not. */
  function couponFields(coupons: Wish['coupons']) {
    const couponList = goodsList.value.flatMap(({ shopId }) => {
      const chosen = coupons?.get(shopId)
      return chosen?.length ? { shopId, couponCodeList: codesOf(chosen) } : []
    })
    return { isAutoUseCoupon: !coupons, ...(couponList.length && { couponList }) }
  }

  const later = useLater()
  async function preview(change?: Wish) {
    later.cancel()
    const asked = counted.value
    const isPriced = await price(change)
    // The rider may have counted on, or changed something else that is priced by now.
    const isOpen = ([code, count]: [string, number]) => isLoading.value || asked.get(code) !== count
    counted.value = new Map([...counted.value].filter(isOpen))
    return isPriced
  }
  void preview()

  let edits = 0
  /** Takes what a stepper reports; it is priced once the rider has paused. */
  function changeCount(line: ShopLine, value: number | string) {
    if (value === line.quantity) return
    edits++
    const { count, notice } = settleCount(value, line.quantity, line.inventory)
    if (notice) showToast(notice)
    if (notice === '请输入数字') return
    counted.value = new Map(counted.value).set(line.skuCode, count)
    later(500, preview)
  }
  /** False while a count isn't priced yet: the rider sees first what it costs. */
  function isSettled() {
    const before = edits
    // A count that is being typed counts too.
    hideKeyboard()
    if (later.waits()) void preview()
    return edits === before && !counted.value.size
  }

  function chooseCoupons(shopId: number, list: CouponData[]) {
    const codes = codesOf(list)
    const shown = goodsList.value.map((shop) => [shop.shopId, shop.couponList] as const)
    // A coupon that another shop can't use at present is free.
    const others = [...(order.wanted().coupons ?? shown)].map(
      ([shop, chosen]) =>
        [shop, chosen.filter(({ couponCode = '' }) => !codes.includes(couponCode))] as const,
    )
    return preview({ coupons: new Map([...others, [shopId, list]]) })
  }

  /** What the sheet with the coupons of a shop must know. */
  const couponChoice = (shop: ShopData) =>
    [
      shop.list.map(({ goldCount, ...line }) => ({ ...orderGoods(line), goldCount })),
      shop.couponList,
      goodsList.value.flatMap(({ shopId, couponList }) =>
        shopId === shop.shopId ? [] : codesOf(couponList),
      ),
    ] as const

  /** The order itself; it names the rows of the cart that it takes. */
  function orderBody(cartRows: { skuCode: string; shoppingCarId?: number }[] = []) {
    const cartRowOf = (code: string) =>
      cartRows.find(({ skuCode }) => skuCode === code)?.shoppingCarId
    return {
      addressId: addressInfo.value?.addressId,
      goodsList: goodsList.value.flatMap(({ list }) =>
        list.map((line) => ({ ...orderGoods(line), shoppingCarId: cartRowOf(line.skuCode) })),
      ),
      userRemarkList: goodsList.value.flatMap(({ shopId, remark }) =>
        remark ? { shopId, userRemark: remark } : [],
      ),
      ...couponFields(priced.value.coupons),
    }
  }

  return {
    answer,
    failed,
    goodsList,
    lowStockgoodsList,
    addressInfo,
    remarks,
    loading: computed(() => isLoading.value && !counted.value.size),
    isCounting: computed(() => counted.value.size > 0),
    preview,
    changeCount,
    isSettled,
    chooseCoupons,
    couponChoice,
    orderBody,
  }
}
