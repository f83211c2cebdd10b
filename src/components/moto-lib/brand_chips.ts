import { arrangeModels, classTabs, modelHeading } from '@/common/vehicles/arrange_models'
import type { BrandModels, MotorModelRow } from '@/types/model'

export interface BrandChip {
  name: string
  /** 0 for all classes. */
  code: number
  /** Shows the models of this state alone. */
  saleStatus?: number
}

const states: [saleStatus: number, name: string][] = [
  [2, '即将上市'],
  [4, '未上市'],
  [3, '未引进'],
  [0, '已停产'],
]

/** The models of a brand in their order, and the chips that choose among them. */
export function sortBrand({ motorModelList, sortMotorClass }: BrandModels) {
  const arranged = arrangeModels(motorModelList ?? [], sortMotorClass ?? [])
  const hasState = (state: number) => arranged.some(({ saleStatus }) => saleStatus === state)
  const chips: BrandChip[] = [
    ...classTabs(arranged),
    ...states
      .filter(([state]) => hasState(state))
      .map(([saleStatus, name]) => ({ name, code: 0, saleStatus })),
  ]

  function rowsOf({ code, saleStatus }: BrandChip) {
    const isOfState = saleStatus !== undefined
    function isShown(model: MotorModelRow) {
      if (isOfState) return model.saleStatus === saleStatus
      return code === 0 || model.motorClass === code
    }
    return arranged
      .map((model, index) => ({ ...model, heading: modelHeading(arranged, index, isOfState) }))
      .filter(isShown)
  }
  return { chips, rowsOf }
}
