/*
 * Lists a brand's models under two routes that share one handler, and the versions of a single
 * model.
 */
import { type Call, gone, on } from '../core'
import { brandRow, modelRow, versionRow } from '../vehicles'

function brandModels({ world, query }: Call) {
  const brand = world.brands.find(({ id }) => id === Number(query.brandId)) ?? gone()
  // recommendList is cut from these rows after the energy filter, so it holds up to four models of
  // the asked energy type.
  const rows = world.models
    .filter(({ brandId }) => brandId === brand.id)
    .filter(({ energyType }) => !query.energyType || energyType === query.energyType)
    .map((model) => modelRow(world, model))
  return {
    motorBrandInfo: { ...brandRow(brand), brandDesc: brand.desc },
    recommendList: brand.recommends ? rows.slice(0, 4) : [],
    motorModelList: rows,
    sortMotorClass: brand.leadingClasses,
  }
}
on('GET motorLib/getBrandModelListV3', brandModels)
on('GET motorLib/getBrandModelList', brandModels)

on('GET motorLib/motorTypeList', ({ world, query }) =>
  world.versions.filter(({ modelId }) => modelId === Number(query.modelId)).map(versionRow),
)
