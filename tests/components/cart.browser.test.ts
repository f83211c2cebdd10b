/*
 * Works the shopping cart page against a mocked server: selection and prices, counts, sizes,
 * deletions and reloads, with answers that are late, refused or lost. `beforeEach` gives the same
 * four lines and a simple price rule, and `open` mounts the page and returns helpers that look at
 * the DOM afresh at each call. The common thread is that the cart on screen may differ from the
 * stored one. A refusal settles a change, while a lost answer leaves it open until it is sent
 * again or the cart is read anew.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { checkCount } from '@/components/moto-order/order_count'
import ShopCar from '@/pages/moto-goods/shop-car.vue'
import { emit, openPage, relaunch, storage, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { setLogin, setLogout } from '@/store'
import { mount, settled } from './mount'

const ok = (data?: any): any => ({ code: 200, data, message: '' })
/**
 * The server has said no, so the change did not happen. A `CallFailure` or a code of 0 stands for
 * an answer that was lost, after which the change may or may not have been made. The tests below
 * expect different things of the two.
 */
const refused: any = { code: 500, message: '' }
const cart = $openApi.motorShopCar
/** Prices are asked for once the rider has paused. */
const until = vi.waitFor

// A text or a fraction keeps the old count. A whole number is held between 1 and 99 and then to
// the stock, and the notice names the limit that decided: 120 becomes 99 with a stock of 500, but
// 40 with a stock of 40. With no stock the count is still 1, never 0.
test.each([
  [7, 5, 50, 7, undefined],
  ['', 5, 50, 5, '请输入数字'],
  ['05', 5, 50, 5, '请输入数字'],
  [1.5, 5, 50, 5, '请输入数字'],
  [-3, 5, 50, 1, '低于数量最小范围'],
  [120, 5, 500, 99, '大于数量最大范围'],
  [120, 5, 40, 40, '超出商品库存数量'],
  [40, 5, 40, 40, undefined],
  [2, 1, 0, 1, '超出商品库存数量'],
])(
  'a count of %j instead of %i, with a stock of %i, becomes %i',
  (wanted, old, stock, count, notice) => {
    expect(checkCount(wanted, old, stock)).toEqual({ count, notice })
  },
)

/**
 * The ids, codes and names differ by number, so a test can tell by any of them which line it has.
 * `more` comes last and replaces what stands above it.
 */
const line = (shoppingCarId: number, more: object = {}) => ({
  shoppingCarId,
  shopId: 1,
  status: 1,
  skuCode: `K${shoppingCarId}`,
  channelId: 1,
  itemCode: `A${shoppingCarId}`,
  spuCode: 'P',
  spuName: `货${shoppingCarId}`,
  quantity: 1,
  inventory: 50,
  unitPrice: 10,
  actualUnitPrice: 10,
  actualTotalPrice: 10,
  ...more,
})
const lines = [line(1), line(2), line(3, { status: 2 }), line(4, { status: 4 })]

let price: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  const shopList = [{ shopId: 1, shopName: '店' }]
  const data = { goodsList: lines, shopList, total: lines.length }
  vi.spyOn(cart, 'getShoppingCarGoodsList').mockImplementation(async () => ok({ ...data }))
  // A piece costs 10 before the discount and 9 after it. In the tests a total of ¥10 for one piece
  // is thus the page's own sum, and ¥9 is the server's. Four pieces give 40, 36 and a discount of
  // 4.
  price = vi.spyOn(cart, 'calculateShoppingCarPrice').mockImplementation(async ({ goodsList }) => {
    const count = goodsList.reduce((sum: number, { quantity }: any) => sum + quantity, 0)
    return ok({
      totalPrice: count * 10,
      actualTotalPrice: count * 9,
      couponTotalPrice: -count,
      goldTotalPrice: 0,
      couponList: [],
      goodsPriceList: goodsList.map(() => ({ channelId: 1, actualUnitPrice: 9 })),
    })
  })
})
afterEach(() => void vi.restoreAllMocks())

async function open() {
  const { host } = await mount(ShopCar)
  const cards = () => [...host.querySelectorAll<HTMLElement>('.card')]
  // The lines come from a call, so nothing can be ticked before the four cards are there.
  await until(() => expect(cards()).toHaveLength(4))
  // The text must match as a whole, or the label of a key that has no text. The second argument is
  // needed where the same word stands on several keys, such as 删除 on the lines and in the footer.
  const key = (text: string, from: Element = host) =>
    [...from.querySelectorAll<HTMLElement>('button')].find(
      (button) => button.textContent!.trim() === text || button.ariaLabel === text,
    )!
  const footer = host.querySelector('footer')!
  return {
    host,
    cards,
    key,
    footer,
    tick: (place: number) => key('选择', cards()[place]).click(),
    // A card without a tick key gives undefined, which is not the same as 'false'.
    ticked: () =>
      cards().map((card) => card.querySelector<HTMLElement>('[aria-pressed]')?.ariaPressed),
    total: () => footer.querySelector('.total')!.textContent!.replaceAll(/\s/g, ''),
  }
}
/**
 * Notices and sheets are looked for in the whole document, since they need not be inside the
 * mounted host.
 */
const body = () => document.body.textContent
/**
 * The click throws until the dialog is there, and `until` then tries it again.
 */
const agree = () => until(() => document.querySelector<HTMLElement>('.modal .confirm')!.click())

test('the sum is that of the lines on screen, whichever answer comes last', async () => {
  const { tick, total, footer, cards } = await open()
  let late = (_: unknown) => {}
  // The first price is held back, so that it can arrive after the selection has changed.
  price.mockReturnValueOnce(new Promise((resolve) => (late = resolve)))
  tick(0)
  await nextTick()
  expect(total()).toBe('¥10')
  await until(() => expect(price).toHaveBeenCalledTimes(1))
  expect(footer.textContent).toContain('优惠明细计算中')
  // The answer for one line comes when two are ticked. Its 777 must not be shown; the total is 2 ×
  // 9 = 18, and the discount is 20 − 18 = 2.
  tick(1)
  late(ok({ totalPrice: 777, actualTotalPrice: 777 }))
  await until(() => expect(total()).toBe('¥18'))
  await until(() => expect(footer.textContent).toContain('优惠共减¥2'))
  expect(cards()[0]!.textContent).toContain('劵后')

  price.mockResolvedValueOnce(refused)
  tick(0)
  await until(() => expect(total()).toBe('¥10'))
  expect(footer.textContent).not.toContain('优惠共减')
  tick(2)
  await until(() => expect(body()).toContain('请重新选择规格'))
})

test('manage mode keeps the selection of before, and what the server refuses to delete', async () => {
  const { tick, ticked, key, footer, cards } = await open()
  const remove = vi.spyOn(cart, 'delGoodsInShoppingCar').mockResolvedValue(refused)
  tick(0)
  key('管理').click()
  await until(() => expect(key('删除', footer)).toBeTruthy())
  key('全选', footer).click()
  await until(() => expect(ticked()).toEqual(['true', 'true', 'true', 'true']))
  key('删除', footer).click()
  await agree()
  await until(() => expect(remove.mock.calls).toEqual([[[1, 2, 3]], [[4]]]))
  expect(cards()).toHaveLength(4)

  // Leaving manage mode brings back the selection made before it, not the one in which everything
  // was ticked.
  key('取消').click()
  await until(() => expect(ticked()).toEqual(['true', 'false', 'false', undefined]))
  remove.mockResolvedValue(ok())
  key('清空').click()
  await until(() => expect(cards()).toHaveLength(3))
  // The stored count follows the lines that are left.
  expect(storage.get('SHOPPING_CART_COUNT')).toBe(3)
})

test('a count that was lost never brings back what has been deleted', async () => {
  const { key, cards } = await open()
  const put = vi.spyOn(cart, 'addGoodsInShoppingCar').mockRejectedValue(new CallFailure('lost'))
  const remove = vi.spyOn(cart, 'delGoodsInShoppingCar').mockRejectedValue(new CallFailure('lost'))
  const field = cards()[0]!.querySelector('input')!
  // The count is taken over when the field loses the focus, so typing alone sends nothing.
  field.focus()
  field.value = '4'
  field.dispatchEvent(new Event('input'))
  field.blur()
  await until(() => expect(put).toHaveBeenCalledTimes(1))
  // The key for deleting stands outside the card, two levels up from it.
  key('删除', cards()[0]!.parentElement!.parentElement!).click()
  const load = vi.mocked(cart.getShoppingCarGoodsList)
  await until(() => expect(load.mock.calls.length).toBeGreaterThan(1))
  // The call order is counted across all mocks, so calls of different functions can be compared. A
  // count sent after the deletion could put the line back into the stored cart, so the last count
  // must come before the last deletion.
  const lastOf = ({ mock }: { mock: { invocationCallOrder: number[] } }) =>
    Math.max(...mock.invocationCallOrder)
  expect(lastOf(put)).toBeLessThan(lastOf(remove))
})

test('a lost count is sent after all when its line cannot be deleted', async () => {
  const { key, cards } = await open()
  const put = vi.spyOn(cart, 'addGoodsInShoppingCar').mockRejectedValue(new CallFailure('lost'))
  // Counts get through from here on. The refusal means that the line stays, so its open count of 2
  // has to be sent after all, or the screen and the server would differ.
  vi.spyOn(cart, 'delGoodsInShoppingCar').mockImplementation(async () => {
    put.mockResolvedValue(ok({ actualTotalPrice: 40 }))
    return refused
  })
  cards()[0]!.querySelector<HTMLElement>('[aria-label=增加]')!.click()
  await until(() => expect(put).toHaveBeenCalledTimes(1))
  key('删除', cards()[0]!.parentElement!.parentElement!).click()
  await until(() => expect(put).toHaveBeenCalledTimes(3))
  expect(put.mock.lastCall![0].quantity).toBe(2)
})

test('a count that is too high is corrected, and the rider hears of that', async () => {
  const { tick, key, footer, cards } = await open()
  vi.spyOn(cart, 'addGoodsInShoppingCar').mockResolvedValue(ok({ actualTotalPrice: 40 }))
  tick(0)
  const field = cards()[0]!.querySelector('input')!
  field.focus()
  // 98 is within the range of 1 to 99 but above the stock of 50, so the notice is the one about
  // the stock.
  field.value = '98'
  field.dispatchEvent(new Event('input'))
  key('去结算', footer).click()
  await until(() => expect(feedback.toast?.text).toBe('超出商品库存数量'))
  await until(() => expect(key('去结算', footer).ariaBusy).toBeFalsy())
  // It is checked again once the key is no longer busy, because what follows the correction must
  // not replace the notice.
  expect(feedback.toast?.text).toBe('超出商品库存数量')
})

test('a count still being typed is taken over before the order', async () => {
  const { tick, total, key, footer, cards } = await open()
  const put = vi
    .spyOn(cart, 'addGoodsInShoppingCar')
    .mockResolvedValue(ok({ actualTotalPrice: 40 }))
  tick(0)
  await until(() => expect(total()).toBe('¥9'))
  const field = cards()[0]!.querySelector('input')!
  field.focus()
  field.value = '4'
  field.dispatchEvent(new Event('input'))
  // A click from code doesn't take the focus away, so the count is still being typed here. This
  // first tap takes it over: it is sent once, the sum becomes 4 × 9 = 36, and the cart stays open.
  // The second tap opens the order.
  key('去结算', footer).click()
  await until(() => expect(total()).toBe('¥36'))
  expect(put.mock.calls.map(([{ quantity }]) => quantity)).toEqual([4])
  expect(topPage()!.route).not.toBe('pages/moto-order/create-order')
  key('去结算', footer).click()
  await until(() => expect(topPage()!.route).toBe('pages/moto-order/create-order'))
  const [ordered] = JSON.parse(topPage()!.query.selectedGoods!)
  expect([ordered.skuCode, ordered.quantity]).toEqual(['K1', 4])
})

// The columns are how the first sending of the count ends, the count shown after that, and whether
// the order opens without another tap. A refusal puts the count back to 1. A lost answer keeps the
// 4, which has to be sent a second time before the order may open.
test.each([
  ['is on its way', undefined, '4', true],
  ['was refused', refused, '1', false],
  ['was lost', new CallFailure('lost'), '4', false],
])('goods whose count %s are ordered once the server has it', async (_, end, shown, opens) => {
  const { tick, total, key, footer, cards } = await open()
  let answer!: (answer: any) => void
  const put = vi
    .spyOn(cart, 'addGoodsInShoppingCar')
    .mockResolvedValue(ok({ actualTotalPrice: 40 }))
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  tick(0)
  await until(() => expect(total()).toBe('¥9'))
  const field = cards()[0]!.querySelector('input')!
  field.focus()
  field.value = '4'
  field.dispatchEvent(new Event('input'))
  field.blur()
  const page = topPage()
  key('去结算', footer).click()
  await until(() => expect(put).toHaveBeenCalledTimes(1))
  // Nothing should happen here, and that can only be seen by waiting: the order must not open
  // while the count is on its way.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(topPage()).toBe(page)

  // Resolving with a rejected promise makes the held call fail, so one function serves all three
  // endings.
  answer(end instanceof Error ? Promise.reject(end) : (end ?? ok({ actualTotalPrice: 40 })))
  if (!opens) {
    await until(() => expect(field.value).toBe(shown))
    expect(topPage()).toBe(page)
    await until(() => expect(key('去结算', footer).ariaBusy).toBeFalsy())
    key('去结算', footer).click()
  }
  await until(() => expect(topPage()!.route).toBe('pages/moto-order/create-order'))
  expect(JSON.parse(topPage()!.query.selectedGoods!)[0].quantity).toBe(Number(shown))
  expect(put).toHaveBeenCalledTimes(end instanceof Error ? 2 : 1)
})

test('a count refused after a lost one gives way to what the server has', async () => {
  const { cards } = await open()
  const put = vi.spyOn(cart, 'addGoodsInShoppingCar').mockRejectedValueOnce(new CallFailure('lost'))
  put.mockResolvedValue(refused)
  const add = () => cards()[0]!.querySelector<HTMLElement>('[aria-label=增加]')!.click()
  const shopList = [{ shopId: 1, shopName: '店' }]
  // The count that was lost had reached the server, which therefore has 2. Going back to the 1
  // from before both taps would be wrong, so the page has to read the cart again after the
  // refusal.
  const stored = ok({ goodsList: [line(1, { quantity: 2 }), ...lines.slice(1)], shopList })
  vi.mocked(cart.getShoppingCarGoodsList).mockResolvedValue(stored)
  add()
  // The app may try again by itself before he does.
  await until(() => expect(put).toHaveBeenCalled())
  add()
  await until(() => expect(body()).toContain('数量修改失败'))
  await until(() => expect(cards()[0]!.querySelector('input')!.value).toBe('2'))
})

test('who leaves the cart before its new count has arrived is told', async () => {
  const { cards } = await open()
  const put = vi.spyOn(cart, 'addGoodsInShoppingCar').mockRejectedValue(new Error('lost'))
  cards()[0]!.querySelector<HTMLElement>('[aria-label=增加]')!.click()
  await until(() => expect(put).toHaveBeenCalled())
  // The page closes while the count is still unconfirmed, and its notice has to outlive it.
  topPage()!.close()
  await until(() => expect(feedback.toast?.text).toContain('可能没有修改成功'))
})

test('a price that comes while a count is typed leaves the text alone', async () => {
  const { tick, cards } = await open()
  const put = vi
    .spyOn(cart, 'addGoodsInShoppingCar')
    .mockResolvedValue(ok({ actualTotalPrice: 40 }))
  const field = cards()[0]!.querySelector('input')!
  tick(0)
  field.focus()
  field.value = '4'
  field.dispatchEvent(new Event('input'))
  // The price changes the card while the field has the focus. Drawing the stored count of 1 over
  // the typed 4 would lose what the rider wrote.
  await until(() => expect(cards()[0]!.textContent).toContain('劵后'))
  expect(field.value).toBe('4')
  field.blur()
  await until(() => expect(put).toHaveBeenCalledTimes(1))
})

/**
 * Each code serves as both the article and the name of its size. Callers put the line's own K1
 * first, so the second key in the sheet is the new size.
 */
function offerSizes(...sizeList: string[]) {
  const skuList = sizeList.map((skuCode) => ({
    skuCode,
    itemCode: 'A1',
    size: skuCode,
    price: 10,
    inventory: 50,
    channelId: 1,
  }))
  const style = { itemCode: 'A1', minPriceSkuCode: 'K1', price: 10 }
  const goods = ok({ itemList: [style], skuList, sizeList })
  vi.spyOn($openApi.motorStore, 'getSkuListBySpu').mockResolvedValue(goods)
}

test.each([
  [
    'joins the line that has it',
    'K2',
    ok({ ...line(2), quantity: 4, actualTotalPrice: 40 }),
    3,
    '4',
  ],
  ['joins it under its own id', 'K2', ok(line(1, { skuCode: 'K2', quantity: 4 })), 3, '4'],
  ['takes its place', 'K9', ok(line(1, { skuCode: 'K9', quantity: 3 })), 4, '3'],
  ['stays when that is refused', 'K9', refused, 4, '1'],
  ['shows what the server has when the answer was lost', 'K2', { code: 0 }, 4, '1', 2],
  ['that had arrived without an answer is not given it twice', 'K8', { code: 0 }, 4, '1', 2],
  ['takes its place at the second try', 'K9', { code: 0 }, 4, '1', 2],
])('a line given another size %s', async (_, skuCode, answer, count, quantity, loads = 1) => {
  offerSizes('K1', skuCode)
  const change = vi.spyOn(cart, 'addGoodsInShoppingCar').mockResolvedValue(answer)
  const { cards, host } = await open()
  cards()[0]!.querySelector<HTMLElement>('.sku')!.click()
  const choose = (selector: string) =>
    until(() => document.querySelector<HTMLElement>(selector)!.click())
  await choose('.sizes button:nth-child(2)')
  // Two taps raise the 1 of the line to 3, and that is sent together with the new size.
  for (let i = 0; i < 2; i++) await choose('.sheet [aria-label=增加]')
  await choose('.sheet footer .submit-key')
  await until(() => expect(change).toHaveBeenCalledTimes(1))
  expect(change.mock.calls[0]![0]).toMatchObject({ quantity: 3, skuCode, shoppingCarId: 1 })
  await until(() => expect(cards()).toHaveLength(count))
  await until(() => expect(host.querySelector('input')!.value).toBe(quantity))
  expect(cart.getShoppingCarGoodsList).toHaveBeenCalledTimes(loads)
  // Codes 200 and 500 settle the matter. What follows is the second try after a lost answer.
  if (answer.code) return

  const isOpen = () => Boolean(document.querySelector('.sheet')?.checkVisibility())
  await until(() => expect(isOpen()).toBe(false))
  // The cart that was read again still has K1 with 1, so the change hadn't arrived. It may be sent
  // once more, now with 1 + 1 = 2.
  if (skuCode === 'K9') {
    change.mockResolvedValue(ok(line(1, { skuCode, quantity: 2 })))
    cards()[0]!.querySelector<HTMLElement>('.sku')!.click()
    await until(() => expect(isOpen()).toBe(true))
    await choose('.sizes button:nth-child(2)')
    await choose('.sheet [aria-label=增加]')
    await choose('.sheet footer .submit-key')
    await until(() => expect(host.querySelector('input')!.value).toBe('2'))
    return
  }
  // The two lines were one, which the cart on the screen didn't tell.
  const taken = skuCode === 'K8' ? [line(1, { skuCode, quantity: 3 })] : []
  const merged = {
    goodsList: [...taken, ...lines.slice(1)],
    shopList: [{ shopId: 1, shopName: '店' }],
    total: 3,
  }
  vi.mocked(cart.getShoppingCarGoodsList).mockResolvedValue(ok(merged))
  cards()[0]!.querySelector<HTMLElement>('.sku')!.click()
  await until(() => expect(isOpen()).toBe(true))
  await choose('.sizes button:nth-child(2)')
  await choose('.sheet footer .submit-key')
  await until(() => expect(cards()).toHaveLength(3 + taken.length))
  await until(() => expect(body()).toContain('购物车已更新'))
  // The cart is read before the size is sent again. It turns out to have changed, so the rider is
  // told and nothing more is sent; otherwise the pieces could be added twice.
  expect(change).toHaveBeenCalledTimes(1)
})

test('a count goes to no line that may have other goods by now', async () => {
  offerSizes('K1', 'K9')
  const change = vi.spyOn(cart, 'addGoodsInShoppingCar').mockResolvedValue({ code: 0 } as any)
  const { cards } = await open()
  const load = vi.mocked(cart.getShoppingCarGoodsList).mockRejectedValueOnce(new Error('lost'))
  cards()[0]!.querySelector<HTMLElement>('.sku')!.click()
  await until(() => document.querySelector<HTMLElement>('.sizes button:nth-child(2)')!.click())
  await until(() => document.querySelector<HTMLElement>('.sheet footer .submit-key')!.click())
  await until(() => expect(load).toHaveBeenCalledTimes(2))
  load.mockResolvedValue(
    ok({
      goodsList: [line(1, { skuCode: 'K9', quantity: 1 }), ...lines.slice(1)],
      shopList: [{ shopId: 1, shopName: '店' }],
    }),
  )
  // A count meant for K1 could land on K9. The page has to read the cart first, finds K9 there,
  // and drops the count: the one call is still that of the size.
  cards()[0]!.querySelector<HTMLElement>('[aria-label=增加]')!.click()
  await until(() => expect(body()).toContain('购物车已更新'))
  expect(change).toHaveBeenCalledTimes(1)
})

test('a cart that could not be had keeps the stored count and offers another try', async () => {
  const { host, cards } = await open()
  // 7 differs from the four lines, so it shows whether the failed reading has touched the stored
  // count. No cards are shown then, but that doesn't mean the cart is empty.
  storage.set('SHOPPING_CART_COUNT', 7)
  vi.mocked(cart.getShoppingCarGoodsList).mockResolvedValueOnce(refused)
  emit('SHOP_CAR_REFRESH')
  await until(() => expect(host.querySelector('.failed')).toBeTruthy())
  expect([cards().length, storage.get('SHOPPING_CART_COUNT')]).toEqual([0, 7])
  host.querySelector<HTMLElement>('.failed')!.click()
  await until(() => expect(cards()).toHaveLength(4))
})

test('a cart that is only renewed keeps what is ticked', async () => {
  const { tick, ticked, total } = await open()
  tick(0)
  await until(() => expect(total()).toBe('¥9'))
  // The earlier price calls are forgotten, so the wait below ends with a price asked for after the
  // reload.
  price.mockClear()
  emit('login')
  await until(() => expect(price).toHaveBeenCalled())
  expect(ticked()).toEqual(['true', 'false', 'false', undefined])
})

test('a cart that is opened anew waits for the deletion that is still on its way', async () => {
  const { cards, key } = await open()
  let release = (_: unknown) => {}
  const deletion = vi.spyOn(cart, 'delGoodsInShoppingCar')
  deletion.mockReturnValueOnce(new Promise((resolve) => (release = resolve)) as never)
  key('删除', cards()[0]!.parentElement!.parentElement!).click()
  await until(() => expect(deletion).toHaveBeenCalled())
  // The call of the first cart is forgotten, so that a call of the second one would be seen.
  // Reading before the deletion is done could show the deleted line again.
  const load = vi.mocked(cart.getShoppingCarGoodsList).mockClear()
  const { host } = await mount(ShopCar)
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(load).not.toHaveBeenCalled()
  release(ok(null))
  // The mock still answers with all four lines, so this number shows that the cart was read, not
  // what was deleted.
  await until(() => expect(host.querySelectorAll('.card').length).toBe(4))
})

test('what was deleted in a cart above it is gone from an older one, which keeps its ticks', async () => {
  const { host, cards, tick, ticked } = await open()
  tick(1)
  const above = await openPage('pages/common/report', {}, { animation: 'none' })
  const load = vi.mocked(cart.getShoppingCarGoodsList)
  // The second reading must have been asked for before the answer changes. The shorter cart then
  // belongs to the reading that follows when the upper page closes.
  await until(() => expect(load).toHaveBeenCalledTimes(2))
  const shopList = [{ shopId: 1, shopName: '店' }]
  load.mockResolvedValue(ok({ goodsList: lines.slice(1), shopList, total: 3 }))
  above.close()
  await until(() => expect(cards()).toHaveLength(3))
  expect(host.textContent).not.toContain('货1')
  expect(ticked()[0]).toBe('true')
})

test('lines that were read before a deletion or a new count undo neither', async () => {
  const { cards, key } = await open()
  const load = vi.mocked(cart.getShoppingCarGoodsList)
  let late = (_: unknown) => {}
  // This reading starts before the deletion and the new count, and its answer comes after both. It
  // holds all four lines with their old counts.
  load.mockClear().mockReturnValueOnce(new Promise((resolve) => (late = resolve)) as never)
  vi.spyOn(cart, 'delGoodsInShoppingCar').mockResolvedValue(ok(null))
  const put = vi.spyOn(cart, 'addGoodsInShoppingCar')
  put.mockResolvedValue(ok({ actualTotalPrice: 20 }))
  emit('login')
  await until(() => expect(load).toHaveBeenCalledTimes(1))
  key('删除', cards()[0]!.parentElement!.parentElement!).click()
  await until(() => expect(cards()).toHaveLength(3))
  key('增加', cards()[0]).click()
  await until(() => expect(put).toHaveBeenCalledTimes(1))

  const shopList = [{ shopId: 1, shopName: '店' }]
  const goodsList = [line(2, { quantity: 2 }), ...lines.slice(2)]
  load.mockResolvedValue(ok({ goodsList, shopList, total: 3 }))
  late(ok({ goodsList: lines, shopList, total: 4 }))
  await settled(() => load.mock.calls.length)
  expect(cards()).toHaveLength(3)
  expect(cards()[0]!.querySelector('input')!.value).toBe('2')
})

test('a line with more pieces than there are says so', async () => {
  // Three pieces with two in stock are too many; two with two in stock are just enough and bring
  // no notice.
  const goodsList = [line(1, { quantity: 3, inventory: 2 }), line(2, { quantity: 2, inventory: 2 })]
  const shopList = [{ shopId: 1, shopName: '店' }]
  vi.mocked(cart.getShoppingCarGoodsList).mockResolvedValue(ok({ goodsList, shopList, total: 2 }))
  const { host } = await mount(ShopCar)
  const cards = () => [...host.querySelectorAll('.card')]
  await until(() => expect(cards()).toHaveLength(2))
  expect(cards().map((card) => card.textContent!.includes('库存不足'))).toEqual([true, false])
})

test('an empty cart may come without lists', async () => {
  // Both lists are undefined here, not empty, and the page must still be drawn.
  vi.mocked(cart.getShoppingCarGoodsList).mockResolvedValue(ok({ total: 0 }))
  const { host } = await mount(ShopCar)
  await until(() => expect(host.textContent).toContain('购物车为空'))
})

test('a lost price is asked for again, and no discount is claimed until it comes', async () => {
  const { tick, footer, total } = await open()
  // The normal answer is kept aside, so it can be put back after the failures.
  const answer = price.getMockImplementation()!
  price.mockRejectedValue(new Error())
  tick(0)
  // The page shows its own sum of 10 meanwhile. The waits are longer than usual because a new try
  // comes only after a pause.
  await until(() => expect(total()).toContain('10'), 10_000)
  await until(() => expect(price).toHaveBeenCalled(), 10_000)
  expect(footer.textContent).toContain('优惠明细计算中')
  price.mockImplementation(answer)
  await until(() => expect(footer.textContent).toContain('优惠共减'), 30_000)
  expect(total()).toContain('9')
})

// Code 406 ends the login while the count is unsent. It is sent again if the same `openId` logs
// in; for another rider it would change the wrong cart, and with nobody logged in it would be
// refused again. The last column is the number of calls, and both carry the count of 2.
test.each([
  ['the same rider', 'lin', 2],
  ['another rider, whose cart it is not', 'chen', 1],
  ['nobody, whom it would lead to the login page', undefined, 1],
])('a count whose login has ended, after the login of %s', async (_, next, calls) => {
  setLogin({ userInfo: { openId: 'lin' } as any, token: 't' })
  const { cards } = await open()
  const put = vi
    .spyOn(cart, 'addGoodsInShoppingCar')
    .mockResolvedValueOnce({ ...refused, code: 406 })
  put.mockImplementation(async ({ quantity }) => ok({ actualTotalPrice: quantity * 10 } as any))
  cards()[0]!.querySelector<HTMLElement>('[aria-label=增加]')!.click()
  await until(() => expect(put).toHaveBeenCalledTimes(1))
  setLogout()
  if (next) setLogin({ userInfo: { openId: next } as any, token: 't' })
  // The pages are built anew, so the unsent count has to be kept outside the cart page to be sent
  // after the login.
  await relaunch()
  await settled(() => put.mock.calls.length)
  expect(put.mock.calls.map(([{ quantity }]) => quantity)).toEqual(Array(calls).fill(2))
})
