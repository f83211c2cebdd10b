/*
 * Covers the two pages on which a city is picked: the full list with its recent cities and letter
 * index, and the page that depends on locating the phone. The tests start with a granted
 * permission and a fixed position, so the located city is known beforehand. A choice closes the
 * page, which shows as an empty route stack, and `stored` then reads what the app has kept in the
 * browser.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, nextAnswer, openRoute, phone, stack } from './phone'

const hangzhou = {
  geolocation: { latitude: 30.27, longitude: 120.15 },
  permissions: ['geolocation'],
}
/**
 * The callback runs in the browser and can't see this scope, so the key is handed over as an
 * argument. A key that was never written gives null.
 */
const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(`quorvel.${name}`) ?? 'null'), key)

test('a chosen city is kept and stands among the recent ones, the located one only as the last', async () => {
  const page = await phone('pages/common/select-city?mode=POINT', hangzhou)
  await front(page).getByText('昆明市').first().click()
  await expect.poll(() => stack(page)).toEqual([])
  const kunming = { name: '昆明市', adcode: '530100' }
  expect(await stored(page, 'HISTORY_SELECT_CITY_POINT')).toEqual(kunming)

  await openRoute(page, 'pages/common/select-city?mode=POINT')
  const recent = front(page).locator('.boxes').first().getByRole('button')
  await expect
    .poll(() => recent.allInnerTexts())
    .toEqual([expect.stringContaining('杭州市'), '昆明市'])
  // Picking the located city replaces the last choice, 530100 by 330100, but the list of recent
  // ones must still hold Kunming alone.
  await recent.first().click()
  await expect.poll(() => stack(page)).toEqual([])
  expect(await stored(page, 'HISTORY_SELECT_CITY_POINT')).toMatchObject({ adcode: '330100' })
  expect(await stored(page, 'HISTORY_SELECT_CITY_LIST')).toEqual([kunming])
})

test('the index brings a letter to the top and follows the list', async () => {
  const page = await phone('pages/common/select-city?mode=POINT', hangzhou)
  const index = front(page).getByLabel('索引')
  await index.getByText('K').click()
  await expect.poll(() => index.locator('.active').innerText()).toBe('K')
  const top = async (name: string) => (await front(page).getByText(name).boundingBox())!.y
  expect(await top('开封市')).toBeLessThan(120)
  // E has no entry of its own.
  await front(page).getByText('鄂州市').scrollIntoViewIfNeeded()
  // `scrollIntoViewIfNeeded` stops as soon as the city is visible. This call puts it at the upper
  // edge, where the index has to fall back to D, the nearest earlier letter.
  await front(page)
    .getByText('鄂州市')
    .evaluate((city) => city.scrollIntoView())
  await expect.poll(() => index.locator('.active').innerText()).toBe('D')
})

test('a place that has no city offers nothing, and the search can be repeated', async () => {
  // `page` is declared one line below, which works because `answer` isn't called before that.
  const answer = (data: object) => nextAnswer(page, 'common/getLocationCity', data)
  const page = await phone('', hangzhou)
  // The attempts go through three outcomes: an error, then a reply whose fields are the text `[]`,
  // and at last the server's own reply with a real city.
  await answer({ code: 500, message: '' })
  await openRoute(page, 'pages/common/location/choose-city')
  await front(page).getByText('获取失败').click()
  await answer({ code: 200, data: { adcode: '[]', cityName: '[]', cityAlias: '[]' } })
  await front(page).getByText('重新定位').click()
  await front(page).getByText('定位失败').click()
  expect(await stack(page)).toEqual(['pages/common/location/choose-city'])
  await front(page).getByText('重新定位').click()
  await front(page).locator('.located', { hasText: '杭州市' }).click()
  await expect.poll(() => stack(page)).toEqual([])
})
