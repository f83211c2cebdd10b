/** top left, top right, bottom right, bottom left */
export type Corners = [number, number, number, number]

interface Panel {
  /** how far each corner is moved inwards */
  inset?: Corners
  radius?: Corners
}

/** The outline of a panel with slanted sides and soft corners. */
export function panel(width: number, height: number, { inset, radius }: Panel = {}) {
  const [a, b, c, d] = inset ?? [0, 0, 0, 0]
  const corners = [
    [a, 0],
    [width - b, 0],
    [width - c, height],
    [d, height],
  ]
  const toward = (from: number[], to: number[], distance: number) => {
    const length = Math.hypot(to[0] - from[0], to[1] - from[1])
    const share = Math.min(0.5, distance / length)
    const at = [0, 1].map((axis) => from[axis] + (to[axis] - from[axis]) * share)
    return at.map((n) => n.toFixed(2)).join(' ')
  }
  const path = corners.map((corner, i) => {
    const soft = radius?.[i] ?? 0
    const start = toward(corner, corners[(i + 3) % 4], soft)
    return `${i ? 'L' : 'M'}${start}Q${corner.join(' ')} ${toward(corner, corners[(i + 1) % 4], soft)}`
  })
  return `${path.join('')}Z`
}

/** Thin slanted strokes that thin out to the left, as of something passing fast. */
export function speedLines(x: number, y: number, width: number, height: number, colour: string) {
  return [0.08, 0.3, 0.46, 0.7, 0.88]
    .map((part, i) => {
      const length = width * [0.55, 0.9, 0.4, 0.75, 0.5][i]
      const from = x + width - length - part * height * 0.35
      const thick = [3, 7, 2, 5, 3][i]
      const top = y + part * height
      const points = `M${from} ${top}H${from + length}l${-thick * 0.4} ${thick}H${from - thick * 0.4}Z`
      return `<path d="${points}" fill="${colour}" opacity="${[0.5, 0.8, 0.4, 1, 0.6][i]}"/>`
    })
    .join('')
}
