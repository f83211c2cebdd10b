import { expect, test } from 'vitest'
import { arrived, drag, front, logIn, openRoute, phone } from './phone'

const order = (n: number) => `pages/moto-order/order-detail?orderNumber=1790000000000100${n}`

test('a rider confirms the receipt, reviews the goods and sends others back', async () => {
  const page = await phone()
  await logIn(page)
  const key = (name: string) => front(page).getByRole('button', { name, exact: true }).last()
  const tap = (name: string) => key(name).tap()
  const reads = (text: string) => front(page).getByText(text).first().waitFor()

  // The list below hears of the receipt, which its own page confirms.
  await openRoute(page, 'pages/moto-order/order-list?selectDefault=REVIEW')
  await openRoute(page, order(121))
  await tap('确认收货')
  await tap('确认收货')
  await reads('确认收货成功')
  await tap('立即评价')
  await reads('旅行全盔 T3')
  const stars = front(page).locator('.slides')
  const { width } = (await stars.boundingBox())!
  await stars.tap({ position: { x: width * 0.68, y: 8 } })
  await front(page).getByText('7', { exact: true }).waitFor()
  await front(page).getByText('同步到动态').tap()
  await tap('发布')
  await reads('确认收货成功')
  await page.goBack()
  await reads('交易完成')
  await expect.poll(() => key('去评价').count()).toBe(0)

  // One line goes back, up to its refund.
  await openRoute(page, order(111))
  await front(page).getByRole('button', { name: '申请退款' }).first().tap()
  await tap('下一步')
  await front(page).getByText('请选择退款理由').tap()
  await front(page).getByRole('radio', { name: '七天无理由' }).tap()
  await tap('确认')
  // Elsewhere than the key of the sheet was, or it would count as its second tap.
  await key('提交申请').tap({ position: { x: 40, y: 20 } })
  await reads('待商家审核')
  // The steps stand before the case has come, which would take what is pulled from under the finger.
  await reads('退款金额')
  async function pullDown() {
    await drag(page, { x: 200, y: 300 }, { y: 300 })
    // The page slides back by itself, and would carry its keys away from the finger.
    await front(page).locator('.pull-track[style*=translate]').waitFor({ state: 'detached' })
    await arrived(page)
  }
  await pullDown()
  await tap('填写单号')
  await front(page).getByPlaceholder('请填写快递单号').fill('SF123')
  await front(page).getByText('请选择快递公司').tap()
  await front(page).getByText('顺丰快递').tap()
  await tap('确定')
  await reads('等待商家收货')
  await reads('SF123')
  await pullDown()
  await reads('退款成功')
  await page.goBack()
  await reads('售后中')
})
