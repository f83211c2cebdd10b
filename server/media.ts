/*
 * Keeps uploads in memory and answers requests for pictures, clips and other media by name.
 * sendMedia translates and checks the name, then looks among the uploads and else in a cache that
 * load fills once for each name. load prefers drawings made in code, then stored files, and draws
 * an image itself where one is missing. keepUpload also records the dimensions of pictures in the
 * shared sizes table.
 */
import { randomUUID } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import sharp from 'sharp'
import { toSvg } from '../assets/kit/svg'
import { anyBrand, badge } from '../assets/scenes/brands'
import { cutoutOf } from './cutouts'
import { picture, sizes } from './data/pictures'
import { documentPicture } from './documents'

const types: Record<string, string> = {
  jpg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  svg: 'image/svg+xml',
  mp4: 'video/mp4',
  mp3: 'audio/mpeg',
  pdf: 'application/pdf',
}

const uploadable = ['jpg', 'png', 'gif', 'webp', 'mp4']

interface File {
  bytes: Uint8Array<ArrayBuffer>
  type: string
}

/**
 * Holds promises, so requests that come at the same time share one load. A name without a file
 * stays remembered as undefined while the server runs.
 */
const files = new Map<string, Promise<File | undefined>>()
const uploads = new Map<string, File>()

/** Keeps an uploaded picture or video and returns its address. */
export async function keepUpload(file: Blob) {
  // Types that aren't on the list, SVG and PDF among them, get an empty address and aren't kept.
  const ending = uploadable.find((name) => types[name] === file.type)
  if (!ending) return ''
  const name = `upload-${randomUUID()}.${ending}`
  const bytes = new Uint8Array(await file.arrayBuffer())
  uploads.set(name, { bytes, type: file.type })
  if (ending !== 'mp4') {
    // sharp rejects bytes that it can't read; the upload is then kept without a size.
    const { width, height } = await sharp(bytes)
      .metadata()
      .catch(() => ({ width: 0, height: 0 }))
    if (width && height) sizes[name] = [width, height]
  }
  // A Map keeps the order of insertion, so the first key is the oldest; the 301st upload pushes
  // out the first.
  const [oldest] = uploads.keys()
  if (uploads.size > 300) uploads.delete(oldest)
  return `/media/${name}`
}

/** Signs of makers and carriers, by the folder in which the app looks for them. */
const signs: Record<string, typeof anyBrand> = { brand: anyBrand, express: badge }

/** Stands in for a picture that isn't drawn yet: one colour, chosen by its name. */
function plain(width: number, height: number, name: string) {
  // The remainder stays below 360 and so serves as a hue, and a name keeps its colour: "a" gives
  // (7 * 31 + 97) % 360 = 314.
  const hue = [...name].reduce((sum, char) => (sum * 31 + char.charCodeAt(0)) % 360, 7)
  return `<rect width="${width}" height="${height}" fill="hsl(${hue} 35% 62%)"/>`
}

async function load(name: string, folder = ''): Promise<File | undefined> {
  const drawn = cutoutOf(name) ?? documentPicture(name)
  if (drawn) return { bytes: new TextEncoder().encode(drawn), type: types.svg }
  const type = types[name.slice(name.lastIndexOf('.') + 1)] ?? types.jpg
  try {
    return {
      bytes: new Uint8Array(await readFile(new URL(`media/${name}`, import.meta.url))),
      type,
    }
  } catch {
    // Only images can be drawn instead; clips, sound and PDF end in 404, as do names that begin
    // with "missing".
    if (!type.startsWith('image/') || name.startsWith('missing')) return undefined
    const [width, height] = folder in signs ? [300, 300] : [800, 600]
    const body = (signs[folder] ?? plain)(width, height, name.replace(/\.\w+$/, ''))
    return { bytes: new TextEncoder().encode(toSvg({ width, height, body })), type: types.svg }
  }
}

/** Pictures that the app asks for by what they show. */
const byName: Record<string, string> = {
  改装: 'g13',
  复古: 'b9',
  越野: 's9',
  摩旅: 's1',
  赛道: 's27',
  钓鱼: 's5',
  摄影: 's29',
  金卡纳: 's31',
  露营: 's25',
  'motor-cp.png': 's12',
  ...Object.fromEntries(
    'g8 g3 g3 g2 g1 g15 g16'.split(' ').map((name, i) => [`gold-goods-${i + 1}`, name]),
  ),
  ...Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map((n) => [`20230110-${n}`, `s${n}`])),
}

/** Answers a picture or clip by name; what follows "!" asks for a size and changes nothing. */
export async function sendMedia(address: string, range = '', folder = '') {
  const [asked] = address.split('!')
  const known = byName[asked.replace('.jpg', '')]
  const name = known ? picture(known).split('/').pop()! : asked
  // Comes after the translation, because the Chinese names in byName would fail it. No slash or
  // second dot gets through to the path that load reads.
  if (!/^[\w-]+(\.\w+)?$/.test(name)) return new Response('', { status: 404 })
  if (!files.has(name)) files.set(name, load(name, folder))
  const file = uploads.get(name) ?? (await files.get(name))
  if (!file) return new Response('', { status: 404 })

  const { bytes, type } = file
  const headers = {
    'content-type': type,
    'accept-ranges': 'bytes',
    'cache-control': 'max-age=3600',
  }
  // A range that doesn't fit the pattern, such as several at once, counts as none, and the whole
  // is sent.
  const [, start, end] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? []
  if (!start && !end) return new Response(bytes, { headers })

  const last = bytes.length - 1
  // Without a start, the end counts from the back: of 1000 bytes, "bytes=-300" asks for 700 to
  // 999, while "bytes=200-" asks for 200 to 999.
  const from = start ? Number(start) : Math.max(0, bytes.length - Number(end))
  const to = start && end ? Math.min(Number(end), last) : last
  if (from > to) {
    return new Response('', {
      status: 416,
      headers: { 'content-range': `bytes */${bytes.length}` },
    })
  }
  const part = bytes.subarray(from, to + 1)
  const contentRange = `bytes ${from}-${to}/${bytes.length}`
  return new Response(part, { status: 206, headers: { ...headers, 'content-range': contentRange } })
}
