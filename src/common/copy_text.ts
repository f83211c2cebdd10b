import { writeClipboard } from '@/platform/clipboard'
import { showToast } from '@/runtime'

/** Copies a text and says whether that went well. */
export const copyText = (text: string) =>
  writeClipboard(text).then(
    () => showToast('复制成功'),
    () => showToast('复制失败'),
  )
