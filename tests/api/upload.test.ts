/*
 * Follows a video through its two steps with both transports mocked: `request` fetches a policy
 * for the file, then `upload` sends the file with that policy. The remaining tests let either step
 * fail or abort, and expect undefined instead of a rejection.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { uploadVideo } from '@/api/upload'
import { request, upload } from '@/platform/http'
import { emit } from '@/runtime'
import { feedback } from '@/runtime/feedback'

vi.mock('@/platform/http', () => ({ request: vi.fn(), upload: vi.fn() }))

const policy = { policy: 'p', signature: 's', key: 'k', ossAccessKeyId: 'id', callback: 'c' }
const file = new File(['0123456789'], 'clip.mp4', { type: 'video/mp4' })

beforeEach(() => {
  // Removes the implementations too, so the policy has to be set up again for each test.
  vi.resetAllMocks()
  emit('logout')
  vi.mocked(request).mockResolvedValue({
    status: 200,
    text: JSON.stringify({ code: 200, data: policy }),
  })
})

test('a video goes to the object store with the policy made for it', async () => {
  vi.mocked(upload).mockResolvedValue({
    status: 200,
    text: '{"code":200,"imageUrl":"/cover.jpg","videoId":31}',
  })
  expect(await uploadVideo(file)).toEqual({ imageUrl: '/cover.jpg', videoId: 31 })

  const asked = new URLSearchParams(vi.mocked(request).mock.lastCall![0].url.split('?')[1])
  // The query describes the file itself: the MD5 of its ten digits, its size of 10 bytes and its
  // name.
  expect(Object.fromEntries(asked)).toEqual({
    fileMD5: '781e5e245d69b566979b86e28d23f2c7',
    fileSize: '10',
    fileName: 'clip.mp4',
  })
  const { form, headers } = vi.mocked(upload).mock.lastCall![0]
  // Comparing entries instead of an object also fixes the order of the fields.
  expect(Object.entries(form!.fields!)).toEqual([
    ['success_action_status', '200'],
    ['policy', 'p'],
    ['signature', 's'],
    ['key', 'k'],
    ['OSSAccessKeyId', 'id'],
    ['callback', 'c'],
  ])
  expect(headers).toBe(undefined)
})

// Status 0 stands for an upload that throws; the other rows return an answer that gives no usable
// video.
test.each([
  ['the server refuses it', 200, '{"code":402}'],
  ['the answer names no video', 200, '{"code":200}'],
  ['the store refuses it', 403, '<Error/>'],
  ['the answer is empty', 200, ''],
  ['no answer comes', 0, ''],
])('the upload ends when %s', async (_, status, text) => {
  vi.mocked(upload).mockImplementation(async () => {
    if (!status) throw new Error('gone')
    return { status, text }
  })
  expect(await uploadVideo(file)).toBe(undefined)
  expect(feedback.toast?.text).toBe('视频上传失败，请重新上传')
})

test('a video that the server refuses ends with its reason', async () => {
  const refusal = JSON.stringify({ code: 500, message: '今天已经上传了十个视频' })
  vi.mocked(request).mockResolvedValue({ status: 200, text: refusal })
  expect(await uploadVideo(file)).toBe(undefined)
  // The refusal comes with the policy, and its own message is shown instead of the general one
  // about a failed upload.
  expect(feedback.toast?.text).toBe('今天已经上传了十个视频')
})

test('an aborted upload sends nothing further', async () => {
  const abort = new AbortController()
  const going = uploadVideo(file, { signal: abort.signal })
  // `uploadVideo` has run no further than its first await, so the signal must be heeded after that
  // and before the policy is asked for.
  abort.abort()
  expect(await going).toBe(undefined)
  expect(request).not.toHaveBeenCalled()
})
