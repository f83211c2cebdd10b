import { pictureFault } from '@/components/moto-upload/picture_fault'
import { showToast } from '@/runtime'
import type { PictureEntry } from '@/types/media'
import type { QualityContact } from '@/types/quality'

export const noContact = (): QualityContact => ({
  userName: '',
  phone: '',
  wxNumber: '',
  address: '',
  registerImage: '',
})

/** Tells the rider what is missing; answers true, for the checks to return. */
export function missing(text: string, options?: Parameters<typeof showToast>[1]) {
  showToast(text, options)
  return true
}

/** Whether the licence is missing, or a way to reach the rider; he has then been told. */
export function contactMissing(contact: QualityContact, licence: readonly PictureEntry[]) {
  const fault = pictureFault(licence, '图片正在上传...')
  if (fault) return missing(fault)
  if (!licence.length) return missing('请上传行驶证图片', { mask: true })
  if (!contact.userName) return missing('请填写联系人')
  if (!contact.phone) return missing('请填写手机号码')
  if (contact.phone.length !== 11) return missing('手机号码错误，请检查')
  if (!contact.wxNumber) return missing('请填写微信号')
  if (!contact.address) return missing('请填写联系地址')
  return false
}
