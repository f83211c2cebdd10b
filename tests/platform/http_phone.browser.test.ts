import { expect, test, vi } from 'vitest'
import { configureCertificates, request, upload } from '@/platform/http'

const { plugin, listeners } = vi.hoisted(() => {
  const listeners: ((progress: { id: number; percent: number }) => void)[] = []
  const plugin = {
    request: vi.fn(async ({ id }: { id: number }) => {
      for (const tell of listeners)
        [id - 1, id].forEach((call) => tell({ id: call, percent: call }))
      return { status: 200, text: '{}' }
    }),
    abort: vi.fn(),
    configureCertificates: vi.fn(),
    addListener: async (_: string, tell: (typeof listeners)[0]) => {
      listeners.push(tell)
      return { remove: () => listeners.splice(listeners.indexOf(tell), 1) }
    },
  }
  return { plugin, listeners }
})
vi.mock('@capacitor/core', () => ({
  Capacitor: { isNativePlatform: () => true },
  CapacitorHttp: {},
  registerPlugin: () => plugin,
}))

const { stored, Filesystem } = vi.hoisted(() => {
  const stored = new Map<string, string>()
  const add = async ({ path, data }: { path: string; data: string }) => {
    stored.set(path, (stored.get(path) ?? '') + atob(data))
    return { uri: `file:///cache/${path}` }
  }
  const deleteFile = async ({ path }: { path: string }) => void stored.delete(path)
  return { stored, Filesystem: { writeFile: add, appendFile: add, deleteFile } }
})
vi.mock('@capacitor/filesystem', () => ({ Filesystem, Directory: {} }))

const file = new File(['abc'], 'a.jpeg', { type: 'image/jpeg' })
const call = { method: 'POST', url: 'https://api.example/x', timeout: 60_000 }

test('a phone calls through its plug-in, which reads the copy of a large file', async () => {
  await request({ ...call, headers: { token: 't' }, body: '{"a":1}' })
  expect(plugin.request.mock.lastCall![0]).toMatchObject({
    headers: { token: 't' },
    body: '{"a":1}',
  })

  await request({ ...call, form: { name: 'file', file } })
  expect(plugin.request.mock.lastCall![0]).toMatchObject({
    form: {
      fields: {},
      file: { field: 'file', name: 'a.jpeg', type: 'image/jpeg', base64: 'YWJj' },
    },
  })

  const steps: number[] = []
  const text = 'a film '.repeat(1_500_000)
  const film = new File([text], 'a.mp4', { type: 'video/mp4' })
  const form = { name: 'file', file: film, fields: { key: 'k' } }
  let copy: [string, string] | undefined
  plugin.request.mockImplementationOnce(async (sent) => {
    copy = [...stored][0]
    return plugin.request(sent)
  })
  await upload({ ...call, form }, { onProgress: (percent) => steps.push(percent) })
  const { id, form: sent } = plugin.request.mock.lastCall![0] as any
  expect(sent).toEqual({
    fields: { key: 'k' },
    file: { field: 'file', name: 'a.mp4', type: 'video/mp4', path: `file:///cache/${copy![0]}` },
  })
  expect(copy![1] === text).toBe(true)
  await expect.poll(() => stored.size).toBe(0)
  expect(steps).toEqual([id])
  expect(listeners).toEqual([])
})

test('an upload that is left before it starts is not sent', async () => {
  plugin.request.mockClear()
  const leaving = new AbortController()
  const left = upload({ ...call, form: { name: 'file', file } }, { signal: leaving.signal })
  leaving.abort()
  await expect(left).rejects.toThrow()
  expect(plugin.request).not.toHaveBeenCalled()
})

test('certificates are pinned for their host', async () => {
  const pins = { host: 'api.example', server: ['data:cert/pem;base64,AA=='] }
  await configureCertificates(pins)
  expect(plugin.configureCertificates).toHaveBeenCalledWith(pins)
})
