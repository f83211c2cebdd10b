import type { Id } from '@/types/envelope'
import { delPath, get } from '../calls'

/** Favourite goods and followed brands. */
export const motorStoreOperate = {
  favorItem: get<{ itemCode: string }>('motorStoreOperate/favorItem', null),
  heedBrand: get<{ brandId: Id }>('motorStoreOperate/heedBrand', null),
  delFavorItem: delPath<string>('motorStoreOperate/delFavorItem?itemCode={}', null),
  delheedBrand: delPath<Id>('motorStoreOperate/delheedBrand?brandId={}', null),
}
