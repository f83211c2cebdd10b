/*
 * Holds the choices of the model filter with the values that the search takes for them.
 * `useConditions` stores prices, sizes and orders by their place in these tables, and a page query
 * can name a price by its place too, so moving a row changes what such a number means. The
 * unlimited price must stay last, since clearing a price falls back on the last row.
 */
import { motoConst } from '@/common/moto_const'

/**
 * The slider divides price bounds by 10,000: the band from 10,000 to 30,000 sets its handles to 1
 * and 3, and higher ends are capped at 40.
 */
interface Band {
  name: string
  min: number
  max: number
}

/** Yuan; the last band sets no limit. */
export const filterPrice: Band[] = [
  { name: '0-1万', min: 0, max: 10_000 },
  { name: '1-3万', min: 10_000, max: 30_000 },
  { name: '3-5万', min: 30_000, max: 50_000 },
  { name: '5-10万', min: 50_000, max: 100_000 },
  { name: '10-15万', min: 100_000, max: 150_000 },
  { name: '15-20万', min: 150_000, max: 200_000 },
  { name: '20万以上', min: 200_000, max: 9_999_999 },
  { name: '价格不限', min: 0, max: Infinity },
]

/** cc */
export const filterSize: Band[] = [
  { name: '100cc以下', min: 0, max: 100 },
  { name: '100-300cc', min: 100, max: 300 },
  { name: '300-600cc', min: 300, max: 600 },
  { name: '600-800cc', min: 600, max: 800 },
  { name: '800-1000cc', min: 800, max: 1000 },
  { name: '1000cc以上', min: 1000, max: 99_999 },
]

/**
 * `sort` is merged into the search body as it stands, so its keys are the field names of the
 * request.
 */
export const filterOrder = [
  { name: '价格低', sort: { priceSort: 1 } },
  { name: '价格高', sort: { priceSort: 2 } },
  { name: '低座高', sort: { heightSort: 1 } },
  { name: '高坐高', sort: { heightSort: 2 } },
  { name: '评分高', sort: { scoreSort: 1 } },
]

/** The code of a class is its place, counted from 1. */
export const filterLevel = motoConst.MOTOR_MODEL_CLASS.map(({ icon }, i) => ({
  name: motoConst.getMotoType(i + 1),
  icon,
}))

/** How the search calls the groups of parameters. */
export const paramFields: Record<string, string> = {
  clutch_type: 'clutchTypeList',
  cooling_system: 'coolingSystemList',
  emissions_standards: 'emissionsStandards',
  drive_line_type: 'driveLineTypeList',
  engine_stroke: 'engineStrokeList',
  petrol_type: 'petrolTypeList',
  rear_swing_arm: 'rearSwingArmList',
  Wheel_type: 'wheelTypeList',
  engine_type: 'engineTypeList',
  is_abs: 'absList',
}
