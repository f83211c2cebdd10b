import { expect, test } from 'vitest'
import { front, openRoute, phone, stack } from './phone'

test('a word leads from the home page through the results and back', async () => {
  const page = await phone()
  const searches: any[] = []
  page.on('request', (request) => {
    if (request.url().includes('globalSearchV3')) searches.push(request.postDataJSON())
  })
  await front(page).locator('.search .words').tap()
  const field = front(page).getByRole('searchbox')
  await field.fill('山脊')
  const results = front(page).locator('.results')
  const tab = (name: string) => results.getByRole('tab', { name, exact: true })
  await front(page).getByText('ARDVIK 山脊 450', { exact: true }).first().tap()
  await results.getByText('指导价').first().waitFor()
  expect(await field.inputValue()).toBe('ARDVIK 山脊 450')

  await field.fill('骑')
  await page.keyboard.press('Enter')
  await results.getByText('没有尖叫').or(results.getByText('科目二挂了三次之后')).first().waitFor()
  for (const name of ['装备', '资讯', '圈子', '用户']) {
    await tab(name).tap()
    await expect.poll(() => tab(name).getAttribute('aria-selected')).toBe('true')
  }
  await results.getByText('云岭骑行俱乐部').waitFor()
  await tab('综合').tap()
  const asked = searches.filter(({ page = 1 }) => page === 1)
  expect(asked.map(({ searchClass }) => searchClass)).toEqual([0, 0, 11, 1, 5, 7])

  // Without results the field keeps what was typed last.
  await field.fill('')
  await field.fill('山')
  await front(page).getByText('车型直达').first().waitFor()
  await page.goBack()
  await expect.poll(() => front(page).getByText('车型直达').isVisible()).toBe(false)
  expect(await field.inputValue()).toBe('山')
  await field.fill('骑')
  await page.keyboard.press('Enter')

  // First the panel, then the results, then the page.
  await tab('装备').tap()
  await results.getByText('筛选').tap()
  await front(page).getByText('确认').waitFor()
  await page.goBack()
  await expect.poll(() => front(page).getByText('确认').isVisible()).toBe(false)
  await page.goBack()
  await front(page).getByText('搜索历史').waitFor()
  expect(await field.inputValue()).toBe('')
  expect(await front(page).locator('.scrolls .words').first().innerText()).toBe(
    '骑\nARDVIK 山脊 450',
  )
  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([])
})

test('a search begins with the kind that its opener asked for', async () => {
  const page = await phone()
  for (const [query, name] of [
    ['searchClass=5', '圈子'],
    ['searchClass=3', '综合'],
    ['isSearchNow=true', '综合'],
  ]) {
    await openRoute(
      page,
      `pages/moto-search/search-home?keyword=${encodeURIComponent('骑')}&${query}`,
    )
    if (query !== 'isSearchNow=true') await front(page).getByText('搜索', { exact: true }).tap()
    const current = front(page).locator('.results > .moto-tabs [aria-selected=true]')
    await expect.poll(() => current.innerText()).toBe(name)
    await front(page).getByText('科目二挂了三次之后').first().waitFor()
  }
})

test('a circle found by an editor goes straight to it', async () => {
  const page = await phone('pages/article-pub/circle-issue')
  await openRoute(page, 'pages/moto-circle/select-circle?mode=select')
  await front(page).getByText('搜索感兴趣的圈子').tap()
  await front(page).getByRole('searchbox').fill('追日')
  await page.keyboard.press('Enter')
  await front(page).getByRole('button', { name: '选择' }).tap()
  await expect.poll(() => stack(page)).toEqual(['pages/article-pub/circle-issue'])
})
