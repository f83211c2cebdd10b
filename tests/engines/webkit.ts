import { execFileSync, spawn, spawnSync, type StdioOptions } from 'node:child_process'
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import type { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'

const packages = [
  'webkit2gtk-driver',
  'xvfb',
  'openbox',
  'fonts-noto-cjk',
  'gstreamer1.0-libav',
  'gstreamer1.0-plugins-bad',
]
export function installWebkit() {
  if (spawnSync('dpkg', ['-s', ...packages]).status === 0) return
  console.log('Installing WebKit for the tests')
  const run = (...args: string[]) => execFileSync('apt-get', args, { stdio: 'inherit' })
  run('update', '-qq')
  run('install', '-y', '-qq', '--no-install-recommends', ...packages)
}

const running = new Set<number>()
/** Each process leads a group of its own, so that what it starts ends with it. */
function end(processes: Iterable<number>) {
  for (const pid of [...processes].reverse()) {
    running.delete(pid)
    try {
      process.kill(-pid)
    } catch {} // It has ended by itself.
  }
}
process.on('exit', () => end(running))
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(1))

async function freePort() {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** A screen of a phone's size with WebKit's small browser on it; `without` names features to turn off. */
export async function startWebkit(address: string, without: string[]) {
  const own: number[] = []
  const start = (command: string, args: string[], env = {}, stdio: StdioOptions = 'ignore') => {
    const child = spawn(command, args, { detached: true, stdio, env: { ...process.env, ...env } })
    own.push(child.pid!)
    running.add(child.pid!)
    return child
  }
  const size = ['-screen', '0', '390x844x24']
  const screen = start('Xvfb', ['-displayfd', '3', '-nolisten', 'tcp', ...size], {}, [
    'ignore',
    'ignore',
    'ignore',
    'pipe',
  ])
  const [display] = await once(screen.stdio[3] as Readable, 'data')
  const DISPLAY = `:${String(display).trim()}`
  start('openbox', [], { DISPLAY })
  const port = await freePort()
  start('WebKitWebDriver', [`--port=${port}`], { DISPLAY, LC_ALL: 'C.UTF-8', NO_AT_BRIDGE: '1' })

  let session = ''
  async function call(method: string, path: string, body?: object): Promise<any> {
    const answer = await fetch(`http://127.0.0.1:${port}${session}${path}`, {
      method,
      body: body && JSON.stringify(body),
      signal: AbortSignal.timeout(60_000),
    })
    const { value } = (await answer.json()) as { value: any }
    if (value?.error) throw new Error(value.message || value.error)
    return value
  }
  for (let look = 0; look < 100; look++) {
    const isReady = await call('GET', '/status').catch(() => false)
    if (isReady) break
    await wait(100)
  }
  const off = without.map((name) => `!${name}`).join()
  const args = ['--automation', '--full-screen', ...(off ? [`--features=${off}`] : [])]
  const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': { args } } }
  const { sessionId } = await call('POST', '/session', { capabilities })
  session = `/session/${sessionId}`
  await call('POST', '/timeouts', { script: 50_000, pageLoad: 50_000 })
  await call('POST', '/url', { url: address })

  return {
    /** What the code answers in the page. */
    async run(code: string, ...args: unknown[]): Promise<any> {
      const script = `const done = arguments[arguments.length - 1]
        const act = async (...args) => { ${code} }
        act(...arguments).then((value) => done({ value }), (error) => done({ error: String(error) }))`
      const { value, error } = await call('POST', '/execute/async', { script, args })
      if (error) throw new Error(error)
      return value
    },
    picture: async () => Buffer.from(await call('GET', '/screenshot'), 'base64'),
    end: () => end(own),
  }
}
