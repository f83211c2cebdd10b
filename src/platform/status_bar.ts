import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { isPhone } from './shell'

const bar = SystemBarType.StatusBar

/** The colour of the clock and the signs beside it. */
export async function setStatusBarText(colour: 'white' | 'black') {
  const style = colour === 'white' ? SystemBarsStyle.Dark : SystemBarsStyle.Light
  if (isPhone) await SystemBars.setStyle({ bar, style })
}

export async function showStatusBar(visible: boolean) {
  if (isPhone) await (visible ? SystemBars.show({ bar }) : SystemBars.hide({ bar }))
}

/** The launch picture stays until the first page stands. */
export async function hideLaunchPicture() {
  if (!isPhone) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide()
}
