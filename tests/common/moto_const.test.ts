import { expect, test } from 'vitest'
import { motoConst } from '@/common/moto_const'

test.each([
  [12, 'MINI'],
  ['3', '拉力'],
  [13, ''],
])('model class %s is "%s"', (code, name) => expect(motoConst.getMotoType(code)).toBe(name))

test.each([
  ['多云', '\ue65e'],
  ['未知', ''],
  ['小鱼', undefined],
])('weather %s', (weather, glyph) => expect(motoConst.getWeatherCode(weather)).toBe(glyph))

test.each([
  [1234567.89, '¥1,234,567'],
  [999, '¥999'],
  [0, '¥0'],
  ['', '-'],
])('price %s is %s', (value, text) => expect(motoConst.priceFormatter(value)).toBe(text))

test('tables can not be changed, and ticked interests stay with the page', () => {
  expect(() => (motoConst.MOTO_POINT_TYPE[1]!.name = 'x')).toThrow(TypeError)
  motoConst.interestedList[0]!.isChoose = true
  expect(motoConst.interestedList[0]!.isChoose).toBe(false)
  expect(motoConst.EXPRESS_COMPANY).toHaveLength(83)
  expect(motoConst.EXPRESS_COMPANY).toContainEqual(
    expect.objectContaining({ cpCode: 'EWE_GLOBAL', cpName: 'EWE GLOBAL' }),
  )
})

test('the quick replies come complete, in changing order', () => {
  const orders = Array.from({ length: 20 }, () => motoConst.QUICKREPLY())
  expect(new Set(orders.map((order) => order.toSorted().join())).size).toBe(1)
  expect(new Set(orders.map((order) => order.join())).size).toBeGreaterThan(1)
  expect(new Set(orders[0]).size).toBe(13)
})
