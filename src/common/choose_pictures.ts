import {
  pickPictures,
  pickVideo,
  type MediaSource,
  type Picked,
  type PickedFile,
} from '@/platform/media'
import { checkPermission, requestPermissions } from '@/platform/permissions'
import { cancelled } from '@/platform/phone_only'
import { showActionSheet, system } from '@/runtime'
import { formInFront, waitingPhoto } from './kept_form'
import { $permission } from './permission'

const sources = ['camera', 'album'] as const

async function choose(pick: (source: MediaSource) => Promise<Picked>) {
  const photo = waitingPhoto()
  if (photo) return [photo]
  const form = formInFront()
  const source = sources[await showActionSheet(['拍摄', '从相册选择'])]
  if (!source) return []
  form.store()
  const result = await pick(source).finally(form.forget)
  if (result.ok) return result.files
  console.log('选择文件失败', result.message)
  const refused =
    source === 'camera' && result.code !== cancelled && !(await checkPermission('CAMERA'))
  if (refused && system.platform === 'ios') $permission.checkIosCameraPermission()
  return []
}

/** On Android the app itself asks first: so the rider reads why, and finds the settings after a refusal. */
const mayPhotograph = async () =>
  system.platform !== 'android' ||
  (await checkPermission('CAMERA')) ||
  (await requestPermissions(['CAMERA'])).CAMERA === 'granted'

/** Lets the rider take a picture or choose up to `limit` from the album. */
export const choosePictures = (limit: number): Promise<PickedFile[]> =>
  choose(async (source) =>
    source === 'camera' && !(await mayPhotograph())
      ? { ok: false, code: cancelled, message: 'no camera' }
      : pickPictures(limit, source),
  )

/** Lets the rider film something or choose a film from the album. */
export const chooseVideo = async (): Promise<PickedFile | undefined> => (await choose(pickVideo))[0]
