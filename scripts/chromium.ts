import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

// The one without windows takes half the processor for a page.
const light = 'chromium-headless-shell'
const names = [light, 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function find(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const folder of (process.env.PATH ?? '').split(delimiter))
    for (const name of names) {
      const file = join(folder, name)
      try {
        accessSync(file, constants.X_OK)
        return file
      } catch {}
    }
}

/** The browser that tests run in: from the setting CHROMIUM, from PATH, or installed on Debian. */
export function chromium(): string {
  const found = find()
  if (found) return found
  if (process.getuid?.() === 0) {
    console.log('Installing Chromium for the tests')
    const run = (...args: string[]) => execFileSync('apt-get', args, { stdio: 'inherit' })
    run('update', '-qq')
    run('install', '-y', '-qq', '--no-install-recommends', light, 'fonts-noto-cjk')
  }
  const installed = find()
  if (!installed)
    throw new Error('The tests need Chromium: install it, or set CHROMIUM to its path')
  return installed
}

/** Without these it asks for hosts that a closed network refuses. */
export const chromiumArgs = [
  '--disable-gpu',
  '--disable-quic',
  '--no-first-run',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
]
