import { shallowReactive } from 'vue'
import { locationState } from './location'
import { isPhone } from './shell'

/**
 * 'prompt' also after a refusal, as long as the system would ask again. 'off': location is switched off
 * for all apps, and nobody can say what this one may.
 */
export type PermissionState = 'granted' | 'prompt' | 'denied' | 'off'
type Answers = Record<string, PermissionState>

interface Source {
  check(): Promise<string>
  request(): Promise<string>
}

const location = async (): Promise<Source> => {
  const { Geolocation } = await import('@capacitor/geolocation')
  // Both reject only where it is switched off.
  return {
    check: () => Geolocation.checkPermissions().then(locationState, () => 'off'),
    request: () => Geolocation.requestPermissions().then(locationState, () => 'off'),
  }
}
const camera = async (): Promise<Source> => {
  const { Camera } = await import('@capacitor/camera')
  return {
    check: async () => (await Camera.checkPermissions()).camera,
    request: async () => (await Camera.requestPermissions({ permissions: ['camera'] })).camera,
  }
}
const notifications = async (): Promise<Source> => {
  const { LocalNotifications } = await import('@capacitor/local-notifications')
  return {
    check: async () => (await LocalNotifications.checkPermissions()).display,
    request: async () => (await LocalNotifications.requestPermissions()).display,
  }
}

/** Tells only what the browser refuses: for anything else it asks by itself at the first use. */
const browser = (name: string) => async (): Promise<Source> => {
  const check = async () => {
    const found = await navigator.permissions?.query?.({ name: name as PermissionName })
    return found?.state === 'denied' ? found.state : 'granted'
  }
  return { check, request: check }
}

/** By Android's names. The others need no grant: the system's own dialler, recorder and album serve. */
const sources: Record<string, () => Promise<Source>> = isPhone
  ? {
      ACCESS_FINE_LOCATION: location,
      CAMERA: camera,
      APP_NOTIFICATION_SETTINGS: notifications,
    }
  : {
      ACCESS_FINE_LOCATION: browser('geolocation'),
      CAMERA: browser('camera'),
      APP_NOTIFICATION_SETTINGS: browser('notifications'),
    }

const states = shallowReactive(new Map<string, PermissionState>())

/** As the phone has answered last; reactive. */
export const permissionState = (name: string) => states.get(name)
export const permissionGranted = (name: string) => !sources[name] || states.get(name) === 'granted'

/** A facility that needs no grant gives no answer; Capacitor tells two kinds of 'prompt' apart. */
function stateOf(answer = 'granted'): PermissionState {
  return answer === 'granted' || answer === 'denied' || answer === 'off' ? answer : 'prompt'
}

async function look(name: string, action: keyof Source): Promise<PermissionState> {
  const answer = await sources[name]?.()
    .then((source) => source[action]())
    .catch(() => 'denied')
  const state = stateOf(answer)
  states.set(name, state)
  return state
}

export const checkPermission = async (name: string) => (await look(name, 'check')) === 'granted'

/** Looks at all permissions now and whenever the app returns: they change in the system settings. */
export async function followPermissions() {
  const lookAtAll = () => Promise.all(Object.keys(sources).map((name) => look(name, 'check')))
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) void lookAtAll()
  })
  await lookAtAll()
}

type Watcher = (names: string[], answers: Promise<Answers>) => void
const watchers = new Set<Watcher>()
/** Called when the system begins to ask. */
export const onPermissionRequest = (watcher: Watcher) => void watchers.add(watcher)

export function requestPermissions(names: string[]): Promise<Answers> {
  const answers = (async () => {
    const found: Answers = {}
    for (const name of names) found[name] = await look(name, 'request')
    return found
  })()
  watchers.forEach((watcher) => watcher(names, answers))
  return answers
}

/** For development builds: the phone as if the rider had decided so. */
export function playPermission(name: string, state: PermissionState) {
  const source: Source = {
    check: async () => state,
    async request() {
      if (state !== 'prompt') return state
      const { ask } = await import('./dev/ask')
      const outcome = await ask('permission', `允许使用 ${name}？`)
      if (outcome === 'success') state = 'granted'
      if (outcome === 'failure') state = 'denied'
      return state
    },
  }
  sources[name] = async () => source
  // The answer under the former one is forgotten.
  states.delete(name)
  states.set(name, state)
}
