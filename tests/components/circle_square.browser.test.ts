/*
 * Checks how the two tabs of the circle square cope with failing requests. The API methods are
 * replaced by spies that first fail and then answer, or the other way round, while the test
 * retries or pulls to refresh. What counts is the text on the page afterwards: a retry must bring
 * back more than the posts, and a failed refresh must not take away what was there.
 */
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoFocusList from '@/components/moto-circle-tabs-list/moto-focus-list.vue'
import MotoRecommendList from '@/components/moto-circle-tabs-list/moto-recommend-list.vue'
import type { ListedUser } from '@/types/user'
import { mount, pull } from './mount'

test('who asks again for lost posts gets what stands above them, too', async () => {
  const { motorCircle } = $openApi
  const circles = vi.spyOn($api, 'getCircleRecommondList')
  const posts = vi.spyOn(motorCircle, 'getCircleSquareArticleList')
  const teasers = vi.spyOn(motorCircle, 'getHotRecommendData')
  for (const call of [circles, posts, teasers]) call.mockRejectedValue(new Error('lost'))
  const { host } = await mount(MotoRecommendList)
  const retry = () => host.querySelector<HTMLElement>('.failed')
  await expect.poll(retry).not.toBeNull()
  const circle = { circleId: 1, circleName: '远帆', imageUrl: '' }
  // The teasers go on failing, which must not keep the circles from showing.
  circles.mockResolvedValue({ code: 200, message: '', data: [circle] })
  // With no posts in the answer, the name awaited below can come only from the circles.
  posts.mockResolvedValue({ code: 200, message: '', data: { contentList: [] } })
  retry()!.click()
  await expect.poll(() => host.textContent).toContain('远帆')
})

// The first pattern also demands an order: the rider's name stands before the title of the post.
test.each([
  ['followed riders, and others to follow,', MotoFocusList, /远山.*进山第一天/],
  ['the square', MotoRecommendList, /进山第一天/],
])('the posts of %s outlive a refresh that fails', async (_, tab, shown) => {
  const posts = vi.spyOn($openApi.motorCircle, 'getCircleSquareArticleList')
  const riders = vi.spyOn($api, 'getHeedUserArticle')
  const userList = [{ openId: 'a', nickName: '远山', avatarUrl: '' } as ListedUser]
  riders.mockResolvedValue({ code: 200, message: '', data: { recommend: true, userList } })
  const contentList = [{ id: 1, type: 'CIRCLE', title: '进山第一天' }]
  posts.mockResolvedValue({ code: 200, message: '', data: { contentList } })
  const { host } = await mount(tab)
  await expect.poll(() => host.textContent).toMatch(shown)

  // Clearing the calls of the first load lets the count below speak of the refresh alone.
  for (const call of [posts, riders]) call.mockClear().mockRejectedValue(new Error('lost'))
  pull(host.querySelector('.scroller p')!, { y: 260 })
  // The old posts are still on the page when the pull ends, so the text proves something only once
  // the refresh has asked.
  await expect.poll(() => posts.mock.calls.length).toBe(1)
  await expect.poll(() => host.textContent).toMatch(shown)
})
