import { readList } from '@/common/texts/read_json'
import type { ChartPoint, ChartSeries } from '@/components/chart/chart'

/** The points of a measured curve; none where it can't be read. */
export const readCurve = (dataSource?: string) =>
  readList<Record<string, number>>(dataSource).filter((point) => point && typeof point === 'object')

const along = (points: Record<string, number>[], x: string, y: string) =>
  points.map((point): ChartPoint => [point[x]!, point[y]!])

export function speedSeries(dataSource?: string): ChartSeries[] {
  const points = readCurve(dataSource)
  return [
    { name: '时速(km/h)', color: '#3b86f6', points: along(points, 'time', 'speed') },
    { name: 'G值', color: '#02cc9d', axis: 'right', points: along(points, 'time', 'g') },
  ]
}

interface Dyno {
  dataSource?: string
  /** Names and colours of the two lines. */
  power: [name: string, color: string]
  torque: [name: string, color: string]
}

/** Power at the left, torque at the right. */
export function dynoSeries({ dataSource, power, torque }: Dyno): ChartSeries[] {
  const points = readCurve(dataSource)
  return [
    { name: power[0], color: power[1], points: along(points, 'rpm', 'power') },
    { name: torque[0], color: torque[1], axis: 'right', points: along(points, 'rpm', 'torque') },
  ]
}

/** The engine speed at which the dyno's curves begin. */
export const dynoStart = 2000
