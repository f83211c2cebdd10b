import { Capacitor } from '@capacitor/core'

/** One short tick under the finger. */
export async function tick() {
  if (!Capacitor.isNativePlatform()) return
  const { Haptics, ImpactStyle } = await import('@capacitor/haptics')
  await Haptics.impact({ style: ImpactStyle.Medium }).catch((error) =>
    console.log('haptics', error),
  )
}
