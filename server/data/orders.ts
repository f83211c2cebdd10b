import { goods } from './goods'

export interface Order {
  orderNumber: string
  owner: string
  /** 1 to be paid, 2 to be sent, 3 sent, 4 done, 5 closed, 6 in after-sale. */
  status: number
  /** Style, size and how many. */
  lines: [itemCode: string, size: string, count: number][]
  days: number
}

const codes = goods.map(({ itemCode }) => itemCode)

/** rider has 14: one of three lines, some without sizes. */
export const orders: Order[] = Array.from({ length: 14 }, (_, i) => ({
  orderNumber: `2026${String(110_001 + i)}`,
  owner: 'rider',
  status: 1 + (i % 6),
  lines: (i === 1 ? [3, 7, 11] : [i * 2]).map((n) => [
    codes[n % codes.length]!,
    n % 3 ? 'XL' : '',
    1 + (n % 2),
  ]),
  days: i * 3,
}))
