/// <reference types="@capacitor/splash-screen" />
import type { CapacitorConfig } from '@capacitor/cli'
import { KeyboardResize } from '@capacitor/keyboard'

const config: CapacitorConfig = {
  appId: 'com.quorvel.app',
  appName: 'Quorvel',
  webDir: 'dist',
  backgroundColor: '#ffffff',
  android: { minWebViewVersion: 110 },
  // Shown where the web view is too old, too.
  server: { errorPath: 'static/cannot-open.html' },
  plugins: {
    SplashScreen: { launchAutoHide: false, backgroundColor: '#ffffff' },
    // The app lies below the system's bars, with its own room for them, and is never dark.
    SystemBars: { initialViewportFitValueHint: 'cover', style: 'LIGHT' },
    // The app makes room for the keyboard by itself; on Android the window shrinks.
    Keyboard: { resize: KeyboardResize.None },
  },
}

export default config
