/** Tells when the phone loses its connection and when it has one again; answers how to stop. */
export function followNetwork(act: (isConnected: boolean) => void) {
  const tell = () => act(navigator.onLine)
  addEventListener('online', tell)
  addEventListener('offline', tell)
  return () => {
    removeEventListener('online', tell)
    removeEventListener('offline', tell)
  }
}

/** The phone knows that it has no connection. One that has may still lose every answer. */
export const isOffline = () => globalThis.navigator?.onLine === false
