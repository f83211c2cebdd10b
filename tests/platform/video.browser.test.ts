import { expect, test } from 'vitest'
import { cutVideo, readVideo } from '@/platform/video'
import clip from '../../server/media/clip-l-10.mp4?url'

test('a part of a film is encoded anew, with its sound', async () => {
  const film = new File([await (await fetch(clip)).blob()], 'film.mov')
  const steps: number[] = []
  console.log(await readVideo(film))
  const t = performance.now()
  const { image, mp4 } = await cutVideo(film, {
    start: 2,
    end: 5,
    onProgress: (p) => steps.push(p),
  })
  console.log(performance.now() - t, mp4.size, steps, await readVideo(mp4), image?.size)
  expect(mp4.name).toBe('film.mp4')
})
