/** How far the server's clock is ahead of the phone's, ms. */
let ahead = 0

/** The time for all that has to do with the server or a calendar: riders set their phones wrong. */
export const now = () => Date.now() + ahead

/** Learns from the `Date` of an answer, which tells whole seconds, and when its question was `sent`. */
export function followServerClock(date: string | null | undefined, sent: number) {
  const written = Date.parse(date ?? '')
  if (!written) return
  // Written between sending and now: within these bounds nothing is known better than before.
  ahead = Math.min(Math.max(ahead, written - Date.now()), written + 1000 - sent)
}
