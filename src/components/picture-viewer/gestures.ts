import { shallowRef } from 'vue'
import { useLater } from '@/common/timing/later'
import type { Point, useZoom } from './zoom'

/** px that a finger may slip in a tap. */
const slip = 10
/** ms in which a second tap makes a double one. */
const doubleTap = 300

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)
const middle = (a: Point, b: Point) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
/** A picture that is pushed to the left gives way to the next one. */
const stepOf = (pushed: number) => (pushed < 0 ? 1 : -1)

interface Gestures {
  swipe: (step: 1 | -1) => void
  /** A tap on the ground around the picture. */
  close: () => void
  /** A tap on the picture that no second one follows. */
  tap: () => void
  /** A zoomed picture was pulled past its side. */
  pull: (step: 1 | -1) => void
}

/** Gestures on a picture: one finger moves it or swipes to the next, two zoom. */
export function useGestures(
  zoom: ReturnType<typeof useZoom>,
  { swipe, close, tap, pull }: Gestures,
) {
  /** Where the fingers on the screen are, by pointer id. */
  const fingers = new Map<number, Point>()
  /** A finger moves the picture, so it follows without a transition. */
  const isHeld = shallowRef(false)
  let start: Point = { x: 0, y: 0 }
  let hasMoved = false
  let withTwoFingers = false
  let scalePerPx = 0
  /** Speed of the last move, in px per ms. */
  let speed: Point = { x: 0, y: 0 }
  let movedAt = 0
  let tappedAt = -Infinity
  const later = useLater()

  function down({ pointerId, clientX: x, clientY: y }: PointerEvent) {
    fingers.set(pointerId, { x, y })
    withTwoFingers = fingers.size > 1
    if (withTwoFingers) {
      const [first, second] = [...fingers.values()]
      scalePerPx = zoom.view.scale / Math.max(1, distance(first!, second!))
      return
    }
    start = { x, y }
    hasMoved = false
    speed = { x: 0, y: 0 }
    isHeld.value = true
  }

  function move({ pointerId, clientX, clientY, timeStamp }: PointerEvent) {
    const before = fingers.get(pointerId)
    if (!before) return
    const now = { x: clientX, y: clientY }
    fingers.set(pointerId, now)
    hasMoved ||= withTwoFingers || distance(start, now) > slip
    if (!hasMoved) return

    const other = [...fingers].find(([id]) => id !== pointerId)?.[1]
    if (other) pinch(before, now, other)
    else drag(before, now, timeStamp)
  }
  function pinch(before: Point, now: Point, other: Point) {
    const [from, to] = [middle(before, other), middle(now, other)]
    zoom.zoom(scalePerPx * distance(now, other), from)
    zoom.move(to.x - from.x, to.y - from.y)
  }
  function drag(before: Point, now: Point, time: number) {
    // At its own size a picture moves up and down only: a swipe turns to the next one.
    const x = zoom.view.scale > 1 ? now.x - before.x : 0
    const y = now.y - before.y
    zoom.move(x, y)
    const ms = Math.max(1, time - movedAt)
    speed = { x: x / ms, y: y / ms }
    movedAt = time
  }

  function up({ pointerId, clientX, clientY, timeStamp, type }: PointerEvent) {
    if (!fingers.delete(pointerId) || fingers.size) return
    isHeld.value = false
    const pulledTo = zoom.view.x
    zoom.settle()
    /** px that the picture was pulled beyond its own side. */
    const pastSide = pulledTo - zoom.view.x
    if (withTwoFingers) return

    const isFlick = timeStamp - movedAt < 50
    if (isFlick) {
      zoom.move(speed.x * 250, speed.y * 250)
      zoom.settle()
    }
    if (type === 'pointercancel') return
    if (zoom.view.scale > 1) {
      if (Math.abs(pastSide) > 50) pull(stepOf(pastSide))
      return
    }
    const aside = clientX - start.x
    const isLevel = Math.abs(clientY - start.y) <= 100
    if (isLevel && Math.abs(aside) > 50) swipe(stepOf(aside))
  }

  function click({ target, clientX: x, clientY: y, timeStamp }: MouseEvent) {
    if (hasMoved) return
    if (!(target instanceof HTMLImageElement)) return close()
    // By the times of the taps, since a busy phone reports the second one late.
    const isDouble = timeStamp - tappedAt < doubleTap
    tappedAt = isDouble ? -Infinity : timeStamp
    if (!isDouble) return later(doubleTap, tap)
    later.cancel()
    zoom.toggle({ x, y })
  }

  return {
    isHeld,
    on: { pointerdown: down, pointermove: move, pointerup: up, pointercancel: up, click },
  }
}
