import { beforeEach, expect, test, vi } from 'vitest'
import { followServerClock, now } from '@/platform/clock'

const hour = 3_600_000
const start = Date.parse('2026-05-20T08:00:00Z')
beforeEach(() => void vi.useFakeTimers({ now: start }))

/** An answer that was written at a moment of the server's and under way for some ms. */
function hear(written: number, took = 0) {
  const sent = Date.now()
  vi.advanceTimersByTime(took)
  followServerClock(new Date(written).toUTCString(), sent)
}

test.each([
  ['an hour ahead', -hour],
  ['an hour behind', hour],
])('on a phone that is %s the time is the server’s, however slow the line', (_, ahead) => {
  hear(Date.now() + ahead)
  const error = () => Math.abs(now() - Date.now() - ahead)
  expect(error()).toBeLessThanOrEqual(1000)
  hear(Date.now() + ahead, 30_000)
  expect(error()).toBeLessThanOrEqual(1000)
  followServerClock(null, Date.now())
  expect(error()).toBeLessThanOrEqual(1000)
})
