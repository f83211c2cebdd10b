/*
 * Turns a drawing into pixels with resvg, packs them as PNG or JPEG with sharp, and writes bytes
 * to disk only if they changed.
 */
import { Resvg } from '@resvg/resvg-js'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import sharp from 'sharp'
import { type Drawing, toSvg } from './svg'

/** The drawing as raw pixels, for films and collages. */
export function pixels(drawing: Drawing) {
  // A drawing 100 wide becomes 200 pixels wide when it has no scale.
  const zoom = { mode: 'zoom', value: drawing.scale ?? 2 } as const
  return new Resvg(toSvg(drawing), { fitTo: zoom, font: { loadSystemFonts: false } }).render()
}

export async function toPng(drawing: Drawing) {
  const image = sharp(pixels(drawing).asPng())
  if (drawing.colours === 0) {
    // A fully opaque picture loses its alpha channel, which would only cost bytes.
    const { isOpaque } = await image.stats()
    return (isOpaque ? image.removeAlpha() : image).png({ compressionLevel: 9 }).toBuffer()
  }
  const colours = drawing.colours ?? 128
  return image.png({ palette: true, colours, effort: 10, compressionLevel: 9 }).toBuffer()
}

export async function toJpeg(drawing: Drawing, quality = 78) {
  // JPEG has no transparency; flatten lays clear areas on black, its default.
  return sharp(pixels(drawing).asPng()).flatten().jpeg({ quality, mozjpeg: true }).toBuffer()
}

/** Writes only what differs, so that a second run leaves every file as it was. */
export async function save(file: string, bytes: Buffer) {
  // A file that cannot be read counts as different and is written.
  const old = await readFile(file).catch(() => undefined)
  if (old?.equals(bytes)) return false
  await mkdir(dirname(file), { recursive: true })
  await writeFile(file, bytes)
  return true
}
