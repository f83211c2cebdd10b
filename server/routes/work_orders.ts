/*
 * Shows a vehicle's maintenance records and the details of one work order. An order leads to its
 * vehicle by vehicleId and to its store by serviceShopId. Both routes end in gone unless the
 * vehicle belongs to the caller, and both have shopOf shape the store, with distances from one
 * fixed place.
 */
import { gone, on, paged } from '../core'
import type { WorkOrder } from '../data/work_orders'
import { frameNumber, modelNames } from '../records'
import { shopRecord } from '../service'
import type { World } from '../world'

const place = { latitude: '30.2724', longitude: '120.1453' }

function shopOf({ serviceShops }: World, { serviceShopId }: WorkOrder) {
  const shop = serviceShops.find(({ id }) => id === serviceShopId)!
  // location is taken out so that its distance can lose the unit: "3.2km" becomes "3.2". The
  // distanceStr in record itself keeps it.
  const { location, ...record } = shopRecord(shop, place.latitude, place.longitude)
  // Here the app adds the unit. One store doesn't know where it is.
  const distanceStr = serviceShopId === 110_003 ? '' : location.distanceStr.replace('km', '')
  return { ...record, location: { ...location, distanceStr } }
}

on('GET workOrder/getWorkOrderRecords', ({ world, me, query }) => {
  const vehicle =
    world.garage.find((v) => v.id === Number(query.motorCertId) && v.owner === me.openId) ?? gone()
  const rows = world.workOrders.filter(({ vehicleId }) => vehicleId === vehicle.id)
  // The total mileage is that of the first order in stored order, whatever page is asked for, and
  // 0 without orders.
  return {
    modelManualUrl: vehicle.modelId % 2 ? '/media/manual.pdf' : '',
    totalMileage: rows[0]?.mileage ?? 0,
    dataList: paged(rows, query).map((row) => ({
      workOrderNumber: row.number,
      completeTimeStr: row.at,
      totalMileage: row.mileage,
      projectList: row.projects,
      serviceShop: shopOf(world, row),
    })),
  }
})

on('GET workOrder/getWorkOrderInfo', ({ world, me, query }) => {
  const row = world.workOrders.find(({ number }) => number === query.workOrderNumber) ?? gone()
  const vehicle = world.garage.find(({ id }) => id === row.vehicleId)!
  // The owner is read from the vehicle, and another rider's order gets the same answer as an
  // unknown number.
  if (vehicle.owner !== me.openId) gone()
  // The first photo is the mileage and the rest are checks: three photos give one and two.
  return {
    workOrderModel: {
      ...modelNames(world, vehicle.modelId),
      registerNumber: row.plate,
      totalMileage: row.mileage,
      modelVin: frameNumber(vehicle),
    },
    serviceShop: shopOf(world, row),
    completeTimeStr: row.at,
    mileagePreviewImage: row.photos[0],
    mileageImage: row.photos[0],
    checkPreviewImageList: row.photos.slice(1),
    checkImageList: row.photos.slice(1),
    workOrderSubParamsList: row.items.map(([projectName, ...entries]) => ({
      projectName,
      serviceParamsList: entries.map(([paramsName, paramsKey, inputClass, valueList]) => ({
        paramsName,
        paramsKey,
        inputClass,
        valueList,
      })),
    })),
    infoConfirm: { workerName: row.worker, consumerSignatureTimeStr: row.at },
  }
})
