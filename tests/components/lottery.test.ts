/*
 * Checks how a status code, the rider's flags and the isOver argument become one state name, and
 * how member counts are worded.
 */
import { expect, test } from 'vitest'
import { memberText, stateOf } from '@/components/moto-lottery/lottery_state'

test.each([
  ['not started', 1, {}, 'early'],
  ['open', 2, {}, 'open'],
  ['joined', 2, { joinLottery: true }, 'joined'],
  ['past its time but still open', 2, { joinLottery: true, isOver: true }, 'closed'],
  ['waiting for the draw', 3, {}, 'closed'],
  ['won', 4, { joinLottery: true, lotteryWin: true, isOver: true }, 'won'],
  ['won by others', 4, { isOver: true }, 'lost'],
  ['drawn without a winner', 5, { joinLottery: true, isOver: true }, 'noWinner'],
])('a lottery that is %s', (_, lotteryStatus, { isOver = false, ...more }: any, state) => {
  // The flags default to false, so a row names just what differs; isOver travels apart as
  // stateOf's second argument.
  const lottery = { lotteryStatus, joinLottery: false, lotteryWin: false, ...more }
  expect(stateOf(lottery, isOver)).toBe(state)
})

test('the count of members is shortened above ten thousand', () => {
  // Ten thousand itself stays a number, while 10,001 / 10,000 is written out unrounded as 1.0001w.
  expect([9999, 10_000, 10_001, 15_000].map(memberText)).toEqual([9999, 10_000, '1.0001w', '1.5w'])
})
