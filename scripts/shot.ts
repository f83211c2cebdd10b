// Takes pictures of pages as a phone shows them, after taps and other steps:
//   npx tsx scripts/shot.ts out.png 'pages/common/report?articleId=1' "tap:举报" "wait:500" "scroll:800"
// Several pages in one run, which is much quicker; each `open` begins on the home page:
//   npx tsx scripts/shot.ts a.png pages/main/my login shot:b.png open:pages/main/lib shot:c.png …
// Steps: open:ROUTE  shot:FILE  tap:TEXT  press:TEXT  click:SELECTOR  type:SELECTOR=TEXT  wait:MS  scroll:PX
//        swipe:left|right|up|down  back  eval:CODE  login[:PHONE]  android  ios  slow
//        file:TEXT=PATH (taps TEXT and chooses that file)
// login, android and ios that come first are done before the page opens. The first file shows the end.
// The app runs at PORT (8080), or at the address APP.
import { randomUUID } from 'node:crypto'
import { chromium as browsers } from 'playwright-core'
import { chromium, chromiumArgs } from './chromium.ts'
import { knownRider } from './known_rider.ts'
import { swipe } from './swipe.ts'

const [file = 'shot.png', address = '', ...steps] = process.argv.slice(2)
const app = process.env.APP ?? `http://localhost:${process.env.PORT ?? 8080}`

const browser = await browsers.launch({ executablePath: chromium(), args: chromiumArgs })
const context = await browser.newContext({
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: Number(process.env.SCALE ?? 1),
  hasTouch: true,
  isMobile: true,
  permissions: ['geolocation'],
  geolocation: { latitude: 30.2724, longitude: 120.1453 },
  locale: 'zh-CN',
})
await context.addCookies([{ name: 'world', value: process.env.WORLD ?? randomUUID(), url: app }])
const page = await context.newPage()
page.on('pageerror', (error) => console.log('!!', error.stack ?? error.message))
page.on('console', (message) => {
  if (['error', 'warning'].includes(message.type()) && !/Failed to load/.test(message.text()))
    console.log('!', message.text())
})
page.on('response', (answer) => {
  if (answer.status() >= 400) console.log('!', answer.status(), answer.url())
})
await knownRider(page)
// Files saved meanwhile don't reload the page under the picture.
await page.routeWebSocket(/.*/, () => {})

let lastTraffic = Date.now()
const traffic = () => (lastTraffic = Date.now())
page.on('request', traffic)
page.on('requestfinished', traffic)
page.on('requestfailed', traffic)

/** Waits until the page has moved in and its pictures have come, at most 5 s. */
async function settle(least: number) {
  const start = Date.now()
  do await page.waitForTimeout(50)
  while (
    Date.now() - start < least ||
    (Date.now() - lastTraffic < 300 && Date.now() - start < 5000)
  )
}

const dev = (code: string) => page.evaluate(`(async () => { ${code} })()`)
const front = page.locator('.page-host:not([inert])').last()

const actions: Record<string, (value: string) => unknown> = {
  async open(route) {
    await dev(`await quorvelDev.home(); await quorvelDev.open(${JSON.stringify(route)})`)
    await settle(500)
  },
  shot: (path) => page.screenshot({ path }),
  tap: (text) => front.getByText(text).first().click(),
  press: (text) => front.getByText(text).first().click({ delay: 800 }),
  click: (selector) => front.locator(selector).first().click(),
  type(value) {
    const [selector = '', ...text] = value.split('=')
    return front.locator(selector).first().fill(text.join('='))
  },
  async file(value) {
    const [text = '', path = ''] = value.split('=')
    const chooser = page.waitForEvent('filechooser')
    await front.getByText(text).first().click()
    await (await chooser).setFiles(path)
  },
  wait: (ms) => page.waitForTimeout(Number(ms)),
  async scroll(px) {
    await page.mouse.move(195, 500)
    await page.mouse.wheel(0, Number(px))
  },
  swipe: (direction) => swipe(page, direction as 'left'),
  back: () => page.goBack(),
  eval: async (code) => console.log(await dev(code)),
  async login(phone) {
    await dev(`await quorvelDev.logIn('${phone || '13800000001'}')`)
    await page.locator('.toast').waitFor({ state: 'detached' })
  },
  android: () => dev(`quorvelDev.platform('android')`),
  ios: () => dev(`quorvelDev.platform('ios')`),
  async slow() {
    const session = await context.newCDPSession(page)
    await session.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 800,
      downloadThroughput: 60_000,
      uploadThroughput: 30_000,
    })
  },
}

async function run(step: string) {
  const [name = '', ...value] = step.split(':')
  const action = actions[name]
  if (!action) throw new Error(`There is no step "${name}"`)
  await action(value.join(':'))
}

await page.goto(`${app}/`)
await page.waitForFunction(() => 'quorvelDev' in window)
// The first page finds the rider and the phone as they are told.
const early = /^(android|ios|login)\b/
const later = steps.findIndex((step) => !early.test(step))
const first = later < 0 ? steps.length : later
for (const step of steps.slice(0, first)) await run(step)
if (address) await run(`open:${address}`)
else await settle(900)

for (const step of steps.slice(first)) {
  await run(step)
  if (!/^(shot|open|wait)/.test(step)) await settle(350)
}
await page.screenshot({ path: file })
await browser.close()
