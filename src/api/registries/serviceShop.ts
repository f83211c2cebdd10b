/*
 * Finds stores near a place and then, by serviceShopId, the days on which one can be booked.
 */
import type { Id, Paged, PageQuery } from '@/types/envelope'
import type { Position } from '@/types/place'
import type { ServiceDay, ServiceShopInfo } from '@/types/service'
import { getSigned, rows } from '../calls'

type Key = { serviceShopId: Id }

/** Stores that do maintenance. */
export const serviceShop = {
  getMotorShopList: getSigned<ShopQuery, Shops>('serviceShop/getMotorShopList', rows),
  getShopAvailableTimeList: getSigned<Key, Days>('serviceShop/getShopAvailableTimeList', []),
}

type Days = ServiceDay[]
type Shops = Paged<ServiceShopInfo>
/**
 * adcode is required, while the position and searchKey may be left out, so a search works without
 * the rider's location.
 */
type ShopQuery = PageQuery<Partial<Position> & { adcode: string; searchKey?: string }>
