import { settings } from '@/settings'
import { device } from './info'
import { isPhone } from './shell'

export interface PushMessage {
  type?: string
  title?: string
  body?: string
  /** Android: the message as JSON text. */
  content?: string
  payload?: unknown
}

type Kind = 'click' | 'receive'
type Handler = (message: PushMessage) => void
const handlers: Record<Kind, Set<Handler>> = { click: new Set(), receive: new Set() }
let started = false

/** The push service's name for this installation; '' until it has answered. */
export let clientId = ''

/** A message that was tapped. The system has then taken it off its list. */
export const onPushClick = (handler: Handler) => listen('click', handler)
/** A message that arrived while the app was in front. */
export const onPushReceive = (handler: Handler) => listen('receive', handler)

function listen(kind: Kind, handler: Handler) {
  handlers[kind].add(handler)
  if (isPhone && !started) {
    started = true
    start().catch((error) => console.error('push', error))
  }
}

export const deliver = (kind: Kind, message: PushMessage) =>
  handlers[kind].forEach((handler) => handler(message))

async function start() {
  const { LocalNotifications } = await import('@capacitor/local-notifications')
  await LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) =>
    deliver('click', { payload: notification.extra?.payload }),
  )
  if (!settings.push) return
  const { PushNotifications } = await import('@capacitor/push-notifications')
  await PushNotifications.addListener('registration', ({ value }) => (clientId = value))
  await PushNotifications.addListener('registrationError', (error) => console.log('push', error))
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
    deliver('click', { payload: notification.data?.payload ?? notification.data }),
  )
  await PushNotifications.addListener('pushNotificationReceived', ({ title, body, data }) =>
    deliver('receive', {
      type: 'receive',
      content: data?.content,
      payload: { title, body, payload: data?.payload ?? data },
    }),
  )
  // Android shows the app's own explanation before it asks.
  if (device.platform === 'ios') await PushNotifications.requestPermissions()
  await PushNotifications.register()
}

interface Notice {
  title: string
  body: string
  /** Comes back with the tap. */
  payload: string
}

/** Notices shown in a browser, newest last. */
export const notices: Notice[] = []

export async function showNotification(notice: Notice) {
  const { title, body, payload } = notice
  if (isPhone) {
    const { LocalNotifications } = await import('@capacitor/local-notifications')
    const id = Date.now() % 2 ** 31
    // An exact one leads the rider to a page of the phone's settings first, though it is shown at once.
    const notification = { id, title, body, extra: { payload }, isExactNotification: false }
    await LocalNotifications.schedule({ notifications: [notification] })
    return
  }
  notices.push(notice)
  if (globalThis.Notification?.permission !== 'granted') return
  new Notification(title, { body }).onclick = () => deliver('click', { payload })
}

interface PushChannel {
  channelId: string
  channelName: string
  channelDesc: string
  channelImportance: 1 | 2 | 3 | 4 | 5
}

/** Some makers' phones deliver only into channels that the app has made. Android only. */
export async function pushChannelRegister(channel: PushChannel) {
  const { LocalNotifications } = await import('@capacitor/local-notifications')
  await LocalNotifications.createChannel({
    id: channel.channelId,
    name: channel.channelName,
    description: channel.channelDesc,
    importance: channel.channelImportance,
  })
}
