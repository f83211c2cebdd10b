import { settings } from '@/settings'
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

/** The app's own page in the system settings. */
export const openAppSettings = () =>
  phoneOnly({
    name: 'appSettings',
    title: '系统设置',
    sample: { status: true },
    async run() {
      const { AndroidSettings, IOSSettings, NativeSettings } =
        await import('capacitor-native-settings')
      return NativeSettings.open({
        optionAndroid: AndroidSettings.ApplicationDetails,
        optionIOS: IOSSettings.App,
      })
    },
  })

/** The app's own page in the store of an iPhone. */
export const openAppStore = () =>
  phoneOnly({
    name: 'appStore',
    title: 'App Store',
    sample: {},
    async run() {
      window.open(`itms-apps://apps.apple.com/app/id${settings.appStoreId}`)
      return {}
    },
  })
