import { expect, test } from 'vitest'
import { upload } from '@/platform/http'

const call = {
  method: 'POST',
  url: '/nowhere',
  form: { name: 'file', file: new File([new Uint8Array(3_000_000)], 'clip.mp4') },
  timeout: 5000,
}

test('an upload tells how far it has come and answers whatever the status', async () => {
  const steps: number[] = []
  const { status } = await upload(call, { onProgress: (percent) => steps.push(percent) })
  expect(status).toBe(404)
  expect(steps.at(-1)).toBe(100)
})

test('an upload can be aborted', async () => {
  const abort = new AbortController()
  const going = upload(call, { signal: abort.signal })
  abort.abort()
  await expect(going).rejects.toThrow()
})
