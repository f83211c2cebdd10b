// Brands, models and versions as the app receives them.
import type { Model } from './data/models'
import type { Version } from './data/versions'
import { modelNames } from './records'
import type { World } from './world'

const inTenThousands = (yuan: number) => (yuan / 10_000).toFixed(2)

/** "3.38-3.68万元", or "9980元" where all is below ten thousand. */
function priceText({ minPrice, maxPrice, priceStr }: Model) {
  if (priceStr !== undefined) return priceStr
  const prices = [...new Set([minPrice, maxPrice])].filter((price) => price) as number[]
  if (!prices.length) return '暂无价格'
  const isSmall = Math.max(...prices) < 10_000
  return isSmall ? `${prices.join('-')}元` : `${prices.map(inTenThousands).join('-')}万元`
}

/** A model in any list. */
export function modelRow(world: World, model: Model) {
  const names = modelNames(world, model.id)
  return {
    ...names,
    name: `${names.brandName} ${names.modelName}`,
    motorName: `${names.brandName} ${names.modelName}`,
    motorClass: model.modelClass || undefined,
    energyType: model.energyType,
    modelImageUrl: model.imageUrl,
    preViewImageUrl: model.imageUrl,
    isTest: model.tested,
    reviewScore: model.score,
    priceStr: priceText(model),
    minPrice: model.minPrice ?? 0,
    maxPrice: model.maxPrice ?? 0,
    saleStatus: model.saleStatus,
  }
}

export const versionRow = ({ id, name, year, price, saleStatus, tested }: Version) => ({
  motorTypeId: id,
  motorTypeName: name,
  typeYear: year,
  price,
  saleStatus,
  isTest: tested,
})

export const brandRow = ({ id, name, logo }: World['brands'][number]) => ({
  brandId: id,
  brandName: name,
  logImageUrl: logo,
  aleph: name[0],
})

/** The lists of all brands, or of those with electric models, as files beside the pictures. */
export function brandFile({ brands }: World, name: string) {
  if (name !== 'brandList' && name !== 'brandListEnergy') return undefined
  const listed = brands.filter(({ isElectric }) => isElectric || name === 'brandList')
  const BrandList = listed.map(brandRow).toSorted((a, b) => a.aleph.localeCompare(b.aleph))
  return { BrandList }
}
