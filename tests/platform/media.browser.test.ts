import { expect, test } from 'vitest'
import { pickPictures } from '@/platform/media'

test('who taps the page again has left the choice of a file, even where the browser is silent', async () => {
  const picked = pickPictures(1)
  let left = false
  void picked.then(() => (left = true))
  await expect
    .poll(() => {
      dispatchEvent(new Event('pointerdown'))
      return left
    })
    .toBe(true)
  expect(await picked).toMatchObject({ ok: false, message: 'cancelled' })
})
