import { vi } from 'vitest'

// By themselves they give up after a second.
const { waitFor, waitUntil } = vi
const patient = (options?: number | object) => ({
  timeout: 60_000,
  ...(typeof options === 'number' ? { timeout: options } : options),
})
vi.waitFor = (check, options) => waitFor(check, patient(options))
vi.waitUntil = (check, options) => waitUntil(check, patient(options))
