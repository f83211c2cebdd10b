import { compress } from '@/api/upload'
import { now } from '@/platform/clock'
import { download, removeSavedFile, saveFile, savedFile } from '@/platform/files'
import { storage, system } from '@/runtime'

const day = 86_400_000

async function keep(address: string) {
  try {
    storage.set(`cached-image${address}`, await saveFile(await download(address)))
  } catch (error) {
    console.log('picture not kept', address, error)
  }
}

/**
 * Answers the path of the picture's local copy, or else the address itself and fetches a copy for
 * the next time. `savedFile` of the platform reads a path.
 */
export async function imageCache(address: string, days = 90): Promise<string> {
  const key = `cached-image${address}` as const
  const path = storage.get(key)
  const copy = path ? await savedFile(path).catch(() => undefined) : undefined
  if (path && copy) {
    if (copy.createTime + days * day > now()) return path
    removeSavedFile(path).catch((error) => console.log('old picture', error))
    storage.remove(key)
  }
  setTimeout(() => keep(address))
  return address
}

const isCopy = (key: string): key is `cached-image${string}` => key.startsWith('cached-image')

/** Bytes that the copies take on the phone. */
export async function imageCacheSize() {
  const copies = storage.keys().filter(isCopy)
  const files = await Promise.all(copies.map((key) => savedFile(storage.get(key)!)))
  return files.reduce((sum, file) => sum + (file?.blob.size ?? 0), 0)
}

export async function clearImageCache() {
  for (const key of storage.keys().filter(isCopy)) {
    await removeSavedFile(storage.get(key)!)
    storage.remove(key)
  }
}

/** Android's cameras make large pictures; an iPhone's stay as they are and neither handler runs. */
export function imageCompress(
  path: string,
  success: (result: { path: string }) => void,
  failure: (error: unknown) => void,
) {
  if (system.platform === 'ios') return
  compress(path).then(
    (picture) => success({ path: URL.createObjectURL(picture) }),
    (error) => {
      console.log('图片压缩失败', error)
      failure(error)
    },
  )
}
