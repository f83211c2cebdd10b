import type { AddressInfo } from '@/types/order'

/** What a rider enters of an address. */
export type AddressForm = Pick<AddressInfo, 'consigneeName' | 'phoneNumber' | 'address'> &
  Pick<AddressInfo, 'province' | 'city' | 'district' | 'adcode'>

export const emptyAddress = (): AddressForm => ({
  ...{ consigneeName: '', phoneNumber: '', address: '' },
  ...{ province: '', city: '', district: '', adcode: '' },
})

export const isMobile = (number: string) => /^1[3-9]\d{9}$/.test(number)

/** What is missing or wrong; a number that was there before is not tested again. */
export function faultOf(form: AddressForm, before?: AddressForm, regionHint = '请填写收货地址') {
  if (!form.consigneeName.trim()) return '请填写联系人姓名'
  if (!form.phoneNumber) return '请填写联系人手机号码'
  if (form.phoneNumber !== before?.phoneNumber && !isMobile(form.phoneNumber))
    return '请输入正确的手机号码'
  if (!form.province) return regionHint
  if (!form.address.trim()) return '请填写详细收货地址'
  return undefined
}

/** What the server is told: all of a new address, of another what changed, and always its region's code. */
export function changesOf(form: AddressForm, before?: AddressForm): Partial<AddressForm> {
  if (!before) return form
  const isMoved = (['province', 'city', 'district'] as const).some(
    (key) => form[key] !== before[key],
  )
  const { consigneeName, phoneNumber, address, adcode, ...region } = form
  return {
    adcode,
    ...(consigneeName !== before.consigneeName && { consigneeName }),
    ...(phoneNumber !== before.phoneNumber && { phoneNumber }),
    ...(address !== before.address && { address }),
    ...(isMoved && region),
  }
}
