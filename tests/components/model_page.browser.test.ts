import { expect, test, vi } from 'vitest'
import { $openPage } from '@/common/open_page'
import MotoModeArticle from '@/components/moto-lib/detail/moto-mode-article.vue'
import MotoModelAlbum from '@/components/moto-lib/detail/moto-model-album.vue'
import MotoModelGrid from '@/components/moto-lib/detail/moto-model-grid.vue'
import { quickActions } from '@/components/moto-lib/detail/quick_actions'
import { $api } from '@/api/api'
import { topPage } from '@/runtime'
import { mount } from './mount'

const photos = (count: number) => Array.from({ length: count }, () => ({ imageUrl: '' }))

test.each([
  [0, 0, 0, '去分享照片'],
  [2, 2, 0, '去分享照片'],
  [4, 4, 3, '1张 展示更多'],
  [7, 7, 6, '1张 展示更多'],
  [9, 9, 9, ''],
  [25, 9, 9, '16张 展示更多'],
])('of %s photos, %s of them sent, %s show, with "%s"', async (total, sent, shown, text) => {
  const carFriendAlbum = { total, dataList: photos(sent) }
  const { host } = await mount(MotoModelAlbum, { modelId: 7, motoData: {}, carFriendAlbum })
  const drawn = [...host.querySelectorAll<HTMLElement>('.photo')]
  expect(drawn).toHaveLength(shown)
  const below = drawn.at(-1) ?? host.querySelector('.prompt')!
  expect(below.textContent!.replace(/[\ue000-\uf8ff]/g, '').trim()).toBe(text)
  if (!shown) return
  drawn[2]!.querySelector('img')!.click()
  await expect.poll(() => topPage()?.route).toBe('pages/moto-lib/model-image-preview')
  expect(JSON.parse(topPage()!.query.info!)).toEqual({ index: 2, modelId: 7, current: 0 })
})

test('an article opens once, with what is known of it', async () => {
  const open = vi.spyOn($openPage, 'openArticle').mockImplementation(() => {})
  const authorInfo = { openId: 'a', name: '云', avatarUrl: '' }
  const articleList = [{ id: 3, type: 'ARTICLE', title: '长途版', authorInfo }]
  const { host } = await mount(MotoModeArticle, { articleList })
  host.querySelector('p')!.click()
  const known = { title: '长途版', author: authorInfo }
  expect(open).toHaveBeenCalledExactlyOnceWith(3, 'ARTICLE', known)
})

test.each([
  [0, 0, 0, ''],
  [3, 1, 0, '200rpx'],
  [4, 1, 0, '400rpx'],
  [7, 2, 2, '400rpx'],
])('%s related models take %s pages with %s dots', async (count, pages, dots, height) => {
  const motorModelList = Array.from({ length: count }, (_, i) => ({ modelId: i, modelName: 'm' }))
  const answer = { code: 200, message: '', data: { motorModelList } }
  vi.spyOn($api, 'getMotorModelLinkList').mockResolvedValue(answer)
  const { host } = await mount(MotoModelGrid, { modelId: 7 })
  await expect.poll(() => host.querySelectorAll('.grid').length).toBe(pages)
  expect(host.textContent!.includes('相关车型')).toBe(count > 0)
  expect(host.querySelectorAll('.dots i')).toHaveLength(dots)
  const high = host.querySelector<HTMLElement>('.van-swipe')?.offsetHeight ?? 0
  expect(high).toBeCloseTo((parseInt(height || '0') * 390) / 750, -1)
})

test('an electric model makes no sound; a seller of parts is led to them', () => {
  const operateList = [
    { name: 'motorPrice', isShow: true },
    { name: 'motorParams', isShow: false },
  ]
  const offered = (energyType: string, riderType?: number) =>
    quickActions({ operateList, energyType }, riderType).map(({ key, display }) => [key, display])
  expect(offered('FUEL')).toHaveLength(7)
  expect(offered('ELECTRIC')).toHaveLength(6)
  expect(offered('ELECTRIC', 3).slice(0, 3)).toEqual([
    ['linkGoods', true],
    ['motorPrice', true],
    ['motorParams', false],
  ])
})
