/** Settles when nothing else is to be done, three seconds later at most. */
export const idle = () =>
  new Promise<unknown>((resolve) =>
    window.requestIdleCallback
      ? window.requestIdleCallback(resolve, { timeout: 3000 })
      : setTimeout(resolve, 1000),
  )
