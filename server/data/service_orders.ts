/*
 * Adds orders for service at a workshop to those for goods and exports both as one list. A helper
 * gives each the service fields and leaves the rest to `order`. One order is changed after the
 * list is built, so that step has to follow it.
 */
import { arrived, order, orders as goodsOrders, parcel, type Order } from './orders'

const minute = 60_000

/**
 * The work order number runs in step with `n`: 10_101 gives "110294". `more` is spread shallowly,
 * so a `service` passed in replaces the whole default; that is how 10_109 comes to have no
 * appointment.
 */
const service = (n: number, status: number, lines: string, more: Partial<Order> = {}) =>
  order(n, status, lines, {
    type: 2,
    workOrderStatus: status === 4 ? 6 : 1,
    workOrderNumber: `${110_293 + n - 10_100}`,
    service: { serviceShopId: 110_001, modelId: 101, appointment: '12-28 周一 10:00', labour: 30 },
    ...more,
  })

const oil = 'H110002 - 3; H110021'

/** In all states; those that are done have a record of the work, with and without an appointment. */
const serviceOrders = [
  service(10_101, 1, oil, { payUntil: 30 * minute, updatePrice: -15.5, coupon: 12.5 }),
  service(10_102, 1, 'H110041', { payUntil: 90_000 }),
  service(10_103, 1, 'H110041', { payUntil: Date.now() - 60 * minute }),
  service(10_104, 2, oil, { remark: '请提前备好机油' }),
  service(10_105, 3, oil, { parcels: [parcel('SF', 'SF1390000010105', arrived)] }),
  service(10_106, 3, oil, {
    parcels: [parcel('SF', 'SF1390000010106', arrived), parcel('JD', 'JD00000010106', [])],
  }),
  service(10_107, 3, 'M110071; M110081', { parcels: [parcel('YTO', 'YT0000010107', [])] }),
  service(10_108, 4, oil),
  service(10_109, 4, 'M110071', {
    service: { serviceShopId: 110_005, modelId: 106, labour: 0 },
  }),
  service(10_110, 5, oil),
  service(10_111, 2, oil),
  service(10_112, 4, oil),
]
serviceOrders[7]!.lines[1]!.reviewed = true

export const orders = [...goodsOrders, ...serviceOrders]
