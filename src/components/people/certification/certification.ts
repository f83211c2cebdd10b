import { computed, reactive, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAction } from '@/common/action'
import { useChoice } from '@/common/answer'
import { showModal, showToast } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { PictureEntry } from '@/types/media'
import type { UserCertCondition } from '@/types/user'
import { conditionsOf } from './conditions'

/** 1 a person, 2 a firm. */
export type CertType = 1 | 2

const blank = (userCertClass: number) => ({
  /** 0 none, 1 certified, 2 in review, 3 refused. */
  userCertStatus: 0,
  userCertClass,
  userCertName: '',
  userCertId: '' as Id,
  authImages: [] as PictureEntry[],
  licenseImage: [] as PictureEntry[],
  isAgree: false,
})
export type Application = ReturnType<typeof blank>

const stored = (urls: (string | null | undefined)[] | null = []) =>
  (urls ?? []).flatMap((url): PictureEntry[] =>
    url ? [{ url, status: 'success', message: '' }] : [],
  )
const finished = (list: PictureEntry[]) =>
  list.flatMap(({ status, url }) => (status === 'success' && url ? [url] : []))
const chosen = (list: PictureEntry[]) => list.some(({ status }) => status !== 'failed')
const isUploading = ({ authImages, licenseImage }: Application) =>
  [...authImages, ...licenseImage].some(({ status }) => status === 'uploading')

/** The two applications of a rider, and what the server says of them. */
export function useCertification() {
  const forms: Record<CertType, Application> = reactive({ 1: blank(1), 2: blank(0) })
  const condition = shallowRef<UserCertCondition>()
  const conditions = computed(() => conditionsOf(condition.value))
  const errText = shallowRef('')
  /** Held already, or applied for. */
  const alreadyCertType = shallowRef<number>()

  function apply(type: CertType, data: UserCertCondition) {
    condition.value = data
    errText.value = data.prompt || errText.value
    if (data.isCert) alreadyCertType.value = data.userCertType
    if (data.userCertType !== type) return
    const form = forms[type]
    form.userCertId = data.userCertId || form.userCertId
    // What the rider is filling in stays as it is.
    if (!data.userCertStatus) {
      form.userCertName ||= data.userCertName ?? ''
      return
    }
    form.userCertStatus = data.userCertStatus
    form.userCertName = data.userCertName ?? ''
    form.userCertClass = Number(data.userCertClass)
    if (data.userCertStatus !== 3) return
    form.authImages = stored(data.authImages)
    form.licenseImage = stored([data.businessRegister])
  }

  let shown: CertType = 1
  const told = useChoice((type: CertType) => $openApi.motorUser.getUserCertCondition(type))
  watch(told.data, (data) => apply(shown, data!), { flush: 'sync' })
  function load(type: CertType) {
    shown = type
    return told.load(type)
  }

  /** What is still missing, in the order in which the rider is told. */
  function missingOf(type: CertType) {
    const { userCertClass, userCertName, authImages, licenseImage, isAgree } = forms[type]
    const tooLong = userCertName.length > 16 && '认证名称不能超过16个字'
    const isMet = conditions.value[type].every(({ isVerify }) => isVerify)
    if (type === 2)
      return (
        (!isMet && '请完成实名认证') ||
        (!userCertClass && '请选择认证类型') ||
        (!userCertName && '请输入认证名称') ||
        tooLong ||
        (!chosen(licenseImage) && '请上传营业执照') ||
        (!isAgree && '请先阅读并同意隐私协议')
      )
    if (alreadyCertType.value === 2) return '已经申请企业认证，无法继续申请个人认证'
    if (!isMet) return '请先完成认证需要的条件'
    if (userCertClass === 1) return ''
    return (
      (!userCertName && '请填写认证名称') || (!chosen(authImages) && '请上传凭证照片') || tooLong
    )
  }

  const submit = useAction(async ({ ask }, type: CertType) => {
    const form = forms[type]
    const missing = missingOf(type)
    if (missing) return showToast(missing)
    if (isUploading(form)) return showToast('图片正在上传...')
    const content = '继续申请将会注销个人认证，是否继续？'
    if (type === 2 && alreadyCertType.value === 1 && !(await showModal({ title: '提示', content })))
      return
    const isPlain = type === 1 && form.userCertClass === 1
    const call = $openApi.motorUser.submitUserCertInfo({
      certType: type,
      certClass: form.userCertClass,
      certName: isPlain ? '' : form.userCertName,
      authImages: isPlain ? [] : finished(form.authImages),
      ...(type === 2 && { businessRegister: finished(form.licenseImage)[0] }),
      userCertId: form.userCertId,
    })
    const { userCertId } = await ask(call)
    if (!userCertId) return
    showToast('提交成功', { icon: 'success' })
    form.userCertStatus = 2
    alreadyCertType.value = type
  })

  return { forms, conditions, errText, alreadyCertType, load, submit }
}
