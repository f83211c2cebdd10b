/*
 * Checks how the versions of a model are put into tabs and how models are sorted and headed in a
 * list. The headings and class tabs are worked out from the arranged list, so they rely on
 * arrangeModels having run first.
 */
import { expect, test } from 'vitest'
import { arrangeModels, classTabs, modelHeading } from '@/common/vehicles/arrange_models'
import { groupTypes } from '@/common/vehicles/group_types'

const version = (id: number, typeYear: string | undefined, saleStatus: number, isTest = false) => ({
  id,
  typeYear,
  saleStatus,
  isTest,
})
const list = [
  version(1, '2024', 0, true),
  version(2, '2023', 1),
  version(3, undefined, 0),
  version(4, '2024', 2),
]
/**
 * With id 0, it stands for all versions in a tab of its own.
 */
const all = version(0, undefined, 1)

// Each tab is written as its name and its ids. A version can stand in several tabs: 2 is in 在售 by
// its status and in 2023款 by its year. Years run downwards, those without one end in 其他, and a tab
// that would be empty is left out. The option all puts 全部 in place of 在售.
test.each([
  ['by default', list, {}, '在售 2 / 2024款 1,4 / 2023款 2 / 其他 3'],
  [
    'with measured ones',
    list,
    { tested: true },
    '在售 2 / 实测 1 / 2024款 1,4 / 2023款 2 / 其他 3',
  ],
  ['with all', list, { all }, '全部 0,1,2,3,4 / 2024款 1,4 / 2023款 2 / 其他 3'],
  ['off sale', [list[3]!], {}, '2024款 4'],
  ['without any', [], {}, ''],
  ['without any, with all', [], { all }, '全部 0'],
])('versions in tabs, %s', (_, versions, options, expected) => {
  const groups = groupTypes(versions, options)
  const text = groups.map(({ name, data }) => `${name} ${data.map(({ id }) => id).join()}`)
  expect(text.join(' / ')).toBe(expected)
})

const model = (id: number, motorClass: number | undefined, saleStatus = 1) => ({
  id,
  motorClass,
  saleStatus,
})
const models = [
  model(1, 2),
  model(2, 1, 0),
  model(3, undefined),
  model(4, 1),
  model(5, 13, 4),
  model(6, 5, 2),
  model(7, 5, 0),
  model(8, 1, 2),
]

// Status 1 and 2 come first, 0 and 4 after them. Preferred classes lead within each of the two
// parts, in the order given, so 7 follows 1 even when class 5 is preferred.
test.each([
  [[], [3, 4, 8, 1, 6, 2, 7, 5]],
  [[5], [6, 3, 4, 8, 1, 7, 2, 5]],
  [
    [5, 1],
    [6, 4, 8, 3, 1, 7, 2, 5],
  ],
])('models with the classes %j first', (preferred, ids) => {
  expect(arrangeModels(models, preferred).map(({ id }) => id)).toEqual(ids)
})

test('a heading begins with each class, among models of one status also with each status', () => {
  const arranged = arrangeModels(models)
  const headings = (ofOneStatus?: boolean) =>
    arranged.map((_, index) => modelHeading(arranged, index, ofOneStatus)).join()
  // Model 8 continues the class of 4, so its heading is empty. With true, a change from status 1
  // to 2 begins a new heading, and the 未在售 prefix falls away.
  expect(headings()).toBe('其他,街车,,跑车,踏板,未在售·街车,未在售·踏板,未在售·其他')
  expect(headings(true)).toBe('其他,街车,街车,跑车,踏板,街车,踏板,其他')
  // Each class has one tab although it occurs in both parts, and 其他 moves to the end.
  expect(classTabs(arranged).map(({ name }) => name)).toEqual([
    '全部',
    '街车',
    '跑车',
    '踏板',
    '其他',
  ])
})
