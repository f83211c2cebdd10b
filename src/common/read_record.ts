/** A record that came as text, in a page's query; nothing when it is none. */
export function readRecord<T>(text: string): T | undefined {
  try {
    return JSON.parse(text) || undefined
  } catch {
    return undefined
  }
}
