import type { Stored } from '@/catalogue'
import { now } from '@/platform/clock'
import { storage } from '@/runtime'

type Dated = {
  [K in keyof Stored]: Stored[K] extends Record<string, any> ? K : never
}[keyof Stored]
type Stamped<T> = T & { timer: number }

const day = 86_400_000

export function setStorageDate<T extends object>(key: Dated, record: T) {
  storage.set(key, { ...record, timer: Math.floor(now() / 1000) * 1000 } as never)
}

/** Answers the record while it is still valid, false when it is absent or too old. */
export function storageDateIsExpired<T>(key: Dated, days = 1): Stamped<T> | false {
  const stored = storage.get(key) as Stamped<T> | undefined
  return stored && now() - stored.timer <= days * day ? stored : false
}
