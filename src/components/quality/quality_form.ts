/*
 * Keeps a quality report while it is written in three steps: choices and model, then title,
 * pictures and text, then contact and licence. The form starts from a published report, a draft or
 * a given model, and all of them end up in the same record, picture lists and step. Submitting
 * checks the present step and moves on, and at the last step it publishes. The pictures live
 * outside the record as upload entries and become plain addresses only for the draft's imageList
 * and for publishing.
 */
import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import type { ChosenModel } from '@/catalogue'
import { useChoice } from '@/common/asking/answer'
import { QUALITY_CLAIMS, QUALITY_ISSUES } from '@/common/tables/quality'
import { useLeaveDraft } from '@/components/moto-pub/leave_draft'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { loadContent } from '@/components/moto-pub/load_content'
import { sameText } from '@/common/texts/same_text'
import { newestOwn, publishOnce } from '@/components/moto-pub/publish_once'
import { showPublished } from '@/components/moto-pub/show_published'
import { pictureFault, storedUrls } from '@/components/moto-upload/picture_fault'
import { restorePictures, storedPicture } from '@/components/moto-upload/restore_pictures'
import { onReady, openFor, usePage } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import type { QualityRecord } from '@/types/quality'
import { contactMissing, missing, noContact } from './contact_form'

type Model = Pick<ChosenModel, 'modelId' | 'modelName' | 'brandName'>

/** A draft: the record, but with the form's pictures. */
interface QualityDraft extends Omit<QualityRecord, 'imageUrlList' | 'draftId'> {
  /**
   * Addresses only; restoring reads the entries in imageUrlList and not this list.
   */
  imageList: string[]
  imageUrlList: PictureEntry[]
  registerImageUrl: PictureEntry[]
  motorInfo: Model | null
  qualityName: string
  requestName: string
}

/**
 * A function, so that a restored draft starts from fresh values. Its keys also decide what
 * takeFields copies: a field that isn't listed here is dropped when a report or draft is loaded.
 */
const newRecord = (): Omit<QualityRecord, 'imageUrlList' | 'draftId'> => ({
  qualityId: 0,
  type: 3,
  reportIssue: 0,
  reportClaim: 0,
  modelId: 0,
  title: '',
  content: '',
  ...noContact(),
})

/**
 * The code is made a number first, since an id may come as text: '2' finds the row with code 2. A
 * code without a row gives an empty name.
 */
const nameOf = (table: typeof QUALITY_ISSUES, code: Id) =>
  table.find((row) => row.code === Number(code))?.name ?? ''

/** A quality report while it is written, step by step. */
export function useQualityForm() {
  const page = usePage()
  const record = reactive(newRecord())
  const motorInfo = shallowRef<Model | null>(null)
  const pictures = ref<PictureEntry[]>([])
  const licence = ref<PictureEntry[]>([])
  const step = ref(0)
  const names = computed(() => ({
    qualityName: nameOf(QUALITY_ISSUES, record.reportIssue),
    requestName: nameOf(QUALITY_CLAIMS, record.reportClaim),
  }))
  const pictureUrls = () => storedUrls(pictures.value)

  /** Takes over the fields that a report has, and no others. */
  function takeFields(stored: Partial<QualityRecord | QualityDraft>) {
    const fields = Object.keys(record) as (keyof typeof record)[]
    // Only null and undefined keep the present value; a stored 0 or '' is taken over.
    for (const field of fields) Object.assign(record, { [field]: stored[field] ?? record[field] })
  }

  const leaveQuestion = useLeaveQuestion(() => [record, pictures.value, licence.value])
  const draft = useLeaveDraft<QualityDraft>({
    kind: 'QUALITY',
    tab: 4,
    build: () => ({
      ...record,
      ...names.value,
      motorInfo: motorInfo.value,
      imageList: pictureUrls(),
      imageUrlList: pictures.value,
      registerImageUrl: licence.value,
    }),
    restore(stored) {
      // Nothing is stored once the draft was published elsewhere: the form starts anew.
      Object.assign(record, newRecord())
      // The reset has to come first: takeFields keeps the present value where the draft has none,
      // so earlier entries would otherwise survive.
      takeFields(stored)
      step.value = 0
      motorInfo.value = stored.motorInfo ?? null
      pictures.value = restorePictures(stored.imageUrlList)
      licence.value = restorePictures(stored.registerImageUrl)
    },
    pictures: () => [...pictures.value, ...licence.value],
    step,
    // False at the first step means that there is no step left to go back to.
    stepBack() {
      if (step.value === 0) return false
      step.value--
      return true
    },
    // A published report has no draft.
    filled: () => !record.qualityId && motorInfo.value !== null,
  })

  /** The model that the page was opened with, or that a published report is about. */
  const givenModel = useChoice((modelId: Id) => $api.motorModelInfoV4({ modelId }))
  watch(givenModel.data, (model) => {
    // Looked up when the answer arrives, so a model that was chosen or restored meanwhile isn't
    // overwritten.
    const hasChosen = Boolean(motorInfo.value)
    if (!hasChosen) draft.fill(() => takeModel(model!))
  })
  async function chooseModel() {
    const model = await openFor('pages/moto-select/base', 'select_model')
    if (model) takeModel(model)
  }
  // Both are set together: the step check looks at modelId, while the draft counts as filled by
  // motorInfo.
  function takeModel(model: Model) {
    motorInfo.value = model
    record.modelId = model.modelId
  }

  async function loadReport(qualityId: Id) {
    const stored = await loadContent(page, () => $openApi.motorQuality.editQuality({ qualityId }))
    if (!stored) return
    // This also brings the qualityId, and with it the form no longer counts as filled for a draft.
    takeFields(stored)
    pictures.value = (stored.imageUrlList ?? []).map(storedPicture)
    licence.value = stored.registerImage ? [storedPicture(stored.registerImage)] : []
    leaveQuestion.begin()
    // The record has its modelId already; this fetches the model for motorInfo, so the first step
    // can be passed even before it arrives.
    void givenModel.load(stored.modelId)
  }
  onReady(() => {
    // The first one present wins: a report's id, then a draft, then a model. With an id, a modelId
    // in the query is ignored, as the report names its own.
    const { id, modelId, draftId } = page.query
    if (id) void loadReport(id)
    else if (draftId) void draft.load(draftId)
    else if (modelId) void givenModel.load(modelId)
  })

  function choiceMissing() {
    if (!record.reportIssue) return missing('忘记选择反馈问题类型了哦')
    if (!record.reportClaim) return missing('忘记选择反馈诉求了哦')
    if (!record.modelId) return missing('忘记选择车型品牌了哦')
    return false
  }
  function storyMissing() {
    const { title, content } = record
    if (!title) return missing('忘记写标题了哦')
    if (title.length < 3) return missing('标题字数不能少于3个')
    // Faults of the entries are told before the check for an empty list, and both before the text
    // is looked at.
    const fault = pictureFault(pictures.value)
    if (fault) return missing(fault)
    if (!pictures.value.length) return missing('请上传至少一张图片', { mask: true })
    if (!content) return missing('请填写反馈内容')
    // Both limits are inclusive: 30 and 300 pass, 29 and 301 don't. Spaces count, as nothing is
    // trimmed.
    if (content.length < 30) return missing('内容字数不能少于30个')
    if (content.length > 300) return missing('内容字数不能大于300个')
    return false
  }
  /** Whether the present step lacks something; the rider has then got a notice. */
  function isStepIncomplete() {
    if (step.value === 0) return choiceMissing()
    if (step.value === 1) return storyMissing()
    // The record itself serves as the contact, because newRecord spreads the contact fields into
    // it.
    return contactMissing(record, licence.value)
  }

  const send = publishOnce({
    key: 'qualityId',
    send: $openApi.motorQuality.pushQuality,
    look: newestOwn('QUALITY'),
    read: (qualityId) => $openApi.motorQuality.editQuality({ qualityId }),
    // Title and content alone decide; reports that differ only in model, pictures or contact count
    // as the same.
    isSame: (stored, sent: QualityRecord) =>
      sameText(stored.title, sent.title) && sameText(stored.content, sent.content),
  })
  async function publish() {
    // Relies on the last step's check having passed, which guarantees at least one licence entry;
    // with an empty list this line would throw. Only the first entry is sent.
    record.registerImage = licence.value[0]!.url!
    await draft.publish(
      send,
      { ...record, imageUrlList: pictureUrls() },
      ({ qualityId }) => showPublished(page, 'pages/article-detail/quality', qualityId),
      '网络错误，请稍后再试',
    )
  }

  return {
    record,
    motorInfo,
    pictures,
    licence,
    step,
    names,
    openDrafts: draft.openDrafts,
    /** Anything at all has been entered. */
    started: computed(() => {
      const { reportIssue, reportClaim, title, content, userName, phone, wxNumber, address } =
        record
      // Unset choices are 0 or null and unset texts are '', so they count as nothing. A picture
      // entry is an object and counts even before it has an address.
      const choices = [reportIssue, reportClaim, motorInfo.value]
      const texts = [title, content, userName, phone, wxNumber, address]
      const uploads = [...pictures.value, ...licence.value]
      return [...choices, ...texts, ...uploads].some(Boolean)
    }),
    chooseModel,
    // From step 0, three complete submits lead to 1, to 2, and then to publishing, with the step
    // staying at 2. An incomplete step changes nothing but shows its notice.
    onSubmit() {
      if (isStepIncomplete()) return
      if (step.value < 2) step.value++
      else void publish()
    },
  }
}
export type QualityFormState = ReturnType<typeof useQualityForm>
