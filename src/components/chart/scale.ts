import { extent, nice, ticks } from 'd3-array'

export interface Scale {
  /** A value's place between the axis' ends, 0 to 1. */
  place: (value: number) => number
  value: (place: number) => number
  /** The values that are written beside the axis. */
  ticks: readonly number[]
}

interface ScaleOptions {
  /** About how many ticks, or the ticks themselves. */
  ticks: number | readonly number[]
  min?: number
  /** Lets the axis end at round numbers. */
  round?: boolean
}

/** Measures an axis by the values along it; nothing without any. */
export function scaleOf(values: number[], options: ScaleOptions): Scale | undefined {
  let [from, to] = extent(values)
  if (from === undefined || to === undefined) return
  from = options.min ?? from
  if (to <= from) [from, to] = [from - 1, from + 1]
  const { ticks: wanted } = options
  if (options.round && typeof wanted === 'number') [from, to] = nice(from, to, wanted)
  const [start, length] = [from, to - from]
  return {
    place: (value) => (value - start) / length,
    value: (place) => start + place * length,
    ticks: typeof wanted === 'number' ? ticks(from, to, wanted) : wanted,
  }
}
