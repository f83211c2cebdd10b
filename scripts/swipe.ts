import type { Page } from 'playwright-core'

const directions = { left: [-1, 0], right: [1, 0], up: [0, -1], down: [0, 1] } as const

/** Moves a finger over the middle of the screen, or at another height. */
export async function swipe(page: Page, direction: keyof typeof directions, y = 450) {
  const [dx, dy] = directions[direction]
  const session = await page.context().newCDPSession(page)
  // The browser reckons the speed from these: a busy machine must not slow the finger.
  let timestamp = Date.now() / 1000
  for (let step = -6; step <= 6; step++) {
    await session.send('Input.dispatchTouchEvent', {
      type: step === -6 ? 'touchStart' : 'touchMove',
      timestamp: (timestamp += 0.016),
      touchPoints: [{ x: 195 + dx * step * 22, y: y + dy * step * 35 }],
    })
    await page.waitForTimeout(16)
  }
  await session.send('Input.dispatchTouchEvent', {
    type: 'touchEnd',
    timestamp: timestamp + 0.004,
    touchPoints: [],
  })
}
