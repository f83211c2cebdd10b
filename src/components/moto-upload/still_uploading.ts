import { showLoading } from '@/runtime'

/** Tells the rider that a form can't be sent yet: only stored pictures can. */
export function stillUploading(
  pictures: readonly { status: string }[],
  text = '还有图片正在上传...',
) {
  if (pictures.every(({ status }) => status === 'success')) return false
  setTimeout(showLoading(text), 1500)
  return true
}
