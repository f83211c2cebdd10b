import { createApp, defineComponent, h, nextTick, type Component } from 'vue'
import { expect, onTestFinished } from 'vitest'
import '@/style.css'
import AppRoot from '@/runtime/AppRoot.vue'
import { openPage, relaunch } from '@/runtime'
import { setPages } from '@/runtime/page_files'
import { measureSystem } from '@/runtime/system'

/** Waits until what a finger or a scroll has set going stands still: this stays the same. */
export async function settled(measure: () => unknown, ms = 200) {
  let before: string | undefined
  await expect
    .poll(async () => {
      before = JSON.stringify(measure())
      await new Promise((resolve) => setTimeout(resolve, ms))
      return JSON.stringify(measure()) === before
    })
    .toBe(true)
}

/** Draws a component on a page of its own, as the app does, and answers its element. */
export async function mount(
  component: Component,
  props: Record<string, unknown> = {},
  query: Record<string, string> = {},
  data: Record<string, unknown> = {},
) {
  const Tested = defineComponent({ render: () => h(component, props) })
  const Empty = defineComponent({ render: () => h('div') })
  setPages(async (route) => ({ default: route === 'pages/common/report' ? Tested : Empty }))
  const root = document.body.appendChild(document.createElement('div'))
  const app = createApp(AppRoot)
  app.mount(root)
  measureSystem()
  onTestFinished(async () => {
    // Or the next one would draw this page once more.
    await relaunch()
    app.unmount()
    root.remove()
  })
  await relaunch()
  const page = await openPage('pages/common/report', query, { animation: 'none', data })
  await nextTick()
  return { page, host: root.querySelector<HTMLElement>('[data-route="pages/common/report"]')! }
}

/** Moves a finger so many px over an element, and lifts it. */
export function pull(target: Element, { x = 0, y = 0 }) {
  const touch = (type: string, part: number) => {
    const at = { clientX: 50 + x * part, clientY: 200 + y * part }
    const touches = type === 'touchend' ? [] : [new Touch({ identifier: 1, target, ...at })]
    target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
  }
  touch('touchstart', 0)
  for (const part of [0.3, 0.6, 1]) touch('touchmove', part)
  touch('touchend', 1)
}
