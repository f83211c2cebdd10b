/*
 * Walks one rider through the settings in a single session: name, gender, birthday, cache,
 * recommendations and logout. Later steps rest on earlier ones, such as the name that has to
 * survive the reload. Both refused and failed changes are tried along with those that succeed.
 */
import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'

test('what a rider changes in the settings shows at once everywhere, and after a restart', async () => {
  const page = await phone()
  await logIn(page)
  // Restricts the match to visible elements, as the same text may also stand in a hidden part of
  // the page.
  const tap = (text: string) =>
    front(page).getByText(text, { exact: true }).filter({ visible: true }).click()
  const openSettings = async () => {
    await openRoute(page, 'pages/main/my')
    await front(page).getByRole('button', { name: '设置' }).click()
  }

  await openSettings()
  await tap('账号管理')
  await tap('用户名')
  await tap('保存')
  await says(page, '昵称不能为空')
  await tap('用户名')
  await front(page).getByPlaceholder('请输入内容').fill('山野小周')
  await tap('保存')
  await front(page).getByText('山野小周').waitFor()

  // The failure carries an empty message, so the notice expected below has to be the app's own
  // text.
  await nextAnswer(page, 'user/completeUserInfo', { code: 500, message: '' })
  await tap('性别')
  await tap('女')
  await tap('确认')
  await says(page, '修改失败')
  await tap('生日')
  // The wait for the request starts together with the taps; begun after them, it could miss a
  // request already sent.
  const [request] = await Promise.all([
    page.waitForRequest(/completeUserInfo/),
    (async () => {
      await tap('17')
      await tap('确认')
    })(),
  ])
  // Only the day was tapped, so year and month come from the date the picker opened with. The
  // comparison is exact: gender and birthday go out together and nothing else does.
  expect(request.postDataJSON()).toEqual({ user: { gender: 2, birthdayStr: '1988-05-17' } })
  await front(page).getByText('1988-05-17').waitFor()

  await page.goBack()
  await page.goBack()
  await front(page).getByRole('heading', { name: '山野小周' }).waitFor()
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)
  await openRoute(page, 'pages/main/my')
  await front(page).getByRole('heading', { name: '山野小周' }).waitFor()
  await openSettings()
  await tap('清除缓存')
  await tap('确定')
  await says(page, '清除成功')

  await tap('隐私设置')
  const recommend = front(page).getByRole('switch', { name: '个性化推荐' })
  const names = () => front(page).getByRole('tab').allInnerTexts()
  // The first click turns the switch on without a question, the second turns it off and has to be
  // confirmed. Either one empties the stack, which is why the privacy page is opened anew before
  // its switch is read.
  for (const [name, on] of [
    ['推荐', true],
    ['首页', false],
  ] as const) {
    await recommend.click()
    if (!on) await tap('确定')
    await expect.poll(() => stack(page)).toEqual([])
    await expect.poll(names).toContain(name)
    await openRoute(page, 'pages/common/setting/privacy')
    expect(await recommend.getAttribute('aria-checked')).toBe(String(on))
  }

  await page.goBack()
  await openSettings()
  await tap('退出登录')
  await tap('确定')
  await front(page).getByText('立即登录').waitFor()
})
