/*
 * Takes a new account through its first purchase, its first booked service and its first sale,
 * each from an empty start to the entry that is left behind. `page` is shared by the helpers and
 * set anew before each test, so they can't be used outside a running test. The steps build on each
 * other: goods need an address, a service needs a vehicle, and an offer needs its pictures stored
 * before it can go on.
 */
import { beforeEach, expect, inject, test } from 'vitest'
import { arrived, front, logIn, openRoute, phone, says } from './phone'

// A rider with nothing at all, on a server that leaves out what is empty.
let page: Awaited<ReturnType<typeof phone>>
const open = (route: string) => openRoute(page, route)
/**
 * When a name stands twice, `key`, `field` and `tap` take the last match, while `reads` is content
 * with the first.
 */
const key = (name: string) => front(page).getByRole('button', { name }).last()
const field = (name: string) => front(page).getByLabel(name, { exact: true }).last()
const reads = (text: string | RegExp) => front(page).getByText(text).first().waitFor()
async function tap(text: string) {
  // A text can be there while its page is still coming in, so the tap waits for `arrived` as well.
  const target = front(page).getByText(text, { exact: true }).last()
  await target.waitFor()
  await arrived(page)
  await target.tap()
}

beforeEach(async () => {
  page = await phone('', {
    permissions: ['geolocation'],
    geolocation: { latitude: 30.2724, longitude: 120.1453 },
  })
  // The cookie is set before the login, so the requests from then on carry it.
  await page.context().addCookies([{ name: 'lean', value: '1', url: inject('app') }])
  await logIn(page, '13800000002')
  // Has the app's payment call report success, so no payment page is needed. The code is passed as
  // a string because `quorvelDev` is a global of the page that TypeScript doesn't know here.
  await page.evaluate(`quorvelDev.answer('alipay', 'success')`)
})

/**
 * Fills an open address form and accepts the region that the picker offers first. Saving is left
 * to the caller.
 */
async function writeAddress() {
  await field('联系人').fill('小新')
  await field('手机号').fill('13800000002')
  await field('详细地址').fill('骑士街 1 号')
  await tap('选择收货地址')
  await tap('确认')
}

test('a newcomer puts goods into his cart, has them sent to his first address, pays and wants his money back', async () => {
  await open('pages/moto-goods/goods-detail?itemCode=C92001')
  await tap('加购物车')
  await tap('加入购物车')
  await says(page, '添加成功')
  await arrived(page)
  await front(page).getByText('购物车').first().tap()
  await tap('黑色 均码')
  await tap('确定选择')
  // The goods have to be selected in the cart before they count; then the total becomes the price
  // of one piece.
  await front(page).getByRole('button', { name: '选择', exact: true }).last().tap()
  await expect.poll(() => front(page).locator('footer .total b').textContent()).toBe('19.9')
  await tap('去结算')

  await tap('请填写收货地址')
  await tap('新增收货地址')
  await writeAddress()
  await tap('保存地址')
  // Saving an address returns to the list of addresses, where it still has to be picked for the
  // order.
  await tap('骑士街 1 号')
  await tap('立即支付')
  await reads('支付成功')
  await tap('查看订单')
  await reads('等待卖家发货')

  await tap('申请退款')
  await tap('下一步')
  await front(page).getByText('请选择退款理由').tap()
  await front(page).getByRole('radio').first().tap()
  await tap('确认')
  await key('提交申请').tap({ position: { x: 40, y: 20 } })
  await reads('待商家审核')
  await open('pages/moto-order/order-list')
  await reads('售后中')
})

test('a newcomer adds his first vehicle and books its maintenance', async () => {
  await open('pages/moto-goods/motor-service?select=MAINTENANCE&title=做保养')
  await tap('绑定车型 享专属方案')
  await tap('添加车辆')
  await tap('选择品牌及车型')
  await tap('ARDVIK')
  await tap('山脊 450')
  await tap('确认提交')
  await tap('暂不认证')
  // Nothing can be bought before the projects are there.
  await expect.poll(() => front(page).locator('footer .amount').innerText()).toMatch(/[1-9]/)
  await tap('立即购买')
  await key('预约时间').tap()
  // Hours that are booked out are passed over, so the test doesn't depend on a particular time
  // being free.
  await page.locator('.slots button:not(.full)').first().tap()
  await tap('确认')
  await key('联系人').tap()
  await tap('添加地址')
  await writeAddress()
  await tap('保存地址')
  await tap('骑士街 1 号')
  await tap('立即支付')
  await reads('支付成功')
  await tap('查看订单')
  await reads('服务门店')
})

async function addPicture() {
  const chooser = page.waitForEvent('filechooser')
  await front(page).getByText('上传图片').last().tap()
  await tap('从相册选择')
  await (await chooser).setFiles('server/media/scene-03.jpg')
  // The address under `/media/upload` appears once the server has stored the file. `:visible`
  // matters on the second call, when the picture of the former step may still be in the document
  // and a wait on two matches would fail.
  await front(page).locator('img[src^="/media/upload"]:visible').waitFor()
}

test('a newcomer offers his vehicle and writes to the seller of another', async () => {
  // The warning about swindlers has been read.
  await page.evaluate(() =>
    localStorage.setItem('quorvel.CHECK_SAFE_MODAL', '{ "count": 3, "time": 0 }'),
  )
  // A fresh start lets the app find the stored count, and the wait makes sure that it is running
  // before a route is opened.
  await page.reload()
  await page.waitForFunction(() => 'quorvelDev' in window)

  await open('pages/article-pub/second-article')
  await tap('ARDVIK')
  await tap('山脊 450')
  await front(page).locator('textarea').fill('一手车')
  await addPicture()
  // The keys are the labels of the fields, so the loop below can fill the form directly from this
  // object.
  const facts = { 行驶公里: '1200', 过户次数: '0', 出售价格: '9000', 联系电话: '13800000002' }
  for (const [name, value] of Object.entries(facts)) await front(page).getByLabel(name).fill(value)
  await tap('下一步')
  await tap('未上牌')
  await addPicture()
  await tap('发布')
  await tap('查看我的发布')
  await reads('审核中')
  await open('pages/moto-second/pub-second')
  await tap('审核中')
  // The price was typed as 9000; the pattern accepts it with or without a separator.
  await reads(/¥9,?000/)

  await open('pages/article-detail/second-detail?id=39002')
  await tap('在线沟通')
  const line = front(page).getByPlaceholder('请输入内容')
  await line.fill('还在吗？')
  await line.press('Enter')
  // The mark shows that the message was sent and that the seller hasn't opened it.
  await reads('未读')
  await open('pages/common/message/message-center')
  await reads('还在吗？')
})
