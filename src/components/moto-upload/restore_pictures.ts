import type { PictureEntry } from '@/types/media'

/** The pictures of a draft. One that was left uploading is lost: its address was the phone's own. */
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
