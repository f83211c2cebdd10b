import { wait } from '@/common/timing/wait'
import { openDocument, saveDocument } from '@/platform/documents'
import { download } from '@/platform/files'
import { type Page, showLoading, showModal, showToast } from '@/runtime'
import { settings } from '@/settings'

/** A document's whole address, or '' for one that may not be shown. */
export function documentAddress(given?: string) {
  try {
    const { protocol, href } = new URL(given || 'none:', location.href)
    return protocol === 'https:' || (settings.dev && protocol === 'http:') ? href : ''
  } catch {
    return ''
  }
}

/** The file host's page that draws a document; frames on iPhones show only its first page. */
export const viewerAddress = (address: string) =>
  address && `${settings.pdfViewer}?file=${encodeURIComponent(address)}`

const nameOf = (address: string) => new URL(address).pathname.split('/').pop() || 'manual.pdf'

/** Keeps a document on the phone and offers to open it there. */
export async function downloadManual(address: string, page?: Page) {
  if (!address) return showToast('下载失败')
  const done = showLoading('下载中')
  let path = ''
  try {
    const blob = await download(address).catch(() => undefined)
    if (!blob) return showToast('下载失败')
    path = await saveDocument(blob, nameOf(address))
    // The notice stays long enough to be read.
    await wait(1000)
  } catch {
    return showToast('保存文件失败')
  } finally {
    done()
  }
  const content = '文件已下载成功，是否直接打开?'
  if (await showModal({ title: '提示', content }, page)) await openDocument(path)
}
