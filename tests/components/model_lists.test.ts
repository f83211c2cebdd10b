import { expect, test } from 'vitest'
import { sortBrand } from '@/components/moto-lib/brand_chips'
import { releasePrice } from '@/components/moto-lib/release_price'

const model = (modelId: number, motorClass: number | undefined, saleStatus: number) =>
  ({ modelId, modelName: '', motorClass, saleStatus }) as any
const sorted = (motorModelList: any[], sortMotorClass: number[] = []) =>
  sortBrand({ motorModelList, sortMotorClass } as any)
const ids = (rows: { modelId: number; heading: string }[]) =>
  rows.map(({ modelId, heading }) => [modelId, heading])

test('chips narrow the models of a brand; headings still follow the whole list', () => {
  const { chips, rowsOf } = sorted(
    [model(1, 2, 0), model(2, 1, 1), model(3, 1, 3), model(4, undefined, 1), model(5, 2, 3)],
    [2],
  )
  expect(chips.map(({ name }) => name)).toEqual(['全部', '街车', '跑车', '未引进', '已停产'])
  const rows = Object.fromEntries(chips.map((chip) => [chip.name, ids(rowsOf(chip))]))
  expect(rows['街车']).toEqual([
    [2, '街车'],
    [3, '未在售·街车'],
  ])
  expect(rows['未引进']).toEqual([
    [5, '跑车'],
    [3, '街车'],
  ])
  expect(rows['全部']).toHaveLength(5)
})

test('a brand without models has the one chip', () => {
  const { chips, rowsOf } = sorted([])
  expect(chips).toMatchObject([{ name: '全部' }])
  expect(rowsOf(chips[0]!)).toEqual([])
})

test.each([
  [33800, 33800, '', '指导价：3.38万元'],
  [33800, 0, '', '指导价：3.38万元'],
  [null, 27800, '', '指导价：2.78万元'],
  [33800, 36800, '', '指导价：3.38-3.68万元'],
  [0, 0, '', '暂无价格'],
  [33800, 36800, '暂无价格', '暂无价格'],
])('a release from %s to %s, "%s"', (minPrice, maxPrice, priceStr, text) => {
  expect(releasePrice({ minPrice, maxPrice, priceStr } as any)).toBe(text)
})
