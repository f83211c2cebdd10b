let allowed = true

export const isAdAllowed = () => allowed

/** Keeps the start-up ad away while a push, a shared link or a share code opens something. */
export function closeAd() {
  allowed = false
  setTimeout(() => (allowed = true), 10_000)
}
