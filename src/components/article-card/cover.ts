import type { PictureSize } from '@/types/card'

/** Height in rpx of a picture that is `width` wide; a square when its size isn't known. */
export function coverHeight(
  size: PictureSize | undefined,
  { width, min, max }: { width: number; min: number; max: number },
) {
  const height = (width * Number(size?.singleImageHeight)) / Number(size?.singleImageWidth)
  return Number.isNaN(height) ? width : Math.min(max, Math.max(min, height))
}
