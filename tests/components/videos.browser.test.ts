import { h, nextTick, provide, ref, shallowRef } from 'vue'
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { panelKey } from '@/components/moto-list/frame'
import Cell from '@/components/article/video/article-content-cell-video.vue'
import { useLoopedPlayer } from '@/components/article/video/looped_player'
import MotoVideo from '@/components/article/video/moto-video.vue'
import { pickSource, useVideoSource } from '@/components/article/video/video_source'
import { mount } from './mount'

const source = (clarity: number) => ({ clarity, url: `/${clarity}.mp4` })
const answer = (...clarities: number[]) => ({
  code: 200,
  message: '',
  data: { videoSourceList: clarities.map(source) },
})

test.each([
  [[720, 480], 480],
  [[1080, 720], 720],
  [[360, 1080], 360],
  [[], undefined],
])('of %j plays %s', (clarities, chosen) => {
  expect(pickSource(clarities.map(source))?.clarity).toBe(chosen)
})

test('a late answer for the video before is dropped, and no film outlives its video', async () => {
  let arrive = (_: ReturnType<typeof answer>) => {}
  const call = vi.spyOn($api, 'getVideoInfo')
  call.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  call.mockResolvedValueOnce(answer(720))
  const id = ref(1)
  const { url } = useVideoSource(() => id.value)
  id.value = 2
  await vi.waitFor(() => expect(url.value).toBe('/720.mp4'))
  arrive(answer(480))
  call.mockResolvedValueOnce({ ...answer(1080), code: 404 })
  id.value = 3
  await new Promise((resolve) => setTimeout(resolve))
  expect(url.value).toBe('')
})

test('a video within a text stops when another starts, not when the same one does', async () => {
  vi.spyOn($api, 'getVideoInfo').mockReturnValue(new Promise(() => {}))
  const { host } = await mount(() => [1, '1', 2].map((videoId) => h(Cell, { videoId })))
  const start = () => host.querySelector<HTMLElement>('[aria-label=播放视频]')!.click()
  const playing = () => [...host.querySelectorAll('.cell')].map((c) => !!c.querySelector('video'))
  start()
  await vi.waitFor(() => expect(playing()).toEqual([true, false, false]))
  start()
  await vi.waitFor(() => expect(playing()).toEqual([true, true, false]))
  start()
  await vi.waitFor(() => expect(playing()).toEqual([false, false, true]))
})

test('a film that the rider has left does not start by a tap made before', async () => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue()
  const active = ref(true)
  let player!: ReturnType<typeof useLoopedPlayer>
  const Panel = {
    setup() {
      player = useLoopedPlayer(shallowRef(document.createElement('video')))
      return () => null
    },
  }
  await mount({
    setup() {
      provide(panelKey, active)
      return () => h(Panel)
    },
  })
  await vi.waitFor(() => expect(play).toHaveBeenCalledTimes(1))
  player.toggle()
  active.value = false
  await nextTick()
  player.toggle()
  expect(play).toHaveBeenCalledTimes(1)
})

test('a film that did not come can be asked for again', async () => {
  const call = vi.spyOn($api, 'getVideoInfo').mockRejectedValueOnce(new CallFailure('lost'))
  const { host } = await mount(MotoVideo, { videoId: 1 })
  const retry = await vi.waitFor(() => host.querySelector<HTMLElement>('.failed') ?? expect.fail())
  call.mockResolvedValueOnce(answer(480))
  retry.click()
  await vi.waitFor(() => expect(host.querySelector('video')!.src).toContain('/480.mp4'))
})
