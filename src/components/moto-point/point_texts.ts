import { motoConst } from '@/common/moto_const'
import type { PointBody, PointCodes, PointDistance } from '@/types/point'

/** How far a point is. */
export function distanceLine(
  { distanceStr, distanceTime }: PointDistance,
  {
    none,
    untimedIsShort = false,
  }: {
    none: string
    /** Without a time the ride takes less than a minute. */
    untimedIsShort?: boolean
  },
) {
  if (!distanceStr) return none
  const minutes = parseFloat(`${distanceTime}`)
  if (!(minutes >= 0) && !untimedIsShort) return `距离${distanceStr}`
  const ride = minutes > 0 ? `约${minutes}分钟` : '<1分钟'
  return `距离${distanceStr}，骑行时间${ride}`
}

const { MOTO_POINT_FACILITY, MOTO_POINT_PROJECT, MOTO_POINT_SERVICE } = motoConst
const namesOf = (table: Record<number, { name: string }>, codes?: number[]) =>
  (codes ?? []).flatMap((code) => table[code]?.name ?? [])

/** The facilities and services of a point, by heading; empty headings are left out. */
export const offers = ({ facilityList, projectList, serviceList }: PointCodes) =>
  [
    { title: '基础设施', names: namesOf(MOTO_POINT_FACILITY, facilityList) },
    { title: '体验项目', names: namesOf(MOTO_POINT_PROJECT, projectList) },
    { title: '服务项目', names: namesOf(MOTO_POINT_SERVICE, serviceList) },
  ].filter(({ names }) => names.length)

interface Fact {
  font: string
  icon?: string
  name: string
  caption: string
}

/** Play type, difficulty and weather, those that are known. */
export function facts({
  pointClass = 0,
  pointLevel = 0,
  motorLocationPlus: place,
}: Partial<PointBody>) {
  const level = motoConst.MOTO_POINT_LEVEL[pointLevel]
  const rows: Fact[] = [
    {
      font: 'icon-custom',
      icon: '\ue63e',
      name: (pointClass && motoConst.MOTO_POINT_CLASS[pointClass]?.name) || '未完善',
      caption: '玩法类型',
    },
  ]
  if (level) rows.push({ font: 'icon-custom', ...level, caption: '骑行难度' })
  const { weather, temperature = '' } = place ?? {}
  if (weather)
    rows.push({
      font: 'icon-weather',
      icon: motoConst.getWeatherCode(weather),
      name: temperature === '' ? weather : `${temperature}℃`,
      caption: '实时天气',
    })
  return rows
}

/** The part of a number that may be dialled: riders type it, and "*" and "#" make commands. */
export const dialable = (phone = '') => /^[\d+-]*/.exec(phone.replace(/[\s()（）]/g, ''))![0]
