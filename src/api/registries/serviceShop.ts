import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { ServiceShopInfo } from '@/types/order'
import type { Position } from '@/types/place'
import { getSigned } from '../calls'

type Key = { serviceShopId: Id }

/** Stores that do maintenance. */
export const serviceShop = {
  getMotorShopList: getSigned<ShopQuery, Paged<ServiceShopInfo>>('serviceShop/getMotorShopList'),
  getShopAvailableTimeList: getSigned<Key, Row[]>('serviceShop/getShopAvailableTimeList'),
}

type ShopQuery = PageQuery<Position & { adcode: string; searchKey?: string }>
