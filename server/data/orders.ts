import { type Address, addresses } from './addresses'
import { shops } from './cart'
import { skus } from './skus'

export interface OrderLine {
  orderSubId: number
  itemCode: string
  size: string
  count: number
  /** Of one piece, in yuan. */
  price: number
  /** Of what was bought here: the stock that comes back when the order closes. */
  skuCode?: string
  reviewed?: boolean
  /** What after-sale gives back; without it what was paid. */
  refund?: number
}

export interface Parcel {
  /** None: all lines of the order. */
  orderSubIds: number[]
  company: string
  mailNo: string
  /** Newest first: state, what happened. */
  trace: [state: string, desc: string][]
}

export interface Order {
  orderNumber: string
  owner: string
  /** 1 to be paid, 2 to be sent, 3 sent, 4 done, 5 closed; after-sale cases make it 6. */
  status: number
  /** 2 is a service at a store. */
  type?: 1 | 2
  shopId: number
  lines: OrderLine[]
  createdAt: number
  address?: Omit<Address, 'owner' | 'isDefault'>
  remark?: string

  /** Amounts in yuan, on top of the lines: freight, what customer service changed, reductions. */
  freight?: number
  updatePrice?: number
  coupon?: number
  gold?: number
  goldPrice?: number

  /** ALI_PAY and WX_PAY without it. */
  payChannels?: string[]
  payChannel?: string
  /** Under this number all orders of one purchase are paid together. */
  purchase?: string
  /** Its payment names the purchase alone. */
  isUnnamed?: boolean
  /** Keys of `heldCoupons` that it has used. */
  coupons?: string[]
  paidAt?: number
  sentAt?: number
  doneAt?: number
  /** Moments, or how long after somebody first looks at the order. */
  payUntil?: number
  receivedAt?: number
  /** When it should be sent, as people say it. */
  sendBy?: string
  parcels?: Parcel[]
  /** Of a service: 6 once its record can be read. */
  workOrderStatus?: number
  workOrderNumber?: string
  service?: ServiceWork
}

/** What a store does to a vehicle. */
export interface ServiceWork {
  serviceShopId: number
  modelId: number
  appointment?: string
  /** Yuan for the work alone. */
  labour: number
}

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour
const now = Date.now()

const base = 1_790_000_000_000_100_000n
export const orderNumber = (n: number) => String(base + BigInt(n))

/** "B100001 M 3; H0052" */
const linesOf = (n: number, text: string) =>
  text.split('; ').map((line, i): OrderLine => {
    const [itemCode, size = '', count = '1'] = line.split(' ')
    const sku = skus.find((s) => s.itemCode === itemCode && s.size === size.replace('-', ''))
    return {
      orderSubId: 500_000 + n * 10 + i,
      itemCode,
      size: size.replace('-', ''),
      count: Number(count),
      price: Number(sku?.price ?? 0),
    }
  })

/** Paid, sent and received a day after each other. */
export function order(n: number, status: number, lines: string, more: Partial<Order> = {}): Order {
  const createdAt = now - (status === 1 ? (n % 100) * minute : ((n % 100) / 4 + 2 + status) * day)
  const isPaid = status > 1 && status < 5
  return {
    orderNumber: orderNumber(n),
    owner: 'rider',
    status,
    shopId: shops[n % 2].shopId,
    lines: linesOf(n, lines),
    createdAt,
    address: addresses[0],
    ...(isPaid && { payChannel: 'ALI_PAY', paidAt: createdAt + 5 * minute }),
    ...(status > 2 && isPaid && { sentAt: createdAt + day }),
    ...(status === 4 && { doneAt: createdAt + 3 * day }),
    ...more,
  }
}

export const parcel = (
  company: string,
  mailNo: string,
  trace: Parcel['trace'],
  ...orderSubIds: number[]
): Parcel => ({ orderSubIds, company, mailNo, trace })

export const way: Parcel['trace'] = [
  ['DELIVERING', '【杭州市】快递员正在派送，电话 13800009999'],
  ['TRANSPORT', '【杭州市】快件已到达转运中心'],
  ['ACCEPT', '【成都市】快递员已揽收'],
]
export const arrived: Parcel['trace'] = [['SIGN', '已签收，感谢使用'], ...way]

/** All states of a parcel, and one that nobody knows. */
export const everywhere = (
  'CANCEL_ORDER DAMAGE RETURN ISSUE RETENTION DELIVER_ABNORMAL REFUSE_SIGN FAILED RETURN_SIGN ' +
  'STA_SIGN AGENT_SIGN STA_INBOUND ARRIVE_CITY SEND_ON SIGN DELIVERING TRANSPORT ACCEPT ' +
  'WAIT_ACCEPT LOST_IN_SPACE'
)
  .split(' ')
  .map((state, i): [string, string] => [state, `第 ${20 - i} 条记录`])

const special = [
  order(101, 1, 'B100001 M 3', {
    payUntil: 25 * minute,
    freight: 15.5,
    coupon: 20,
    updatePrice: -10,
    gold: 320,
    goldPrice: 3.2,
    address: addresses[1],
    remark: '请发顺丰，周末不在家',
  }),
  order(102, 1, 'A91001 S 1; C92001', { payUntil: 90_000 }),
  order(103, 1, 'C92003', { payUntil: now - hour }),
  order(104, 1, 'E100002 - 2', { payUntil: 3 * hour, payChannels: ['WX_PAY'] }),
  order(105, 1, 'H100008', { payUntil: day, payChannels: ['ALI_PAY'], isUnnamed: true }),
  order(111, 2, 'B100001 M 1; C92001', { sendBy: '48小时内' }),
  order(112, 2, 'C92004 - 2'),
  order(121, 3, 'A91001 L 1', {
    receivedAt: 2 * day + 5 * hour,
    parcels: [parcel('SF', 'SF1390000000121', way)],
  }),
  order(122, 3, 'A91001 S 1; C92001; H100008 - 3', {
    parcels: [
      parcel('YTO', 'YT9000000000001', arrived, 501_220),
      parcel('JD', 'JD00000000000002', [], 501_221),
      parcel('ZTO', '78900000000003', everywhere, 501_222),
    ],
  }),
  order(131, 4, 'A91001 M 1; C92001 - 2; E100002', {
    parcels: [parcel('SF', 'SF1390000000131', arrived)],
  }),
  order(132, 4, 'H100008', { coupon: 58, parcels: [parcel('EMS', '1100000000132', arrived)] }),
  order(141, 5, 'C92005'),
  order(142, 5, 'B100001 L 1', { paidAt: now - 5 * day, payChannel: 'WX_PAY' }),
  order(151, 3, 'B100001 L 1; C92001', { parcels: [parcel('SF', 'SF1390000000151', arrived)] }),
  ...Array.from({ length: 10 }, (_, i) =>
    order(161 + i, 3, i % 2 ? 'B100001 L 2' : 'A91001 S 1', {
      parcels: [parcel('SF', `SF1390000000${161 + i}`, arrived)],
    }),
  ),
  order(201, 1, 'H0101; H0052', { type: 2, payUntil: 30 * minute }),
  order(202, 3, 'H0052', { type: 2 }),
  order(203, 4, 'H0052; H0101', {
    type: 2,
    workOrderStatus: 6,
    workOrderNumber: '110302',
  }),
]
special[5].lines[0].refund = 0.1
special[5].lines[1].refund = 0.2
special[9].lines[1].reviewed = true

const goods = ['C92001', 'A91002 L 1', 'C92006 - 2', 'H94001', 'C92008; C92009', 'M93001']

/** Older ones, a page and more for each tab. */
const older = Array.from({ length: 36 }, (_, i) =>
  order(301 + i, 2 + (i % 3), goods[i % goods.length], {
    ...(i % 3 && { parcels: [parcel('YUNDA', `4300000000${301 + i}`, i % 3 > 1 ? arrived : way)] }),
  }),
)

/** A workshop orders all the time, and 50 orders wait for its payment. */
const many = Array.from({ length: 300 }, (_, i) =>
  order(2001 + i, i % 6 ? 2 + (i % 4) : 1, goods[i % goods.length], {
    owner: 'workshop',
    ...(i % 6 === 0 && { payUntil: 30 * minute + i * 1000 }),
  }),
)

export const orders = [...special, ...older, ...many]
