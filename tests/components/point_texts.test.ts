import { expect, test } from 'vitest'
import { dialable, distanceLine, facts } from '@/components/moto-point/point_texts'

test.each([
  [{}, '暂无', '暂无'],
  [{ distanceStr: '', distanceTime: 0 }, '暂无', '暂无'],
  [{ distanceStr: '3km' }, '距离3km', '距离3km，骑行时间<1分钟'],
  [{ distanceStr: '3km', distanceTime: null }, '距离3km', '距离3km，骑行时间<1分钟'],
  [{ distanceStr: '3km', distanceTime: 0 }, '距离3km，骑行时间<1分钟', '距离3km，骑行时间<1分钟'],
  [{ distanceStr: '3km', distanceTime: 9 }, '距离3km，骑行时间约9分钟', '距离3km，骑行时间约9分钟'],
  [
    { distanceStr: '3km', distanceTime: '9' },
    '距离3km，骑行时间约9分钟',
    '距离3km，骑行时间约9分钟',
  ],
])('%j reads %s, or %s where an untold ride is a short one', (distance, line, untimed) => {
  expect(distanceLine(distance, { none: '暂无' })).toBe(line)
  expect(distanceLine(distance, { none: '暂无', untimedIsShort: true })).toBe(untimed)
})

test.each([
  ['0571 (8888) 6666', '057188886666'],
  ['+86-571-8888 转 3', '+86-571-8888'],
  ['*#06#', ''],
  [undefined, ''],
])('%s is dialled as "%s"', (typed, number) => expect(dialable(typed)).toBe(number))

test('what nobody has told about a point is left out', () => {
  const names = (body: Parameters<typeof facts>[0]) => facts(body).map(({ name }) => name)
  expect(names({ pointClass: 0, motorLocationPlus: {} })).toEqual(['未完善'])
  const sunny = { weather: '晴', temperature: 0 }
  expect(names({ pointClass: 5, pointLevel: 4, motorLocationPlus: sunny })).toEqual([
    '安驾练车',
    '困难',
    '0℃',
  ])
  const named = (temperature?: string) =>
    names({ motorLocationPlus: { weather: '晴', temperature } })
  expect([named('18'), named('')]).toEqual([
    ['未完善', '18℃'],
    ['未完善', '晴'],
  ])
})
