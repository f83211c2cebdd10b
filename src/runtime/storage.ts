/*
 * Reads are synchronous and see only the map in memory, so `load` must have finished before `get`
 * can find what an earlier run stored.
 */
import type { Stored } from '@/catalogue'
import { erase, loadAll, write } from '@/platform/preferences'
import { copy } from './copy'

const values = new Map<string, unknown>()

/** The key-value store: read into memory at the start, written through at once. */
export const storage = {
  async load() {
    for (const [key, value] of Object.entries(await loadAll())) values.set(key, value)
  },
  keys: () => [...values.keys()] as (keyof Stored)[],
  get<K extends keyof Stored>(key: K): Stored[K] | undefined {
    return copy(values.get(key)) as Stored[K] | undefined
  },
  set<K extends keyof Stored>(key: K, value: Stored[K]) {
    values.set(key, copy(value))
    // Nobody waits for the write: if it fails, the map still holds the new value and only the
    // console tells of it.
    write(key, value).catch((error) => console.error(`storing ${key}`, error))
  },
  remove(key: keyof Stored) {
    values.delete(key)
    erase(key).catch((error) => console.error(`removing ${key}`, error))
  },
}
