import { beforeEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { HttpRequest } from '@/platform/http'

const { sent } = vi.hoisted(() => ({ sent: [] as HttpRequest[] }))
vi.mock('@/platform/http', () => ({
  async request(call: HttpRequest) {
    sent.push(call)
    return { status: 200, text: '{"code":200}' }
  },
}))
vi.mock('@/api/sign', async (original) => ({
  ...(await original<typeof import('@/api/sign')>()),
  sign: (query?: object, body?: object) => {
    signed.push([query && { ...query }, body])
    return { timestamp: '17', signature: 'a+b+c/d=' }
  },
}))

const signed: unknown[] = []
const pair = 'timestamp=17&signature=a%2Bb%2Bc%2Fd%3D'
const joinedPair = 'timestamp=17&signature=a%2Bb%2Bc/d='

beforeEach(() => {
  sent.length = 0
  signed.length = 0
})

const { motorCoupon, motorStore, motorShopCar, motorTeam } = $openApi
const link = { type: 'CIRCLE', linkId: 5 }
const search = { page: 3, size: 20, searchClass: 1 }

test.each<[string, () => unknown, string, unknown?]>([
  ['query', () => $api.getSecondPhone({ secondId: 7 }), 'GET second/getPhone?secondId=7'],
  ['no query', () => $openApi.appconfig.getRecommendModel(), 'GET appconfig/getRecommendModel'],
  ['POST with a query', () => $api.likeV2(link), 'POST common/setLike?type=CIRCLE&linkId=5'],
  ['JSON', () => $api.favorV2(link), 'POST common/setFavor', link],
  [
    'DELETE with JSON',
    () => $api.userUnheed({ openId: 'a' }),
    'DELETE common/delHeed',
    { openId: 'a' },
  ],
  ['both', () => $api.unfavorV2(link), 'DELETE common/delFavor?type=CIRCLE&linkId=5', link],
  [
    'field in the path',
    () => $api.joinCircle({ circleId: 25 }),
    'POST motorCircle/joinCircle?circleId=25',
  ],
  [
    'another name in the path',
    () => $api.delCirclelArticle({ id: 9 }),
    'POST motorCircle/delCirclelArticle?articleId=9',
  ],
  [
    'two fields in the path',
    () => motorTeam.setTeamGroupBlockMsg({ groupId: 77, blockMsg: 1 }),
    'GET motorTeam/setTeamGroupBlockMsg?groupId=77&blockMsg=1',
  ],
  [
    'list in the path',
    () => $openApi.motorCommon.delDrafts([3, 8]),
    'DELETE common/delDrafts?draftIds=3,8',
  ],
  [
    'an id that would add a field',
    () => $openApi.motorStoreOperate.delFavorItem('A1&all=1#'),
    'DELETE motorStoreOperate/delFavorItem?itemCode=A1%26all=1%23',
  ],
  [
    'page in the path and in the body',
    () => $api.searchMotor(search),
    'POST motorLib/searchMotorV2?page=3&size=20',
    search,
  ],
])('%s', async (_, call, address, body) => {
  await call()
  const [{ method, url, body: text }] = sent
  expect(`${method} ${url}`).toBe(address.replace(' ', ' /api/'))
  expect(text && JSON.parse(text)).toEqual(body)
  expect(signed).toEqual([])
})

test.each<[string, () => unknown, string, unknown, unknown?]>([
  [
    'query',
    () => $openApi.motorOrder.closeOrder({ orderNumber: '8' }),
    `DELETE motorOrder/closeOrder?orderNumber=8&${pair}`,
    { orderNumber: '8' },
  ],
  [
    'nothing',
    () => motorShopCar.getShoppingCarGoodsList(),
    `GET motorOrder/getShoppingCarGoodsList?${pair}`,
    {},
  ],
  [
    'body',
    () => $api.sendSMS({ phone: '1' }),
    `POST user/sendVerifyCodeV2?${joinedPair}`,
    undefined,
    { phone: '1' },
  ],
  [
    'ids',
    () => motorCoupon.receiveCoupon([12, 15]),
    `GET motorCoupon/receiveCoupon?${joinedPair}&couponIds=12,15`,
    { couponIds: '12,15' },
  ],
  [
    'filter with an id in front',
    () => motorStore.getGoodsByBrandV2({ sort: 1 }, 2, 10, 6),
    `POST motorStore/getGoodsByBrandV2?brandId=6&page=2&size=10&${joinedPair}`,
    { brandId: 6, page: 2, size: 10 },
    { sort: 1 },
  ],
  [
    'filter without an id',
    () => motorStore.selectItemByParams({ sort: 1 }, 2, 10),
    `POST motorStore/selectItemByParams?page=2&size=10&${joinedPair}`,
    { page: 2, size: 10 },
    { sort: 1 },
  ],
])('signed %s', async (_, call, address, query, body) => {
  await call()
  const [{ method, url, body: text }] = sent
  expect(`${method} ${url}`).toBe(address.replace(' ', ' /api/'))
  expect(text && JSON.parse(text)).toEqual(body)
  expect(signed).toEqual([[query, body]])
})

test('a ranking takes its filter out of the record, a signed query leaves its pair there', async () => {
  const rank = { page: 1, size: 10, reqRankParams: { type: 3 } }
  await $api.getRank(rank)
  expect(rank).toEqual({ page: 1, size: 10 })
  expect(sent[0]).toMatchObject({
    url: '/api/motorLib/rankMotorModelListV2?page=1&size=10',
    body: '{"type":3}',
  })

  const query = { orderNumber: '8' }
  await $openApi.motorOrder.getOrderInfo(query)
  expect(query).toEqual({ orderNumber: '8', timestamp: '17', signature: 'a+b+c/d=' })
})
