import { expect, test } from 'vitest'
import { numberText } from '@/common/number_text'

test.each([
  ['18800.50', '18800', '18800.50'],
  ['¥ 18,800.5 元', '18800', '18800.5'],
  ['1.2.3', '1', '1.2'],
  ['-3.999', '3', '3.99'],
  ['元', '', ''],
])('%s is %s whole and %s with decimals', (typed, whole, amount) => {
  expect([numberText(typed), numberText(typed, true)]).toEqual([whole, amount])
})
