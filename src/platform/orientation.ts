import { Capacitor } from '@capacitor/core'

/** A browser's window keeps its shape. */
async function lock(orientation: 'portrait-primary' | 'landscape-primary') {
  if (!Capacitor.isNativePlatform()) return
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation })
}

export const lockPortrait = () => lock('portrait-primary')
export const lockLandscape = () => lock('landscape-primary')
