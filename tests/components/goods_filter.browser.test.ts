/*
 * Tests the filter bar of the goods lists, the helper that holds a list's conditions steady over
 * its pages, and the text of a goods card. `open` mounts the bar with two option groups and
 * collects the filters it sends, in order. The bar sends one filter on opening, so the effects of
 * taps start at `sent[1]`. Sort keys send at once, while choices in the panel wait for the confirm
 * key.
 */
import { nextTick, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import CardGoodsImage from '@/components/moto-goods/card-goods-image.vue'
import { filterGroups, firstPageOf } from '@/components/moto-filter/goods_filter'
import MotoGoodsFilter from '@/components/moto-filter/moto-goods-filter.vue'
import { goBack } from '@/runtime'
import { mount } from './mount'

async function open(more: object = {}) {
  const sent: any[] = []
  const bar = ref()
  const onIsShowUpdate = vi.fn()
  const { host } = await mount(MotoGoodsFilter, {
    ref: bar,
    // Copied on arrival, so that later changes to the bar's own object do not alter what was
    // recorded.
    onGetStoreItemSelectReq: (filter: object) => sent.push({ ...filter }),
    onIsShowUpdate,
    paramsList: filterGroups([
      { paramsKey: 'material', paramsRemark: '材质', paramsItem: ['碳纤维', 'ABS'] },
      { paramsKey: 'colour', paramsRemark: '颜色', paramsItem: ['黑色'] },
    ]),
    ...more,
  })
  const buttons = () => [...document.querySelectorAll('button')]
  const tap = async (...names: string[]) => {
    for (const name of names) {
      buttons()
        .find((button) => button.textContent!.trim().startsWith(name))!
        .click()
      await nextTick()
    }
  }
  // Cut to two characters, which is the length of the sort names compared below.
  const lit = () => host.querySelector('.bar > .lit')?.textContent?.trim().slice(0, 2)
  return { bar, sent, tap, lit, onIsShowUpdate }
}

// 综合 is in force at the start, so tapping it sends nothing. 价格 runs through 2, 3 and back to 0,
// and 销量 switches between 1 and 0. When a key is tapped back to 0 none is lit, while 0 through 综合
// lights that key.
test.each([
  [['综合'], [], '综合'],
  [['价格', '价格', '价格'], [2, 3, 0], undefined],
  [['销量', '销量'], [1, 0], undefined],
  [['价格', '新品'], [2, 4], '新品'],
  [['新品', '综合'], [4, 0], '综合'],
])('taps on %j sort by %j', async (names, sorts, last) => {
  const { sent, tap, lit } = await open()
  await tap(...names)
  expect(sent.slice(1).map(({ sortType }) => sortType)).toEqual(sorts)
  expect(lit()).toBe(last)
})

test('choices go out when confirmed, and a group that nobody tapped keeps its value', async () => {
  // 红色 is not among the options on offer and `classCode` has no group at all; both must survive a
  // confirmation, as nobody touched them.
  const opened = { material: ['碳纤维'], colour: ['红色'], classCode: 'A' }
  const { sent, tap, onIsShowUpdate } = await open({
    filterParmas: opened,
    initFilterParmas: opened,
  })
  await tap('筛选', '1k-2k', 'ABS')
  expect(sent).toHaveLength(1)
  await tap('确认')
  // ABS takes the place of 碳纤维, and the chip 1k-2k turns into the bounds 1000 and 2000.
  expect(sent[1]).toMatchObject({
    ...opened,
    material: ['ABS'],
    minPrice: 1000,
    maxPrice: 2000,
  })
  expect(onIsShowUpdate).toHaveBeenLastCalledWith(false)

  await tap('筛选', 'ABS', '确认')
  // ABS is tapped off again. The emptied group leaves the filter altogether; it neither stays as
  // an empty list nor falls back to 碳纤维.
  expect(sent[2]).not.toHaveProperty('material')

  await tap('新品', '筛选', '重置')
  // The fourth is from 新品; the reset adds none until it is confirmed.
  expect(sent).toHaveLength(4)
  await tap('确认')
  // A reset returns to the filter the bar was opened with and lifts the price bounds, but keeps
  // the sort order 4.
  expect(sent[4]).toEqual({ ...opened, init: true, sortType: 4, minPrice: 0, maxPrice: null })
})

test('another record comes without the price range that was chosen before', async () => {
  const { bar, tap } = await open()
  const range = () => document.querySelector('.filter-chips .lit')?.textContent?.trim()
  await tap('筛选', '0-1k')
  expect(range()).toBe('0-1k')
  // From 0 to null is the range without bounds, so no price chip may stay lit.
  bar.value.setParmas({ minPrice: 0, maxPrice: null })
  await nextTick()
  expect(range()).toBeUndefined()
})

test('a price takes whole numbers only, and the back key closes field and panel in turn', async () => {
  const { sent, tap, onIsShowUpdate } = await open()
  await tap('筛选', '0-1k')
  // The upper bound turns into a text field, with the focus in it, when it is clicked.
  document.querySelector<HTMLElement>('.bound:last-of-type')!.click()
  await nextTick()
  const field = document.activeElement as HTMLInputElement
  expect(field.placeholder).toBe('自定义最高价')
  // Not a whole number, so the field goes back to 1000, the bound set by 0-1k. The next entry is
  // taken as 2300: currency sign, comma and the zero decimals fall away.
  field.value = '-2e3.5'
  field.dispatchEvent(new InputEvent('input'))
  expect(field.value).toBe('1000')
  field.value = '¥2,300.00'
  field.dispatchEvent(new InputEvent('input'))
  goBack()
  // The first back key ends the field and leaves the panel open, so the price can still be
  // confirmed.
  expect(onIsShowUpdate).not.toHaveBeenCalledWith(false)
  await tap('确认')
  expect(sent.at(-1)).toMatchObject({ minPrice: 0, maxPrice: 2300 })
})

test('later pages repeat the conditions of the first', () => {
  const chosen = { material: ['ABS'] }
  const conditions = firstPageOf(() => chosen)
  conditions(1)
  // Changes the same array in place. Page 2 still gets the old value, which proves that page 1
  // took a deep copy; asking for page 1 again takes a new one.
  chosen.material.push('碳纤维')
  expect(conditions(2)).toEqual({ material: ['ABS'] })
  expect(conditions(1)).toEqual(chosen)
})

// Price and views follow each other without a space, so the last row is ¥5 and 12.3k: 12345 is
// shortened, 999 is not. A price of 0 counts as no price.
test.each([
  [{ price: 0 }, '暂无售价人看过'],
  [{ price: '19.90', browseCount: 999 }, '¥19.90999人看过'],
  [{ price: 5, browseCount: 12_345 }, '¥512.3k人看过'],
])('goods with %j read %s', async (more, text) => {
  const { host } = await mount(CardGoodsImage, { item: { brandName: 'A', spuName: 'B', ...more } })
  expect(host.querySelector('p')!.textContent).toBe(text)
})
