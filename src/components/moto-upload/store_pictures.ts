import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/choose_pictures'
import type { PickedFile } from '@/platform/media'
import type { PictureEntry } from '@/types/media'

const failed = { status: 'failed', message: '上传失败' } as const

/**
 * Lets the rider add pictures to a form's list. Once all are stored or have failed, answers whether he
 * has chosen any.
 */
export async function storePictures(list: PictureEntry[], maxCount: number) {
  if (list.length >= maxCount) return false
  const files = await choosePictures(maxCount - list.length)
  const entries = files.map(({ url }): PictureEntry => {
    return navigator.onLine ? { url, status: 'uploading', message: '上传中' } : { url, ...failed }
  })
  list.push(...entries)
  for (const [index, file] of files.entries()) await store(file, entries[index]!, list)
  return files.length > 0
}

async function store({ file, url }: PickedFile, entry: PictureEntry, list: PictureEntry[]) {
  const address = await uploadFilePromise(file)
  const place = list.indexOf(entry)
  if (place >= 0)
    list[place] = address ? { url: address, status: 'success', message: '' } : { ...failed }
  URL.revokeObjectURL(url)
}
