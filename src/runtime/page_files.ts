import type { Component } from 'vue'
import type { PageRoute } from '@/routes'
import { showToast } from './feedback'

type Loader = (route: PageRoute) => Promise<unknown>

let loadFile: Loader
/** Browsers take several frames to hand out a module anew. */
const loaded = new Map<PageRoute, Promise<unknown>>()

export function setPages(loader: Loader) {
  loadFile = loader
  loaded.clear()
}

function load(route: PageRoute) {
  let file = loaded.get(route)
  if (!file) {
    file = loadFile(route)
    loaded.set(route, file)
    file.catch(() => loaded.delete(route))
  }
  return file
}

export async function loadPage(route: PageRoute): Promise<Component> {
  try {
    return ((await load(route)) as { default: Component }).default
  } catch (error) {
    showToast('网络连接失败')
    throw error
  }
}

/** Fetches pages that will likely be opened, one after the other, while nothing else is to be done. */
export async function preparePages(routes: PageRoute[]) {
  for (const route of routes) {
    await new Promise((idle) => (globalThis.requestIdleCallback ?? setTimeout)(idle))
    await load(route).catch(() => {})
  }
}
