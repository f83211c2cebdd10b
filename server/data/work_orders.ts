import { pictures } from './pictures'

/** What a store did to a vehicle. */
export interface WorkOrder {
  number: string
  /** The vehicle in its owner's garage. */
  vehicleId: number
  serviceShopId: number
  at: string
  mileage: number
  projects: string[]
  /** Its items: the project, then name, key, kind and values of each entry. */
  items: [project: string, ...entries: [string, string, string, string[]][]][]
  photos: string[]
  worker: string
  plate: string
}

const oilChange: WorkOrder['items'][number] = [
  '小保养',
  ['更换前油品', 'oil_before', 'single_image', pictures('g5')],
  ['施工照片', 'photos', 'multi_image', pictures('s3 g13 g10 s8 s9')],
  ['检查项目', 'checks', 'multi_select', ['螺丝扭矩', '机油液位', '机滤密封']],
  ['机油用量', 'amount', 'input', ['2.1L']],
  [
    '备注',
    'remark',
    'textarea',
    ['机油已更换为 10W-40。\n下次保养里程：12000km\n\n链条建议一个月内清洗。'],
  ],
]
const projects = ['小保养', '更换前轮胎', '刹车片更换与刹车系统全面检查及制动液排空', '链条养护']

const day = (i: number) =>
  new Date(Date.now() - (i * 41 + 3) * 86_400_000).toISOString().slice(0, 10).replaceAll('-', '.')

/** Of rider's main vehicle; the others have other plates, one of them no photos and items. */
export const workOrders = Array.from({ length: 25 }, (_, i): WorkOrder => ({
  number: `${110_301 + i}`,
  vehicleId: 502,
  serviceShopId: 110_001 + (i % 9),
  at: `${day(i)} 16:${10 + i}`,
  mileage: 26_500 - i * 1010,
  projects: i === 4 ? [] : projects.slice(i % 4).concat(projects[0]!),
  items:
    i === 1
      ? []
      : [
          oilChange,
          ['更换前轮胎', ['胎压', 'pressure', 'input', ['2.3bar']]],
          ['链条养护', ['备注', 'remark', 'textarea', ['已清洁并上油']]],
        ],
  photos: i === 1 ? [] : pictures('b1 s4 s5 s6'),
  worker: ['周师傅', '阿木'][i % 2]!,
  plate: ['浙A6M175', '浙', '浙AD12345', ''][i % 4]!,
}))
