import { openPage } from '@/runtime'
import type { MotorCertInfo } from '@/types/user'

/** The work of a workshop, as the shortcuts offer it. */
export const maintenanceServices = [
  { name: '做保养', icon: '/static/image/goods_icon_maintain.png', select: 'MAINTENANCE' },
  { name: '换轮胎', icon: '/static/image/goods_icon_tire.png', select: 'TIRE' },
  { name: '刹车片', icon: '/static/image/goods_icon_brakepads.png', select: 'BRAKE' },
  { name: '换空滤', icon: '/static/image/goods_icon_airfilter.png', select: 'AIR_FILTER' },
  { name: '加护杠', icon: '/static/image/goods_icon_bumper.png', select: 'GUARD_BAR' },
]

type Service = (typeof maintenanceServices)[number]

/** Without a vehicle the page takes the rider's main one. */
export const openMaintenance = ({ name, select }: Service, vehicle?: MotorCertInfo) =>
  openPage('pages/moto-goods/motor-service', { select, title: name, motorCertInfo: vehicle })
