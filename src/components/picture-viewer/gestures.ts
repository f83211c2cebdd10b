import { shallowRef } from 'vue'
import type { Point, useZoom } from './zoom'

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)
const middle = (a: Point, b: Point) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })

interface Answers {
  swipe: (step: 1 | -1) => void
  /** A tap on the ground around the picture. */
  close: () => void
  /** A tap on the picture that no second one follows. */
  tap: () => void
  /** A zoomed picture was pulled past its side. */
  pull: (step: 1 | -1) => void
}

/** What fingers do to a picture: one moves it or swipes to the next, two zoom. */
export function useGestures(
  zoom: ReturnType<typeof useZoom>,
  { swipe, close, tap, pull }: Answers,
) {
  const fingers = new Map<number, Point>()
  const held = shallowRef(false)
  let start: Point = { x: 0, y: 0 }
  /** Scale for each px between two fingers. */
  let grip = 0
  let severalFingers = false
  let moved = false
  let speed: Point = { x: 0, y: 0 }
  let movedAt = 0
  let tappedAt = -Infinity
  let single: ReturnType<typeof setTimeout> | undefined

  function down({ pointerId, clientX: x, clientY: y }: PointerEvent) {
    fingers.set(pointerId, { x, y })
    severalFingers = fingers.size > 1
    if (severalFingers) {
      const [a, b] = [...fingers.values()]
      grip = zoom.view.scale / Math.max(1, distance(a!, b!))
      return
    }
    start = { x, y }
    moved = false
    speed = { x: 0, y: 0 }
    held.value = true
  }

  function move({ pointerId, clientX, clientY, timeStamp }: PointerEvent) {
    const before = fingers.get(pointerId)
    if (!before) return
    const now = { x: clientX, y: clientY }
    const other = [...fingers].find(([id]) => id !== pointerId)?.[1]
    fingers.set(pointerId, now)
    moved ||= severalFingers || distance(start, now) > 10
    if (!moved) return

    if (other) {
      const [from, to] = [middle(before, other), middle(now, other)]
      zoom.zoom(grip * distance(now, other), from)
      return zoom.move(to.x - from.x, to.y - from.y)
    }
    // At its own size a picture moves up and down only: aside lies the next one.
    const step = { x: zoom.view.scale > 1 ? now.x - before.x : 0, y: now.y - before.y }
    zoom.move(step.x, step.y)
    const ms = Math.max(1, timeStamp - movedAt)
    speed = { x: step.x / ms, y: step.y / ms }
    movedAt = timeStamp
  }

  function up({ pointerId, clientX, clientY, timeStamp, type }: PointerEvent) {
    if (!fingers.delete(pointerId) || fingers.size) return
    held.value = false
    const pulledTo = zoom.view.x
    zoom.settle()
    const beyond = pulledTo - zoom.view.x
    // A flick carries the picture on.
    if (!severalFingers && timeStamp - movedAt < 50) zoom.move(speed.x * 250, speed.y * 250)
    zoom.settle()
    if (type === 'pointercancel' || severalFingers) return
    if (zoom.view.scale !== 1) {
      if (Math.abs(beyond) > 50) pull(beyond < 0 ? 1 : -1)
      return
    }
    const dx = clientX - start.x
    const dy = Math.ceil(Math.abs(clientY - start.y))
    if (dy <= 100 && Math.abs(dx) > 50) swipe(dx < 0 ? 1 : -1)
  }

  function click({ target, clientX: x, clientY: y, timeStamp }: MouseEvent) {
    if (moved) return
    if (!(target instanceof HTMLImageElement)) return close()
    const second = timeStamp - tappedAt < 300
    clearTimeout(single)
    if (second) zoom.toggle({ x, y })
    else single = setTimeout(tap, 300)
    tappedAt = second ? -Infinity : timeStamp
  }

  return {
    held,
    on: { pointerdown: down, pointermove: move, pointerup: up, pointercancel: up, click },
  }
}
