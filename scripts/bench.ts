// Measures the built app beside bare pages, on a processor slowed four times:
//   npx tsx scripts/bench.ts [CASE …]     the cases stand in bench/cases.ts
import { cpSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { chromium as browsers } from 'playwright-core'
import { build, type Plugin } from 'vite'
import { cases, type Case } from '../bench/cases.ts'
import { frames, memory, open, script, settled, tap } from '../bench/measure.ts'
import { serveApp } from '../server/serve.ts'
import { chromium, chromiumArgs } from './chromium.ts'

const rounds = Number(process.env.ROUNDS ?? 3)
/**
 * Without names on the command line, all cases run.
 */
const names = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(cases)

/** Addresses open pages only in a build with development aids. */
async function serve(mode: string) {
  const outDir = `.cache/${mode}`
  await build({ mode, logLevel: 'error', build: { outDir, emptyOutDir: true } })
  // Has to follow the build, which empties outDir first. The bare pages were built with the base
  // /bare/, so they must lie in a folder of that name.
  cpSync('.cache/bare', `${outDir}/bare`, { recursive: true })
  const server = await serveApp(0, outDir)
  return { ...server, origin: `http://localhost:${server.port}` }
}
/** The bare page is small enough for one file. */
const oneFile: Plugin = {
  name: 'one-file',
  // Drops the group "libraries" and keeps the others. Further settings within codeSplitting are
  // lost, since it is rebuilt from its groups alone.
  outputOptions({ codeSplitting, ...options }) {
    const { groups = [] } = codeSplitting as { groups?: { name: unknown }[] }
    const others = groups.filter(({ name }) => name !== 'libraries') as []
    return { ...options, codeSplitting: { groups: others } }
  },
}
// Comes before any call of serve, which copies this output beside the app.
await build({
  root: 'bench',
  configFile: fileURLToPath(new URL('../vite.config.ts', import.meta.url)),
  base: '/bare/',
  publicDir: false,
  plugins: [oneFile],
  logLevel: 'error',
  build: {
    outDir: '../.cache/bare',
    emptyOutDir: true,
    rolldownOptions: {
      input: readdirSync('bench')
        .filter((file) => file.endsWith('.html'))
        .map((file) => `bench/${file}`),
    },
  },
})
/**
 * Builds only what the chosen names need: home is measured in the production build, all others in
 * the bench build. A mode nobody asked for stays false.
 */
const servers = {
  production: names.includes('home') && (await serve('production')),
  bench: names.some((name) => name !== 'home') && (await serve('bench')),
}
const browser = await browsers.launch({ executablePath: chromium(), args: chromiumArgs })

/** A busy machine only adds time, so the quickest quarter counts. */
const quick = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 2]!
/**
 * More frames are better, so the signs are turned to take the quarter from the top: of 50, 55, 58
 * and 60 it gives 58. With three rounds the index is 0, which is the best value.
 */
const smooth = (values: number[]) => -quick(values.map((value) => -value))

/** What design asks for; a last `true` says at least instead. */
type Fact = [name: string, value: number, limit: number, least?: true]

/**
 * Opens the case again and again, gathers starts, taps and frames for each kind of page, then sets
 * their quartiles against the limits. Only home goes on to script size and memory.
 */
async function measure(name: string, one: Case): Promise<Fact[]> {
  const isHome = name === 'home'
  const server = isHome ? servers.production : servers.bench
  const origin = server && server.origin
  const address = { app: `${origin}/`, bare: `${origin}/bare/${one.bare}` }
  const kinds = one.bare ? (['bare', 'app'] as const) : (['app'] as const)
  const stands = { app: [] as number[], bare: [] as number[] }
  const rates = { app: [] as number[], bare: [] as number[] }
  const taps: number[] = []
  // Starts are short, so a busy machine disturbs them most.
  for (let round = 0; round < (isHome ? rounds * 5 : rounds); round++)
    for (const kind of kinds) {
      // Bare page and app take turns within a round, so a slow spell of the machine tends to touch
      // both.
      const opened = await open(browser, address[kind], one, kind === 'bare')
      stands[kind].push(opened.stands)
      // With 3 rounds home starts 15 times, but only the first 3 openings go on to taps and
      // frames.
      if (round < rounds) {
        await settled(opened)
        if (one.tap && kind === 'app') {
          const pages = () => opened.page.locator('.page-host').count()
          // Counted before the tap, so the loop below knows how far to go back: from 1 page to 3
          // takes two steps. The frames are then measured on the page the case began with.
          const before = await pages()
          taps.push(await tap(opened.page, one))
          await settled(opened)
          // Some pages open another one by themselves.
          while ((await pages()) > before) {
            await opened.page.goBack()
            await settled(opened)
          }
        }
        // Frames count only as a share of the bare page's, so a case without one skips them.
        if (one.bare) rates[kind].push(await frames(opened, one))
      }
      await opened.close()
    }
  const facts: Fact[] = []
  const bare = one.bare ? `, the bare page after ${Math.round(quick(stands.bare))}` : ''
  console.log(`\n${name}: stands after ${Math.round(quick(stands.app))} ms${bare}`)
  // A compared case is judged by its ratio to the bare page, and the fixed 200 ms then don't
  // apply.
  const isCompared = isHome || one.times
  if (!isCompared && (one.page || one.reach))
    facts.push(['rows stand, ms after the tap', quick(stands.app), 200])
  if (one.bare) {
    const times = quick(stands.app) / quick(stands.bare)
    // 450 ms against 300 ms is 1.5 and keeps within the default of 1.6.
    if (isCompared) facts.push(['stands, times the bare page', times, one.times ?? 1.6])
    facts.push(['frames, of the bare page', smooth(rates.app) / smooth(rates.bare), 0.97, true])
  }
  if (one.tap) facts.push(['painted after a tap, ms', quick(taps), one.within ?? 100])
  if (!isHome) return facts
  const opened = await open(browser, address.app, one)
  // Read before the page settles, so that script fetched later stays out of the sum.
  facts.push(['script before it, KB', await script(opened), 110])
  await settled(opened)
  facts.push(['memory after 50 pages, times before', await memory(opened, one), 1.1])
  await opened.close()
  return facts
}

for (const name of names) {
  const one = cases[name]
  if (!one) throw new Error(`No case ${name} in bench/cases.ts`)
  for (const [what, value, limit, least] of await measure(name, one)) {
    // The limit itself still passes. The exact value decides, not the printed one: 58 frames
    // against 60 show as 0.97 but miss 0.97.
    const good = least ? value >= limit : value <= limit
    const goal = `${least ? 'at least' : 'at most'} ${limit}`
    console.log(
      `${good ? '✓' : '✗'} ${what}: ${value.toFixed(2)} (${good ? goal : `missed: ${goal}`})`,
    )
  }
}
await browser.close()
// Skips the mode that was never built.
for (const server of Object.values(servers)) if (server) await server.close()
