/*
 * Checks the files in `public` against the tables of pictures and icons, and reports all faults at
 * once.
 */
import { existsSync, statSync } from 'node:fs'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { readTable } from '../../assets/kit/table'
import { fontCodes } from './font_codes'

/**
 * An empty string means no fault, which is what the filter below relies on.
 */
async function fault({ path, size }: Record<string, string>) {
  const file = `public/${path}`
  if (!existsSync(file)) return `${path}: missing`
  if (path.endsWith('.mp4')) return statSync(file).size > 50_000 ? '' : `${path}: too small`
  // With several frames, `pageHeight` is the height of one.
  const { width = 0, height = 0, pageHeight = height } = await sharp(file).metadata()
  const [wide, high] = size ? size.split('x').map(Number) : [1, 1]
  if (width < wide || pageHeight < high) return `${path}: ${width}x${pageHeight} for ${size}`
  // Allows 5% in shape: for 200x100, 204x100 is off by 0.02 and passes, 220x100 by 0.1 and fails.
  const bent = size && Math.abs(width / pageHeight / (wide / high) - 1) > 0.05
  return bent ? `${path}: shape ${width}x${pageHeight} for ${size}` : ''
}

test('every picture of the table is there, sharp enough and in shape', async () => {
  const faults = await Promise.all(readTable('images.tsv').map(fault))
  expect(faults.filter(Boolean)).toEqual([])
})

test.each([
  ['iconfontv2', 'motorIcon'],
  ['customIconFont', 'customIcon'],
  ['weatherIconFont', 'weatherIcon'],
])('the font %s has every icon of the table', (font, folder) => {
  const codes = fontCodes(`public/static/iconfonts/${folder}/iconfont.woff2`)
  const icons = readTable('icons.tsv').filter((icon) => icon.font === font)
  // The table holds codes in hexadecimal, the font's set holds numbers.
  expect(icons.filter((icon) => !codes.has(parseInt(icon.code, 16)))).toEqual([])
})
