/*
 * Tests teams for a ride from both ends: what riders see when one starts a team and another joins
 * it, and what becomes of a draft while its team is being published. In the first test both riders
 * use the same page one after the other, the second login taking the place of the first. The
 * second test holds an answer back to keep the publication open, and asks the server for the
 * result.
 */
import { expect, test } from 'vitest'
import { front, hold, logIn, openRoute, phone, says, stack } from './phone'
import { call } from './stored'

const detail = 'pages/article-detail/team-detail'
const list = 'pages/moto-team/team-search-list'

test('a rider starts a team; another finds it, joins, writes to the others and leaves', async () => {
  const page = await phone('', {
    permissions: ['geolocation'],
    geolocation: { latitude: 30.2724, longitude: 120.1453 },
  })
  const tap = (name: string) => front(page).getByRole('button', { name }).first().click()
  await logIn(page)
  await openRoute(page, list)
  await tap('发布')
  await front(page).getByText('创建组队').click()

  const meeting = front(page).locator('.scroll section button').first()
  // The meeting point fills itself in. Waiting until the prompt is gone keeps that value from
  // arriving after the rider's own choice.
  await expect.poll(() => meeting.textContent()).not.toContain('请选择集合点')
  await meeting.click()
  const place = front(page).locator('.rows button').nth(3)
  // The name is kept because it has to turn up again in the form and later on the page of the
  // team.
  const chosen = await place.locator('b').innerText()
  await place.click()
  await tap('确定')
  await expect.poll(() => meeting.textContent()).toContain(chosen)

  await tap('请选择打卡点')
  await front(page).getByText('选择', { exact: true }).first().click()
  await front(page).getByPlaceholder('输入标题会更受欢迎').fill('跟我去看云海')
  await tap('请选择出发时间')
  await page.getByRole('button', { name: '确认' }).click()
  await tap('立即发布')
  // The page of the team has taken the editor's place, so one step back leads to the list.
  await expect.poll(() => stack(page)).toEqual([list, detail])
  await front(page).getByRole('button', { name: chosen }).first().waitFor()
  // It stands in the list that he came from.
  await page.goBack()
  await front(page).getByText('跟我去看云海').waitFor()

  await logIn(page, '13800000002')
  await openRoute(page, list)
  await front(page).getByText('跟我去看云海').click()
  await tap('加入组队')
  await tap('进群聊')
  await front(page).getByPlaceholder('请输入内容').fill('算我一个')
  await page.keyboard.press('Enter')
  await front(page).getByText('算我一个').waitFor()
  await page.goBack()
  await tap('更多')
  await front(page).getByText('退出组队').click()
  await says(page, '退出组队成功')
  // Leaving the team also closes its page, which puts the list on top again.
  await expect.poll(async () => ((await stack(page)) as string[]).at(-1)).toBe(list)
})

test('a team that is on its way is not published again from its draft', async () => {
  const page = await phone('', {
    permissions: ['geolocation'],
    geolocation: { latitude: 30.2724, longitude: 120.1453 },
  })
  const editor = 'pages/article-pub/team-article'
  async function publish() {
    // The time of a draft may be over when it is opened again.
    await front(page).locator('button.row').first().click()
    await page.getByRole('button', { name: '确认' }).click()
    await front(page).getByRole('button', { name: '立即发布' }).click()
  }
  await logIn(page)
  await openRoute(page, editor)
  await front(page).getByText('请选择打卡点').click()
  await front(page).getByText('选择', { exact: true }).nth(2).click()
  await front(page).getByPlaceholder('输入标题会更受欢迎').fill('只出发一次')
  // Hold and wait are both set up before publishing. Once the request is seen, the publication is
  // known to be under way and can't finish before `release`.
  const release = await hold(page, 'motorTeam/getMyTeam')
  const sending = page.waitForRequest(/getMyTeam/)
  await publish()
  await sending
  await page.goBack()
  await expect.poll(() => stack(page)).toEqual([])

  await openRoute(page, editor)
  await says(page, '内容正在发布')
  // The editor closes itself again while the team is on its way, so it can't be sent a second
  // time.
  await expect.poll(() => stack(page)).toEqual([])
  release()
  // Reads the titles from the server, as an answer in the app alone wouldn't prove that the team
  // was stored.
  const titles = async () => {
    const { releaseList } = await call(
      page,
      'common/getReleaseListV2?type=MOTOR_TEAM&page=1&size=99',
    )
    return releaseList.map(({ title }: { title: string }) => title)
  }
  await expect.poll(titles).toContain('只出发一次')
  // Nothing is left of the draft.
  await openRoute(page, editor)
  await front(page).getByPlaceholder('输入标题会更受欢迎').waitFor()
  // The title field has appeared by now, so the missing question about a draft isn't just a page
  // that hasn't loaded.
  expect(await page.getByText('您有正在编辑的草稿').count()).toBe(0)
})
