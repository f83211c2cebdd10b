import type { Photo } from '@capacitor/camera'
import { Capacitor, registerPlugin } from '@capacitor/core'
import { dataUrl, download } from './files'
import { cancelled, failure, type Failure, type Result } from './phone_only'
import { isPhone } from './shell'

export interface PickedFile {
  file: File
  /** An address that an element can show; the caller revokes it. */
  url: string
}
export type Picked = Result<{ files: PickedFile[] }>
export type MediaSource = 'album' | 'camera'

/** Up to `limit` pictures from the album, or one from the camera, at full size. */
export async function pickPictures(limit: number, source: MediaSource = 'album'): Promise<Picked> {
  if (!isPhone) return chooseFiles('image/*', source, limit)
  try {
    const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
    const photos =
      source === 'album'
        ? (await Camera.pickImages({ limit, quality: 100 })).photos
        : [await Camera.getPhoto({ source: CameraSource.Camera, resultType: CameraResultType.Uri })]
    // Android's album doesn't keep to the limit everywhere.
    return { ok: true, files: await Promise.all(photos.slice(0, limit).map(readPhoto)) }
  } catch (error) {
    return failure(error)
  }
}

async function readPhoto({ webPath, format }: Pick<Photo, 'webPath' | 'format'>) {
  const url = webPath!
  const blob = await (await fetch(url)).blob()
  const type = blob.type || `image/${format}`
  return { file: new File([blob], url.split('/').pop()!, { type }), url }
}

/** A film as plug-ins tell of it. */
interface PhoneFilm {
  name: string
  path?: string
  mimeType: string
}
async function readFilm({ name, path, mimeType }: PhoneFilm): Promise<PickedFile> {
  const url = Capacitor.convertFileSrc(path!)
  const blob = await (await fetch(url)).blob()
  return { file: new File([blob], name, { type: mimeType }), url }
}

/** Android's own recorder; what a file field asks for is lost when the app ends behind it. */
const recorder = registerPlugin<{ record(): Promise<{ files: PhoneFilm[] }> }>('VideoRecorder')

/** The files that a plug-in hands over to an app that had ended meanwhile. */
export async function readRestored(data: Partial<Photo> & { files?: PhoneFilm[] } = {}) {
  if (data.files) return Promise.all(data.files.map(readFilm))
  return data.webPath ? [await readPhoto(data as Photo)] : []
}

async function chooseFilm() {
  const { FilePicker } = await import('@capawesome/capacitor-file-picker')
  return FilePicker.pickVideos({ limit: 1, skipTranscoding: true })
}

export async function pickVideo(source: MediaSource = 'album'): Promise<Picked> {
  const isFilmed = source === 'camera'
  // The recorder of iPhones answers a file field.
  if (!isPhone || (isFilmed && Capacitor.getPlatform() === 'ios'))
    return chooseFiles('video/*', source, 1)
  try {
    const { files } = await (isFilmed ? recorder.record() : chooseFilm())
    return { ok: true, files: await Promise.all(files.map(readFilm)) }
  } catch (error) {
    return failure(error)
  }
}

function chooseFiles(accept: string, source: MediaSource, limit: number): Promise<Picked> {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: limit > 1 })
  if (source === 'camera') input.capture = 'environment'
  return new Promise((resolve) => {
    const left: Failure = { ok: false, code: cancelled, message: 'cancelled' }
    input.oncancel = () => resolve(left)
    // Older web views don't tell that the chooser was left: the next tap on the page does, unless it is
    // a quick second one.
    setTimeout(() => {
      addEventListener('pointerdown', () => resolve(left), { capture: true, once: true })
    }, 1000)
    input.onchange = () => {
      const files = [...input.files!].slice(0, limit)
      resolve({
        ok: true,
        files: files.map((file) => ({ file, url: URL.createObjectURL(file) })),
      })
    }
    input.click()
  })
}

/** Puts a picture into the phone's album; a browser downloads it. */
export async function saveToAlbum(url: string): Promise<Result> {
  try {
    await (isPhone ? saveOnPhone(url) : saveAsFile(url))
    return { ok: true }
  } catch (error) {
    return failure(error)
  }
}

async function saveAsFile(url: string) {
  const blob = await download(url)
  const link = document.createElement('a')
  link.href = URL.createObjectURL(blob)
  link.download = `quorvel-${Date.now()}.${blob.type.split('/')[1] ?? 'jpg'}`
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

const album = 'Quorvel'

async function saveOnPhone(url: string) {
  const { Media } = await import('@capacitor-community/media')
  const path = await dataUrl(url)
  if (Capacitor.getPlatform() === 'ios') return Media.savePhoto({ path })
  const find = async () => (await Media.getAlbums()).albums.find(({ name }) => name === album)
  let target = await find()
  if (!target) {
    await Media.createAlbum({ name: album })
    target = await find()
  }
  await Media.savePhoto({ path, albumIdentifier: target?.identifier })
}
