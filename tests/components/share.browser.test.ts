/*
 * Taps the WeChat key of two components in quick succession and counts shares and rewards
 * together. A second tap soon after the first does nothing, while a later one shares and rewards
 * again.
 */
import { expect, test, vi } from 'vitest'
import { user } from '@/api/registries/user'
import ShareRow from '@/components/share/share-row.vue'
import PopImgWxShare from '@/pages/common/pop-img-wx-share.vue'
import { shareToWechat } from '@/platform/share'
import { setLogin } from '@/store'
import { mount } from './mount'

// A phone without WeChat's kit answers at once.
vi.mock('@/platform/share', () => ({
  shareToWechat: vi.fn(async () => ({ ok: false, code: -3, message: '' })),
  shareBySystem: vi.fn(),
}))

test.each([
  ['a post', ShareRow, { item: { articleId: 5, articleType: 'CIRCLE' }, reward: true }],
  ['the picture of matched riders', PopImgWxShare, {}],
])('a double tap shares %s once, for one reward', async (_, component, props) => {
  vi.clearAllMocks()
  const reward = vi.spyOn(user, 'addGold').mockResolvedValue({ code: 200, message: '', data: null })
  setLogin()
  const { host } = await mount(component, props)
  const key = [...host.querySelectorAll('button')].find((one) => one.innerText.includes('微信'))!
  const counts = () => [vi.mocked(shareToWechat).mock.calls.length, reward.mock.calls.length]
  // Real time serves for mounting; from here the test moves the clock itself. The tap at 250 ms is
  // swallowed, the one at 350 ms counts at once, so the pause ends between the two.
  vi.useFakeTimers()
  key.click()
  await vi.advanceTimersByTimeAsync(250)
  key.click()
  await vi.advanceTimersByTimeAsync(100)
  expect(counts()).toEqual([1, 1])
  key.click()
  expect(counts()).toEqual([2, 2])
  vi.useRealTimers()
})
