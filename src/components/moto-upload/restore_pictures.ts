import type { PictureEntry } from '@/types/media'

/** The pictures of a draft. Those that were still uploading are lost with their files. */
export const restorePictures = (entries: Partial<PictureEntry>[] = []) =>
  entries.map(({ url, status }): PictureEntry => {
    const stored = url && (status ?? 'success') === 'success'
    return stored ? storedPicture(url) : { status: 'failed', message: '上传失败' }
  })

export const storedPicture = (url: string): PictureEntry => ({
  url,
  status: 'success',
  message: '',
})
