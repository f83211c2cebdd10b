/*
 * Opens two pickers of one route on top of each other, then answers them from the top down.
 */
import { expect, test } from 'vitest'
import { emit, openFor, topPage } from '@/runtime'
import { mount } from '../components/mount'

test('of two pages that wait for the same choice, only the one whose picker is in front gets it', async () => {
  await mount({ render: () => null })
  const route = 'pages/moto-point/point-list'
  const choose = (pointId: number) => {
    emit('selectPoint', { pointId, name: '' })
    topPage()!.close()
  }
  const beneath = openFor(route, 'selectPoint', { mode: 'select' })
  await expect.poll(() => topPage()?.route).toBe(route)
  const picker = topPage()
  const inFront = openFor(route, 'selectPoint', { mode: 'select', search: 'true' })
  // Both pickers have the same route, so the route alone would already match the first; comparing
  // the page objects waits for the second.
  await expect.poll(() => topPage() !== picker && topPage()?.route).toBe(route)
  choose(2)
  expect(await inFront).toMatchObject({ pointId: 2 })
  await expect.poll(topPage).toBe(picker)
  choose(1)
  expect(await beneath).toMatchObject({ pointId: 1 })
})
