/*
 * Tests what useAction does around a request that a tap begins: refusing a second tap, showing
 * that the key is busy, ending when the rider leaves, and telling failures. begin mounts a page
 * with one key and hands out the means to answer or lose each call by hand, so a test can let the
 * rider act while the request is open. Two spies tell the outcomes apart: `told` hears that the
 * server has confirmed, `done` runs only if the action itself went on.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { CallFailure } from '@/api/client'
import { whenConfirmed, useAction } from '@/common/asking/action'
import PagePopup from '@/components/base/page-popup.vue'
import { on, openPage, showModal, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import type { Answer } from '@/types/envelope'
import { mount } from './mount'

const toast = () => feedback.toast?.text ?? ''
let place = 0
/** A page whose key asks a server that answers when it is told to. */
async function begin(
  options: { aside?: boolean; text?: string; whenLeft?: () => string } = {},
  inSheet = false,
) {
  // One entry is added here and in `lose` for each call, so the length also counts the requests.
  const answers: ((code: number) => void)[] = []
  const lose: (() => void)[] = []
  const done = vi.fn()
  const told = vi.fn()
  const show = ref(true)
  const call = () =>
    new Promise<Answer<string>>((resolve, reject) => {
      answers.push((code) => resolve({ code, message: 'why not', data: 'data' }))
      lose.push(() => reject(new CallFailure('lost')))
    })
  const { page, host } = await mount({
    setup() {
      // whenConfirmed wraps the call inside ask, so `told` hangs on the server's answer alone,
      // while `done` needs ask to return.
      const act = useAction(
        async ({ ask }) => done(await ask(whenConfirmed(call(), told))),
        options,
      )
      const key = () => h('button', { class: 'key', onClick: () => void act() }, 'go')
      return () =>
        inSheet
          ? h(
              PagePopup,
              { show: show.value, 'onUpdate:show': (open: boolean) => (show.value = open) },
              key,
            )
          : key()
    },
  })
  const key = () => host.querySelector<HTMLElement>('.key')!
  // A sheet may draw its content later than the page, so the key is waited for.
  await expect.poll(key).not.toBeNull()
  // Each a finger's breadth from the last, or the app takes it for the second tap of two.
  const tap = () =>
    key().dispatchEvent(
      new MouseEvent('click', { bubbles: true, detail: 1, clientX: (place += 50) }),
    )
  return { page, host, show, key, tap, answers, lose, done, told }
}

test('a second tap begins nothing, and the key shows that the first was felt', async () => {
  const { page, key, tap, answers, done } = await begin()
  tap()
  await expect.poll(() => key().ariaBusy).toBe('true')
  tap()
  // One request, and one wait that holds the page; the second tap added to neither.
  expect([answers.length, page.waits.length]).toEqual([1, 1])
  answers[0]!(200)
  await expect.poll(() => done.mock.calls).toEqual([['data']])
  expect([key().ariaBusy, page.waits.length]).toEqual([null, 0])
  tap()
  // Once the first round is over, the key works again.
  expect(answers.length).toBe(2)
})

// Closing the page, closing the sheet around the key and opening another page on top all have to
// end the action, even though the request itself goes on.
test.each([
  ['page', false, ({ page }: any) => page.close()],
  ['sheet', true, ({ show }: any) => (show.value = false)],
  ['page for another', false, () => openPage('pages/common/setting/about')],
])('what a tap began ends when the rider leaves the %s', async (_, inSheet, leave) => {
  const began = await begin({}, inSheet)
  began.tap()
  await expect.poll(() => began.page.waits.length).toBe(1)
  await leave(began)
  await expect.poll(() => began.page.waits.length).toBe(0)
  began.answers[0]!(200)
  // What the server has confirmed holds all the same.
  await expect.poll(() => began.told.mock.calls.length).toBe(1)
  expect(began.done).not.toHaveBeenCalled()
})

test('a question that the rider closes again ends nothing, and his field stays closed meanwhile', async () => {
  const { page, host, tap, answers, done } = await begin({ text: '保存中' })
  const field = host.appendChild(document.createElement('input'))
  field.focus()
  void showModal({ title: 'leave?' }, page)
  tap()
  await expect.poll(() => page.waits.length).toBe(1)
  // The wait takes the focus from the field, which closes the keyboard.
  expect(document.activeElement).not.toBe(field)
  const touch = new MouseEvent('mousedown', { bubbles: true, cancelable: true })
  // dispatchEvent gives false when a listener has prevented the default, so a touch can't put the
  // focus back into the field.
  expect(field.dispatchEvent(touch)).toBe(false)
  // The handler added last is the one that going back would use. The action must survive it, as
  // the answer still has to reach `done`.
  page.backHandlers.at(-1)!.handle()
  answers[0]!(200)
  await expect.poll(() => done.mock.calls).toEqual([['data']])
})

// A success after leaving needs no words. A refusal and a lost call both give the text of whenLeft
// instead of their usual message, since the page with his text is gone.
test.each([
  [200, ''],
  [500, 'look there'],
  ['lost', 'look there'],
])('who has left is told where his text is only if it failed: %s', async (end, notice) => {
  feedback.toast = undefined
  const { page, tap, answers, lose } = await begin({ whenLeft: () => 'look there' })
  tap()
  await expect.poll(() => answers.length).toBe(1)
  page.close()
  // Lets Vue take the page down first, so that the answer finds a rider who has left.
  await nextTick()
  if (end === 'lost') lose[0]!()
  else answers[0]!(Number(end))
  // Gives the pending promises time to finish. Polling would prove nothing for the empty notice,
  // which is there from the beginning.
  await new Promise((resolve) => setTimeout(resolve))
  expect(toast()).toBe(notice)
})

test('what is done aside lets the rider go on', async () => {
  const { page, tap, answers, done } = await begin({ aside: true })
  tap()
  await expect.poll(() => answers.length).toBe(1)
  // Work done aside puts no wait on the page, so opening another page neither is held up nor ends
  // it, and `done` still runs.
  expect(page.waits).toEqual([])
  await openPage('pages/common/setting/about')
  expect(topPage()).not.toBe(page)
  answers[0]!(200)
  await expect.poll(() => done.mock.calls.length).toBe(1)
})

// A refusal shows the message of the server, a lost call the app's own words about the network.
// Afterwards the key must be free for another attempt.
test.each([
  ['refused', ({ answers }: any) => answers[0](500), 'why not'],
  ['lost', ({ lose }: any) => lose[0](), '网络连接失败'],
])('a call that is %s is told once, and nothing follows', async (_, fail, text) => {
  const began = await begin()
  feedback.toast = undefined
  began.tap()
  await expect.poll(() => began.answers.length).toBe(1)
  fail(began)
  await expect.poll(() => feedback.toast?.text).toBe(text)
  expect(began.done).not.toHaveBeenCalled()
  began.tap()
  expect(began.answers.length).toBe(2)
})

// After a lost or incomplete answer the server may have made the change, so the screen may be out
// of date. A refusal with 500 changed nothing and needs no renewal.
test.each([
  ['is lost', ({ lose }: any) => lose[0](), 1],
  ['did not come whole', ({ answers }: any) => answers[0](0), 1],
  ['is a refusal', ({ answers }: any) => answers[0](500), 0],
])('what the screen shows is asked for again when the answer %s', async (_, fail, times) => {
  const renew = vi.fn()
  // Taken off after each row, or this listener would stay on through the rows that follow.
  onTestFinished(on('screenOutdated', renew))
  const began = await begin()
  began.tap()
  await expect.poll(() => began.answers.length).toBe(1)
  fail(began)
  // The key is free once the action has ended, so a count of 0 then really means that no renewal
  // was asked for.
  await expect.poll(() => began.key().ariaBusy).toBeNull()
  expect(renew).toHaveBeenCalledTimes(times)
})
