/*
 * Checks the pure functions that turn the server's data on versions into the rows of the compare
 * tables, without mounting anything. One function groups parameters and equipment by class and
 * flags the rows in which versions differ. The other builds the sections of a comparison of two
 * versions and marks the better and the larger side. Inputs hold just the fields that a case
 * needs, hence the casts.
 */
import { expect, test } from 'vitest'
import { depthSections } from '@/components/compare/depth_sections'
import { paramsSections } from '@/components/compare/params_sections'

const item = (isNormal: boolean, price?: unknown, value?: string) => ({ isNormal, price, value })

// The columns are the parameter values, the equipment and the expected flag, with one entry for
// each version. Blank, '-' and null mean a missing value, and a missing value alone makes no
// difference.
test.each<[string, unknown[], unknown[], boolean]>([
  ['values that differ', ['471', '649'], [], true],
  ['a value beside a missing one', ['471', '-', '', null], [], false],
  ['blanks at the ends', ['471', ' 471 '], [], false],
  ['a difference after a gap', ['', '471', '', '649'], [], true],
  ['standard beside missing equipment', [], [item(true), null], false],
  ['standard beside optional equipment', [], [null, item(true), item(false)], true],
  ['other prices', [], [item(false, 500), item(false, 800)], true],
  ['no price, told in three ways', [], [item(false, ''), item(false, null), item(false)], false],
])('%s', (_, params, configures, expected) => {
  // The unused list is empty, so its entries are undefined in every version. A row without any
  // value is left out, which is why exactly one flag is expected below.
  const count = Math.max(params.length, configures.length)
  const { sections } = paramsSections({
    motorParamsList: Array.from({ length: count }, (_, i) => ({
      motorParams: { a: params[i] },
      motorConfigures: { b: configures[i] },
    })) as any,
    motorParamsKey: { a: { name: '', params_class: 1, params_class_name: '' } },
    motorConfigureKey: { b: { configureName: '', configureClass: 1, configureClassName: '' } },
  })
  expect(sections.flatMap(({ rows }) => rows.map(({ notRepeat }) => notRepeat))).toEqual([expected])
})

test('rows stand under their class; one that is emptied can still be chosen', () => {
  const key = (name: string, id: number, className: string) => ({
    name,
    params_class: id,
    params_class_name: className,
  })
  // The single version has no value for `c`, so no row and no section appears for it, yet its
  // class stays in `classes`. The order is that of the keys and not of the ids: 1, 3, 9, 5.
  const { sections, classes } = paramsSections({
    motorParamsList: [{ motorParams: { a: '1', b: '2', d: '4' }, motorConfigures: {} }] as any,
    motorParamsKey: {
      a: key('产地', 1, '基本参数'),
      b: key('排量', 3, '发动机'),
      c: key('电池', 9, '电动系统'),
      d: key('车长', 5, '车体'),
    },
    motorConfigureKey: {
      e: { configureName: '音响', configureClass: 4, configureClassName: '媒体' },
    },
  })
  expect(sections.map(({ title, rows }) => [title, ...rows.map(({ name }) => name)])).toEqual([
    [undefined, '产地'],
    ['发动机', '排量'],
    ['车体', '车长'],
  ])
  expect(classes.map(({ className }) => className)).toEqual([
    '基本参数',
    '发动机',
    '电动系统',
    '车体',
  ])
})

/** Rows as "name left right", with "<" or ">" at the better side and "(" or ")" at the larger one. */
function rowsOf(id: string, one: object, two: object, labels: object = {}) {
  // Both marks are indexes: 0 gives no sign, 1 the sign for the left side and 2 that for the
  // right. The result is undefined if the section is absent or has no data.
  const section = depthSections({ depathPkModelList: [one, two], ...labels } as any).find(
    (other) => other.id === id,
  )
  return section?.data?.map(({ name, value1, value2, advantageModel, maxModel }) =>
    [name, value1, value2, ['', '<', '>'][advantageModel]! + ['', '(', ')'][maxModel]!].join(' '),
  )
}

// The lower price is better. A price of 0 counts as unknown, so it does not win against 33800.
test.each([
  [33800, 45800, '<'],
  [45800, 33800, '>'],
  [33800, 33800, ''],
  [0, 33800, ''],
])('%i yuan on the road against %i', (left, right, mark) => {
  expect(rowsOf('price', { totalPrice: left }, { totalPrice: right })![0]).toBe(
    `落地价格 - - ${mark}`,
  )
})

test('only figures are compared; more displacement and a larger tank are better', () => {
  const baseParamsMap = {
    engine_displacement_precise: { comment: '排量', unit: 'cc' },
    seat: { comment: '座高', unit: '' },
    both: { comment: '无', unit: '' },
    text: { comment: '档位', unit: '' },
  }
  const params = (...[engine_displacement_precise, seat, both, text]: string[]) => ({
    motorBaseParams: { engine_displacement_precise, seat, both, text },
  })
  // '471.0' is shown as 471, and '795/815' is no single figure and becomes '-'. With '0' on one
  // side and '' on the other, the row `both` vanishes. The seat height gets a mark for the larger
  // side, but neither side is called better.
  const [one, two] = [params('471.0', '790', '0', '6'), params('649', '780', '', '795/815')]
  expect(rowsOf('basic', one, two, { baseParamsMap })).toEqual([
    '排量(cc) 471 649 >)',
    '座高 790 780 (',
    '档位 6 - ',
  ])
})

test('of tests the lower or the higher result wins, never a missing one', () => {
  const results = (values: Record<string, string>) => ({
    motorRealTestValueList: Object.entries(values).map(([name, value]) => ({
      name,
      value,
      unit: 's',
    })),
  })
  // Results are matched by name, as the two lists differ in order. A lower 零百加速 wins and a higher
  // 轮上马力 wins, while 噪声 has no better side although both values exist. Names known to the second
  // list alone come last.
  const one = results({ 零百加速: '4.9', 轮上马力: '60', 油耗: '', 噪声: '80' })
  const two = results({ 轮上马力: '172', 零百加速: '10.3', 油耗: '3', 噪声: '90', 续航里程: '9' })
  expect(rowsOf('test', one, two)).toEqual([
    '零百加速 4.9s 10.3s <',
    '轮上马力 60s 172s >',
    '油耗 - 3s ',
    '噪声 80s 90s ',
    '续航里程 - 9s ',
  ])
})

test('equipment is told for both sides, and what neither has vanishes with its tab', () => {
  // A name that ends in '?' stands for optional equipment; the mark is cut off before the name is
  // used.
  const has = (...names: string[]) => ({
    motorConfigure: names.map((name) => ({
      configureName: name.replace('?', ''),
      isNormal: !name.endsWith('?'),
    })),
  })
  expect(rowsOf('configuration', has('ABS', '音响?'), has('音响', '边箱'))).toEqual([
    'ABS standard none ',
    '音响 optional standard ',
    '边箱 none standard ',
  ])
  const tabs = (...models: object[]) =>
    depthSections({ depathPkModelList: models } as any).map(({ id }) => id)
  // Without models all ten tabs are there. Two models without data leave six, and the equipment
  // and the tests are among those that go.
  expect(tabs()).toHaveLength(10)
  expect(tabs({}, {})).toEqual(['price', 'basic', 'brake', 'shockAbsorber', 'tire', 'params'])
})
