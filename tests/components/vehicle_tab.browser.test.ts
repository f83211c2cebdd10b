/*
 * Checks the vehicle tabs, the gear tab and the advert against a stubbed server, together with the
 * stored copy of the brand list. Common answers are set before each test, and a test overrides
 * just those it is about. The stored copy, the login and the open pages are shared state outside
 * the components, so the hooks clear the copies beforehand and log out afterwards. Navigation is
 * checked through the route and query of the top page.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { articleBase } from '@/common/base'
import { recentBrands } from '@/common/vehicles/brand_file'
import { $db } from '@/common/db_api'
import MotoBannerAd from '@/components/moto-banner/moto-banner-ad.vue'
import MotoLibElectric from '@/components/moto-lib/moto-lib-electric.vue'
import MotoLibGoodsBrand from '@/components/moto-lib/moto-lib-goods-brand.vue'
import MotoLibNewcar from '@/components/moto-lib/moto-lib-newcar.vue'
import { openPage, storage, topPage } from '@/runtime'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

const ok = (data: any) => ({ code: 200, message: '', data })
const brand = { aleph: 'K', brandId: 1, brandName: 'KORVANT', logImageUrl: '' }
/**
 * 7 × 24 × 60 × 60 × 1000 milliseconds.
 */
const week = 604_800_000
const now = Date.UTC(2026, 0, 1)

beforeEach(() => {
  // A copy left by an earlier test would be used instead of the stubbed answer.
  storage.remove('BRAND_LIST_FUEL')
  storage.remove('BRAND_LIST_ELECTRIC')
  // A new Response is made for each call, since a body can be read just once.
  vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({ BrandList: [brand] }))
  vi.spyOn($openApi.motorLib, 'getRecommendModelV2').mockResolvedValue(ok([]))
  vi.spyOn($api, 'getRecommendBrandV2').mockResolvedValue(ok([]))
  vi.spyOn($api, 'getBannerModelList').mockResolvedValue(ok([]))
  vi.spyOn($db, 'getBrowseModelRecordList').mockResolvedValue([])
})
afterEach(() => {
  vi.restoreAllMocks()
  setLogout()
})

const kept = { ...brand, brandName: 'KEPT' }
// The limit is exact: at an age of 604,799,999 ms the copy still counts, at 604,800,000 ms the
// list is fetched. A copy whose `brandData` is no array, or that cannot be parsed, is treated like
// an old one and raises no error.
test.each([
  ['younger than a week', JSON.stringify({ brandData: [kept], time: now - week + 1 }), 'KEPT'],
  ['a week old', JSON.stringify({ brandData: [kept], time: now - week }), 'KORVANT'],
  ['of no list', JSON.stringify({ brandData: {}, time: now }), 'KORVANT'],
  ['unreadable', '{"brandData":', 'KORVANT'],
])('a copy of the brands that is %s', async (_, text, expected) => {
  vi.spyOn(Date, 'now').mockReturnValue(now)
  storage.set('BRAND_LIST_FUEL', text)
  expect((await recentBrands('brandList'))[0]!.brandName).toBe(expected)
  // The storage is checked too: a fetched list must have replaced the unusable copy, while a fresh
  // one stays.
  expect(JSON.parse(storage.get('BRAND_LIST_FUEL')!).brandData[0].brandName).toBe(expected)
})

test('an answer that lists no brands is not kept', async () => {
  // Keeping such an answer would leave the rider without brands until the copy grew old, so the
  // call has to fail and the storage has to stay empty.
  vi.spyOn(window, 'fetch').mockResolvedValue(Response.json({ BrandList: null }))
  await expect(recentBrands('brandList')).rejects.toThrow()
  expect(storage.get('BRAND_LIST_FUEL')).toBeUndefined()
})

// The third value is the number of entries in the letter column, the fourth the part of the query
// that the opened page must get.
test.each([
  ['fuel', MotoLibNewcar, 25, { id: '1' }],
  ['electric', MotoLibElectric, 1, { type: 'ELECTRIC', id: '1' }],
])('brands of %s vehicles lead to their models', async (_, component, letters, query) => {
  const { host } = await mount(component)
  await expect.poll(() => host.querySelector('[data-letter=K] button')).toBeTruthy()
  expect(host.querySelectorAll('.column span')).toHaveLength(letters)
  host.querySelector<HTMLElement>('[data-letter=K] button')!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/moto-lib/brand-list')
  expect(topPage()!.query).toMatchObject(query)
})

test('brands that could not be had are asked for again', async () => {
  // Just the first request fails; the next one falls back to the answer set before each test.
  vi.spyOn(window, 'fetch').mockRejectedValueOnce(new Error('offline'))
  const { host } = await mount(MotoLibNewcar)
  await expect.poll(() => host.querySelector('.failed')).toBeTruthy()
  host.querySelector<HTMLElement>('.failed')!.click()
  await expect.poll(() => host.querySelector('[data-letter=K] button')).toBeTruthy()
  expect(host.querySelector('.failed')).toBeNull()
})

test('models that were lost come once the tab is shown again', async () => {
  const ask = vi
    .spyOn($openApi.motorLib, 'getRecommendModelV2')
    .mockRejectedValue(new Error('lost'))
  const { host } = await mount(MotoLibNewcar)
  await expect.poll(() => host.querySelector('[data-letter=K] button')).toBeTruthy()
  // The brands are already there at this point, so the first request for models has had its chance
  // to fail before the answer changes.
  ask.mockResolvedValue(ok([{ modelId: 1, modelName: '山脊 450' }]))
  // Opening a page above the tab and closing it again is what shows the tab anew.
  const above = await openPage('pages/moto-lib/brand-detail')
  above.close()
  await expect.poll(() => host.textContent).toContain('山脊 450')
})

test('favourites come with the login, and only those of the rider logged in', async () => {
  const answers: ((answer: any) => void)[] = []
  // The answers stay open and their resolvers are collected, so that the test can settle them in
  // any order.
  vi.spyOn($api, 'getMotoFav').mockImplementation(() => new Promise((r) => answers.push(r)))
  const favours = (modelName: string) => ok({ motorModelList: [{ modelId: 1, modelName }] })
  const login = (openId: string) => setLogin({ userInfo: { openId } as any, token: openId })
  const { host } = await mount(MotoLibNewcar)
  const choose = (name: string) =>
    [...host.querySelectorAll<HTMLElement>('[role=tab]')]
      .find((tab) => tab.textContent === name)!
      .click()
  // While nobody is logged in, the history has its own empty text and the favourites invite the
  // rider to follow models.
  choose('历史浏览')
  await expect.poll(() => host.textContent).toContain('暂无内容')
  choose('我的收藏')
  await expect.poll(() => host.textContent).toContain('快去关注车型吧')

  login('lin')
  login('rider')
  // Checked without waiting: each login sends its request at once.
  expect(answers).toHaveLength(2)
  await expect.poll(() => host.textContent).not.toContain('快去关注')
  // The answer for the second login comes first and that for the first comes last. The late one
  // belongs to another rider and must not overwrite the list.
  answers[1]!(favours('山脊 450'))
  answers[0]!(favours('薄荷 150'))
  await expect.poll(() => host.textContent).toContain('山脊 450')
  expect(host.textContent).not.toMatch(/薄荷|快去关注/)
})

test('gear: the filter of a class travels along, and letters differ by case', async () => {
  const item = { logicItemId: 5, logicName: '碳纤维', logicImage: '', params: { material: ['碳'] } }
  const { motorStore } = $openApi
  vi.spyOn(motorStore, 'getStoreRecommendV2').mockResolvedValue(
    ok({ classList: Array.from({ length: 6 }, (_, i) => ({ ...item, logicItemId: i })) }),
  )
  // The letters arrive as b, A, B. The column sorts them to A, b, B and keeps b and B as separate
  // entries.
  const brands = ['bee', 'Arc', 'Box'].map((brandName, brandId) => ({
    brandId,
    brandName,
    brandLogo: '',
    aleph: brandName[0],
  }))
  vi.spyOn(motorStore, 'getStoreBrand').mockResolvedValue(ok(brands))
  const { host } = await mount(MotoLibGoodsBrand)
  await expect.poll(() => host.querySelector('.column')?.textContent).toBe('选AbB')
  expect(host.querySelectorAll('.marks i')).toHaveLength(2)
  expect(host.textContent).not.toContain('更多品牌')
  // The first class has the id 0, which must reach the query as '0' and not be dropped as falsy.
  // Its `params` travel as JSON text for each name.
  host.querySelector<HTMLElement>('.classes button')!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/moto-goods/goods-list-home')
  expect(topPage()!.query).toMatchObject({ logicItemId: '0', material: '["碳"]' })
})

test('an advert leaves the app only once the rider agrees', async () => {
  const open = vi.spyOn(articleBase, 'openMiniProgram').mockResolvedValue()
  const advert = { imageUrl: '', wxMiniProgramId: 'gh_1', wxMiniProgramPath: 'pages/a' }
  const { host } = await mount(MotoBannerAd, { bannerList: [advert] })
  // Banners that are handed in make a request of its own needless.
  expect($api.getBannerModelList).not.toHaveBeenCalled()
  await expect.poll(() => host.querySelector('img')).toBeTruthy()
  for (const [answer, count] of [
    ['取消', 0],
    ['跳转', 1],
  ] as const) {
    host.querySelector('img')!.click()
    // The dialog is searched in the whole document, by the exact text of its key.
    const key = () =>
      [...document.querySelectorAll('button')].find((b) => b.textContent?.trim() === answer)
    await expect.poll(key).toBeTruthy()
    key()!.click()
    // The dialog has to be gone before the calls are counted and before the next round taps the
    // picture again.
    await expect.poll(key).toBeFalsy()
    expect(open).toHaveBeenCalledTimes(count)
  }
  expect(open).toHaveBeenCalledWith('gh_1', 'pages/a')
})
