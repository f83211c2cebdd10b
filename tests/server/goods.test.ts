/*
 * Searches goods by keyword and checks paging by cursor, filters and sorting. Each search comes
 * from a new caller, so the cursor alone carries the position from one page to the next.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

const search = async (more: object) => {
  const body = { keyword: '揭面盔', searchClass: 11, size: 10, ...more }
  const { data } = await newcomer().signed('POST search/globalSearchV3', {}, body)
  return { ...data, rows: data.storeGoodsList }
}

test('a search for goods gives its cursor until the last rows', async () => {
  const first = await search({})
  const second = await search({ scrollId: first.scrollId })
  expect([first.rows.length, second.rows.length]).toEqual([10, 10])
  expect(second.rows[0].itemCode).not.toBe(first.rows[0].itemCode)
  // The second page is full and yet has no cursor: the end shows by the missing scrollId, not by a
  // short page.
  expect(second.scrollId).toBeUndefined()
})

test('goods are filtered and sorted', async () => {
  const paramsItemList = [
    { paramsKey: 'minPrice', paramsValue: 300 },
    { paramsKey: 'maxPrice', paramsValue: 1500 },
    { paramsKey: 'material', paramsItem: ['碳纤维'] },
  ]
  const { rows } = await search({ paramsItemList, sortType: 2 })
  const prices = rows.map((row: { price: number }) => row.price)
  // With fewer than two rows, the check of the order would prove nothing.
  expect(prices.length).toBeGreaterThan(1)
  expect(prices).toEqual(prices.toSorted((a: number, b: number) => a - b))
  expect(prices.every((price: number) => price >= 300 && price <= 1500)).toBe(true)
  for (const row of rows) expect(row.previewParamsList[0].value).toBe('碳纤维')
})
