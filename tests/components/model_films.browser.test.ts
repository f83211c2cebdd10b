/*
 * Checks the pages and parts that list films and engine sounds, and the menu of an article. The
 * lists come from spies and the request for the film itself never answers, so what is compared is
 * the marked entry, the tabs and the requests sent. Positions matter throughout: a query may name
 * a film by its place or by its id, and a place counts among all films, not within one class.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import ArticleOperatePopup from '@/components/article/article-operate-popup.vue'
import VideoManual from '@/components/moto-lib/media/video-manual.vue'
import ModelEngineSound from '@/pages/moto-lib/model-engine-sound.vue'
import ModelManualVideo from '@/pages/moto-lib/model-manual-video.vue'
import ModelRepository from '@/pages/moto-lib/model-repository.vue'
import { topPage } from '@/runtime'
import { mount } from './mount'

// Left pending, so no test depends on a film that really plays.
beforeEach(() => void vi.spyOn($api, 'getVideoInfo').mockReturnValue(new Promise(() => {})))
afterEach(() => void vi.restoreAllMocks())
const ok = (data: any): any => ({ code: 200, data, message: '' })
const text = (host: Element, selector: string) =>
  [...host.querySelectorAll(selector)].map((found) => found.textContent!.trim())

/**
 * The outer videoId (70 and up) and the one in videoInfo (90 and up) differ, so a test shows which
 * of them the query means. The comment counts are 0, 600, 1200 and 1800.
 */
const films = [1, 3, 1, 3].map((type, i) => ({
  articleId: 50 + i,
  type,
  title: `片${i}`,
  videoId: 70 + i,
  commentCount: i * 600,
  videoInfo: { videoId: 90 + i, time: '00:10' },
}))

// An id wins over a place: 71 is the second film although place 2 is given. An unknown id, or
// place 4 where the last is 3, must show the loss and not fall back to the first film.
test.each([
  [{}, '片0'],
  [{ switchVideoIndex: '0' }, '片0'],
  [{ switchVideoIndex: '2' }, '片2'],
  [{ switchVideoIndex: '2', videoId: '71' }, '片1'],
  [{ videoId: '5' }, ''],
  [{ switchVideoIndex: '4' }, ''],
])('the manual opened with %j shows "%s"', async (query, title) => {
  vi.spyOn($api, 'getVideoManual').mockResolvedValue(ok(films))
  const { host } = await mount(ModelManualVideo, {}, { modelId: '7', ...query })
  if (!title) {
    await expect.poll(() => host.textContent).toContain('骑太快了 内容丢了')
    // The page without a film still needs its way back.
    expect(host.querySelector('[aria-label=返回]')).toBeTruthy()
    return
  }
  await expect.poll(() => text(host, '[aria-current=true] .title')).toEqual([title])
  host.querySelectorAll<HTMLElement>('[aria-current]')[2]!.click()
  // The third film has 1200 comments, which are shown as 999+.
  await expect.poll(() => host.textContent).toContain('评论 999+')
  expect(text(host, '[aria-current=true] .title')).toEqual(['片2'])
})

test('the recording that plays is marked, whatever was tapped', async () => {
  const videoList = [1, 2, 3].map((id) => ({ id, title: `声${id}` }))
  const sound = (articleId: number) =>
    ok({ articleId, articleType: 'ENGINE_SOUND', videoId: articleId, videoList })
  let answerLate = (_: any) => {}
  // The answers in order: the first sound, a refusal, one held back, and the third sound.
  const call = vi
    .spyOn($api, 'getMotorEngineSound')
    .mockResolvedValueOnce(sound(1))
    .mockResolvedValueOnce({ code: 500 } as any)
    .mockImplementationOnce(() => new Promise((done) => (answerLate = done)))
    .mockResolvedValueOnce(sound(3))
  const { host } = await mount(ModelEngineSound, {}, { modelId: '7' })
  const marked = () => text(host, '[aria-current=true] .title')
  const tap = (place: number) =>
    host.querySelectorAll<HTMLElement>('[aria-current]')[place]!.click()
  await expect.poll(marked).toEqual(['声1'])
  tap(1)
  await vi.waitFor(() => expect(call).toHaveBeenCalledTimes(2))
  // The refused tap leaves the mark on the recording that still plays.
  expect(marked()).toEqual(['声1'])
  tap(1)
  tap(2)
  await expect.poll(marked).toEqual(['声3'])
  // The answer to the older tap comes last and must not take the mark from the sound chosen after
  // it.
  answerLate(sound(2))
  await nextTick()
  expect(marked()).toEqual(['声3'])
  expect(call.mock.calls.map(([{ soundId }]) => soundId)).toEqual([0, 2, 2, 3])
})

test('a film of one class opens by its place among all', async () => {
  vi.spyOn($api, 'getVideoManual').mockResolvedValue(ok(films))
  const { host } = await mount(VideoManual, { modelId: 7, kinds: ['介绍', '检查', '使用'] })
  // Kinds are numbered from 1, and no film has type 2, so its chip is left out.
  await expect.poll(() => text(host, '.chip')).toEqual(['全部', '介绍', '使用'])
  host.querySelectorAll<HTMLElement>('[role=tab]')[2]!.click()
  // Panels that are not shown are inert, so their buttons don't count here.
  const shown = () => host.querySelectorAll<HTMLElement>('.panel:not([inert]) .film button')
  await expect.poll(() => shown().length).toBe(2)
  shown()[1]!.click()
  // The second film of this class is the fourth of all, hence place 3 and not 1.
  await expect.poll(() => topPage()?.query.switchVideoIndex).toBe('3')
})

// An electric model has no sound tab, so the wish to jump there is ignored and the manual opens.
test.each([
  [{}, ['视频说明书', '排气声浪'], 0],
  [{ IsJumpEngineSound: 'true' }, ['视频说明书', '排气声浪'], 1],
  [{ energyType: 'ELECTRIC', IsJumpEngineSound: 'true' }, ['视频说明书'], 0],
])('opened with %j there are the tabs %j', async (query, tabs, current) => {
  const manual = vi.spyOn($api, 'getVideoManual').mockResolvedValue(ok([]))
  const sound = vi.spyOn($api, 'getMotorEngineSound').mockResolvedValue(ok({ videoList: [] }))
  vi.spyOn($openApi.motorLib, 'getMotorModelManual').mockResolvedValue(ok({ manualUrl: '' }))
  const { host } = await mount(ModelRepository, {}, { modelId: '7', ...query })
  await expect.poll(() => host.textContent).toContain('暂无内容')
  expect(text(host, '[role=tab]')).toEqual(tabs)
  // The open tab alone loads its content; the other request is not sent until then.
  expect([manual, sound].map(({ mock }) => mock.calls.length)).toEqual(current ? [0, 1] : [1, 0])
})

test("a content that turns out to be the rider's own can be edited from then on", async () => {
  const props = reactive({ isShare: false, isSelfPub: false, articleType: 'CIRCLE', articleId: 3 })
  let popup: any
  const Host = {
    // The render function reads the reactive props, so a change renders the popup again while it
    // is open.
    render: () => h(ArticleOperatePopup, { ...props, ref: (it: any) => (popup = it) }),
  }
  await mount(Host)
  popup.openAction()
  const keys = () => text(document.body, '.van-popup button').map((key) => key.slice(-2))
  await expect.poll(keys).toEqual(['举报', '取消'])
  props.isSelfPub = true
  await expect.poll(keys).toEqual(['举报', '编辑', '取消'])
  props.isSelfPub = false
  // Gives the change time to arrive; once editing was offered, a later false doesn't take it away.
  await nextTick()
  expect(keys()).toEqual(['举报', '编辑', '取消'])
})
