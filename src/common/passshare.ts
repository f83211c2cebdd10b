import { $api } from '@/api/api'
import { showRefusal } from '@/api/refusal'
import { readClipboard, writeClipboard } from '@/platform/clipboard'
import { openPage } from '@/runtime'
import { settings } from '@/settings'
import { showPassshare } from '@/store'
import { copyText } from './texts/copy_text'

/** Copies a text whose short link opens the listing in another rider's app. */
export async function setClipboard2Passshare(linkId: number | string, title: string) {
  const answer = await $api.setPassshare({ linkId, type: 'SECOND' }).catch(() => undefined)
  if (answer?.code !== 200 || !answer.data) return showRefusal(answer, '复制失败')
  const link = `https://${settings.shortLinkHost}/?k=${answer.data}`
  await copyText(
    `【QuorvelAPP】${link} 二手车-${title} 点击链接或复制到APP直接打开`,
    '已复制到剪贴板',
  )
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
