import { Capacitor } from '@capacitor/core'
import { shallowReactive } from 'vue'
import { settings } from '@/settings'
import { isPhone } from './shell'

const shell = Capacitor.getPlatform()

/** Facts of the phone; the platform is known at once, the rest after `loadDevice`. */
export const device = shallowReactive({
  /** '' in a browser. */
  platform: (shell === 'web' ? '' : shell) as 'ios' | 'android' | '',
  /** As the maker writes his name. */
  maker: '',
  /** The same in lower case, for comparing. */
  brand: '',
  model: '',
  osVersion: '',
  /** The same as long as the app stays installed. */
  id: '',
  versionName: settings.versionName,
  versionCode: settings.versionCode,
})

const browserId = () =>
  (localStorage['quorvel-device'] ||= `${Date.now()}-${Math.random().toString(36).slice(2)}`)

async function phoneId() {
  const { Device } = await import('@capacitor/device')
  return (await Device.getId()).identifier
}

/** Comes before the rest: the server tells guests apart by it. */
export async function loadDeviceId() {
  device.id ||= shell === 'web' ? browserId() : await phoneId().catch(() => '')
}

export async function loadDevice() {
  const { Device } = await import('@capacitor/device')
  const [info] = await Promise.all([Device.getInfo(), loadDeviceId()])
  Object.assign(device, {
    maker: info.manufacturer,
    brand: info.manufacturer.toLowerCase(),
    model: info.model,
    osVersion: info.osVersion,
  })
  if (!isPhone) return
  const { App } = await import('@capacitor/app')
  const { version, build } = await App.getInfo()
  Object.assign(device, { versionName: version, versionCode: Number(build) })
}
