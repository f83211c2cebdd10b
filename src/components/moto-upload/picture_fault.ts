/** Why a form can't be sent yet, in words for the rider: only stored pictures can. */
export function pictureFault(
  pictures: readonly { status?: string }[],
  whileUploading = '还有图片正在上传...',
) {
  const statuses = pictures.map(({ status }) => status)
  if (statuses.includes('uploading')) return whileUploading
  // One that failed may be what matters most: it isn't left out unless the rider removes it.
  if (statuses.some((status) => status !== 'success'))
    return '有未上传成功的图片，请上传成功后再重试'
}
