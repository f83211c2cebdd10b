import { Capacitor } from '@capacitor/core'

/** False in every browser, where the app is developed and tested. */
export const isPhone = Capacitor.isNativePlatform()
