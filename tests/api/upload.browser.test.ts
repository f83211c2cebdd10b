/*
 * Sends real pictures through the upload in a browser and looks at the files that would have
 * reached the server. Calls to `/api/` are caught, their file is put into `uploads`, and `stored`
 * makes the answer; other addresses go to the real `fetch`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { uploadFilePromise } from '@/api/upload'
import { emit } from '@/runtime'
import { feedback, hideToast } from '@/runtime/feedback'

const answer = (body: unknown, status = 200) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status })

/**
 * Taken before the spy is set, since calling `fetch` inside the stub would lead back into it. Blob
 * addresses are loaded this way.
 */
const real = globalThis.fetch
const uploads: File[] = []
let stored: () => Response

beforeEach(() => {
  emit('logout')
  uploads.length = 0
  stored = () => answer({ code: 200, data: { url: '/media/1.jpeg' } })
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    if (!String(url).startsWith('/api/')) return real(url, init)
    uploads.push((init!.body as FormData).get('file') as File)
    return stored()
  })
})

/** A JPEG, red on its left half, that asks to be shown turned to the right when `turned`. */
async function photo(width: number, height: number, turned = false) {
  const canvas = new OffscreenCanvas(width, height)
  const paper = canvas.getContext('2d')!
  paper.fillStyle = '#00f'
  paper.fillRect(0, 0, width, height)
  paper.fillStyle = '#f00'
  paper.fillRect(0, 0, width / 2, height)
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg' })
  if (!turned) return jpeg
  const exif =
    'ffe10022457869660000' + '4d4d002a00000008' + '0001' + '011200030000000100060000' + '00000000'
  const bytes = Uint8Array.from(exif.match(/../g)!, (hex) => parseInt(hex, 16))
  // A JPEG begins with a two-byte start marker, so the extra segment goes in right behind it.
  return new Blob([jpeg.slice(0, 2), bytes, jpeg.slice(2)], { type: 'image/jpeg' })
}

// The first two are halved and the small one is left alone. The screenshot shrinks by 1200/1440,
// and 16,000 × 5/6 = 13,333.3 becomes 13,333.
test.each([
  ['wide', 4096, 1024, 2048, 512],
  ['high', 2880, 4000, 1440, 2000],
  ['small', 300, 200, 300, 200],
  ['a long screenshot', 1440, 16_000, 1200, 13_333],
])('pictures travel at the size they need: %s', async (_, width, height, toWidth, toHeight) => {
  expect(await uploadFilePromise(await photo(width, height))).toBe('/media/1.jpeg')
  expect(await createImageBitmap(uploads[0]!)).toMatchObject({ width: toWidth, height: toHeight })
})

test('a photo taken upright stays upright', async () => {
  await uploadFilePromise(await photo(400, 200, true))
  const picture = await createImageBitmap(uploads[0]!)
  expect(picture).toMatchObject({ width: 200, height: 400 })
  const paper = new OffscreenCanvas(200, 400).getContext('2d')!
  paper.drawImage(picture, 0, 0)
  // Turned to the right, the red left half lies on top, in rows 0 to 199, so the pixel at (100,
  // 50) is red. Turned the other way it would be blue. The limits leave room for JPEG losses.
  const [red, , blue] = paper.getImageData(100, 50, 1, 1).data
  expect(red).toBeGreaterThan(200)
  expect(blue).toBeLessThan(50)
})

test('pictures of one name travel under names of their own', async () => {
  const named = async (size: number) =>
    new File([await photo(size, size)], 'image.jpg', { type: 'image/jpeg' })
  // One picture is handed over as a file and the other as a blob address, which covers both kinds
  // of input.
  const [first, second] = [await named(10), URL.createObjectURL(await named(20))]
  await Promise.all([uploadFilePromise(first), uploadFilePromise(second)])
  expect(new Set(uploads.map(({ name }) => name)).size).toBe(2)
})

test.each<[string, () => Response, string | undefined]>([
  ['refused', () => answer({ code: 402, message: '图片违规', data: null }), '图片违规'],
  ['refused otherwise', () => answer({ code: 500, message: '图片太大' }), '图片太大'],
  ['broken', () => answer('', 500), undefined],
])('a picture that was %s has no address; its rider is told why', async (_, response, reason) => {
  // A toast left by the case before would spoil the last one, which expects none.
  hideToast()
  stored = response
  expect(await uploadFilePromise(await photo(10, 10))).toBe('')
  expect(feedback.toast?.text).toBe(reason)
  expect(await uploadFilePromise(new Blob(['no picture']))).toBe('')
})
