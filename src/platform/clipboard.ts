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

let copied = { count: -1, text: Promise.resolve('') }

/** An iPhone asks the rider before each look, so there is only one at each thing that he copied. */
async function readOnce() {
  const { count } = await pasteboard.changeCount()
  if (count !== copied.count) copied = { count, text: read() }
  return copied.text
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
