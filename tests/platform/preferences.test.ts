import { beforeEach, expect, test, vi } from 'vitest'

const { plain, safe } = vi.hoisted(() => ({
  plain: new Map<string, string>(),
  safe: new Map<string, string>(),
}))
vi.mock('@capacitor/core', () => ({ Capacitor: { isNativePlatform: () => true } }))
vi.mock('@capacitor/preferences', () => ({
  Preferences: {
    configure: async () => {},
    keys: async () => ({ keys: [...plain.keys()] }),
    get: async ({ key }: { key: string }) => ({ value: plain.get(key) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => plain.set(key, value),
    remove: async ({ key }: { key: string }) => plain.delete(key),
  },
}))
vi.mock('@aparajita/capacitor-secure-storage', () => ({
  KeychainAccess: {},
  SecureStorage: {
    setDefaultKeychainAccess: async () => {},
    getItem: async (key: string) => safe.get(key) ?? null,
    setItem: async (key: string, value: string) => safe.set(key, value),
    removeItem: async (key: string) => safe.delete(key),
  },
}))

const { erase, loadAll, write } = await import('@/platform/preferences')

beforeEach(() => {
  plain.clear()
  safe.clear()
})

test('logins lie in the safe place, and everything comes back', async () => {
  const values = { token: 't', tim_token: 's', LAST_AD_TIME: 5, userInfo: { openId: 'lin' } }
  for (const [key, value] of Object.entries(values)) await write(key, value)
  expect([...safe.keys()]).toEqual(['token', 'tim_token'])
  expect([...plain.keys()]).toEqual(['LAST_AD_TIME', 'userInfo'])
  plain.set('broken', '{')
  expect(await loadAll()).toEqual(values)
  await erase('token')
  expect(safe.has('token')).toBe(false)
})

test("a new installation doesn't take over the login of the one before", async () => {
  await write('token', 'old')
  expect(await loadAll()).toEqual({})
})
