/*
 * Reads the character map of a WOFF2 font: it walks the table directory to find where the map
 * begins, unpacks the data and collects the ranges.
 */
import { readFileSync } from 'node:fs'
import { brotliDecompressSync } from 'node:zlib'

const [CMAP, GLYF, LOCA, NAMED] = [0, 10, 11, 63]

/** The code points that a WOFF2 file maps to glyphs. */
export function fontCodes(file: string) {
  const bytes = readFileSync(file)
  let at = 48
  // Reads seven bits per byte until one is below 128: 129, 0 gives 1 × 128 + 0 = 128.
  const number = () => {
    let value = 0
    for (;;) {
      const byte = bytes[at++]
      value = value * 128 + (byte & 127)
      if (byte < 128) return value
    }
  }

  let [offset, cmap] = [0, 0]
  for (let left = bytes.readUInt16BE(12); left; left--) {
    const flags = bytes[at++]
    const table = flags & 63
    if (table === NAMED) at += 4
    const length = number()
    // For glyf and loca version 0 means transformed, for other tables it means unchanged; only
    // transformed ones carry a second length.
    const transformed = table === GLYF || table === LOCA ? flags < 64 : flags >= 64
    if (table === CMAP) cmap = offset
    offset += transformed ? number() : length
  }

  const data = brotliDecompressSync(bytes.subarray(at, at + bytes.readUInt32BE(20))).subarray(cmap)
  const ranges = data.subarray(data.readUInt32BE(8))
  if (ranges.readUInt16BE(0) !== 4) throw new Error(`${file}: unexpected character map`)
  const size = ranges.readUInt16BE(6)
  const codes = new Set<number>()
  for (let i = 0; i < size; i += 2) {
    // Ends come first, then two bytes of padding, then starts.
    const [end, start] = [ranges.readUInt16BE(14 + i), ranges.readUInt16BE(16 + size + i)]
    for (let code = start; code <= end; code++) codes.add(code)
  }
  return codes
}
