import { isPhone } from './shell'

/** px; a browser tells it through `env(safe-area-inset-top)`. */
export async function statusBarHeight(): Promise<number | undefined> {
  if (!isPhone) return undefined
  const { StatusBar } = await import('@capacitor/status-bar')
  return (await StatusBar.getInfo()).height
}

/** The colour of the clock and the signs beside it. */
export async function setStatusBarText(colour: 'white' | 'black') {
  if (!isPhone) return
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  await StatusBar.setStyle({ style: colour === 'white' ? Style.Dark : Style.Light })
}

export async function showStatusBar(visible: boolean) {
  if (!isPhone) return
  const { StatusBar } = await import('@capacitor/status-bar')
  await (visible ? StatusBar.show() : StatusBar.hide())
}

/** The launch picture stays until the first page stands. */
export async function hideLaunchPicture() {
  if (!isPhone) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide()
}
