/** Fields without a choice are undefined. */
export interface TeamFilter {
  adcode: string
  /** The team leaves within so many days: 0 is today, empty any day. */
  days?: number | ''
  teamStatus?: number
}

const day = 86_400_000

/** The end of the last day, in ms. */
export const endOf = (days: number, now: number) =>
  new Date(now).setHours(23, 59, 59, 0) + days * day

export const startOptions: { name: string; days: number | '' }[] = [
  { name: '不限', days: '' },
  { name: '今天', days: 0 },
  { name: '明天', days: 1 },
  { name: '3天内', days: 2 },
  { name: '7天内', days: 6 },
  { name: '1个月内', days: 29 },
]
