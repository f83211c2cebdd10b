/*
 * Holds the state of a two-step form for offering a vehicle. One reactive request, two sets of
 * picture lists and the ticked services are changed in place and checked step by step by
 * `vehicleFault` and `papersFault`. `build` joins them into what is sent. `fill` loads an earlier
 * offer, while `buildDraft` and `restoreDraft` carry unfinished work over.
 */
import { reactive, shallowRef } from 'vue'
import { pictureFault, storedUrls } from '@/components/moto-upload/picture_fault'
import { restorePictures, storedPicture } from '@/components/moto-upload/restore_pictures'
import type { PictureEntry } from '@/types/media'
import type { MotorModelRow } from '@/types/model'
import type { SecondForm } from '@/types/second'

type SecondModel = Partial<
  Pick<MotorModelRow, 'modelId' | 'brandName' | 'modelName' | 'modelImageUrl'>
>

interface Service {
  title: string
  id: number
  selectd: boolean
}

/** The content of a draft. */
export interface SecondDraft {
  modelInfo: SecondModel
  secondReq: SecondForm
  modelImageList: PictureEntry[]
  registerImageList: PictureEntry[]
  selectService: Service[]
}

/**
 * A service's number is its position plus one, so '可小刀' is 2. Reordering or inserting texts would
 * change the meaning of numbers already stored in offers and drafts.
 */
const services = ['包过户', '可小刀', '随时看车', '送改件', '无倒无摔']

/**
 * A function, so that each form gets arrays of its own and `restoreDraft` can start from fresh
 * values.
 */
const emptyForm = (): SecondForm => ({
  secondId: undefined,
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

/**
 * The order of a list decides which empty field is reported first; the label begins the notice.
 */
type Field = [key: keyof SecondForm, label: string]
const vehicleFields: Field[] = [
  ['modelId', '关联车型'],
  ['context', '车况描述'],
  ['mileage', '行驶公里'],
  ['transferCount', '过户次数'],
  ['price', '转出价格'],
  ['phone', '联系电话'],
]
/** The `type` of a vehicle with a number plate, and of one that has none yet. */
export const withPlate = 1
export const withoutPlate = 2
const cityField: Field = ['adcode', '车辆所在城市']
const papersFields: Record<number, Field[]> = {
  [withPlate]: [
    cityField,
    ['registerTime', '首次上牌时间'],
    ['registerCity', '牌照归属'],
    ['registerCityArea', '牌照归属'],
  ],
  [withoutPlate]: [cityField],
}

const waitForPictures = '请等待图片上传完毕'

/** The offer of a vehicle as its seller fills it in. */
export function useSecondForm() {
  const secondReq = reactive(emptyForm())
  const modelInfo = shallowRef<SecondModel>({})
  // Keyed by `type`, so switching between the two kinds keeps the pictures of the other.
  const modelImageList = reactive<PictureEntry[]>([])
  /** The licence of a vehicle with a plate, the voucher of one without. */
  const papers = reactive<Record<number, PictureEntry[]>>({ [withPlate]: [], [withoutPlate]: [] })
  const selectService = reactive<Service[]>(
    services.map((title, index) => ({ title, id: index + 1, selectd: false })),
  )

  function chooseModel(model: SecondModel) {
    modelInfo.value = model
    secondReq.modelId = model.modelId ?? null
    secondReq.title = `${model.brandName} ${model.modelName}`
  }
  // The list is rebuilt in the order of `services`, not of the taps: ticking 3 and then 1 gives
  // [1, 3].
  function toggleService(service: Service) {
    service.selectd = !service.selectd
    secondReq.serviceList = selectService.filter(({ selectd }) => selectd).map(({ id }) => id)
  }

  function emptyFieldFault(fields: Field[]) {
    // Null, undefined and '' count as empty, but 0 doesn't: a `transferCount` of 0 passes.
    const emptyField = fields.find(([key]) => (secondReq[key] ?? '') === '')
    if (!emptyField) return
    const [, label] = emptyField
    return `${label}未填写`
  }
  /** The notice about the first fault in the first step. */
  function vehicleFault() {
    if (!modelImageList.length) return '请上传车辆图片'
    return pictureFault(modelImageList, waitForPictures) ?? emptyFieldFault(vehicleFields)
  }
  /** The same for the second step. */
  function papersFault() {
    // `type` must be 1 or 2 here, since other values have neither fields nor pictures.
    const fault = emptyFieldFault(papersFields[secondReq.type]!)
    if (fault) return fault
    const pictures = papers[secondReq.type]!
    // Only the voucher is compulsory; a vehicle with a plate passes without a picture of its
    // licence.
    if (secondReq.type === withoutPlate && !pictures.length) return '请上传购车凭证'
    return pictureFault(pictures, waitForPictures)
  }

  /** The form as it is sent. An earlier offer keeps the fields that only the server knows. */
  const build = (): SecondForm => ({
    ...secondReq,
    imageList: storedUrls(modelImageList),
    registerImage: storedUrls(papers[secondReq.type])[0] ?? null,
  })
  /** Shows an earlier offer; the server may write its numbers as texts. */
  function fill(offer: SecondForm, model: SecondModel) {
    // The checks compare with `===`, so '2' must become 2, and ['1', '3'] must become [1, 3] for
    // the ticks below to match.
    const type = Number(offer.type)
    const serviceList = (offer.serviceList ?? []).map(Number)
    // The converted values come last to win over the offer's own. Extra fields of the offer land
    // in `secondReq` too, from where `build` sends them back.
    Object.assign(secondReq, offer, { type, serviceList })
    modelInfo.value = model
    // Replaces the contents in place, because callers hold this very array.
    modelImageList.splice(0, Infinity, ...(offer.imageList ?? []).map(storedPicture))
    papers[type] = offer.registerImage ? [storedPicture(offer.registerImage)] : []
    for (const service of selectService) service.selectd = serviceList.includes(service.id)
  }

  // These are the live objects, not copies: later input still changes a draft that hasn't been
  // written out.
  const buildDraft = (): SecondDraft => ({
    modelInfo: modelInfo.value,
    secondReq,
    modelImageList,
    registerImageList: papers[secondReq.type]!,
    selectService,
  })
  function restoreDraft(draft: Partial<SecondDraft>) {
    // The empty form goes first, so a field that the draft lacks is reset instead of keeping its
    // present value. This also settles `type`, which picks the list of papers below.
    Object.assign(secondReq, emptyForm(), draft.secondReq)
    modelInfo.value = draft.modelInfo ?? {}
    modelImageList.splice(0, Infinity, ...restorePictures(draft.modelImageList))
    // A draft holds the papers of one type only, so both lists are emptied before that one is
    // filled.
    Object.assign(papers, { [withPlate]: [], [withoutPlate]: [] })
    papers[secondReq.type] = restorePictures(draft.registerImageList)
    const chosen = (draft.selectService ?? []).filter(({ selectd }) => selectd).map(({ id }) => id)
    for (const service of selectService) service.selectd = chosen.includes(service.id)
  }

  return {
    secondReq,
    modelInfo,
    modelImageList,
    papers,
    selectService,
    chooseModel,
    toggleService,
    vehicleFault,
    papersFault,
    build,
    fill,
    buildDraft,
    restoreDraft,
  }
}
export type SecondFormState = ReturnType<typeof useSecondForm>
