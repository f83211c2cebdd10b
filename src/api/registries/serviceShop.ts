import type { Id, Paged, PageQuery } from '@/types/envelope'
import type { Position } from '@/types/place'
import type { ServiceDay, ServiceShopInfo } from '@/types/service'
import { getSigned, rows } from '../calls'

type Key = { serviceShopId: Id }

/** Stores that do maintenance. */
export const serviceShop = {
  getMotorShopList: getSigned<ShopQuery, Paged<ServiceShopInfo>>(
    'serviceShop/getMotorShopList',
    rows,
  ),
  getShopAvailableTimeList: getSigned<Key, ServiceDay[]>(
    'serviceShop/getShopAvailableTimeList',
    [],
  ),
}

type ShopQuery = PageQuery<Partial<Position> & { adcode: string; searchKey?: string }>
