import { reactive, shallowRef } from 'vue'
import { restorePictures, storedPicture } from '@/components/moto-upload/restore_pictures'
import type { PictureEntry } from '@/types/media'
import type { SecondForm } from '@/types/second'

export interface SecondModel {
  modelId?: number
  brandName?: string
  modelName?: string
  modelImageUrl?: string
}

interface Service {
  title: string
  id: number
  selectd: boolean
}

/** What a draft holds. */
export interface SecondDraft {
  modelInfo: SecondModel
  secondReq: SecondForm
  modelImageList: PictureEntry[]
  registerImageList: PictureEntry[]
  selectService: Service[]
}

const services = ['包过户', '可小刀', '随时看车', '送改件', '无倒无摔']

const emptyForm = (): SecondForm => ({
  adcode: null,
  cityName: null,
  context: '',
  imageList: [],
  mileage: null,
  modelId: null,
  oldPrice: null,
  phone: null,
  price: null,
  registerCity: null,
  registerCityArea: null,
  registerImage: null,
  registerNumber: null,
  registerTime: null,
  serviceList: [],
  title: null,
  transferCount: null,
  wxNumber: null,
  type: 1,
})

type Field = [keyof SecondForm, label: string]
const vehicleFields: Field[] = [
  ['modelId', '关联车型'],
  ['context', '车况描述'],
  ['mileage', '行驶公里'],
  ['transferCount', '过户次数'],
  ['price', '转出价格'],
  ['phone', '联系电话'],
]
const city: Field = ['adcode', '车辆所在城市']
const paperFields: Record<number, Field[]> = {
  1: [
    city,
    ['registerTime', '首次上牌时间'],
    ['registerCity', '牌照归属'],
    ['registerCityArea', '牌照归属'],
  ],
  2: [city],
}

const waitForPictures = '请等待图片上传完毕'
const isStored = ({ status }: PictureEntry) => status === 'success'

/** The offer of a vehicle as its seller fills it in. */
export function useSecondForm() {
  const secondReq = reactive(emptyForm())
  const modelInfo = shallowRef<SecondModel>({})
  const modelImageList = reactive<PictureEntry[]>([])
  /** The licence (1) and the voucher (2): the one is never taken for the other. */
  const papers = reactive<Record<number, PictureEntry[]>>({ 1: [], 2: [] })
  const selectService = reactive<Service[]>(
    services.map((title, i) => ({ title, id: i + 1, selectd: false })),
  )

  const missing = (fields: Field[]) => {
    const field = fields.find(([name]) => (secondReq[name] ?? '') === '')
    return field && `${field[1]}未填写`
  }

  return {
    secondReq,
    modelInfo,
    modelImageList,
    papers,
    selectService,

    chooseModel(model: SecondModel) {
      modelInfo.value = model
      secondReq.modelId = model.modelId ?? null
      secondReq.title = `${model.brandName} ${model.modelName}`
    },
    toggleService(service: Service) {
      service.selectd = !service.selectd
      secondReq.serviceList = selectService.filter((one) => one.selectd).map(({ id }) => id)
    },

    /** What is still wrong with the first step, in the words for the seller. */
    vehicleFault() {
      if (!modelImageList.length) return '请上传车辆图片'
      if (!modelImageList.every(isStored)) return waitForPictures
      return missing(vehicleFields)
    },
    papersFault() {
      const paper = papers[secondReq.type]!
      const fault = missing(paperFields[secondReq.type]!)
      if (fault) return fault
      if (secondReq.type === 2 && !paper.length) return '请上传购车凭证'
      if (!paper.every(isStored)) return waitForPictures
    },

    /** Fields that only the server knows go back with it, or a second listing would appear. */
    build: (): SecondForm => ({
      ...secondReq,
      imageList: modelImageList.filter(isStored).map(({ url }) => url!),
      registerImage: papers[secondReq.type]!.find(isStored)?.url ?? null,
    }),
    take(form: SecondForm, model: SecondModel) {
      Object.assign(secondReq, form)
      modelInfo.value = model
      modelImageList.splice(0, Infinity, ...form.imageList.map(storedPicture))
      papers[form.type] = form.registerImage ? [storedPicture(form.registerImage)] : []
      for (const one of selectService) one.selectd = form.serviceList.includes(one.id)
    },

    buildDraft: (): SecondDraft => ({
      modelInfo: modelInfo.value,
      secondReq,
      modelImageList,
      registerImageList: papers[secondReq.type]!,
      selectService,
    }),
    restoreDraft(draft: Partial<SecondDraft>) {
      Object.assign(secondReq, draft.secondReq)
      modelInfo.value = draft.modelInfo ?? {}
      modelImageList.splice(0, Infinity, ...restorePictures(draft.modelImageList))
      papers[secondReq.type] = restorePictures(draft.registerImageList)
      for (const one of selectService)
        one.selectd = Boolean(draft.selectService?.find(({ id }) => id === one.id)?.selectd)
    },
  }
}
export type SecondFormState = ReturnType<typeof useSecondForm>
