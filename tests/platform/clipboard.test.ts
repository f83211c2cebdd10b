import { expect, test, vi } from 'vitest'
import { readClipboard } from '@/platform/clipboard'

const phone = vi.hoisted(() => ({ count: 7, text: 'a', looks: 0 }))
vi.mock('@/platform/shell', () => ({ isPhone: true }))
vi.mock('@/platform/info', () => ({ device: { platform: 'ios' } }))
vi.mock('@capacitor/core', () => ({
  registerPlugin: () => ({ changeCount: async () => ({ count: phone.count }) }),
}))
vi.mock('@capacitor/clipboard', () => ({
  Clipboard: {
    async read() {
      phone.looks++
      if (!phone.text) throw new Error('empty')
      return { value: phone.text }
    },
  },
}))

test('an iPhone is asked once for each thing that was copied', async () => {
  expect(await Promise.all([readClipboard(), readClipboard()])).toEqual(['a', 'a'])
  Object.assign(phone, { count: 8, text: '' })
  expect([await readClipboard(), await readClipboard()]).toEqual(['', ''])
  expect(phone.looks).toBe(2)
})
