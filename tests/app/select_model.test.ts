/*
 * Plays through the choice of a motorcycle model in the browser: replacing the one in view,
 * finding one by search, and opening the page on data that can't be parsed. Every test opens a
 * page of its own and works through visible texts and roles. Within a test the steps build on each
 * other, so their order matters.
 */
import { expect, test } from 'vitest'
import { front, nextAnswer, openRoute, phone, stack } from './phone'

/**
 * The model travels in the query as JSON, so its quotes, braces, spaces and Chinese names have to
 * be percent-encoded.
 */
const opened = (model: object) =>
  `pages/moto-lib/moto-select-model?showChooseOtherBrand=true&motoData=${encodeURIComponent(JSON.stringify(model))}`

test('another model replaces the one in view with all that belongs to it', async () => {
  const page = await phone(opened({ modelId: 101, brandName: 'KORVANT', modelName: '烈风 500' }))
  await front(page).getByRole('tab', { name: '2021款' }).click()
  const change = () => front(page).getByText('更换车型').click()

  // Left without a choice.
  await change()
  await front(page).getByText('选择品牌').waitFor()
  await page.goBack()
  await front(page).getByRole('tab', { name: '2021款', selected: true }).waitFor()

  // The models of the brand that was tapped first come last.
  await change()
  // Set before the tap on ARDVIK, so that the list of that brand is the one held up while MIROLO's
  // overtakes it.
  await nextAnswer(page, 'motorLib/getBrandModelListV3', 'slow')
  await front(page).getByText('ARDVIK').click()
  await front(page).getByText('选择车型').waitFor()
  await page.goBack()
  await front(page).getByText('MIROLO').click()
  await front(page).getByText('薄荷 150').waitFor()
  // Leaves the slow list time to arrive; a count taken at once would be zero without proving
  // anything.
  await page.waitForTimeout(3000)
  expect(await front(page).getByText('山脊 450').count()).toBe(0)
  await front(page).getByRole('tab', { name: '踏板' }).click()
  await front(page).getByText('薄荷 150').last().click()

  await front(page).getByText('MIROLO薄荷 150').waitFor()
  const tabs = front(page).getByRole('tab')
  // The 2021款 picked at the start is gone, as the tabs now come from the new model.
  await expect.poll(() => tabs.allInnerTexts()).toEqual(['全部', '2024款'])
  await front(page).getByText('全部车款').click()
  await expect.poll(() => stack(page)).toEqual([])
})

test('the search finds a model, and its keys lead back step by step', async () => {
  const page = await phone('pages/moto-select/base?mode=selectMotor')
  await front(page).getByText('搜索想要查找的车型').click()
  const field = page.getByRole('searchbox')
  expect(await field.evaluate((input) => input === document.activeElement)).toBe(true)
  await page.keyboard.type('星')
  await page.keyboard.press('Enter')
  await page.getByText('暂无更多搜索结果').waitFor()
  await page.getByText('北星').first().click()
  await page.getByRole('tab', { name: '2024款' }).waitFor()

  const back = page.getByRole('search').getByLabel('返回')
  await back.click()
  await page.getByText('暂无更多搜索结果').waitFor()
  await back.click()
  // Two keys back undo two steps: from the model to the results, then out of the search.
  await expect.poll(() => field.count()).toBe(0)
  expect(await stack(page)).toEqual(['pages/moto-select/base'])
})

test('without a readable model the page stands empty', async () => {
  const page = await phone('')
  // `%7B` decodes to a single opening brace, which JSON.parse rejects.
  await openRoute(page, 'pages/moto-lib/moto-select-model?motoData=%7B')
  await front(page).getByText('选择车款').waitFor()
  expect(await front(page).getByRole('tab').count()).toBe(0)
})
