/*
 * Reads a rider's orders, completes one and deletes another, following each by its number. The
 * orders are there from the start of a new world; their state decides whether a call gets 200 or
 * 402.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

/**
 * Gives 19 digits, as 1790000000000100101 for 101. That is beyond what a number holds exactly, so
 * order numbers stay text.
 */
const number = (n: number) => `1790000000000100${n}`

test('orders keep their state, and their amounts are whole cents', async () => {
  const rider = newcomer()
  await rider.login()
  const info = async (n: number) =>
    (await rider.signed('GET motorOrder/getOrderInfo', { orderNumber: number(n) })).data
  const inTab = async (select: string) => {
    const query = { page: 1, size: 100, select }
    const { data } = await rider.signed('GET motorOrder/getMyOrderList', query)
    return data.dataList.map((row: any) => row.orderNumber)
  }
  // The amounts fit together: 866.5 for the goods and 15.5 for delivery make the 882 to be paid.
  expect(await info(101)).toMatchObject({
    totalPrice: 899.7,
    expressTotalPrice: 15.5,
    couponTotalPrice: -20,
    payPrice: 882,
    status: 1,
    subOrderList: [{ goodsCount: 3, actualTotalPrice: 866.5 }],
  })

  const receipt = { orderNumber: number(121) }
  expect(await inTab('RECEIPT')).toContain(number(121))
  expect((await rider.signed('GET motorOrder/completeOrder', receipt)).code).toBe(200)
  // The first call has moved the order on, so completing it again is refused.
  expect((await rider.signed('GET motorOrder/completeOrder', receipt)).code).toBe(402)
  expect(await inTab('RECEIPT')).not.toContain(number(121))
  expect((await info(121)).status).toBe(4)

  const { data } = await rider.signed('GET motorOrder/getWaitReviewOrderList', {
    page: 1,
    size: 100,
  })
  const lines = data.dataList.filter((row: any) => row.orderNumber === number(131))
  // One order gives a row for each item still to be reviewed, so its number comes twice.
  expect(lines.map((row: any) => row.subOrderList[0].orderSubId)).toEqual([501310, 501312])
})

test('an unpaid order can be deleted once its time is up', async () => {
  const rider = newcomer()
  await rider.login()
  const remove = async (n: number) =>
    (await rider.signed('DELETE motorOrder/delOrder', { orderNumber: number(n) })).code
  expect(await remove(102)).toBe(402)
  expect(await remove(103)).toBe(200)
})
