/*
 * Checks how a finger turns a ring of pictures, first through the composable alone and then
 * through the component that uses it. The composable is fed with plain numbers on a faked clock,
 * because the speed of a flick depends on elapsed time. The component gets real pointer events,
 * while the decoding of its pictures is released by hand to fix the order in which they arrive.
 */
import { nextTick } from 'vue'
import { expect, onTestFinished, test, vi } from 'vitest'
import Moto3dPrice from '@/components/moto-lib/detail/moto-3d-price.vue'
import { useTurning } from '@/components/moto-lib/detail/turning'
import { system } from '@/runtime'
import { mount } from './mount'

async function turntable(platform: 'ios' | 'android', count = 40) {
  // The platform is set before the mount, as the composable is called during setup.
  vi.spyOn(system, 'platform', 'get').mockReturnValue(platform)
  let turning!: ReturnType<typeof useTurning>
  const scope = { setup: () => ((turning = useTurning(() => count)), () => null) }
  await mount(scope)
  // Faked after the mount, so that mounting itself runs on real time. `performance` is faked as
  // well, so advancing the timers also advances the clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  onTestFinished(() => void vi.useRealTimers())
  return turning
}

test('a slow finger turns one picture every 5 px, round both ends', async () => {
  const { imgIndex, start, move, end } = await turntable('ios')
  start(100)
  const seen = [106, 110, 111, 101, 96, 91].map((x) => (move(x), imgIndex.value))
  // Going back from 0 leads to 39, the last of the 40 pictures.
  expect(seen).toEqual([1, 1, 1, 0, 39, 38])
  // After 350 ms a lift at 300 is no flick, and the picture stays at 38.
  vi.advanceTimersByTime(350)
  end(300)
  vi.runAllTimers()
  expect(imgIndex.value).toBe(38)
})

test.each([
  ['ios', 90, 150, 8],
  ['ios', 200, 50, 31],
  ['ios', 4, 100, 0],
  ['android', 0, 100, 1],
  ['android', -4, 100, 39],
] as const)('on %s a flick of %s px in %s ms ends at picture %s', async (platform, way, ms, at) => {
  // No move is sent, so the turn comes from `end` alone. A way of -4 on android ends at 96 and
  // goes from picture 0 back to 39.
  const { imgIndex, start, end } = await turntable(platform)
  start(100)
  vi.advanceTimersByTime(ms)
  end(100 + way)
  vi.runAllTimers()
  expect(imgIndex.value).toBe(at)
})

test('the model turns with pictures that come late, but not back', async () => {
  const loads: Record<string, () => void> = {}
  vi.spyOn(HTMLImageElement.prototype, 'naturalWidth', 'get').mockReturnValue(10)
  vi.spyOn(HTMLImageElement.prototype, 'decode').mockImplementation(function (
    this: HTMLImageElement,
  ) {
    // Each address ends in its number after the #, which serves as the key for finishing that
    // picture later.
    return new Promise((resolve) => (loads[this.src.slice(-1)] = resolve))
  })
  const drawn = encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg"/>')
  const imglist = [0, 1, 2, 3].map((n) => `data:image/svg+xml,${drawn}#${n}`)
  const { host } = await mount(Moto3dPrice, { imglist })
  const touch = (type: string, clientX: number) =>
    host.querySelector('.view')!.dispatchEvent(new PointerEvent(type, { clientX }))
  touch('pointerdown', 0)
  for (const place of [70, 140, 210]) {
    touch('pointermove', place)
    await nextTick()
  }
  for (const picture of ['1', '3']) {
    loads[picture]!()
    await vi.waitFor(() => expect(host.querySelector('img')?.src.slice(-1)).toBe(picture))
  }
  // Picture 2 is ready after 3 is shown, and must not replace it.
  loads['2']!()
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(host.querySelector('img')?.src.slice(-1)).toBe('3')
})

test('a tap opens the pictures, a drag that turned the model does not', async () => {
  const openMotoPics = vi.fn()
  const imglist = Array.from({ length: 40 }, () => 'data:,')
  const { host } = await mount(Moto3dPrice, { imglist, onOpenMotoPics: openMotoPics })
  const view = host.querySelector('.view')!
  // The drag of 8 px comes first, so it is also checked that it does not swallow the tap of 2 px
  // after it.
  for (const way of [8, 2]) {
    view.dispatchEvent(new PointerEvent('pointerdown', { clientX: 100 }))
    view.dispatchEvent(new PointerEvent('pointermove', { clientX: 100 + way }))
    view.dispatchEvent(new PointerEvent('pointerup', { clientX: 100 + way }))
    // Browsers tell where the finger went down.
    view.dispatchEvent(new MouseEvent('click', { clientX: 100, bubbles: true }))
  }
  expect(openMotoPics).toHaveBeenCalledOnce()
})
