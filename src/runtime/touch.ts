type Handler = (event: TouchEvent) => void

/**
 * Follows a finger until it lifts. What it has touched may leave the document meanwhile, such as the
 * sign of waiting when the rows come; its events then reach that element alone.
 */
export function followTouch({ target }: TouchEvent, handlers: { move?: Handler; end: Handler }) {
  const over = new AbortController()
  const options = { passive: true, signal: over.signal }
  const listen = (name: string, act: Handler) =>
    target!.addEventListener(name, act as EventListener, options)
  const end = (event: TouchEvent) => {
    over.abort()
    handlers.end(event)
  }
  if (handlers.move) listen('touchmove', handlers.move)
  listen('touchend', end)
  listen('touchcancel', end)
}
