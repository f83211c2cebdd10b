import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import sharp from 'sharp'
import { routes } from '../../src/routes.ts'
import { settings } from '../../src/settings.ts'
import { builtApp } from '../built_app.ts'
import { installWebkit, startWebkit } from './webkit.ts'

/** What came to iPhones after iOS 16.4, or never did; `#` stands for the prototype. */
const newerApis =
  `Object.groupBy Map.groupBy Promise.try Promise.withResolvers URL.canParse URL.parse
  AbortSignal.any Set#union Set#intersection Set#difference RegExp.escape Iterator.from Iterator#map
  Iterator#filter Iterator#take Iterator#toArray Iterator#some Iterator#find ArrayBuffer#transfer
  Uint8Array.fromBase64 Uint8Array#toBase64 Blob#bytes Response#bytes Response.json
  Element#checkVisibility Document#startViewTransition HTMLElement#showPopover requestIdleCallback
  cookieStore AudioEncoder AudioDecoder MediaSource ManagedMediaSource`.split(/\s+/)
const newerFeatures = `ViewTransitions PopoverAttribute ScrollDrivenAnimations CSSTextWrapPretty
  CSSUnprefixedBackdropFilter CSSAnchorPositioning CSSScrollbarWidth WebCodecsAudio MediaSource
  ManagedMediaSource`.split(/\s+/)

/** Runs before the app: a phone that has run it before, and that writes its faults down. */
const prepare = (missing: string[]) => `<script>
  for (const name of ${JSON.stringify(missing)}) {
    const path = name.replace('#', '.prototype.').split('.')
    const key = path.pop()
    delete path.reduce((owner, part) => owner?.[part], window)?.[key]
  }
  if (window === top) {
    localStorage.setItem('quorvel.APP_VERSION_CODE', '${JSON.stringify(settings.guideVersion)}')
    localStorage.setItem('quorvel.LAST_AD_TIME', String(Date.now()))
    document.cookie = 'world=' + crypto.randomUUID()
    window.faults = []
    const tell = (found) =>
      setTimeout(found, 50, { coords: { latitude: 30.2724, longitude: 120.1453, accuracy: 20 } })
    const geolocation = { getCurrentPosition: tell, watchPosition: tell, clearWatch: clearTimeout }
    Object.defineProperty(navigator, 'geolocation', { value: geolocation })
    const note = (fault) => faults.push(String(fault?.message ?? fault))
    addEventListener('error', ({ message }) => /^ResizeObserver/.test(message) || note(message))
    addEventListener('unhandledrejection', ({ reason }) => note(reason))
    console.error = (...words) => note(words.map((word) => word?.message ?? word).join(' '))
  }
</script>`

/** An address with a record for each page that needs one. */
const records = readFileSync('tests/engines/addresses.txt', 'utf8').trim().split('\n')
const addresses = Object.keys(routes).map(
  (route) => records.find((address) => address.split('?')[0] === route) ?? route,
)

async function rider(address: string, without: string[]) {
  const phone = await startWebkit(address, without)
  for (let looks = 0; !(await phone.run(`return 'quorvelDev' in window`)); looks++) {
    if (looks > 600) throw new Error(`The app doesn't start in WebKit`)
    await wait(100)
  }
  // The browser's own question would cover the page.
  await phone.run(`quorvelDev.permission('CAMERA', 'denied'); await quorvelDev.logIn()`)
  return phone
}
type Phone = Awaited<ReturnType<typeof rider>>

/** Whether nothing is painted below the bar. */
async function isBlank(phone: Phone) {
  const picture = sharp(await phone.picture())
  const { width, height } = await picture.metadata()
  const below = picture.extract({ left: 0, top: 60, width, height: height - 60 })
  return (await sharp(await below.png().toBuffer()).stats()).entropy < 0.01
}

async function faultsOf(phone: Phone, address: string): Promise<string[]> {
  await phone.run('faults.length = 0; quorvelDev.home(); await quorvelDev.open(args[0])', address)
  await wait(1500)
  let looks = 0
  while (await isBlank(phone)) {
    // A page to search on starts with an empty field.
    if (await phone.run(`return document.activeElement.matches('input')`)) break
    if (++looks > 10) return ['blank']
    await wait(500)
  }
  return phone.run('return [...new Set(faults)]')
}

/** Opens pages in WebKit, as it is and as iOS 16.4 has it; answers what was wrong. */
export async function openPages(parts: string[]) {
  const meant = addresses.filter((one) => !parts.length || parts.some((part) => one.includes(part)))
  if (!meant.length) return ['WebKit: no page has such an address']
  const pictures = process.env.PICTURES
  if (pictures) mkdirSync(pictures, { recursive: true })
  installWebkit()
  const app = await builtApp()
  const html = readFileSync(`${app.folder}/index.html`, 'utf8')
  const wrong: string[] = []
  async function open(name: string, missing: string[], without: string[]) {
    writeFileSync(`${app.folder}/${name}.html`, html.replace('<head>', `<head>${prepare(missing)}`))
    const start = () => rider(`${app.address}/${name}.html`, without)
    const left = [...meant]
    const work = async () => {
      let phone = await start()
      for (let address = left.shift(); address; address = left.shift()) {
        const faults = await faultsOf(phone, address).catch((error: Error) => [error.message])
        if (pictures) {
          const page = address.split('?')[0]!.replaceAll('/', '-')
          writeFileSync(`${pictures}/${name}-${page}.png`, await phone.picture().catch(() => ''))
        }
        if (!faults.length) continue
        wrong.push(`${name}: ${address}: ${faults.join('; ')}`)
        console.log(wrong.at(-1))
        phone.end()
        phone = await start()
      }
      phone.end()
    }
    await Promise.all([work(), work()])
    console.log(`${name}: ${meant.length} pages opened`)
  }
  await open('webkit', [], [])
  await open('ios-16.4', newerApis, newerFeatures)
  await app.close()
  return wrong
}
