/*
 * Checks the comment count on the tab of the video page, and what happens to the film on show when
 * another episode is asked for. `film` and `answer` build the records and envelopes that the spied
 * `$api` calls return. The first test mounts the page itself; the second mounts a bare setup
 * function, to keep hold of what `useEpisodes` returns and call `play` directly.
 */
import { h } from 'vue'
import { expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { useEpisodes } from '@/components/article/video/episodes'
import VideoPage from '@/components/article/video/video-page.vue'
import type { FilmData } from '@/types/content'
import { mount } from './mount'

const film = (articleId: number, more?: Partial<FilmData>) =>
  ({
    articleId,
    articleType: 'ARTICLE_VIDEO',
    videoId: articleId,
    videoInfo: {},
    ...more,
  }) as FilmData
const answer = <T>(data: T, code = 200) => ({ code, message: '', data })

test.each([
  [1000, '评论 999+', '评论 1000'],
  [999, '评论 999', '评论 999'],
  [0, '评论', '评论 0'],
])('%i comments read "%s", and "%s" to who asks for them', async (commentCount, before, after) => {
  // Neither promise ever settles, so the count that is read below comes from the `commentCount`
  // prop.
  vi.spyOn($api, 'getCommentList').mockReturnValue(new Promise(() => {}))
  vi.spyOn($api, 'getVideoInfo').mockReturnValue(new Promise(() => {}))
  const { host } = await mount(() =>
    h(VideoPage, { content: film(1), videoId: 1, tabName: '简介', commentCount }),
  )
  const label = () => host.querySelectorAll('[role=tab]')[1]!.textContent!.trim()
  expect(label()).toBe(before)
  host.querySelector<HTMLElement>('.toolbar [aria-label=评论]')!.click()
  await vi.waitFor(() => expect(label()).toBe(after))
})

test('an episode that cannot be had leaves the film that plays, and can be tried again', async () => {
  const ask = vi.spyOn($api, 'getArticleInfoV2').mockResolvedValue(answer(film(1)))
  const cards = [1, 2].map((id) => ({ id, type: 'ARTICLE_VIDEO' }))
  const programme = vi.spyOn($api, 'getArticleLinkVideo')
  programme.mockResolvedValue(answer({ title: '长测', previewCardList: cards }))
  let page!: ReturnType<typeof useEpisodes>
  await mount({ setup: () => ((page = useEpisodes(film(1))), () => null) })
  await vi.waitFor(() => expect(page.episodes.value).toHaveLength(2))

  // Episode 0 is the film that already plays, so choosing it must ask for nothing.
  ask.mockClear()
  await page.play(0)
  expect(ask).not.toHaveBeenCalled()

  // Used up in this order: a rejected call, a 404 that carries a film all the same, and a 200
  // without `videoInfo`. Film 1 has to outlast the three of them.
  ask.mockRejectedValueOnce(new Error('offline'))
  ask.mockResolvedValueOnce(answer(film(2), 404))
  ask.mockResolvedValueOnce(answer(film(2, { videoInfo: null })))
  for (let time = 0; time < 3; time++) {
    await page.play(1)
    expect(page.film.value.articleId).toBe(1)
  }
  ask.mockResolvedValueOnce(answer(film(2)))
  await page.play(1)
  expect(page.film.value.articleId).toBe(2)
  // The list of episodes was fetched once, however many plays failed.
  expect(programme).toHaveBeenCalledTimes(1)
})
