/*
 * Checks the filter's state without a page: the query, the sliders and the choices go in, and the
 * request body, the chips and the count come out. Prices are chosen by list position or by two
 * handles in units of ten thousand, and both ways write the same searchPrice. The body carries
 * height even when it is null, so the expected bodies name it too.
 */
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { useConditions, type Conditions } from '@/components/moto-lib/filter/conditions'

// No line is lost here, and no window could tell of it.
vi.stubGlobal('addEventListener', () => {})

/**
 * Moving the handles changes nothing in the body by itself; setPriceRange takes the range over.
 */
const slide = (low: number, high: number) => (conditions: Conditions) => {
  conditions.priceHandles = [low, high]
  conditions.setPriceRange()
}

// Query values are positions or class codes in text form. '0' is a valid price and must not be
// taken for missing, while the unknown '8' and '13' are ignored. Price '7' sets no limit, yet
// counts as a choice with its own chip.
test.each<[object, object, string[]]>([
  [{}, {}, []],
  [{ price: '', type: '' }, {}, []],
  [{ price: '8', type: '13' }, {}, []],
  [{ price: '0' }, { searchPrice: { minPrice: 0, maxPrice: 10_000 } }, ['0-1万']],
  [{ price: '7' }, { searchPrice: null }, ['价格不限']],
  [{ type: '12' }, { searchClass: [12] }, ['MINI']],
])('the filter opens with %o', (query, body, names) => {
  const conditions = useConditions(query)
  expect(conditions.body).toEqual({ height: null, ...body })
  expect(conditions.chips.map(({ name }) => name)).toEqual(names)
  expect(conditions.count).toBe(names.length)
})

// Crossed handles give the same range as ordered ones: 35 and 3 become 30,000 to 350,000. Position
// 36 stands for no upper limit, so its maxPrice is null, and with 0 below it there is no price
// condition left.
test.each<[low: number, high: number, name: string, price: object | null]>([
  [3, 35, '3-35万元', { minPrice: 30_000, maxPrice: 350_000 }],
  [35, 3, '3-35万元', { minPrice: 30_000, maxPrice: 350_000 }],
  [3, 36, '3万以上', { minPrice: 30_000, maxPrice: null }],
  [0, 8, '8万元以下', { minPrice: 0, maxPrice: 80_000 }],
  [0, 0, '0万元以下', null],
  [0, 36, '价格不限', null],
])('handles at %s and %s', (low, high, name, searchPrice) => {
  const conditions = useConditions({ price: '2' })
  slide(low, high)(conditions)
  expect(conditions.body).toMatchObject({ searchPrice })
  expect(conditions.chips).toMatchObject([{ name }])
  // A range from the handles has a chip but adds nothing to the count. Choosing from the list
  // moves the handles along, here to 1 and 3.
  expect(conditions.count).toBe(0)
  conditions.choosePrice(1)
  expect(conditions.chips).toMatchObject([{ name: '1-3万' }])
  expect(conditions.priceHandles).toEqual([1, 3])
})

// The height is 159 plus the handle at both ends, 0 giving 159 and 26 giving 185; one step further
// there is no limit.
test.each([
  [0, '160以下', 159],
  [26, '185', 185],
  [27, '不限', null],
])('the height handle at %s reads %s', (handle, name, height) => {
  const conditions = useConditions({})
  conditions.heightHandle = handle
  conditions.setHeight()
  expect([conditions.heightName, conditions.body.height]).toEqual([name, height])
})

test('chips take back what they name, a reset takes back all', async () => {
  const groups = [
    { paramsKey: 'is_abs', paramsRemark: 'ABS', paramsItem: ['无', '前轮'] },
    { paramsKey: 'start_type', paramsRemark: '启动', paramsItem: ['电启动'] },
  ]
  vi.spyOn($api, 'getSearchParams').mockResolvedValue({ code: 200, message: '', data: groups })
  const conditions = useConditions({ type: '2' })
  await vi.waitFor(() => expect(conditions.groups).toEqual(groups))
  conditions.chooseParam('is_abs', '前轮')
  conditions.chooseParam('is_abs', '无')
  conditions.chooseParam('start_type', '电启动')
  conditions.chooseSize(0)
  conditions.chooseOrder(4)
  // Values keep the order in which they were chosen, and is_abs is sent under the name absList
  // while start_type keeps its own.
  expect(conditions.body).toEqual({
    absList: ['前轮', '无'],
    start_type: ['电启动'],
    searchClass: [2],
    searchDisplacement: { min: 0, max: 100 },
    height: null,
    scoreSort: 1,
  })
  // Six is two ABS values, the start type, the class, the size and the order; the null height
  // doesn't count.
  expect(conditions.count).toBe(6)
  conditions.chips.find(({ name }) => name === '前轮')!.remove()
  expect(conditions.body).toMatchObject({ absList: ['无'] })
  conditions.reset()
  // The reset also drops the class that came with the query.
  expect(conditions.body).toEqual({ height: null })
})
