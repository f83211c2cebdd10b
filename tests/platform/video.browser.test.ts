/*
 * Cuts, copies and reads a real clip in the browser and judges the results by decoding them again.
 * The clip is fetched and wrapped in a File, as an upload would be. Progress, abort and unreadable
 * input are checked through the callbacks and promises of the same functions.
 */
import { expect, test } from 'vitest'
import { copyVideo, cutVideo, readVideo } from '@/platform/video'
import clip from '../../server/media/clip-l-10.mp4?url'

const load = async (url: string) => {
  const video = document.createElement('video')
  video.src = url
  await new Promise((resolve, reject) => {
    video.onloadeddata = resolve
    video.onerror = reject
  })
  return video
}

test('a part of a film becomes a film of its own, with its sound and a picture', async () => {
  const film = new File([await (await fetch(clip)).blob()], 'film.mov')
  const steps: number[] = []
  const { image, mp4 } = await cutVideo(film, {
    start: 2,
    end: 5,
    onProgress: (percent) => steps.push(percent),
  })
  expect(mp4.name).toBe('film.mp4')
  // Seconds 2 to 5 leave 3; one digit of precision allows less than 0.05 off.
  expect((await readVideo(mp4)).duration).toBeCloseTo(3, 1)
  expect(steps.at(-1)).toBe(100)
  const cover = await createImageBitmap(image!)
  expect(cover.width / cover.height).toBeCloseTo(16 / 9, 1)

  const video: any = await load(URL.createObjectURL(mp4))
  expect(video.videoWidth / video.videoHeight).toBeCloseTo(16 / 9, 1)
  video.muted = true
  await video.play()
  // Decoding goes on after play() resolves, so the count is polled; without a sound track it would
  // stay at 0.
  await expect.poll(() => video.webkitAudioDecodedByteCount).toBeGreaterThan(0)
})

test('an aborted cut ends, and a text is no film', async () => {
  const film = new File([await (await fetch(clip)).blob()], 'film.mp4')
  const abort = new AbortController()
  const cutting = cutVideo(film, {
    end: 10,
    signal: abort.signal,
    // The first progress report aborts, so the signal fires while the cut is under way.
    onProgress: () => abort.abort(),
  })
  await expect(cutting).rejects.toThrow()
  await expect(readVideo(new Blob(['text']))).rejects.toThrow()
})

test.each(['avc1', 'esds'])('a film whose %s is unknown here goes out whole', async (name) => {
  const bytes = new Uint8Array(await (await fetch(clip)).arrayBuffer())
  const places = [...new TextDecoder('latin1').decode(bytes).matchAll(RegExp(name, 'g'))]
  // Latin1 gives one character per byte, so an index in the text is a byte offset. Four bytes
  // replace four, so nothing else in the file moves.
  for (const { index } of places) bytes.set([120, 120, 120, 120], index)
  const film = new File([bytes], 'film.3gp')
  expect(await copyVideo(film)).toBe(film)
})
