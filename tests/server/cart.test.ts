/*
 * Changes a rider's cart step by step, reading it back from the server each time, then prices the
 * same goods by two calls. The steps build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

test('a cart keeps what is done to it, and its prices are whole cents', async () => {
  const rider = newcomer()
  await rider.login()
  const lines = async () => {
    const { data } = await rider.signed('GET motorOrder/getShoppingCarGoodsList')
    return data.goodsList as any[]
  }
  const add = (body: object) => rider.signed('POST motorOrder/addGoodsInShoppingCar', {}, body)
  const [first, second] = await lines()
  // The comparison is exact: a rest from adding binary fractions would fail it.
  expect([first.actualTotalPrice, (await lines()).length]).toEqual([899.7, 12])

  await add({ skuCode: first.skuCode, quantity: 2 })
  expect((await lines())[0].quantity).toBe(5)
  // An update moves the first line to the second's sku, which has a line already. The two merge,
  // and 12 lines become 11.
  await add({
    skuCode: second.skuCode,
    quantity: 4,
    isUpdate: true,
    shoppingCarId: first.shoppingCarId,
  })
  const merged = await lines()
  expect([merged.length, merged[0].quantity]).toEqual([11, 5])
  expect((await add({ skuCode: second.skuCode, quantity: 90 })).code).toBe(402)

  const goodsList = [{ skuCode: second.skuCode, channelId: 1, quantity: 3 }]
  const body = { goodsList }
  const { data } = await rider.signed('POST motorOrder/calculateShoppingCarPrice', {}, body)
  expect(data.totalPrice).toBe(899.7)
  const order = { ...body, isAutoUseCoupon: true }
  const { data: asked } = await rider.signed('POST motorOrder/confirmOrder', {}, order)
  const { couponTotalPrice, goldTotalPrice } = data
  expect(asked).toMatchObject({ couponTotalPrice, goldTotalPrice })
  // The order's total includes the delivery, the cart's doesn't. Subtracting may leave a tiny
  // rest, hence toBeCloseTo.
  expect(asked.actualTotalPrice - asked.expressTotalPrice).toBeCloseTo(data.actualTotalPrice)
})
