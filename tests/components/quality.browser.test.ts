import { h, shallowReactive } from 'vue'
import { afterEach, expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import Case from '@/components/quality/quality-case.vue'
import { setLogin, setLogout } from '@/store'
import type { QualityReport } from '@/types/content'
import type { Author, UserInfo } from '@/types/user'
import { mount } from './mount'

afterEach(() => {
  setLogout()
  vi.restoreAllMocks()
})

const report = (more: Partial<QualityReport>) =>
  shallowReactive({
    ...{ articleId: 7, status: 1, reportStatus: 2, reportIssue: '300', reportClaim: 9 },
    author: { openId: 'me' } as Author,
    ...more,
  } as QualityReport)

async function open(data: QualityReport) {
  const onSolved = () => (data.reportStatus = 1)
  const { host } = await mount(() => h(Case, { report: data, onSolved }))
  return { host, key: () => host.querySelector('button') }
}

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
