/*
 * Builds the sample after-sales cases, so that the steps and outcomes of a return or refund each
 * have a record to show. Each case states only what is special about it, and afterSale fills in
 * the rest from the order's number. Times are counted from the moment the module loads, so the
 * cases look equally recent after each start.
 */
import { everywhere, orderNumber, type Parcel, way } from './orders'
import { pictures } from './pictures'

export interface AfterSale {
  serviceNumber: string
  owner: string
  orderNumber: string
  orderSubId: number
  status: string
  type: string
  reason: string
  desc: string
  images: string[]
  appliedAt: number
  /** When it was closed, refused or refunded. */
  endedAt?: number
  rejectRemark?: string
  /** Deadline of the present step: a moment, or how long after somebody first looks. */
  until?: number
  coupons?: number
  gold?: number
  payChannel?: string
  userExpress?: AfterSaleParcel
  shopExpress?: AfterSaleParcel
  /** Filed while the server runs: the shop goes on with it whenever the rider looks again. */
  isNew?: boolean
  seen?: string
}

export interface AfterSaleParcel {
  expressId: number
  expressNo: string
  companyCode: string
  trace: Parcel['trace']
}

const minute = 60_000
const day = 1440 * minute
const now = Date.now()

/**
 * The tracking number wraps the id: 105_001 gives TH10500188.
 */
const express = (
  expressId: number,
  companyCode = 'SF',
  trace: Parcel['trace'] = way,
): AfterSaleParcel => ({ expressId, expressNo: `TH${expressId}88`, companyCode, trace })

/**
 * A duration of 3064 minutes, not a moment; `until` takes either, whereas `now - day` in the cases
 * is a deadline already past.
 */
const soon = 2 * day + 184 * minute

/** Of the first line of order 161 and on. */
const cases: Partial<AfterSale>[] = [
  { status: 'WAIT_SELLER_AGREE', until: soon, images: pictures('g1 g3 s4 g2 s5') },
  { status: 'WAIT_SELLER_AGREE', type: 'NO_EXPRESS_ONLY_REFUND', desc: '' },
  { status: 'SELLER_DISAGREE', rejectRemark: '吊牌已拆，影响二次销售', endedAt: now - day },
  { status: 'WAIT_BUYER_RETURN_GOODS', until: soon },
  {
    status: 'WAIT_SELLER_CONFIRM_GOODS',
    until: now - day,
    userExpress: express(105_001, 'SF', everywhere),
  },
  {
    status: 'SELLER_REFUSE_BUYER',
    rejectRemark: '头盔有明显磕碰',
    userExpress: express(105_002, 'LAMA'),
  },
  {
    status: 'WAIT_SELLER_DELIVER_GOODS',
    rejectRemark: '',
    until: 184 * minute,
    userExpress: express(105_003),
    shopExpress: express(105_004, 'YTO'),
  },
  { status: 'SUCCESS', endedAt: now - day, coupons: 1, gold: 50, userExpress: express(105_005) },
  { status: 'CLOSED', endedAt: now - 2 * day, desc: '', images: pictures('g1') },
  { status: 'WAIT_SELLER_CONFIRM_GOODS' },
]

/**
 * For n = 161 the sub-order is 501_610 and the application lies three days back plus 161 minutes.
 * The remainder by 1000 matters for 10_112: that many minutes exceed seven days and would put it
 * in the future. `more` comes last, so even an empty desc replaces the default.
 */
const afterSale = (n: number, more: Partial<AfterSale>): AfterSale => ({
  serviceNumber: `SH1790000000000100${n}`,
  owner: 'rider',
  orderNumber: orderNumber(n),
  orderSubId: 500_000 + n * 10,
  status: '',
  type: 'REFUND_RETURN',
  reason: '尺寸不合适',
  desc: '按尺码表买的，实际偏小一码，手臂抬不起来，想退掉换大一号',
  images: [],
  appliedAt: now - 3 * day + (n % 1000) * minute,
  payChannel: 'ALI_PAY',
  ...more,
})

/**
 * The cases take orders 161 to 170 by position, so inserting one in the middle moves those after
 * it to other orders.
 */
export const afterSales = [
  ...cases.map((more, i) => afterSale(161 + i, more)),
  afterSale(151, { status: 'SUCCESS', endedAt: now - day, payChannel: 'WX_PAY' }),
  afterSale(10_111, { status: 'WAIT_SELLER_AGREE', until: soon }),
  afterSale(10_112, { status: 'SUCCESS', endedAt: now - day }),
]
