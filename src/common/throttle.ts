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

/** Acts at once; what comes within the time is done once, at its end. */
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
