/**
 * Answers can overtake each other, and only that to the newest call counts:
 *
 *   const begin = onlyNewest()
 *   const isNewest = begin() // from here on no earlier call is
 *   const answer = await call
 *   if (!isNewest()) return
 */
export function onlyNewest() {
  let newest = 0
  return () => {
    const own = ++newest
    return () => own === newest
  }
}
