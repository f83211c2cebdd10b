import type { Component } from 'vue'
import type { PageRoute } from '@/routes'
import { showToast } from './feedback'

type Loader = () => Promise<unknown>

let loaders: Record<string, Loader> = {}
let otherPage: Loader | undefined

/** Browsers take several frames to hand out a module anew. */
function once(load: Loader): Loader {
  let loaded: Promise<unknown> | undefined
  return () =>
    (loaded ??= load().catch((error) => {
      loaded = undefined
      throw error
    }))
}

/** `files` are the pages by file name; in tests of a few of them `other` stands in for the rest. */
export function setPages(files: Record<string, Loader>, other?: Loader) {
  loaders = Object.fromEntries(
    Object.entries(files).map(([file, load]) => [
      file.replace(/^.*?(pages\/.*)\.vue$/, '$1'),
      once(load),
    ]),
  )
  otherPage = other
}

export async function loadPage(route: PageRoute): Promise<Component> {
  try {
    return ((await (loaders[route] ?? otherPage)!()) as { default: Component }).default
  } catch (error) {
    showToast('网络连接失败')
    throw error
  }
}

/** Fetches pages that will likely be opened, one after the other, while nothing else is to be done. */
export async function preparePages(routes: PageRoute[]) {
  for (const route of routes) {
    await new Promise((idle) => (globalThis.requestIdleCallback ?? setTimeout)(idle))
    await loaders[route]?.().catch(() => {})
  }
}
