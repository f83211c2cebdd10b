import type { Browser, CDPSession, Page } from 'playwright-core'
import { knownRider } from '../scripts/known_rider.ts'
import { swipe } from '../scripts/swipe.ts'
import type { Case } from './cases.ts'

const told = 'rows stand after '

/** Tells when more than three rows with a text stand: in the app, or on the bare page. */
function watchRows([rows, mark, told]: readonly string[]) {
  const look = () => {
    const all = [...document.querySelectorAll(`${rows}, main > .row`)]
    if (all.filter((row) => !row.closest('[inert]') && row.textContent?.trim()).length <= 3)
      return requestAnimationFrame(look)
    const began = performance.getEntriesByName(mark).at(-1)?.startTime ?? 0
    return console.debug(told + (performance.now() - began))
  }
  requestAnimationFrame(look)
}

/** The browser moves a mouse, which no phone has, and lays the page out to see what is beneath. */
const ignoreMouse = (cdp: CDPSession, ignore: boolean) =>
  cdp.send('Input.setIgnoreInputEvents', { ignore })

/** Whoever asks the page holds it up, so it tells by itself. */
async function rowsStand({ page, cdp }: Pick<Opened, 'page' | 'cdp'>, begin: () => unknown) {
  const message = page.waitForEvent('console', (one) => one.text().startsWith(told))
  await begin()
  await ignoreMouse(cdp, true)
  const text = (await message).text()
  await ignoreMouse(cdp, false)
  return Number(text.slice(told.length))
}

/** KB of script that came before the home page stood. */
export const script = ({ page, stands }: Opened) =>
  page.evaluate((stands) => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return files
      .filter(({ name, responseEnd }) => /\.js(\?|$)/.test(name) && responseEnd < stands)
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0)
  }, stands)

const slow = (cdp: CDPSession, rate: number) => cdp.send('Emulation.setCPUThrottlingRate', { rate })

/** From the opening, or the last tap, until the rows stand. */
async function reach(opened: Opened, { page: address, login, reach: taps = [], rows }: Case) {
  const { page } = opened
  if (address || login) await page.waitForFunction(() => 'quorvelDev' in window)
  if (login)
    await page.evaluate(
      (phone) => (window as any).quorvelDev.logIn(phone),
      login === true ? undefined : login,
    )
  const openAddress = () =>
    address && page.evaluate((route) => (window as any).quorvelDev.open(route), address)
  if (taps.length) await openAddress()
  for (const tap of taps.slice(0, -1)) await page.locator(tap).first().tap()
  await settled(opened)
  await page.evaluate(() => {
    performance.mark('begin')
    const begin = ({ timeStamp }: Event) => performance.mark('begin', { startTime: timeStamp })
    addEventListener('click', begin, { capture: true, once: true })
  })
  return rowsStand(opened, async () => {
    if (taps.length) await page.locator(taps.at(-1)!).first().tap()
    else await openAddress()
    await page.evaluate(watchRows, [rows, 'begin', told] as const)
  })
}

export interface Opened {
  page: Page
  cdp: CDPSession
  /** ms from the start, the opening or the last tap. */
  stands: number
  close: () => Promise<void>
}

/** The case on a processor slowed four times, as a rider has it who used the app before. */
export async function open(browser: Browser, address: string, one: Case, bare = false) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
  })
  // tsx names functions with a helper that the browser lacks.
  await context.addInitScript('globalThis.__name = (named) => named')
  const page = await context.newPage()
  const cdp = await context.newCDPSession(page)
  await knownRider(page)
  const isStart = !one.page && !one.reach
  // What lies before the measured part may pass quickly.
  if (isStart || bare) await slow(cdp, 4)
  const mark = isStart ? '' : 'script'
  await page.addInitScript(watchRows, [bare ? one.rows : '.rows > .row', mark, told] as const)
  await ignoreMouse(cdp, true)
  const stands = await rowsStand({ page, cdp }, () => page.goto(address, { waitUntil: 'commit' }))
  const opened: Opened = { page, cdp, stands, close: () => context.close() }
  if (!isStart && !bare) opened.stands = await reach(opened, one)
  return opened
}

/** Nobody taps before he has seen something; by then the app has prepared what comes next. */
export async function settled({ page, cdp }: Opened) {
  await slow(cdp, 1)
  await page.waitForTimeout(1200)
  await slow(cdp, 4)
}

/** Frames a second while a finger scrolls the rows. */
export async function frames({ page }: Opened, { rows, scroll = 'up' }: Case) {
  const aside = scroll === 'left'
  const moved = await page.evaluateHandle(
    ([selector, aside]) => {
      let el = [...document.querySelectorAll(`${selector}, main > .row`)].find(
        (row) => !row.closest('[inert]'),
      )!
      const scrolls = ({ scrollHeight, clientHeight, scrollWidth, clientWidth }: Element) =>
        aside ? scrollWidth > clientWidth + 100 : scrollHeight > clientHeight + 100
      while (!scrolls(el) || getComputedStyle(el).overflowY === 'visible') el = el.parentElement!
      const place = () => el.scrollTop + el.scrollLeft
      const [from, start] = [place(), performance.now()]
      let count = 0
      const step = () => {
        count++
        requestAnimationFrame(step)
      }
      requestAnimationFrame(step)
      return () => ({
        distance: Math.abs(place() - from),
        rate: (count / (performance.now() - start)) * 1000,
      })
    },
    [rows, aside] as const,
  )
  for (let flick = 0; flick < 6; flick++) {
    await swipe(page, scroll)
    await page.waitForTimeout(300)
  }
  const { distance, rate } = await moved.evaluate((tell) => tell())
  if (distance < 500) throw new Error(`The rows moved by ${distance} px only`)
  return rate
}

/** ms from the finger's tap until what it opens is painted. */
export async function tap(page: Page, { tap: target, shows }: Case) {
  const place = await page.evaluate(
    ([selector, awaited]) => {
      const hosts = () => document.querySelectorAll('.page-host').length
      const before = hosts()
      const isThere = () => (awaited ? document.querySelector(awaited) : hosts() > before)
      const measure = ({ timeStamp }: Event) => {
        const look = () => {
          if (!isThere()) return requestAnimationFrame(look)
          // A message comes after this frame's painting.
          const { port1, port2 } = new MessageChannel()
          port1.onmessage = () => Object.assign(window, { tapTook: performance.now() - timeStamp })
          return port2.postMessage('')
        }
        requestAnimationFrame(look)
      }
      Object.assign(window, { tapTook: undefined })
      addEventListener('click', measure, { capture: true, once: true })
      for (const el of document.querySelectorAll(selector!)) {
        const { top, left, width, height } = el.getBoundingClientRect()
        const [x, y] = [left + width / 2, top + height / 2]
        if (el.contains(document.elementFromPoint(x, y))) return { x, y }
      }
      throw new Error(`Nothing to tap: ${selector}`)
    },
    [target, shows],
  )
  await page.touchscreen.tap(place.x, place.y)
  return (await page.waitForFunction(() => (window as any).tapTook)).jsonValue() as Promise<number>
}

/** The heap after 50 pages opened and closed, times the heap before. */
export async function memory({ page, cdp }: Opened, one: Case) {
  const visit = async (times: number) => {
    for (let i = 0; i < times; i++) {
      await tap(page, one)
      await page.waitForTimeout(350)
      await page.goBack()
      await page.waitForTimeout(350)
    }
  }
  const used = async () => {
    await cdp.send('HeapProfiler.collectGarbage')
    await page.waitForTimeout(300)
    await cdp.send('HeapProfiler.collectGarbage')
    const { metrics } = await cdp.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'JSHeapUsedSize')!.value
  }
  await cdp.send('Performance.enable')
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  // Code is compiled during the first of them.
  await visit(10)
  const before = await used()
  await visit(50)
  return (await used()) / before
}
