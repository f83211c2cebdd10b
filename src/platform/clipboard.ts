import { registerPlugin } from '@capacitor/core'
import { device } from './info'
import { isPhone } from './shell'

const plugin = () => import('@capacitor/clipboard')
const pasteboard = registerPlugin<{ changeCount(): Promise<{ count: number }> }>('Pasteboard')

async function read() {
  const { Clipboard } = await plugin()
  // An empty clipboard is an error to the plugin.
  const { value } = await Clipboard.read().catch(() => ({ value: '' }))
  return value ?? ''
}

let lastRead = { count: -1, text: Promise.resolve('') }

/** An iPhone asks the rider each time that an app reads, so the same text is read only once. */
async function readOnce() {
  const { count } = await pasteboard.changeCount()
  if (count !== lastRead.count) lastRead = { count, text: read() }
  return lastRead.text
}

/** Rejects when the browser doesn't let the app read it. */
export async function readClipboard(): Promise<string> {
  if (!isPhone) return navigator.clipboard.readText()
  return device.platform === 'ios' ? readOnce() : read()
}

export async function writeClipboard(text: string) {
  if (!isPhone) return navigator.clipboard.writeText(text)
  const { Clipboard } = await plugin()
  await Clipboard.write({ string: text })
}
