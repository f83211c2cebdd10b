/*
 * Locks a phone's screen to portrait or landscape and leaves a browser alone; the plugin is loaded
 * when a lock is asked for.
 */
import { isPhone } from './shell'

/** A browser's window keeps its shape. */
async function lock(orientation: 'portrait-primary' | 'landscape-primary') {
  if (!isPhone) return
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation })
}

export const lockPortrait = () => lock('portrait-primary')
export const lockLandscape = () => lock('landscape-primary')
