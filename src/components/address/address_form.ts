import { $openApi } from '@/api/open_api'
import { whenConfirmed, type Steps } from '@/common/asking/action'
import { allPages } from '@/common/asking/all_pages'
import { mapped } from '@/common/asking/answer'
import { sameText } from '@/common/texts/same_text'
import { findAdded, sendOnce } from '@/common/asking/send_once'
import { showToast } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { AddressInfo } from '@/types/order'

const { motorAddress } = $openApi

/** The fields of an address that a rider enters. */
export type AddressForm = Pick<AddressInfo, 'consigneeName' | 'phoneNumber' | 'address'> &
  Pick<AddressInfo, 'province' | 'city' | 'district' | 'adcode'>

export const emptyAddress = (): AddressForm => ({
  consigneeName: '',
  phoneNumber: '',
  address: '',
  province: '',
  city: '',
  district: '',
  adcode: '',
})

export function formOf(address?: Partial<AddressInfo>) {
  const form = emptyAddress()
  for (const key of Object.keys(form) as (keyof AddressForm)[]) form[key] = address?.[key] ?? ''
  return form
}

export const isMobile = (number: string) => /^1[3-9]\d{9}$/.test(number)

/** The first fault of the form; an unchanged phone number isn't tested again. */
export function faultOf(form: AddressForm, before?: AddressForm, regionHint = '请填写收货地址') {
  if (!form.consigneeName.trim()) return '请填写联系人姓名'
  if (!form.phoneNumber) return '请填写联系人手机号码'
  if (form.phoneNumber !== before?.phoneNumber && !isMobile(form.phoneNumber))
    return '请输入正确的手机号码'
  if (!form.province) return regionHint
  if (!form.address.trim()) return '请填写详细收货地址'
  return undefined
}

/**
 * The fields to send: all of a new address, else the changed ones, and always the region's code.
 */
export function changesOf(form: AddressForm, before?: AddressForm): Partial<AddressForm> {
  if (!before) return form
  const isMoved = (['province', 'city', 'district'] as const).some(
    (key) => form[key] !== before[key],
  )
  const { consigneeName, phoneNumber, address, adcode, ...region } = form
  const changes: Partial<AddressForm> = isMoved ? { adcode, ...region } : { adcode }
  if (consigneeName !== before.consigneeName) changes.consigneeName = consigneeName
  if (phoneNumber !== before.phoneNumber) changes.phoneNumber = phoneNumber
  if (address !== before.address) changes.address = address
  return changes
}

/** Changes an address that was added from the same form. */
const change = (addressId: Id | null, form: AddressForm) =>
  mapped(
    motorAddress.addOrUpdateAddress({ ...form, addressId: Number(addressId) }),
    () => addressId,
  )

/** Adds an address; trying again after a lost answer adds no second one. */
function addOnce() {
  const fields = Object.keys(emptyAddress()) as (keyof AddressForm)[]
  return sendOnce<AddressForm, Id | null, AddressInfo[]>({
    send: (form) => motorAddress.addOrUpdateAddress(form),
    look: () => allPages(motorAddress.getMyAddressList),
    async find(now, before, form) {
      const found = await findAdded(
        now,
        before,
        ({ addressId }) => addressId,
        (address) => fields.every((field) => sameText(address[field], form[field])),
      )
      return found?.addressId
    },
    change,
  })
}

/**
 * Sends the form of one opening. The next opening needs a new sender: it may add another address.
 */
export function addressSender() {
  const add = addOnce()
  let wasUsed = false
  /** Added from this form, which may have stayed open beneath another page. */
  let addedId: Id | null = null
  return {
    /**
     * After a first try the server's address may differ from the one that the form was opened with.
     */
    wasUsed: () => wasUsed,
    /** Adds an address, or makes the changes to the one that has an id. */
    send(address: AddressForm & { addressId?: number }, changes: Partial<AddressForm> = address) {
      wasUsed = true
      const { addressId } = address
      if (addressId) return motorAddress.addOrUpdateAddress({ ...changes, addressId })
      if (addedId) return change(addedId, address)
      return whenConfirmed(add(address), (id) => (addedId = id))
    },
  }
}

/**
 * Stores the entered address. `stored` is called even if the rider has left the form, `otherwise`
 * when the server may or may not have it.
 */
export function useStoreAddress(stored: (address: AddressInfo) => void, otherwise: () => void) {
  const sender = addressSender()

  /** Answers false for a faulty form, and `before` itself for an unchanged one. */
  return async function store(
    { ask }: Steps,
    form: AddressForm,
    before?: AddressInfo,
    regionHint?: string,
  ) {
    const changes = changesOf(form, sender.wasUsed() ? undefined : before)
    // The region's code is always among them.
    const isUnchanged = Object.keys(changes).length === 1
    if (before && isUnchanged) return before
    const fault = faultOf(form, before, regionHint)
    if (fault) {
      showToast(fault)
      return false
    }
    const entered = { ...form }
    const addressId = before?.addressId
    const sent = sender.send({ ...entered, addressId }, changes)
    const tell = (id: Id | null) =>
      stored({ ...before, ...entered, addressId: addressId ?? id } as AddressInfo)
    await ask(whenConfirmed(sent, tell, otherwise))
    showToast(before ? '修改成功' : '添加成功')
    return true
  }
}

type Field = 'consigneeName' | 'phoneNumber' | 'address'
const hasRegion = ({ province, city, district }: AddressForm) => !!(province && city && district)

/** The sheet's remark while a field is written, or as it is left. */
export function noticeOf(form: AddressForm, field: Field, isLeft: boolean) {
  const { consigneeName, phoneNumber } = form
  if (field === 'consigneeName') return consigneeName ? undefined : '联系人不能为空'
  if (field === 'address') return isLeft && !hasRegion(form) ? '收货地址不能为空' : undefined
  const isComplete = isLeft || phoneNumber.length === 11
  return isComplete && !isMobile(phoneNumber) ? '手机号码错误，请检查' : undefined
}

/** The first fault that the sheet doesn't accept. */
export const sheetFaultOf = (form: AddressForm) =>
  noticeOf(form, 'consigneeName', true) ??
  noticeOf(form, 'phoneNumber', true) ??
  noticeOf(form, 'address', true) ??
  (form.address ? undefined : '详细地址不能为空')
