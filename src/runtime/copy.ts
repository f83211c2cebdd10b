import { toRaw } from 'vue'

/** A plain copy of a record: what one page changes in it doesn't show on another. */
export function copy<T>(value: T): T {
  const raw = toRaw(value)
  if (Array.isArray(raw)) return raw.map(copy) as T
  if (raw === null || typeof raw !== 'object') return raw
  const prototype = Object.getPrototypeOf(raw)
  if (prototype !== Object.prototype && prototype !== null) return raw
  return Object.fromEntries(Object.entries(raw).map(([key, field]) => [key, copy(field)])) as T
}
