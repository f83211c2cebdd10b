/** A record that came as text, in the query of a page for example; nothing when it can't be read. */
export function readJson<T>(text = ''): T | undefined {
  try {
    return JSON.parse(text) ?? undefined
  } catch {
    return undefined
  }
}
