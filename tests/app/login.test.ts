import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, says, stack } from './phone'

const answer = (page: Page, facility: string, outcome: string) =>
  page.evaluate(`quorvelDev.answer('${facility}', '${outcome}')`)

/** From the my tab, as a guest. */
async function openLogin() {
  const page = await phone()
  await page.locator('.tab-bar').getByText('我的').click()
  await front(page).getByText('立即登录').click()
  await expect.poll(() => stack(page)).toEqual(['pages/common/login/login'])
  return page
}
const backOnMyTab = async (page: Page, name: string) => {
  await expect.poll(() => stack(page)).toEqual([])
  await front(page).getByRole('heading', { name }).waitFor()
}

test('by code: refusals in their order, a wrong code, then back to where the rider was', async () => {
  const page = await openLogin()
  const number = front(page).getByPlaceholder('请输入手机号')
  const getCode = front(page).locator('.code')
  for (const [typed, hint] of [
    ['1380000000', '请先输入手机号'],
    ['12345678901', '请输入正确的手机号'],
    ['13800000003', '请阅读并同意'],
  ] as const) {
    await number.fill(typed)
    await getCode.click()
    await says(page, hint)
  }
  await front(page).getByRole('checkbox').click()
  await getCode.click()

  const sms = page.locator('[data-route="pages/common/login/login-sms"]:not([inert])')
  await sms.getByText(/重新发送\(\d+s\)/).waitFor()
  await page.goBack()
  await getCode.click()
  await says(page, '秒后重新获取')
  expect(await stack(page)).toEqual(['pages/common/login/login'])

  // The minute is over.
  await page.evaluate(() => {
    const now = Date.now
    Date.now = () => now() + 61_000
  })
  await front(page).getByText('获取验证码').click()
  await sms.waitFor()
  await page.keyboard.type('000000')
  await says(page, '验证码错误')
  await nextAnswer(page, 'user/LoginV2', 'slow')
  await sms.getByLabel('验证码').fill('012345')
  await says(page, '登录中...')
  await backOnMyTab(page, '老街机车工坊')
})

test('through WeChat a newcomer fills in his profile first', async () => {
  const page = await openLogin()
  const choose = async () => {
    await front(page).getByRole('button', { name: '微信' }).click()
    await front(page).getByText('同意并登录').click()
  }
  await answer(page, 'wechatLogin', 'cancel')
  await choose()
  await says(page, '登录失败')
  await answer(page, 'wechatLogin', 'success')
  await choose()
  await expect.poll(() => stack(page)).toEqual(['pages/common/login/edit-user-info'])

  const next = front(page).getByText('下一步')
  await front(page).getByPlaceholder('设置用户昵称').fill('阿木木骑车')
  await nextAnswer(page, 'user/completeUserInfo', 'refused')
  await next.click()
  await says(page, '操作失败')
  await next.click()
  await next.click()
  await says(page, '请选择您的性别')
  await front(page).getByText('男生').click()
  await front(page).getByText('选择出生年月日').click()
  await front(page).getByText('确认').click()
  await next.click()
  await front(page).getByText('摩旅').click()
  await next.click()
  await front(page).getByText('完成（已选0个）').click()
  await says(page, '至少选择一个圈子哦！')
  await front(page).getByText('全选').click()
  await front(page)
    .getByText(/完成（已选\d+个）/)
    .click()
  await says(page, '提交成功')
  await backOnMyTab(page, '阿木木骑车')
})

test('by one tap, from a page that needs a login', async () => {
  const page = await phone()
  await answer(page, 'univerify', 'success')
  await openRoute(page, 'pages/common/report?articleId=1&articleType=CIRCLE')
  await openRoute(page, 'pages/common/login/login')
  // This phone's carrier wasn't ready, so the number came first.
  await front(page).getByRole('button', { name: '返回' }).click()
  await front(page).getByText('一键登录').click()
  await expect.poll(() => stack(page)).toEqual(['pages/common/report'])
})

test('a login that has ended takes everything of its rider off the my tab', async () => {
  const page = await phone()
  await logIn(page)
  const tab = (name: string) => page.locator('.tab-bar').getByText(name).click()
  await tab('我的')
  const vehicle = front(page).getByRole('heading', { name: 'KORVANT烈风 500' })
  await vehicle.waitFor()
  const shown = async () => (await front(page).innerText()).replace(/\s/g, '')
  for (const text of ['浙A6M175', '999+圈友500动态', '2680我的积分'])
    await expect.poll(shown).toContain(text)

  await tab('首页')
  await nextAnswer(page, 'common/getUserHomeGold', { code: 406, message: '登录已过期' })
  await nextAnswer(page, 'common/getUnreadCount', { code: 406, message: '登录已过期' })
  await tab('我的')
  await expect.poll(() => stack(page)).toEqual(['pages/common/login/login'])
  await page.goBack()
  await front(page).getByText('立即登录').waitFor()
  await front(page).getByText('添加我的车辆').waitFor()
  expect(await vehicle.count()).toBe(0)
})

test('a login that has ended before the start asks for a new one; guests still see the feed', async () => {
  const page = await phone()
  await page.evaluate(() => {
    localStorage.setItem('quorvel.token', '"expired"')
    localStorage.setItem('quorvel.userInfo', '{"openId":"rider"}')
  })
  await page.reload()
  await expect.poll(() => stack(page)).toEqual(['pages/common/login/login'])
  await page.goBack()
  await front(page).locator('.row').first().waitFor()
})

test('on a phone a picture wider than the screen is cut to a profile picture', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/common/login/edit-user-info')
  await front(page).getByText('修改头像').click()
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    front(page).getByText('从相册选择').click(),
  ])
  await chooser.setFiles('server/media/scene-01.jpg')
  const frame = page.locator('.cropper-view-box')
  await expect.poll(() => frame.boundingBox()).toMatchObject({ x: 45, width: 300, height: 300 })
  await front(page).getByText('确定').click()
  await says(page, '修改成功')
})
