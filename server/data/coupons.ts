/** An offer, or what a rider holds of it. */
export interface Coupon {
  couponId: number
  /** 1 over an amount, 2 on any amount, 3 percentage, 4 exchange. */
  couponType: number
  discount: number
  withPrice?: number
  couponTitle: string
  couponDesc: string
  validStartTimeStr?: string
  validEndTimeStr?: string
  /** Can be spent on this alone. */
  itemCode?: string
  /** Offered on the page of this product. */
  spuCode?: string
}

const kinds: [couponType: number, discount: number, title: string, withPrice?: number][] = [
  [1, 20, '满减券', 199],
  [2, 5, '无门槛券'],
  [3, 15, '折扣券'],
  [4, 0, '清洁套装兑换券'],
  [1, 80, '装备节满减券', 599],
]
const day = (offset: number) =>
  new Date(Date.now() + offset * 86_400_000).toISOString().slice(0, 10) + ' 23:59:59'

const series = (from: number, count: number, more?: (i: number) => Partial<Coupon>) =>
  Array.from({ length: count }, (_, i): Coupon => {
    const [couponType, discount, couponTitle, withPrice] = kinds[i % kinds.length]
    return {
      couponId: from + i,
      couponType,
      discount,
      withPrice,
      couponTitle,
      couponDesc: withPrice ? `商城订单满${withPrice}元可用，不与其他优惠同享` : '全场可用',
      validStartTimeStr: day(-3),
      validEndTimeStr: i % 5 === 2 ? undefined : day(9 + i),
      ...more?.(i),
    }
  })

/** On two product pages, in the centre, and those that only reach riders in other ways. */
export const coupons = [
  ...series(100_101, 7, () => ({ spuCode: 'SPU91000', itemCode: 'A91001' })),
  ...series(100_201, 23, () => ({ spuCode: 'SPU92000' })),
  ...series(100_301, 25, (i) => (i % 4 === 1 ? { itemCode: 'A91001' } : {})),
  ...series(100_401, 28, (i) => ({ itemCode: i % 6 === 1 ? 'C92001' : undefined })),
]
export const isInCentre = ({ couponId }: Coupon) => couponId > 100_300 && couponId < 100_400

/** What riders hold, "rider 100401": 1 usable, 2 used, 4 expired. */
export const heldCoupons = new Map([
  ...coupons
    .slice(-28)
    .map(({ couponId }, i): [string, number] => [
      `rider ${couponId}`,
      { 25: 2, 26: 4, 27: 2 }[i] ?? 1,
    ]),
  ['rider 100202', 1] as [string, number],
  ['rider 100203', 2] as [string, number],
  ['rider 100303', 2] as [string, number],
])
