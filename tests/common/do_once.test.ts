/*
 * Checks that doOnce doesn't blindly repeat a call whose answer was lost: the next send first
 * looks whether the former one arrived.
 */
import { expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { known } from '@/common/asking/answer'
import { doOnce } from '@/common/asking/do_once'

const refusal = { code: 500, message: '已评价', data: undefined }

// The columns after the name are the second text, whether the first arrived, the next answer and
// the number of calls. The same text that arrived isn't sent again, so it counts 1. A changed text
// is sent; if that is refused, isFormer tells that the former one stands.
test.each([
  ['arrived', '一', true, refusal, 1, known({ isFormer: false })],
  ['arrived, and was changed since', '二', true, refusal, 2, known({ isFormer: true })],
  ['arrived, and takes the change', '二', true, known(undefined), 2, known({ isFormer: false })],
  ['did not arrive', '一', false, known(undefined), 2, known({ isFormer: false })],
  ['did not arrive, and is refused now', '一', false, refusal, 2, refusal],
])('what was sent without an answer %s', async (_, text, hasArrived, next, sent, answer) => {
  const act = vi.fn(async (_text: string) => next as typeof refusal)
  // The first call is lost and the look after it finds nothing, so the first send rejects.
  act.mockRejectedValueOnce(new CallFailure('lost'))
  // Its first look is lost as well.
  const isDone = vi.fn(async () => hasArrived).mockResolvedValueOnce(false)
  const send = doOnce(act, isDone)
  await expect(send('一')).rejects.toThrow('lost')
  expect(await send(text)).toEqual(answer)
  expect(act).toHaveBeenCalledTimes(sent)
})
