import { randomUUID } from 'node:crypto'
import {
  chromium,
  type BrowserContextOptions,
  type Locator,
  type Page,
  type Request,
} from 'playwright-core'
import { afterAll, expect, inject, onTestFinished } from 'vitest'
import { knownRider } from '../../scripts/known_rider.ts'
import { swipe as moveFinger } from '../../scripts/swipe.ts'

let browser: ReturnType<typeof chromium.connect> | undefined
afterAll(async () => (await browser)?.close())

/** Each phone's calls that wait for their answer. */
const calls = new WeakMap<Page, { pending: Set<Request>; heldPaths: Set<string>; count: number }>()

function followCalls(page: Page) {
  const own = { pending: new Set<Request>(), heldPaths: new Set<string>(), count: 0 }
  calls.set(page, own)
  page.on('request', (request) => {
    const { pathname } = new URL(request.url())
    // The messaging service's line stays open.
    if (!pathname.startsWith('/api/') || pathname === '/api/im/events') return
    own.count++
    if (!own.heldPaths.has(pathname)) own.pending.add(request)
  })
  const end = (request: Request) => own.pending.delete(request)
  page.on('requestfinished', end)
  page.on('requestfailed', end)
}

/** Waits until the app has made the calls that it makes by itself, some of them after half a second. */
export async function quiet(page: Page) {
  const own = calls.get(page)!
  let before
  do {
    before = own.count
    await rest(page, 600)
  } while (own.count !== before || own.pending.size)
}

/**
 * Makes each tap last until the page that it opens is there, which takes up to 150 ms: whatever comes
 * next would else find the page that is left.
 */
function waitForPages(page: Page) {
  const locator: Locator = Object.getPrototypeOf(page.locator('html'))
  for (const name of ['tap', 'click'] as const) {
    const act = locator[name]
    locator[name] = async function (this: Locator, options) {
      await act.call(this, options)
      // A tap may end the document.
      await rest(this.page(), 200).catch(() => {})
    }
  }
}
let isWaiting = false

/**
 * A phone with a world of sample data to itself. Faults in its console fail the test. What `prepare`
 * does comes before the app starts.
 */
export async function phone(
  address = '',
  options: BrowserContextOptions = {},
  prepare?: (page: Page) => unknown,
): Promise<Page> {
  const app = inject('app')
  const context = await (
    await (browser ??= chromium.connect(inject('browser')))
  ).newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    ...options,
  })
  // A busy machine only takes longer.
  context.setDefaultTimeout(60_000)
  const world = randomUUID()
  await context.addCookies([{ name: 'world', value: world, url: app }])
  const page = await context.newPage()
  followCalls(page)
  if (!isWaiting) waitForPages(page)
  isWaiting = true
  const faults: string[] = []
  page.on('pageerror', (error) => faults.push(error.stack ?? error.message))
  page.on('console', (message) => {
    // A restart cuts the download of the browser's database short.
    if (/^wasm streaming compile failed|^falling back to ArrayBuffer/.test(message.text())) return
    if (['error', 'warning'].includes(message.type()))
      faults.push(`${message.text()} ${message.location().url}`)
  })
  onTestFinished(async () => {
    await context.close()
    if (faults.length) throw new Error(`The console says:\n${faults.join('\n')}`)
  })
  // The first-run guide and the start-up ad have tests of their own.
  await knownRider(page)
  await page.addInitScript(() => {
    // Nobody looks, and drawing would take a third of the processor's time. Leave this out for a screenshot.
    const unseen = new CSSStyleSheet()
    unseen.replaceSync('html { opacity: 0 !important }')
    document.adoptedStyleSheets = [unseen]
    // A phone that is never idle: what pages fetch ahead would cost more than all that a test opens.
    const { requestIdleCallback } = window
    window.requestIdleCallback = (run, options) =>
      options?.timeout ? requestIdleCallback(run, options) : 0
    // No finger taps twice as fast as a test: each tap is one of its own, but those of `finger`.
    const tapAnew = ({ isTrusted }: Event) =>
      isTrusted && document.dispatchEvent(new Event('input'))
    addEventListener('click', tapAnew, true)
    const said: string[] = []
    Object.assign(window, { said })
    const heard = new WeakMap<Element, string>()
    new MutationObserver(() => {
      for (const box of document.querySelectorAll<HTMLElement>('.toast, .busy')) {
        const text = box.innerText
        if (text && heard.get(box) !== text) said.push(text)
        heard.set(box, text)
      }
    }).observe(document, { childList: true, characterData: true, subtree: true })
  })
  await prepare?.(page)
  await page.goto(app)
  await page.waitForFunction(() => 'quorvelDev' in window)
  // Playwright now listens first: no test hears a tap that has missed its key and is made once more.
  await page.locator('html').waitFor()
  if (address) await openRoute(page, address)
  return page
}

/** Decides how the server answers the next call on a path: the one that the test makes, not the app by itself. */
export async function nextAnswer(page: Page, path: string, answer: unknown) {
  await quiet(page)
  await page.request.post(`${inject('app')}/api/_dev/next`, { data: { path, answer } })
}

/** The server does what the next call on a path asks; its answer doesn't get through. */
export async function loseAnswer(page: Page, path: string) {
  await quiet(page)
  await page.route(
    ({ pathname }) => pathname === `/api/${path}`,
    async (route) => {
      await route.fetch()
      await route.fulfill({ body: '' })
    },
    { times: 1 },
  )
}

/** Keeps the answers on a path on their way until the function that it answers is called. */
export async function hold(page: Page, path: string) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  calls.get(page)!.heldPaths.add(`/api/${path}`)
  await page.route(
    ({ pathname }) => pathname === `/api/${path}`,
    async (route) => {
      await released
      await route.continue()
    },
  )
  return release
}

/** The page in front, once it answers taps: not while the rider waits for his last one. */
export const front = (page: Page) =>
  page.locator('.page-host:not([inert])').last().and(page.locator('.page-host:not(:has(> .busy))'))

export const openRoute = (page: Page, route: string) =>
  page.evaluate((address) => (window as any).quorvelDev.open(address), route)

/** What the app has said in toasts and masks that `says` hasn't waited for yet. */
export const said = (page: Page) => page.evaluate((): string[] => (window as any).said)

/**
 * Waits until the app has said it in a toast or a mask, which may be gone before a busy machine
 * looks. What was said up to then is forgotten.
 */
export async function says(page: Page, text: string) {
  await expect.poll(() => said(page)).toContainEqual(expect.stringContaining(text))
  await page.evaluate((words) => {
    const { said: all } = window as any
    all.splice(0, all.findIndex((one: string) => one.includes(words)) + 1)
  }, text)
}

/** Waits until what was scrolled stands still. */
export async function still(place: () => Promise<unknown>) {
  let before: unknown
  const stays = async () => {
    const now = JSON.stringify(await place())
    const isSame = now === before
    before = now
    return isSame
  }
  await expect.poll(stays, { interval: 200 }).toBe(true)
}

/** Waits until a finger hits what it aims at: all has slid to its place, and no mask lies before it. */
export const arrived = (page: Page) =>
  page.waitForFunction(() => {
    // An animation that has ended may still hold what it has drawn.
    const moves = document
      .getAnimations()
      .some(
        ({ playState, effect }) =>
          playState === 'running' && effect!.getComputedTiming().endTime !== Infinity,
      )
    return !moves && !document.querySelector('.toast.mask')
  })

/** Swipes, and waits until what the finger threw has come to rest. */
export async function swipe(...[page, ...way]: Parameters<typeof moveFinger>) {
  await moveFinger(page, ...way)
  await page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const rest = () => {
          document.removeEventListener('scroll', wait, true)
          resolve()
        }
        let timer = setTimeout(rest, 200)
        const wait = () => {
          clearTimeout(timer)
          timer = setTimeout(rest, 200)
        }
        document.addEventListener('scroll', wait, true)
      }),
  )
}

/** The routes of the pages above the tabs. */
export const stack = (page: Page) => page.evaluate('quorvelDev.stack()')

/** Logs in as the rider who owns most of the sample data. */
export async function logIn(page: Page, phoneNumber = '13800000001') {
  await page.evaluate(async (number) => {
    await (window as any).quorvelDev.logIn(number)
  }, phoneNumber)
}

/**
 * A finger that taps one place, at times of its own in ms from now: however busy the machine is, it
 * draws no double tap apart.
 */
export async function finger(page: Page, x: number, y: number) {
  const start = await page.evaluate(() => performance.now())
  return (...times: number[]) =>
    page.evaluate(
      ({ place, moments }) => {
        for (const timeStamp of moments)
          for (const type of ['pointerdown', 'pointerup', 'click']) {
            const init = { ...place, detail: 1, bubbles: true, cancelable: true, composed: true }
            const event = new PointerEvent(type, init)
            Object.defineProperty(event, 'timeStamp', { value: timeStamp })
            document.elementFromPoint(place.clientX, place.clientY)!.dispatchEvent(event)
          }
      },
      { place: { clientX: x, clientY: y }, moments: times.map((time) => start + time) },
    )
}

export const doubleTap = async (page: Page, x: number, y: number) =>
  (await finger(page, x, y))(0, 100)

/** A pause by the clock of the page: what it wanted to do within that time, it has done. */
const rest = (page: Page, ms: number) =>
  page.evaluate((time) => new Promise((done) => setTimeout(done, time)), ms)

/** Presses something and drags it along, in px. */
export async function drag(
  page: Page,
  from: { x: number; y: number },
  { x = 0, y = 0 }: { x?: number; y?: number },
) {
  const session = await page.context().newCDPSession(page)
  for (let step = 0; step <= 10; step++) {
    const touchPoints = [{ x: from.x + (x * step) / 10, y: from.y + (y * step) / 10 }]
    const type = step ? 'touchMove' : 'touchStart'
    await session.send('Input.dispatchTouchEvent', { type, touchPoints })
    // Some things are picked up only by a longer press, and make room for it in their own time.
    if (step === 0 || step === 10) await rest(page, 300)
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}
