/*
 * Mounts the small card of a point and the page of favourite points, then checks their text and
 * what a tap or an event does to them. Data goes in as props or through a spied list call, and the
 * results are read from the DOM, the event bus and the stack of routes. Spies are restored and a
 * logout is sent before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import MotoCardPoint from '@/components/moto-point/moto-card-point.vue'
import PointFavor from '@/pages/moto-point/point-favor.vue'
import { emit, on, stackRoutes } from '@/runtime'
import { mount } from './mount'

const ok = <Data>(data: Data) => ({ code: 200, message: '', data })
const point = { pointId: 71, name: '垭口', city: '杭州市', district: '西湖区' }

beforeEach(() => {
  vi.restoreAllMocks()
  emit('logout')
})

test.each([
  [{ score: 0, pointClass: 0 }, '垭口杭州市西湖区'],
  [
    { type: 'MOTO_SHOP', shopCert: 1, isSticker: true, projectList: [2007], distanceStr: '2km' },
    '垭口经销商贴纸杭州市西湖区距离2km',
  ],
  [{ status: 1, verifyLog: '模糊' }, '垭口杭州市西湖区'],
  [{ status: 2, verifyLog: '模糊' }, '垭口杭州市西湖区审核中'],
  [{ status: 3, verifyLog: '模糊' }, '垭口杭州市西湖区审核失败模糊'],
])('the small card of a point with %j reads %s', async (more, text) => {
  const { host } = await mount(MotoCardPoint, { data: { ...point, ...more } })
  // Private-use characters, where icon fonts keep their glyphs, go out with the whitespace.
  expect(host.textContent!.replace(/[\s\ue000-\uf8ff]/g, '')).toBe(text)
})

test('only its key picks a point from the small card', async () => {
  const picked = vi.fn()
  const off = on('selectPoint', picked)
  const { host } = await mount(MotoCardPoint, { data: point, mode: 'select' })
  host.querySelector<HTMLElement>('.about')!.click()
  await vi.waitFor(() => expect(stackRoutes()).toHaveLength(2))
  expect(picked).not.toHaveBeenCalled()
  host.querySelector<HTMLElement>('.select')!.click()
  off()
  expect(picked.mock.calls).toEqual([[{ pointId: 71, name: '垭口' }]])
})

test('no favourite is passed over after another was taken back', async () => {
  let mine = Array.from({ length: 45 }, (_, i) => ({
    pointId: i + 1,
    name: `${i + 1}`,
    isFavor: true,
  }))
  // `mine` is read anew at each call, so a removal shifts the pages: in pages of ten, the second
  // would then begin with 12 and skip 11.
  vi.spyOn($openApi.motorPoint, 'getFavorPointList').mockImplementation(async ({ page, size }) =>
    ok({ dataList: mine.slice((page - 1) * size, page * size) }),
  )
  const { host } = await mount(PointFavor)
  const names = () => [...host.querySelectorAll('.name')].map((name) => Number(name.textContent))
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(3))
  mine = mine.slice(1)
  emit('delFavor', { articleId: 1, articleType: 'MOTOR_POINT' })
  await vi.waitFor(() => {
    const scroller = host.querySelector('.scroller')!
    scroller.scrollTop = scroller.scrollHeight
    // The list holds 44 by now; the 45th row is the one taken back, which stays with its star off.
    expect(names()).toHaveLength(45)
  })
  expect(host.querySelector<HTMLElement>('.star')!.ariaPressed).toBe('false')
})
