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
import type { PhotoField } from './kept_form'
import { $permission } from '../permission'

const sources = ['camera', 'album'] as const

async function choose(pick: (source: MediaSource) => Promise<Picked>, field?: PhotoField) {
  const source = sources[await showActionSheet(['拍摄', '从相册选择'])]
  if (!source) return []
  field?.beforeCamera()
  const result = await pick(source).finally(field?.afterCamera)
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

const allowed =
  (pick: (source: MediaSource) => Promise<Picked>) =>
  async (source: MediaSource): Promise<Picked> =>
    source === 'camera' && !(await mayPhotograph())
      ? { ok: false, code: cancelled, message: 'no camera' }
      : pick(source)

/**
 * Lets the rider take a picture or choose up to `limit` from the album. `field` is that of a form, which
 * Android may end behind its camera.
 */
export const choosePictures = (limit: number, field?: PhotoField): Promise<PickedFile[]> =>
  choose(
    allowed((source) => pickPictures(limit, source)),
    field,
  )

/** Lets the rider film something or choose a film from the album. */
export const chooseVideo = async (field: PhotoField): Promise<PickedFile | undefined> =>
  (await choose(allowed(pickVideo), field))[0]
