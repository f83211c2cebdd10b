import { Capacitor } from '@capacitor/core'
import { readRestored, type PickedFile } from './media'
import { isPhone } from './shell'

interface AppStateHandlers {
  shown: () => void
  hidden: () => void
  /** Android's back key. */
  back: () => void
  /** The text that a shared link hands over. */
  launched: (text: string) => void
  /** Photos taken or chosen while Android had ended the app. */
  photosTaken: (photos: PickedFile[]) => void
}

const textOf = (url: string) => new URLSearchParams(url.replace(/^[^?]*/, '')).get('args') ?? ''

export async function watchAppState({
  shown,
  hidden,
  back,
  launched,
  photosTaken,
}: AppStateHandlers) {
  if (!isPhone) {
    document.addEventListener('visibilitychange', () => (document.hidden ? hidden() : shown()))
    return
  }
  const { App } = await import('@capacitor/app')
  // The link that started the app is told here and, mostly, once more as an event.
  let launchUrl = (await App.getLaunchUrl())?.url
  if (launchUrl) launched(textOf(launchUrl))
  await App.addListener('appUrlOpen', ({ url }) => {
    if (url !== launchUrl) launched(textOf(url))
    launchUrl = undefined
  })
  if (Capacitor.getPlatform() === 'ios') {
    // appStateChange also fires there for the system's own dialogs.
    await App.addListener('pause', () => {
      launchUrl = undefined
      hidden()
    })
    await App.addListener('resume', shown)
    return
  }
  let wasHidden = false
  await App.addListener('appStateChange', ({ isActive }) => {
    if (isActive && wasHidden) shown()
    if (!isActive) hidden()
    wasHidden = !isActive
  })
  await App.addListener('backButton', back)
  await App.addListener('appRestoredResult', async ({ success, data }) => {
    const photos = success ? await readRestored(data) : []
    if (photos.length) photosTaken(photos)
  })
}

export async function leaveApp() {
  if (!isPhone) return
  const { App } = await import('@capacitor/app')
  await App.minimizeApp()
}
