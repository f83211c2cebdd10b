import SparkMD5 from 'spark-md5'
import { upload as uploadForm, type UploadOptions } from '@/platform/http'
import { showToast, topPage } from '@/runtime'
import { settings } from '@/settings'
import type { Answer } from '@/types/envelope'
import type { StoredPicture, StoredVideo } from '@/types/media'
import { send } from './client'
import { showRefusal } from './refusal'
import { motorBaseController } from './registries/motorBaseController'

/** An address that the app itself can read, or the file. */
type LocalFile = string | Blob

let count = 0

const read = async (file: LocalFile) =>
  typeof file === 'string' ? (await fetch(file)).blob() : file

export async function toFile(file: LocalFile) {
  const blob = await read(file)
  // Unique, since the server may take two files of one name for the same.
  const name = `${Date.now()}-${++count}.${blob.type.split('/')[1] ?? 'jpeg'}`
  return new File([blob], name, { type: blob.type })
}

/** Sends one file as a form. */
export async function upload<R = StoredPicture>(
  path: string,
  { name, filePath }: { name: string; filePath: LocalFile },
) {
  return send<R>('POST', path, { form: { name, file: await toFile(filePath) } })
}

/** JPEG quality by the picture's size in KB. */
const qualities = [
  [1000, 0.5],
  [500, 0.6],
  [200, 0.7],
  [100, 0.8],
  [0, 0.9],
] as const

/** Phones draw nothing on a larger canvas. */
const maxPixels = 16_000_000

export async function compress(file: LocalFile): Promise<Blob> {
  const blob = await read(file)
  const picture = await createImageBitmap(blob)
  const { width, height } = picture
  const target = width > height ? 2048 : 1440
  const scale = Math.min(1, target / width, Math.sqrt(maxPixels / (width * height)))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(width * scale)
  canvas.height = Math.round(height * scale)
  const paper = canvas.getContext('2d')!
  paper.fillStyle = '#fff'
  paper.fillRect(0, 0, canvas.width, canvas.height)
  paper.drawImage(picture, 0, 0, canvas.width, canvas.height)
  picture.close()
  const [, quality] = qualities.find(([size]) => blob.size / 1024 > size)!
  return new Promise((resolve, reject) => {
    canvas.toBlob(
      (small) => (small ? resolve(small) : reject(new Error('no picture'))),
      'image/jpeg',
      quality,
    )
  })
}

async function digest(file: Blob) {
  const md5 = new SparkMD5.ArrayBuffer()
  const slice = 2 ** 22
  for (let at = 0; at < file.size; at += slice) {
    md5.append(await file.slice(at, at + slice).arrayBuffer())
  }
  return md5.end()
}

/**
 * Compresses and stores a picture; answers its address, '' when that failed. Never rejects.
 * A rider who is still on the page reads the server's reason or, where there is none, `otherwise`.
 * Forms give no such text, since they mark the picture.
 */
export async function uploadFilePromise(picture: LocalFile, otherwise = ''): Promise<string> {
  const page = topPage()
  let refusal: Answer | undefined
  try {
    const compressed = await compress(picture)
    const answer = await upload('common/imageUpload', { name: 'file', filePath: compressed })
    if (answer.data?.url) return answer.data.url
    if (answer.code !== 200) refusal = answer
  } catch (error) {
    console.log('图片上传失败', error)
  }
  if (topPage() === page) showRefusal(refusal, otherwise)
  return ''
}

function parse(text: string): (StoredVideo & { code: number }) | undefined {
  try {
    return JSON.parse(text)
  } catch {}
}

const videoFailure = '视频上传失败，请重新上传'

/** Puts a video into the object store; answers nothing when that failed, and says why, or was aborted. */
export async function uploadVideo(
  file: File,
  options: UploadOptions = {},
): Promise<StoredVideo | undefined> {
  try {
    const fileMD5 = await digest(file)
    options.signal?.throwIfAborted()
    return await storeVideo(file, fileMD5, options)
  } catch (error) {
    console.log('视频上传失败', error)
  }
  if (!options.signal?.aborted) showToast(videoFailure, { duration: 3000 })
}

async function storeVideo(file: File, fileMD5: string, options: UploadOptions) {
  const permit = await motorBaseController.getUploadUrl({
    fileMD5,
    fileSize: file.size,
    fileName: file.name,
  })
  options.signal?.throwIfAborted()
  if (permit.code !== 200) {
    showRefusal(permit, videoFailure, { duration: 3000 })
    return
  }
  const { policy, signature, key, ossAccessKeyId, callback } = permit.data
  const answer = await uploadForm(
    {
      method: 'POST',
      url: settings.videoStore,
      form: {
        fields: {
          success_action_status: '200',
          policy,
          signature,
          key,
          OSSAccessKeyId: ossAccessKeyId,
          callback,
        },
        name: 'file',
        file,
      },
      timeout: 60_000,
    },
    options,
  )
  const video = answer.status === 200 ? parse(answer.text) : undefined
  if (video?.code !== 200 || !video.videoId) throw new Error(answer.text)
  return { videoId: video.videoId, imageUrl: video.imageUrl }
}
