import { shallowReactive } from 'vue'

export interface Point {
  x: number
  y: number
}
export interface Size {
  width: number
  height: number
}

const maxScale = 4
const between = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value))

/** The allowed start nearest to `start`: a small picture is centred, a large one leaves no gap. */
const inside = (start: number, length: number, room: number) =>
  length <= room ? (room - length) / 2 : between(start, room - length, 0)

/** Where a picture lies in its frame, and how large it is. `size` is its size at scale 1. */
export function useZoom(size: () => Size, frame: () => Size) {
  const view = shallowReactive({ scale: 1, x: 0, y: 0 })

  function settle() {
    if (view.scale < 1.02) view.scale = 1
    view.x = inside(view.x, size().width * view.scale, frame().width)
    view.y = inside(view.y, size().height * view.scale, frame().height)
  }
  function move(dx: number, dy: number) {
    view.x += dx
    view.y += dy
  }
  /** Zooms around `centre`, a point of the frame. */
  function zoom(wanted: number, centre: Point) {
    const scale = between(wanted, 1, maxScale)
    const growth = scale / view.scale
    view.x = centre.x - (centre.x - view.x) * growth
    view.y = centre.y - (centre.y - view.y) * growth
    view.scale = scale
  }
  function toggle(centre: Point) {
    zoom(view.scale > 1 ? 1 : maxScale, centre)
    settle()
  }
  function reset() {
    view.scale = 1
    settle()
  }
  return { view, settle, move, zoom, toggle, reset }
}
