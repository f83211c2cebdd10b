import { expect, test, vi } from 'vitest'
import { useAnswer, useChoice } from '@/common/answer'
import { emit } from '@/runtime'
import type { Answer } from '@/types/envelope'

const answer = (code: number, data?: string) => ({ code, message: '', data }) as Answer<string>

test.each([
  ['refused', async () => answer(500)],
  ['lost', () => Promise.reject(new Error('lost'))],
])('a page without content knows that its call was %s', async (failure, ask) => {
  const alone = useAnswer<string>(ask)
  await vi.waitFor(() => expect(alone.failed.value).toBe(failure))
  const choice = useChoice<[number], string>(ask)
  expect(await choice.load(1)).toBe(false)
  expect(choice.failed.value).toBe(failure)
})

test('what was refused to a guest comes once he has logged in', async () => {
  let code = 406
  const { data, failed } = useAnswer(async () => answer(code, 'mine'))
  await vi.waitFor(() => expect(failed.value).toBe('refused'))
  code = 200
  emit('login')
  await vi.waitFor(() => expect(data.value).toBe('mine'))
})

test('a refused choice leaves what stood', async () => {
  const choice = useChoice(async (id: number) => (id === 1 ? answer(200, 'one') : answer(500)))
  await choice.load(1)
  await choice.load(2)
  expect([choice.data.value, choice.failed.value]).toEqual(['one', undefined])
})

test('another try that succeeds brings what else was lost', async () => {
  let isLost = true
  const ask = async () => (isLost ? Promise.reject(new Error('lost')) : answer(200, 'here'))
  const [one, two] = [useAnswer(ask), useAnswer(ask)]
  await vi.waitFor(() => expect([one.failed.value, two.failed.value]).toEqual(['lost', 'lost']))
  isLost = false
  await one.reload()
  await vi.waitFor(() => expect(two.data.value).toBe('here'))
})
