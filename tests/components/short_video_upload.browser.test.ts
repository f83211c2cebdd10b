/*
 * Drives the upload field for a short film from choosing to the finished upload, and checks the
 * arithmetic that decides how a film is prepared. Picker, upload and video tools are mocked, so
 * each test sets what the film is like and when the server answers. `open` mounts the field and
 * gathers its progress, cover and id events in one list, which makes their order testable. Where
 * the bytes matter, the real video tools are put back behind the mocks and work on a real clip.
 */
import {
  ALL_FORMATS,
  BlobSource,
  BufferTarget,
  Conversion,
  Input,
  Mp4OutputFormat,
  Output,
} from 'mediabunny'
import { beforeEach, expect, test, vi } from 'vitest'
import { uploadVideo } from '@/api/upload'
import { chooseVideo } from '@/common/forms/choose_pictures'
import { dragPart, preparation } from '@/components/moto-pub/film_length'
import ShortVideoUpload from '@/components/moto-pub/short-video-upload.vue'
import { copyVideo, cutVideo, readVideo } from '@/platform/video'
import clip from '../../server/media/clip-p-10.mp4?url'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')
vi.mock('@/platform/video')

const film = (name = 'ride.mp4') => {
  const file = new File(['film'], name, { type: 'video/mp4' })
  return { file, url: URL.createObjectURL(file) }
}
beforeEach(() => {
  // Resetting takes away the implementations that a test has set, so the defaults have to be given
  // again afterwards. A film of 30 s at 5000 kbps needs no preparation and goes through
  // `copyVideo`.
  vi.resetAllMocks()
  vi.mocked(chooseVideo).mockImplementation(async () => film())
  vi.mocked(readVideo).mockResolvedValue({ duration: 30, bitrate: 5000 })
  vi.mocked(copyVideo).mockImplementation(async (file) => file)
})

async function open(props = {}) {
  // One list for three kinds of event: numbers are progress, a plain text is the cover, and `id 7`
  // is the video id.
  const told: unknown[] = []
  const { host } = await mount(ShortVideoUpload, {
    onUploadProgress: (percent: number) => told.push(percent),
    onSetCoverImaeg: (url: string) => told.push(url),
    onSetVideoId: (id: number) => told.push(`id ${id}`),
    ...props,
  })
  // The key may not be drawn yet. A failed search throws at `!.click()`, and `waitFor` tries
  // again. An aria label goes before the text of a key.
  const tap = (text: string) =>
    vi.waitFor(() => {
      const keys = [...host.querySelectorAll('button')]
      keys.find((key) => (key.ariaLabel ?? key.textContent)!.includes(text))!.click()
    })
  return { host, told, tap }
}

// The edges: 5000 kbps passes and 5001 does not, a film of exactly 60 s is compressed even at 800
// kbps, and 61 s is still compressed where 61.2 s has to be trimmed.
test.each([
  [59.9, 5000, undefined],
  [30, 5001, 'compress'],
  [60, 800, 'compress'],
  [61, 800, 'compress'],
  [61.2, 800, 'trim'],
])('a film of %d s at %d kbps: %s', (duration, bitrate, need) => {
  expect(preparation({ duration, bitrate })).toBe(need)
})

// Each row holds the dragged part, the part before, and the result for a film of 100 s. The side
// that differs from before was dragged and wins. With the end at 80 the start follows to 80 - 60 =
// 20, and with the start at 10 the end follows to 70. A start at 99.9 cannot push the end past
// 100, so it goes back to 99.
test.each([
  ['a part within the limit', [5, 40], [0, 40], [5, 40]],
  ['the end takes the start along', [0, 80], [0, 60], [20, 80]],
  ['the start takes the end along', [10, 90], [30, 90], [10, 70]],
  ['no part is shorter than a second', [40, 40.2], [40, 60], [39.2, 40.2]],
  ['nor lies beyond the film', [99.9, 100], [60, 100], [99, 100]],
] as const)('%s', (_, dragged, before, part) => {
  const [start, end] = dragPart([...dragged], [...before], 100)
  // Rounded to tenths, as differences such as 40.2 - 1 need not be exact in floating point.
  expect([start, end].map((time) => Number(time.toFixed(1)))).toEqual(part)
})

test('a film counts as uploaded once the server has named it', async () => {
  let answer = (_: any) => {}
  vi.mocked(uploadVideo).mockImplementation((_, options) => {
    // All bytes are sent but the answer is still missing: the field holds the progress at 99 and
    // keeps 100 for the end.
    options!.onProgress!(100)
    return new Promise((resolve) => (answer = resolve))
  })
  const { host, told, tap } = await open()
  await tap('上传视频')
  await vi.waitFor(() => expect(host.textContent).toContain('上传中99%'))
  expect(told).toEqual([1, 99])
  answer({ videoId: 7, imageUrl: '/cover.jpg' })
  // Cover and id are told before 100, so a parent that waits for 100 already has both.
  await vi.waitFor(() => expect(told).toEqual([1, 99, '/cover.jpg', 'id 7', 100]))
})

test('a failed upload can be tried again', async () => {
  // An upload that resolves to undefined counts as failed, and the progress goes back to 0.
  vi.mocked(uploadVideo).mockResolvedValueOnce(undefined)
  const { host, told, tap } = await open()
  await tap('上传视频')
  await vi.waitFor(() => expect(host.textContent).toContain('上传失败'))
  expect(told.at(-1)).toBe(0)
  vi.mocked(uploadVideo).mockResolvedValueOnce({ videoId: 8, imageUrl: '/b.jpg' })
  await tap('点击重试')
  await vi.waitFor(() => expect(told.slice(-2)).toEqual(['id 8', 100]))
})

test('a film deleted while it uploads is never heard of again', async () => {
  let going: Parameters<typeof uploadVideo>[1]
  let answer = (_: any) => {}
  vi.mocked(uploadVideo).mockImplementation((_, options) => {
    going = options
    return new Promise((resolve) => (answer = resolve))
  })
  const { host, told, tap } = await open()
  await tap('上传视频')
  await tap('删除视频')
  // Deleting aborts the request. The mock then still reports progress and an answer, as a request
  // that was nearly through might, and neither may reach the parent: after the first 1 comes just
  // the 0 of the deletion.
  expect(going!.signal!.aborted).toBe(true)
  going!.onProgress!(50)
  answer({ videoId: 7, imageUrl: '/cover.jpg' })
  await vi.waitFor(() => expect(host.textContent).toContain('上传视频'))
  expect(told).toEqual([1, 0])
})

/**
 * Stored in the file as plain text, so a search through its bytes shows whether it is still there.
 */
const place = '+30.2724+120.1453/'
/** A film as cameras write it: with the place where it was taken. */
async function placedFilm() {
  const target = new BufferTarget()
  const conversion = await Conversion.init({
    input: new Input({
      source: new BlobSource(await (await fetch(clip)).blob()),
      formats: ALL_FORMATS,
    }),
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tags: { raw: { '©xyz': place } },
  })
  await conversion.execute()
  return new File([target.buffer!], 'ride.mp4')
}

// At 900 kbps the film of 10 s is copied whole; at 9000 kbps it is compressed, which the test
// shortens to one second. The length of what was sent therefore tells which way the film took.
test.each([
  ['goes as it is', 900, 10],
  ['is compressed', 9000, 1],
])('a film that %s tells nobody where it was taken', async (_, bitrate, seconds) => {
  const file = await placedFilm()
  // Proves that the place is in the film at first; without this, finding none at the end would
  // mean nothing.
  expect(await file.text()).toContain(place)
  // The module is mocked for the whole file, so the real functions have to be fetched past the
  // mock.
  const real = await vi.importActual<typeof import('@/platform/video')>('@/platform/video')
  vi.mocked(copyVideo).mockImplementation(real.copyVideo)
  vi.mocked(cutVideo).mockImplementation((film, cut) => real.cutVideo(film, { ...cut, end: 1 }))
  vi.mocked(readVideo).mockResolvedValue({ duration: 10, bitrate })
  vi.mocked(chooseVideo).mockResolvedValue({ file, url: '' })
  vi.mocked(uploadVideo).mockResolvedValue(undefined)
  const { tap } = await open()
  await tap('上传视频')
  await expect.poll(() => vi.mocked(uploadVideo).mock.calls.length).toBe(1)
  const sent = vi.mocked(uploadVideo).mock.lastCall![0]
  expect((await real.readVideo(sent)).duration).toBeCloseTo(seconds, 0)
  expect(await sent.text()).not.toContain(place)
})

test('a heavy film travels as it was compressed; one that cannot be read does not', async () => {
  const mp4 = new File(['small'], 'ride.mp4')
  vi.mocked(readVideo).mockResolvedValueOnce({ duration: 30, bitrate: 9000 })
  vi.mocked(cutVideo).mockResolvedValue({ image: null, mp4 })
  vi.mocked(uploadVideo).mockResolvedValue({ videoId: 7, imageUrl: '/cover.jpg' })
  const { host, told, tap } = await open()
  await tap('上传视频')
  await vi.waitFor(() => expect(told.at(-1)).toBe(100))
  // The very file that `cutVideo` returned is sent, not the chosen one.
  expect(vi.mocked(uploadVideo).mock.lastCall![0]).toBe(mp4)

  await tap('删除视频')
  vi.mocked(readVideo).mockRejectedValue(new Error('no film'))
  await tap('上传视频')
  await vi.waitFor(() => expect(document.body.textContent).toContain('视频上传失败'))
  expect(host.textContent).toContain('上传视频')
  // Still the one call of the first film: a film that cannot be read ends before the upload, and
  // the field offers 上传视频 again.
  expect(uploadVideo).toHaveBeenCalledTimes(1)
})

test('Android takes no mov', async () => {
  // The ending is in capitals, so the check must not depend on case. The film is refused before it
  // is read.
  vi.mocked(chooseVideo).mockResolvedValue(film('IMG_1.MOV'))
  const { tap } = await open()
  await tap('上传视频')
  await vi.waitFor(() => expect(document.body.textContent).toContain('安卓暂不支持mov格式'))
  expect(readVideo).not.toHaveBeenCalled()
})

test('a stored video is there at once, without a new id', async () => {
  const { host, told } = await open({ videoInfos: { videoUrl: '/a.mp4', imageUrl: '/a.jpg' } })
  // Progress and cover are told at once, but no id, since nothing new was uploaded.
  expect(told).toEqual([100, '/a.jpg'])
  expect(host.querySelector('[aria-label=播放]')).toBeTruthy()
})
