import { gone, on } from '../core'
import { modelRow } from '../vehicles'

on('GET motorLib/motorModelInfoV4', ({ world, query }) => {
  const model = world.models.find(({ id }) => id === Number(query.modelId)) ?? gone()
  return { ...modelRow(world, model), modelImage: model.imageUrl }
})
