import { watch } from 'vue'
import { writeRoute } from './address'
import { depth, goBack, pages, topPage } from './navigation'

// The browser's history holds as many entries as there are pages and open layers above the first
// page. Browsers skip entries that were made without a tap when the rider goes back, so existing
// ones are used again before new ones are made.

/** Tells the entries of this run from those before a reload. */
const session = Date.now()
/** The entry at which the browser stands, and the last one that was made. */
let current = 0
let last = 0
/** The app has sent the browser to another entry. */
let isMoving = false

const address = () => {
  const page = topPage()
  if (!page) return location.href
  return `#${writeRoute(page.route, page.query)}`
}

const writeEntry = () => history.replaceState({ session, at: current }, '', address())

/** Brings the browser to the entry that belongs to the present depth. */
function follow() {
  if (isMoving) return
  while (depth.value > current && current === last) {
    current++
    last = current
    history.pushState({ session, at: current }, '', address())
  }
  const wanted = Math.min(depth.value, last)
  if (wanted === current) return writeEntry()
  isMoving = true
  history.go(wanted - current)
}

export function followHistory(openAddress: (hash: string) => void) {
  writeEntry()
  // The home page may have opened something already.
  watch([depth, pages, topPage], follow, { flush: 'post', immediate: true })
  addEventListener('popstate', ({ state }) => {
    if (state?.session !== session) {
      // An address typed in, or an entry from before a reload.
      last = 0
      current = 0
      isMoving = false
      const { hash } = location
      writeEntry()
      return state ? void goBack() : openAddress(hash)
    }
    const wentBack = state.at < current
    current = state.at
    if (isMoving) isMoving = false
    else if (wentBack) goBack()
    follow()
  })
}
