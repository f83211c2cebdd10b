/*
 * Mounts the detail page of a point and its photo page with the requests replaced by spies, then
 * checks the text, the cards and the requests that result. The answers are registered before
 * mounting, because the pages ask without further action; the checks poll until an answer is
 * drawn. The spies also record the calls, so a test can tell that a request was left out.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import PointBodyDetail from '@/pages/moto-point/point-body-detail.vue'
import PointImages from '@/pages/moto-point/point-images.vue'
import { topPage } from '@/runtime'
import type { PointBody, PointBuildSummary } from '@/types/point'
import { mount } from './mount'

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const { motorPoint } = $openApi
beforeEach(() => void vi.restoreAllMocks())

const lin = { openId: 'lin', name: '林间', avatarUrl: '' }
const created = { type: 1, author: lin }
const edited = { type: 2, author: lin, buildClassNameList: ['设施', '图片'] }

// A row lays its fields over a bare point and names texts that have to appear. In the first,
// buildClassNameList ['设施', '图片'] must come out joined as 编辑了设施、图片.
test.each<[string, Partial<PointBody>, PointBuildSummary, string[]]>([
  ['by riders', {}, { pointBuildList: [created, edited] }, ['创建了此打卡点', '编辑了设施、图片']],
  ['by nobody who is known', {}, {}, ['我要参与共建', '纠错']],
  ['without facilities', { projectList: [2007] }, {}, []],
  ['by a certified shop', { shopCert: 1, facilityList: [1], projectList: [2007] }, {}, ['咖啡']],
])('what is known of a point, told %s', async (_, body, summary, texts) => {
  const point = { name: '垭口', pointType: 1, ...body }
  vi.spyOn(motorPoint, 'getPointBodyDetail').mockResolvedValue(ok(point))
  const ask = vi.spyOn(motorPoint, 'getPointBuildSummary').mockResolvedValue(ok(summary))
  const { host } = await mount(PointBodyDetail, {}, { pointId: '71' })
  await vi.waitFor(() => expect(host.textContent).toContain('垭口'))
  for (const text of texts) expect(host.textContent).toContain(text)
  // Checked in both directions: projectList alone must not bring up 咖啡, facilityList [1] must.
  expect(host.textContent!.includes('咖啡')).toBe(Boolean(body.facilityList))
  // With shopCert 1 the summary request is left out; the other three rows ask once.
  expect(ask).toHaveBeenCalledTimes(body.shopCert ? 0 : 1)
  expect(host.textContent!.includes('共建者')).toBe(!body.shopCert)
})

test('the photos of a check-in spot open at the album, and each at its place', async () => {
  const photo = { imageWidth: 4, imageHeight: 3, articleId: 1, type: 'CIRCLE' }
  const dataList = ['/a.jpg', '/b.jpg'].map((imageUrl) => ({ ...photo, imageUrl }))
  vi.spyOn(motorPoint, 'getAlbumByPoint').mockResolvedValue(ok({ dataList, total: 2 }))
  const ask = vi.spyOn(motorPoint, 'getMotoPointImageDetail').mockResolvedValue(ok({ dataList }))
  const query = { pointId: '71', tabsIndex: '4', isShop: 'true' }
  const { host } = await mount(PointImages, {}, query)
  const cards = () => host.querySelectorAll<HTMLElement>('.card')
  await vi.waitFor(() => expect(cards()).toHaveLength(2))
  expect(ask).not.toHaveBeenCalled()

  const tabs = [...host.querySelectorAll<HTMLElement>('[role=tab]')]
  expect(tabs.map((tab) => tab.textContent!.trim())).toEqual(['封面', '环境', '贴纸', '车友风采'])
  tabs[1]!.click()
  // The cards of the tab opened first stay in the document, so two photos from each of two tabs
  // make 4.
  await vi.waitFor(() => expect(cards()).toHaveLength(4))
  expect(ask.mock.calls.map(([{ select }]) => select)).toEqual(['ENV'])
  // Both tabs hold the same two photos, so index 1 is '/b.jpg' whichever tab comes first in the
  // document.
  cards()[1]!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/article-image-preview'))
  expect(topPage()!.query).toMatchObject({ imgList: '["/a.jpg","/b.jpg"]', imgIndex: '1' })
})
