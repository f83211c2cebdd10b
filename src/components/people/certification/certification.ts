/*
 * Keeps a person's and a firm's application side by side, fills them from the server's answers and
 * submits one of them. Loading a type brings an answer, which a watcher merges into the matching
 * form without losing what the rider has entered. Submitting checks the form for gaps, asks before
 * a personal certification is given up, and sends through a function that can recognise an
 * application already in review. The leave question watches the names and pictures of both forms.
 */
import { computed, reactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/asking/action'
import { mapped, useChoice } from '@/common/asking/answer'
import { doOnce } from '@/common/asking/do_once'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { storedUrls } from '@/components/moto-upload/picture_fault'
import { storedPicture } from '@/components/moto-upload/restore_pictures'
import { showModal, showToast } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import type { UserCertCondition } from '@/types/user'
import { conditionsOf } from './conditions'

/** 1 a person, 2 a firm. */
export type CertType = 1 | 2

const newApplication = (userCertClass: number) => ({
  /** 0 none, 1 certified, 2 in review, 3 refused. */
  userCertStatus: 0,
  userCertClass,
  userCertName: '',
  userCertId: '' as Id,
  authImages: [] as PictureEntry[],
  licenseImage: [] as PictureEntry[],
  isAgree: false,
})
export type Application = ReturnType<typeof newApplication>

/**
 * Null or a missing list gives an empty one, and empty addresses are dropped, so [undefined]
 * becomes [].
 */
const toPictures = (urls: (string | null | undefined)[] | null = []) =>
  (urls ?? []).filter((url) => !!url).map((url) => storedPicture(url!))
/**
 * A picture that is still uploading counts as present here; submit holds it back with isUploading.
 */
const hasPicture = (list: PictureEntry[]) => list.some(({ status }) => status !== 'failed')
const isUploading = ({ authImages, licenseImage }: Application) =>
  [...authImages, ...licenseImage].some(({ status }) => status === 'uploading')

/** The two applications of a rider, and their state on the server. */
export function useCertification() {
  // The firm's class starts at 0, which missingOfFirm reads as not chosen yet. The person's starts
  // at 1, the creator, who needs neither name nor pictures.
  const forms: Record<CertType, Application> = reactive({
    1: newApplication(1),
    2: newApplication(0),
  })
  const leaveQuestion = useLeaveQuestion(
    () =>
      Object.values(forms).map(({ userCertName, authImages, licenseImage }) => ({
        userCertName,
        authImages,
        licenseImage,
      })),
    '认证还没有提交，是否确认返回？',
  )
  leaveQuestion.begin()
  const condition = shallowRef<UserCertCondition>()
  const conditions = computed(() => conditionsOf(condition.value))
  const errText = shallowRef('')
  /** The type that is held already, or applied for. */
  const alreadyCertType = shallowRef<number>()

  // Merges one answer of the server. Conditions, notice and held type are taken from any answer,
  // the form's fields only from one about the type that was asked for.
  function takeCondition(type: CertType, data: UserCertCondition) {
    condition.value = data
    // An answer without a prompt leaves the earlier notice standing.
    errText.value = data.prompt || errText.value
    if (data.isCert) alreadyCertType.value = data.userCertType
    if (data.userCertType !== type) return
    const form = forms[type]
    form.userCertId = data.userCertId || form.userCertId
    // Keeps the rider's entries.
    if (!data.userCertStatus) {
      // Fills only an empty name, so a name that the rider has typed stays.
      form.userCertName ||= data.userCertName ?? ''
      return
    }
    // The first refusal fills the form, as the status goes from 0 to 3. A repeated one finds 3 on
    // both sides and returns, or a reload would wipe out the rider's corrections.
    const isBeingMended = form.userCertStatus === 3 && data.userCertStatus === 3
    if (isBeingMended) return
    form.userCertStatus = data.userCertStatus
    form.userCertName = data.userCertName ?? ''
    form.userCertClass = Number(data.userCertClass)
    if (data.userCertStatus !== 3) return
    // Only a refused application gets its pictures back, to be corrected and sent again.
    form.authImages = toPictures(data.authImages)
    form.licenseImage = toPictures([data.businessRegister])
  }

  // The type travels with the answer, so the watcher knows which form was asked about even if the
  // choice has moved on.
  const answer = useChoice((type: CertType) =>
    mapped($openApi.motorUser.getUserCertCondition(type), (told) => ({ type, told })),
  )
  // With the sync flush each answer is merged as soon as it is set; otherwise two in the same tick
  // would be reduced to the last.
  watch(
    answer.data,
    (data) => data && leaveQuestion.fill(() => takeCondition(data.type, data.told)),
    { flush: 'sync' },
  )

  const meetsConditions = (type: CertType) =>
    conditions.value[type].every(({ isVerify }) => isVerify)
  const nameTooLong = '认证名称不能超过16个字'

  /** The first thing that is missing. */
  function missingOfPerson() {
    // The order of the checks decides which notice comes first. A held firm certification rules
    // out a personal one before anything else is looked at.
    const { userCertClass, userCertName, authImages } = forms[1]
    if (alreadyCertType.value === 2) return '已经申请企业认证，无法继续申请个人认证'
    if (!meetsConditions(1)) return '请先完成认证需要的条件'
    // A creator has nothing to prove.
    if (userCertClass === 1) return
    if (!userCertName) return '请填写认证名称'
    if (!hasPicture(authImages)) return '请上传凭证照片'
    // Sixteen characters pass, seventeen don't.
    if (userCertName.length > 16) return nameTooLong
  }
  function missingOfFirm() {
    const { userCertClass, userCertName, licenseImage, isAgree } = forms[2]
    if (!meetsConditions(2)) return '请完成实名认证'
    if (!userCertClass) return '请选择认证类型'
    if (!userCertName) return '请输入认证名称'
    if (userCertName.length > 16) return nameTooLong
    if (!hasPicture(licenseImage)) return '请上传营业执照'
    if (!isAgree) return '请先阅读并同意隐私协议'
  }

  const { getUserCertCondition, submitUserCertInfo } = $openApi.motorUser
  // Tells whether the server has an application of this type in review. A failed request counts as
  // no, since told is then undefined.
  const isInReview = (type: CertType) => async () => {
    const told = await getUserCertCondition(type).catch(() => undefined)
    return told?.data?.userCertType === type && told.data.userCertStatus === 2
  }
  // One sender for each type, so that each looks for its own type in review.
  const send = {
    1: doOnce(submitUserCertInfo, isInReview(1)),
    2: doOnce(submitUserCertInfo, isInReview(2)),
  }
  const submit = useAction(async ({ ask }, type: CertType) => {
    const form = forms[type]
    const missing = type === 1 ? missingOfPerson() : missingOfFirm()
    if (missing) return showToast(missing)
    if (isUploading(form)) return showToast('图片正在上传...')
    // Only a firm's application gets here with the other type held; missingOfPerson has already
    // turned back the opposite case.
    const endsPersonal = type === 2 && alreadyCertType.value === 1
    const content = '继续申请将会注销个人认证，是否继续？'
    if (endsPersonal && !(await showModal({ title: '提示', content }))) return
    // A creator's name and pictures are sent empty even if the form still holds some from another
    // class.
    const isCreator = type === 1 && form.userCertClass === 1
    const application = {
      certType: type,
      certClass: form.userCertClass,
      certName: isCreator ? '' : form.userCertName,
      authImages: isCreator ? [] : storedUrls(form.authImages),
      businessRegister: type === 2 ? storedUrls(form.licenseImage)[0] : undefined,
      userCertId: form.userCertId,
    }
    const { isFormer } = await ask(send[type](application))
    // An earlier application stands in place of this one, so the server's state is loaded instead
    // of marking these entries as sent.
    if (isFormer) {
      showToast('已在审核中，以已提交的内容为准')
      return answer.reload()
    }
    showToast('提交成功', { icon: 'success' })
    // Takes over the new state, 2 for in review, without asking the server again.
    form.userCertStatus = 2
    alreadyCertType.value = type
    leaveQuestion.begin()
  })

  return { forms, conditions, errText, alreadyCertType, load: answer.turnTo, submit }
}
