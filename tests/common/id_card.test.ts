/*
 * Checks the form of identity numbers and real names as they are typed in.
 */
import { expect, test } from 'vitest'
import { isIdCardNumber, isRealName } from '@/components/people/certification/id_card'

// Region, century, month and day are held to ranges, but not to the calendar, as 0231 passes. The
// same 17 digits are taken with 8 and with x at the end.
test.each([
  ['110105199003070018', true],
  ['11010519900307001x', true],
  ['500105199002310018', true],
  ['600105199003070018', false],
  ['810105199003070018', false],
  ['110105179903070018', false],
  ['110105199013070018', false],
  ['110105199003320018', false],
  ['11010519900307001', false],
  [' 110105199003070018', false],
])('the identity number %j: %s', (number, valid) => expect(isIdCardNumber(number)).toBe(valid))

// Five characters fail without a dot, while seven with · between them pass and ten don't. The
// similar • isn't accepted.
test.each([
  ['李示例', true],
  ['买买提·阿不都热合曼', false],
  ['买买提·阿不都', true],
  ['欧阳示例子', false],
  ['李 示', false],
  ['·李', false],
  ['李•示', false],
  ['Li', false],
  ['', false],
])('the name %j: %s', (name, valid) => expect(isRealName(name)).toBe(valid))
