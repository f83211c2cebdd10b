import { shallowReactive } from 'vue'
import { topPage } from './navigation'
import type { Page } from './page'

interface Toast {
  text: string
  icon?: 'success' | 'error' | 'none'
  /** ms */
  duration?: number
  /** Lets no tap through while it shows. */
  mask?: boolean
}

interface Modal {
  title?: string
  content?: string
  confirmText?: string
  cancelText?: string
  showCancel?: boolean
}

interface Choice {
  items: string[]
  title?: string
  /** Entries that stand out. */
  accent?: string[]
}

interface Web {
  title: string
  src: string
}

type Asked = { modal: Modal } | { choice: Choice } | { web: Web }

/** Toasts belong to the app, whatever page is in front. */
export const feedback = shallowReactive({ toast: undefined as Toast | undefined })

let toastTimer: ReturnType<typeof setTimeout> | undefined

export function hideToast() {
  clearTimeout(toastTimer)
  feedback.toast = undefined
}

export function showToast(text: string, options: Omit<Toast, 'text'> = {}) {
  if (!text) return
  clearTimeout(toastTimer)
  feedback.toast = { text, ...options }
  toastTimer = setTimeout(hideToast, options.duration ?? 1500)
}

/** The page in front waits until the function that it answers is called, or until the rider goes back. */
export function showLoading(text = '加载中...') {
  hideToast()
  return topPage()?.wait(text) ?? (() => {})
}

export type Question = { answer: (value: any) => void } & Asked

/** Open questions, by the id of the page that asked. */
export const questions = shallowReactive(new Map<number, Question[]>())

/**
 * Asks on a page; `whenLeft` is the answer when the rider leaves the question or the page. `settled`
 * may answer in his place.
 */
function ask<T>(question: Asked, whenLeft: T, page?: Page, settled?: Promise<T>): Promise<T> {
  const asker = page ?? topPage()
  if (!asker || asker.state.leaving) return Promise.resolve(whenLeft)
  return new Promise((resolve) => {
    const others = () => (questions.get(asker.id) ?? []).filter((q) => q !== entry)
    const answer = (value: T) => {
      release()
      questions.set(asker.id, others())
      resolve(value)
    }
    const entry: Question = { ...question, answer }
    const release = asker.onBack(() => answer(whenLeft), { layer: true, question: true })
    questions.set(asker.id, [...others(), entry])
    void settled?.then(answer)
    void asker.gone.then(() => {
      questions.delete(asker.id)
      resolve(whenLeft)
    })
  })
}

/**
 * True when confirmed, false when declined, nothing when left by the back key. Stands on the page
 * in front, or on the one given. `settled` may answer in the rider's place.
 */
export const showModal = (modal: Modal, page?: Page, settled?: Promise<boolean>) =>
  ask<boolean | undefined>({ modal }, undefined, page, settled)

/** Index of the chosen entry from 0, -1 when left. */
export const showActionSheet = (items: string[], about: Omit<Choice, 'items'> = {}, page?: Page) =>
  ask({ choice: { items, ...about } }, -1, page)

/** A document over the current page, with a title and a back key. */
export const showWeb = (title: string, src: string) => void ask({ web: { title, src } }, undefined)
