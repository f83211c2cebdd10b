import { writeClipboard } from '@/platform/clipboard'
import { showToast } from '@/runtime'

/** Copies a text, says whether that went well, and answers it. */
export const copyText = (text: string, done = '复制成功') =>
  writeClipboard(text).then(
    () => {
      showToast(done)
      return true
    },
    () => {
      showToast('复制失败')
      return false
    },
  )
