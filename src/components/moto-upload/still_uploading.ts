import { showToast } from '@/runtime'

/** Tells the rider that a form can't be sent yet: only stored pictures can. */
export function stillUploading(
  pictures: readonly { status: string }[],
  text = '还有图片正在上传...',
) {
  if (pictures.every(({ status }) => status === 'success')) return false
  showToast(text)
  return true
}
