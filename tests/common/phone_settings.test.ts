import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => vi.unstubAllEnvs())

async function missing(environment: Record<string, string>) {
  for (const [name, value] of Object.entries(environment)) vi.stubEnv(name, value)
  vi.resetModules()
  return (await import('@/settings')).missing
}

test('only a build for phones must be told where everything lies, be it nowhere', async () => {
  expect(await missing({})).toEqual([])
  const names = await missing({ VITE_API_HOST: 'api.example', VITE_MESSAGING_APP: '' })
  expect(names).toContain('VITE_MAP_TILES')
  expect(names).not.toContain('VITE_MESSAGING_APP')
})
