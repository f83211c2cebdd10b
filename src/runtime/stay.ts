import { nextTick, watch } from 'vue'
import { topPage } from './navigation'
import { ownPage, type Page } from './page'

/** Thrown where something waited on a page or a layer that the rider has left. */
export class Left extends Error {}

export interface StayOptions {
  /** The rider goes on meanwhile: the page answers his taps, and others may open over it. */
  aside?: boolean
  /** Says what he waits for. */
  text?: string
  /** Shows that its tap was felt. */
  key?: HTMLElement
}

let tap: MouseEvent | undefined
globalThis.document?.addEventListener('click', (event) => (tap = event), true)

/** The key under the finger, while its tap is being answered. */
export const tappedKey = () =>
  tap && tap.currentTarget instanceof HTMLElement ? tap.currentTarget : undefined

export interface Tap {
  key: HTMLElement
  /** ms */
  at: number
}

/** The tap that is being answered; nothing where a keyboard or a screen reader has sent it. */
export function fingerTap(): Tap | undefined {
  const key = tappedKey()
  return key && tap!.detail > 0 ? { key, at: tap!.timeStamp } : undefined
}

/** Marks a key until the work is done; it pulses when that takes longer than a moment. */
export function showBusy<T>(work: Promise<T>, key = tappedKey()): Promise<T> {
  if (!key) return work
  key.setAttribute('aria-busy', 'true')
  return work.finally(() => key.removeAttribute('aria-busy'))
}

/** Answers `stay`, which waits for what a rider has asked for on this page. */
export function useStay() {
  const own = ownPage()

  /** Answers what the work does; rejects with `Left` as soon as the rider leaves the page or its top layer. */
  return async function stay<T>(
    work: Promise<T>,
    { aside = false, text = '', key }: StayOptions = {},
  ): Promise<T> {
    // The work may fail before anybody listens to it.
    void work.catch(() => {})
    // A pop-up that closes with the tap is gone after this, and doesn't count as left.
    await Promise.resolve()
    await nextTick()
    // A pop-up page may close first and let the one below it wait.
    const page = own && !own.state.leaving ? own : topPage()
    if (!page) return work
    const layer = page.backHandlers.findLast(({ layer, question }) => layer && !question)
    const isCovered = topPage() !== page
    const hasLeft = () =>
      page.state.leaving ||
      (layer && !page.backHandlers.includes(layer)) ||
      (!aside && !isCovered && topPage() !== page)

    const done = aside ? undefined : page.wait(text)
    let unwatch = () => {}
    const leaving = new Promise<never>((_, reject) => {
      unwatch = watch(hasLeft, (left) => left && reject(new Left()), { flush: 'sync' })
    })
    try {
      return await showBusy(Promise.race([work, leaving]), key)
    } finally {
      unwatch()
      done?.()
    }
  }
}

/** Keys that answer while the rider waits: the ways out, and the questions of the app. */
const waysOut =
  '[aria-label="返回"], [aria-label="关闭"], .tab-bar, [role="alertdialog"], [role="menu"]'

export function isHeldBack({ waits }: Page, { target }: Event) {
  if (!waits.length || !(target instanceof Element)) return false
  return !target.closest(waysOut) && !target.matches('.van-overlay, .shade')
}
