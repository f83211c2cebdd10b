import { shallowReactive } from 'vue'

export interface Point {
  x: number
  y: number
}
export interface Size {
  width: number
  height: number
}

const most = 4
const between = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value))

/** Centred where it is smaller than the frame, else without a gap at its edges. */
const inside = (at: number, length: number, room: number) =>
  length <= room ? (room - length) / 2 : between(at, room - length, 0)

/** Where a picture lies in its frame; `size` is that at scale 1. */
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
  /** The point `about` of the frame keeps what it shows. */
  function zoom(to: number, about: Point) {
    const scale = between(to, 1, most)
    const rate = scale / view.scale
    view.x = about.x - (about.x - view.x) * rate
    view.y = about.y - (about.y - view.y) * rate
    view.scale = scale
  }
  function toggle(about: Point) {
    zoom(view.scale > 1 ? 1 : most, about)
    settle()
  }
  function reset() {
    view.scale = 1
    settle()
  }
  return { view, settle, move, zoom, toggle, reset }
}
