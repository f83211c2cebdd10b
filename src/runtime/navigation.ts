// The stack of pages. It is our own, since routers keep one page an address: here one page may stand several times,
// and pop-ups show the one beneath. Covered pages stay in the document, hidden: taken out they would lose where
// they were scrolled, their players and their web views.
import { computed, markRaw, nextTick, shallowRef, watch, type Component } from 'vue'
import type { Events } from '@/catalogue'
import { routes, type PageRoute } from '@/routes'
import { parseRoute } from './address'
import { on } from './events'
import { Page, type Animation, type Query } from './page'
import { loadPage } from './page_files'

interface OpenOptions {
  animation?: Animation
  /** Records for the page, read there as `usePage().data`. */
  data?: Record<string, unknown>
}

const home: PageRoute = 'pages/main/home'

/** Tab pages first, then the stack above them; pages that slide out are still among them. */
export const pages = shallowRef<Page[]>([])
const tab = shallowRef<Page>()
const stack = computed(() => pages.value.filter((page) => !page.isTab && !page.state.leaving))
const inFront = shallowRef(true)
let shown: Page | undefined

export const topPage = () => stack.value.at(-1) ?? tab.value
export const stackRoutes = () => stack.value.map((page) => page.route)
export const isTabShown = (page: Page) => tab.value === page
export const currentTab = () => tab.value?.route

/** How many steps back there are before the app is left. */
export const depth = computed(() => {
  const open = pages.value.filter((page) => !page.state.leaving)
  const layers = open.flatMap((page) => page.backHandlers).filter(({ layer }) => layer)
  return stack.value.length + layers.length
})

/** Decides which pages must be drawn, and tells those that come to the front or leave it. */
function updatePages() {
  let isCovered = false
  for (const page of pages.value.toReversed()) {
    const isOtherTab = page.isTab && page !== tab.value
    page.state.covered = isCovered || isOtherTab
    const { entered, leaving } = page.state
    if (!isOtherTab && entered && !leaving && !page.window.popup) isCovered = true
  }
  const top = inFront.value && topPage()?.state.component ? topPage() : undefined
  if (top === shown) return
  const before = shown
  shown = top
  if (before) {
    before.state.shown = false
    before.fire('hide')
  }
  if (top && top === shown) {
    top.state.shown = true
    top.fire('show')
  }
}

/** The app itself comes to the front or leaves it. */
export function setInFront(front: boolean) {
  inFront.value = front
  updatePages()
}

/** Settles when the rider comes back from another app. */
export function returned() {
  return new Promise<void>((resolve) => {
    const unwatch = watch(
      inFront,
      (isBack) => {
        if (!isBack) return
        unwatch()
        resolve()
      },
      { flush: 'sync' },
    )
  })
}

function createPage(
  route: PageRoute,
  query: Query,
  component: Component | undefined,
  { animation = 'slide-in-right', data = {} }: OpenOptions = {},
) {
  const { popup, animation: fixed } = routes[route]
  const page = new Page(route, query, data, popup ? 'none' : (fixed ?? animation))
  page.state.component = component && markRaw(component)
  page.opener = topPage()
  page.close = (motion) => close(page, motion)
  page.replace = (next, values = {}, records = {}) => replace(page, next, values, records)
  return page
}

async function enter(page: Page) {
  await nextTick()
  if (page.state.leaving) return
  updatePages()
  page.fire('ready')
}

/** Called by a page's host when its opening animation has ended. */
export function entered(page: Page) {
  page.state.entered = true
  updatePages()
}

/** Shows the page beneath, while a finger pushes this one aside. */
export function reveal(page: Page) {
  page.state.entered = false
  updatePages()
}

/** Puts the content into a page that has opened without it. */
async function fill(page: Page, component: Promise<Component>) {
  try {
    page.state.component = markRaw(await component)
  } catch (error) {
    page.close()
    throw error
  }
  await enter(page)
}

/** The time for which a page waits for its content before it opens without it. */
const moment = () => new Promise<undefined>((resolve) => setTimeout(resolve, 150))

// Chunks arrive in any order; pages open in the order of the taps.
let lastOpening: Promise<unknown> = Promise.resolve()
/** By address, since two quick taps on a card open one page. */
const underWay = new Map<string, Promise<Page>>()

export function openPage(
  route: PageRoute,
  query: Query = {},
  options?: OpenOptions,
): Promise<Page> {
  if (!routes[route]) return Promise.reject(new Error(`page ${route} is not found`))
  if (routes[route].tab !== undefined)
    return Promise.reject(new Error(`can not open a tabbar page: ${route}`))
  const address = JSON.stringify([route, query])
  const alreadyOpening = underWay.get(address)
  if (alreadyOpening) return alreadyOpening
  const component = loadPage(route)
  const placed = lastOpening.then(async () => {
    // A phone has the content at once; on a slow line the page doesn't wait for it.
    const page = createPage(route, query, await Promise.race([component, moment()]), options)
    pages.value = [...pages.value, page]
    return page
  })
  lastOpening = placed.catch(() => {}).finally(() => underWay.delete(address))
  const opened = placed.then(async (page) => {
    await (page.state.component ? enter(page) : fill(page, component))
    return page
  })
  underWay.set(address, opened)
  return opened
}

/** A record, or a list of some, as it stands in a query. */
const isRecord = (text: string) => /^\s*(\[[^]*)?\{/.test(text)

/**
 * Opens a route that came from outside: only what stands in the route table. Records, such as the
 * lines of an order or an address to send it to, come from the app's own pages alone.
 */
export async function openRoute(address: string): Promise<Page> {
  const { path, query } = parseRoute(address)
  if (/^\s*(\w+:|\/\/)/.test(address) || !Object.hasOwn(routes, path))
    throw new Error(`page ${address} is not found`)
  const route = path as PageRoute
  if (routes[route].linkRecords) return openPage(route, query)
  const plain = Object.entries(query).filter(([, value]) => !isRecord(value))
  return openPage(route, Object.fromEntries(plain))
}

const findTab = (route: PageRoute) =>
  pages.value.find((page) => page.route === route && !page.state.leaving)
let wantedTab: PageRoute | undefined

async function showTab(route: PageRoute) {
  wantedTab = route
  const component = findTab(route)?.state.component ?? (await loadPage(route))
  // While it loaded another tab may have been tapped, or this one again.
  if (wantedTab !== route) return
  const there = findTab(route)
  if (there) {
    tab.value = there
    return updatePages()
  }
  const page = createPage(route, {}, component, { animation: 'none' })
  tab.value = page
  const above = pages.value.findIndex((p) => !p.isTab)
  pages.value = above < 0 ? [...pages.value, page] : pages.value.toSpliced(above, 0, page)
  await enter(page)
}

/** Shows a tab page and closes what stands above the tabs. */
export async function switchTab(route: PageRoute) {
  if (routes[route]?.tab === undefined) throw new Error(`${route} is no tabbar page`)
  const above = stack.value
  await showTab(route)
  for (const page of above) close(page, 'none')
}

/**
 * Closes every page but those to `keep` and opens the home page anew beneath; what is opened meanwhile
 * comes above it.
 */
export function relaunch(keep: (page: Page) => boolean = () => false) {
  const launched = lastOpening.then(async () => {
    const page = createPage(home, {}, await loadPage(home), { animation: 'none' })
    const kept = stack.value.filter(keep)
    for (const old of pages.value) if (!kept.includes(old)) retire(old)
    tab.value = page
    pages.value = [page, ...kept]
    await enter(page)
  })
  lastOpening = launched.catch(() => {})
  return launched
}

/** Tabs out of sight are built anew when they are shown again. */
export function forgetTabs() {
  const aside = pages.value.filter((page) => page.isTab && page !== tab.value)
  aside.forEach(retire)
  pages.value = pages.value.filter((page) => !aside.includes(page))
}

/** The page has ended, though it may still be seen as it slides out. */
function retire(page: Page) {
  if (page.state.leaving) return
  page.state.leaving = true
  if (shown === page) {
    shown = undefined
    page.state.shown = false
    page.fire('hide')
  }
  page.fire('unload')
  page.leave()
}

/** Called by a page's host when it has slid out. */
export function remove(page: Page) {
  pages.value = pages.value.filter((p) => p !== page)
}

/** Closes this very page, wherever it stands; nothing when it is gone. Tab pages stay. */
function close(page: Page, motion?: 'none') {
  if (page.state.leaving || page.isTab) return
  const top = page === topPage()
  retire(page)
  updatePages()
  if (motion === 'none' || page.animation === 'none' || !top) remove(page)
}

async function replace(page: Page, route: PageRoute, query: Query, data: Page['data']) {
  if (routes[route].tab !== undefined) return switchTab(route)
  const component = await loadPage(route)
  const index = pages.value.indexOf(page)
  if (index < 0 || page.state.leaving) return
  if (page.isTab) {
    await openPage(route, query, { data })
    return
  }
  const next = createPage(route, query, component, { animation: page.animation, data })
  next.opener = page.opener
  next.state.entered = true
  retire(page)
  pages.value = pages.value.with(index, next)
  await enter(next)
}

/** Answers the back key: closes the newest layer, else the page. false: the app may be left. */
export function goBack(): boolean {
  const page = topPage()
  if (!page) return false
  for (const { handle, layer } of [...page.backHandlers].reverse())
    if (handle() || layer) return true
  if (page.isTab) return false
  page.close()
  return true
}

type ValueOf<E extends keyof Events> = Events[E][0]

/** The pickers that are open, each by its event. */
const awaited: { event: keyof Events }[] = []

/** Opens a picker and waits for its answer; undefined when it was left without a choice. */
export function openFor<E extends keyof Events>(
  route: PageRoute,
  event: E,
  query?: Query,
  options?: OpenOptions,
): Promise<ValueOf<E> | undefined> {
  return new Promise((resolve) => {
    const own = { event }
    awaited.push(own)
    const off = on(event, (...values) => {
      // The same picker may stand open beneath this one, for another page.
      const newest = awaited.findLast((picker) => picker.event === event)
      if (newest === own) finish(values[0])
    })
    const finish = (value?: ValueOf<E>) => {
      off()
      if (awaited.includes(own)) awaited.splice(awaited.indexOf(own), 1)
      resolve(value)
    }
    // A picker may answer just after it closes.
    openPage(route, query, options).then(
      (page) => page.gone.then(() => setTimeout(finish)),
      () => finish(),
    )
  })
}
