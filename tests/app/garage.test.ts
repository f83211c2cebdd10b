/*
 * Adds two vehicles to a new account and checks that the main one is named alike on three tabs.
 * The first becomes the main vehicle without being asked for; the second has to be made so in the
 * list. `stands` makes the same round after each change.
 */
import { expect, test } from 'vitest'
import { front, logIn, phone, stack } from './phone'

test("a rider's main vehicle stands in the mall, on the home page and on the my tab", async () => {
  const page = await phone()
  await logIn(page, '13800000002')
  const tab = (name: string) => page.locator('.tab-bar').getByText(name).tap()
  const key = (name: string | RegExp) => front(page).getByRole('button', { name })
  // Serves both ways into the form, whose key for the model may have either name. Submitting waits
  // until the chosen model stands on that key.
  const choose = async (brand: string, model: string) => {
    await key(/点击选择车型|选择品牌及车型/).tap()
    await front(page).getByText(brand).first().tap()
    await front(page).getByText(model).first().tap()
    await key(`${brand} ${model}`).waitFor()
    await key('确认提交').tap()
    await key('暂不认证').tap()
  }
  // The round ends on the my tab, and the test relies on it: the key for managing vehicles is
  // tapped there next.
  const stands = async (name: RegExp) => {
    await tab('商城')
    await front(page).locator('.vehicle', { hasText: name }).waitFor()
    await tab('首页')
    await key(name).first().waitFor()
    await tab('我的')
    await front(page).getByRole('heading', { name }).waitFor()
  }

  await tab('商城')
  await key('去绑定').tap()
  await choose('ARDVIK', '山脊 450')
  await stands(/ARDVIK\s*山脊 450/)

  await key('车辆管理').tap()
  await key('添加车辆').tap()
  await choose('KORVANT', '烈风 500')
  await expect.poll(() => stack(page)).toEqual(['pages/common/user/moto-car-owner'])
  await front(page).locator('article', { hasText: 'KORVANT' }).getByText('主车款').tap()
  await key('确定').tap()
  // The pressed state shows that the change has gone through; going back earlier could show the
  // old vehicle.
  await front(page)
    .locator('article', { hasText: 'KORVANT' })
    .getByRole('button', { name: '主车款', pressed: true })
    .waitFor()
  await page.goBack()
  await stands(/KORVANT\s*烈风 500/)
})
