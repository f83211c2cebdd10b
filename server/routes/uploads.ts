import { on, refuse } from '../core'
import { keepUpload } from '../media'

on('POST common/imageUpload', async ({ body }) => {
  const url = body.file instanceof Blob && (await keepUpload(body.file))
  return url ? { url } : refuse('图片格式不支持')
})
