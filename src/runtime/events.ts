/*
 * Runs a named event's handlers synchronously, in the order they were added, from one shared map.
 */
import { getCurrentScope, onScopeDispose } from 'vue'
import type { Events } from '@/catalogue'
import { copy } from './copy'

type Handler = (...values: any[]) => void
const handlers = new Map<keyof Events, Set<Handler>>()

/** Ends by itself with the page or component that called it. */
export function on<E extends keyof Events>(name: E, handler: (...values: Events[E]) => void) {
  const set = handlers.get(name) ?? new Set()
  handlers.set(name, set.add(handler))
  const off = () => void set.delete(handler)
  // Outside a Vue scope the handler stays until the caller runs the returned function.
  if (getCurrentScope()) onScopeDispose(off)
  return off
}

/** Tells whether anyone took the event. */
export function emit<E extends keyof Events>(name: E, ...values: Events[E]): boolean {
  const set = handlers.get(name)
  if (!set?.size) return false
  // A snapshot: handlers removed during this round still run, and ones added wait for the next
  // emit.
  for (const handler of Array.from(set)) {
    try {
      handler(...values.map(copy))
    } catch (error) {
      console.error(`event ${name}`, error)
    }
  }
  return true
}
