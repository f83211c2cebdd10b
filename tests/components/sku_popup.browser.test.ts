/*
 * Tests the sheet in which a rider picks style, size and count and then buys, adds to the cart or
 * changes a line of it. `open` plays the owner: it holds the props, takes `isShow` back from the
 * sheet, calls `init` and records the events. The first half covers price, stock and the typed
 * count. The rest covers adding to the cart, where answers are held back or lost, and where a
 * count must survive the closing and opening of the sheet. Pending additions and toasts live
 * outside the sheet, so the tests follow them there too.
 */
import { h, nextTick, shallowReactive } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { reloadLost } from '@/common/asking/second_chance'
import Popup from '@/components/moto-goods/goods-select-sku-popup.vue'
import { emit } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import type { StoreSku } from '@/types/goods'
import type { GoodsStyle } from '@/types/goods_detail'
import { setLogin } from '@/store'
import { mount } from './mount'

afterEach(() => {
  vi.restoreAllMocks()
  emit('logout')
})

const style = (itemCode: string, price: number | string, more?: Partial<GoodsStyle>) =>
  ({ itemCode, brandName: 'R', spuName: 'T3', itemName: itemCode, price, ...more }) as GoodsStyle
/**
 * The columns are separated by single blanks, so two blanks in a row give an empty size, as in `5
 * C1  25 30 1`. The price stays text, and the stock becomes a number.
 */
const sku = (row: string): StoreSku => {
  const [skuCode, itemCode, size, price, inventory, channelId] = row.split(' ')
  return { skuCode, itemCode, size, price, inventory: +inventory!, channelId } as never
}

/**
 * Made for the stock cases: of A1 size L is sold out, S has 5 pieces and M has 150 under another
 * channel. A2 exists in L alone.
 */
const helmet = {
  sameSpuItemList: [style('A1', 599), style('A2', 599)],
  skuList: ['1 A1 L 699 0 1', '2 A1 S 599 5 1', '3 A1 M 599 150 2', '4 A2 L 649 9 1'].map(sku),
  sizeList: ['S', 'M', 'L'],
  isSizeShow: true,
}
/**
 * Goods without sizes: `minPriceSkuCode` names SKU 6 at 19.9, though SKU 5 at 25 stands before it
 * in the list.
 */
const gloves = {
  // As text, "99" would stand above "151.9".
  sameSpuItemList: [style('C1', '19.9', { minPriceSkuCode: '6' }), style('C2', 86)],
  skuList: ['5 C1  25 30 1', '6 C1  19.9 150 2'].map(sku),
  isSizeShow: false,
}

/** So many pieces of the gloves. */
const cartWith = (quantity: number): any => ({
  code: 200,
  message: '',
  data: { goodsList: quantity ? [{ skuCode: '6', quantity }] : [], shopList: [], total: 1 },
})

async function open(goods: object, more: Record<string, unknown> = {}) {
  const props = shallowReactive<Record<string, unknown>>({ isShow: true, ...goods, ...more })
  const told = { added: vi.fn<(count: number) => void>(), line: vi.fn<(line: object) => void>() }
  let popup!: InstanceType<typeof Popup>
  const { host } = await mount(() =>
    h(Popup, {
      ...props,
      // Vue calls a function ref with null on unmounting; the check keeps the last instance.
      ref: (it: any) => it && (popup = it),
      'onUpdate:isShow': (isShow: boolean) => (props.isShow = isShow),
      onAddShopCar: told.added,
      onChangeGoodsSize: told.line,
    }),
  )
  // Tests that change the goods later call `init` again themselves, after a tick in which the new
  // props reach the sheet.
  popup.init()
  await nextTick()
  // An aria label has to match in full, while of the visible text the beginning is enough. The
  // first match counts.
  const key = (text: string) =>
    [...host.querySelectorAll<HTMLElement>('button, [role=button]')].find(
      (button) => button.ariaLabel === text || button.textContent!.trim().startsWith(text),
    )!
  // The tick after each tap lets the next one meet the sheet as the last one left it.
  const tap = async (...texts: string[]) => {
    for (const text of texts) {
      key(text).click()
      await nextTick()
    }
  }
  const total = () => host.querySelector('.total')?.textContent
  return { props, popup, host, key, tap, total, ...told }
}

test('a product in sizes costs what the chosen size costs', async () => {
  const { popup, tap, key, total, host } = await open(helmet)
  // The sheet opens with S at 599, although the sold out L is first in `skuList`.
  expect([total(), host.querySelector('.selected')!.textContent]).toEqual([
    '¥599',
    expect.stringContaining('S'),
  ])
  expect(host.textContent).toContain('库存紧张')
  // Two taps bring the count to 3, and the change to L sets it back to 1. A sold out size can
  // still be chosen and shows its own price of 699.
  await tap('增加', '增加', 'L')
  expect([total(), popup.goodsCount]).toEqual(['¥699', 1])
  expect(host.textContent).toContain('已售罄')
  // Index 1 is A2, whose single SKU is L at 649. S has no SKU there, so its key is disabled.
  popup.switchGoodsItem(1)
  await nextTick()
  expect(total()).toBe('¥649')
  expect((key('S') as HTMLButtonElement).disabled).toBe(true)
})

test('goods that are loaded anew without a size that is sold out keep the chosen one', async () => {
  const { props, popup, tap, host } = await open(helmet)
  await tap('M')
  // Without S, size M moves from the second place to the first. The choice has to follow the size,
  // not its position.
  props.sizeList = ['M', 'L']
  await nextTick()
  popup.init()
  await nextTick()
  expect(host.querySelector('.selected')!.textContent).toContain('M')
})

test.each([
  ['size', helmet],
  ['style', gloves],
])('the count stays when the %s that is chosen is tapped again', async (_, goods) => {
  const { popup, tap, host } = await open(goods)
  await tap('增加', '增加')
  // The count went from 1 to 3. Choosing another size would set it back, but a tap on the chosen
  // one changes nothing.
  host.querySelector<HTMLElement>('.selected')!.click()
  expect(popup.goodsCount).toBe(3)
})

// The limit is the smaller of the stock and 99. The notice names the order limit just when the
// stock is above it; at a stock of exactly 99 the stock is what runs out. Without any stock the
// count still stays at 1.
test.each([
  ['a stock above what an order takes', 150, 99, '每单最多可购买99个'],
  ['a stock of just that many', 99, 99, '库存不足'],
  ['a small stock', 5, 5, '库存不足'],
  ['none', 0, 1, '库存不足'],
])('the count ends at %s', async (_, inventory, most, notice) => {
  const skuList = [{ ...gloves.skuList[1]!, inventory }]
  const { popup, tap } = await open({ ...gloves, skuList })
  popup.goodsCount = most
  await tap('增加')
  expect([popup.goodsCount, feedback.toast?.text]).toEqual([most, notice])
})

/** The kit's keypad listens to fingers only. */
async function type(keys: string) {
  for (const key of keys) {
    // The delete key is found by its class, the digits by their exact text.
    const found = [...document.querySelectorAll('.van-key')].find((each) =>
      key === '<' ? each.matches('.van-key--delete') : each.textContent === key,
    )!
    const touches = [new Touch({ identifier: 1, target: found })]
    for (const name of ['touchstart', 'touchend'])
      found.dispatchEvent(new TouchEvent(name, { touches, bubbles: true, cancelable: true }))
    await nextTick()
  }
}

test('a count can be typed, and is never left empty', async () => {
  const { popup, tap, total } = await open(gloves)
  await tap('数量')
  // The digit is put behind the count of 1, which gives 12, and 12 × 19.9 = 238.8.
  await type('2')
  expect([popup.goodsCount, total()]).toEqual([12, '¥238.8'])
  // 120 would be above the limit and is cut to 99.
  await type('0')
  expect(popup.goodsCount).toBe(99)
  // Two deletions empty the field. The count may be undefined while the rider types, and the key
  // for buying puts it to 1.
  await type('<<')
  expect(popup.goodsCount).toBeUndefined()
  await tap('立即购买')
  expect(popup.goodsCount).toBe(1)
})

test('goods go into the cart once, however often the key is tapped', async () => {
  vi.spyOn($openApi.motorShopCar, 'getShoppingCarGoodsList').mockResolvedValue(cartWith(0))
  let answer!: (value: any) => void
  const add = vi.spyOn($openApi.motorShopCar, 'addGoodsInShoppingCar')
  add.mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  const { props, tap, added } = await open(gloves, { openType: 'addToCart' })
  // Two taps while the first request is open lead to a single call.
  await tap('加入购物车', '加入购物车')
  // All of the line is that of one SKU.
  const line = { quantity: 1, skuCode: '6', channelId: '2', isComputePrice: false }
  await vi.waitFor(() => expect(add.mock.calls).toEqual([[line]]))
  // A refusal leaves the sheet open and frees the key. The tap is repeated, as the key may need a
  // moment before it listens again; the exact number of calls makes sure that just one more
  // request goes out.
  answer({ code: 500 })
  await vi.waitFor(async () => {
    await tap('加入购物车')
    expect(add).toHaveBeenCalledTimes(2)
  })
  expect(props.isShow).toBe(true)
  // The owner is given the cart count from the answer, here 7, and the sheet closes.
  answer({ code: 200, data: { shoppingCarCount: 7 } })
  await vi.waitFor(() => expect(added.mock.calls).toEqual([[7]]))
  expect(props.isShow).toBe(false)
})

const lost = () => Promise.reject(new CallFailure('lost'))

// The cart held 2 pieces before. If it has 3 afterwards the goods count as arrived and the count
// starts again at 1; if it still has 2 they do not, and the rider's count of 2 is kept for another
// try.
test.each([
  ['arrived', 3, '添加成功', 1],
  ['never arrived', 2, '有商品没有加入购物车，请重新添加', 2],
])(
  'the rider hears by himself that goods whose answer was lost %s',
  async (_, pieces, notice, count) => {
    setLogin({ userInfo: { openId: 'r' } as never, token: 'r' })
    const list = vi.spyOn($openApi.motorShopCar, 'getShoppingCarGoodsList')
    // The cart can be read once before the adding. After that each request is lost, so the sheet
    // cannot find out at first whether the goods arrived.
    list.mockResolvedValueOnce(cartWith(2)).mockImplementation(lost)
    const add = vi.spyOn($openApi.motorShopCar, 'addGoodsInShoppingCar').mockImplementation(lost)
    const { props, popup, tap } = await open(gloves, { openType: 'addToCart' })
    await tap('增加', '加入购物车')
    await vi.waitFor(() => expect(feedback.toast?.text).toContain('恢复后会告诉您'))
    expect(props.isShow).toBe(false)
    list.mockResolvedValue(cartWith(pieces))
    // Asks again for what was lost. Just the cart is read anew; adding a second time could put the
    // goods in twice, so `add` stays at one call.
    reloadLost()
    await vi.waitFor(() => expect(feedback.toast?.text).toBe(notice))
    expect(add).toHaveBeenCalledTimes(1)
    // The closed sheet may still change its count for a short while, so the count is looked at
    // after that.
    await new Promise((resolve) => setTimeout(resolve, 350))
    expect(popup.goodsCount).toBe(count)
  },
)

test('goods on their way are not added once more in a sheet opened anew, and their rider hears of them', async () => {
  setLogin({ userInfo: { openId: 'r' } as never, token: 'r' })
  vi.spyOn($openApi.motorShopCar, 'getShoppingCarGoodsList').mockResolvedValue(cartWith(0))
  let answer!: (value: any) => void
  const add = vi.spyOn($openApi.motorShopCar, 'addGoodsInShoppingCar')
  add.mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  const { props, tap, added } = await open(gloves, { openType: 'addToCart' })
  await tap('加入购物车')
  await vi.waitFor(() => expect(add).toHaveBeenCalledTimes(1))
  // Closing does not end the open request. A sheet opened anew must know of it and answer with a
  // notice instead of a second call.
  await tap('关闭')
  props.isShow = true
  await vi.waitFor(async () => {
    await tap('加入购物车')
    expect(feedback.toast?.text).toBe('刚才的商品还在添加，请稍候')
  })
  answer({ code: 200, data: { shoppingCarCount: 1 } })
  await vi.waitFor(() => expect(feedback.toast?.text).toBe('添加成功'))
  // One request, and one event for the owner, even though the sheet was closed and opened in
  // between.
  expect([add.mock.calls.length, added.mock.calls]).toEqual([1, [[1]]])
})

test('a line of the cart keeps its size, or asks for one that there is', async () => {
  // XXL is not among the sizes, so nothing is chosen. Neither 增加 nor 确定选择 goes through, and the
  // count stays at 3.
  const options = { ...helmet, openType: 'selectGoods', skuSize: 'XXL' }
  const { props, popup, tap, line } = await open(options)
  popup.goodsCount = 3
  await tap('增加', '确定选择')
  expect([popup.goodsCount, feedback.toast?.text]).toEqual([3, '请选择购买商品的尺码'])
  props.skuSize = 'M'
  await nextTick()
  popup.init()
  popup.goodsCount = 3
  await tap('确定选择')
  // M leads to SKU 3 with its channel 2, and the count is the one set after `init`.
  expect(line.mock.calls).toEqual([[{ quantity: 3, skuCode: '3', channelId: '2' }]])
})

test('a sheet that is opened again keeps the count that it was given', async () => {
  const { props, popup } = await open(gloves)
  popup.close()
  await nextTick()
  props.isShow = true
  // Set while the sheet may still be at work on its closing. What comes late from that must not
  // overwrite the 5.
  popup.goodsCount = 5
  await new Promise((resolve) => setTimeout(resolve, 350))
  expect(popup.goodsCount).toBe(5)
})
