/*
 * Checks how numbers, amounts and phone numbers are read from what people type or paste. Undefined
 * means unreadable, while an empty text stays empty.
 */
import { expect, test } from 'vitest'
import { readNumber, readPhone } from '@/common/forms/typed_text'

test.each([
  ['18800', '18800', '18800'],
  ['18800.50', undefined, '18800.50'],
  ['¥ 18,800.5 元', undefined, '18800.5'],
  ['¥１２３，０００．００', '123000', '123000.00'],
  ['3.2万', '32000', '32000'],
  ['RMB 12800', '12800', '12800'],
  ['12800块', '12800', '12800'],
  ['1，5', undefined, '1.5'],
  ['12.', undefined, '12.'],
  ['1.234', undefined, undefined],
  ['1.2.3', undefined, undefined],
  ['-3', undefined, undefined],
  ['12,34', undefined, '12.34'],
  ['面议', undefined, undefined],
  ['', '', ''],
])('%s is %s as a whole number, %s as an amount', (typed, whole, amount) => {
  expect([readNumber(typed), readNumber(typed, 2)]).toEqual([whole, amount])
})

// The code of the mainland is dropped, even before a half-typed number; another country's makes
// the text unreadable.
test.each([
  [' 13800138000', '13800138000'],
  ['+86 138 0013 8000', '13800138000'],
  ['0086 138-0013-8000', '13800138000'],
  ['86１３８', '138'],
  // As the phone's own contacts copy it.
  ['\u202d138 0013 8000\u202c', '13800138000'],
  ['联系电话：+86 13800138000', '13800138000'],
  ['+852 6123 4567', undefined],
  ['微信 rider', undefined],
])('%s is the phone number %s', (typed, number) => expect(readPhone(typed)).toBe(number))
