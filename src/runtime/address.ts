/**
 * Turns a route and its query into an address, and `parseRoute` takes it apart again. Keys and
 * values are encoded, so a & or = inside them survives the way there and back.
 */
export function writeRoute(route: string, query: Record<string, string>) {
  const pairs = Object.entries(query).map((pair) => pair.map(encodeURIComponent).join('='))
  return `/${route}${pairs.length ? `?${pairs.join('&')}` : ''}`
}

/** Takes '/pages/x?y=1' apart; a stray % stays as it came, and so does +. */
export function parseRoute(address: string) {
  const [path = '', ...rest] = address.replace(/^\/+/, '').split('?')
  const query: Record<string, string> = {}
  for (const pair of rest.join('?').split('&')) {
    if (!pair) continue
    // Only the first = divides: 'a=b=c' gives a the value 'b=c', and a lone 'a' gives ''.
    const [key, ...value] = pair.split('=')
    query[decode(key!)] = decode(value.join('='))
  }
  return { path, query }
}

function decode(value: string) {
  try {
    return decodeURIComponent(value)
  } catch {
    return value
  }
}
