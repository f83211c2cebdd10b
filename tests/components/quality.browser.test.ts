/*
 * Mounts a single report and two pages of reports in the browser, with spies in place of the
 * server calls, and checks the texts, buttons and requests that come out. `report` builds the data
 * and `open` mounts the case on it, while `key` finds buttons on the pages. Who is signed in is
 * state of the shared store, and the guest row signs nobody in, so it counts on the logout after
 * each test.
 */
import { h, shallowReactive } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import Case from '@/components/quality/quality-case.vue'
import BrandQuality from '@/pages/moto-lib/brand-quality.vue'
import QualityCentre from '@/pages/moto-lib/model-quality-center.vue'
import { setLogin, setLogout } from '@/store'
import type { QualityReport } from '@/types/content'
import type { Author, UserInfo } from '@/types/user'
import { mount } from './mount'

afterEach(() => {
  setLogout()
  vi.restoreAllMocks()
})

/**
 * By default a confirmed report of the rider `me`, one he may close; `more` is spread last and
 * wins. Shallow reactivity tracks the top-level fields, so a new `reportStatus` can redraw the
 * mounted case.
 */
const report = (more: Partial<QualityReport>) =>
  shallowReactive({
    articleId: 7,
    status: 1,
    reportStatus: 2,
    reportIssue: '300',
    reportClaim: 9,
    author: { openId: 'me' } as Author,
    ...more,
  } as QualityReport)

async function open(data: QualityReport) {
  const { host } = await mount(() => h(Case, { report: data }))
  return { host, key: () => host.querySelector('button') }
}

// With `status` 2 the review text wins although `reportStatus` is still 2. The button needs the
// author, a `status` of 1 and an unsolved report together: changing one of them takes it away.
test.each<[string, Partial<QualityReport>, string | undefined, string, boolean]>([
  ['its author', {}, 'me', '曝光中', true],
  ['its author, under review', { status: 2 }, 'me', '审核中', false],
  ['its author, solved', { reportStatus: 1 }, 'me', '已解决', false],
  ['another rider', {}, 'lin', '曝光中', false],
  ['a guest', { author: undefined }, undefined, '曝光中', false],
])('%s reads how far a report is, and may close it or not', async (_, more, uuid, text, may) => {
  if (uuid) setLogin({ userInfo: { openId: uuid, uuid } as UserInfo, token: 'token' })
  const { host, key } = await open(report(more))
  expect(host.textContent).toMatch(`处理进度${text}`)
  expect(host.textContent).toMatch(/反馈问题其他问题.*反馈诉求其他/)
  expect(key() !== null).toBe(may)
})

test('a report is closed once it was confirmed, and the server has done it', async () => {
  setLogin({ userInfo: { openId: 'me', uuid: 'me' } as UserInfo, token: 'token' })
  const { host, key } = await open(report({}))
  const done = vi.spyOn($openApi.motorQuality, 'setQualityStatusDone')
  done.mockResolvedValueOnce({ code: 500, message: '', data: null })
  done.mockResolvedValue({ code: 200, message: '', data: null })
  // One round through the dialog: press the report's button, then the last button of the document
  // with exactly this text. Waiting for it to vanish keeps the next round from pressing a button
  // of the dialog that is closing.
  const answer = async (text: string) => {
    key()!.click()
    const find = () =>
      [...document.querySelectorAll('button')].findLast((b) => b.textContent!.trim() === text)
    await vi.waitFor(() => expect(find()).toBeDefined())
    find()!.click()
    await vi.waitFor(() => expect(find()).toBeUndefined())
  }
  await answer('取消')
  expect(done).not.toHaveBeenCalled()
  await answer('确定')
  expect([done.mock.calls.length, host.textContent!.includes('曝光中')]).toEqual([1, true])
  await answer('确定')
  await vi.waitFor(() => expect(host.textContent).toContain('已解决'))
  expect(key()).toBeNull()
})

const ok = (data: unknown): any => ({ code: 200, message: '', data })
const key = (host: ParentNode, text: string) =>
  vi.waitFor(() => {
    const found = [...host.querySelectorAll('button')].find((b) => b.textContent!.includes(text))
    if (!found) throw new Error(`there is no key ${text}`)
    return found
  })

test('the centre of reports can be asked for again, and marks what is known of them', async () => {
  const hot = (reportStatus: number, browse_count: number) => ({
    articleId: reportStatus,
    articleType: 'QUALITY',
    title: '异响',
    reportStatus,
    browse_count,
  })
  const home = { brandQualityList: [], hotQualityList: [hot(1, 999), hot(2, 1234), hot(3, 0)] }
  const ask = vi.spyOn($openApi.motorQuality, 'getQualityHomeDetail')
  ask.mockRejectedValueOnce(new Error('offline')).mockResolvedValue(ok(home))
  const list = vi.spyOn($openApi.motorQuality, 'getQualityList')
  list.mockResolvedValue(ok({ contentList: [] }))
  const { host } = await mount(QualityCentre)
  expect(host.querySelector('[aria-label="返回"]')).not.toBeNull()
  ;(await key(host, '点击重试')).click()
  await key(host, '异响')
  // Without white space a row is title, state and views in one string: 1234 views become 1.2k, 999
  // stay as they are, and `reportStatus` 3 has no state text.
  const rows = [...host.querySelectorAll('button')].map((b) => b.textContent!.replace(/\s/g, ''))
  expect(rows.filter((row) => row.startsWith('异响'))).toEqual([
    '异响已解决999浏览',
    '异响曝光中1.2k浏览',
    '异响0浏览',
  ])
  expect(list).toHaveBeenCalledExactlyOnceWith({ page: 1, size: 20, select: 'ALL' })
})

test('a model narrows all tabs of its brand, until it is tapped again', async () => {
  const model = (modelId: number, modelName: string) => ({
    modelId,
    modelName,
    modelImage: '',
    reportCount: 1,
    resolveCount: 0,
  })
  const models = [model(300, '甲'), model(301, '乙'), model(0, '其他')]
  vi.spyOn($openApi.motorQuality, 'getQualityModelList').mockResolvedValue(ok(models))
  const list = vi.spyOn($openApi.motorQuality, 'getQualityList')
  list.mockImplementation(async ({ select }) =>
    ok({ contentList: [{ id: 1, type: 'QUALITY', title: select }] }),
  )
  const { host } = await mount(BrandQuality, {}, { brandId: '8' })
  const asked: object[] = []
  // Keeps the full history of expected requests and compares it whole, so a surplus request fails
  // too. Without an argument the history must stay as it was.
  const expectRequest = async (request?: object) => {
    if (request) asked.push({ page: 1, size: 20, brandId: 8, assign: true, ...request })
    await expect.poll(() => list.mock.calls.map(([query]) => query)).toEqual(asked)
  }
  const tap = async (text: string, request?: object) => {
    ;(await key(host, text)).click()
    await expectRequest(request)
  }
  await expectRequest({ select: 'ALL' })
  await tap('甲', { select: 'ALL', modelId: 300 })
  await tap('最新', { select: 'NEW', modelId: 300 })
  await tap('乙', { select: 'NEW', modelId: 301 })
  await tap('全部', { select: 'ALL', modelId: 301 })
  // Newest with model 301 was loaded two taps before, so coming back to it asks for nothing.
  await tap('最新')
  // A second tap on the chosen model drops `modelId`, and so does the model with id 0 in the last
  // tap; `toEqual` takes an undefined key for an absent one.
  await tap('乙', { select: 'NEW' })
  await tap('乙', { select: 'NEW', modelId: 301 })
  await tap('其他', { select: 'NEW' })
})
