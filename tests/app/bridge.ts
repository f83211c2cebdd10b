/**
 * Plays a phone's half of Capacitor's bridge, so that the app runs in a browser as it does in its
 * shell. Goes into the page before the app: `page.addInitScript(playPhone, 'ios')`.
 */
export function playPhone(platform: 'android' | 'ios') {
  if (window !== top) return
  const keep = (prefix: string) => ({
    read: (key: string) => localStorage.getItem(prefix + key),
    write: (key: string, text: string) => localStorage.setItem(prefix + key, text),
    erase: (key: string) => localStorage.removeItem(prefix + key),
  })
  const [preferences, keystore] = [keep('quorvel.'), keep('keystore.')]
  const granted = { camera: 'granted', location: 'granted', display: 'granted' }
  const done = () => {}

  async function request({ method, url, headers, body, form }: any) {
    const data = new FormData()
    if (form) {
      for (const [key, value] of Object.entries<string>(form.fields)) data.append(key, value)
      const { field, name, type, base64, path } = form.file
      const file = await (await fetch(path ?? `data:${type};base64,${base64}`)).blob()
      data.append(field, file, name)
    }
    const address = url.replace('https://api.quorvel.example/', '/api/')
    const answer = await fetch(address, { method, headers, body: form ? data : body })
    return { status: answer.status, text: await answer.text() }
  }

  const plugins: Record<string, Record<string, (options: any) => unknown>> = {
    App: { getInfo: () => ({ version: '3.1.6', build: '2025072113' }), getLaunchUrl: done },
    Badge: { set: done, clear: done },
    Camera: {
      checkPermissions: () => granted,
      // The rider is still in the camera.
      getPhoto: () => new Promise(done),
      pickImages: () => ({ photos: [{ webPath: '/media/scene-01.jpg', format: 'jpeg' }] }),
    },
    CapacitorSQLite: {
      checkConnectionsConsistency: () => ({ result: true }),
      createConnection: done,
      open: done,
      run: () => ({ changes: { changes: 1 } }),
      query: () => ({ values: [] }),
    },
    Clipboard: { read: () => ({ value: '' }) },
    Device: {
      getId: () => ({ identifier: 'phone' }),
      getInfo: () => ({ manufacturer: 'HUAWEI', model: 'NOH-AN00', osVersion: '12' }),
    },
    Geolocation: { checkPermissions: () => granted },
    Http: { request, configureCertificates: done },
    Keyboard: {},
    LocalNotifications: { checkPermissions: () => granted },
    Pasteboard: { changeCount: () => ({ count: 1 }) },
    Preferences: {
      configure: done,
      keys: () => ({
        keys: Object.keys(localStorage).flatMap((key) => key.split('quorvel.')[1] ?? []),
      }),
      get: ({ key }) => ({ value: preferences.read(key) }),
      set: ({ key, value }) => preferences.write(key, value),
      remove: ({ key }) => preferences.erase(key),
    },
    ScreenOrientation: { lock: done },
    SecureStorage: {
      internalGetItem: ({ prefixedKey }) => ({ data: keystore.read(prefixedKey) }),
      internalSetItem: ({ prefixedKey, data }) => keystore.write(prefixedKey, data),
      internalRemoveItem: ({ prefixedKey }) => keystore.erase(prefixedKey),
    },
    SplashScreen: { hide: done },
    SystemBars: { setStyle: done },
    VideoRecorder: { record: () => new Promise(done) },
  }
  const listening = ['addListener', 'removeListener'].map((name) => ({ name }))
  Object.assign(window, {
    ...(platform === 'ios'
      ? { webkit: { messageHandlers: { bridge: {} } } }
      : { androidBridge: {} }),
    Capacitor: {
      PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
        name,
        methods: [
          ...listening,
          ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
        ],
      })),
      nativePromise: async (plugin: string, method: string, options: unknown) =>
        plugins[plugin]![method]!(options),
      nativeCallback: (
        _: string,
        __: string,
        { eventName }: any,
        tell: (event: unknown) => void,
      ) => {
        const restored = sessionStorage.restored
        if (eventName === 'appRestoredResult' && restored) tell(JSON.parse(restored))
        return '1'
      },
    },
  })
}
