import { expect, test, vi } from 'vitest'
import { watchAppState } from '@/platform/app_state'

type Listener = (event?: object) => void
const phone = vi.hoisted(() => ({
  launch: undefined as { url: string } | undefined,
  listeners: {} as Record<string, Listener>,
}))
vi.mock('@capacitor/core', () => ({
  Capacitor: { isNativePlatform: () => true, getPlatform: () => 'ios' },
  registerPlugin: () => ({}),
}))
vi.mock('@capacitor/app', () => ({
  App: {
    getLaunchUrl: async () => phone.launch,
    addListener: async (name: string, listener: Listener) => (phone.listeners[name] = listener),
  },
}))

async function start(url?: string) {
  const launched = vi.fn()
  phone.launch = url ? { url } : undefined
  await watchAppState({ shown() {}, hidden() {}, back() {}, launched, photosTaken() {} })
  return { launched, open: (link: string) => phone.listeners.appUrlOpen!({ url: link }) }
}

const link = `quorvel://open?args=${encodeURIComponent('{"articleId":1}')}`

test('a link that starts the app counts once, and again when it is tapped again', async () => {
  const { launched, open } = await start(link)
  open(link)
  expect(launched).toHaveBeenCalledExactlyOnceWith('{"articleId":1}')
  open(link)
  expect(launched).toHaveBeenCalledTimes(2)

  const silent = await start(link)
  phone.listeners.pause!()
  silent.open(link)
  expect(silent.launched).toHaveBeenCalledTimes(2)
})

test('no link keeps the app from starting', async () => {
  const { launched, open } = await start('quorvel://a b^?args=x')
  expect(launched).toHaveBeenLastCalledWith('x')
  open('quorvel://[')
  expect(launched).toHaveBeenLastCalledWith('')
})
