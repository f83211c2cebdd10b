import { computed, reactive, ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { on, showToast } from '@/runtime'
import type { CouponData } from '@/types/goods'
import type { OrderGoods, OrderPreview, OrderPreviewGoods, OrderPreviewShop } from '@/types/order'
import { settleCount } from './order_count'

export type ShopLine = OrderPreviewGoods

/** What is ordered from one shop. */
export interface ShopData extends OrderPreviewShop {
  remark: string
  couponList: CouponData[]
  list: ShopLine[]
}

/** Of an order that isn't placed yet: what the rider may change, apart from its remarks. */
interface Wish {
  goodsList: OrderGoods[]
  addressId?: number
  /** By shop; the server chooses until the rider has done so. */
  coupons?: Map<number, CouponData[]>
}

const orderGoods = ({ skuCode, quantity, channelId }: OrderGoods) => ({
  ...{ skuCode, quantity, channelId },
})
const codesOf = (list: CouponData[]) => list.flatMap(({ couponCode }) => couponCode ?? [])

interface Manners {
  addressId?: number
  /** Goes along with every question, told what is ordered so far. */
  fields?: (shops: ShopData[]) => object
  /** Goods short of stock are asked for once only. */
  dropsShort?: boolean
}

/**
 * An order as the server prices it. Every change is priced before it shows: what is ordered is
 * always what the last good answer has priced.
 */
export function useOrderPreview(first: OrderGoods[], manners: Manners = {}) {
  const answer = shallowRef<OrderPreview>()
  let priced: Wish = { goodsList: first.map(orderGoods) }
  const remarks = reactive(new Map<number, string>())

  const loading = ref(false)
  /** Nothing has come yet, good or bad. */
  const pageLoading = ref(true)
  /** Lines with the counts that the rider has set, until they are priced. */
  const counted = shallowRef<ShopLine[]>([])
  const isSame = (line: ShopLine) => (other: ShopLine) => other.skuCode === line.skuCode
  /** Grows with everything that a rider does to a count. */
  const edits = ref(0)

  function shopBlocks(isGood: boolean) {
    const { shopList = [], goodsList = [], couponList = [] } = answer.value ?? {}
    return shopList.flatMap((shop): ShopData[] => {
      const list = goodsList
        .filter(
          ({ shopId, status }) =>
            shopId === shop.shopId && status !== 4 && (status === 1) === isGood,
        )
        .map((line) => counted.value.find(isSame(line)) ?? line)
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

  /** Coupons as the server takes them. */
  function couponFields(coupons?: Map<number, CouponData[]>) {
    const couponList = [...(coupons ?? [])].flatMap(([shopId, list]) =>
      list.length ? { shopId, couponCodeList: codesOf(list) } : [],
    )
    return { isAutoUseCoupon: !coupons, ...(couponList.length && { couponList }) }
  }
  const shownCoupons = () =>
    new Map(goodsList.value.map(({ shopId, couponList }) => [shopId, couponList]))

  let turn = 0
  /** Prices the order with a change; false when the server doesn't, and all stays as it was. */
  async function preview(change: Partial<Wish> = {}) {
    const mine = ++turn
    const shown = lines()
    const wish: Wish = {
      ...priced,
      ...(shown.length && { goodsList: shown.map(orderGoods) }),
      addressId: addressInfo.value?.addressId ?? manners.addressId,
      coupons: priced.coupons && shownCoupons(),
      ...change,
    }
    loading.value = true
    const { addressId, coupons } = wish
    const found = await $openApi.motorOrder
      .confirmOrder({
        ...manners.fields?.(goodsList.value),
        ...couponFields(coupons),
        goodsList: wish.goodsList,
        ...(addressId && { addressId }),
      })
      .catch(() => undefined)
    // Only the latest question counts.
    if (mine !== turn) return true
    loading.value = pageLoading.value = false
    counted.value = []
    if (found?.code !== 200) {
      showRefusal(found, '获取订单信息失败')
      return false
    }
    priced = wish
    answer.value = found.data
    return true
  }
  void preview()
  on('login', () => answer.value || preview())

  /** Takes what a stepper reports. */
  function changeCount(line: ShopLine, value: number | string) {
    if (value === line.quantity) return
    edits.value++
    const { count, notice } = settleCount(value, line.quantity, line.inventory)
    if (notice) showToast(notice)
    if (notice === '请输入数字') return
    const others = counted.value.filter((other) => !isSame(line)(other))
    counted.value = [...others, { ...line, quantity: count }]
    void preview()
  }

  const chooseCoupons = (shopId: number, list: CouponData[]) =>
    preview({ coupons: shownCoupons().set(shopId, list) })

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
      ...couponFields(priced.coupons && shownCoupons()),
    }
  }

  return {
    ...{ answer, goodsList, lowStockgoodsList, addressInfo, remarks },
    ...{
      loading,
      pageLoading,
      edits,
      preview,
      changeCount,
      chooseCoupons,
      couponChoice,
      orderBody,
    },
  }
}
