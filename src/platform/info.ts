import { Capacitor } from '@capacitor/core'
import { shallowReactive } from 'vue'
import { settings } from '@/settings'

const shell = Capacitor.getPlatform()

/** Facts of the phone; the platform is known at once, the rest after `loadDevice`. */
export const device = shallowReactive({
  /** '' in a browser. */
  platform: (shell === 'web' ? '' : shell) as 'ios' | 'android' | '',
  /** Lower case, since makers spell their own names in several ways. */
  brand: '',
  model: '',
  osVersion: '',
  /** The same as long as the app stays installed. */
  id: '',
  versionName: settings.versionName,
  versionCode: settings.versionCode,
})

let asked: Promise<string> | undefined

/** Comes before the rest: the server tells guests apart by it. */
export const loadDeviceId = () =>
  (asked ??= import('@capacitor/device')
    .then(({ Device }) => Device.getId())
    .then(
      ({ identifier }) => (device.id = identifier),
      () => '',
    ))

export async function loadDevice() {
  const { Device } = await import('@capacitor/device')
  const [info] = await Promise.all([Device.getInfo(), loadDeviceId()])
  Object.assign(device, {
    brand: info.manufacturer.toLowerCase(),
    model: info.model,
    osVersion: info.osVersion,
  })
  if (!Capacitor.isNativePlatform()) return
  const { App } = await import('@capacitor/app')
  const { version, build } = await App.getInfo()
  Object.assign(device, { versionName: version, versionCode: Number(build) })
}
