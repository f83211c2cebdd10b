import { openFor } from '@/runtime'
import type { MotorParam, ServiceGoods } from '@/types/service'

const oils = ['H01', 'H08']
export const tyres = ['FRONT_TIRE', 'REAR_TIRE']

interface Service {
  /** Codes of the parts that all projects have; the list leaves them out. */
  itemCodeList: string[]
  modelId: number
  motorParamList: MotorParam[]
}

/** The parameters that a part must have; undefined for parts that depend on the model. */
function paramsFor(classCode: string, { motorParamList }: Service) {
  if (oils.includes(classCode)) return motorParamList
  if (tyres.includes(classCode))
    return motorParamList.filter((param) => param.classCode === classCode)
}

/** Lets the rider choose another part of the same class. */
export async function choosePart(former: ServiceGoods, service: Service) {
  const { classCode, itemCode, recommendCount } = former
  const selectParmas = paramsFor(classCode, service)
  const list = selectParmas ? 'goods-list-service-product' : 'goods-list-service-model'
  const chosen = (await openFor(`pages/moto-goods/${list}`, 'SWITCH_SERVICE_GOODS', {
    itemCodeList: service.itemCodeList.join(','),
    classCode,
    activeCode: itemCode,
    modelId: service.modelId,
    selectParmas,
    recommendCount,
  })) as ServiceGoods | undefined
  if (chosen?.classCode === classCode) return chosen
}
