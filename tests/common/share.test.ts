import { beforeEach, expect, test, vi } from 'vitest'
import { getWxPreviewImageUrl, useShare, type ShareItem } from '@/common/user_operate/share'
import { shareBySystem, shareToWechat } from '@/platform/share'
import { feedback } from '@/runtime/feedback'
import { settings } from '@/settings'

vi.mock('@/platform/share', () => ({
  shareToWechat: vi.fn(async () => ({ ok: true })),
  shareBySystem: vi.fn(async () => ({ ok: true })),
}))

const writeText = vi.fn(async () => {})
const detail = `https://${settings.webHost}/#/detail`

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { clipboard: { writeText } })
  feedback.toast = undefined
})

const share = (item: Partial<ShareItem>) =>
  useShare(() => ({ articleId: 5, shareTitle: 'T', ...item }))

test.each([
  ['CIRCLE', 'x1', `T - 车友动态\n${detail}/circle?id=5&shareCode=x1`],
  ['CIRCLE', 'undefined', `T - 车友动态\n${detail}/circle?id=5`],
  ['MOTOR_LOTTERY', '', `T\n${detail}/goods-lottery?id=5`],
  ['ARTICLE_ACTIVITY', 'x1', 'T - 活动详情\nhttps://a.example/'],
])('%s with code "%s" is copied', async (articleType, shareCode, text) => {
  await share({ articleType, shareCode, webUrl: 'https://a.example/' }).shareCopy()
  expect(writeText).toHaveBeenCalledWith(text)
  expect(feedback.toast?.text).toBe('已复制到剪贴板')
})

test.each([
  ['MODEL', false, true],
  ['MOTOR_MODEL', true, false],
  ['REVIEW-CENTER', true, true],
  ['toString', false, false],
])('%s goes to WeChat: %s, to the system sheet: %s', async (articleType, wechat, system) => {
  const { shareWeixin, shareBase } = share({ articleType, shareCode: 'x1' })
  await shareWeixin()
  await shareBase()
  expect(vi.mocked(shareToWechat).mock.calls).toHaveLength(Number(wechat))
  expect(vi.mocked(shareBySystem).mock.calls).toHaveLength(Number(system))
  const urls = vi.mocked(shareBySystem).mock.calls.map(([{ url }]) => url)
  expect(urls.filter((url) => url.includes('shareCode'))).toEqual([])
  expect(feedback.toast?.text).toBe(wechat && system ? '分享成功' : '不支持分享的内容')
})

test('a long summary is cut, and the mask goes with the answer', async () => {
  await share({ shareContent: '长'.repeat(101) }).shareWeixin('WXSceneTimeline')
  await share({ shareContent: '长'.repeat(100) }).shareWeixin()
  const [moments, chat] = vi.mocked(shareToWechat).mock.calls.map(([message]) => message)
  expect(moments).toMatchObject({ scene: 'WXSceneTimeline', summary: '长'.repeat(40) })
  expect(chat).toMatchObject({ scene: 'WXSceneSession', summary: '长'.repeat(100) })
  vi.mocked(shareToWechat).mockResolvedValueOnce({ ok: false, code: -100, message: '' })
  await share({}).shareWeixin()
  expect(feedback.toast?.text).toBe('用户取消分享')
})

test.each([
  ['/a.jpg', '/a.jpg!preview_w250'],
  ['/a.jpg!preview_w350', '/a.jpg!preview_w250'],
  ['/a!b.jpg!square120', '/a!b.jpg!square120'],
  ['undefined', `${settings.fileOrigin}/logo/logo216.png`],
])('the card of %s shows %s', (address, small) => expect(getWxPreviewImageUrl(address)).toBe(small))
