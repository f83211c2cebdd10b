/*
 * Mounts the topic pages in a real DOM with the API replaced by spies, and drives them through
 * their buttons and fields. The spies stand in for the server, so a test decides what an answer
 * holds, whether it fails and when it comes. What the rider would see is then read back from the
 * host element, and the calls of the spies show how often the server was asked.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import MotoTopic from '@/pages/moto-circle/moto-topic.vue'
import TopicList from '@/pages/moto-circle/topic-list.vue'
import { goBack } from '@/runtime'
import { mount } from './mount'

const ok = { code: 200, message: '' }
const { motorCircle } = $openApi
const topic = (topicTagId: number, topicTagName: string) => ({ topicTagId, topicTagName })

beforeEach(() => {
  vi.restoreAllMocks()
  vi.spyOn($api, 'getBannerList').mockResolvedValue({ ...ok, data: [] })
})

const key = (host: Element, name: string) =>
  [...host.querySelectorAll('button')].find((button) => button.textContent!.includes(name))

test('a search finds topics, keeps them while it is closed, and ends with the text', async () => {
  const ask = vi.spyOn(motorCircle, 'getTopicList').mockImplementation(async ({ keyword }) => {
    return {
      ...ok,
      data: { dataList: keyword ? [topic(1, `${keyword}话题`)] : [topic(2, '头盔')] },
    }
  })
  const { host, page } = await mount(TopicList)
  // The search layer is looked up from the parent because it is drawn beside the host, not inside
  // it.
  const layer = () => host.parentElement!.querySelector('[role=search]')
  const open = async () => {
    key(host, '搜索')!.click()
    await vi.waitFor(() => expect(layer()).not.toBeNull())
    return layer()!.querySelector('input')!
  }
  const type = async (field: HTMLInputElement, text: string) => {
    field.value = text
    field.dispatchEvent(new Event('input'))
    await nextTick()
  }
  const confirm = (field: HTMLInputElement) => field.form!.requestSubmit()

  await type(await open(), '骑行')
  // Counted after typing and before the confirmation, so that loading the first list does not
  // matter: confirming must add exactly one request.
  const asked = ask.mock.calls.length
  confirm(layer()!.querySelector('input')!)
  await vi.waitFor(() => expect(layer()!.textContent).toContain('骑行话题'))
  expect(ask.mock.calls).toHaveLength(asked + 1)

  // Going back closes the layer alone. The page below stays, and the found topics are there at the
  // next opening although the field is empty again.
  goBack()
  await vi.waitFor(() => expect(layer()).toBeNull())
  expect(page.shown).toBe(true)
  const field = await open()
  await vi.waitFor(() => expect(field.value).toBe(''))
  expect(layer()!.textContent).toContain('骑行话题')

  await type(field, '骑')
  await type(field, '')
  await vi.waitFor(() => expect(layer()!.textContent).toContain('请输话题名称'))
  // Confirming an empty field closes the layer without a request, hence still `asked + 1` below.
  confirm(field)
  await vi.waitFor(() => expect(layer()).toBeNull())
  expect(ask.mock.calls).toHaveLength(asked + 1)
})

test('a topic that did not come is asked for again; the count is that of the chosen order', async () => {
  const details = vi
    .spyOn(motorCircle, 'getTopicTagDetails')
    .mockRejectedValueOnce(new Error('lost'))
    .mockResolvedValue({ ...ok, data: topic(7, 'A&B') })
  let answerLate = () => {}
  const late = new Promise<void>((resolve) => (answerLate = resolve))
  vi.spyOn(motorCircle, 'getTopicTagArticleList').mockImplementation(async ({ select }) => {
    // The answer for NORMAL is held back until `answerLate` runs, so it arrives after that of the
    // order chosen later.
    if (select === 'NORMAL') await late
    return { ...ok, data: { contentList: [], total: select === 'NORMAL' ? 3 : 5 } }
  })
  const { host } = await mount(MotoTopic, {}, { id: '7' })
  await vi.waitFor(() => expect(key(host, '点击重试')).toBeDefined())
  expect(key(host, '发动态')).toBeUndefined()
  key(host, '点击重试')!.click()
  await vi.waitFor(() => expect(key(host, '发动态')).toBeDefined())
  expect(details).toHaveBeenCalledTimes(2)

  key(host, '最热')!.click()
  await vi.waitFor(() => expect(host.textContent).toContain('全部 5 篇'))
  answerLate()
  // Gives the late total of 3 time to be drawn; without the wait the last check would pass before
  // a wrong count could show.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(host.textContent).toContain('全部 5 篇')
})
