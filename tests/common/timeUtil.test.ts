/*
 * Checks the wording of times, the age and the phone check of timeUtil against a clock that stands
 * at 20 May 2026, 15:30 local time. The expected labels hold for that moment only.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { timeUtil } from '@/common/timeUtil'

// Months count from 0, so 4 is May.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 4, 20, 15, 30, 0) }))
afterEach(() => void vi.useRealTimers())

// Sixty minutes are still given in minutes, 61 as an hour. Yesterday goes by the calendar: 23:59
// is less than 16 hours ago. Exactly three days still count as days, a minute more gives the full
// date.
test.each([
  ['2026-05-20 15:29:30', '刚刚'],
  ['2026-05-20 15:25:00', '5分钟前'],
  ['2026-05-20 14:30:00', '60分钟前'],
  ['2026-05-20 14:29:00', '1小时前'],
  ['2026-05-19 23:59:00', '昨天'],
  ['2026-05-17 15:30:00', '3天前'],
  ['2026-05-17 15:29:00', '2026-05-17 15:29:00'],
])('%s was %s', (time, label) => {
  expect(timeUtil.handleTimeCustomCN(time)).toBe(label)
  expect(timeUtil.handleTimeCustomCN(new Date(time).getTime())).toBe(label)
})

test.each([
  ['2026-05-20 09:05:00', '09:05'],
  ['2026-05-02 09:05:00', '5月2日 09时05'],
  ['2025-05-20 09:05:00', '2025年5月20日 09:05'],
])('%s is labelled %s', (time, label) => expect(timeUtil.handleTimeCustom(time)).toBe(label))

// The birthday itself counts: born on 20 May he is 26 today, born on the 21st still 25. A 30
// February is refused instead of rolling over into March.
test.each([
  ['2000-05-20', 26],
  ['2000-05-21', 25],
  ['2000-06-01', 25],
  ['2026-12-31', 0],
  ['2027-01-01', '出生日期晚于今天，数据有误'],
  ['2001-02-30', '输入的日期格式错误！'],
  ['soon', '输入的日期格式错误！'],
])('born %s: %s', (birth, age) => expect(timeUtil.getAge(birth)).toBe(age))

test.each([
  ['13800000001', true],
  ['1380000000x', true],
  ['1380000000', false],
  ['x3800000001', false],
])('phone number %s: %s', (text, good) => expect(timeUtil.checkPhone(text)).toBe(good))

test('times are written out', () => {
  expect(timeUtil.timeStamp()).toBe('2026-05-20')
  expect(timeUtil.timeStamp('2026-01-02 03:04:05.678', 'H:i:s d/m/Y')).toBe('03:04:05 02/01/2026')
  expect(timeUtil.timeToDate('2026-01-02 03:04:05')).toBe('2026年1月2日 3时4分')
})
