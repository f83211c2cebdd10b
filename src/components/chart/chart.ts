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
  /** The colour into which the line fades towards the bottom; for one line of a chart. */
  fade?: string
}
