/*
 * Stores values as JSON text by key, on phones through two plugins and in a browser in
 * localStorage. The exported functions turn values into text and back, while a backing, chosen at
 * the first call and then shared, only moves texts. On phones the backing sends the keys in
 * `secrets` to secure storage and the others to Preferences.
 */
import { isPhone } from './shell'

const group = 'quorvel'

/** Kept in the Keychain or Keystore on phones; a browser has no such place. */
const secrets = ['token', 'tim_token']

interface Backing {
  loadAll(): Promise<Record<string, string | null>>
  write(key: string, text: string): Promise<void>
  erase(key: string): Promise<void>
}

const browser: Backing = {
  async loadAll() {
    const found: Record<string, string> = {}
    for (const [key, text] of Object.entries(localStorage)) {
      // 'quorvel.token' is found as 'token'; what else the origin keeps in localStorage is left
      // out.
      if (key.startsWith(`${group}.`)) found[key.slice(group.length + 1)] = text
    }
    return found
  },
  async write(key, text) {
    localStorage.setItem(`${group}.${key}`, text)
  },
  async erase(key) {
    localStorage.removeItem(`${group}.${key}`)
  },
}

const phone = async (): Promise<Backing> => {
  const [{ Preferences }, { KeychainAccess, SecureStorage }] = await Promise.all([
    import('@capacitor/preferences'),
    import('@aparajita/capacitor-secure-storage'),
  ])
  // Must come before the first read or write, as the group decides where Preferences looks.
  await Preferences.configure({ group })
  // No backup carries the login to another phone.
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly)
  return {
    async loadAll() {
      const { keys } = await Preferences.keys()
      // The Keychain outlives the app: a new installation doesn't take over an old login.
      if (!keys.length)
        await Promise.allSettled(secrets.map((key) => SecureStorage.removeItem(key)))
      // A secret that can't be read counts as null, so that it doesn't spoil the whole load.
      const texts = await Promise.all([
        ...keys.map(async (key) => [key, (await Preferences.get({ key })).value] as const),
        ...secrets.map(
          async (key) => [key, await SecureStorage.getItem(key).catch(() => null)] as const,
        ),
      ])
      return Object.fromEntries(texts)
    },
    write: (key, text) =>
      secrets.includes(key)
        ? SecureStorage.setItem(key, text)
        : Preferences.set({ key, value: text }),
    erase: (key) =>
      secrets.includes(key) ? SecureStorage.removeItem(key) : Preferences.remove({ key }),
  }
}

let backing: Promise<Backing> | undefined
/**
 * Keeps the promise and not its result, so that calls which overlap share one setup.
 */
const open = () => (backing ??= isPhone ? phone() : Promise.resolve(browser))

/** Everything stored, by key. */
export async function loadAll(): Promise<Record<string, unknown>> {
  const values: Record<string, unknown> = {}
  for (const [key, text] of Object.entries(await (await open()).loadAll())) {
    if (text === null) continue
    try {
      values[key] = JSON.parse(text)
    } catch {
      console.warn('unreadable stored value', key)
    }
  }
  return values
}

export async function write(key: string, value: unknown) {
  // JSON has no text for undefined, so the key goes. null is written as 'null' and comes back as
  // null.
  if (value === undefined) return erase(key)
  await (await open()).write(key, JSON.stringify(value))
}

export async function erase(key: string) {
  await (await open()).erase(key)
}
