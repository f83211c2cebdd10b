/*
 * Checks the ranking cards by the text they show and the ranking lists by the requests they send.
 * The cards need nothing but props, while the lists ask spies on `$openApi`, and the logged
 * arguments tell which tab, period or class was in force. Tabs are tapped by their visible names,
 * with a wait for the resulting request or text before the next step.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { $openApi } from '@/api/open_api'
import BikePointRankList from '@/components/moto-rank-card/bike-point-rank-list.vue'
import BikeUserRankList from '@/components/moto-rank-card/bike-user-rank-list.vue'
import CityRankCard from '@/components/moto-rank-card/city-rank-card.vue'
import GoodsHotRankList from '@/components/moto-rank-card/goods-hot-rank-list.vue'
import GoodsRankCard from '@/components/moto-rank-card/goods-rank-card.vue'
import PointRankCard from '@/components/moto-rank-card/point-rank-card.vue'
import UserRankCard from '@/components/moto-rank-card/user-rank-card.vue'
import { playPermission } from '@/platform/permissions'
import { storage, topPage } from '@/runtime'
import { mount } from './mount'

const ok = (data: any) => ({ code: 200, message: '', data })
afterEach(() => vi.restoreAllMocks())

const point = { pointId: 71, name: '垭口', city: '杭州市', district: '西湖区' }
const goods = { brandName: 'RV', spuName: '头盔' }
/**
 * The same record serves the card's text and the link to its points, which passes on the name and
 * the `adcode`.
 */
const region = { regionName: '四川省', adcode: '510000', pointCount: 9, signInUserCount: 2500 }
const rider = { userInfo: { openId: 'lin', name: '林间', avatarUrl: '' } }

// Indexes count from 0, so goods at 3 read 4 and a rider at 98 reads 99; index 99 shows a dash. A
// point's score of 0 is hidden, but a rider's '0' is a count and stays. Points and regions shorten
// from a thousand (1000 is 1.0k, 999 stays), while goods still write 10000 in full and round 99999
// to 10.0w. A price of 0 reads as no price.
test.each<[string, Component, Record<string, unknown>, string]>([
  [
    'a point by heat',
    PointRankCard,
    { rankKey: 'HOT', pointRankIndex: 3, pointRankData: { ...point, browseCount: 1000 } },
    '垭口杭州市西湖区1.0k热度',
  ],
  [
    'a point that nobody has scored',
    PointRankCard,
    { rankKey: 'SCORE', pointRankIndex: 3, pointRankData: { ...point, score: 0, scoreStr: '0' } },
    '垭口杭州市西湖区',
  ],
  [
    'a certified dealer nearby',
    PointRankCard,
    {
      rankKey: 'USER',
      pointRankIndex: 0,
      pointRankData: {
        ...point,
        type: 'MOTO_SHOP',
        shopCert: 1,
        distanceStr: '2km',
        signCount: 999,
      },
    },
    '垭口商家杭州市西湖区距你2km999打卡人数',
  ],
  [
    'a rider without check-ins',
    UserRankCard,
    { rankKey: 'SIGN_IN', userRankIndex: 98, userRankData: { ...rider, itemValueStr: '0' } },
    '99林间0次打卡数',
  ],
  [
    'a rider whom nobody has counted',
    UserRankCard,
    { rankKey: 'SIGN_IN', userRankIndex: 99, userRankData: { ...rider, itemValueStr: '' } },
    '-林间',
  ],
  [
    'a region without points',
    CityRankCard,
    { rankIndex: 3, rankData: region },
    '四川省9个打卡点2.5k人打卡过',
  ],
  [
    'goods by heat',
    GoodsRankCard,
    { rankType: 'HOT', rankIndex: 3, rankData: { ...goods, browseCount: 10_000, guidePrice: 199 } },
    '4RV头盔10000关注度¥199',
  ],
  [
    'goods by favourites',
    GoodsRankCard,
    { rankType: 'FAVOR', rankIndex: 3, rankData: { ...goods, favorCount: 99_999, price: 0 } },
    '4RV头盔10.0w人收藏暂无售价',
  ],
])('%s', async (_, card, props, text) => {
  const { host } = await mount(card, props)
  expect(host.textContent!.replace(/[\s\ue000-\uf8ff]/g, '')).toBe(text)
})

test('the name of a region leads to its points', async () => {
  const { host } = await mount(CityRankCard, { rankIndex: 3, rankData: region })
  host.querySelector<HTMLElement>('.name')!.click()
  await expect.poll(() => topPage()!.route).toBe('pages/moto-point/point-list')
  expect(topPage()!.query).toMatchObject({ cityName: '四川省', cityAdcode: '510000' })
})

/**
 * The name must match the whole trimmed label. There is no retry, so the tab has to be on the page
 * already.
 */
const tap = (host: HTMLElement, name: string) =>
  [...host.querySelectorAll<HTMLElement>('[role=tab]')]
    .find((tab) => tab.textContent!.trim() === name)!
    .click()

test('points are asked for once the city is known, of one class or of all', async () => {
  storage.remove('HISTORY_SELECT_CITY_POINT')
  playPermission('ACCESS_FINE_LOCATION', 'denied')
  const ask = vi
    .spyOn($openApi.motorPoint, 'getGoPlayPointRank')
    .mockResolvedValue(ok({ dataList: [{ ...point, type: '' }] }))
  const { host } = await mount(BikePointRankList, { pointClass: 2 })
  // With no stored city and no location the page settles on '000000', and the first request goes
  // out only then.
  const first = { page: 1, size: 10, select: 'HOT', adcode: '000000' }
  await expect.poll(() => ask.mock.calls).toEqual([[{ ...first, pointClass: 2 }]])
  tap(host, '全部')
  // For all classes `pointClass` has no value in the request. Tapping 全部 again asks once more, and
  // the change to 按评分 keeps that choice of all classes.
  await expect.poll(() => ask.mock.calls[1]).toEqual([first])
  tap(host, '全部')
  await expect.poll(() => ask.mock.calls[2]).toEqual([first])
  tap(host, '按评分')
  await expect.poll(() => ask.mock.calls[3]).toEqual([{ ...first, select: 'SCORE' }])
  expect(ask).toHaveBeenCalledTimes(4)
})

test('each ranking of riders has a period and a date of its own', async () => {
  const ask = vi
    .spyOn($openApi.motorPoint, 'getGoPlayUserRank')
    .mockImplementation(async ({ select, timeType }) =>
      ok({
        updateTimeStr: `${select} ${timeType}`,
        // The first one has left.
        dataList: [{ itemValueStr: '2' }, { ...rider, itemValueStr: '1' }],
      }),
    )
  const { host } = await mount(BikeUserRankList)
  // The first row has no `userInfo`, and the rider after it must still be drawn as second and not
  // move up.
  const second = () => host.querySelector('[alt="第2名"]')?.closest('.card')?.textContent
  await expect.poll(second).toContain('林间')
  await expect.poll(() => host.textContent).toContain('更新日期: REGION TOTAL')
  tap(host, '月榜')
  await expect.poll(() => host.textContent).toContain('更新日期: REGION MONTH')
  tap(host, '按贡献度')
  await expect.poll(() => host.textContent).toContain('更新日期: CONTRIBUTION TOTAL')
  // Taps that follow too soon are dropped.
  const back = () => (tap(host, '按打卡点'), host.textContent)
  // Returning to 按打卡点 finds its month again, while 按贡献度 had started with its own total. The three
  // calls are those of the three combinations seen; going back makes no fourth, so the list was
  // kept.
  await expect.poll(back).toContain('更新日期: REGION MONTH')
  expect(ask).toHaveBeenCalledTimes(3)
})

// A given class counts only together with a valid `select`: 'M' is used beside SCORE but becomes
// ALL without it. Unknown values fall back to HOT and ALL instead of reaching the server.
test.each([
  [{ select: 'SCORE', itemCode: 'M' }, 'SCORE', 'M'],
  [{ itemCode: 'M' }, 'HOT', 'ALL'],
  [{ select: 'X', itemCode: '?' }, 'HOT', 'ALL'],
])('goods opened with %j', async (props, select, masterClass) => {
  const ask = vi
    .spyOn($openApi.motorStore, 'getStoreRankBySelect')
    .mockResolvedValue(ok({ dataList: [] }))
  await mount(GoodsHotRankList, props)
  await expect.poll(() => ask.mock.lastCall).toEqual([{ page: 1, size: 10, select, masterClass }])
})
