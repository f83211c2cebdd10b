import {
  hasInjectionContext,
  inject,
  markRaw,
  onScopeDispose,
  shallowReactive,
  type Component,
  type InjectionKey,
} from 'vue'
import { routes, type PageRoute, type PageWindow } from '@/routes'
import { copy } from './copy'

export type Query = Record<string, unknown>
export type Animation = 'pop-in' | 'slide-in-right' | 'slide-in-bottom' | 'fade-in' | 'none'
type Hook = 'show' | 'hide' | 'ready' | 'unload'

interface BackHandler {
  /** true: this press is used up. */
  handle: () => boolean | void
  /** An open pop-up, which the browser's history counts like a page. */
  layer: boolean
  /** A question of the app: whatever is under way goes on beneath it. */
  question: boolean
}

const text = (value: unknown): string => {
  if (value === undefined || value === null || value === 'undefined' || value === 'null') return ''
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

let count = 0

/** One page on the navigation stack. The same route may stand on it several times. */
export class Page {
  readonly id = ++count
  readonly window: PageWindow
  /** Values travel as text; an absent one reads as the empty text. */
  readonly query: Readonly<Record<string, string>>
  /** Records that the opener handed ahead. */
  readonly data: Readonly<Record<string, any>>
  /** Pop-ups of the page are drawn here, above its content. */
  readonly layer = markRaw(document.createElement('div'))
  readonly state = shallowReactive({
    shown: false,
    covered: false,
    entered: false,
    leaving: false,
    lightStatusBar: false,
    /** Lies on its side, also in a window that stays upright. */
    wide: false,
    /** Absent while it loads on a slow line. */
    component: undefined as Component | undefined,
  })
  readonly backHandlers = shallowReactive<BackHandler[]>([])
  /** Work for which the rider waits; until it is done the page answers only taps that lead out. */
  readonly waits = shallowReactive<{ text: string }[]>([])
  /** Settles when the page has left the stack; the navigation tells by `leave`. */
  readonly gone: Promise<void>
  leave!: () => void
  private readonly hooks = new Map<Hook, Set<() => void>>()

  constructor(
    readonly route: PageRoute,
    query: Query,
    data: Record<string, unknown>,
    readonly animation: Animation,
  ) {
    this.window = routes[route]
    this.state.lightStatusBar = Boolean(this.window.light || this.window.popup)
    const values = Object.fromEntries(
      Object.entries(query).map(([key, value]) => [key, text(value)]),
    )
    this.query = markRaw(new Proxy(values, { get: (all, key: string) => all[key] ?? '' }))
    this.data = markRaw(copy(data))
    this.gone = new Promise((resolve) => (this.leave = resolve))
  }

  get isTab() {
    return this.window.tab !== undefined
  }

  /** True while the page is on top and the app is in front. */
  get shown() {
    return this.state.shown
  }

  on(hook: Hook, handler: () => void) {
    const set = this.hooks.get(hook) ?? new Set()
    this.hooks.set(hook, set.add(handler))
    return () => void set.delete(handler)
  }

  fire(hook: Hook) {
    for (const handler of Array.from(this.hooks.get(hook) ?? [])) {
      try {
        handler()
      } catch (error) {
        console.error(`${this.route} ${hook}`, error)
      }
    }
  }

  /** The newest handler is asked first. */
  onBack(handle: BackHandler['handle'], { layer = false, question = false } = {}) {
    const entry = { handle, layer, question }
    this.backHandlers.push(entry)
    return () => {
      const index = this.backHandlers.indexOf(entry)
      if (index >= 0) this.backHandlers.splice(index, 1)
    }
  }

  /** The newest words about what the rider waits for. */
  get waitsFor() {
    return this.waits.findLast(({ text }) => text)?.text ?? ''
  }

  /** Holds taps back until the function that it answers is called. */
  wait(text: string) {
    const entry = { text }
    this.waits.push(entry)
    return () => {
      const index = this.waits.indexOf(entry)
      if (index >= 0) this.waits.splice(index, 1)
    }
  }

  /** An answer was lost for which the rider waited here: the server may have what he has sent. */
  isInDoubt = false

  /** The page that was in front before this one. */
  opener?: Page
  /** This and `replace` are set by the navigation, which alone knows the stack. */
  close!: (animation?: 'none') => void
  replace!: (route: PageRoute, query?: Query, data?: Record<string, unknown>) => Promise<void>
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The same where there may be none. */
export const ownPage = () => (hasInjectionContext() ? inject(pageKey, undefined) : undefined)

/** The page on which the calling component stands. */
export function usePage(): Page {
  const page = ownPage()
  if (!page) throw new Error('usePage() works inside a page')
  return page
}

const hook = (name: Hook) => (handler: () => void) => onScopeDispose(usePage().on(name, handler))

export const onShow = hook('show')
export const onHide = hook('hide')
export const onReady = hook('ready')
export const onUnload = hook('unload')
export const onBack = (handler: () => boolean | void) => onScopeDispose(usePage().onBack(handler))
