import type { Id, Paged, PageQuery } from '@/types/envelope'
import type { AddressInfo } from '@/types/order'
import { delSigned, getSigned, postSigned, rows } from '../calls'

type Key = { addressId: Id }

/** Delivery addresses. */
export const motorAddress = {
  /** Changes the address that has this `addressId`; without it adds one and answers its id. */
  addOrUpdateAddress: postSigned<Partial<AddressInfo>, number | null>(
    'address/addOrUpdateAddress',
    null,
  ),
  getMyAddressList: getSigned<PageQuery, Paged<AddressInfo>>('address/getMyAddressList', rows),
  updateDefaultAddress: getSigned<Key & { isDefault: true }>('address/updateDefaultAddress', null),
  delAddress: delSigned<Key>('address/delAddress', null),
}
