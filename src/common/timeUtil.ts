/*
 * Turns times into the texts that the screens show, and dates of birth into ages. Numbers are
 * taken as milliseconds and texts as local date-times; both become a `Date` in `read`, which the
 * formatting functions share. "Today" comes from the platform's clock, not from `new Date()`.
 * `getAge` parses its date by itself, since it must refuse impossible ones.
 */
import { now } from '@/platform/clock'
import { followLink } from './open_link'

type Time = number | string

const two = (part: number) => String(part).padStart(2, '0')

/** Date-time texts are read as local time from their first 19 characters. */
function read(time?: Time) {
  // 0 and an empty text count as no time too and give the present.
  if (!time) return new Date(now())
  if (typeof time === 'number') return new Date(time)
  // "2024-03-05 08:09:10" becomes 2024, 3, 5, 8, 9, 10; `Date` counts months from 0, hence the 1
  // taken off below. Cutting at 19 drops fractions and a zone.
  const [year = 0, month = 1, ...rest] = time.slice(0, 19).split(/\D+/).map(Number)
  return new Date(year, month - 1, ...(rest as []))
}

function timeStamp(time?: Time, format = 'Y-m-d') {
  const date = read(time)
  const parts: Record<string, string> = {
    Y: String(date.getFullYear()).padStart(4, '0'),
    m: two(date.getMonth() + 1),
    d: two(date.getDate()),
    H: two(date.getHours()),
    i: two(date.getMinutes()),
    s: two(date.getSeconds()),
  }
  // One pass over the format, so digits put in aren't replaced again; each of these letters in it
  // is taken as a placeholder.
  return format.replace(/[YmdHis]/g, (letter) => parts[letter]!)
}

const sameMonth = (a: Date, b: Date) =>
  a.getFullYear() === b.getFullYear() && a.getMonth() === b.getMonth()

function handleTimeCustom(time: Time) {
  const date = read(time)
  const today = new Date(now())
  const [hour, minute] = [two(date.getHours()), two(date.getMinutes())]
  const day = `${date.getMonth() + 1}月${date.getDate()}日`
  if (!sameMonth(date, today)) return `${date.getFullYear()}年${day} ${hour}:${minute}`
  return date.getDate() === today.getDate() ? `${hour}:${minute}` : `${day} ${hour}时${minute}`
}

function handleTimeCustomCN(time: Time) {
  const date = read(time)
  const today = new Date(now())
  const passed = today.getTime() - date.getTime()
  if (sameMonth(date, today)) {
    const minutes = Math.floor(passed / 60_000)
    const days = today.getDate() - date.getDate()
    if (days === 1) return '昨天'
    if (days === 0) {
      if (minutes <= 0) return '刚刚'
      // 60 minutes still read "60分钟前", 61 become "1小时前".
      return minutes <= 60 ? `${minutes}分钟前` : `${Math.floor(minutes / 60)}小时前`
    }
  }
  // Begun days count as whole: 2 days and 1 hour give "3天前", 3 days and 1 hour give 4 and so the
  // full date.
  const days = Math.ceil(Math.abs(passed) / 86_400_000)
  return days > 3 ? timeStamp(time, 'Y-m-d H:i:s') : `${days}天前`
}

function timeToDate(time: string) {
  const date = read(time)
  const day = `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日`
  return `${day} ${date.getHours()}时${date.getMinutes()}分`
}

/** Whole years, or what is wrong with the date of birth. */
function getAge(birth: string): number | string {
  const [year = NaN, month = NaN, day = NaN] = birth.split('-').map(Number)
  const date = new Date(year, month - 1, day)
  // `Date` rolls 31 April over to 1 May, so a part that comes back changed betrays a day that
  // doesn't exist; missing parts are NaN and fail here as well.
  if (date.getFullYear() !== year || date.getMonth() !== month - 1 || date.getDate() !== day)
    return '输入的日期格式错误！'
  const today = new Date(now())
  const years = today.getFullYear() - year
  if (years === 0) return 0
  if (years < 0) return '出生日期晚于今天，数据有误'
  const months = today.getMonth() + 1 - month
  // Before this year's birthday one year is taken off: born 2000-05-20, on 2024-05-19 the age is
  // 23.
  return months < 0 || (months === 0 && today.getDate() < day) ? years - 1 : years
}

export const timeUtil = {
  checkPhone: (text: string) => /^\d.{10}$/s.test(text),
  jumpUrl: followLink,
  timeStamp,
  handleTimeCustom,
  handleTimeCustomCN,
  timeToDate,
  getAge,
}
