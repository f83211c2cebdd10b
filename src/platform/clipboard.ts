import { isPhone } from './shell'

const plugin = () => import('@capacitor/clipboard')

/** Rejects when the browser doesn't let the app read it. */
export async function readClipboard(): Promise<string> {
  if (!isPhone) return navigator.clipboard.readText()
  const { Clipboard } = await plugin()
  // An empty clipboard is an error to the plugin.
  const { value } = await Clipboard.read().catch(() => ({ value: '' }))
  return value ?? ''
}

export async function writeClipboard(text: string) {
  if (!isPhone) return navigator.clipboard.writeText(text)
  const { Clipboard } = await plugin()
  await Clipboard.write({ string: text })
}
