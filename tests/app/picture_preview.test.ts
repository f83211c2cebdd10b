/*
 * Moves fingers over the picture viewer and reads the outcome from the counter in its header and
 * from the measured width of the current picture. `viewer` opens the page and waits until it has
 * slid in; `drag` sends the touches and returns once the picture stands still. The phone is 390 px
 * wide, so a width of 1560 means a zoom of 4. `.cell:not([inert])` picks the current picture out
 * of those in the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { doubleTap, front, openRoute, phone, says, still } from './phone'

const pictures = ['scene-01', 'scene-02', 'bike-01', 'scene-04', 'scene-05'].map(
  (name) => `/media/${name}.jpg`,
)
/**
 * `imgIndex` counts from 0 and the header from 1: index 2 shows as 3/5. The list may be anything
 * that JSON can hold, so that a test can pass one that is no array.
 */
async function viewer(imgIndex: number, imgList: unknown = pictures) {
  const page = await phone(
    `pages/common/article-image-preview?imgIndex=${imgIndex}&imgList=` +
      encodeURIComponent(JSON.stringify(imgList)),
  )
  // A tap while it slides in would hit the ground.
  const place = () => page.locator('[data-route$="image-preview"]').boundingBox()
  await still(place)
  // Two equal readings alone could also come from before the slide began, so the place is checked
  // as well.
  await expect.poll(place).toMatchObject({ x: 0, y: 0 })
  return page
}

type Point = [x: number, y: number]

/** Moves each finger from one point to another. */
async function drag(page: Page, ...fingers: [from: Point, to: Point][]) {
  const session = await page.context().newCDPSession(page)
  // By these times it rests before it lifts, or a busy machine would make the drag a flick.
  const start = Date.now() / 1000
  // `part` is the share of the way covered, from 0 to 1. The moves are stamped from 0 to 160 ms
  // and the lift at 300, which leaves 140 ms of rest. The protocol wants the stamp in seconds and
  // no touch points at the end.
  const send = (type: string, part: number, ms = part * 160) =>
    session.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      timestamp: start + ms / 1000,
      touchPoints:
        type === 'touchEnd'
          ? []
          : fingers.map(([from, to], id) => ({
              id,
              x: from[0] + (to[0] - from[0]) * part,
              y: from[1] + (to[1] - from[1]) * part,
            })),
    })
  await send('touchStart', 0)
  for (let step = 1; step <= 10; step++) await send('touchMove', step / 10)
  await send('touchEnd', 1, 300)
  await still(() => front(page).locator('.cell:not([inert]) img').boundingBox())
}

const middle: Point = [195, 420]
/**
 * A way that starts in the middle: `by(-150)` goes from x 195 to x 45.
 */
const by = (dx: number, dy = 0): [Point, Point] => [middle, [middle[0] + dx, middle[1] + dy]]
const counter = (page: Page) => front(page).locator('header').textContent()
const width = async (page: Page) =>
  (await front(page).locator('.cell:not([inert]) img').boundingBox())!.width

test('swipes turn the pages, one finger at a time and mostly sideways', async () => {
  const page = await viewer(2)
  await front(page).locator('.cell:not([inert]) img:not(.hidden)').waitFor()
  // Each row goes on from the page that the last one left, starting at 3/5. A pull of 60 px turns
  // the page and one of 40 doesn't; neither does one that is mostly vertical or made with two
  // fingers. At 5/5 a further pull to the left changes nothing.
  for (const [fingers, shown] of [
    [[by(-60, 30)], '4/5'],
    [[by(-60, 120)], '4/5'],
    [[by(-40)], '4/5'],
    [
      [
        by(-90),
        [
          [100, 600],
          [10, 600],
        ],
      ],
      '4/5',
    ],
    [[by(-150)], '5/5'],
    [[by(-150)], '5/5'],
    [[by(150)], '4/5'],
  ] as [[Point, Point][], string][]) {
    await drag(page, ...fingers)
    await expect.poll(() => counter(page)).toContain(shown)
  }
})

test('a double tap and two fingers zoom; a zoomed picture is moved, not turned', async () => {
  const page = await viewer(0)
  const picture = front(page).locator('.cell:not([inert]) img')
  await picture.and(page.locator(':not(.hidden)')).waitFor()
  const doubleTapTo = async (scale: number) => {
    // `doubleTap` sends its events to whatever lies at the point, so a picture has to be there
    // first.
    await page.waitForFunction(
      ([x, y]) => document.elementFromPoint(x, y) instanceof HTMLImageElement,
      middle,
    )
    await doubleTap(page, ...middle)
    await expect.poll(() => width(page)).toBeCloseTo(scale * 390)
  }
  await doubleTapTo(4)
  const before = (await picture.boundingBox())!.x
  await drag(page, by(-150))
  expect(await counter(page)).toContain('1/5')
  // The zoomed picture must follow the finger by more than 100 of its 150 px while the counter
  // stays.
  expect((await picture.boundingBox())!.x).toBeLessThan(before - 100)
  await doubleTapTo(1)

  // The fingers go from 50 px apart to 200, which makes the picture four times as wide.
  await drag(
    page,
    [
      [170, 420],
      [95, 420],
    ],
    [
      [220, 420],
      [295, 420],
    ],
  )
  await expect.poll(() => width(page)).toBeCloseTo(4 * 390)
  // From 200 px apart to 100 halves the zoom from 4 to 2. The precision of -1 lets the width be up
  // to 5 px off 780.
  await drag(
    page,
    [
      [95, 420],
      [145, 420],
    ],
    [
      [295, 420],
      [245, 420],
    ],
  )
  await expect.poll(() => width(page)).toBeCloseTo(2 * 390, -1)
  await doubleTapTo(1)
  // The same pull that moved the zoomed picture turns the page now that the zoom is 1 again.
  await drag(page, by(-150))
  await expect.poll(() => counter(page)).toContain('2/5')
})

test('in an album a zoomed photo pulled past its side gives way, over pages too', async () => {
  const page = await phone('pages/moto-goods/goods-image-preview?spuCode=SPU91000&index=10')
  await front(page).locator('.cell:not([inert]) img:not(.hidden)').waitFor()
  // Photos that are still on their way lay the album out anew, and it is whole again then.
  const zoomed = async () => {
    // This is polled, and a double tap on a zoomed photo would undo the zoom, so it taps only
    // while the photo is narrow. The pause lets the zoom finish before the width is read.
    if ((await width(page)) < 400) await doubleTap(page, ...middle)
    await page.waitForTimeout(500)
    return width(page)
  }
  await expect.poll(zoomed).toBeCloseTo(4 * 390)
  // At 1560 px the photo sticks out by (1560 - 390) / 2 = 585 px on each side. Three pulls of 185
  // use up 555 of them; the fourth goes about 155 px past the side and turns back to 10/25.
  for (const shown of ['11/25', '11/25', '11/25', '10/25']) {
    await drag(page, by(185))
    await expect.poll(() => counter(page)).toContain(shown)
  }
})

test('a picture is saved; a tap beside it closes the page', async () => {
  const page = await viewer(2)
  // The wait begins before the tap, or a quick download could be missed.
  const download = page.waitForEvent('download')
  await front(page).getByLabel('保存图片').tap()
  expect((await download).suggestedFilename()).toMatch(/\.jpe?g$/)
  await says(page, '保存成功')

  // A tap on the picture must leave the viewer open; the one at y 750 lies below the picture and
  // closes it.
  await page.touchscreen.tap(...middle)
  await page.waitForTimeout(400)
  expect(await counter(page)).toContain('3/5')
  await page.touchscreen.tap(195, 750)
  await page.locator('[data-route="pages/common/article-image-preview"]').waitFor({
    state: 'detached',
  })
})

test('a list that is none shows no picture and can be left', async () => {
  // The list is a string, not an array: the count is 0 and the index 7 falls back to the first
  // place, hence 1/0.
  const page = await viewer(7, 'no list')
  await expect.poll(() => counter(page)).toContain('1/0')
  await front(page).locator('.viewer').tap()
  await page.locator('[data-route="pages/common/article-image-preview"]').waitFor({
    state: 'detached',
  })
})

test('a picture that was lost is asked for again when the line is back, and not before', async () => {
  // The viewer is opened later, by hand, because the route has to be in place before the first
  // request for the picture.
  const page = await phone()
  let asked = 0
  await page.route(/scene-01/, (route) => {
    asked++
    // The request succeeds, but an empty body is no image, so the picture fails to load.
    return route.fulfill({ body: '' })
  })
  const query = `imgList=${encodeURIComponent(JSON.stringify(pictures))}`
  await openRoute(page, `pages/common/article-image-preview?${query}`)
  await expect.poll(() => asked).toBe(1)
  await page.waitForTimeout(500)
  expect(asked).toBe(1)
  // The route goes before the event is sent, so that the new request gets the real picture.
  await page.unroute(/scene-01/)
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await front(page).locator('.cell:not([inert]) img:not(.hidden)').waitFor()
})
