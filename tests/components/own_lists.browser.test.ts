import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import { wait } from '@/common/timing/wait'
import { useBrowseHistory } from '@/components/people/my/browse_history'
import CardRelease from '@/components/people/my/card-release.vue'
import Favor from '@/pages/common/self/favor.vue'
import Pub from '@/pages/common/self/pub.vue'
import { emit, hideToast, on, topPage } from '@/runtime'
import type { ReleaseCard } from '@/types/content'
import { mount } from './mount'

afterEach(() => {
  vi.restoreAllMocks()
  hideToast()
  emit('logout')
})

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const tap = (host: Element, text: string) => {
  const keys = [...host.querySelectorAll<HTMLElement>('button, [role=tab]')]
  keys.find((key) => key.textContent!.includes(text))!.click()
}
const agree = async () => {
  await vi.waitFor(() => document.querySelector<HTMLElement>('.modal .confirm')!.click())
}
const titles = (host: Element) => [...host.querySelectorAll('h3')].map((h) => h.textContent)

const goods = ['A1', 'A2'].map((itemCode) => ({ id: 0, type: 'STORE_ITEM', itemCode }))
const posts = [1, 2].map((id) => ({ id, type: 'CIRCLE' }))
const favorites: Record<string, object[]> = { STORE_ITEM: goods, CIRCLE: posts }

test.each([
  ['CIRCLE', ok(), ['CIRCLE 2'], ''],
  ['CIRCLE', { code: 500, message: '活动中' }, ['CIRCLE 1', 'CIRCLE 2'], '操作失败 \n活动中'],
  ['STORE_ITEM', ok(), ['STORE_ITEM A2'], ''],
  [
    'STORE_ITEM',
    { code: 500, message: '活动中' },
    ['STORE_ITEM A1', 'STORE_ITEM A2'],
    '操作失败 \n活动中',
  ],
])('a favourite of kind %s, answered %j, leaves %j', async (kind, answer, left, notice) => {
  vi.spyOn($api, 'getFavorListV2').mockImplementation(async ({ type = kind }) => {
    const releaseList = favorites[type]!.map((row: any) => ({
      ...row,
      title: `${type} ${row.itemCode ?? row.id}`,
    }))
    return ok({ keys: [kind], releaseList })
  })
  const unfavor = vi.spyOn($api, 'unfavorV2').mockResolvedValue(answer)
  const drop = vi.spyOn($openApi.motorStoreOperate, 'delFavorItem').mockResolvedValue(answer)
  const { host } = await mount(Favor)
  await vi.waitFor(() => expect(titles(host)).toHaveLength(2))
  tap(host, '取消收藏')
  await agree()
  await vi.waitFor(() => expect(titles(host)).toEqual(left))
  if (kind === 'CIRCLE') expect(unfavor).toHaveBeenCalledWith({ type: kind, linkId: 1 })
  else expect(drop).toHaveBeenCalledWith('A1')
  await wait(200)
  if (notice) expect(document.body.textContent).toContain(notice)
  else expect(document.body.textContent).not.toContain('操作失败')
})

test.each([
  ['CIRCLE_ISSUE', '问答', ['动态', '问答'], ['CIRCLE_ISSUE']],
  ['SECOND', '二手车', ['二手车', '动态', '问答'], ['SECOND']],
  ['', '动态', ['动态', '问答'], ['CIRCLE']],
])('publications opened for "%s" begin with %s', async (articleType, shown, tabs, asked) => {
  const call = vi
    .spyOn($api, 'getReleaseList')
    .mockImplementation(async () => ok({ keys: ['CIRCLE', 'CIRCLE_ISSUE'], releaseList: posts }))
  const { host } = await mount(Pub, {}, { articleType })
  const listed = () => call.mock.calls.flatMap(([{ type }]) => type ?? [])
  await vi.waitFor(() => expect(listed()).toEqual(asked))
  const keys = [...host.querySelectorAll('[role=tab]')]
  expect(keys.map((key) => key.textContent!.trim())).toEqual(tabs)
  const chosen = keys.find((key) => key.ariaSelected === 'true')
  expect(chosen?.textContent!.trim()).toBe(shown)
})

test.each<[Partial<ReleaseCard>, string]>([
  [{ type: 'CIRCLE', status: 1 }, '编辑 删除'],
  [{ type: 'CIRCLE', status: 3, remark: '图片不清晰' }, ''],
  [{ type: 'QUALITY', status: 2 }, '编辑'],
  [{ type: 'QUALITY', status: 1, prompt: '未解决' }, '问题已解决'],
  [{ type: 'QUALITY', status: 1, prompt: '已解决' }, ''],
  [{ type: 'MOTOR_TEAM', status: 1, activityStatus: 3 }, '编辑'],
])('what can be done with %j: %s', async (data, keys) => {
  const { host } = await mount(CardRelease, { data: { id: 1, ...data } })
  const texts = [...host.querySelectorAll('button')].map((key) => key.textContent!.trim().slice(1))
  expect(texts.join(' ')).toBe(keys)
  expect(host.querySelector('.remark')?.textContent).toBe(data.remark)
})

test.each([
  [{ type: 'CIRCLE_BIG_ARTICLE' }, 'pages/article-pub/circle-article', ''],
  [{ type: 'CIRCLE', platform: 2 }, 'pages/common/report', '该文章仅支持pc端编辑'],
  [{ type: 'MOTOR_TEAM', activityStatus: 1 }, 'pages/article-pub/team-article', ''],
  [{ type: 'MOTOR_TEAM', activityStatus: 2 }, 'pages/common/report', '活动已开始,无法编辑'],
  [{ type: 'ARTICLE' }, 'pages/common/report', '不支持编辑'],
])('editing %j opens %s', async (data, route, notice) => {
  const { host } = await mount(CardRelease, { data: { id: 1, status: 1, ...data } })
  tap(host, '编辑')
  await vi.waitFor(() => {
    expect(topPage()!.route).toBe(route)
    expect(document.body.textContent).toContain(notice)
  })
})

test('what a missing login kept back comes after it, the tabs as well as their rows', async () => {
  const call = vi.spyOn($api, 'getReleaseList')
  const tabs = ok({ keys: ['CIRCLE'], releaseList: posts })
  const refused = { code: 406 } as any
  for (const answer of [refused, tabs, refused]) call.mockResolvedValueOnce(answer)
  call.mockResolvedValue(tabs)
  const { host } = await mount(Pub)
  for (const asked of [1, 3]) {
    await vi.waitFor(() => {
      expect(call).toHaveBeenCalledTimes(asked)
      expect(host.textContent).toContain('点击重试')
    })
    emit('login')
  }
  await vi.waitFor(() => expect(host.querySelectorAll('article')).toHaveLength(2))
})

// 404: an earlier try, whose answer was lost, has deleted it.
test.each([200, 404])('an item whose deletion is answered %s leaves every list', async (code) => {
  const call = vi.spyOn($api, 'delReview').mockResolvedValueOnce({ code: 500 } as any)
  const { host } = await mount(CardRelease, { data: { id: 5, type: 'REVIEW', status: 1 } })
  const gone: unknown[] = []
  const off = on('delectArticle', (...item) => gone.push(item))
  tap(host, '删除')
  await agree()
  await vi.waitFor(() => expect(document.body.textContent).toContain('删除失败'))
  expect(gone).toEqual([])
  call.mockResolvedValueOnce({ code } as any)
  tap(host, '删除')
  await agree()
  await vi.waitFor(() => expect(gone).toEqual([[5, 'REVIEW']]))
  off()
})

test('a favourite that was removed without an answer leaves the list', async () => {
  const stored = posts.map((post) => ({ ...post, title: `row ${post.id}` }))
  vi.spyOn($api, 'getFavorListV2').mockImplementation(async () =>
    ok({ keys: ['CIRCLE'], releaseList: [...stored] }),
  )
  vi.spyOn($api, 'unfavorV2').mockImplementation(async () => {
    stored.splice(0, 1)
    throw new CallFailure('lost')
  })
  const { host } = await mount(Favor)
  await expect.poll(() => titles(host)).toEqual(['row 1', 'row 2'])
  tap(host, '取消收藏')
  await agree()
  await expect.poll(() => titles(host)).toEqual(['row 2'])
})

test('deleted contents in the history make room for older visits', async () => {
  const visits = Array.from({ length: 33 }, (_, i) => ({
    articleId: i,
    articleType: 'CIRCLE',
    create_time: '',
  }))
  vi.spyOn($db, 'getBrowseHistoryRecordList').mockImplementation(async (offset, count) =>
    visits.slice(offset, offset + count),
  )
  const answer = vi
    .spyOn($openApi.common, 'getPreviewCardByArticle')
    .mockImplementation(async ({ articleIds }) =>
      ok(articleIds.filter(({ articleId }) => Number(articleId) >= 12).map((a) => a)),
    )
  const fetch = useBrowseHistory()
  const page = async (number: number) =>
    (await fetch({ page: number, size: 10 }))?.map((row: any) => row.articleId)
  expect(await page(1)).toEqual(visits.slice(12, 30).map((v) => v.articleId))
  answer.mockResolvedValueOnce({ code: 500 } as any)
  expect(await page(2)).toBeUndefined()
  expect(await page(2)).toEqual([30, 31, 32])
  // A list that is renewed asks for all its pages at once.
  const [first, second] = await Promise.all([page(1), page(2)])
  expect(first).toHaveLength(18)
  expect(second).toEqual([30, 31, 32])
})
