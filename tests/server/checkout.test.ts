/*
 * Follows a purchase from preview through order to payment, and an order from creation to closing.
 * The same purchase object goes to confirmOrder and createOrder, so a difference between their
 * answers can come from the server's state alone. Payment is played by a _dev call that takes the
 * prepay text of the order.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

test('a purchase costs what its preview said, takes what it sells, and is paid once', async () => {
  const rider = newcomer()
  await rider.login()
  const post = async (path: string, body: object) =>
    rider.signed(`POST motorOrder/${path}`, {}, body)
  const cart = async () =>
    (await rider.signed('GET motorOrder/getShoppingCarGoodsList')).data.goodsList as any[]
  const bought = (await cart()).filter(({ skuCode }) => /KB100001M|KE100002/.test(skuCode))
  const purchase = { goodsList: bought, isAutoUseCoupon: true, addressId: 100_902 }

  const { data: priced } = await post('confirmOrder', purchase)
  expect(priced.totalPrice).toBe(1109.4)
  expect(priced.expressTotalPrice).toBe(72)
  expect(priced.couponList.map((coupon: any) => coupon.shopId)).toEqual([100_011, 100_012])

  // As the page of the goods has said.
  const single = { ...purchase, goodsList: [{ skuCode: 'K91002', channelId: 1, quantity: 1 }] }
  const { data: terms } = await rider.signed('GET motorStore/getChannelInfo', {
    adcode: '650000',
    channelId: 1,
  })
  expect((await post('confirmOrder', single)).data.expressTotalPrice).toBe(terms.expressPrice)

  const { data: payment } = await post('createOrder', purchase)
  // These goods come from two shops, so the payment goes by a mergerOrderNumber. The purchase of a
  // single item in the next test gets an orderNumber instead.
  expect(payment.orderNumber).toBeUndefined()
  const { prepayId: prepay } = payment.payParams
  // The prepay text is a query string, which is where the amount to be paid can be read.
  const amount = Number(new URLSearchParams(prepay).get('total_amount'))
  expect(amount).toBe(priced.actualTotalPrice)
  // Creating the order takes the two bought lines out of the cart's twelve, before anything is
  // paid.
  expect(await cart()).toHaveLength(10)

  const { mergerOrderNumber } = payment
  const isPaid = async () =>
    (await rider.signed('GET motorOrder/getOrderPayStatus', { mergerOrderNumber })).data
  expect(await isPaid()).toBe(false)
  expect((await rider.call('POST _dev/alipay', {}, { prepay })).code).toBe(200)
  expect(await isPaid()).toBe(true)
  expect((await rider.call('POST _dev/alipay', {}, { prepay })).code).toBe(402)
})

test('an order that is closed gives back its goods and its coupon', async () => {
  const rider = newcomer()
  await rider.login()
  const goodsList = [{ skuCode: 'K91002', channelId: 1, quantity: 100 }]
  const purchase = { goodsList, isAutoUseCoupon: true }
  const preview = async () =>
    (await rider.signed('POST motorOrder/confirmOrder', {}, purchase)).data
  const before = await preview()
  const { data } = await rider.signed('POST motorOrder/createOrder', {}, purchase)
  // The unpaid order already holds its 100 pieces: the 50 left are too few for the same purchase
  // again.
  expect((await preview()).goodsList[0]).toMatchObject({ status: 2, inventory: 50 })
  const { orderNumber } = data
  await rider.signed('DELETE motorOrder/closeOrder', { orderNumber })
  // Comparing the whole preview covers stock, coupon and prices at once.
  expect(await preview()).toEqual(before)
  const late = { orderNumber, payChannel: 'ALI_PAY' }
  expect((await rider.signed('GET motorOrder/getOrderPayParams', late)).code).toBe(402)
})
