import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoRecommendList from '@/components/moto-circle-tabs-list/moto-recommend-list.vue'
import { mount } from './mount'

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
  circles.mockResolvedValue({ code: 200, message: '', data: [circle] })
  posts.mockResolvedValue({ code: 200, message: '', data: { contentList: [] } })
  retry()!.click()
  await expect.poll(() => host.textContent).toContain('远帆')
})
