/** px for a photo of that width; very long and very flat ones are cropped. */
export function photoHeight(
  { imageWidth, imageHeight }: { imageWidth?: number | string; imageHeight?: number | string },
  width: number,
) {
  // Without its size a photo gets a square.
  const ratio = Number(imageHeight) / Number(imageWidth)
  const height = width * (Number.isFinite(ratio) && ratio > 0 ? ratio : 1)
  return Math.max(150, Math.min(400, height))
}
