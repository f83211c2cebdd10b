import { now } from '@/platform/clock'
/** For each unit the greatest age it is used for, its length (both in seconds), and its name. */
const units = [
  [3600, 60, '分钟前'],
  [86_400, 3600, '小时前'],
  [172_800, 86_400, '天前'],
] as const

/** When the last message of a conversation was written; `lastTime` is in seconds. */
export function lastTimeText(lastTime?: number) {
  if (!lastTime) return ''
  const age = now() / 1000 - lastTime
  if (age < 60) return '刚刚'
  for (const [limit, unit, name] of units) if (age < limit) return `${Math.ceil(age / unit)}${name}`
  const date = new Date(lastTime * 1000)
  const day = `${date.getMonth() + 1}-${date.getDate()}`
  const year = date.getFullYear()
  return year === new Date(now()).getFullYear() ? day : `${year}-${day}`
}
