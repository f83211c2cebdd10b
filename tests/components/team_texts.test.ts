/*
 * Checks the plain functions behind the team form and the team map, without mounting a page: which
 * fault of a form is named first, how distance and riding time are worded, and how a route string
 * is split into points.
 */
import { expect, test } from 'vitest'
import { emptyForm, faultOf, type TeamForm } from '@/components/moto-team/team_form'
import { distanceText, readRoute } from '@/components/moto-team/team_map'

test('a team that is not complete names the first thing that is wrong', () => {
  const steps: [Partial<TeamForm>, string | undefined][] = [
    [{}, '请选择集合起点'],
    [{ startLocation: { longitude: 120 }, startLocationName: '垭口' }, '请选择打卡点'],
    [{ endLocation: { pointId: '71' }, endLocationName: '垭口' }, '集合点和打卡点不能是同一个'],
    [{ startLocationName: '北门' }, '请输入标题'],
    [{ title: '出发' }, '标题的字数不能低于3个'],
    [{ title: '看日出' }, '请选择出发时间'],
    [{ startTimeStamp: '1', memberCount: 0 }, '请选择组队人数'],
    [{ memberCount: 5 }, undefined],
  ]
  // One form is carried through the steps, and each change is added to those before it. In the
  // third step both places are called 垭口; renaming the start clears that fault and uncovers the
  // missing title.
  const form = emptyForm()
  for (const [change, fault] of steps) expect(faultOf(Object.assign(form, change))).toBe(fault)
})

// Zero minutes is a real time and reads as under one minute, while null and an empty string drop
// the time. An empty distance gives the text for no data.
test.each([
  ['12km', 12, '距你12km 骑行时间约12分钟'],
  ['80m', 0, '距你80m 骑行时间<1分钟'],
  ['12km', null, '距你12km'],
  ['12km', '', '距你12km'],
  ['', undefined, '暂无数据'],
])('%s and %s minutes: %s', (distanceStr, distanceTime, text) => {
  expect(distanceText({ distanceStr, distanceTime })).toBe(text)
})

test('a route is written with the longitude first', () => {
  // The numbers stay strings, exactly as they were written.
  expect(readRoute('120.1,30.2;120.3,30.4')).toEqual([
    { latitude: '30.2', longitude: '120.1' },
    { latitude: '30.4', longitude: '120.3' },
  ])
})
