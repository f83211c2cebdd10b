import { expect, test } from 'vitest'
import { front, logIn, openRoute, phone, says, stack } from './phone'

const detail = 'pages/article-detail/lottery-detail'

test('a friend helps with the copied code, and the winner leaves his address', async () => {
  const page = await phone('', { permissions: ['clipboard-read', 'clipboard-write'] })
  const tap = (name: string) => front(page).getByRole('button', { name }).first().click()
  await logIn(page)
  await openRoute(page, `${detail}?id=52`)
  await tap('立即参与')
  await tap('去完成')
  await front(page).getByRole('heading', { name: 'KORVANT 烈风 500' }).waitFor()
  await front(page).getByRole('button', { name: '收藏' }).click()
  await expect
    .poll(() => front(page).getByRole('button', { name: '收藏' }).getAttribute('aria-pressed'))
    .toBe('true')
  await page.goBack()
  await front(page).getByText('去完成').waitFor()
  await page.goBack()
  await tap('立即参与')
  await front(page).getByText('恭喜您参与成功').waitFor()
  await front(page).locator('.joined .copy').click()
  await says(page, '口令复制成功')
  await tap('返回')

  await logIn(page, '13800000004')
  await page.evaluate('quorvelDev.show()')
  await front(page).getByText('邀你助力').waitFor()
  await tap('立即助力')
  await expect.poll(() => stack(page)).toEqual([detail])
  await front(page).getByText('未参与抽奖').waitFor()
  await logIn(page)
  await openRoute(page, `${detail}?id=52`)
  await front(page).getByText('邀请好友助力 1/20').waitFor()
  await expect.poll(() => front(page).locator('.box li').count()).toBe(2)

  await openRoute(page, `${detail}?id=59`)
  await tap('领取奖品')
  await tap('添加收货地址')
  await front(page).getByPlaceholder('填写联系人', { exact: true }).fill('林一')
  await front(page).getByPlaceholder('填写联系人手机号码').fill('13800000010')
  await front(page).getByText('选择省、市、区、街道').click()
  await front(page).getByText('确认', { exact: true }).click()
  await front(page).getByPlaceholder('填写详细收货地址').fill('山前路 8 号')
  await tap('保存地址')
  await front(page).getByText('林一').waitFor()
  await expect.poll(() => front(page).getByText('添加收货地址').count()).toBe(0)
})
