/** Acts at once and drops further calls within the time. */
export function throttle<A extends unknown[]>(act: (...args: A) => unknown, ms = 500) {
  let last = -Infinity
  return (...args: A) => {
    const now = performance.now()
    if (now - last < ms) return
    last = now
    act(...args)
  }
}

/** Acts at once, and once more at the end of the time if it was called again within it. */
export function pace(act: () => void, ms = 500) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let again = false
  return function ask() {
    if (timer) {
      again = true
      return
    }
    act()
    timer = setTimeout(() => {
      timer = undefined
      if (again) ask()
    }, ms)
    again = false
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
