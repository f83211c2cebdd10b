import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let last = 0

/**
 * The `:key` of a record without an id, in a list from which the rider takes rows. By their places the
 * row beneath his finger would become the next one, which a double tap then takes too.
 */
export function rowKey(record: object) {
  const row = toRaw(record)
  if (!keys.has(row)) keys.set(row, ++last)
  return keys.get(row)!
}
