/*
 * Runs the clipboard check four times over one share code and counts the requests: 500 and 406
 * leave the code open, the first 402 settles it, so the fourth check asks nothing.
 */
import { expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import { checkClipboard } from '@/common/start/outside'

vi.mock('@/platform/clipboard', () => ({
  readClipboard: async () => '#Ab12Cd34#',
  writeClipboard: vi.fn(),
}))

test('a share code is asked for again until the server has refused it', async () => {
  const ask = vi.spyOn($openApi.motorLottery, 'getPassshareInfo')
  for (const code of [500, 406, 402, 402]) {
    ask.mockResolvedValue({ code, message: '', data: undefined as never })
    await checkClipboard()
  }
  expect(ask).toHaveBeenCalledTimes(3)
})
