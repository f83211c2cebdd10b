import { isPhone } from './shell'

/** One short tick under the finger. */
export async function tick() {
  if (!isPhone) return
  const { Haptics, ImpactStyle } = await import('@capacitor/haptics')
  await Haptics.impact({ style: ImpactStyle.Medium }).catch((error) =>
    console.log('haptics', error),
  )
}
