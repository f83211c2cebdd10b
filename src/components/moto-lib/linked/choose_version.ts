import { openFor } from '@/runtime'
import type { MotorModelInfo } from '@/types/model'

type Shown = Pick<MotorModelInfo, 'modelId' | 'brandName' | 'modelName' | 'modelImage'>

/** Lets the rider choose one version of a model, or all of them; nothing when he leaves it. */
export function chooseVersion(model: Shown, query?: { showChooseOtherBrand: 'true' }) {
  const { modelId, brandName, modelName, modelImage } = model
  const motoData = { modelId, brandName, modelName, modelImage }
  return openFor('pages/moto-lib/moto-select-model', 'onChooseModel', { motoData, ...query })
}
