/*
 * Checks how useAnswer and useChoice behave when a call is refused, lost or renewed. Each case
 * hands in its own ask function and switches its result through a local variable or a mock. A
 * second call is then set off by an event, a retry, a component that is shown again or a new day.
 * useAnswer starts its call by itself, so the cases poll its refs with vi.waitFor, while the load
 * and turnTo of useChoice can be awaited. Some cases mount components, because being shown again
 * is what sets off the second call there.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { useAnswer, useChoice } from '@/common/asking/answer'
import { noticeNewDay } from '@/common/asking/second_chance'
import MotoAnswer from '@/components/base/moto-answer.vue'
import PagePopup from '@/components/base/page-popup.vue'
import MotoPanel from '@/components/moto-list/moto-panel.vue'
import { emit } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import type { Answer } from '@/types/envelope'
import { mount } from '../components/mount'

/**
 * The cast lets a refusal such as answer(500) go without data.
 */
const answer = (code: number, data?: string) => ({ code, message: '', data }) as Answer<string>

test.each([
  ['refused', async () => answer(500)],
  ['lost', () => Promise.reject(new Error('lost'))],
  // None that can be read has come.
  ['lost', async () => answer(0)],
])('a page without content knows that its call was %s', async (failure, ask) => {
  const alone = useAnswer<string>(ask)
  await vi.waitFor(() => expect(alone.failed.value).toBe(failure))
  // Unlike useAnswer, useChoice asks only when load is called, and a failed load resolves to false
  // instead of rejecting.
  const choice = useChoice<[number], string>(ask)
  expect(await choice.load(1)).toBe(false)
  expect(choice.failed.value).toBe(failure)
})

test('what was refused to a guest comes once he has logged in', async () => {
  let code = 406
  const { data, failed } = useAnswer(async () => answer(code, 'mine'))
  await vi.waitFor(() => expect(failed.value).toBe('refused'))
  // The code is read at each call, so it has to change before the login is announced, or the
  // second call would be refused too.
  code = 200
  emit('login')
  await vi.waitFor(() => expect(data.value).toBe('mine'))
})

test('a refused choice leaves what stood, and says so', async () => {
  const choice = useChoice(async (id: number) => (id === 1 ? answer(200, 'one') : answer(500)))
  await choice.load(1)
  await choice.load(2)
  // As data is already on show, failed stays undefined and only the toast tells of the refusal.
  expect([choice.data.value, choice.failed.value]).toEqual(['one', undefined])
  expect(feedback.toast?.text).toBe('加载失败')
})

test('another try that succeeds brings what else was lost', async () => {
  let isLost = true
  const ask = async () => (isLost ? Promise.reject(new Error('lost')) : answer(200, 'here'))
  const [one, two] = [useAnswer(ask), useAnswer(ask)]
  await vi.waitFor(() => expect([one.failed.value, two.failed.value]).toEqual(['lost', 'lost']))
  isLost = false
  // Only the first is reloaded; its success has to make the second repeat its own call.
  await one.reload()
  await vi.waitFor(() => expect(two.data.value).toBe('here'))
})

test.each([
  ['within it', true],
  ['by the page around', false],
])('what was lost in a pop-up, asked for %s, comes when it opens again', async (_, isWithin) => {
  // The rejection is used up by the first call, and each later one answers 'here'.
  const ask = vi.fn(async () => answer(200, 'here')).mockRejectedValueOnce(new Error('lost'))
  const show = ref(true)
  const popup = (text: () => unknown) =>
    h(PagePopup, { show: show.value, 'onUpdate:show': (open) => (show.value = open) }, text)
  const Shown = {
    setup() {
      const asked = useAnswer(ask)
      const text = () => h(MotoAnswer, { of: asked }, ({ data }: { data: unknown }) => data)
      // Within, the pop-up is put around Shown at the mount, so useAnswer runs inside it.
      // Otherwise Shown draws the pop-up itself and its setup runs outside, where it isn't part of
      // what closes and opens.
      return isWithin ? text : () => popup(text)
    },
  }
  const { host } = await mount(() => (isWithin ? popup(() => h(Shown)) : h(Shown)))
  await expect.poll(() => host.textContent).toContain('网络连接失败')
  show.value = false
  await nextTick()
  // Closing must not ask again, so the second call counted below comes from the opening.
  expect(ask).toHaveBeenCalledOnce()
  show.value = true
  await expect.poll(() => host.textContent).toContain('here')
  expect(ask).toHaveBeenCalledTimes(2)
})

test('what was lost while another panel was in front comes with its own', async () => {
  const ask = vi.fn(async () => answer(200, 'here')).mockRejectedValueOnce(new Error('lost'))
  const Shown = {
    setup() {
      const { data } = useAnswer(ask)
      return () => data.value
    },
  }
  const active = ref(false)
  const { host } = await mount(() => h(MotoPanel, { active: active.value }, () => h(Shown)))
  // The content of an inactive panel is mounted all the same, so the first call is made and lost
  // before the panel comes to the front.
  await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce())
  active.value = true
  await vi.waitFor(() => expect(host.textContent).toContain('here'))
})

test('data that follows something else never outlives it, and comes when the line is back', async () => {
  let isLost = false
  const film = useChoice(async (id: number) =>
    isLost ? Promise.reject(new Error('lost')) : answer(200, `film ${id}`),
  )
  await film.turnTo(1)
  isLost = true
  await film.turnTo(2)
  // Where load would keep the former data, turnTo drops it: 'film 1' must not stand under choice
  // 2, even though nothing has come for 2.
  expect([film.data.value, film.failed.value]).toEqual([undefined, 'lost'])
  isLost = false
  // The retry takes no argument and repeats the last choice, hence 'film 2'.
  await film.retry()
  await vi.waitFor(() => expect(film.data.value).toBe('film 2'))
})

test('what was refused is not chosen later: the former choice is what is renewed', async () => {
  const ask = vi.fn(async (id: number) => (id === 2 ? answer(500) : answer(200, `${id}`)))
  const version = useChoice(ask)
  await version.load(1)
  await version.load(2)
  // The choice is kept as the list of arguments, and the refused [2] doesn't replace [1].
  expect(version.choice.value).toEqual([1])
  emit('screenOutdated')
  await vi.waitFor(() => expect(ask.mock.calls).toEqual([[1], [2], [1]]))
})

test('a renewal that is lost with the answer before it comes by itself', async () => {
  let isLineDead = false
  let stored = 'old'
  const shown = useChoice(async () =>
    isLineDead ? Promise.reject(new Error()) : answer(200, stored),
  )
  await shown.load()
  isLineDead = true
  stored = 'new'
  emit('screenOutdated')
  // The line stays dead until nothing is loading, so that the renewal is meant to fail before it
  // can succeed.
  await vi.waitFor(() => expect(shown.isLoading.value).toBe(false))
  isLineDead = false
  // Neither an event nor a retry follows, so the repeat has to start by itself; the limit is
  // raised to 3000 ms to leave it time.
  await vi.waitFor(() => expect(shown.data.value).toBe('new'), 3000)
})

test('what was loaded another day is loaded again when the app comes back', async () => {
  let signed = 'signed'
  const today = useAnswer(async () => answer(200, signed))
  await vi.waitFor(() => expect(today.data.value).toBe('signed'))
  signed = 'open'
  // On the day of loading this notice must not ask again, which the check of isLoading below
  // confirms.
  noticeNewDay()
  // Only Date is faked and set one day ahead, so real timers keep running for the wait at the end.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 86_400_000 })
  onTestFinished(() => void vi.useRealTimers())
  expect(today.isLoading.value).toBe(false)
  noticeNewDay()
  await vi.waitFor(() => expect(today.data.value).toBe('open'))
})
