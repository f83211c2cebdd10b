// Takes a picture of a page as a phone shows it, after taps and other steps:
//   npx tsx scripts/shot.ts out.png 'pages/common/report?articleId=1' "tap:举报" "wait:500" "scroll:800"
// Steps: tap:TEXT  click:SELECTOR  type:SELECTOR=TEXT  wait:MS  scroll:PX  swipe:left|right|up|down
//        back  eval:CODE  login[:PHONE]  shot:FILE  android  ios  slow
// The app runs at APP (http://localhost:8080).
import { randomUUID } from 'node:crypto'
import { chromium as browsers } from 'playwright-core'
import { chromium, chromiumArgs } from './chromium.ts'
import { knownRider } from './known_rider.ts'
import { swipe } from './swipe.ts'

const [file = 'shot.png', address = '', ...steps] = process.argv.slice(2)
const app = process.env.APP ?? 'http://localhost:8080'

const browser = await browsers.launch({ executablePath: chromium(), args: chromiumArgs })
const context = await browser.newContext({
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: Number(process.env.SCALE ?? 1),
  hasTouch: true,
  isMobile: true,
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
const dev = (code: string) => page.evaluate(`(async () => { ${code} })()`)
const front = page.locator('.page-host:not([inert])')

await page.goto(`${app}/`)
await page.waitForFunction(() => 'quorvelDev' in window)
const early = ['android', 'ios']
for (const step of steps.filter((s) => early.includes(s) || s.startsWith('login'))) {
  const [name, phone = '13800000001'] = step.split(':')
  await dev(
    name === 'login' ? `await quorvelDev.logIn('${phone}')` : `quorvelDev.platform('${name}')`,
  )
}
if (address) await dev(`await quorvelDev.open(${JSON.stringify(address)})`)
await page.waitForTimeout(900)

for (const step of steps) {
  const [name, ...rest] = step.split(':')
  const value = rest.join(':')
  if (name === 'tap') await front.getByText(value).first().click()
  if (name === 'click') await front.locator(value).first().click()
  if (name === 'type') {
    const [selector = '', ...text] = value.split('=')
    await front.locator(selector).first().fill(text.join('='))
  }
  if (name === 'wait') await page.waitForTimeout(Number(value))
  if (name === 'scroll') {
    await page.mouse.move(195, 500)
    await page.mouse.wheel(0, Number(value))
  }
  if (name === 'swipe') await swipe(page, value as 'left')
  if (name === 'back') await page.goBack()
  if (name === 'eval') console.log(await dev(value))
  if (name === 'slow') {
    const session = await context.newCDPSession(page)
    await session.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 800,
      downloadThroughput: 60_000,
      uploadThroughput: 30_000,
    })
  }
  if (name === 'shot') await page.screenshot({ path: value })
  await page.waitForTimeout(350)
}
await page.screenshot({ path: file })
await browser.close()
