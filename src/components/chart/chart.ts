export type ChartPoint = readonly [x: number, y: number]

export interface ChartSeries {
  name: string
  color: string
  /** In the order of x. */
  points: readonly ChartPoint[]
  /** Lines of one side share its scale. */
  axis?: 'left' | 'right'
  /** Fills the ground below the line. */
  area?: boolean
  /** The colour at the line's lowest place; one line of a chart may have it. */
  fade?: string
}
