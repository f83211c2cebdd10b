import { watch } from 'vue'
import { writeRoute } from './address'
import { depth, goBack, pages, topPage } from './navigation'

// The browser's entries are only counted: as many as there are pages and open layers above the
// first page. Entries made without a tap are skipped by the browser's Back, so existing ones are
// used again before new ones are made.
const session = Date.now()
let at = 0
let last = 0
let moving = false

const address = () => {
  const page = topPage()
  if (!page) return location.href
  return `#${writeRoute(page.route, page.query)}`
}

const write = () => history.replaceState({ session, at }, '', address())

function follow() {
  if (moving) return
  const want = depth.value
  while (want > at && at === last) {
    history.pushState({ session, at: ++at }, '', address())
    last = at
  }
  const reachable = Math.min(want, last)
  if (reachable === at) return write()
  moving = true
  history.go(reachable - at)
}

export function followHistory(openAddress: (hash: string) => void) {
  write()
  // The home page may have opened something already.
  watch([depth, pages, topPage], follow, { flush: 'post', immediate: true })
  addEventListener('popstate', ({ state }) => {
    if (state?.session !== session) {
      // An address typed in, or an entry from before a reload.
      last = 0
      at = 0
      moving = false
      const { hash } = location
      write()
      return state ? void goBack() : openAddress(hash)
    }
    const back = state.at < at
    at = state.at
    if (moving) moving = false
    else if (back) goBack()
    follow()
  })
}
