/*
 * Checks that a cover keeps its picture's proportions at the given width, within the limits: 1920
 * × 1080 at 350 wide would be about 197 high and becomes 200.
 */
import { expect, test } from 'vitest'
import { coverHeight } from '@/components/article-card/cover'

test.each([
  [1080, 1920, 500],
  [1920, 1080, 200],
  ['750', '1000', 466.667],
  [0, 600, 500],
  [600, 0, 200],
  [undefined, undefined, 350],
  [0, 0, 350],
])('a picture of %s × %s is %s high', (singleImageWidth, singleImageHeight, height) => {
  const limits = { width: 350, min: 200, max: 500 }
  expect(coverHeight({ singleImageWidth, singleImageHeight }, limits)).toBeCloseTo(height, 3)
  expect(coverHeight(undefined, limits)).toBe(350)
})
