import { now } from '@/platform/clock'
import { download } from '@/platform/files'
import { storage } from '@/runtime'
import { settings } from '@/settings'
import type { MotorBrandInfo } from '@/types/model'

/** All brands of one kind, as the file host lists them; rejects when they can't be had. */
export async function fetchBrands(file: 'brandList' | 'brandListEnergy') {
  const answer = await download(`${settings.fileOrigin}/motorLib/${file}`)
  const { BrandList } = JSON.parse(await answer.text())
  if (!Array.isArray(BrandList)) throw new Error(`${file} holds no brands`)
  return BrandList as MotorBrandInfo[]
}

const week = 604_800_000
const cacheKeys = { brandList: 'BRAND_LIST_FUEL', brandListEnergy: 'BRAND_LIST_ELECTRIC' } as const

function readCache(text: string | undefined): MotorBrandInfo[] | undefined {
  try {
    const { brandData, time } = JSON.parse(text || '{}')
    return Array.isArray(brandData) && now() < time + week ? brandData : undefined
  } catch {
    return undefined
  }
}

/** The same from the phone's own copy, as long as that is less than a week old. */
export async function recentBrands(file: 'brandList' | 'brandListEnergy') {
  const key = cacheKeys[file]
  const cached = readCache(storage.get(key))
  if (cached) return cached
  const brandData = await fetchBrands(file)
  storage.set(key, JSON.stringify({ brandData, time: now() }))
  return brandData
}
