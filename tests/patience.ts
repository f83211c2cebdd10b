import { vi } from 'vitest'

// By itself it gives up after a second.
const { waitFor } = vi
vi.waitFor = (check, options) =>
  waitFor(check, {
    timeout: 20_000,
    ...(typeof options === 'number' ? { timeout: options } : options),
  })
