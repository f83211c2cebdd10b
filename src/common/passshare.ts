import { $api } from '@/api/api'
import { readClipboard, writeClipboard } from '@/platform/clipboard'
import { openPage, showToast } from '@/runtime'
import { settings } from '@/settings'
import { showPassshare } from '@/store'

/** Copies a text whose short link opens the listing in another rider's app. */
export async function setClipboard2Passshare(linkId: number | string, title: string) {
  const { code, data } = await $api.setPassshare({ linkId, type: 'SECOND' })
  if (code !== 200 || !data) return
  const link = `https://${settings.shortLinkHost}/?k=${data}`
  await writeClipboard(`【QuorvelAPP】${link} 二手车-${title} 点击链接或复制到APP直接打开`)
  showToast('已复制到剪贴板')
}

/** Opens what a text on the clipboard shares. */
export async function getClipboard2Passshare() {
  const text = await readClipboard()
  const passCode = /k=(.{12})/.exec(text)?.[1]
  if (!passCode) return
  const { code, data } = await $api.getPassshare({ code: passCode })
  if (code !== 200 || !data) return
  if ((await readClipboard()) === text) await writeClipboard('')
  showPassshare(data)
  await openPage('pages/common/modal/passshare', {}, { animation: 'none' })
}
