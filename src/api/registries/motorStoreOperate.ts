import type { Id } from '@/types/envelope'
import { delPath, get } from '../calls'

/** Favourite goods and followed brands. */
export const motorStoreOperate = {
  favorItem: get<{ itemCode: string }>('motorStoreOperate/favorItem', 'optional'),
  heedBrand: get<{ brandId: Id }>('motorStoreOperate/heedBrand', 'optional'),
  delFavorItem: delPath<string>('motorStoreOperate/delFavorItem?itemCode={}', 'optional'),
  delheedBrand: delPath<Id>('motorStoreOperate/delheedBrand?brandId={}', 'optional'),
}
