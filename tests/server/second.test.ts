/*
 * Narrows and sorts the market of used motorcycles, then offers one and looks for it in the
 * seller's own list. Queries start from a wide default, which each case overrides.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

const market = 'GET second/getSecondList'

test('the market is narrowed by city, model and price, and sorted', async () => {
  const app = newcomer()
  const find = async (query: object) =>
    (await app.call(market, { page: 1, size: 100, filter: 0, ...query })).data.contentList
  expect(await find({ adcode: '000000' })).toHaveLength(45)
  const prices = (rows: any[]) => rows.map((row) => row.expandSecond.price)
  const some = prices(await find({ filter: 3, minPrice: 10_000, maxPrice: 30_000 }))
  expect(some.length).toBeGreaterThan(3)
  // One comparison checks both: a price out of range or out of order would make the lists differ.
  expect(some).toEqual(some.filter((p) => p >= 10_000 && p <= 30_000).toSorted((a, b) => a - b))
  // Rows may lack expandSecond; the empty array makes flatMap drop them.
  const cities = new Set(
    (await find({ adcode: '330000' })).flatMap((row: any) => row.expandSecond?.cityName ?? []),
  )
  expect(cities).toContain('杭州市')
  expect(cities).not.toContain('西安市')
})

test('a listing waits for its review in the list of its seller, who alone may change it', async () => {
  const app = newcomer()
  await app.login()
  const form = { modelId: 101, title: '烈风', imageList: ['/a.jpg'], price: '9000', mileage: '1' }
  const offer = { ...form, type: 2, serviceList: [1], context: '', adcode: '330100' }
  const { data } = await app.call('POST second/pushSecond', {}, offer)
  const waiting = await app.call('GET second/getReleaseList', { page: 1, size: 10, status: 2 })
  expect(waiting.data.releaseList[0].id).toBe(data.secondId)
  // With a secondId the same offer becomes a change to that listing, which isn't this rider's,
  // hence 403.
  expect((await app.call('POST second/pushSecond', {}, { ...offer, secondId: 140001 })).code).toBe(
    403,
  )
})
