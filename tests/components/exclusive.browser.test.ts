/*
 * Checks two parts of the home column against spied answers: how the page swaps the rows below
 * when another kind is chosen while the strips above stay, and which encoding the small muted
 * player picks. The answers carry the number of the call and the kind in their titles, so the text
 * on the page tells which request each part came from.
 */
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import Exclusive from '@/components/home/moto-home-exclusive.vue'
import MutedPlayer from '@/components/article/video/muted-player.vue'
import type { ContentCard } from '@/types/card'
import { mount, pull } from './mount'

const answer = <T>(data: T) => ({ code: 200, message: '', data })
/**
 * A card without pictures passes for a video, one with pictures for an article.
 */
const card = (id: number, title: string, pictures = 0): ContentCard => ({
  id,
  title,
  type: pictures ? 'ARTICLE' : 'ARTICLE_VIDEO',
  previewImageUrls: Array.from({ length: pictures }, () => ''),
})

test('the strips stay while the kind of the rows below changes', async () => {
  const ask = vi.spyOn($openApi.motorArticle, 'exclusiveColumn')
  ask.mockImplementation(async ({ select }) =>
    answer({
      newCardList: [card(1, `新片${ask.mock.calls.length}`)],
      testCardList: [],
      exclusiveColumnList: [{ programId: 17, title: '筹备中', previewCardList: [] }],
      relateArticleList: [card(2, `${select}一`), card(3, '两张图', 2), card(4, '一张图', 1)],
    }),
  )
  const { host } = await mount(Exclusive)
  await vi.waitFor(() => expect(host.textContent).toContain('RECOMMEND一'))
  const key = (name: string) =>
    [...host.querySelectorAll<HTMLElement>('[role=tab]')].find(
      (k) => k.textContent!.trim() === name,
    )!
  // 推荐 is chosen already, so this tap asks nothing; with the first load, three requests remain for
  // three taps.
  key('推荐').click()
  key('视频').click()
  key('资讯').click()
  await vi.waitFor(() => expect(host.textContent).toContain('ARTICLE一'))
  expect(ask.mock.calls.map(([{ page, select }]) => `${page} ${select}`)).toEqual([
    '1 RECOMMEND',
    '1 ARTICLE_VIDEO',
    '1 ARTICLE',
  ])
  // 新片1 is from the first answer though two more have come since, so the strips were not replaced.
  // The card with two pictures is left out, the one with a single picture is shown.
  expect(host.textContent).toMatch(/新片1.*筹备中.*一张图/)
  expect(host.textContent).not.toMatch(/RECOMMEND|ARTICLE_VIDEO|两张图/)

  // A refresh that fails leaves what stood.
  ask.mockClear().mockRejectedValue(new Error('lost'))
  pull(host.querySelector('.title')!, { y: 260 })
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(1))
  await vi.waitFor(() => expect(host.textContent).toMatch(/新片1.*ARTICLE一/))
  expect(key('资讯').ariaSelected).toBe('true')
})

test('the small player takes the smallest encoding, and of two alike the later one', async () => {
  // The number in the address is the place in the list: 360 stands at 1 and 3, so none-3 has to
  // win.
  const sources = [720, 360, 480, 360].map((clarity, i) => ({ clarity, url: `/none-${i}.mp4` }))
  vi.spyOn($api, 'getVideoInfo').mockResolvedValue(answer({ videoSourceList: sources }))
  const { host } = await mount(MutedPlayer, { videoId: 1, small: true })
  await vi.waitFor(() => expect(host.querySelector('video')?.src).toContain('none-3'))
  expect(host.querySelector('video')!.muted).toBe(true)
})
