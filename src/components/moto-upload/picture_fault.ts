import type { PictureEntry } from '@/types/media'

/** The addresses of those that are stored. */
export const storedUrls = (pictures: readonly PictureEntry[] = []) =>
  pictures.flatMap(({ status, url }) => (status === 'success' && url ? [url] : []))

/** The notice why a form can't be sent yet: all its pictures must be stored. */
export function pictureFault(
  pictures: readonly { status?: string }[],
  whileUploading = '还有图片正在上传...',
) {
  const statuses = pictures.map(({ status }) => status)
  if (statuses.includes('uploading')) return whileUploading
  // A failed picture isn't left out unless the rider removes it: it may matter most.
  if (statuses.some((status) => status !== 'success'))
    return '有未上传成功的图片，请上传成功后再重试'
}
