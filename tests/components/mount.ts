import { createApp, defineComponent, h, nextTick, type Component } from 'vue'
import { onTestFinished } from 'vitest'
import '@/style.css'
import AppRoot from '@/runtime/AppRoot.vue'
import { openPage, relaunch } from '@/runtime'
import { setPages } from '@/runtime/page_files'
import { measureSystem } from '@/runtime/system'

/** Draws a component on a page of its own, as the app does, and answers its element. */
export async function mount(
  component: Component,
  props: Record<string, unknown> = {},
  query: Record<string, string> = {},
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
  const page = await openPage('pages/common/report', query, { animation: 'none' })
  await nextTick()
  return { page, host: root.querySelector<HTMLElement>('[data-route="pages/common/report"]')! }
}
