/*
 * Checks useLongPress by feeding its handlers made-up pointer events. Time is given twice, as
 * faked timers and as the time stamps of the events, since the two drift apart on a busy phone.
 */
import { effectScope } from 'vue'
import { expect, onTestFinished, test, vi } from 'vitest'
import { useLongPress } from '@/common/screen/long_press'

// passed is how far the timers run before the finger lifts, and lifted is the time stamp of the
// lifting. With 0 and 600 no timer has fired, yet the stamps prove a press. A move of 30 px
// cancels it.
test.each([
  ['a tap', { passed: 100, lifted: 100, moved: 0 }, 0],
  ['a press', { passed: 600, lifted: 600, moved: 0 }, 1],
  ['a press on a busy phone, whose timers are late', { passed: 0, lifted: 600, moved: 0 }, 1],
  ['a finger that moves on', { passed: 0, lifted: 600, moved: 30 }, 0],
])('%s', (_, { passed, lifted, moved }, times) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const act = vi.fn()
  const scope = effectScope()
  // The composable needs an effect scope, as no component is there to own it.
  const press = scope.run(() => useLongPress(act))!
  const at = (timeStamp: number, clientX = 0) =>
    ({ timeStamp, clientX, clientY: 0 }) as PointerEvent
  press.pointerdown(at(0))
  press.pointermove(at(50, moved))
  vi.advanceTimersByTime(passed)
  press.pointerup(at(lifted))
  // Running what is left shows that no late timer acts a second time or after a cancelled press.
  vi.runAllTimers()
  expect(act).toHaveBeenCalledTimes(times)
  // The click of a mouse that has rested isn't a tap as well.
  const click = new Event('click', { cancelable: true })
  // After a press the click is stopped exactly once; after a tap or a move it goes through.
  const stop = vi.spyOn(click, 'stopImmediatePropagation')
  press.clickCapture(click)
  expect(stop).toHaveBeenCalledTimes(times)
  scope.stop()
})
