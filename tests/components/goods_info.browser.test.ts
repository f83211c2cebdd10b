/*
 * Tests how a size chart is filled up and how the parameter page of an item pairs values with
 * their names. The chart is checked through `completeSizes` alone, the page by mounting it over a
 * spied request.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { completeSizes } from '@/components/moto-goods/size_chart'
import GoodsParams from '@/pages/moto-goods/goods-params.vue'
import { topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())
const ok = (data: any): any => ({ code: 200, data, message: '' })

// A size without a value gets a dash in its own column. Without a size list the cells stand as
// they are.
test.each([
  ['S M L XL', 'M=1 XL=2', '- 1 - 2'],
  ['S M L', '', '- - -'],
  ['S M', 'S=1 M=2', '1 2'],
  ['', 'M=1', '1'],
])('of the sizes "%s" a measure with "%s" reads %s', (sizes, cells, shown) => {
  // Splitting an empty text gives one empty string, which the filter removes.
  const list = cells.split(' ').filter(Boolean)
  const chart = completeSizes({
    sizeList: sizes.split(' ').filter(Boolean),
    keyAndValueList: [
      {
        name: '头围',
        list: list.map((cell) => {
          const [size = '', value = ''] = cell.split('=')
          return { size, value }
        }),
      },
    ],
  })
  expect(chart.keyAndValueList[0]!.list?.map(({ value }) => value).join(' ')).toBe(shown)
})

test('parameters follow their names; after a failure they are asked for again', async () => {
  const answer = ok({
    motorParamsKey: { a: '材质', b: '重量', c: '产地' },
    storeParamsList: [{ itemCode: 'A1', itemParams: { x: '?', c: '', a: '碳纤维' } }],
  })
  vi.spyOn($openApi.motorStore, 'getItemParams')
    .mockResolvedValueOnce({ code: 500 } as any)
    .mockResolvedValue(answer)
  const { host } = await mount(GoodsParams, {}, { itemCode: 'A1' })
  // Repeated until the failure is shown and can be clicked, which sends the second request.
  await vi.waitFor(() => host.querySelector<HTMLElement>('.failed')!.click())
  await vi.waitFor(() => expect(host.querySelector('dl')!.textContent).toBe('材质碳纤维产地'))
  host.querySelector<HTMLElement>('[aria-label=pk]')!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/moto-goods/goods-params-pk'))
  expect(topPage()!.query.codeList).toBe('["A1"]')
})
