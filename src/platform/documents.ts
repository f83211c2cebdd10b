import { toDataUrl } from './files'
import { isPhone } from './shell'

/** Keeps a document on the phone, or in a browser's downloads; answers where it can be opened. */
export async function saveDocument(blob: Blob, name: string): Promise<string> {
  if (!isPhone) {
    const url = URL.createObjectURL(blob)
    Object.assign(document.createElement('a'), { href: url, download: name }).click()
    return url
  }
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const { uri } = await Filesystem.writeFile({
    path: `documents/${name}`,
    data: (await toDataUrl(blob)).split(',')[1]!,
    directory: Directory.Data,
    recursive: true,
  })
  return uri
}

/** Shows it in the phone's own viewer, or in a new tab. */
export async function openDocument(path: string) {
  if (!isPhone) {
    void window.open(path)
    return
  }
  const { FileViewer } = await import('@capacitor/file-viewer')
  // The viewer looks for the file under this very text.
  await FileViewer.openDocumentFromLocalPath({ path: decodeURIComponent(path) })
}
