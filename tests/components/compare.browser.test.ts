/*
 * Mounts the comparison page and the page that picks goods for it, with the server replaced by
 * spies, and checks what is on the screen. The two are linked by the addGoodPk event: the picker
 * sends item codes, and the comparison adds them to its list and asks for their parameters. The
 * list of codes and the visible columns can differ, since the server may leave goods out, and
 * several tests rest on that.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { textRows } from '@/components/compare/compare_rows'
import { reloadLost } from '@/common/asking/second_chance'
import GoodsParamsPk from '@/pages/moto-goods/goods-params-pk.vue'
import GoodsParamsPkSelect from '@/pages/moto-goods/goods-params-pk-select.vue'
import { emit, on, topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())
const ok = (data: any): any => ({ code: 200, data, message: '' })
/**
 * Elements without a client rectangle, such as those under display none, are not counted, so the
 * result is what is shown and not all that is in the DOM.
 */
const texts = (host: Element, selector: string) =>
  [...host.querySelectorAll(selector)]
    .filter((el) => el.getClientRects().length)
    .map((el) => el.textContent!.trim())
const body = () => document.body.textContent

test('a missing value is a difference, and a parameter that nobody has is left out', () => {
  // 备注 is empty for one and null for the other, which counts as nobody having it; 产地 is empty for
  // one only, so its row stays with a dash.
  const names = { a: '材质', b: '重量', c: '产地', d: '备注' }
  const rows = textRows(names, [
    { a: 'ABS', b: '1kg', c: '', d: '' },
    { a: 'ABS', c: '浙江', d: null },
  ])
  expect(rows.map(({ name, valueList, notRepeat }) => [name, ...valueList, notRepeat])).toEqual([
    ['材质', 'ABS', 'ABS', false],
    ['重量', '1kg', '-', true],
    ['产地', '-', '浙江', true],
  ])
})

const known: Record<string, object> = { A1: { a: 'ABS', b: '1' }, A2: { a: 'ABS', b: '2' } }
/** A3 is sold no longer. */
const answer = async ({ itemCodes }: { itemCodes: string }) =>
  ok({
    motorParamsKey: { a: '材质', b: '重量' },
    storeParamsList: itemCodes
      .split(',')
      .filter((code) => known[code])
      .map((itemCode) => ({ itemCode, spuName: itemCode, itemParams: known[itemCode] })),
  })

test('the column that was tapped goes, and the last one stays', async () => {
  const call = vi.spyOn($openApi.motorStore, 'getItemParams').mockImplementation(answer)
  const { host } = await mount(GoodsParamsPk, {}, { codeList: '["A3","A1","A2"]' })
  await vi.waitFor(() => expect(texts(host, '.goods b')).toEqual(['A1', 'A2']))
  // The switch leaves the rows that differ: 材质 is ABS for both and goes, 重量 is 1 against 2 and
  // stays.
  host.querySelector<HTMLElement>('[role=switch]')!.click()
  await vi.waitFor(() => expect(texts(host, '.row .name')).toEqual(['重量']))

  call.mockResolvedValue({ code: 500 } as any)
  host.querySelector<HTMLElement>('[aria-label=移除]')!.click()
  await vi.waitFor(() => expect(texts(host, '.goods b')).toEqual(['A2']))
  // The tapped column is the first on the screen but its code is the second in the list, behind
  // A3, so removing by position would take the wrong goods.
  expect(call).toHaveBeenLastCalledWith({ itemCodes: 'A3,A2' })
  host.querySelector<HTMLElement>('[aria-label=移除]')!.click()
  await vi.waitFor(() => expect(body()).toContain('最少要保留一件装备哦'))
  expect(texts(host, '.goods b')).toEqual(['A2'])
})

test('goods handed back come last, once each; ten are enough', async () => {
  vi.spyOn($openApi.motorStore, 'getItemParams').mockImplementation(answer)
  const { host } = await mount(GoodsParamsPk, {}, { codeList: '["A1"]' })
  const add = () => vi.waitFor(() => host.querySelector<HTMLElement>('.add')!.click())
  await add()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-goods/goods-params-pk-select'))
  // A1 is in the list already and counts once: A1, A2 and these eight make ten codes, though only
  // two of them get a column.
  const rest = Array.from({ length: 8 }, (_, i) => `B${i}`)
  emit('addGoodPk', ['A2', 'A1', ...rest])
  topPage()!.close()
  await vi.waitFor(() => expect(texts(host, '.goods b')).toEqual(['A1', 'A2']))
  await add()
  await vi.waitFor(() => expect(body()).toContain('最多对比10款装备哦'))
})

test('goods whose answer was lost come with the line', async () => {
  const call = vi.spyOn($openApi.motorStore, 'getItemParams').mockImplementation(answer)
  const { host } = await mount(GoodsParamsPk, {}, { codeList: '["A1"]' })
  await vi.waitFor(() => host.querySelector<HTMLElement>('.add')!.click())
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-goods/goods-params-pk-select'))
  // Only the request that follows the event is lost; the next one is answered as usual, and A2
  // must still be in the list by then.
  call.mockRejectedValueOnce(new Error('lost'))
  emit('addGoodPk', ['A2'])
  topPage()!.close()
  await vi.waitFor(() => expect(host.textContent).toContain('重试'))
  reloadLost()
  await vi.waitFor(() => expect(texts(host, '.goods b')).toEqual(['A1', 'A2']))
})

test('goods are chosen once, in whichever list they stand', async () => {
  const rows = ['A1', 'A2', 'A3'].map((itemCode) => ({ itemCode, spuName: itemCode }))
  vi.spyOn($openApi.motorStore, 'getStoreRankBySelect').mockResolvedValue(ok({ dataList: rows }))
  const chosen = vi.fn()
  const off = on('addGoodPk', chosen)
  const { host } = await mount(GoodsParamsPkSelect, {}, { codeList: '["A2","X9"]' })
  await vi.waitFor(() => expect(host.querySelectorAll('.row[aria-pressed]')).toHaveLength(3))
  const pressed = () =>
    [...host.querySelectorAll('.row[aria-pressed]')].map((row) => row.ariaPressed)
  expect(pressed()).toEqual(['false', 'true', 'false'])
  // Turns A3 and A1 on and A2 off. X9 was handed in but has no row, and it still counts, which
  // makes three.
  for (const place of [2, 0, 1])
    host.querySelectorAll<HTMLElement>('.row[aria-pressed]')[place]!.click()
  await vi.waitFor(() => expect(pressed()).toEqual(['true', 'false', 'true']))
  expect(body()).toContain('开始对比(3)')
  host.querySelector<HTMLElement>('.submit-key')!.click()
  // A3 was tapped before A1, yet the codes follow the order of the rows, after the one without a
  // row.
  expect(chosen).toHaveBeenCalledWith(['X9', 'A1', 'A3'])
  off()
})
