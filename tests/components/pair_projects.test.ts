/*
 * Checks the calculations behind a service order with plain data and no DOM. They settle how many
 * containers of oil a need takes, what a typed count becomes, which parts belong to which project,
 * and how the goods of a priced order are split by stock. The tables hold the limits, and the last
 * two tests follow small sets of goods through the pairing and the splitting.
 */
import { expect, test } from 'vitest'
import { settleServiceCount } from '@/components/moto-service/service_count'
import { oilCount, pairProjects } from '@/components/moto-service/pair_projects'
import { projectRows } from '@/components/moto-service/store_work'

// The need is divided by the content, rounded up and held to the stock: 1.2 from containers of 1
// takes 2, but 1 if one is left and 0 if none is. Where need or content gives no positive number
// the count is 1. A plain round-up of 2.1 / 0.7 would give 4.
test.each([
  // Litres needed, litres in a container, stock.
  [1.2, 1, 5, 2],
  ['3.5', '1', 150, 4],
  // As floats, 2.1 / 0.7 is a little more than 3.
  [2.1, 0.7, 150, 3],
  [1.2, 1, 1, 1],
  [1.2, 1, 0, 0],
  ['暂无', 1, 150, 1],
  [2.1, 0, 150, 1],
  [2.1, '1L', 150, 3],
  [0, 1, 150, 1],
  [undefined, undefined, 150, 1],
])('%s litres from containers of %s, with %s in stock, take %s', (need, content, stock, count) => {
  expect(oilCount(need, content, stock)).toBe(count)
})

// A count is held to the stock and to 99, and the notice names the limit that was hit; with the
// stock unknown, 99 alone applies. What is no positive whole number becomes 1, or 0 without stock,
// and brings no notice.
test.each([
  ['8', 5, 5, '库存不足'],
  ['200', 150, 99, '每个商品最多可购买99个'],
  ['120', 150, 99, '每个商品最多可购买99个'],
  ['120', undefined, 99, '每个商品最多可购买99个'],
  ['3', 0, 0, '库存不足'],
  ['', 5, 1, undefined],
  ['0', 5, 1, undefined],
  ['-3', 5, 1, undefined],
  ['1.5', 5, 1, undefined],
  ['abc', 0, 0, undefined],
  ['4', 5, 4, undefined],
])('a count typed as "%s" with %s in stock becomes %s', (typed, stock, quantity, notice) => {
  expect(settleServiceCount(typed, stock)).toEqual({ quantity, ...(notice && { notice }) })
})

const part = (classCode: string, more: object = {}): any => ({
  itemCode: `${classCode}-1`,
  classCode,
  minPriceInventory: 9,
  ...more,
})
const project = (projectKey: string, ...classCodeList: string[]) => ({
  projectKey,
  projectName: projectKey,
  classCodeList,
})

test('projects take the first part of each class and share it; the usual ones are chosen', () => {
  const content = { paramsKey: 'engine_oil_content', name: '容量', value: '1' }
  const rows = pairProjects({
    projectSimpleList: [
      project('MINOR_PROTECT', 'H02', 'H01'),
      project('FLUSH', 'H01'),
      project('CHANGE_REAR_TIRE', 'REAR_TIRE'),
      project('CHANGE_FRONT_TIRE', 'FRONT_TIRE', 'H99'),
    ],
    goodsList: [
      part('H01', { previewParamsList: [content] }),
      part('H01', { itemCode: 'other' }),
      part('H02'),
      part('FRONT_TIRE', { minPriceInventory: 0 }),
    ],
    motorParamList: [{ paramsKey: 'engine_oil_quantity', name: '', value: '2.1' }],
  })
  // Parts follow the order of `classCodeList`, not that of the goods, so H02 comes before H01. The
  // second H01 is passed over, and H99 and REAR_TIRE find no part. 2.1 litres from containers of 1
  // make 3 of H01 in both projects.
  const parts = rows.map((row) => row.goodsLists.map((g) => [g.itemCode, g.quantity]))
  expect(parts).toEqual([
    [
      ['H02-1', 1],
      ['H01-1', 3],
    ],
    [['H01-1', 3]],
    [],
    [['FRONT_TIRE-1', 0]],
  ])
  // The front tire project is chosen although its one part is out of stock.
  expect(rows.map((row) => row.isSelected)).toEqual([true, false, false, true])
})

test('a project of an order shows what can be had apart from what is short, and not what is gone', () => {
  const goods = (skuCode: string, status: number): any => ({ skuCode, status })
  // K4 is known by its class but has no priced entry, so it must not turn up in either list.
  const goodsList = ['K1', 'K2', 'K3', 'K4'].map((skuCode) => ({
    skuCode,
    classModel: { className: `类${skuCode}` },
  }))
  const priced: any = {
    goodsList: [goods('K1', 1), goods('K2', 2), goods('K3', 4)],
    servicePriceList: [{ serviceProject: 'A', workPrice: 30, goodsList }],
  }
  const [row] = projectRows(priced, (key) => `备注${key}`)
  expect(row).toMatchObject({
    remark: '备注A',
    goodsList: [{ skuCode: 'K1', className: '类K1' }],
    noInventoryGoodsList: [{ skuCode: 'K2' }],
  })
  expect(row!.goodsList.length + row!.noInventoryGoodsList.length).toBe(2)
})
