import { openPage } from '@/runtime'
import type { StoreLogicItem } from '@/types/goods'

/** Shows the goods of a collection; its filter travels in the address. */
export const openCollection = ({ logicItemId, params }: StoreLogicItem) =>
  openPage('pages/moto-goods/goods-list-home', { logicItemId, ...params })
