/*
 * Checks money arithmetic and its texts for amounts that come as numbers, as text or not at all.
 */
import { expect, test } from 'vitest'
import { centsText, compare, magnitude, moneyText, product, sum } from '@/common/texts/money'

test('amounts are exact to the cent', () => {
  // Plain addition would give 0.30000000000000004.
  expect(sum(0.1, 0.2)).toBe(0.3)
  expect(sum(1280.35, '19.90', -0.05)).toBe(1300.2)
  expect(product(19.9, 3)).toBe(59.7)
  expect(product('1.1', 3)).toBe(3.3)
  expect(magnitude(-12.5)).toBe(12.5)
})

test('amounts are ordered by their worth, not by their text', () => {
  // The default sort compares texts and would put '100' before '3'.
  expect(['100', 20.5, '3'].sort(compare)).toEqual(['3', 20.5, '100'])
  expect(compare('19.90', 19.9)).toBe(0)
})

// A missing amount is 0 in sums and comparisons but has an empty text, unlike a real 0, which
// reads '0'.
test.each([undefined, null, '', '暂无', NaN])('%s counts as nothing', (missing) => {
  expect(sum(missing, 5)).toBe(5)
  expect(product(19.9, missing)).toBe(0)
  expect(compare(missing, 0)).toBe(0)
  expect(moneyText(missing)).toBe('')
})

// centsText fills up to two decimals but cuts none off, and the smallest amount must not appear as
// 1e-7.
test.each([
  ['59.70', '59.7', '59.70'],
  [0, '0', '0.00'],
  [1_000_000.05, '1000000.05', '1000000.05'],
  [0.0000001, '0.0000001', '0.0000001'],
])('%s reads %s, and %s in an order', (amount, text, cents) => {
  expect([moneyText(amount), centsText(amount)]).toEqual([text, cents])
})
