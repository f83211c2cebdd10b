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

/** The tests that failed, by file. */
async function runTests(files: string[], ...options: string[]) {
  const report = '.cache/engines.json'
  rmSync(report, { force: true })
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
  const able = ['-t', `^(?!.*(${impossible.join('|')}))`]
  const args = ['vitest', 'run', ...reporters, ...able, ...options, ...files]
  const env = { ...process.env, CHROMIUM: await chromium110() }
  const failed = new Map<string, string[]>()
  if (spawnSync('npx', args, { stdio: 'inherit', env }).status === 0) return failed
  const { testResults }: { testResults: TestFile[] } = existsSync(report)
    ? JSON.parse(readFileSync(report, 'utf8'))
    : { testResults: [] }
  for (const { name, status, assertionResults } of testResults) {
    const tests = assertionResults.filter((test) => test.status === 'failed')
    if (status === 'failed' || tests.length)
      failed.set(
        relative('.', name),
        tests.map(({ fullName }) => fullName),
      )
  }
  // An error outside of all tests.
  return failed.size ? failed : failed.set('the run itself', [])
}

async function tryTests(files: string[]) {
  const first = await runTests(files)
  const again = [...first.keys()].filter((file) => existsSync(file))
  if (!again.length) return [...first.keys()].map((file) => `Chromium 110: ${file}`)
  console.log('\nWhat failed runs once more, a file at a time: a busy machine fails some')
  const failed = await runTests(again, '--maxWorkers=1')
  return [...failed].map(([file, tests]) => [`Chromium 110: ${file}`, ...tests].join('\n  '))
}

const [engine, ...parts] = process.argv.slice(2)
const failed = [
  ...(engine === 'chromium' ? [] : await openPages(parts)),
  ...(engine === 'webkit' ? [] : await tryTests(parts)),
]
console.log(failed.length ? `\n${failed.length} failed:\n${failed.join('\n')}` : '\nAll passed')
process.exit(failed.length ? 1 : 0)
