/*
 * Covers the vehicle tab: the index of letters with the pages of a brand, and the filter with its
 * price scale. The gestures start from measured positions of the elements, so they don't depend on
 * fixed coordinates. Requests are recorded in the first test to show that a restart gets by
 * without asking for the brands again.
 */
import { expect, test } from 'vitest'
import { drag, front, phone, stack, swipe } from './phone'

test('a letter leads to a brand, its models and what it makes; the next start knows the brands', async () => {
  const page = await phone('pages/main/lib')
  const requests: string[] = []
  page.on('request', (request) => requests.push(request.url()))
  const column = front(page).locator('section:not([inert])').getByLabel('索引')
  const marked = () => column.locator('.active').allInnerTexts()

  const letter = (await column.getByText('K', { exact: true }).boundingBox())!
  // Starts 60 above the letter and ends at its middle. With the letter at 300 and 16 high, the
  // finger goes from 240 by 68 to 308.
  await drag(page, { x: letter.x + 8, y: letter.y - 60 }, { y: 60 + letter.height / 2 })
  await expect.poll(marked).toEqual(['K'])
  await front(page).getByText('KORVANT').last().click()
  await front(page).getByRole('tab', { name: '即将上市' }).click()
  await front(page).getByText('品牌介绍').click()
  await front(page).getByText('始于一间山脚下的修车铺').waitFor()
  await page.goBack()
  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([])
  expect(await marked()).toEqual(['K'])

  // Empties the same array that the listener fills, so that only requests from the reload on are
  // counted.
  requests.length = 0
  await page.reload()
  await front(page).getByText('KORVANT').last().waitFor()
  expect(requests.filter((url) => url.includes('/motorLib/brandList'))).toEqual([])

  const gear = front(page).getByRole('tab', { name: '装备', selected: true })
  // Swipes again until the tab 装备 is the selected one, so the number of tabs in between doesn't
  // matter.
  await expect
    .poll(async () => {
      await swipe(page, 'left', 700)
      return gear.count()
    })
    .toBe(1)
  await front(page).getByText('更多品牌').waitFor()
})

test('a shortcut opens the filter, where a handle sets the price', async () => {
  const page = await phone('pages/main/lib')
  await front(page).getByText('跑车').last().click()
  await front(page).getByText('共13款车符合条件').waitFor()
  await front(page).getByText('已筛选1个条件').click()
  const panel = front(page).getByRole('dialog')
  // Until the panel stands still.
  await panel.getByText('3-5万').click({ trial: true })
  const handle = (await panel.locator('.max').first().boundingBox())!
  const scale = (await panel.locator('.track').first().boundingBox())!
  const middle = { x: handle.x + handle.width / 2, y: handle.y + handle.height / 2 }
  // Pulls the upper handle to the left by nine tenths of the track, which lowers the limit to 4万.
  await drag(page, middle, { x: -scale.width * 0.9 })
  await panel.getByText('4万元以下').first().waitFor()

  await panel.getByText('选择品牌').click()
  await front(page).getByText('KORVANT', { exact: true }).click()
  await panel.getByText('KORVANT').first().waitFor()
  const foot = panel.getByText(/共\d+款车符合条件/)
  // Waits for the number to move away from 13; read too early, it would be the count from before
  // the brand was added.
  await expect.poll(() => foot.innerText()).not.toBe('共13款车符合条件')
  const count = await foot.innerText()
  await foot.click()
  await front(page).getByText(count).waitFor()
})
