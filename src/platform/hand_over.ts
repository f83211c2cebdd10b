import { Directory, Filesystem } from '@capacitor/filesystem'
import { toDataUrl } from './files'

/** Bytes that go to the native half as one text. A whole film would need more memory than phones have. */
const piece = 2 ** 22
let copies = 0

const base64 = async (blob: Blob) => (await toDataUrl(blob)).replace(/^.*?,/, '')

/** Brings the native half a file: a large one in pieces, as a copy that stays until `use` is done. */
export async function handOver<R>(
  file: Blob,
  use: (content: { base64?: string; path?: string }) => Promise<R>,
) {
  if (file.size <= piece) return use({ base64: await base64(file) })
  const place = { path: `upload-${++copies}`, directory: Directory.Cache }
  const part = async (at: number) => ({ ...place, data: await base64(file.slice(at, at + piece)) })
  try {
    const { uri } = await Filesystem.writeFile(await part(0))
    for (let at = piece; at < file.size; at += piece) await Filesystem.appendFile(await part(at))
    return await use({ path: uri })
  } finally {
    Filesystem.deleteFile(place).catch(() => {})
  }
}
