import type { Id } from '@/types/envelope'
import { delPath, get } from '../calls'

/** Favourite goods and followed brands. */
export const motorStoreOperate = {
  favorItem: get<{ itemCode: string }>('motorStoreOperate/favorItem'),
  heedBrand: get<{ brandId: Id }>('motorStoreOperate/heedBrand'),
  delFavorItem: delPath<string>('motorStoreOperate/delFavorItem?itemCode={}'),
  delheedBrand: delPath<Id>('motorStoreOperate/delheedBrand?brandId={}'),
}
