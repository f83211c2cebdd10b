import { CapacitorHttp } from '@capacitor/core'
import { isPhone } from './shell'

interface SavedFile {
  blob: Blob
  /** ms since 1970 */
  createTime: number
}

const resultOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

function openStore() {
  const opening = indexedDB.open('quorvel-files')
  opening.onupgradeneeded = () => opening.result.createObjectStore('files')
  return resultOf(opening)
}
let store: Promise<IDBDatabase> | undefined

async function files(mode: IDBTransactionMode) {
  store ??= openStore()
  return (await store).transaction('files', mode).objectStore('files')
}

const isRemote = (url: string) => /^https?:/.test(url) && !url.startsWith(location.origin)

/** Rejects unless the answer's status is 200. */
export async function download(url: string): Promise<Blob> {
  // Other hosts needn't allow the web view to read their pictures.
  if (isPhone && isRemote(url)) {
    const { status, data, headers } = await CapacitorHttp.get({ url, responseType: 'blob' })
    if (status !== 200) throw new Error(`${status} ${url}`)
    const type = headers['Content-Type'] ?? headers['content-type'] ?? ''
    // JSON comes parsed, whatever was asked for.
    if (typeof data !== 'string') return new Blob([JSON.stringify(data)], { type })
    return (await fetch(`data:${type};base64,${data}`)).blob()
  }
  const answer = await fetch(url)
  if (answer.status !== 200) throw new Error(`${answer.status} ${url}`)
  return answer.blob()
}

export function toDataUrl(blob: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(blob)
  })
}

/** A picture as a data address, for drawing into another one. */
export const dataUrl = async (url: string) => toDataUrl(await download(url))

/** Keeps a copy for later starts of the app; answers its path. */
export async function saveFile(blob: Blob): Promise<string> {
  const path = `saved/${Date.now()}-${Math.random().toString(36).slice(2)}`
  const file: SavedFile = { blob, createTime: Date.now() }
  await resultOf((await files('readwrite')).put(file, path))
  return path
}

export const savedFile = async (path: string): Promise<SavedFile | undefined> =>
  resultOf((await files('readonly')).get(path))

export const removeSavedFile = async (path: string) =>
  resultOf((await files('readwrite')).delete(path))
