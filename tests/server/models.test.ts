/*
 * Reads brands from plain media files, and models and versions from the api, checking their number
 * and order. The files are fetched without a token, whereas the model calls go through the
 * client's usual ways.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

test('the brand file goes out to a plain request alone, grouped by letter', async () => {
  const { fetch } = newcomer()
  // A request that carries a token header is refused, so the brand files must be fetched without
  // the app's usual headers.
  expect((await fetch('/media/motorLib/brandList', { token: 'rider' })).status).toBe(403)

  const { BrandList } = await (await fetch('/media/motorLib/brandList')).json()
  const letters = BrandList.map((brand: { aleph: string }) => brand.aleph)
  // Equal to its sorted copy means that brands of one letter stand together.
  expect(letters).toEqual([...letters].toSorted())
  expect(letters).toHaveLength(45)
  const electric = await (await fetch('/media/motorLib/brandListEnergy')).json()
  expect(electric.BrandList).toHaveLength(9)
})

test('a brand answers its models, a model its versions, in the order of the server', async () => {
  const app = newcomer()
  const { data } = await app.signed('GET motorLib/getBrandModelListV3', { brandId: 1 })
  expect(data.motorModelList).toHaveLength(24)
  expect(data.motorModelList[0]).toMatchObject({ modelId: 101, priceStr: '3.38-3.68万元' })

  const versions = async (modelId: number) =>
    (await app.call('GET motorLib/motorTypeList', { modelId })).data
  expect((await versions(101))[3]).toMatchObject({ motorTypeId: 10104, typeYear: '2023' })
  // A model without versions answers an empty list, not an error.
  expect(await versions(116)).toEqual([])
})

test('a search for models pages its hits', async () => {
  const search = (page: number) =>
    newcomer().signed(
      'POST search/globalSearchV3',
      {},
      { keyword: '星', searchClass: 3, page, size: 10 },
    )
  expect((await search(1)).data.motorModelList).toHaveLength(10)
  // Twelve hits in all: ten on the first page, two on the second.
  expect((await search(2)).data.motorModelList).toHaveLength(2)
})
