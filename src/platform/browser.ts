import { settings } from '@/settings'
import { device } from './info'
import { phoneOnly } from './phone_only'

/** Opens a web address outside the app; anything but http(s) is refused. */
export function openInBrowser(url: string): boolean {
  if (!/^https?:\/\/[^/]/i.test(url)) {
    console.warn('not a web address', url)
    return false
  }
  window.open(url, '_blank', 'noopener')
  return true
}

const settingsPage = (name: string, title: string, android: 'ApplicationDetails' | 'Location') =>
  phoneOnly({
    name,
    title,
    sample: { status: true },
    async run() {
      const { AndroidSettings, IOSSettings, NativeSettings } =
        await import('capacitor-native-settings')
      // An iPhone's app may open no other page than its own.
      return NativeSettings.open({
        optionAndroid: AndroidSettings[android],
        optionIOS: IOSSettings.App,
      })
    },
  })

/** The app's own page in the system settings. */
export const openAppSettings = () => settingsPage('appSettings', '系统设置', 'ApplicationDetails')

/** Where location is switched on for the whole phone. */
export const openLocationSettings = () => settingsPage('locationSettings', '定位服务', 'Location')

async function storeLink() {
  if (device.platform === 'ios') return `itms-apps://apps.apple.com/cn/app/id${settings.appStoreId}`
  const { App } = await import('@capacitor/app')
  return `market://details?id=${(await App.getInfo()).id}`
}

/** The app's own page in the phone's store. */
export const openAppStore = () =>
  phoneOnly({
    name: 'appStore',
    title: device.platform === 'ios' ? 'App Store' : '应用市场',
    sample: {},
    async run() {
      window.open(await storeLink())
      return {}
    },
  })
