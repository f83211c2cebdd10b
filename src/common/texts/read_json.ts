/** A record or list that came as text, as in a page's query; nothing when it is none. */
export function readJson<T>(text = ''): T | undefined {
  try {
    const value = JSON.parse(text)
    return typeof value === 'object' && value ? value : undefined
  } catch {
    return undefined
  }
}

/** A list that came so; empty when it is none. */
export function readList<T>(text?: string): T[] {
  const list = readJson<T[]>(text)
  return Array.isArray(list) ? list : []
}
