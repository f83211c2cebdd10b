/*
 * Clicks the row and the button of a mounted circle card and checks whether opening or picking
 * follows in each mode, how far back a pick leads, and that the picture is rounded.
 */
import { expect, test, vi } from 'vitest'
import { $openPage } from '@/common/open_page'
import CircleCard from '@/components/moto-circle/circle-card.vue'
import { on, openPage, stackRoutes } from '@/runtime'
import { mount } from './mount'

const item = { circleId: 7, circleName: '云岭摩旅圈', imageUrl: '', memberCount: 1001 }

test.each([
  ['base', '进圈', ['open 7', 'open 7']],
  ['select', '选择', ['pick 7', 'pick 7']],
  ['other', '选择', ['open 7', 'pick 7']],
])('in mode %s row and key do what they say', async (mode, text, done) => {
  // Takes opened and picked circles alike, so that the comparison covers the order and the number
  // of both.
  const log: string[] = []
  vi.spyOn($openPage, 'openCircleDetail').mockImplementation((id) => void log.push(`open ${id}`))
  const { host } = await mount(CircleCard, { item, mode })
  const off = on('chooseCircle', ({ circleId }) => log.push(`pick ${circleId}`))
  host.querySelector<HTMLElement>('.texts')!.click()
  const key = host.querySelector('button')!
  key.click()
  off()
  expect([key.textContent, log]).toEqual([text, done])
})

test('a circle picked above the picker closes both pages, and nothing else', async () => {
  await mount(CircleCard, { item, mode: 'select', back: 2 })
  const open = () => openPage('pages/common/report', {}, { animation: 'none' })
  await open()
  await open()
  expect(stackRoutes()).toHaveLength(3)
  const cards = document.querySelectorAll<HTMLElement>('.circle-card .row')
  // The query runs over the whole document, across the stacked pages. With three pages and back
  // set to 2, the pick has to leave 3 - 2 = 1.
  cards[2]!.click()
  await vi.waitFor(() => expect(stackRoutes()).toHaveLength(1))
})

test('the picture of a circle has round corners', async () => {
  const { host } = await mount(CircleCard, { item })
  expect(parseFloat(getComputedStyle(host.querySelector('img')!).borderRadius)).toBeGreaterThan(0)
})
