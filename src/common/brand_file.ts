import { download } from '@/platform/files'
import { settings } from '@/settings'
import type { MotorBrandInfo } from '@/types/model'

/** All brands of one kind, as the file host lists them; rejects when they can't be had. */
export async function fetchBrands(file: 'brandList' | 'brandListEnergy') {
  const answer = await download(`${settings.fileOrigin}/motorLib/${file}`)
  const { BrandList } = JSON.parse(await answer.text())
  if (!Array.isArray(BrandList)) throw new Error(`${file} holds no brands`)
  return BrandList as MotorBrandInfo[]
}
