import { isPhone } from './shell'

/** Tells the keyboard's height in px as it comes and goes; answers a function that ends this. */
export function onKeyboardHeight(handler: (height: number) => void): () => void {
  if (!isPhone) return watchViewport(handler)
  const listeners = import('@capacitor/keyboard').then(({ Keyboard }) =>
    Promise.all([
      Keyboard.addListener('keyboardWillShow', (e) => handler(e.keyboardHeight)),
      Keyboard.addListener('keyboardWillHide', () => handler(0)),
    ]),
  )
  return () => void listeners.then((all) => all.forEach((listener) => listener.remove()))
}

function watchViewport(handler: (height: number) => void) {
  const view = window.visualViewport
  const tell = () => handler(Math.max(0, Math.round(innerHeight - view!.height * view!.scale)))
  view?.addEventListener('resize', tell)
  return () => view?.removeEventListener('resize', tell)
}

export const hideKeyboard = () => (document.activeElement as HTMLElement | null)?.blur()
