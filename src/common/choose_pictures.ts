import { pickPictures, type PickedFile } from '@/platform/media'
import { checkPermission } from '@/platform/permissions'
import { cancelled } from '@/platform/phone_only'
import { showActionSheet, system } from '@/runtime'
import { $permission } from './permission'

const sources = ['camera', 'album'] as const

/** Lets the rider take a picture or choose up to `limit` from the album. */
export async function choosePictures(limit: number): Promise<PickedFile[]> {
  const source = sources[await showActionSheet(['拍摄', '从相册选择'])]
  if (!source) return []
  const result = await pickPictures(limit, source)
  if (result.ok) return result.files
  console.log('选择图片失败', result.message)
  const refused =
    source === 'camera' && result.code !== cancelled && !(await checkPermission('CAMERA'))
  if (refused && system.platform === 'ios') $permission.checkIosCameraPermission()
  return []
}
