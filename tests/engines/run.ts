// Tries the app in the oldest web views that it promises, for whoever releases it:
//   npm run test:engines                     all of it, which takes an hour or so; the last
//                                            lines tell what failed
//   npm run test:engines chromium [FILE …]   the tests, or some files of them, in Chromium 110
//   npm run test:engines webkit [PART …]     opens all pages, or those with this in their address, in
//                                            WebKit, the engine of iPhones, and once more as iOS 16.4;
//                                            PICTURES=FOLDER keeps what they showed
// On Debian, as root, it installs what it needs.
import { execFileSync, spawnSync } from 'node:child_process'
import {
  createReadStream,
  createWriteStream,
  existsSync,
  mkdirSync,
  readFileSync,
  renameSync,
  rmSync,
} from 'node:fs'
import { relative } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { createBrotliDecompress } from 'node:zlib'
import { chromium } from '../../scripts/chromium.ts'
import { openPages } from './pages.ts'

/** Tests that ask for what Chromium 110 lacks and the app does without. */
const impossible = [
  // Only from 121 on does `checkVisibility` see what `content-visibility: auto` leaves out.
  'cards of a waterfall off the screen are not drawn',
  // Its `Emulation` can't set the room that a phone's bars take.
  'the bars keep their room',
]

interface TestFile {
  name: string
  status: string
  assertionResults: { fullName: string; status: string }[]
}

async function chromium110() {
  const folder = '.cache/chromium-110'
  const file = `${folder}/chromium`
  if (existsSync(file)) return file
  // Debian's own brings the libraries that both need.
  chromium()
  mkdirSync(folder, { recursive: true })
  const pack = ['pack', '@sparticuz/chromium@110.0.1', '--silent', '--pack-destination', folder]
  const archive = execFileSync('npm', pack, { encoding: 'utf8' }).trim()
  execFileSync('tar', ['-xzf', `${folder}/${archive}`, '-C', folder])
  await pipeline(
    createReadStream(`${folder}/package/bin/chromium.br`),
    createBrotliDecompress(),
    createWriteStream(`${file}.part`, { mode: 0o755 }),
  )
  renameSync(`${file}.part`, file)
  return file
}

/** What failed. */
async function runTests(files: string[]) {
  const report = '.cache/engines.json'
  rmSync(report, { force: true })
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
  const env = { ...process.env, CHROMIUM: await chromium110() }
  const args = ['vitest', 'run', ...reporters, '-t', `^(?!.*(${impossible.join('|')}))`, ...files]
  const run = spawnSync('npx', args, { stdio: 'inherit', env })
  if (run.status === 0) return []
  const failed: string[] = []
  if (existsSync(report))
    for (const { name, status, assertionResults } of JSON.parse(readFileSync(report, 'utf8'))
      .testResults as TestFile[]) {
      const tests = assertionResults.filter((test) => test.status === 'failed')
      const file = `Chromium 110: ${relative('.', name)}`
      if (tests.length) failed.push(...tests.map(({ fullName }) => `${file}: ${fullName}`))
      else if (status === 'failed') failed.push(file)
    }
  return failed.length ? failed : ['Chromium 110: an error outside of the tests, told above']
}

const [engine, ...parts] = process.argv.slice(2)
const failed = [
  ...(engine === 'chromium' ? [] : await openPages(parts)),
  ...(engine === 'webkit' ? [] : await runTests(parts)),
]
console.log(failed.length ? `\n${failed.length} failed:\n${failed.join('\n')}` : '\nAll passed')
process.exit(failed.length ? 1 : 0)
