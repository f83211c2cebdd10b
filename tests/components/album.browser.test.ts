/*
 * Checks albums in a browser, from the height rule for one photo to the two pages that show
 * pictures of goods. The paging test drives `useAlbum` without a page, and its fetch notes which
 * server pages were asked for. The page tests answer `$openApi.motorStore` with fixed rows, pass
 * their input as query parameters, and read the result from the DOM and from `topPage()`. The
 * spies sit on the shared `$openApi`, so they are taken off after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { useAlbum } from '@/components/album/album'
import { photoHeight } from '@/components/album/photo_height'
import GoodsImage from '@/pages/moto-goods/goods-image.vue'
import GoodsSkuImagePreview from '@/pages/moto-goods/goods-sku-image-preview.vue'
import { topPage } from '@/runtime'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())
const ok = (data: any): any => ({ code: 200, data, message: '' })

// The height follows the ratio of the picture, held between 150 and 400. 100 by 600 would give
// 1080 and becomes 400; 1000 by 100 would give 18 and becomes 150. Text counts as numbers, so
// '360' and '480' give 240. A size of zero or none gives a square.
test.each([
  [{ imageWidth: 100, imageHeight: 600 }, 400],
  [{ imageWidth: 1000, imageHeight: 100 }, 150],
  [{ imageWidth: '360', imageHeight: '480' }, 240],
  [{ imageWidth: 0, imageHeight: 0 }, 180],
  [{}, 180],
])('a photo of %j is %i px high in 180 px', (size, height) => {
  expect(photoHeight(size, 180)).toBe(height)
})

test('an album pages to both sides and stays where it is when a page fails', async () => {
  const asked: number[] = []
  const fetch = vi.fn(async ({ page }: { page: number }) => {
    asked.push(page)
    // The last of page 2 has been taken out.
    const rows = Array.from({ length: page === 3 ? 5 : 10 }, (_, i) => (page - 1) * 10 + i)
    return ok({ total: 25, dataList: page === 2 ? rows.slice(0, 9) : rows })
  })
  const album = useAlbum<number>({ start: 23, size: 10, fetch })
  void album.open()
  await vi.waitFor(() => expect(album.photo.value).toBe(23))
  expect(album.total.value).toBe(25)
  // The first turn goes from 23 to 24, which is the last of 25; the second has nowhere to go and
  // leaves the index there.
  await album.turn(1)
  await album.turn(1)
  expect(album.index.value).toBe(24)

  for (let i = 0; i < 4; i++) await album.turn(-1)
  expect(album.index.value).toBe(20)
  // This single answer replaces the function above, so the failed request isn't noted in `asked`.
  // The album must stay at 20 and stop loading, or the next turn couldn't ask for page 2 again.
  fetch.mockResolvedValueOnce({ code: 500 } as any)
  await album.turn(-1)
  expect([album.index.value, album.loading.value]).toEqual([20, false])
  // Index 19 is empty, so this one turn goes on to 18.
  await album.turn(-1)
  expect(album.photo.value).toBe(18)
  expect(asked).toEqual([3, 2])
})

const picture = (n: number) => ({ imageUrl: `full-${n}`, preViewImageUrl: `small-${n}` })
const style = (count: number, price = 0) => ({
  brandName: 'B',
  spuName: 'S',
  itemName: 'I',
  price,
  imageList: Array.from({ length: count }, (_, i) => picture(i)),
})

test('the album opens on the main pictures and hides those beyond nine', async () => {
  const call = vi
    .spyOn($openApi.motorStore, 'getStoreAlbum')
    .mockResolvedValue(ok({ page: 1, dataList: [style(12), style(9, 599)] }))
  const { host } = await mount(GoodsImage, {}, { spuCode: 'P', itemCode: 'A1' })
  // Nine of the twelve pictures of the first style and all nine of the second make 18. The key
  // then adds the three hidden ones, which makes 21.
  await vi.waitFor(() => expect(host.querySelectorAll('.cell')).toHaveLength(18))
  expect(call.mock.calls.map(([{ imageClass }]) => imageClass)).toEqual([1])
  const prices = [...host.querySelectorAll('h3 + p')].map((p) => p.textContent!.trim())
  expect(prices).toEqual(['暂无售价', '在售价 ¥599'])

  const more = host.querySelector<HTMLElement>('.cell button')!
  expect(more.textContent).toContain('3张')
  more.click()
  await vi.waitFor(() => expect(host.querySelectorAll('.cell')).toHaveLength(21))
  // Place 11 is the last picture of the first style and was hidden before. The viewer gets the
  // twelve of that style, not all 21.
  host.querySelectorAll<HTMLElement>('.cell img')[11]!.click()
  await vi.waitFor(() => expect(topPage()!.query.imgIndex).toBe('11'))
  expect(JSON.parse(topPage()!.query.imgList!)).toHaveLength(12)
})

test('styles are shown in the order that was handed over, without those that are gone', async () => {
  const dataList = ['A3', 'A1', 'A4'].map((itemCode) => ({ itemCode, itemName: itemCode }))
  vi.spyOn($openApi.motorStore, 'getItemListBySpu').mockResolvedValue(ok({ total: 3, dataList }))
  // The index counts from zero in the list handed over, so 2 means A3. With A2 gone, A3 is the
  // second of three, whatever order the server answered in.
  const query = { spuCode: 'P', itemCodeList: 'A1,A2,A3,A4', index: '2' }
  const { host } = await mount(GoodsSkuImagePreview, {}, query)
  await vi.waitFor(() => expect(host.querySelector('p')!.textContent).toContain('A3'))
  expect(host.querySelector('b')!.textContent).toBe('2/3')
})
