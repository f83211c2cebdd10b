import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import Programme from '@/pages/moto-article/article-program.vue'
import { mount } from './mount'

const answer = <T>(data: T) => ({ code: 200, message: '', data })

test('the newest episode plays above the others and counts down; the record may come last', async () => {
  let arrive = (_: object) => {}
  const detail = vi.spyOn($openApi.motorArticle, 'getgetProgramDetail')
  detail.mockReturnValue(new Promise((resolve) => (arrive = resolve as typeof arrive)))
  vi.spyOn($api, 'getVideoInfo').mockResolvedValue(
    answer({ videoSourceList: [{ clarity: 480, url: '/none.mp4' }] }),
  )
  const episode = (id: number) => ({
    id,
    type: 'ARTICLE_VIDEO',
    title: `第${id}期`,
    expandVideo: { videoId: id, time: '02:30', duration: 150 },
  })
  const pages = vi.spyOn($api, 'getProgramVideoList')
  pages.mockImplementation(async ({ page }) =>
    answer({ title: '长测', previewCardList: page === 1 ? [3, 2, 1].map(episode) : [] }),
  )
  const { host } = await mount(Programme, {}, { id: '13' })
  await vi.waitFor(() => expect(host.querySelectorAll('.episode')).toHaveLength(2))
  expect(host.querySelector('.episode')!.textContent).toContain('第2期')
  expect(host.querySelector('h1')!.textContent).toContain('长测')
  arrive(answer({ title: '长测', updateTimeStr: '今天', count: 3, remark: '', bgImageUrl: '' }))
  await vi.waitFor(() => expect(host.textContent).toContain('今天更新 共3期'))

  const player = await vi.waitFor(() => host.querySelector('video') ?? expect.fail())
  const left = async (seconds: number) => {
    Object.defineProperty(player, 'currentTime', { value: seconds, configurable: true })
    player.dispatchEvent(new Event('timeupdate'))
    await new Promise(requestAnimationFrame)
    return host.querySelector('.latest .time')!.textContent!.trim().slice(1)
  }
  expect([await left(25.9), await left(90), await left(151)]).toEqual(['2:5', '1:0', '0:0'])
})
