import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import { usePhotoField } from '@/common/forms/kept_form'
import type { PickedFile } from '@/platform/media'
import type { PictureEntry } from '@/types/media'

/** What `moto-upload` and `moto-cover-upload` both take. */
export interface UploadProps {
  /** The form's own list, changed in place. */
  fileList1?: PictureEntry[]
  maxCount?: number
  /** px */
  width?: number
  /** px */
  height?: number
  /** Needed where a page has several of them. */
  name?: string
}

const failed = { status: 'failed', message: '上传失败' } as const

interface PictureField {
  /** The form's own list, changed in place. */
  list: () => PictureEntry[]
  maxCount: () => number
  /** Tells the fields of a page apart. */
  name?: string
  /** All that was chosen has been stored, or has failed. */
  stored?: () => void
}

/** Answers a function that lets the rider add pictures to a form's list. */
export function usePictureField({ list, maxCount, name, stored }: PictureField) {
  async function add(files: PickedFile[]) {
    await storeAll(files, list())
    if (files.length) stored?.()
  }
  const field = usePhotoField(add, name)
  return async () => {
    const room = maxCount() - list().length
    if (room > 0) await add(await choosePictures(room, field))
  }
}

async function storeAll(files: PickedFile[], list: PictureEntry[]) {
  const entries = files.map(({ url }): PictureEntry => {
    return navigator.onLine ? { url, status: 'uploading', message: '上传中' } : { url, ...failed }
  })
  list.push(...entries)
  for (const [index, file] of files.entries()) await store(file, entries[index]!, list)
}

async function store({ file, url }: PickedFile, entry: PictureEntry, list: PictureEntry[]) {
  const address = await uploadFilePromise(file)
  const place = list.indexOf(entry)
  if (place >= 0)
    list[place] = address ? { url: address, status: 'success', message: '' } : { ...failed }
  URL.revokeObjectURL(url)
}
