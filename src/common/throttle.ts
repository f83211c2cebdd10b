/** Acts at once and drops what follows within the time. */
export function throttle<A extends unknown[]>(act: (...args: A) => unknown, ms = 500) {
  let last = -Infinity
  return (...args: A) => {
    const now = performance.now()
    if (now - last < ms) return
    last = now
    act(...args)
  }
}

/** Drops calls while an earlier one is under way. */
export function oneAtATime<A extends unknown[]>(act: (...args: A) => Promise<unknown>) {
  let busy = false
  return async (...args: A) => {
    if (busy) return
    busy = true
    try {
      await act(...args)
    } finally {
      busy = false
    }
  }
}
