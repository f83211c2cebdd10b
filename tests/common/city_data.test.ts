/*
 * Guards the built-in city table against slips when it is edited: the flat list by initial, the
 * list by province and the hot cities. Fixed totals and spot checks make a lost, doubled or
 * misfiled row show up.
 */
import { expect, test } from 'vitest'
import { cityData } from '@/common/places/city_data'

const { city, city2, hot_city } = cityData

test('every city stands once, under its initial', () => {
  expect(city).toHaveLength(337)
  // A set as large as the list proves that no code occurs twice; the next line does the same for
  // names.
  expect(new Set(city.map((row) => row.adcode)).size).toBe(337)
  expect(new Set(city.map((row) => row.name)).size).toBe(337)
  expect(city.filter((row) => row.name.endsWith('市'))).toHaveLength(297)
  const initials = Object.fromEntries(city.map((row) => [row.name, row.aleph]))
  // 重, 厦 and 长 have a second reading that would file these cities under Z, S and Z.
  expect(initials).toMatchObject({
    重庆市: 'C',
    厦门市: 'X',
    长沙市: 'C',
    六安市: 'L',
    蚌埠市: 'B',
  })
  expect(city.filter((row) => row.aleph === 'E').map((row) => row.name)).toEqual([
    '鄂尔多斯市',
    '鄂州市',
    '恩施土家族苗族自治州',
  ])
})

test('a province begins with itself and holds its cities by code', () => {
  expect(city2).toHaveLength(34)
  expect(city2.flatMap((province) => province.cityList)).toHaveLength(367)
  const of = (name: string) => city2.find((province) => province.name === name)!.cityList
  // A municipality has itself as its only row, without the 全 row that opens other provinces.
  expect(of('北京市')).toEqual([{ name: '北京市', adcode: '110000' }])
  expect(of('广西壮族')[0]).toEqual({ name: '全广西', adcode: '450000' })
  expect(of('浙江省').slice(0, 2)).toEqual([
    { name: '全浙江省', adcode: '330000' },
    { name: '杭州市', adcode: '330100' },
  ])
  expect(hot_city[1]).toEqual({ name: '上海市', adcode: '310000' })
})
