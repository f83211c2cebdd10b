import { expect, test, vi } from 'vitest'
import { pushChannelRegisterInit } from '@/common/pushChannelRegister'
import { device } from '@/platform/info'
import { pushChannelRegister } from '@/platform/push'

vi.mock('@/platform/push', () => ({ pushChannelRegister: vi.fn(async () => {}) }))

test.each([
  ['oppo', ['message', 'push-system', 'push-article ']],
  ['OPPO', []],
  ['huawei', []],
])('a phone by %s gets the channels %j', (brand, channels) => {
  vi.mocked(pushChannelRegister).mockClear()
  device.brand = brand
  pushChannelRegisterInit()
  const made = vi.mocked(pushChannelRegister).mock.calls.map(([channel]) => channel)
  expect(made.map(({ channelId }) => channelId)).toEqual(channels)
})
