/** Fields without a choice are undefined. */
export interface TeamFilter {
  adcode: string
  /** ms; empty for any time. */
  endTime?: number | ''
  teamStatus?: number
}

const day = 86_400_000

/** Until when a team may leave: by the end of that day. */
export function startOptions(now: Date) {
  const today = new Date(now).setHours(23, 59, 59, 0)
  return [
    { name: '不限', value: '' as const },
    { name: '今天', value: today },
    { name: '明天', value: today + day },
    { name: '3天内', value: today + 2 * day },
    { name: '7天内', value: today + 6 * day },
    { name: '1个月内', value: today + 29 * day },
  ]
}
