/*
 * Checks the texts and cards of a chat: how the age of the last message is worded, and what is
 * sent when goods or an order are passed to customer service. The clock is fixed for each test, so
 * ages and dates come out the same on any day.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { lastTimeText } from '@/components/chat/last_time'
import { serviceGoodsCard, serviceOrderCard } from '@/components/chat/service_cards'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 10, 12, 0, 0) }))
afterEach(() => void vi.useRealTimers())

const hour = 3600
// Minutes and days are rounded up: 61 s reads 2 minutes, 3570 s reads 60, and 25 hours read 2
// days. From 72 hours on the date is shown, with its year if that isn't the current one. A time
// ahead of the clock counts as just now.
test.each([
  [30, '刚刚'],
  [-500, '刚刚'],
  [61, '2分钟前'],
  [3570, '60分钟前'],
  [hour, '1小时前'],
  [24 * hour, '1天前'],
  [25 * hour, '2天前'],
  [72 * hour, '3-7'],
  [100 * 24 * hour, '2025-11-30'],
])('a message %d s old was written %s', (age, text) => {
  // The time is passed in seconds, whereas Date.now() gives milliseconds.
  expect(lastTimeText(Date.now() / 1000 - age)).toBe(text)
})

test('a message without a time shows none', () => expect(lastTimeText(0)).toBe(''))

const goods = { itemCode: 'A&1', goodsName: 'RIDGEON 头盔', previewImageUrl: '/a.jpg' }

test.each([
  [899, '¥899'],
  ['0', '暂无售价'],
  [null, '暂无售价'],
])('goods for %s read %s', (actualUnitPrice, desc) => {
  // Comparing the serialized text fixes the order of the keys and the type of each value as well.
  expect(JSON.stringify(serviceGoodsCard({ ...goods, actualUnitPrice }))).toBe(
    `{"src":"22","content":{"header":"RIDGEON 头盔","desc":"${desc}","pic":"/a.jpg",` +
      `"url":"/page/item_detail?id=A&1","itemCode":"A&1"},"customerServicePlugin":0}`,
  )
})

const line = { goodsName: '头盔', previewImageUrl: '/a.jpg', goodsCount: 2, size: 'XL' }

test('an order that was picked tells its state and costs what the list says, 0 too', () => {
  const order = {
    orderNumber: '1',
    orderStatus: 3,
    totalPrice: 0,
    createTimeStr: '2026-03-01',
    subOrderList: [line],
  }
  const { content } = serviceOrderCard(order)
  expect(content).toMatchObject({ guide: '1', name: '头盔', desc: 'XLx 2' })
  // A total of 0 is shown as a price here, while goods at '0' read as having none.
  expect(content).toMatchObject({ customField: [{ value: '已发货' }, { value: '¥0' }] })
})

test('an order that its page hands over has neither state nor time', () => {
  const plain = { ...line, size: null as never }
  const card = serviceOrderCard({ orderNumber: '1', actualTotalPrice: 12.5, subOrderList: [plain] })
  // Serializing drops undefined fields, so the keys below are those that would really be sent.
  const { content } = JSON.parse(JSON.stringify(card))
  // A size of null adds no text, so 'XLx 2' shrinks to 'x 2'.
  expect(content.desc).toBe('x 2')
  expect(Object.keys(content)).toEqual([
    'guide',
    'name',
    'desc',
    'pic',
    'subOrderList',
    'customField',
  ])
  expect(content.customField).toEqual([
    { name: '订单状态：', customerValue: 'customerValue' },
    { name: '订单金额：', value: '¥12.5', customerValue: '' },
  ])
})
