// Measures the built app beside a bare page with the same feed, on a processor slowed four times.
import { cpSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { chromium as browsers, type Browser, type Page } from 'playwright-core'
import { build } from 'vite'
import { serveApp } from '../server/serve.ts'
import { chromium, chromiumArgs } from './chromium.ts'
import { knownRider } from './known_rider.ts'

const rounds = Number(process.env.ROUNDS ?? 5)

const out = '.cache/bench'
await build({ logLevel: 'warn', build: { outDir: out, emptyOutDir: true } })
await build({
  root: 'bench',
  configFile: fileURLToPath(new URL('../vite.config.ts', import.meta.url)),
  base: '/bare/',
  publicDir: false,
  logLevel: 'warn',
  build: { outDir: `../${out}-bare`, emptyOutDir: true },
})
cpSync(`${out}-bare`, `${out}/bare`, { recursive: true })
const server = await serveApp(0, out)
const origin = `http://localhost:${server.port}`

const middle = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!

async function open(browser: Browser, path: string) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
  })
  // tsx names functions with a helper that the browser lacks.
  await context.addInitScript('globalThis.__name = (named) => named')
  const page = await context.newPage()
  const cdp = await context.newCDPSession(page)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await knownRider(page)
  await page.addInitScript(() => {
    const look = () => {
      const rows = [...document.querySelectorAll('.rows > .row, main > .row')]
      if (rows.filter((row) => row.textContent?.trim()).length > 3)
        return Object.assign(window, { standsAt: performance.now() })
      return requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  await page.goto(origin + path)
  await page.waitForFunction(() => 'standsAt' in window)
  return { page, cdp, close: () => context.close() }
}

const facts = (page: Page) =>
  page.evaluate(() => {
    const { standsAt } = window as unknown as { standsAt: number }
    const scripts = (
      performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    ).filter((entry) => /\.js(\?|$)/.test(entry.name) && entry.responseEnd < standsAt)
    const bytes = scripts.reduce((sum, entry) => sum + entry.encodedBodySize, 0)
    return { start: standsAt, script: bytes / 1000 }
  })

/** Frames drawn during one long scroll by touch. */
async function scroll({ page, cdp }: Awaited<ReturnType<typeof open>>) {
  await page.waitForTimeout(1500)
  await page.evaluate(() => {
    const counter = Object.assign(window, { frames: 0 })
    const count = () => {
      counter.frames++
      requestAnimationFrame(count)
    }
    requestAnimationFrame(count)
  })
  const before = await page.evaluate(() => performance.now())
  for (let flick = 0; flick < 4; flick++)
    await cdp.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 600,
      yDistance: -2500,
      speed: 3000,
      gestureSourceType: 'touch',
    })
  return page.evaluate(
    (start) => ((window as any).frames / (performance.now() - start)) * 1000,
    before,
  )
}

const front = '.page-host:not([inert])'

/** From the tap on a card until its page stands. */
async function tap(page: Page) {
  const time = await page.evaluate(async (selector) => {
    const before = document.querySelectorAll('.page-host').length
    // The text of a card opens what it shows.
    const texts = document.querySelectorAll<HTMLElement>(`${selector} .rows p[class*='moto-lines']`)
    const target = [...texts].find((el) => el.getBoundingClientRect().top > 100)!
    const start = performance.now()
    target.click()
    while (document.querySelectorAll('.page-host').length === before)
      await new Promise(requestAnimationFrame)
    await new Promise(requestAnimationFrame)
    return performance.now() - start
  }, front)
  await page.waitForTimeout(500)
  await page.goBack()
  await page.waitForTimeout(500)
  return time
}

async function memory({ page, cdp }: Awaited<ReturnType<typeof open>>) {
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
  for (let i = 0; i < 10; i++) await tap(page)
  const before = await used()
  for (let i = 0; i < 50; i++) await tap(page)
  return (await used()) / before
}

const browser = await browsers.launch({ executablePath: chromium(), args: chromiumArgs })
const kinds = ['bare', 'app'] as const
const address = { app: '/', bare: '/bare/' }
type Fact = Awaited<ReturnType<typeof facts>>
const starts = { app: [] as Fact[], bare: [] as Fact[] }
const frames = { app: [] as number[], bare: [] as number[] }
const taps: number[] = []
// Starts are short, so a busy machine disturbs them most.
for (let round = 0; round < rounds * 3; round++)
  for (const kind of kinds) {
    const opened = await open(browser, address[kind])
    starts[kind].push(await facts(opened.page))
    await opened.close()
  }
for (let round = 0; round < rounds; round++)
  for (const kind of kinds) {
    const opened = await open(browser, address[kind])
    // Nobody taps before he has seen something.
    await opened.page.waitForTimeout(2000)
    if (kind === 'app') taps.push(await tap(opened.page))
    frames[kind].push(await scroll(opened))
    await opened.close()
  }
const opened = await open(browser, '/')
const kept = await memory(opened)
await browser.close()
await server.close()

const start = (kind: 'app' | 'bare') => middle(starts[kind].map((fact) => fact.start))
/** Measured, and how much it may be; a last `true` says at least instead. */
const rows: [name: string, value: number, limit: number, least?: true][] = [
  ['feed stands, times the bare page', start('app') / start('bare'), 3],
  ['script before it, KB', middle(starts.app.map((fact) => fact.script)), 150],
  ['page stands after a tap, ms', middle(taps), 200],
  ['frames while scrolling, of the bare page', middle(frames.app) / middle(frames.bare), 0.8, true],
  ['memory after 50 pages, times before', kept, 1.15],
]
console.log(
  `\nbare page: ${Math.round(start('bare'))} ms, ${Math.round(middle(frames.bare))} frames a second`,
)
for (const [name, value, limit, least] of rows) {
  const good = least ? value >= limit : value <= limit
  console.log(
    `${good ? '✓' : '✗'} ${name}: ${value.toFixed(2)} (${least ? 'at least' : 'at most'} ${limit})`,
  )
}
