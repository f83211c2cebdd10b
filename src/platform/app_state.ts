import { Capacitor } from '@capacitor/core'
import { isPhone } from './shell'

interface AppStateHandlers {
  shown: () => void
  hidden: () => void
  /** Android's back key. */
  back: () => void
  /** The text that a shared link hands over. */
  launched: (text: string) => void
}

const textOf = (url: string) => new URLSearchParams(url.replace(/^[^?]*/, '')).get('args') ?? ''

export async function watchAppState({ shown, hidden, back, launched }: AppStateHandlers) {
  if (!isPhone) {
    document.addEventListener('visibilitychange', () => (document.hidden ? hidden() : shown()))
    return
  }
  const { App } = await import('@capacitor/app')
  // The link that started the app is told here and, mostly, once more as an event.
  let told = (await App.getLaunchUrl())?.url
  if (told) launched(textOf(told))
  await App.addListener('appUrlOpen', ({ url }) => {
    if (url !== told) launched(textOf(url))
    told = undefined
  })
  if (Capacitor.getPlatform() === 'ios') {
    // appStateChange also fires there for the system's own dialogs.
    await App.addListener('pause', () => {
      told = undefined
      hidden()
    })
    await App.addListener('resume', shown)
    return
  }
  let away = false
  await App.addListener('appStateChange', ({ isActive }) => {
    if (isActive && away) shown()
    if (!isActive) hidden()
    away = !isActive
  })
  await App.addListener('backButton', back)
}

export async function leaveApp() {
  if (!isPhone) return
  const { App } = await import('@capacitor/app')
  await App.minimizeApp()
}
