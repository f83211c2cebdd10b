import { isPhone } from './shell'

/** Calls a rider who isn't looking. */
export async function vibrate() {
  if (!isPhone) return
  const { Haptics } = await import('@capacitor/haptics')
  await Haptics.vibrate({ duration: 400 }).catch((error) => console.log('haptics', error))
}

/** One short tick under the finger. */
export async function tick() {
  if (!isPhone) return
  const { Haptics, ImpactStyle } = await import('@capacitor/haptics')
  await Haptics.impact({ style: ImpactStyle.Medium }).catch((error) =>
    console.log('haptics', error),
  )
}
