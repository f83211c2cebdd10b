import { expect, test, vi } from 'vitest'
import { download } from '@/platform/files'

const get = vi.hoisted(() => vi.fn())
vi.mock('@capacitor/core', () => ({
  Capacitor: { isNativePlatform: () => true },
  CapacitorHttp: { get },
}))

test.each([
  ['text/plain', btoa('{"a":1}')],
  ['application/json', { a: 1 }],
])('a phone downloads %s as it is', async (type, data) => {
  get.mockResolvedValue({ status: 200, data, headers: { 'Content-Type': type } })
  const blob = await download('https://files.example/a')
  expect(blob.type).toBe(type)
  expect(await blob.text()).toBe('{"a":1}')
})
